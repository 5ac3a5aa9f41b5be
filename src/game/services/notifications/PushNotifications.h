#pragma once
#include "game/core/scene/Singleton.h"
#include "game/services/notifications/AndroidPusher.h"
#include "game/services/notifications/PushwooshRequestManager.h"

namespace game {

/// Registers the device with the push service, and leaves reminders on it when the player goes away from the hangar: a
/// module has come, the tank is full, the daily bonus waits.
class PushNotifications : public engine::Component, public Singleton<PushNotifications, SecondCopy::IsIgnored> {
public:
    static constexpr int NO_REMINDER = -1;

    /// Only an error line outside the hangar, without a registration, or a second time before the player is back.
    void ScheduleLocalNotifications();
    static int GetModuleUpgradeRemain(); ///< seconds until the first awaited module
    static int GetDailyBonusRemain();    ///< seconds; not above 0 when it is due
    static bool SendFuelNotification();
    static bool IsScheduled() { return *isScheduled; }
    static PushwooshRequestManager* PwRequestManager() {
        return HasInstance() ? Instance()->pwRequestManager.Get() : nullptr;
    }

    // At the last scheduling.
    static inline engine::PerApp<int> ModuleUpgradeRemain{0};
    static inline engine::PerApp<int> DailyBonusRemain{0};
    static inline engine::PerApp<bool> IsPushWooshInitialized{false};

    engine::Ref<PushwooshRequestManager> pwRequestManager = engine::needed;

    void OnCreated() override { ClaimInstance(); }
    void OnStarted() override { PushwooshInit(); }
    void OnAppPaused(bool paused) override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(PushNotifications, (engine::Component), (pwRequestManager), (), ())

private:
    void PushwooshInit();
    void OnPushwooshInitialized(const std::string& token);
    static void OnFailedToRegisteredForPushNotifications(const std::string& error);
    static void SettingLocalNotifications();
    static void RemoveLocalNotification();

    static inline engine::PerApp<engine::Ref<IPusher>> localPusher;
    static inline engine::PerApp<bool> isScheduled{false};
};

} // namespace game
