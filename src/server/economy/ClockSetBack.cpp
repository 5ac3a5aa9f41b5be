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
        const std::int64_t latest =
            GameClock(call.now) + engine::Ceil<std::int64_t>(RealNumber(StepOf(minutes, level)) * 60);
        if (vehicle["moduleReadyTime"].AsDouble() <= static_cast<double>(latest)) continue;
        (*garage.Find(vehicle["tankId"].AsInt()))["moduleReadyTime"] = latest;
        garage.Save();
    }
}

void HastenWheel(Call& call) {
    Value wheel = call.Profile("WheelOfFortune");
    const std::int64_t latest = GameClock(call.now) + call.Options("WheelOfFortune")["pause"].AsInt();
    if (wheel["timeout"].AsInt64() <= latest) return;
    wheel.EditTable()["timeout"] = latest;
    call.Change("WheelOfFortune", wheel);
}

void HastenSpecialOffer(Call& call) {
    const Value& rules = call.Options("SpecialMarketOffers");
    const std::int64_t end = call.now + rules["duration"].AsInt64(), next = end + rules["pause"].AsInt64();
    const Value last = call.Profile("LastSpecialOffer");
    if (last["nextAt"].AsInt64() <= next) return;
    Value::Table& offer = call.account.profile["LastSpecialOffer"].EditTable();
    offer["nextAt"] = next;
    offer["endsAt"] = std::min(last["endsAt"].AsInt64(), end);
}

} // namespace

void ForgetTheFuture(Call& call) {
    const std::int64_t now = call.now, gameNow = GameClock(now);
    if (call.Profile("LastVisit").AsInt64() > gameNow) call.Change("LastVisit", gameNow);
    if (Value& paid = call.account.battle["paidUntil"]; paid.AsInt64() > now) paid = now;
    if (call.Profile("NextDayServerTime").AsInt64() > now + DAY) {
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
