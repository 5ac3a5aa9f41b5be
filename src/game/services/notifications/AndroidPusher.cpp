/*
 * Reads the times left and the fuel flag, then schedules a local notification for each reminder
 * that applies, with its text localized at that moment. Clearing is a call of its own: scheduling
 * does not first remove earlier reminders.
 */
#include "game/services/notifications/AndroidPusher.h"

#include "engine/ports/Push.h"
#include "game/localization/Localizer.h"
#include "game/services/notifications/PushNotifications.h"
#include "game/shop/bank/RefillGasTank.h"

namespace game {

using namespace engine;

void AndroidPusher::SchedulingLocalNotifications() {
    const int toModule = *PushNotifications::ModuleUpgradeRemain, toBonus = *PushNotifications::DailyBonusRemain;
    const bool remindsOfFuel = PushNotifications::SendFuelNotification();
    Log::Info(
        "AndroidPusher.SchedulingLocalNotifications(). ModuleUpgradeRemain = {}, SendFuelNotification = {}, "
        "DailyBonusRemain = {}",
        toModule, remindsOfFuel, toBonus);
    const auto remind = [](const char* key, int seconds) {
        Push::ScheduleLocalNotification(Localizer::GetText(key), seconds);
    };
    // A remaining time of zero or less schedules nothing; the fuel reminder goes by its flag
    // instead.
    if (toModule > 0) remind("lblItemDelivered", toModule);
    if (remindsOfFuel) remind("lblGasTankRefilled", RefillGasTank::RefillSecondsRemainingFull());
    if (toBonus > 0) remind("lblDailyBonusNotification", toBonus);
}

void AndroidPusher::RemovingOldNotifications() { Push::ClearLocalNotifications(); }

} // namespace game
