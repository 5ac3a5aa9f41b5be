/*
 * Runs a car of one box and four wheels on a floor and compares its motion with figures worked out
 * by hand. A test builds the car, sets torque, brake or steering on the wheels, lets the app run
 * and then reads the body and the wheels. These inputs stay set until changed, so the torque has
 * to be cleared before coasting or braking is measured.
 */
#include "engine/physics/WheelCollider.h"

#include "Shapes.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

class Wheels : public AppFixture {
protected:
    // Refers to components that the app owns, so a Car is usable only while its objects exist; a
    // copy drives the same car.
    struct Car {
        RigidBody& body;
        std::vector<WheelCollider*> wheels; ///< front left, front right, rear left, rear right

        void Drive(float torque, float brake = 0) const {
            for (WheelCollider* wheel : wheels) {
                wheel->motorTorque = torque;
                wheel->brakeTorque = brake;
            }
        }
        float Speed() const { return glm::dot(body.Velocity(), body.Object().Forward()); }
    };

    /// 1,000 kg on four wheels, standing on the floor at 0.
    Car MakeCar(const Vector3& position = {0, 0, 0}, float yaw = 0) {
        SceneObject& top = app.Create("car");
        top.Add<BoxCollider>().SetSize({1.8f, 0.6f, 4});
        Car car{top.Add<RigidBody>(), {}};
        car.body.mass = 1000;
        for (const float z : {1.3f, -1.3f}) {
            for (const float x : {-0.8f, 0.8f}) {
                SceneObject& at = app.Create("wheel", &top);
                at.SetLocalPosition({x, -0.2f, z});
                car.wheels.push_back(&at.Add<WheelCollider>());
                car.wheels.back()->radius = 0.4f;
            }
        }
        top.SetAngles({0, yaw, 0});
        top.SetPosition(position + Vector3(0, 0.75f, 0));
        return car;
    }
};

TEST_F(Wheels, SpringsCarryTheBodyAtTheirRestPosition) {
    MakeFloor();
    const Car car = MakeCar();
    EXPECT_FALSE(car.wheels[0]->IsGrounded());
    car.body.Object().Translate({0, 0.3f, 0});
    app.RunFor(3);
    // The mount is 0.2 m below the body, the wheel rests 0.15 m below the mount and its radius is
    // 0.4 m: 0.75 m, the height at which MakeCar puts the body.
    EXPECT_NEAR(car.body.Object().Position().y, 0.2f + 0.15f + 0.4f, 0.01f);
    EXPECT_LT(glm::length(car.body.Velocity()), 0.01f);
    for (const WheelCollider* wheel : car.wheels) {
        ASSERT_TRUE(wheel->GroundHit());
        EXPECT_EQ(wheel->GroundHit()->collider->Object().name, "floor");
        EXPECT_GT(wheel->GroundHit()->normal.y, 0.99f);
        EXPECT_NEAR(wheel->WorldPose().position.y, 0.4f, 0.01f);
    }
    EXPECT_TRUE(Physics::RayCastAll({-0.8f, 0.4f, 10}, -FORWARD, 8).empty()); // casts do not find wheels
    car.body.Object().Translate({0, 5, 0});
    app.Frame();
    EXPECT_FALSE(car.wheels[0]->GroundHit());
    // Off the ground the wheel hangs at the end of its travel: 0.2 m down to the mount and 0.3 m
    // more.
    EXPECT_NEAR(car.wheels[0]->WorldPose().position.y, car.body.Object().Position().y - 0.5f, 0.01f);
}

TEST_F(Wheels, EqualStartsReachEqualSpeeds) {
    MakeFloor();
    std::vector<Car> cars;
    for (int i = 0; i < 24; ++i) {
        const auto number = static_cast<float>(i);
        // Six to a row, 15 m apart, each turned 47 degrees on from the last, so speed must not
        // depend on place or heading.
        cars.push_back(
            MakeCar({static_cast<float>(i % 6) * 15 - 40, 0, static_cast<float>(i / 6) * 15 - 20}, 47 * number));
    }
    app.RunFor(3);
    for (const Car& car : cars) car.Drive(300);
    app.RunFor(0.5);
    float slowest = 1000;
    float fastest = 0;
    for (const Car& car : cars) {
        slowest = std::min(slowest, car.Speed());
        fastest = std::max(fastest, car.Speed());
    }
    // 4 x 300 Nm at 0.4 m move 1,000 kg and the turning wheels.
    EXPECT_NEAR(fastest, 3000.0f / 1040 * 0.5f, 0.05f);
    EXPECT_LT(fastest / slowest, 1.01f);
}

TEST_F(Wheels, TheyDriveSteerAndBrake) {
    MakeFloor();
    const Car car = MakeCar();
    car.Drive(400);
    app.RunFor(3);
    const float speed = car.Speed();
    EXPECT_GT(speed, 8);
    EXPECT_NEAR(car.body.Object().Position().x, 0, 0.05f); // straight on
    EXPECT_NEAR(car.wheels[0]->Rpm(), speed / 0.4f * 60 / 6.2832f, 5);

    car.Drive(0);
    car.wheels[0]->steerAngle = car.wheels[1]->steerAngle = 15;
    app.RunFor(1);
    EXPECT_GT(car.body.Object().Forward().x, 0.3f); // positive steers to the right
    EXPECT_GT(car.body.Object().Up().y, 0.95f);

    car.Drive(0, 3000);
    app.RunFor(4);
    EXPECT_LT(glm::length(car.body.Velocity()), 0.02f);
    // Exactly 0: the brake has to hold the wheel, not swing it to and fro about a stop.
    EXPECT_EQ(car.wheels[0]->Rpm(), 0);
}

TEST_F(Wheels, TooMuchTorqueSpinsThem) {
    MakeFloor();
    const Car car = MakeCar();
    app.RunFor(1);
    // Asks for 4 x 5000 / 0.4 = 50,000 N, about five times the car's weight, so grip and not
    // torque sets the speed.
    car.Drive(5000);
    app.RunFor(1);
    EXPECT_GT(car.wheels[0]->GroundHit()->forwardSlip, 1);
    EXPECT_NEAR(car.Speed(), 9.81f * 0.5f, 0.8f); // what the asymptote of the grip allows
}

TEST_F(Wheels, BrakesHoldOnASlope) {
    SceneObject& slope = MakeFloor();
    slope.RotateAround({0, 0, 0}, RIGHT, 15);
    const Car car = MakeCar();
    // The floor falls towards +z, so the car is pitched alike and faces downhill.
    car.body.Object().SetAngles({15, 0, 0});
    car.Drive(0, 3000);
    app.RunFor(2);
    const Vector3 before = car.body.Object().Position();
    app.RunFor(5);
    EXPECT_LT(glm::distance(car.body.Object().Position(), before), 0.05f);
    car.Drive(0, 0);
    // A resting body may be asleep, and gravity moves it only once awake. Rolling freely it nears
    // 9.81 x sin 15 = 2.5 m/s in 1 s.
    car.body.WakeUp();
    app.RunFor(1);
    EXPECT_GT(car.Speed(), 1.5f);
}

} // namespace
