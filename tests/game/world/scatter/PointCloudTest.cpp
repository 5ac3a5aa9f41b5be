/*
 * Scatters points over a flat square ground and checks which of them survive the rules for seed,
 * spacing, slope, texel colour, bounds, tags, colliders and cap. Tests either calculate the whole
 * cloud from the ground mesh or lay points by hand along x and call single filters on them. The
 * mesh, its scene object and the cloud are shared by the helpers, and a calculation replaces the
 * points of the one before.
 */
#include "game/world/scatter/PointCloud.h"

#include "engine/physics/BoxCollider.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class PointCloudTest : public AppFixture {
protected:
    /// A level square of 20 m about the origin.
    PointCloudTest() {
        // This winding makes the cross product of the first two edges point up, so the ground
        // faces the sky.
        mesh->vertices = {{-10, 0, -10}, {-10, 0, 10}, {10, 0, 10}, {10, 0, -10}};
        mesh->uvs[0] = {{0, 0, 0, 0}, {0, 1, 0, 0}, {1, 1, 0, 0}, {1, 0, 0, 0}};
        mesh->submeshes = {{0, 1, 2, 0, 2, 3}};
        mesh->RecalculateNormals();
        mesh->RecalculateBounds();
        source.Add<MeshRenderer>().mesh = mesh;
        // A source without a renderer comes first, so calculations also have to get past it to
        // reach the ground.
        cloud.sources = {&app.Create("Without a mesh"), &source};
        cloud.averageSpacing = 2;
    }
    std::vector<Vector3> Places() const {
        std::vector<Vector3> places;
        for (const auto& point : cloud.points) places.push_back(point.position);
        return places;
    }
    std::vector<Vector3> Calculate() {
        cloud.CalculatePoints();
        return Places();
    }
    void PutAlongX(std::initializer_list<float> places) {
        cloud.points.clear();
        for (const float x : places) cloud.points.push_back({{x, 0, 0}});
    }

    std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
    SceneObject& source = app.Create("Ground");
    PointCloud& cloud = app.Create("Cloud").Add<PointCloud>();
};

TEST_F(PointCloudTest, EachKindOfScatterCoversItsSource) {
    // Half-sizes of 12 keep the mesh corners at 10 inside the bounds. For Surface, 400 square
    // metres at a spacing of 2 m make about 400 / 4 = 100 points.
    cloud.bounds.extents = {12, 5, 12};
    for (const auto& [type, least, most] :
         {std::tuple(ScatterType::Vertices, 4, 4), std::tuple(ScatterType::Tris, 2, 2),
          std::tuple(ScatterType::Array, 370, 430), std::tuple(ScatterType::Surface, 90, 110)}) {
        cloud.scatterType = type;
        cloud.CalculatePoints();
        EXPECT_GE(cloud.allCount, least) << NameOf(type);
        EXPECT_LE(cloud.allCount, most) << NameOf(type);
        EXPECT_EQ(cloud.gizmoMtx.size(), cloud.points.size());
    }
}

TEST_F(PointCloudTest, TheSeedAloneDecides) {
    const auto first = Calculate();
    // Equal results need the random sequence to restart with each run and the former points to be
    // cleared.
    EXPECT_EQ(Calculate(), first);
    cloud.randomSeed = 1;
    EXPECT_NE(Calculate(), first);
}

TEST_F(PointCloudTest, TheGridStartsAtTheWidestCorner) {
    cloud.offsetRandom = 0;
    cloud.averageSpacing = 10;
    // The first triangle has its right angle at (-10, 0, 10). Half a spacing of 10 inwards on both
    // axes gives (-5, 0, 5).
    EXPECT_EQ(Calculate().at(0), Vector3(-5, 0, 5));
}

TEST_F(PointCloudTest, PointsKeepOffSlopesDarkTexelsAndTheFacesOfTheBounds) {
    cloud.densityMap = std::make_shared<Texture>(2, 1);
    // The texture coordinate is (x + 10) / 20, so the red texel covers x from 0 upwards and about
    // half of some 100 points remain.
    cloud.densityMap->Set(1, 0, {255, 0, 0, 255});
    EXPECT_GT(Calculate().size(), 40u);
    for (const Vector3& place : Places()) EXPECT_GE(place.x, 0);
    source.SetAngles({61, 0, 0});
    EXPECT_TRUE(Calculate().empty());
    // Level again, so that the empty result below comes from the bounds and not from the slope.
    source.SetAngles({0, 0, 0});
    // The corners of the ground now lie exactly on the faces of the bounds.
    cloud.bounds.extents = Vector3(10);
    EXPECT_TRUE(Calculate().empty());
}

TEST_F(PointCloudTest, FiltersSpareTheFirstPointAndOfCloseOnesTheLater) {
    PutAlongX({0, 0.1f, 5, 9, 5.5f, 9.5f});
    cloud.minSpace = 1;
    cloud.RemoveClosePoints();
    // 5 yields to 5.5 and 9 to 9.5, as the later point stays. 0 stays because it is the first, and
    // 0.1 because no later point is within 1 m.
    EXPECT_EQ(Places(), (std::vector<Vector3>{{0, 0, 0}, {0.1f, 0, 0}, {5.5f, 0, 0}, {9.5f, 0, 0}}));

    // The point at 0 is spared for being first, although it is as close to the well as 0.2 is.
    const std::vector<Vector3> spared{{0, 0, 0}, {5, 0, 0}};
    SceneObject& well = app.Create("Well");
    well.tag = "Well";
    PutAlongX({0, 0.2f, 5});
    cloud.AvoidTags("Road,Well");
    EXPECT_EQ(Places(), spared);

    cloud.colliders = {&well.Add<BoxCollider>()};
    cloud.collidersMask = Layers::Bit(Layers::Default);
    PutAlongX({0, 0.2f, 5});
    cloud.AvoidColliders();
    EXPECT_EQ(Places(), spared);
    cloud.RemovePointsOutside();
    EXPECT_EQ(cloud.points.size(), 1u);
}

TEST_F(PointCloudTest, TheCapShufflesEvenWhenItTakesNothing) {
    const auto all = Calculate();
    cloud.maxReplicas = int(all.size());
    // The cap equals the number of points, so none is removed, yet their order changes. Code that
    // relies on the order must not assume that a generous cap leaves it alone.
    EXPECT_NE(Calculate(), all);
    EXPECT_EQ(cloud.delExtra, 0);
    cloud.maxReplicas = 7;
    EXPECT_EQ(Calculate().size(), 7u);
    EXPECT_EQ(cloud.delExtra, int(all.size()) - 7);
}

TEST_F(PointCloudTest, AMeshWithoutNormalsStopsTheRun) {
    // A successful run comes first, so the flag below tells of the failed run and not of a cloud
    // that was never calculated.
    cloud.CalculatePoints();
    mesh->normals.clear();
    EXPECT_ANY_THROW(cloud.CalculatePoints());
    EXPECT_FALSE(cloud.recalculated);
}

} // namespace
