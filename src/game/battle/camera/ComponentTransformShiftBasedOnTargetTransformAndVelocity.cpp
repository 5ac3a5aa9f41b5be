/*
 * Turns a robot's walking into a delayed offset of the camera. Each physics step adds a move
 * weight to velocityHistory, scales the sum by how the robot faces against the camera root and
 * queues the result in shiftsWithDelay. Each late frame takes the oldest queued value and eases
 * the object towards the matching place.
 */
#include "game/battle/camera/ComponentTransformShiftBasedOnTargetTransformAndVelocity.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

using ShiftMover = ComponentTransformShiftBasedOnTargetTransformAndVelocity;

/// Between 0 and the end of the frame that the sign of `value` chooses.
float WithinFrame(const Vector2& frame, float value) { return value > 0 ? frame.y * value : -(frame.x * value); }

} // namespace

void ShiftMover::Initialization() {
    if (!target) target = &Object().Root();
    if (!targetVehicle) targetVehicle = target->Get<VehicleController>();
    shiftsWithDelay = MemoryArrayFloat(std::max(stackShift, 1));
    velocityHistory = MemoryArrayFloat(std::max(stackVelocityHistory, 1));
    // A first guess at the largest sum: 25 steps give 12.5, which a straight walk of weight 1
    // passes at its 13th step.
    SetMaxVelocityHistorySumm(static_cast<float>(stackVelocityHistory) * 0.5f);
}

void ShiftMover::SetMaxVelocityHistorySumm(float value) {
    maxVelocityHistorySumm = value;
    modifiedShiftCoeff = Ratio(1, value);
}

void ShiftMover::OnPhysicsStep() {
    // While the robot is unavailable nothing is queued, so the late tick keeps using the same
    // oldest value.
    if (targetVehicle && targetVehicle->IsAvailable()) ShiftsUpdate();
}

float ShiftMover::MoveWeight() const {
    constexpr float DEAD_ZONE = 0.05f;
    if (!targetVehicle->LegMoveSystemIsOn()) return 0;
    const int sideways = std::abs(targetVehicle->RealMoveDirectionX()) > DEAD_ZONE ? 1 : 0;
    const int along = std::abs(targetVehicle->RealMoveDirectionY()) > DEAD_ZONE ? 1 : 0;
    // Walking only along this mover's axis weighs 1, diagonally 0.5, only across it 0.
    return Ratio(directForNormal == Direct::right ? sideways : along, sideways + along);
}

void ShiftMover::ShiftsUpdate() {
    velocityHistory.AddNew(MoveWeight());
    const float sum = velocityHistory.GetSumm();
    // Raising the maximum first keeps the coefficient times the sum at 1 or less. The maximum
    // isn't lowered here again.
    if (sum > maxVelocityHistorySumm) SetMaxVelocityHistorySumm(sum);
    const Vector3 heading = TransformAndDirectionFunctions::GetCustomDirectForTransform(*target, directOrigin);
    const Vector3 axis =
        TransformAndDirectionFunctions::GetCustomDirectForTransform(*robotCameraMainRoot, directForNormal);
    // The dot product gives side and strength: facing 30 degrees off the view towards its right
    // gives 0.5, and with a sum of 10 and a maximum of 12.5 the shift is 0.5 * 0.08 * 10 = 0.4.
    shiftsWithDelay.AddNew(std::clamp(glm::dot(heading, axis) * modifiedShiftCoeff * sum, -1.0f, 1.0f));
}

void ShiftMover::CustomLateTick() {
    const BattleSettings* settings = BattleSettings::Instance();
    ApplyParametr(shiftsWithDelay.GetOldestElement() * (settings ? settings->CoeffForBattleCameraShifts() : 1));
}

void ShiftMover::ApplyParametr(float parametr) {
    // With a moveFrame of (-2, 3), a value of 0.5 gives 1.5 m and -0.5 gives -1 m along
    // shiftDirect.
    const Vector3 place = shiftDirect * WithinFrame(moveFrame, parametr);
    Object().SetLocalPosition(SmoothDamp(Object().LocalPosition(), place, refForPos, smoothTime, Time::Delta()));
    if (!PointForRotation) return;
    const float turn = WithinFrame(RotationFrame, parametr);
    // The other two angles are kept, so one mover can turn the point sideways and another upwards.
    const Vector3 angles = PointForRotation->LocalAngles();
    if (rotationDirect == Direct::right) PointForRotation->SetLocalAngles({angles.x, turn, angles.z});
    if (rotationDirect == Direct::up) PointForRotation->SetLocalAngles({-turn, angles.y, angles.z});
}

} // namespace game
