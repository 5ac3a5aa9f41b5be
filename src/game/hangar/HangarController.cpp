#include "game/hangar/HangarController.h"

#include "game/data/GameData.h"
#include "game/data/ProfileInfo.h"

namespace game {

void HangarController::OnDestroyed() {
    if (*Instance != this) return;
    *Instance = nullptr;
    *FirstEnter = false;
}

void HangarController::RefuelByTime(double seconds) {
    if (*GameData::refuellingTime <= 0) return;
    ProfileInfo::SetFuel(ProfileInfo::Fuel() + seconds / *GameData::refuellingTime);
}

} // namespace game
