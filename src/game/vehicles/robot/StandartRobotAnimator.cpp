/*
 * Turns what happens to a robot into triggers of its animation graph, and switches root motion off
 * when a fall starts and on again when it ends.
 */
#include "game/vehicles/robot/StandartRobotAnimator.h"

#include "game/weapons/guns/WeaponZGM.h"

namespace game {

using namespace engine;

void StandartRobotAnimator::StartFalling() {
    MainAnimator->applyRootMotion = false;
    MainAnimator->SetTrigger("Fall");
}

void StandartRobotAnimator::EndFalling() {
    MainAnimator->SetTrigger("JetPackEnd");
    MainAnimator->applyRootMotion = true;
}

void StandartRobotAnimator::WeaponUsing(const WeaponZGM& weapon) {
    const std::string_view trigger = GetAnimatorTriggerKeyByWeapon(weapon);
    // No key means that this weapon has no firing clip to start.
    if (!trigger.empty()) MainAnimator->SetTrigger(trigger);
}

std::string_view StandartRobotAnimator::GetAnimatorTriggerKeyByWeapon(const WeaponZGM& weapon) {
    using enum UsualWeaponTypes;
    // These types give no key in either hand. For the others the hand decides, and a weapon held
    // in neither hand gives an empty key too.
    if (weapon.type == None || weapon.type == Machinegun || weapon.type == UniqueMachineGun) return {};
    return weapon.hand == WeaponHand::Right ? "Fire_Big_R" : weapon.hand == WeaponHand::Left ? "Fire_Big_L" : "";
}

void StandartRobotAnimator::Death() {
    if (MainAnimator) MainAnimator->SetTrigger("Death");
}

} // namespace game
