// The books of a battle: its start, what happened in it, its end with the rewards.
#include "engine/core/Log.h"
#include "engine/value/Json.h"
#include "server/BattleRewards.h"
#include "server/DailyTasks.h"
#include "server/Endpoints.h"
#include "server/Stock.h"

namespace server {

using engine::Value;

namespace {

int Count(Value::Table& battle, std::string_view what) {
    const int count = battle[what].AsInt() + 1;
    battle[what] = count;
    return count;
}

void StartBattle(Call& call) {
    const Value start = engine::ReadJson(call.Field("json")).value;
    if (!start.IsTable()) return call.Fail(ServerError::InvalidParameters);
    const int vehicle = start["tank"]["tankId"].AsInt();
    const Value::List& doubled = call.Profile("DoubleExpTanks").AsList();
    const int id = Value(call.account.battle)["id"].AsInt() + 1;
    call.account.battle = {
        {"id", id},
        {"vehicle", vehicle},
        {"map", start["mapId"].AsInt()},
        {"isNewbie", start["player"]["isNewbie"].AsBool()},
        {"level", start["player"]["level"].AsInt()},
        {"isDoubleExp", std::ranges::any_of(doubled, [&](const Value& one) { return one.AsInt() == vehicle; })},
        {"lastEvent", -1},
        {"kills", 0},
        {"deaths", 0},
        {"mostKillsInARow", 0},
        {"taken", Value::Table{}},
    };
    call.reply["battleId"] = id;
    call.reply["options"] = Value::Table{{"BonusDispatcher", call.content.battle["BonusDispatcher"]}};
    call.reply["bots"] = call.content.battle["bots"];
}

/// The game says how much it got; the server has a limit for each kind and battle. The stake of the gold rush is
/// one and the same however often it is picked up.
void Collect(Call& call, const std::string& item, int amount) {
    const Value& most = call.content.battle["rewards"]["mostTaken"][item];
    if (most.IsNone()) return;
    Value::Table& taken = call.account.battle["taken"].EditTable();
    const std::int64_t before = item == "GoldRush" ? 0 : taken[item].AsInt64();
    taken[item] = std::min<std::int64_t>(before + std::max(0, amount), most.AsInt());
}

/// A kill is worth the experience that the player was shown for it.
void Kill(Call& call, const Value& event) {
    Value::Table& battle = call.account.battle;
    if (battle["kills"].AsInt() >= call.content.battle["rewards"]["mostKills"].AsInt()) return;
    Collect(call, "Experience", event["experience"].AsInt());
    Count(battle, "kills");
    if (battle["lastKiller"].AsInt() != 0 && battle["lastKiller"] == event["victimId"]) {
        battle.erase("lastKiller");
        AdvanceDailyTask(call, "Revenge");
    }
    battle["mostKillsInARow"] = std::max(battle["mostKillsInARow"].AsInt(), Count(battle, "killsInARow"));
}

void Die(Call& call, const Value& event) {
    // A leader drops the stake of the gold rush only when another kills him.
    const int killer = event["killerId"].AsInt();
    if (killer != 0 && killer != call.account.id) call.account.battle["taken"].EditTable().erase("GoldRush");
    Count(call.account.battle, "deaths");
    call.account.battle["lastKiller"] = killer;
    call.account.battle["killsInARow"] = 0;
}

void UseConsumable(Call& call, const Value& event) {
    SpendConsumable(call, event["consumableId"].AsInt());
    AdvanceDailyTask(call, "UseConsumable");
}

/// What is bought within a battle is there at once, so it is charged as far as the money goes.
void Buy(Call& call, const Value& event) {
    if (!call.Pay(event["price"]))
        engine::Log::Warning("Player {} can't pay {}", call.account.id, WriteJson(event["price"]));
}

void Prolong(Call& call, const Value& event) {
    Buy(call, event);
    AdvanceDailyTask(call, "Prolong");
}

/// The game also reports the respawns that are free: those of VIPs and of beginners.
void HastenRespawn(Call& call, const Value&) {
    const Value& rules = call.content.options["options"]["GameData"];
    const bool isBeginner = call.account.battle["level"].AsInt() <= rules["playerSandboxLevel"].AsInt();
    if (call.IsVip() || (isBeginner && rules["isFreeSandboxRespawn"].AsBool())) return;
    Buy(call, Value::Table{{"price", Value::Table{{"currency", "gold"}, {"value", rules["hastenPrice"]}}}});
}

void TakeItem(Call& call, const Value& event) { Collect(call, event["item"].AsText(), event["amount"].AsInt()); }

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

constexpr std::pair<std::string_view, void (*)(Call& call, const Value& event)> EVENTS[] = {
    {"/battle/begin", [](Call&, const Value&) {}}, {"/battle/kill", Kill},         {"/battle/death", Die},
    {"/battle/useConsumable", UseConsumable},      {"/battle/buyBonus", Buy},      {"/battle/buyProlongation", Prolong},
    {"/battle/buyHastenRespawn", HastenRespawn},   {"/battle/takeItem", TakeItem}, {"/battle/end", EndBattle},
};

/// Events come in batches, and come again when the reply was lost: each counts once, and the end is answered with the
/// same result every time.
void TakeEvents(Call& call) {
    Value::Table& battle = call.account.battle;
    if (battle["id"].AsInt() < 1 || call.Number("battleId") != battle["id"].AsInt())
        return call.Fail(ServerError::InvalidParameters);
    for (const auto& [name, text] : call.form.Fields()) {
        if (name != "events[]") continue;
        const Value event = engine::ReadJson(text).value;
        const std::string& path = event["path"].AsText();
        const auto known = std::ranges::find(EVENTS, path, [](const auto& one) { return one.first; });
        if (known == std::end(EVENTS)) {
            engine::Log::Warning("Player {} sent an unknown battle event", call.account.id);
            continue;
        }
        const int number = event["eventId"].AsInt();
        if (number > battle["lastEvent"].AsInt() && battle["result"].IsNone()) {
            battle["lastEvent"] = number;
            known->second(call, event);
        }
        if (path == "/battle/end") {
            for (const auto& [key, value] : battle["result"].AsTable()) call.reply[key] = value;
            for (const char* key : {"Gold", "Silver", "Experience", "DoubleExpTanks", "DailyTasks"})
                call.Change(key, call.Profile(key));
        }
    }
}

} // namespace

std::vector<Endpoint> BattleEndpoints() {
    return {
        {"/battle/start", {"timestamp", "json"}, StartBattle},
        {"/battle/events", {"timestamp", "battleId"}, TakeEvents},
    };
}

} // namespace server
