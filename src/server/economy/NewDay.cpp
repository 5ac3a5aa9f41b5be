// When a day begins, and what comes anew with it: the daily tasks, the daily bonus, the wheel of fortune and more.
#include "server/economy/NewDay.h"

#include "server/economy/DailyBonus.h"
#include "server/economy/DailyTasks.h"
#include "server/economy/DoubleExperience.h"
#include "server/economy/FortuneWheel.h"
#include "server/economy/NewbieKits.h"
#include "server/economy/SpecialOffers.h"

namespace server {

/// 0:00 UTC.
UnixSecond NextDay(UnixSecond moment) { return UnixSecond((moment.Whole() / DAY + 1) * DAY); }

void StartNewDay(Call& call) {
    const UnixSecond day(call.Profile("NextDayServerTime"));
    if (call.now < day) return;
    call.Change("DaysInARow", call.now < day + DAY ? call.Profile("DaysInARow").AsInt() + 1 : 1);
    call.Change("NextDayServerTime", NextDay(call.now));
    call.Change("IsFuelForInviteAvailable", RealNumber(call.Options("GameData")["fuelForInvite"]) > 0);
    AddDailyKitGold(call);
    DoubleExperience::Renew(call);
    RenewDailyBonus(call);
    RenewWheel(call);
    RenewDailyTasks(call);
    MakeSpecialOffer(call);
}

} // namespace server
