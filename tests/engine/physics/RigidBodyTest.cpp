/*
 * Checks how bodies move: falling and sleeping, forces, drag, kinematic pushers, centre of mass,
 * overlaps, places shown between steps and repeatable results. The tests build small scenes, run
 * frames and compare with numbers that follow from a physics step of 0.02 s, so a different step
 * length would upset many of them. Forces are collected and take effect in the next step, which is
 * why a frame lies between a push and its check. Some tests make an App of their own and enter its
 * Scope first, so that the helpers build their objects in that one.
 */
#include <thread>

#include "Shapes.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

using Bodies = AppFixture;
using Force = RigidBody::Force;

// Compares the length of the difference, not each axis. A NaN fails as well, because it is not
// less than anything.
void ExpectNear(const Vector3& value, const Vector3& expected, float tolerance) {
    EXPECT_LT(glm::distance(value, expected), tolerance) << value.x << ", " << value.y << ", " << value.z << " is not "
                                                         << expected.x << ", " << expected.y << ", " << expected.z;
}

TEST_F(Bodies, FallAndComeToRestOnEveryGround) {
    MakeFloor();
    auto& mesh = MakeShape<MeshCollider>({20, -1, 0});
    mesh.SetTriangles(MakeCube());
    // The corner is at (38, -2), so a box dropped at x = 40 lands well inside the field.
    auto& field = MakeShape<HeightFieldCollider>({38, 0, -2});
    field.SetHeights(std::vector<float>(25, 1), 5);
    // Moved after its triangles were set: its top goes from 0 to 1, and the box must land on the
    // new height.
    mesh.Object().SetPosition({20, 0, 0});

    const std::pair<float, float> grounds[] = {{0, 0}, {20, 1}, {40, 1}}; // x and height
    for (const auto& [x, height] : grounds) {
        SCOPED_TRACE(x);
        const RigidBody& box = MakeBody({x, height + 2, 0});
        app.RunFor(4);
        // The middle of a cube of 1 m rests half a metre above its ground.
        EXPECT_NEAR(box.Object().Position().y, height + 0.5f, 0.01f);
        EXPECT_TRUE(box.IsSleeping());
        EXPECT_EQ(box.Velocity(), Vector3(0));
    }
}

TEST_F(Bodies, ForcesCountInTheirOwnUnits) {
    const struct {
        Force kind;
        // The pushes add up to 10. As a force that is 10 / 4 * 0.02 = 0.05, as an acceleration 10
        // * 0.02 = 0.2, as an impulse 10 / 4 = 2.5, and as a change of velocity 10 whatever the
        // mass.
        float speed; ///< of 4 kg after one step
    } cases[] = {
        {Force::Force, 0.05f}, {Force::Acceleration, 0.2f}, {Force::Impulse, 2.5f}, {Force::VelocityChange, 10}};
    for (const auto& [kind, speed] : cases) {
        SCOPED_TRACE(speed);
        RigidBody& body = MakeBody({0, 0, 0}, 4);
        body.hasGravity = false;
        // Turned by 90 degrees, its own z axis points along the world's x. The local push further
        // down must therefore give the same velocity as the world pushes here.
        body.Object().SetAngles({0, 90, 0});
        body.AddForce({6, 0, 0}, kind);
        body.AddForce({4, 0, 0}, kind);
        EXPECT_EQ(body.Velocity(), Vector3(0)); // they collect
        app.Frame();
        ExpectNear(body.Velocity(), {speed, 0, 0}, 0.001f * speed);
        app.Frame();
        // Still the same after a second step: what was collected is used once and then forgotten.
        ExpectNear(body.Velocity(), {speed, 0, 0}, 0.001f * speed);
        body.SetVelocity({0, 0, 0});
        body.AddLocalForce({0, 0, 10}, kind);
        app.Frame();
        ExpectNear(body.Velocity(), {speed, 0, 0}, 0.001f * speed);

        // A push beside the centre turns it, too.
        body.SetVelocity({0, 0, 0});
        body.AddForceAt({0, 0, 0.1f}, body.WorldCenterOfMass() + Vector3(1, 0, 0), kind);
        app.Frame();
        EXPECT_GT(body.Velocity().z, 0);
        // The arm (1, 0, 0) crossed with a push along z gives a turn about -y.
        EXPECT_LT(body.AngularVelocity().y, 0);
        DestroyNow(body.Object());
    }
}

