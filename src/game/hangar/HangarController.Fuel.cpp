#include "game/hangar/HangarController.h"
#include "game/audio/VoiceEventKey.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/bank/RefillGasTank.h"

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

bool HangarController::HasFuelElseOffersIt(int required) {
    if (ProfileInfo::Fuel() >= required) return true;
    if (RefillGasTank::HasInstance()) RefillGasTank::Instance()->ShowRefillGasTankWindow();
    Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(VoiceEventKey::NotEnoughFuel)));
    return false;
}

} // namespace game
