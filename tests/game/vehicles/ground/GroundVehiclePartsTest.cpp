/*
 * Tests the engine, tracks, wheels and skid marks one by one, on objects put together by hand or
 * on no object at all. Inputs go straight into the methods of a part, and the returned value, the
 * transform or the mesh is checked. Where a part finds its place among its neighbours, the test
 * builds these before it wakes the vehicle.
 */
#include "engine/math/Rotations.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/MeshRenderer.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/ground/TankController.h"
#include "game/vehicles/ground/VehicleStateDispatcher.h"
#include "game/vehicles/ground/parts/CaterpillarMotion.h"
#include "game/vehicles/ground/parts/EngineController.h"
#include "game/vehicles/ground/parts/Skidmarks.h"
#include "game/vehicles/ground/parts/Wheel.h"
#include "game/vehicles/ground/parts/WheelZR.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;

namespace {

class GroundVehicleParts : public GameFixture {};

class EngineStateLog : public Component {
public:
    void OnEvent(EventId, const EventInfo* info) {
        // The second number of the event is the new state.
        heard.push_back(static_cast<EngineState>(As<EventInfo_II>(info).int2));
    }
    std::vector<EngineState> heard;
};

TEST_F(GroundVehicleParts, EngineStatesFollowTheChangesOfTheDrive) {
    using enum EngineState;
    auto& tank = app.Create("Tank").Add<TankController>();
    auto& states = tank.Object().Add<EngineStateLog>();
    Dispatcher::Subscribe(EventId::EngineStateChanged, On<&EngineStateLog::OnEvent>(&states));
    // A state is told when it changes, not for each drive value: the repeated 1 in the first row
    // adds nothing. Steps of 0.005 count as a steady drive and lead to Movement, and the jump from
    // 1 to -1 tells nothing new at first.
    const std::pair<std::vector<float>, std::vector<EngineState>> cases[] = {
        {{0, 1, 1, 0, 0, 0}, {Idle, ForwardAcceleration, ForwardBrake, Idle}},
        {{0.5f, 0.505f, 0.5f}, {ForwardAcceleration, Movement}},
        {{1, -1}, {ForwardAcceleration}},
        {{-0.5f, -0.505f, -0.2f}, {BackwardAcceleration, ReverseMovement, BackwardBrake}},
    };
    for (const auto& [drives, expected] : cases) {
        // A new dispatcher for each row, so that none starts in the last state of another.
        VehicleStateDispatcher dispatcher;
        dispatcher.Init(tank);
        for (const float drive : drives) dispatcher.RegisterMovement(drive);
        // Takes the list and leaves it empty for the next row.
        EXPECT_EQ(std::exchange(states.heard, {}), expected) << drives[1];
    }
}

TEST_F(GroundVehicleParts, TheCarsTorqueCreepsTowardsTheDemand) {
    EngineController motor;
    motor.SetAcceleration(10);
    EXPECT_FLOAT_EQ(motor.AccelerationProgress(), 0.00125f);
    motor.SetAcceleration(0);
    // The first call gave 10 * 0.00125 = 0.0125; without a demand an eighth of that is lost.
    EXPECT_FLOAT_EQ(motor.Torque(), 0.0125f - 0.0015625f);
    motor.accelerationRatio = 0.01f;
    // The torque is still forward when the demand turns to -5, so the first call reports a change
    // of direction and the second no longer does.
    motor.SetAcceleration(-5);
    EXPECT_TRUE(motor.IsChangingDirection());
    motor.SetAcceleration(-5);
    EXPECT_FALSE(motor.IsChangingDirection());
}

TEST_F(GroundVehicleParts, OnlyTheOuterTrackGainsUnderWay) {
    // Speed, turn rate, left track, right track.
    const std::array<float, 4> cases[] = {{0.39f, 0.5f, 2, -2}, {3, 0.5f, 5, 3}, {3, -0.5f, 3, 5}, {-3, 0, -3, -3}};
    // At 0.39 the tracks run against each other, 2 and -2. At 3 the inner track keeps 3 and the
    // outer one gets 5, which is the left one in a turn to the right.
    for (const auto& [speed, turn, left, right] : cases) {
        const auto tracks = CaterpillarMotion().SpeedsFor(speed, turn);
        EXPECT_EQ(std::pair(tracks.left, tracks.right), std::pair(left, right)) << speed << ", " << turn;
    }
    // 10 metres a second on a radius of 0.5 m are 10 / (2 * pi * 0.5) = 3.18 turns a second or 191
    // a minute, and one turn a minute is 6 degrees a second.
    EXPECT_NEAR(WheelZR::SpeedToRpm(10, 0.5f) * 6, 1146, 0.5f);
}

TEST_F(GroundVehicleParts, AWheelWrapsTheNearestNumberedJointAndSteersACopyByLittleSteps) {
    SceneObject& tank = app.Create("Tank");
    // Kept asleep until the joints and the mode of the wheel are in place, as the wheel looks for
    // its joint when it wakes.
    tank.SetActive(false);
    tank.Add<TankController>();
    SceneObject& joints = app.Create("Joints", &app.Create("Suspension", &tank));
    // The first two lie right at the wheel but have no name of a numbered joint. Of the others,
    // Joint2 at 1 m is nearer than Joint1 at 3 m.
    for (const auto& [name, z] : {std::pair{"Idler", 0.f}, {"JointWrapper_7", 0.f}, {"Joint1", 3.f}, {"Joint2", 1.f}}) {
        app.Create(name, &joints).SetLocalPosition({0, 0, z});
    }
    auto& wheel = app.Create("Front", &tank).Add<Wheel>();
    wheel.mode = Wheel::Mode::Turning;
    tank.SetActive(true);

    ASSERT_TRUE(joints.Child("JointWrapper_Joint2/Joint2"));
    // The wrapper must not move the joint that it takes in.
    EXPECT_EQ(joints.Child("JointWrapper_Joint2/Joint2")->Position().z, 1);
    const SceneObject* wrapper = tank.Child("SteeringWrapper_Front");
    ASSERT_EQ(wheel.Object().Parent(), wrapper);
    // One call goes 0.05 of the way, and its arcsine is scaled by 35 / 90 = 7 / 18 to 1.11
    // degrees. The second value differs by just 0.005, so the angle stays.
    for (const float value : {1.f, 0.995f}) {
        wheel.Turn(value);
        EXPECT_NEAR(wrapper->LocalAngles().y, 2.866f * 7 / 18, 0.01f); // the arcsine of 0.05
    }
}

TEST_F(GroundVehicleParts, ARidgeBetweenTwoWheelsCountsAsGround) {
    SceneObject& tank = app.Create("Tank");
    tank.Add<TankController>();
    std::vector<Ref<Wheel>> wheels;
    for (const float z : {-2.f, 2.f}) {
        SceneObject& hub = app.Create("Wheel", &tank);
        hub.SetLocalPosition({0, 0, z});
        wheels.emplace_back(&hub.Add<Wheel>());
    }
    EXPECT_FALSE(WheelExtensions::CheckHits(wheels, true));
    SceneObject& ridge = app.Create("Ridge");
    ridge.SetLayer(Layers::Terrain);
    ridge.Add<BoxCollider>();
    // The ridge lies 2 m from either wheel, so the wheels alone miss it; the flag adds the look
    // between them.
    EXPECT_TRUE(WheelExtensions::CheckHits(wheels, true));
    EXPECT_FALSE(WheelExtensions::CheckHits(wheels, false));
}

TEST_F(GroundVehicleParts, SkidMarksNeverJoinASectionThatWasOverwritten) {
    auto& marks = app.Create("Skidmarks").Add<Skidmarks>();
    marks.maxMarks = 8;
    app.Frame(0.02);
    const int first = marks.AddSkidMark({0, 0, 0}, UP, 1, -1);
    // 0.1 m is too short for a new section, so the old index comes back. A negative strength gives
    // -1, which ends the trail.
    EXPECT_EQ(marks.AddSkidMark({0, 0, 0.1f}, UP, 1, first), first);
    EXPECT_EQ(marks.AddSkidMark({0, 0, 1}, UP, -1, first), -1);
    const int parked = marks.AddSkidMark({0, 0, 0.3f}, UP, 1, first);
    EXPECT_NE(parked, first);

    int other = -1;
    // Nine sections go round the ring of eight, so the one that `parked` stands for is overwritten
    // by a trail 100 m away.
    for (float z = 0; z < 9; ++z) other = marks.AddSkidMark({100, 0, z}, UP, 1, other);
    marks.AddSkidMark({0, 0, 0.6f}, UP, 1, parked);
    const std::vector<Vector3>& corners = marks.Object().Get<MeshRenderer>()->mesh->vertices;
    ASSERT_EQ(corners.size(), 32u);
    float length = 0;
    // Corners 0 and 2 of a quad are the two ends of one edge. The ring holds seven sections of 1 m
    // and the last one, which has no length as it joins nothing; joined to the far trail, it would
    // add about 100.
    for (std::size_t quad = 0; quad < corners.size(); quad += 4)
        length += glm::distance(corners[quad], corners[quad + 2]);
    EXPECT_NEAR(length, 7, 0.001f);
}

} // namespace