TEST_F(Bodies, TorqueByAccelerationIgnoresTheMass) {
    RigidBody& body = MakeBody({0, 0, 0}, 50);
    body.hasGravity = false;
    body.angularDrag = 0;
    body.AddTorque({0, 3, 0}, Force::VelocityChange);
    app.Frame();
    ExpectNear(body.AngularVelocity(), {0, 3, 0}, 0.01f);
    body.AddTorque({0, 500, 0}, Force::VelocityChange);
    app.Frame();
    // Far above the limit, so the body turns at the limit instead of 500.
    EXPECT_NEAR(body.AngularVelocity().y, body.maxAngularSpeed, 0.01f);
    body.isRotationFrozen = true;
    body.SetAngularVelocity({0, 0, 0});
    body.AddTorque({0, 3, 0}, Force::VelocityChange);
    app.Frame();
    ExpectNear(body.AngularVelocity(), {0, 0, 0}, 1e-6f);
}

TEST_F(Bodies, DragTakesItsShareOfTheSpeed) {
    RigidBody& body = MakeBody({0, 0, 0});
    body.hasGravity = false;
    body.drag = 2;
    body.SetVelocity({10, 0, 0});
    app.RunFor(1);
    // Each step takes 2 * 0.02 = 0.04 of the speed. After 50 steps 10 * 0.96^50, about 1.3 m/s, is
    // left.
    EXPECT_NEAR(body.Velocity().x, 10 * std::pow(1 - 0.04f, 50), 0.01f);
    body.drag = 100;
    app.Frame();
    // The share would be 100 * 0.02 = 2, more than all of the speed. It stops the body and does
    // not turn it back.
    EXPECT_EQ(body.Velocity().x, 0);
}

TEST_F(Bodies, AKinematicOneMovesByItsTransformAndPushes) {
    MakeFloor();
    RigidBody& wall = MakeBody({0, 0.5f, 0}, 100);
    wall.isKinematic = true;
    RigidBody& crate = MakeBody({1.1f, 0.5f, 0});
    // Neither this impulse nor the velocity below may move a kinematic body.
    wall.AddForce({1000, 0, 0}, Force::Impulse);
    wall.SetVelocity({5, 0, 0});
    app.RunFor(5);
    EXPECT_EQ(wall.Object().Position(), Vector3(0, 0.5f, 0));
    EXPECT_TRUE(crate.IsSleeping());
    for (int i = 0; i < 50; ++i) {
        // 0.04 m in a step of 0.02 s is 2 m/s. After 50 frames the wall's face is at 2.5, so the
        // crate's middle must be near 3.
        wall.Object().Translate({0.04f, 0, 0});
        app.Frame();
        // It is being moved by its transform, but its velocity still reads as zero.
        EXPECT_EQ(wall.Velocity(), Vector3(0));
    }
    EXPECT_GT(crate.Object().Position().x, 2.95f);
    EXPECT_EQ(wall.Object().Position().y, 0.5f);
    // Neither being made nor a jump pushes anybody away.
    RigidBody& late = MakeBody(crate.Object().Position() + Vector3(0, 0, 1));
    // Stands side by side with the crate, so a push at its making would show in the crate's
    // velocity.
    late.isKinematic = true;
    crate.SetVelocity({0, 0, 0});
    app.Frame();
    EXPECT_LT(glm::length(crate.Velocity()), 0.5f);
    crate.SetVelocity({0, 0, 0});
    // The last jump, from 1.7 to 0.99, ends 1 cm inside the crate. Taken as a movement within one
    // step it would be 0.71 / 0.02, about 35 m/s, and would throw the crate away.
    for (const float apart : {50.f, 2.5f, 1.7f, 0.99f}) { // the last steps are those of one that catches up
        wall.Object().SetPosition(crate.Object().Position() - Vector3(apart, 0, 0));
        app.Frame();
    }
    app.RunFor(0.1);
    EXPECT_LT(glm::length(crate.Velocity()), 1);
}

