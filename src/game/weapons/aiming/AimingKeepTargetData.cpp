/*
 * Runs the mode that holds the aim on one enemy: switching on chooses the enemy, RefreshLoyalty
 * restarts the clock, and TargetMissed ends the mode once the clock exceeds KEEP_TARGET_LOYALTY.
 */
#include "game/weapons/aiming/AimingKeepTargetData.h"

#include "engine/core/Time.h"

namespace game {

void AimingKeepTargetData::ChangeState() {
    // An active mode can be switched off even when no enemy is left.
    if (IsActive() || LastSuccessfulAimingVehicle || MostPriorityVehicleInAimingZone) StateData::ChangeState();
}

void AimingKeepTargetData::RefreshLoyalty() { lastLoyalTargetTime = engine::Time::Now(); }

void AimingKeepTargetData::TargetMissed() {
    if (engine::Time::Now() - lastLoyalTargetTime > KEEP_TARGET_LOYALTY) SetActiveState(false);
}

void AimingKeepTargetData::OnOnState() {
    // The vehicle last hit by the aim goes before the one that merely has the highest priority.
    CurrentKeepTarget = LastSuccessfulAimingVehicle ? LastSuccessfulAimingVehicle : MostPriorityVehicleInAimingZone;
}

} // namespace game
