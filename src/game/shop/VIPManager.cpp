#include "game/shop/VIPManager.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/shop/bank/IAPManager.h"
#include "rules/Fuel.h"

namespace game {

using namespace engine;

bool VIPManager::IsInitialized() { return IAPManager::IsInitialized(); }
bool VIPManager::IsPlayerVip() { return ProfileInfo::IsPlayerVIP(); }
bool VIPManager::LastSessionVipStatus() { return *ProfileInfo::LastSessionVipStatus; }
void VIPManager::SetLastSessionVipStatus(bool status) { *ProfileInfo::LastSessionVipStatus = status; }

void VIPManager::OnCreated() {
    ClaimInstance();
    for (const EventId id : {EventId::VipStatusUpdated, EventId::ProfileInfoLoadedFromServer}) {
        Dispatcher::Subscribe(id, On<&VIPManager::VipStatusUpdated_Handler>(this));
    }
    Dispatcher::Subscribe(EventId::PageChanged, On<&VIPManager::PageChanged_Handler>(this));
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&VIPManager::UpdateL10NAgents>(this));
    ProfileInfo::UpdateVipStatus();
    Dispatcher::Send(EventId::VipStatusUpdated, EventInfo_B(IsPlayerVip()));
}

void VIPManager::TakeTimeFromProfile() {
    SetExpirationTime(
        Ceil<std::int64_t>(UnixSecond(ProfileInfo::VIPExpirationDate()) - GameData::CorrectedCurrentTimeStamp()));
}

void VIPManager::UpdateL10NAgents() {
    if (lblBuyVip) lblBuyVip->SetText(Localizer::GetText("lblBuyVip"));
}

void VIPManager::VipStatusUpdated_Handler(EventId /*id*/, const EventInfo* info) {
    TakeTimeFromProfile();
    if (expirationTime == 0) return;
    if (dynamic_cast<const EventInfo_B*>(info)) UpdateVipStatus(IsPlayerVip());
    if (HangarController::FirstEnter()) SetLastSessionVipStatus(IsPlayerVip());
}

void VIPManager::UpdateVipStatus(bool newStatus) {
    if (newStatus && !isTimerTicking) EvaluateExpirationTime();
    MiscTools::SetObjectsActivity(VipIcons, newStatus);
    MiscTools::SetObjectsActivity(CommonIcons, !newStatus);
    for (const Ref<Ui2dSprite>& icon : VipDimmedIcons) {
        if (icon) icon->color.a = newStatus ? 1 : TRANSPARENCY_RATE;
    }
    if (!newStatus && !ProfileInfo::vehicleUpgrades->contains(rules::EXTRA_FUEL_VEHICLE_ID) &&
        ProfileInfo::MaxFuel() == rules::MAX_GAME_FUEL_AMOUNT) {
        ProfileInfo::SetMaxFuel(rules::STANDART_FUEL_CAN_AMOUNT);
    }
}

void VIPManager::EvaluateExpirationTime() {
    TakeTimeFromProfile();
    isTimerTicking = expirationTime >= 1;
    if (!isTimerTicking) {
        ProfileInfo::SetIsPlayerVIP(false);
        UpdateVipStatus(false);
        return;
    }
    UpdateTimeLabels();
    After(1, On<&VIPManager::EvaluateExpirationTime>(this));
}

void VIPManager::UpdateTimeLabels() {
    expirationString = Clock::GetTimerString(expirationTime, false);
    HelpTools::SetTextToAllLabelsInCollection(TimeLabels, Localizer::GetText("lblVipTimer", expirationString));
}

void VIPManager::PageChanged_Handler() {
    if (btnBuyVip) btnBuyVip->SetActive(!IsPlayerVip() && GUIPager::ActivePageName() == GUIPager::MAIN_MENU);
}

} // namespace game