TEST_F(Bodies, AKinematicOnePushesNoHarderThanItMovesHoweverLongFramesAre) {
    // Some frames are shorter than a step of 0.02 s, some longer, and two kinds mix both, so that
    // a step may see the movement of several frames or of a part of one.
    const std::vector<double> kinds[] = {{1. / 144}, {1. / 75}, {1. / 20}, {1. / 30, 1. / 60}, {1. / 60, 0.05}};
    for (const std::vector<double>& frames : kinds) {
        App copy;
        App::Scope inCopy(copy);
        MakeFloor();
        RigidBody& pusher = MakeBody({0, 0.5f, 0}, 100);
        pusher.isKinematic = true;
        const RigidBody& crate = MakeBody({1.5f, 0.5f, 0});
        float fastest = 0;
        for (int i = 0; copy.clocks.now < Clocks::SECOND; ++i) {
            const double frame = frames[i % frames.size()];
            copy.Frame(frame);
            // 10 m/s at every frame length. In a frame of 1/20 s that is 0.5 m at once; given to a
            // single step it would push at 0.5 / 0.02 = 25 m/s.
            pusher.Object().Translate({static_cast<float>(10 * frame), 0, 0});
            fastest = std::max(fastest, crate.Velocity().x);
        }
        EXPECT_NEAR(fastest, 10, 1.5f) << frames.front() << ", " << frames.back();
    }
}

TEST_F(Bodies, NobodyShootsOutBetweenAPusherAndAWall) {
    MakeFloor();
    // Its near face is at 4.2 - 1 = 3.2. Three capsules of 1 m width in a row need the pusher's
    // middle at 0.7 or less, so after seven of the 25 moves there is no room left in a straight
    // line.
    MakeShape({0, 0, 4.2f}).SetSize({20, 20, 2});
    RigidBody& pusher = MakeShape<CapsuleCollider>({0, 1, 0}).Object().Add<RigidBody>();
    pusher.isKinematic = true;
    std::vector<RigidBody*> pushed; // one pushes the other
    // Slightly off the line in x, so that they can slip out sideways.
    for (const Vector3& place : {Vector3(0.05f, 1, 1.1f), Vector3(0.15f, 1, 2.2f)}) {
        RigidBody& body = MakeShape<CapsuleCollider>(place).Object().Add<RigidBody>();
        body.isRotationFrozen = body.isWalker = true;
        body.maxDepenetrationSpeed = 5;
        pushed.push_back(&body);
    }
    for (int i = 0; i < 25; ++i) {
        pusher.Object().Translate({0, 0, 0.1f});
        app.Frame();
        // The pusher makes 0.1 / 0.02 = 5 m/s. Squeezed bodies may leave hardly faster than that.
        for (const RigidBody* body : pushed) EXPECT_LT(glm::length(body->Velocity()), 5.5f) << i;
    }
}

TEST_F(Bodies, WhoRunsIntoARowGivesItHisSpeed) {
    MakeFloor();
    std::vector<RigidBody*> row; // the farthest first
    // The boxes at 2 and 1 touch; the one at -3 is added last, so row.back() is the runner.
    for (const float x : {2, 1, -3}) {
        row.push_back(&MakeBody({x, 0.5f, 0}));
        row.back()->isRotationFrozen = true;
        row.back()->hasFriction = false;
    }
    app.RunFor(0.5);
    row.back()->SetVelocity({9, 0, 0});
    app.RunFor(0.6);
    float sum = 0;
    for (const RigidBody* body : row) sum += body->Velocity().x;
    // All three weigh the same and have no friction, so the sum of their speeds stands for the
    // momentum. It must stay at 9, however it is shared out.
    EXPECT_NEAR(sum, 9, 0.5f);
}

