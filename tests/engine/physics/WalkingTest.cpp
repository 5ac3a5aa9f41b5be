/*
 * Walks robots and drives hulls over slabs and height fields, then judges them by where they end
 * up. Walkers take their speed from a clip's root motion through their Animator, while tests that
 * drive a hull set its velocity before each frame. The helpers build in App::Current(), so a test
 * that loops over cases makes an App and its Scope first, and no case meets the objects of the one
 * before.
 */
#include "engine/physics/Walking.h"

#include "engine/animation/Animator.h"
#include "engine/math/Angles.h"
#include "engine/math/Rotations.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/HeightFieldCollider.h"
#include "engine/physics/RigidBody.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

class ContactCounter : public Component {
public:
    void OnContactBegan(const Contact&) override { ++count; }
    int count = 0;
};

/// Of a robot's size, with its feet at its position; it walks along z at 6 m/s while root motion is on.
SceneObject& MakeWalker(const Vector3& position, bool walks) {
    auto clip = std::make_shared<Clip>();
    clip->loop = true;
    clip->rootVelocity = {0, 0, 6};
    auto graph = std::make_shared<AnimatorGraph>();
    graph->states["Walk"].clip = clip;

    SceneObject& walker = App::Current().Create("walker");
    walker.SetPosition(position);
    auto& capsule = walker.Add<CapsuleCollider>();
    capsule.SetRadius(1.3f);
    capsule.SetHeight(6);
    capsule.SetCenter({0, 3, 0});
    auto& body = walker.Add<RigidBody>();
    body.mass = 1000;
    body.isRotationFrozen = body.isWalker = true;
    body.maxDepenetrationSpeed = 5;
    auto& animator = walker.Add<Animator>();
    animator.graph = graph;
    // The graph is set in either case, so a test can start the walk later by this flag alone.
    animator.applyRootMotion = walks;
    return walker;
}

/// Of a tank's size. It can turn over.
RigidBody& MakeHull(const Vector3& position) {
    SceneObject& hull = App::Current().Create("hull");
    hull.SetPosition(position);
    auto& box = hull.Add<BoxCollider>();
    box.SetSize({3.5f, 2, 6});
    box.SetCenter({0, 1, 0});
    auto& body = hull.Add<RigidBody>();
    body.mass = 3000;
    body.angularDrag = 2;
    body.isWalker = true;
    body.maxDepenetrationSpeed = 5;
    return body;
}

/// Its top passes through `origin` and rises along z.
SceneObject& MakeSlab(const Vector3& origin, float degrees, const Vector3& center = {0, -5, 0}) {
    SceneObject& slab = App::Current().Create("slab");
    slab.SetLayer(Layers::Terrain);
    slab.SetPosition(origin);
    // A negative pitch lifts the far end. The turn is about the origin, which the default center
    // puts on the top face: -5 plus half of 10 is 0.
    slab.SetRotation(FromEuler(-degrees, 0, 0));
    auto& box = slab.Add<BoxCollider>();
    box.SetSize({200, 10, 200});
    box.SetCenter(center);
    return slab;
}

void MakeLevelField() {
    SceneObject& field = App::Current().Create("field");
    field.SetLayer(Layers::Terrain);
    field.SetPosition({-50, 0, -50});
    auto& collider = field.Add<HeightFieldCollider>();
    // 100 samples 2 m apart span 198 m, from -50 to 148 on both axes.
    collider.SetSpacing(2);
    collider.SetHeights(std::vector<float>(100 * 100, 0), 100);
}

using Walkers = AppFixture;

TEST_F(Walkers, ClimbSlopesUpToTheLimitAndNoSteeperOnes) {
    for (const float degrees : {20.f, 35.f, 38.f, 45.f, 65.f, 80.f}) {
        App copy;
        App::Scope inCopy(copy);
        MakeSlab({0, 0, 0}, 0);
        MakeSlab({0, 0, 5}, degrees);
        const SceneObject& walker = MakeWalker({0, 0, 0}, true);
        copy.RunFor(5);
        // 5 s at 6 m/s are 30 m, 25 of them past the foot of the slope. At 20 degrees that rises
        // about 25 x sin 20 = 8.5 m, so 7 leaves some slack.
        if (degrees <= Walking::STEEPEST_SLOPE) {
            EXPECT_GT(walker.Position().y, 7) << degrees;
        } else {
            EXPECT_LT(walker.Position().y, 0.5f) << degrees;
        }
    }
}

TEST_F(Walkers, TakeStepsButNoLedges) {
    for (const float height : {0.3f, Walking::HIGHEST_STEP, 0.9f}) {
        App copy;
        App::Scope inCopy(copy);
        MakeSlab({0, 0, 0}, 0);
        // The center at z = 100 puts the near edge of the slab at z = 5; the default would reach
        // back over the start.
        MakeSlab({0, height, 5}, 0, {0, -5, 100});
        const SceneObject& walker = MakeWalker({0, 0, 0}, true);
        copy.RunFor(3);
        EXPECT_EQ(walker.Position().z > 10, height <= Walking::HIGHEST_STEP) << height;
    }
}

TEST_F(Walkers, SlideAlongAWallThatTheyMeetAtAnAngle) {
    MakeSlab({0, 0, 0}, 0);
    MakeSlab({0, 0, 5}, 70);
    SceneObject& walker = MakeWalker({0, 0, 0}, true);
    walker.SetAngles({0, 45, 0});
    app.RunFor(4);
    // Only the part of the speed along the wall remains: 6 x sin 45 x 4 s = 17 m.
    EXPECT_NEAR(walker.Position().x, 17, 1);
    EXPECT_LT(walker.Position().y, 0.5f);
}

