/*
 * Turns drive values into rotation of the wheel objects. Receive takes them from the car or tank
 * controller, while Follow takes them from a vehicle's measured motion; both end in Spin and Turn,
 * which go through the wheels collected by OnCreated. Steering in Receive is eased through
 * currentTurnValue, which Follow leaves untouched.
 */
#include "game/vehicles/ground/parts/TransmissionController.h"

#include "engine/math/Scalars.h"
#include "game/vehicles/ground/CarController.h"
#include "game/vehicles/ground/parts/EngineController.h"
#include "game/vehicles/ground/parts/Wheel.h"

namespace game {

using namespace engine;

namespace {
bool IsNoSpin(float value) { return std::abs(value) < 0.000001f; }
} // namespace

void TransmissionController::OnCreated() {
    carController = Object().Get<CarController>();
    const std::vector<Wheel*> found = Object().GetAllBelow<Wheel>();
    wheels.assign(found.begin(), found.end());
    is4WD = std::ranges::all_of(found, [](const Wheel* wheel) { return wheel->CheckMode(Wheel::Mode::Driving); });
}

void TransmissionController::Spin(float value) const {
    if (IsNoSpin(value)) return;
    // The ratio comes from a virtual method because Spin is shared: a value of 5 gives 14 degrees
    // for a car and 40 for a tank.
    const float degrees = SpinRatio() * (inverse ? -value : value);
    for (const Ref<Wheel>& wheel : wheels) {
        // A Driven wheel turns while it touches something; wheels without that mode turn in the
        // air too.
        if (!wheel->CheckMode(Wheel::Mode::Driven) || wheel->IsTouchedSomething())
            wheel->Object().Rotate({degrees, 0, 0});
    }
}

void TransmissionController::Turn(float value) const {
    for (const Ref<Wheel>& wheel : wheels) wheel->Turn(value);
}

void TransmissionController::Follow(const VehicleController& vehicle) const {
    Spin(vehicle.LocalVelocity().z);
    Turn(vehicle.LocalAngularVelocity().y);
}

void TransmissionController::SteerTowards(float requiredTurnValue, float share) {
    // From 0 towards 1, a share of 0.125 gives 0.125 and then about 0.234 on the next step.
    currentTurnValue = Lerp(currentTurnValue, requiredTurnValue, share);
    Turn(currentTurnValue);
}

void TransmissionController::Receive() {
    const CarController& car = *carController;
    // Spin ignores 0, so braking leaves the wheels where they are.
    Spin(car.IsBraking() ? 0 : car.engineController->Torque());
    SteerTowards(car.JoystickXAxis(), STEERING_SMOOTHNESS_RATIO);
    const bool isCanMove = car.IsOnGround() && car.HorizontalTransformVelocity() > 0.01f;
    // This comes on top of the torque's spin above, for cars that have a wheel without Driving
    // mode.
    if (!is4WD && isCanMove && !car.IsHandBraking() && !car.IsBraking() && !car.IsTankTurning())
        Spin(car.CurrentSpeed());
}

void TankTransmission::OnCreated() {
    tankController = Object().Get<VehicleController>();
    // The base collects the wheels; without it Spin and Turn would have none to move.
    TransmissionController::OnCreated();
}

void TankTransmission::Receive() {
    const float drive = tankController->YAxisAcceleration();
    const float turn = tankController->XAxisAcceleration();
    Spin(IsNoSpin(drive) ? turn : drive);
    SteerTowards(turn, STEERING_SMOOTHNESS_RATIO);
}

} // namespace game