TEST_F(Bodies, AKinematicOneThatFacesElsewhereAtOnceThrowsNobody) {
    MakeFloor();
    RigidBody& beam = MakeBody({0, 0.5f, 0}, 100);
    beam.Object().Get<BoxCollider>()->SetSize({1, 1, 6});
    beam.isKinematic = true;
    const RigidBody& crate = MakeBody({1.05f, 0.5f, 2});
    app.RunFor(0.1);
    // At z = 2 the long side sweeps 2 * tan(15°), about 0.54 m, into the crate. Within one step
    // that would be some 27 m/s.
    beam.Object().Rotate({0, 15, 0});
    app.RunFor(0.1);
    EXPECT_LT(glm::length(crate.Velocity()), 5);
}

TEST_F(Bodies, WritingWakesThemAndWhatTouchesThem) {
    MakeFloor();
    RigidBody& below = MakeBody({0, 0.5f, 0});
    RigidBody& above = MakeBody({0, 1.5f, 0});
    app.RunFor(4);
    ASSERT_TRUE(below.IsSleeping() && above.IsSleeping());
    // Nothing is written to the upper box. It must be woken because what it rests on is gone, or
    // it would go on sleeping in the air.
    below.Object().SetPosition({5, 0.5f, 0});
    app.RunFor(1);
    EXPECT_NEAR(above.Object().Position().y, 0.5f, 0.02f);
    app.RunFor(4);
    ASSERT_TRUE(above.IsSleeping());
    app.Find("floor")->SetActive(false);
    app.RunFor(1);
    // One second of falling is nearly 5 m, so it is far below -3 if it woke at once.
    EXPECT_LT(above.Object().Position().y, -3);
}

TEST_F(Bodies, TheCenterOfMassIsTheMiddleUnlessSet) {
    RigidBody& body = MakeBody({0, 0, 0});
    Collider& arm = MakeShape({3, 0, 0}, &body.Object());
    // Two equal cubes at 0 and 3 have their middle at 1.5.
    ExpectNear(body.CenterOfMass(), {1.5f, 0, 0}, 1e-5f);
    body.hasGravity = false;
    body.AddTorque({0, 0, 2}, Force::VelocityChange);
    app.Frame();
    ExpectNear(body.WorldCenterOfMass(), {1.5f, 0, 0}, 1e-3f); // it turns about it
    // The object itself is 1.5 m left of the centre, so a turn of 2 rad/s takes it down at 3 m/s,
    // or 0.06 m in the step.
    EXPECT_LT(body.Object().Position().y, -0.03f);

    body.SetAngularVelocity({0, 0, 0});
    body.SetCenterOfMass({0, -1, 0});
    body.Object().SetPosition({0, 0, 0});
    body.Object().SetRotation(NO_ROTATION);
    for (int i = 0; i < 10; ++i) {
        // The same value again before each step must neither move the object nor add a small error
        // that grows.
        body.SetCenterOfMass({0, -1, 0});
        app.Frame();
    }
    ExpectNear(body.Object().Position(), {0, 0, 0}, 1e-4f);
    EXPECT_EQ(arm.Body(), &body);
}

