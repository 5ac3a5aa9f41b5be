#include "game/hangar/HangarController.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

/// Only to show it: what there is, the server's `FuelTank` counts.
void HangarController::RefuelByTime(double timeInterval) {
    // A last visit ahead of the clock must not drain the tank.
    if (*GameData::refuellingTime <= 0 || !(timeInterval > 0)) return;
    ProfileInfo::SetFuel(ProfileInfo::Fuel() + timeInterval / *GameData::refuellingTime);
}

void HangarController::RefuelForTimeAway() { RefuelByTime(GameData::CurrentTimeStamp() - *ProfileInfo::lastVisit); }

void HangarController::RefuelSinceLastTick() {
    const float now = GameData::GetCorrectedTime();
    RefuelByTime(now - lastTick);
    lastTick = now;
}

} // namespace game
