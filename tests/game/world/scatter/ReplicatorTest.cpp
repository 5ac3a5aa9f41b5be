/*
 * Turns the points of one shared cloud into plants in two ways: as cloned scene objects and as
 * instances packed into batches by cell. Tests fill the cloud by hand, choose prototypes by weight
 * and then run either the cloner or the packer. The packer works in two steps, replicas first and
 * batches from them, which a helper keeps in order.
 */
#include "game/world/scatter/Replicator.h"

#include "engine/content/Content.h"
#include "game/world/scatter/GPUReplicator.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class ReplicatorTest : public AppFixture {
protected:
    ReplicatorTest() {
        clones.clouds = {&cloud};
        packer.cloud = &cloud;
        packer.instances = std::make_shared<SOInstancesBatches>();
        clones.prototypes = packer.prototypes = {Kind(100)};
    }
    ReplicatorBase::Prototype Kind(int weight) { return {&app.Create("Plant"), weight, {}}; }
    void AddRow(int count, float metres) {
        // Both ends of the row are included, so the count must be at least 2 or the division is by
        // zero. 200 points over 500 m stand about 2.5 m apart.
        for (int i = 0; i < count; ++i) cloud.points.push_back({{metres * float(i) / float(count - 1), 0, 0}});
    }
    const SOInstancesBatches& Pack() {
        packer.UpdateReplicas();
        packer.ConvertToBatches();
        return *packer.instances;
    }

    PointCloud& cloud = app.Create("Cloud").Add<PointCloud>();
    Replicator& clones = app.Create("Clones").Add<Replicator>();
    GPUReplicator& packer = app.Create("Packer").Add<GPUReplicator>();
};

TEST_F(ReplicatorTest, PrototypesAreChosenByWeight) {
    AddRow(2000, 10);
    clones.prototypes = {Kind(100), Kind(0), Kind(300)};
    clones.Replicate();
    // The weights add up to 400, so the first prototype gets 2000 * 100 / 400 = 500 on average.
    // The standard deviation is about 19, which makes 70 a wide margin.
    EXPECT_NEAR(std::ranges::count(clones.replicas, 0, &Replica::numPrototype), 500, 70);
    EXPECT_EQ(std::ranges::count(clones.replicas, 1, &Replica::numPrototype), 0);
}

TEST_F(ReplicatorTest, ClonesStandWhereColourAndSlopeAllowAndReplaceTheFormerOnes) {
    // One point passes, one is too dark at 0.75, and one is bright but faces sideways.
    cloud.points = {{{1, 0, 0}, UP, Color(0.85f)}, {{2, 0, 0}, UP, Color(0.75f)}, {{3, 0, 0}, RIGHT, Colors::WHITE}};
    clones.placingTo = &clones.Object();
    clones.rndParams.offset = UP;
    clones.Replicate();
    EXPECT_EQ(clones.hidden, 3);

    clones.vertColorBlending = true;
    clones.Replicate();
    const Quaternion turn = clones.replicas[0].rotationPost;
    // A further run must leave one child, not two, and give it the same turn as the run before.
    clones.Replicate();
    ASSERT_EQ(clones.placingTo->ChildCount(), 1);
    EXPECT_EQ(clones.placingTo->Child(0)->Position(), Vector3(1, 1, 0));
    EXPECT_TRUE(NearlyEqual(clones.placingTo->Child(0)->Rotation(), turn));
}

TEST_F(ReplicatorTest, BatchesAreCellsAndSmallOnesAreDropped) {
    AddRow(200, 500);
    packer.rndParams.scale = Vector3(3);
    // Ten cells share 200 replicas, about 20 in each, so the minimum of 22 further down drops them
    // all.
    EXPECT_EQ(Pack().BatchesCount(), 10);
    EXPECT_EQ(Pack().ReplicasCount(), 200);
    // The fourth component of the colour carries the scale.
    EXPECT_EQ(Pack().batches[0].colors[0], Vector4(0.5f, 0.5f, 0.5f, 3));
    packer.minPerBatch = 22;
    EXPECT_EQ(Pack().BatchesCount(), 0);
}

TEST_F(ReplicatorTest, ABatchOfMoreThanAThousandIsReported) {
    AddRow(1000, 10);
    Pack();
    EXPECT_FALSE(packer.batchExceeded);
    // The limit itself is still allowed; this point makes 1001.
    cloud.points.emplace_back();
    Pack();
    EXPECT_TRUE(packer.batchExceeded);
}

TEST_F(ReplicatorTest, ReplicasWithoutAPrototypeLandInNoCell) {
    AddRow(200, 500);
    // A single prototype of weight 0 leaves nothing to choose from, so each of the 200 replicas
    // counts as an error.
    packer.prototypes = {Kind(0)};
    EXPECT_EQ(Pack().BatchesCount(), 0);
    EXPECT_TRUE(app.log.Has("add up to 0"));
    EXPECT_TRUE(app.log.Has("200 errors in batching"));
}

} // namespace
