/*
 * Pulls back times in a player's profile and battle that lie further ahead than the present clock
 * could have set them. Each wait is measured as if it began now, and a stored time within that
 * limit stays as it is.
 */
#include "server/economy/ClockSetBack.h"

#include "engine/math/Numbers.h"
#include "server/economy/Catalogue.h"
#include "server/economy/Garage.h"

namespace server {

using engine::Value;

namespace {

void HastenDeliveries(Call& call) {
    const Value& minutes = call.Options("TanksData")["modules"][0]["inventionTime"];
    Garage garage(call);
    const Value vehicles = call.Profile("Tanks");
    for (const auto& [id, vehicle] : vehicles.AsTable()) {
        const int level = vehicle["moduleLevels"][vehicle["awaitedModule"].AsText()].AsInt();
        // The full delivery time of the module's present level, from now; minutes become seconds,
        // rounded up, so 0.01 minutes is 1 second.
        const ClockSecond latest =
            ToClock(call.now) + engine::Ceil<std::int64_t>(RealNumber(StepOf(minutes, level)) * 60);
        if (ClockSecond(vehicle["moduleReadyTime"]) <= latest) continue;
        (*garage.Find(vehicle["tankId"].AsInt()))["moduleReadyTime"] = latest;
        garage.Save();
    }
}

void HastenWheel(Call& call) {
    Value wheel = call.Profile("WheelOfFortune");
    const ClockSecond latest = ToClock(call.now) + call.Options("WheelOfFortune")["pause"].AsInt();
    if (ClockSecond(wheel["timeout"]) <= latest) return;
    wheel.EditTable()["timeout"] = latest;
    call.Change("WheelOfFortune", wheel);
}

void HastenSpecialOffer(Call& call) {
    const Value& rules = call.Options("SpecialMarketOffers");
    const UnixSecond end = call.now + rules["duration"].AsInt64(), next = end + rules["pause"].AsInt64();
    const Value last = call.Profile("LastSpecialOffer");
    if (UnixSecond(last["nextAt"]) <= next) return;
    Value::Table& offer = call.account.profile["LastSpecialOffer"].EditTable();
    // With a duration of 100 and a pause of 50, the next offer comes at most 150 from now and the
    // present one ends at most 100 from now. An offer that is already over keeps its earlier end.
    offer["nextAt"] = next;
    offer["endsAt"] = std::min(UnixSecond(last["endsAt"]), end);
}

} // namespace

void ForgetTheFuture(Call& call) {
    const UnixSecond now = call.now;
    if (ClockSecond(call.Profile("LastVisit")) > ToClock(now)) call.Change("LastVisit", ToClock(now));
    // Battles are paid only for time after this moment, so one in the future would make the next
    // battles worth nothing.
    if (Value& paid = call.account.battle["paidUntil"]; UnixSecond(paid) > now) paid = now;
    if (UnixSecond(call.Profile("NextDayServerTime")) > now + DAY) {
        call.Change("NextDayServerTime", now);
        Value bonus = call.Profile("DailyBattleBonus");
        bonus.EditTable()["dueAt"] = now;
        call.Change("DailyBattleBonus", bonus);
    }
    HastenDeliveries(call);
    HastenWheel(call);
    HastenSpecialOffer(call);
}

} // namespace server
