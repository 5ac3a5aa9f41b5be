/*
 * Turns the legs towards a wanted direction in limited steps, counter-turns the spine and lets
 * root motion carry the body only once the remaining angle is small enough. MoveLegs drives this
 * on each call, and the percent setters change the speeds that later calls use. OnCreated has to
 * run before SetRotationPercentSpeed, which scales the speed stored there.
 */
#include "game/vehicles/robot/LegMoverForwardOnly.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/core/scene/Vector3Extensions.h"

namespace game {

using namespace engine;

void LegMoverForwardOnly::OnCreated() {
    // Percentages scale this copy, so setting them repeatedly does not compound.
    sotredRotationSpeed = rotationSpeed;
    mainRobotAnimatorRootMotionController = MainRobotAnimator->Object().GetAbove<IHaveRootMotionController>();
}

void LegMoverForwardOnly::MoveLegs(const Vector3& moveDirect, float distanceToWayPoint) {
    const bool isWalking = glm::length(moveDirect) > 0.2f;
    if (isWalking) RotateTo(moveDirect, distanceToWayPoint, rotationSpeed * Time::FixedDelta(), true);
    ShowWalking(isWalking);
}

void LegMoverForwardOnly::ShowWalking(bool isWalking) {
    isWalking ? MainRobotAnimator->MoveForwardOn() : MainRobotAnimator->MoveForwardOff();
    MainRobotAnimator->SetMoveSpeed(movePercentSpeed);
}

void LegMoverForwardOnly::RotateTo(const Vector3& needDirection, float distanceToWayPoint, float maxStep,
                                   bool needRotateSpineInOtherSide) {
    using Vector3Extensions::GetHorizontalIdentity;
    const float way =
        SignedAngle(GetHorizontalIdentity(LegTransform->Forward()), GetHorizontalIdentity(needDirection), UP);
    // With way 91 and maxStep 2 the step is 2 and 89 degrees remain, so a far way point already
    // allows walking; a near one waits for less than 30.
    const float step = std::clamp(way, -maxStep, maxStep);
    LegTransform->Rotate({0, step, 0});
    if (needRotateSpineInOtherSide) SpineTransform->Rotate({step, 0, 0});

    if (!mainRobotAnimatorRootMotionController) return;
    if (RootMotionController* rootMotion = mainRobotAnimatorRootMotionController->GetRootMotionController()) {
        const bool isFar = distanceToWayPoint > ROTATION_WITH_MOVE_SHORT_DISTANCE_DETECTION;
        rootMotion->NeedMove = std::abs(way - step) < (isFar ? MAX_ANGLE_FOR_ROTATION_WITH_MOVE
                                                             : MAX_ANGLE_FOR_ROTATION_WITH_MOVE_SHORT_DISTANCE);
    }
}

void LegMoverForwardOnly::OldRotateTo(const Vector3& needDirection, float maxStep, bool needRotateSpineInOtherSide) {
    // The largest float counts as far, so the 90 degree limit applies.
    RotateTo(needDirection, std::numeric_limits<float>::max(), maxStep, needRotateSpineInOtherSide);
}

void LegMoverForwardOnly::SetMovePercentSpeed(float percent) {
    const bool isInRange = percent >= 100 && percent <= 200;
    if (!isInRange) Log::Error("Incorrect movement speed in percent: {}. Expected range [100; 200]", percent);
    // 150 becomes 1.5; 250 is logged and becomes 2, 40 is logged and becomes 1.
    movePercentSpeed = (isInRange ? percent : percent > 200 ? 200 : 100) / 100;
}

void LegMoverForwardOnly::SetRotationPercentSpeed(float percent) {
    // 150 percent gives 1.5 * 1.5 = 2.25, which turns a stored 60 into 135 degrees a second.
    const float share = percent / 100;
    rotationSpeed = share * share * sotredRotationSpeed;
}

} // namespace game