TEST_F(Bodies, PartsMoveAndChangeWithTheirBody) {
    MakeFloor();
    RigidBody& body = MakeBody({0, 0.5f, 0});
    Collider& leg = MakeShape({0, 0.5f, 0}, &body.Object());
    app.RunFor(0.1);
    // From 0.5 down to -0.5, one metre into the ground. The body comes to rest at 1.5, where the
    // leg's underside is at 1.5 - 1 - 0.5 = 0.
    leg.Object().SetLocalPosition({0, -1, 0}); // stretches: the body is lifted out of the ground
    app.RunFor(3);
    EXPECT_NEAR(body.Object().Position().y, 1.5f, 0.05f);
    leg.SetEnabled(false);
    app.RunFor(3);
    EXPECT_NEAR(body.Object().Position().y, 0.5f, 0.05f);
    // Switched off, the leg no longer holds the body up but still follows it, now below the
    // ground.
    EXPECT_NEAR(leg.Object().Position().y, -0.5f, 0.05f);
}

TEST_F(Bodies, AMeshOnABodyBecomesItsHullWithOneLine) {
    MakeFloor();
    auto& mesh = MakeShape<MeshCollider>({0, 3, 0});
    mesh.SetTriangles(MakeCube());
    mesh.Object().Add<RigidBody>();
    app.RunFor(3);
    EXPECT_NEAR(mesh.Object().Position().y, 1, 0.02f);
    // A later change to the collider must not write the line in the log a second time.
    mesh.SetFriction(0.1f);
    app.Frame();
    EXPECT_EQ(app.log.Count("its hull is used"), 1);
}

TEST_F(Bodies, FastOnesStopAtThinWallsWhenAsked) {
    MakeShape<BoxCollider>({20, 0, 0}).SetSize({0.05f, 10, 10});
    for (const bool isFast : {false, true}) {
        RigidBody& shell = MakeBody({0, 0, 0});
        shell.Object().Get<BoxCollider>()->SetSize({0.2f, 0.2f, 0.2f});
        shell.hasGravity = false;
        if (isFast) shell.detection = RigidBody::Detection::ContinuousDynamic;
        // 6.6 m in a step. Without continuous detection the box is at 19.8 after three steps and
        // at 26.4 after four, so it is not found in the wall at x = 20 at the end of any step.
        shell.SetVelocity({330, 0, 0});
        app.RunFor(0.2);
        EXPECT_EQ(shell.Object().Position().x < 20, isFast);
    }
}

TEST_F(Bodies, OverlapsAreLeftAtALimitedSpeed) {
    MakeFloor();
    RigidBody& body = MakeBody({0, -0.4f, 0});
    body.maxDepenetrationSpeed = 0.5f;
    for (int i = 0; i < 20; ++i) {
        const float before = body.Object().Position().y;
        app.Frame();
        // The limit allows 0.5 * 0.02 = 0.01 m in a step; another centimetre is tolerance.
        EXPECT_LT(body.Object().Position().y - before, 0.5f * 0.02f + 0.01f);
    }
    // It must still rise, or a body that is stuck would pass the test.
    EXPECT_GT(body.Object().Position().y, -0.4f);
}

TEST_F(Bodies, BadNumbersChangeNothingAndAreLoggedOnce) {
    RigidBody& body = MakeBody({0, 0, 0});
    body.hasGravity = false;
    body.mass = 0;
    // Repeated, because the log may hold one line for the body and not one for each bad call.
    for (int i = 0; i < 5; ++i) {
        body.AddForce({NAN, 0, 0});
        body.SetVelocity({0, INFINITY, 0});
        body.AddTorque({0, 0, NAN});
        app.Frame();
    }
    EXPECT_EQ(body.Object().Position(), Vector3(0));
    EXPECT_EQ(app.log.Count("no number"), 1);
    body.Object().SetPosition({NAN, 0, 0});
    app.Frame();
    // A good place after a bad one must bring the body back to full use: one step at 5 m/s leads
    // from 1 to 1.1.
    body.Object().SetPosition({1, 0, 0});
    body.SetVelocity({5, 0, 0});
    app.Frame();
    ExpectNear(body.Object().Position(), {1.1f, 0, 0}, 1e-3f);
    // The same for a collider without a body, which was made at a bad place and so had no good one
    // before.
    SceneObject& lost = MakeShape({NAN, 0, 0}).Object();
    app.Frame();
    lost.SetPosition({0, 50, 0});
    EXPECT_EQ(Physics::RayCast({0, 60, 0}, -UP)->collider, lost.Get<Collider>());
}

