/*
 * Pays a player for coming each day, by a ladder of bonuses and by a wheel of fortune, with the
 * state of both kept in the profile. RenewDailyGifts opens the day, and TakeDailyBonus pays the
 * ladder's current step. RollWheel stores the sector that it drew; TakeWheelAward pays for it and
 * sets it back to 0, which frees the wheel for the next spin. Both claims mark themselves as done,
 * so a repeated one pays nothing and only sends the holdings again.
 */
#include "server/economy/DailyGifts.h"

#include "engine/random/RandomStream.h"
#include "server/economy/Garage.h"
#include "server/economy/Gifts.h"

namespace server {

using engine::Value;

namespace {

/// None when the list has no entry with that number.
Value Numbered(const Value& list, std::string_view key, int number) {
    const auto found = std::ranges::find(list.AsList(), number, [&](const Value& entry) { return entry[key].AsInt(); });
    return found == list.AsList().end() ? Value() : *found;
}

const Value& Ladder(const Call& call) { return call.Options("DailyBattleBonus")["days"]; }

const Value& WheelRules(const Call& call) { return call.Options("WheelOfFortune"); }

/// "dueAt" is the start of the day on which the next bonus is due. Each whole day since then cuts one step off the
/// ladder's end; beyond the end it begins anew.
void ClimbLadder(Call& call) {
    const Value bonus = call.Profile("DailyBattleBonus");
    const bool hasFought = call.Profile("CompletedTutorials")["goToBattle"].AsBool();
    if (!hasFought || call.now < bonus["dueAt"].AsInt64() || Ladder(call).Size() == 0) return;
    // A bonus that was not taken keeps its step; one that was taken leads to the next.
    int day = bonus["day"].AsInt() + (bonus["isAvailable"].AsBool() ? 0 : 1);
    // With 7 steps, step 3 taken and a visit 2 whole days after "dueAt", day is 4 and missed is 2:
    // together 6, so step 4 is offered. From step 5 on the same delay gives 6 + 2 = 8, and the
    // ladder starts again at 1.
    std::int64_t missed = day > 1 ? bonus["missed"].AsInt() + (call.now - bonus["dueAt"].AsInt64()) / DAY : 0;
    if (day + missed > std::ssize(Ladder(call).AsList())) {
        day = 1;
        missed = 0;
    }
    call.Change(
        "DailyBattleBonus",
        Value::Table{{"day", day}, {"missed", missed}, {"isAvailable", true}, {"dueAt", NextDay(call.now) - DAY}});
}

/// By their "chance", a weight.
int DrawSector(const Value::List& sectors, engine::RandomStream& luck) {
    int sum = 0;
    for (const Value& sector : sectors) sum += sector["chance"].AsInt(1);
    // Weights of 1 and 3 make a sum of 4: lot 0 falls to the first sector, lots 1 to 3 to the
    // second.
    int lot = luck.Range(0, sum);
    for (const Value& sector : sectors) {
        lot -= sector["chance"].AsInt(1);
        if (lot < 0) return sector["sector"].AsInt();
    }
    return 0;
}

} // namespace

void RenewDailyGifts(Call& call) {
    ClimbLadder(call);
    // A drawn sector is carried over into the new day, so that an award not yet taken can still be
    // claimed.
    const Value wheel = call.Profile("WheelOfFortune");
    call.Change(
        "WheelOfFortune",
        Value::Table{{"attempts", WheelRules(call)["attempts"]}, {"sector", wheel["sector"].AsInt()}, {"timeout", 0}});
}

void TellHoldings(Call& call) {
    call.Tell({"Gold", "Silver", "Consumables"});
    Garage(call).Save();
}

void TakeDailyBonus(Call& call) {
    Value::Table bonus = call.Profile("DailyBattleBonus").AsTable();
    if (bonus["isAvailable"].AsBool()) {
        if (!call.AreTerms({Ladder(call)})) return;
        GiveEntity(call, Numbered(Ladder(call), "day", bonus["day"].AsInt()));
        bonus["dueAt"] = call.Profile("NextDayServerTime");
    } else {
        TellHoldings(call);
    }
    bonus["isAvailable"] = false;
    call.Change("DailyBattleBonus", bonus);
}

void RollWheel(Call& call) {
    Value::Table wheel = call.Profile("WheelOfFortune").AsTable();
    if (wheel["sector"].AsInt() == 0) {
        // With a timeout of 100 and a tolerance of 2, a spin passes from 98 on and is refused at
        // 97.
        const bool isEarly = GameClock(call.now) + Garage::CLOCK_TOLERANCE < wheel["timeout"].AsInt64();
        if (isEarly || wheel["attempts"].AsInt() < 1) return call.Fail(ServerError::InvalidParameters);
        if (!call.AreTerms({WheelRules(call)["sectors"]})) return;
        wheel = {{"attempts", wheel["attempts"].AsInt() - 1},
                 {"sector", DrawSector(WheelRules(call)["sectors"].AsList(), *call.luck)},
                 {"timeout", GameClock(call.now) + WheelRules(call)["pause"].AsInt()}};
    }
    call.Change("WheelOfFortune", wheel);
}

void TakeWheelAward(Call& call) {
    Value::Table wheel = call.Profile("WheelOfFortune").AsTable();
    const int sector = wheel["sector"].AsInt();
    if (sector == 0) {
        TellHoldings(call);
    } else {
        if (!call.AreTerms({WheelRules(call)["sectors"]})) return;
        GiveEntity(call, Numbered(WheelRules(call)["sectors"], "sector", sector)); // what can't be given is lost
    }
    wheel["sector"] = 0;
    call.Change("WheelOfFortune", wheel);
}

} // namespace server
