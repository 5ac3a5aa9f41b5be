/*
 * Runs the wheel of fortune as a cycle of two requests around the profile's "sector". RollWheel
 * draws one when it is 0, at the cost of an attempt and a pause; TakeWheelAward pays for it and
 * sets it back to 0. RenewWheel restores the attempts and ends the pause, but leaves a waiting
 * sector alone.
 */
#include "server/economy/FortuneWheel.h"

#include "engine/random/RandomStream.h"
#include "server/economy/Garage.h"
#include "server/economy/Gifts.h"

namespace server {

using engine::Value;

namespace {

const Value& WheelRules(const Call& call) { return call.Options("WheelOfFortune"); }

/// By their "chance", a weight.
int DrawSector(const Value::List& sectors, engine::RandomStream& luck) {
    int sum = 0;
    for (const Value& sector : sectors) sum += sector["chance"].AsInt(1);
    int lot = luck.Range(0, sum);
    for (const Value& sector : sectors) {
        lot -= sector["chance"].AsInt(1);
        if (lot < 0) return sector["sector"].AsInt();
    }
    // Reached when there are no sectors, for one; 0 also means that no award is waiting.
    return 0;
}

} // namespace

void RenewWheel(Call& call) {
    const Value wheel = call.Profile("WheelOfFortune");
    call.Change(
        "WheelOfFortune",
        Value::Table{{"attempts", WheelRules(call)["attempts"]}, {"sector", wheel["sector"].AsInt()}, {"timeout", 0}});
}

void RollWheel(Call& call) {
    Value::Table wheel = call.Profile("WheelOfFortune").AsTable();
    // While a sector waits for its award, a repeated request draws nothing and costs no attempt;
    // it gets the stored spin again.
    if (wheel["sector"].AsInt() == 0) {
        const bool isEarly = ToClock(call.now) + Garage::CLOCK_TOLERANCE < ClockSecond(wheel["timeout"]);
        if (isEarly || wheel["attempts"].AsInt() < 1) return call.Fail(ServerError::InvalidParameters);
        if (!call.AreTerms({WheelRules(call)["sectors"]})) return;
        wheel = {{"attempts", wheel["attempts"].AsInt() - 1},
                 {"sector", DrawSector(WheelRules(call)["sectors"].AsList(), *call.luck)},
                 {"timeout", ToClock(call.now) + WheelRules(call)["pause"].AsInt()}};
    }
    call.Change("WheelOfFortune", wheel);
}

void TakeWheelAward(Call& call) {
    Value::Table wheel = call.Profile("WheelOfFortune").AsTable();
    const int sector = wheel["sector"].AsInt();
    if (sector == 0) {
        TellHoldings(call);
    } else {
        // On a refusal the sector stays as it is, so the award can still be claimed.
        if (!call.AreTerms({WheelRules(call)["sectors"]})) return;
        GiveEntity(call, EntityNumbered(WheelRules(call)["sectors"], "sector", sector)); // what can't be given is lost
    }
    wheel["sector"] = 0;
    call.Change("WheelOfFortune", wheel);
}

} // namespace server
