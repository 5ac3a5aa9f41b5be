// The books of a battle: its start, what happened in it, its end with the rewards.
#include "server/endpoints/Battle.h"

#include "engine/core/Log.h"
#include "engine/value/Json.h"
#include "server/Endpoints.h"
#include "server/economy/BattleCharges.h"
#include "server/economy/BattleRewards.h"
#include "server/economy/ClockSetBack.h"
#include "server/economy/DailyTasks.h"
#include "server/economy/DoubleExperience.h"
#include "server/economy/FuelTank.h"
#include "server/economy/OwnedConsumables.h"
#include "server/economy/PlayerLevel.h"
#include "server/economy/SpecialOffers.h"

namespace server {

using engine::Value;

namespace {

int Count(Value::Table& battle, std::string_view what) {
    const int count = battle[what].AsInt() + 1;
    battle[what] = count;
    return count;
}

void StartBattle(Call& call) {
    constexpr int LONGEST_WAY = 60; // seconds from the hangar, where his game looked last who is VIP
    const Value start = engine::ReadJson(call.Field("json")).value;
    if (!start.IsTable()) return call.Fail(ServerError::InvalidParameters);
    const int vehicle = start["tank"]["tankId"].AsInt();
    if (!call.Owns(vehicle)) return call.Fail(ServerError::InvalidParameters);
    if (!call.AreTerms({call.Options("Maps")})) return;
    CloseLastBattle(call);
    ForgetTheFuture(call);
    const Value last = call.account.battle;
    const std::optional<int> fuel = FuelTank::BurnForBattle(call, start);
    if (!fuel) return call.Fail(ServerError::InvalidParameters);
    const int id = last["id"].AsInt() + 1;
    const Value& rules = call.Options("GameData");
    call.account.battle = {
        {"id", id},
        {"vehicle", vehicle},
        {"fuel", *fuel},
        {"startedAt", call.now},
        {"heardAt", call.now},
        {"paidUntil", last["paidUntil"].AsInt64()},
        {"stakesWon", last["stakesWon"]},
        {"map", start["mapId"].AsInt()},
        {"isNewbie", start["player"]["isNewbie"].AsBool()},
        {"level", PlayerLevel(call)},
        {"isDoubleExp", DoubleExperience::IsDue(call, vehicle)},
        {"isVip", UnixSecond(call.Profile("VipExpiration")) > call.now - LONGEST_WAY},
        {"hastenPrice", WholeNumber(rules["hastenPrice"])},
        {"battleDuration", rules["battleDuration"]},
        {"prolongTimeAddition", rules["prolongTimeAddition"]},
        {"lastEvent", -1},
        {"kills", 0},
        {"deaths", 0},
        {"mostKillsInARow", 0},
        {"taken", Value::Table{}},
    };
    call.reply["battleId"] = id;
    call.reply["options"] = Value::Table{{"BonusDispatcher", call.content.battle["BonusDispatcher"]},
                                         {"hastenPrice", call.account.battle["hastenPrice"]},
                                         {"battleDuration", call.account.battle["battleDuration"]},
                                         {"prolongTimeAddition", call.account.battle["prolongTimeAddition"]},
                                         {"mostStake", StakesLeft(call)}};
    call.reply["bots"] = call.content.battle["bots"];
    // The new day's offer comes while a hangar is open, and only the next one shows it.
    CountDownSpecialOffer(call);
    call.Tell({"Kits"});
}

/// The game says how much it got; the limits apply at the end.
void Collect(Call& call, const std::string& item, int amount) {
    if (call.content.battle["rewards"]["mostTaken"][item].IsNone()) return;
    Value::Table& taken = call.account.battle["taken"].EditTable();
    taken[item] = std::min<std::int64_t>(taken[item].AsInt64() + std::max(0, amount), INT32_MAX);
}

/// A kill is worth the experience that the player was shown for it.
void Kill(Call& call, const Value& event) {
    Value::Table& battle = call.account.battle;
    Collect(call, "Experience", event["experience"].AsInt());
    Count(battle, "kills");
    if (battle["lastKiller"].AsInt() != 0 && battle["lastKiller"] == event["victimId"]) {
        battle.erase("lastKiller");
        AdvanceDailyTask(call, "Revenge");
    }
    battle["mostKillsInARow"] = std::max(battle["mostKillsInARow"].AsInt(), Count(battle, "killsInARow"));
}

void Die(Call& call, const Value& event) {
    Count(call.account.battle, "deaths");
    call.account.battle["lastKiller"] = event["killerId"].AsInt();
    call.account.battle["killsInARow"] = 0;
}

/// What lies about on the map is reported without an amount. The stake of the gold rush is told of twice: at each
/// pick-up, and by the one who wins it.
void TakeItem(Call& call, const Value& event) {
    const std::string& item = event["item"].AsText();
    if (item == "GoldRush" && !event["isWon"].AsBool()) return;
    Collect(call, item, std::max(event["amount"].AsInt(), 1));
}

void EndBattle(Call& call, const Value& event) {
    Value result = RewardBattle(call, event);
    CountBattleForDailyTasks(call, event, result);
    call.account.battle["result"] = std::move(result);
    Value::Table tanks = call.Profile("Tanks").AsTable();
    const auto vehicle = tanks.find(std::to_string(call.account.battle["vehicle"].AsInt()));
    if (vehicle == tanks.end()) return;
    Count(vehicle->second.EditTable(), "battlesCount");
    call.account.profile["Tanks"] = std::move(tanks); // the game has counted by itself
}

// clang-format off
constexpr std::pair<std::string_view, void (*)(Call& call, const Value& event)> EVENTS[] = {
    {"/battle/begin",            [](Call&, const Value&) {}},
    {"/battle/kill",             Kill},
    {"/battle/death",            Die},
    {"/battle/useConsumable",    [](Call& call, const Value& event) { UseConsumable(call, event["consumableId"].AsInt()); }},
    {"/battle/takeItem",         TakeItem},
    {"/battle/buyHastenRespawn", [](Call& call, const Value&) { BuyEarlyRespawn(call); }},
    {"/battle/buyBonus",         [](Call& call, const Value&) { BuyBonusForNextLife(call); }},
    {"/battle/buyProlongation",  [](Call& call, const Value&) { BuyProlongation(call); }},
    {"/battle/end",              EndBattle},
};
// clang-format on

/// Events come in batches, and come again when the reply was lost: each counts once, and the end is answered with the
/// same result every time.
void TakeEvents(Call& call) {
    Value::Table& battle = call.account.battle;
    if (battle["id"].AsInt() < 1 || call.Number("battleId") != battle["id"].AsInt())
        return call.Fail(ServerError::InvalidParameters);
    if (call.now < UnixSecond(battle["heardAt"])) battle["wasClockSetBack"] = true;
    battle["heardAt"] = call.now;
    RenewDailyTasks(call); // all that he reports after midnight counts for the new day's
    int unknown = 0;
    for (const auto& [name, text] : call.form.Fields()) {
        if (name != "events[]") continue;
        const Value event = engine::ReadJson(text).value;
        const std::string& path = event["path"].AsText();
        const auto known = std::ranges::find(EVENTS, path, [](const auto& one) { return one.first; });
        if (known == std::end(EVENTS)) {
            if (++unknown == 1 && call.mayLeaveMore())
                engine::Log::Warning("Player {} sent an unknown battle event", call.account.id);
            continue;
        }
        const int number = event["eventId"].AsInt();
        if (number > battle["lastEvent"].AsInt() && battle["result"].IsNone()) {
            battle["lastEvent"] = number;
            battle["stats"] = NeededStats(event["stats"]);
            known->second(call, event);
        }
        if (path == "/battle/end") {
            for (const auto& [key, value] : battle["result"].AsTable()) call.reply[key] = value;
            // All that an earlier reply may have told in vain.
            call.Tell(
                {"Fuel", "LastVisit", "Gold", "Silver", "Experience", "DoubleExpTanks", "DailyTasks", "Consumables"});
        }
    }
}

} // namespace

void CloseLastBattle(Call& call) {
    const Value battle = call.account.battle;
    if (battle["id"].AsInt() < 1 || !battle["result"].IsNone()) return;
    const bool hasReportedAnything = battle["lastEvent"].AsInt() >= 0;
    if (hasReportedAnything) return EndBattle(call, Value::Table{{"stats", battle["stats"]}});
    FuelTank::Add(call, battle["fuel"].AsInt()); // it never took place
    call.account.battle["result"] = Value::Table();
}

std::vector<Endpoint> BattleEndpoints() {
    return {
        {"/battle/start", {"timestamp", "json"}, StartBattle},
        {"/battle/events", {"timestamp", "battleId"}, TakeEvents},
    };
}

} // namespace server
