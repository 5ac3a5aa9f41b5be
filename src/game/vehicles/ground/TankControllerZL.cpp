/*
 * Drives the tank through two axis values that chase the controls a little in each physics step
 * and then scale its speed and turn. The owner's step goes from `OnPhysicsStep` to
 * `MovePlayerOrOurBot`, which advances both axes through `Accelerate`, demands the speeds and
 * drives; a copy goes to `AnimateClone` instead. `Accelerate` also reports to the state
 * dispatcher, so driving and announcing share one calculation.
 */
#include "game/vehicles/ground/TankControllerZL.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "game/vehicles/ground/parts/TransmissionController.h"

namespace game {

using namespace engine;

Task<> TankControllerZL::OnNetworkInstantiate(MessageInfo info) {
    transmissionController = Object().Get<TransmissionControllerZL>();
    return ShellTankController::OnNetworkInstantiate(info);
}

void TankControllerZL::Respawn(Vector3 position, Quaternion rotation, bool restoreLife) {
    ShellTankController::Respawn(position, rotation, restoreLife);
    // Leftover axis values would carry the motion from before the respawn into the first steps
    // after it.
    xAxisAcceleration = yAxisAcceleration = 0;
}

void TankControllerZL::OnPhysicsStep() {
    if (!NetworkView() || !isAvailable) return;
    if (!IsMine()) return AnimateClone();
    MovePlayerOrOurBot();
    if (!IsBot())
        DrawSkidmarks(std::max(std::abs(curSpeed), std::abs(curMaxRotationSpeed)) >= SKIDMARK_SPEED_THRESHOLD);
}

void TankControllerZL::MovePlayerOrOurBot() {
    if (!IsMine() || !isAvailable) return;
    // The result stays in the member. It must be fresh before the speeds are demanded, because
    // `RotationSpeed` and `ZoomRotationSpeed` multiply by it.
    CalcXAxisAcceleration();
    Demand(MaxSpeed() * CalcYAxisAcceleration());
    Drive(YAxisControl() < 0);
    if (transmissionController) transmissionController->Receive();
}

void TankControllerZL::AnimateClone() {
    if (transmissionController) transmissionController->Follow(*this);
}

/// Steeper than 30 degrees it loses a part of its rise, half of it straight up.
Vector3 TankControllerZL::LimitClimb(const Vector3& velocity) const {
    // At 45 degrees the normalized height is 0.71, so 0.79 of the rise is left. Level or falling
    // motion gives a factor of 1.5 or more, which the clamp turns into 1.
    return {velocity.x, velocity.y * Clamp01(1.5f - Normalized(velocity).y), velocity.z};
}

float TankControllerZL::ZoomRotationSpeed() const {
    // The cap comes before the axis, so half a turn under a cap of 20 gives 10 and not 20.
    return std::min(MaxSpeed() * rotationSpeedQualifier, rotationSpeedInZoom) * xAxisAcceleration;
}

float TankControllerZL::CalcXAxisAcceleration() const {
    return xAxisAcceleration =
               Accelerate(xAxisAcceleration, XAxisControl(), xAxisAccelerationStep, xAxisInertion, true);
}

float TankControllerZL::CalcYAxisAcceleration() const {
    return yAxisAcceleration =
               Accelerate(yAxisAcceleration, YAxisControl(), yAxisAccelerationStep, yAxisInertion, false);
}

float TankControllerZL::Accelerate(float oldSpeed, float newSpeed, float step, float inertionRatio, bool xAxis) const {
    // From 0.5 towards -1 the drive step is 1.5 * 5 = 7.5 a second, or 0.15 in 0.02 seconds, which
    // leaves 0.35. From 1 towards 0 it is 1.5 * 0.45 = 0.675 a second, so coasting to rest takes
    // about 1.5 seconds.
    if (SignOrZero(oldSpeed) * SignOrZero(newSpeed) < 0) {
        step *= yAxisChangingDirectionInertion;
    } else if (std::abs(newSpeed) < std::abs(oldSpeed)) {
        step *= inertionRatio;
    }
    // From here the step is the change for this physics step. `RegisterMovement` needs it in that
    // form, to compare it with the gap that is left.
    step *= Time::StepDelta();
    xAxis ? stateDispatcher.RegisterRotation(oldSpeed, newSpeed)
          : stateDispatcher.RegisterMovement(oldSpeed, newSpeed, step);
    return MoveTowards(oldSpeed, newSpeed, step);
}

} // namespace game