/// Walks as root motion drives it: a horizontal velocity before each step, without friction.
class Walker : public Component {
public:
    void OnPhysicsStep() override {
        auto* body = Object().Get<RigidBody>();
        // The vertical speed is kept, so that gravity and the push of a slope still work.
        body->SetVelocity({2, body->Velocity().y, 0});
    }
};

TEST_F(Bodies, WalkOverFlatMeshesUpSlopesAndStopAtWalls) {
    // A strip of 40 pieces of 1 m, each of two triangles that face up. Their inner edges are what
    // a sliding capsule could stumble over.
    const auto makeGround = [](float slope) {
        std::vector<Vector3> corners;
        std::vector<std::uint32_t> triangles;
        for (std::uint32_t i = 0; i <= 40; ++i) {
            for (const float z : {-5.0f, 5.0f})
                corners.push_back({static_cast<float>(i), slope * static_cast<float>(i), z});
            // Each i adds two corners, so its first one has the index 2 * i, and the next pair
            // follows at + 2 and at + 3.
            const std::uint32_t at = 2 * i;
            if (i < 40) triangles.insert(triangles.end(), {at, at + 1, at + 3, at, at + 3, at + 2});
        }
        return std::make_shared<CollisionMesh>(corners, triangles);
    };
    const struct {
        float slope;
        float wall;
        float way; ///< at least, after five seconds at 2 m/s
    } cases[] = {{0, 100, 9.9f}, {0, 6, 2.95f}, {std::tan(glm::radians(20.0f)), 100, 8.5f}};
    for (const auto& [slope, wall, way] : cases) {
        SCOPED_TRACE(way);
        auto& ground = MakeShape<MeshCollider>({0, 0, 0});
        ground.SetTriangles(makeGround(slope));
        MakeShape({wall, 0, 0}).Object().SetLocalScale({1, 20, 10});
        // The capsule is 2 m high, so its lowest point starts 5 cm above the ground's height at x
        // = 2, also on the slope.
        RigidBody& robot = MakeShape<CapsuleCollider>({2, 2 * slope + 1.05f, 0}).Object().Add<RigidBody>();
        robot.isRotationFrozen = true;
        robot.hasFriction = false;
        robot.Object().Add<Walker>();
        app.RunFor(5);
        EXPECT_GT(robot.Object().Position().x - 2, way);
        // Nobody gets farther than 5 s * 2 m/s = 10 m. With the wall at 6 its face is at 5.5, and
        // a capsule of radius 0.5 stops at 5, after 3 m.
        EXPECT_LT(robot.Object().Position().x - 2, std::min(10.01f, wall - 2.9f));
        // Clears ground, wall and robot, as the next case builds its own in the same place.
        for (SceneObject* root : app.Roots()) DestroyNow(*root);
    }
}

TEST_F(Bodies, FramesBetweenStepsShowAnEvenWay) {
    using Interpolation = RigidBody::Interpolation;
    // Interpolation shows the body one step of 0.02 s late, extrapolation shows it at the present
    // time.
    for (const auto& [kind, late] :
         {std::pair(Interpolation::Interpolate, 0.02f), {Interpolation::Extrapolate, 0.0f}}) {
        App copy;
        App::Scope inCopy(copy);
        RigidBody& body = MakeBody({0, 0, 0});
        body.hasGravity = false;
        body.interpolation = kind;
        body.SetVelocity({10, 0, 0});
        for (int frame = 1; frame <= 100; ++frame) {
            copy.Frame(0.007);
            body.Object().SetRotation(FromEuler(0, static_cast<float>(frame), 0)); // turning it costs no way
            // The first step falls into the third frame, at 0.021 s. From the fourth on there is a
            // movement to show: at 0.028 s, 0.08 m when interpolated and 0.28 m when extrapolated.
            if (frame < 4) continue;
            ExpectNear(body.Object().Position(), {10 * (0.007f * static_cast<float>(frame) - late), 0, 0}, 0.001f);
        }
        body.Object().SetPosition({0, 5, 0});
        copy.Frame(0.001);
        // A jump shows at once and is not spread over the way from the old place.
        ExpectNear(body.Object().Position(), {0, 5, 0}, 0.2f);
    }
}