TEST_F(Walkers, StandFirmOnTheSteepestSlopeAndKeepToItDownhill) {
    MakeSlab({0, 0, 0}, Walking::STEEPEST_SLOPE);
    SceneObject& walker = MakeWalker({0, 0.3f, 0}, false);
    app.RunFor(1);
    const Vector3 start = walker.Position();
    app.RunFor(10);
    EXPECT_LT(glm::distance(walker.Position(), start), 0.05f);

    walker.SetAngles({0, 180, 0});
    walker.Get<Animator>()->applyRootMotion = true;
    app.RunFor(0.5);
    // Both parts are negative here. A walker that left the slope in flight would be higher than z
    // times the slope's tangent allows.
    const Vector3 way = walker.Position() - start;
    EXPECT_NEAR(way.y, way.z * std::tan(Walking::STEEPEST_SLOPE * RADIANS_PER_DEGREE), 0.1f);
}

TEST_F(Walkers, StayInOneContactWithLevelGround) {
    for (const bool isField : {false, true}) {
        App copy;
        App::Scope inCopy(copy);
        isField ? MakeLevelField() : (void)MakeSlab({0, 0, 0}, 0);
        const auto& counter = MakeWalker({0, 0, 0}, true).Add<ContactCounter>();
        copy.RunFor(10);
        // In 60 m the walker crosses about 30 cells of the field; a hop or a fresh contact at a
        // seam would raise the count.
        EXPECT_EQ(counter.count, 1) << isField;
    }
}

TEST_F(Walkers, ComeBackOnToTheGroundThatTheyWerePressedInto) {
    MakeLevelField();
    const SceneObject& placedTooLow = MakeWalker({20, -2, 0}, false);
    const SceneObject& pressed = MakeWalker({0, 0, 0}, false);
    SceneObject& press = MakeWalker({0.1f, 8, 0}, false);
    press.Get<RigidBody>()->isKinematic = true;
    while (press.Position().y > 0) {
        press.Translate({0, -0.15f, 0});
        app.Frame();
    }
    app.RunFor(2);
    EXPECT_NEAR(placedTooLow.Position().y, 0, 0.05f);
    EXPECT_NEAR(pressed.Position().y, 0, 0.05f);
}

TEST_F(Walkers, ThatTurnComeBackOnToTheGroundToo) {
    MakeLevelField();
    // The middle of the box starts at -0.2, already below the surface.
    const RigidBody& hull = MakeHull({0, -1.2f, 0});
    app.RunFor(2);
    EXPECT_NEAR(hull.Object().Position().y, 0, 0.05f);
}

TEST_F(Walkers, ThatTurnDriveOnBetweenAWallAndAPostThatHoldThem) {
    MakeLevelField();
    // The wall's face is at -101.75 + 100 = -1.75 and the post's at 2.05 - 0.4 = 1.65. The gap of
    // 3.4 m is narrower than the hull's 3.5 m, so contacts press on both sides at once.
    MakeSlab({-101.75f, 0, 0}, 0, {0, 0, 0});
    SceneObject& post = app.Create("post");
    post.SetPosition({2.05f, 0, 0});
    post.Add<BoxCollider>().SetSize({0.8f, 20, 0.8f});
    RigidBody& hull = MakeHull({0, 0, 0});
    hull.Object().SetAngles({0, -2, 0});
    for (int frame = 0; frame < 100; ++frame) {
        hull.SetVelocity(hull.Object().Forward() * 9.0f);
        app.Frame();
    }
    EXPECT_GT(hull.Object().Position().z, 10);
}

TEST_F(Walkers, ThatTurnClimbNoCornerOfSteepSlopes) {
    MakeLevelField();
    // Each slab rises at 45 degrees, but turned 60 degrees to either side they meet in a valley at
    // x = 0 that climbs only tan 45 x cos 60 = 0.5 m per metre, about 27 degrees. The hull must
    // not get up along that line.
    for (const float side : {-60.f, 60.f}) MakeSlab({0, 0, 12}, 0).SetAngles({-45, side, 0});
    RigidBody& hull = MakeHull({0, 0, 0});
    for (int frame = 0; frame < 400; ++frame) {
        hull.SetVelocity(hull.Object().Forward() * 9.0f);
        app.Frame();
    }
    EXPECT_LT(hull.Object().Position().y, 1);
}

TEST_F(Walkers, LoseNoWayWhenTheyAreNudgedBetweenSteps) {
    MakeSlab({0, 0, 0}, 0);
    SceneObject& walker = MakeWalker({0, 0, 0}, true);
    walker.Get<RigidBody>()->interpolation = RigidBody::Interpolation::Interpolate;
    for (int frame = 0; frame < 120; ++frame) {
        app.Frame(1. / 60);
        // Moves the walker by hand while its shown position is interpolated. Should a nudge put
        // the body back to the shown place, the way would fall short of 2 s x 6 m/s = 12 m.
        walker.Translate({0.001f, 0, 0});
    }
    EXPECT_NEAR(walker.Position().z, 12, 0.4f);
    EXPECT_NEAR(walker.Position().x, 0.12f, 0.01f);
}

TEST_F(Walkers, StopTurningWhenTheirRotationIsFrozen) {
    auto& body = *MakeWalker({0, 0, 0}, false).Get<RigidBody>();
    body.isRotationFrozen = false;
    body.SetAngularVelocity({0, 3, 0});
    app.RunFor(0.1);
    body.isRotationFrozen = true;
    const Quaternion frozenAt = body.Object().Rotation();
    // The spin from before the freeze must end with it, not run on.
    app.RunFor(0.5);
    EXPECT_LT(Angle(body.Object().Rotation(), frozenAt), 0.1f);
}

} // namespace
