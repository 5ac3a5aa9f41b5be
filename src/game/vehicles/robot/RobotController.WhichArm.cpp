// Which arm fires the next shot, the left or the right one.
#include "game/vehicles/robot/RobotController.h"

#include "game/weapons/aiming/IAimingController.h"

namespace game {

/// The hands take turns; one that does not see the target leaves its shot to the other.
WeaponHand RobotController::ChooseHandForFire() {
    const bool prefersLeft = shootsLeftRightControlValue <= 0;
    const bool canFire =
        !aimingController || !aimingController->Target() ||
        (prefersLeft ? aimingController->IsLeftHendSeeTarget() : aimingController->IsRightHandSeeTarget());
    canFire ? IncrementCurrentShootStreak() : ResetCurrentShootStreak();
    if (std::abs(shootsLeftRightControlValue) > shootOneHandStreakLength) SwitchShootHand();
    return prefersLeft == canFire ? WeaponHand::Left : WeaponHand::Right;
}

void RobotController::IncrementCurrentShootStreak() {
    shootsLeftRightControlValue += shootsLeftRightControlValue >= 0 ? 1 : -1;
}
void RobotController::ResetCurrentShootStreak() {
    shootsLeftRightControlValue = shootsLeftRightControlValue >= 0 ? 1 : -1;
}
void RobotController::SwitchShootHand() { shootsLeftRightControlValue = shootsLeftRightControlValue >= 0 ? -1 : 1; }

} // namespace game
