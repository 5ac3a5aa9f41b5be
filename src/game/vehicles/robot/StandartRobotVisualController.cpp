/*
 * Creates a robot's weapons, turns speeds into the percentages that the legs understand, and
 * fires. The three weapon slots are filled by CreateWeapons and may be empty, which the shot
 * points answer with null and a shot with a logged error. The speed borders must be set before a
 * speed in metres a second can be used.
 */
#include "game/vehicles/robot/StandartRobotVisualController.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "game/weapons/guns/WeaponZGM.h"

namespace game {

using namespace engine;

void StandartRobotVisualController::CreateWeapons() {
    headWeapon = WeaponGenerator->GetHeadtWeaponTemplate();
    rightWeapon = WeaponGenerator->GetRightWeaponTemplate();
    leftWeapon = WeaponGenerator->GetLeftWeaponTemplate();
    for (const Ref<WeaponZGM>& weapon : {headWeapon, rightWeapon, leftWeapon}) {
        if (weapon) weapon->Init();
    }
}

void StandartRobotVisualController::SetMovePercentSpeed(float newMovePercentSpeed) {
    // Walking and turning share one percentage, so a robot that walks faster also turns its legs
    // faster.
    LegMover->SetMovePercentSpeed(newMovePercentSpeed);
    LegMover->SetRotationPercentSpeed(newMovePercentSpeed);
}

void StandartRobotVisualController::SetMoveSpeedInMetersPerSeconds(float newMoveSpeedInMetersPerSeconds) {
    // Without borders there is nothing to scale by, so the legs keep the speed they had.
    if (!speedContainer) return Log::Error("The speed borders of {} were not set", Object().Root().name);
    const float slowest = speedContainer->MinAnimationSpeed;
    // The slowest speed stands for 100 % and the fastest for 200 %. With borders of 2 and 4 metres
    // a second, a speed of 3 lies 1 above the slowest in a span of 2: a share of 0.5, so 150 %.
    const float share = Ratio(newMoveSpeedInMetersPerSeconds - slowest, speedContainer->MaxAnimationSpeed - slowest);
    SetMovePercentSpeed(share * 100 + 100);
}

void StandartRobotVisualController::BindSpineRotationSpeedToCamRotationSpeed(float camRotationSpeed,
                                                                             float percentagesOfCamSpeed) {
    // The finite check comes first because NaN fails both comparisons below it and would pass as
    // correct.
    const char* fault = !std::isfinite(percentagesOfCamSpeed) ? "has an incorrect format"
                        : percentagesOfCamSpeed <= 0          ? "cannot be zero or negative"
                        : percentagesOfCamSpeed > 100         ? "cannot be more than 100, that is pointless"
                                                              : nullptr;
    if (fault) Log::Error("The turret turning-speed coefficient {}: {}", fault, percentagesOfCamSpeed);
    // A value above 100 is logged but still used, as 100. The other faults leave the turning speed
    // as it was.
    if (!std::isfinite(percentagesOfCamSpeed) || percentagesOfCamSpeed <= 0) return;
    // With a camera speed of 120 degrees a second, 50 gives 60, and 150 gives 120.
    SpineMover->SetRotationSpeed(camRotationSpeed * std::min(percentagesOfCamSpeed, 100.0f) / 100);
}

SceneObject* StandartRobotVisualController::GetWeaponInRightHandShotPoint() const {
    return rightWeapon ? rightWeapon->shotPoint.Get() : nullptr;
}

SceneObject* StandartRobotVisualController::GetWeaponInLeftHandShotPoint() const {
    return leftWeapon ? leftWeapon->shotPoint.Get() : nullptr;
}

void StandartRobotVisualController::UseTheWeapon(WeaponZGM* weapon) {
    if (!weapon) return Log::Error("Оружие не найдено");
    RobotAnimator->WeaponUsing(*weapon);
    weapon->Shot();
}

void StandartRobotVisualController::ResetAllToDefault() {
    // Weapons, legs and speed borders are not touched.
    SpineMover->ResetRotation();
    RobotAnimator->ResetAllToDefault();
}

} // namespace game