TEST_F(Bodies, ABodyBelowAnotherGoesItsOwnWay) {
    RigidBody& tree = MakeBody({0, 0, 0});
    tree.hasGravity = false;
    tree.SetVelocity({10, 0, 0});
    SceneObject& trunk = app.Create("trunk", &tree.Object());
    // Five metres aside, so that the two do not touch. As a body of its own it must stay there
    // while its parent moves away.
    trunk.SetPosition({0, 0, 5});
    trunk.Add<BoxCollider>();
    trunk.Add<RigidBody>().hasGravity = false;
    app.RunFor(1);
    EXPECT_NEAR(tree.Object().Position().x, 10, 0.01f);
    ExpectNear(trunk.Position(), {0, 0, 5}, 0.001f);
}

/// A pile that falls over, as numbers.
std::vector<Vector3> Collapse(App& app) {
    std::vector<SceneObject*> crates;
    MakeShape<BoxCollider>({0, -1, 0}).SetSize({50, 2, 50});
    for (int i = 0; i < 30; ++i) {
        // Each crate stands on the one below, with x going 0, 0.3, 0.6 and back to 0. The uneven
        // pile falls in many small contacts, where a different order of work would soon show.
        crates.push_back(&MakeBody({0.3f * static_cast<float>(i % 3), 0.5f + static_cast<float>(i), 0}).Object());
    }
    app.RunFor(3);
    std::vector<Vector3> places;
    for (const SceneObject* crate : crates) places.push_back(crate->Position());
    return places;
}

TEST_F(Bodies, EverySceneRepeatsTheSameResults) {
    const std::vector<Vector3> first = Collapse(app);
    std::vector<Vector3> second;
    app.ChangeScene([&] { second = Collapse(app); });
    app.Frame();
    // Compared exactly, without a tolerance: the same scene must give the same bits, whatever ran
    // in the App before.
    EXPECT_EQ(first, second);

    // Other copies of the game on other threads do not disturb it.
    std::array<std::vector<Vector3>, 3> others;
    std::vector<std::thread> threads;
    for (auto& other : others) {
        threads.emplace_back([&other] {
            // Each thread has its own App and Scope and writes to its own entry, so the threads
            // need no lock.
            App copy;
            App::Scope inCopy(copy);
            other = Collapse(copy);
        });
    }
    // The results may be read only after all threads have ended.
    for (std::thread& thread : threads) thread.join();
    for (const auto& other : others) EXPECT_EQ(first, other);
}

TEST_F(Bodies, KeptObjectsComeAlongIntoTheNewScene) {
    MakeFloor();
    RigidBody& body = MakeBody({0, 0.5f, 0});
    MakeShape<SphereCollider>({0, 1, 0}, &body.Object()).SetTrigger(true);
    KeepAcrossScenes(body.Object());
    app.RunFor(0.1);
    // The old floor goes with its scene. The body has to fall to the new one at -3 and rest at
    // -2.5.
    app.ChangeScene([&] { MakeFloor(-3); });
    app.RunFor(2);
    EXPECT_NEAR(body.Object().Position().y, -2.5f, 0.02f);
    // The trigger, the box and the new floor: the body has kept both colliders, and the old floor
    // is no longer found.
    EXPECT_EQ(Physics::RayCastAll({0, 10, 0}, -UP).size(), 3u);
}

} // namespace
