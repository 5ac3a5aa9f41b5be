#include "server/economy/DailyBonus.h"

#include "engine/math/Numbers.h"
#include "server/economy/Gifts.h"
#include "server/economy/NewDay.h"

namespace server {

using engine::Value;

namespace {

const Value& Ladder(const Call& call) { return call.Options("DailyBattleBonus")["days"]; }

} // namespace

/// "dueAt" is the start of the day on which the next bonus is due. Each whole day since then cuts one step off the
/// ladder's end; beyond the end it begins anew.
void RenewDailyBonus(Call& call) {
    const Value bonus = call.Profile("DailyBattleBonus");
    const bool hasFought = call.Profile("CompletedTutorials")["goToBattle"].AsBool();
    if (!hasFought || call.now < UnixSecond(bonus["dueAt"]) || Ladder(call).Size() == 0) return;
    int day = bonus["day"].AsInt() + (bonus["isAvailable"].AsBool() ? 0 : 1);
    std::int64_t missed =
        day > 1 ? bonus["missed"].AsInt() + engine::Truncate<std::int64_t>(call.now - UnixSecond(bonus["dueAt"])) / DAY
                : 0;
    if (day + missed > std::ssize(Ladder(call).AsList())) {
        day = 1;
        missed = 0;
    }
    call.Change(
        "DailyBattleBonus",
        Value::Table{{"day", day}, {"missed", missed}, {"isAvailable", true}, {"dueAt", NextDay(call.now) - DAY}});
}

void TakeDailyBonus(Call& call) {
    Value::Table bonus = call.Profile("DailyBattleBonus").AsTable();
    if (bonus["isAvailable"].AsBool()) {
        if (!call.AreTerms({Ladder(call)})) return;
        GiveEntity(call, EntityNumbered(Ladder(call), "day", bonus["day"].AsInt()));
        bonus["dueAt"] = call.Profile("NextDayServerTime");
    } else {
        TellHoldings(call);
    }
    bonus["isAvailable"] = false;
    call.Change("DailyBattleBonus", bonus);
}

} // namespace server
