// Until when a player counts as a VIP. What that brings him is listed in the server's Vip.h.
#include "game/data/profile/ProfileInfo.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"

namespace game {

void ProfileInfo::SetIsPlayerVIP(bool value) {
    if (value == *isPlayerVIP) return;
    *isPlayerVIP = value;
    Dispatcher::Send(EventId::VipStatusUpdated, EventInfo_B(value));
    FitTankSize();
}

void ProfileInfo::SetVIPExpirationDate(int unixSecond) {
    *vipExpirationDate = unixSecond;
    UpdateVipStatus();
}

void ProfileInfo::UpdateVipStatus() {
    const bool isClockLoaded = GameData::CurrentTimeStamp() >= ClockSecond(1);
    SetIsPlayerVIP(isClockLoaded && GameData::CorrectedCurrentTimeStamp() < UnixSecond(*vipExpirationDate));
}

} // namespace game
