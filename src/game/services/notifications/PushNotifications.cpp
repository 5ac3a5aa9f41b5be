#include "game/services/notifications/PushNotifications.h"

#include "engine/math/Numbers.h"
#include "engine/ports/Push.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

void PushNotifications::PushwooshInit() {
    if (*IsPushWooshInitialized) return;
    Push::SetApplicationCode(*GameData::pushwooshAppCode);
    Push::SetSenderId(*GameData::pushwooshFCMSenderId);
    *localPusher = &Object().Add<AndroidPusher>();
    Push::Registered().Add(On<&PushNotifications::OnPushwooshInitialized>(this));
    Push::Failed().Add(On<&PushNotifications::OnFailedToRegisteredForPushNotifications>());
    Push::Register();
}

void PushNotifications::OnPushwooshInitialized(const std::string& /*token*/) {
    if (std::exchange(*IsPushWooshInitialized, true)) {
        return Log::Error("OnPushwooshInitialized. Ignore Second Initialization");
    }
    RemoveLocalNotification();
    Log::Info("Push hardware id: {}", Push::HardwareId());
    StartTask(pwRequestManager->SetTagsAsync(Push::HardwareId()));
}

void PushNotifications::OnFailedToRegisteredForPushNotifications(const std::string& error) {
    Log::Error("OnFailedToRegisteredForPushNotifications! {}", error);
}

void PushNotifications::OnAppPaused(bool paused) { paused ? ScheduleLocalNotifications() : RemoveLocalNotification(); }

void PushNotifications::RemoveLocalNotification() {
    if (*localPusher) (*localPusher)->RemovingOldNotifications();
    *isScheduled = false;
}

void PushNotifications::ScheduleLocalNotifications() {
    if (HangarController::IsReady() && *IsPushWooshInitialized && !IsScheduled()) return SettingLocalNotifications();
    const HangarController* hangar = HangarController::Instance();
    Log::Error(
        "HangarController.Instance = {}, HangarController.Instance.IsInitialized = {}, IsScheduled = {}, "
        "IsPushWooshInitialized = {}",
        hangar ? hangar->Object().name : "", hangar ? fmt::to_string(hangar->IsInitialized) : "NULL", IsScheduled(),
        *IsPushWooshInitialized);
}

void PushNotifications::SettingLocalNotifications() {
    if (!*IsPushWooshInitialized) return Log::Error("SettingLocalNotifications(). IsPushWooshInitialized = false!");
    *isScheduled = true;
    *ModuleUpgradeRemain = GetModuleUpgradeRemain();
    *DailyBonusRemain = GetDailyBonusRemain();
    (*localPusher)->RemovingOldNotifications();
    (*localPusher)->SchedulingLocalNotifications();
    Log::Info("On pushes scheduled");
}

int PushNotifications::GetModuleUpgradeRemain() {
    if (!Settings::HasInstance() || !Settings::Instance()->pushForUpgrade->isOn) return NO_REMINDER;
    std::vector<int> waits;
    for (const auto& [id, upgrades] : *ProfileInfo::vehicleUpgrades) {
        if (upgrades->IsWaitingForAnyModule())
            waits.push_back(upgrades->ModuleDeliveryRemainingTimeInSecondsCeilingInt());
    }
    if (waits.empty()) return NO_REMINDER;
    const int shortest = std::ranges::min(waits);
    Log::Info("moduleUpgradeRemain: {}", shortest);
    return shortest;
}

int PushNotifications::GetDailyBonusRemain() {
    if (!*ProfileInfo::isPushForDailyBonus) return NO_REMINDER;
    return Truncate(*ProfileInfo::nextDayServerTime - GameData::CorrectedCurrentTimeStamp());
}

bool PushNotifications::SendFuelNotification() { return *ProfileInfo::isPushForFuel && !ProfileInfo::IsFullTank(); }

} // namespace game
