#include "server/economy/BattleRewards.h"

#include "engine/math/Numbers.h"
#include "rules/Victory.h"
#include "server/boards/Tournament.h"
#include "server/economy/DoubleExperience.h"
#include "server/economy/FuelTank.h"
#include "server/economy/NewDay.h"
#include "server/economy/Vip.h"

namespace server {

using engine::Value;

namespace {

/// Counters that the game reports and gets back as they are.
constexpr std::string_view ECHOED[] = {
    "shoots",          "shootsSaclos", "shootsIrcm",        "hits",        "hitsSaclos",        "takenHits",
    "takenHitsSaclos", "givenDamage",  "givenDamageSaclos", "takenDamage", "takenDamageSaclos",
};

/// Pick-ups by the name of the counter that shows them.
constexpr std::pair<std::string_view, std::string_view> PICK_UPS[] = {
    {"gold", "Gold"},
    {"fuel", "Fuel"},
    {"speedBoosters", "Boost"},
    {"reloadBoosters", "Reload"},
    {"attackBoosters", "Attack"},
    {"heals", "Health"},
    {"mines", "Landmine"},
    {"missiles", "MissileShell"},
};

/// As it was at the battle's start, which told it to the game.
double Term(const Call& call, const Value& battle, std::string_view name) {
    return battle[name].AsDouble(call.Options("GameData")[name].AsDouble());
}

/// Then nobody knows how long it has taken, and it counts as a whole one.
bool WasClockSetBack(const Value& battle) { return battle["wasClockSetBack"].AsBool(); }

/// The game's clock begins a little before the server hears of the start.
bool HasLastedToItsEnd(const Call& call, const Value& battle) {
    if (WasClockSetBack(battle)) return true;
    const double duration = Term(call, battle, "battleDuration");
    const double early = std::min(call.content.battle["rewards"]["headStart"].AsDouble(), std::ceil(duration / 2));
    return static_cast<double>(battle["heardAt"].AsInt64() - battle["startedAt"].AsInt64()) >= duration - early;
}

/// In seconds.
double Duration(const Call& call, const Value& battle) { return std::max(Term(call, battle, "battleDuration"), 1.0); }

/// With the time that was bought.
double LongestDuration(const Call& call, const Value& battle) {
    return Duration(call, battle) + battle["paidProlongations"].AsInt() * Term(call, battle, "prolongTimeAddition");
}

/// How many whole battles the time was worth, by the server's clock. No second counts for two battles.
double BattlesWorth(const Call& call, const Value& battle) {
    if (WasClockSetBack(battle)) return 1;
    const std::int64_t headStart = call.content.battle["rewards"]["headStart"].AsInt();
    const std::int64_t from = std::max(battle["startedAt"].AsInt64() - headStart, battle["paidUntil"].AsInt64());
    const double time = static_cast<double>(battle["heardAt"].AsInt64() - from);
    return std::clamp(time, 0.0, LongestDuration(call, battle)) / Duration(call, battle);
}

/// At its end, of which the server may hear much later.
bool WasVip(const Call& call, const Value& battle) {
    const double lastSecond = battle["startedAt"].AsDouble() + LongestDuration(call, battle);
    return call.Profile("VipExpiration").AsDouble() > std::min(battle["heardAt"].AsDouble(), lastSecond);
}

/// The books of the battle and its "damage", cut down to what can be done in the time that it took.
Value Believable(const Call& call, const Value& end) {
    const Value& rules = call.content.battle["rewards"];
    Value::Table battle = call.account.battle;
    const double worth = BattlesWorth(call, battle);
    const auto limit = [](Value& amount, double most) {
        amount = std::clamp(amount.AsInt(), 0, engine::Truncate(most));
    };
    battle["damage"] = end["stats"]["givenDamage"];
    limit(battle["damage"], worth * rules["mostDamage"].AsDouble());
    limit(battle["kills"], worth * rules["mostKills"].AsDouble());
    for (auto& [item, amount] : battle["taken"].EditTable())
        limit(amount, (item == "GoldRush" ? 1 : worth) * rules["mostTaken"][item].AsDouble());
    return battle;
}

/// Silver or experience: for damage, kills, the place, and what the player collected.
int Earned(const Value& rules, const Value& battle, std::string_view kind, int damage, int place) {
    const Value& rule = rules[kind];
    const double sum = rule["perDamage"].AsDouble() * damage + rule["perKill"].AsDouble() * battle["kills"].AsInt() +
                       (place > 0 ? rule["perPlace"][static_cast<std::size_t>(place - 1)].AsDouble() : 0) +
                       battle["taken"][kind == "silver" ? "Silver" : "Experience"].AsDouble();
    return engine::Truncate(sum);
}

/// Then his place, which is that within the team, brings no award.
bool HasTeamLost(const Value& end) {
    return !end["myTeamScore"].IsNone() &&
           !rules::HasTeamWon(end["myTeamScore"].AsInt(), end["enemyTeamScore"].AsInt());
}

/// This week's.
int StakesWon(const Call& call) {
    const Value won = Value(call.account.battle)["stakesWon"];
    return UnixSecond(won["week"]) == EndOfWeek(call.now) ? won["gold"].AsInt() : 0;
}

/// The stake that he has won, as far as the week allows: or accounts that are made only to lose their gold to another
/// would bring it more than playing does.
int StakeWon(Call& call, const Value& battle) {
    const int gold = std::min(StakesLeft(call), battle["taken"]["GoldRush"].AsInt());
    call.account.battle["stakesWon"] = Value::Table{{"week", EndOfWeek(call.now)}, {"gold", StakesWon(call) + gold}};
    return gold;
}

} // namespace

Value NeededStats(const Value& reported) {
    Value::Table stats{{"odometer", reported["odometer"].AsDouble()}};
    for (const std::string_view name : ECHOED) stats[name] = reported[name].AsInt();
    return stats;
}

int StakesLeft(const Call& call) {
    return std::max(0, call.content.battle["rewards"]["mostStakesInWeek"].AsInt() - StakesWon(call));
}

Value RewardBattle(Call& call, const Value& end) {
    const Value& rules = call.content.battle["rewards"];
    const Value battle = Believable(call, end);
    call.account.battle["paidUntil"] = battle["heardAt"];
    const Value& counters = end["stats"];
    const bool isProper = end["isProperBattleEnd"].AsInt() > 0 && HasLastedToItsEnd(call, battle);
    const bool isFull = end["isEnoughPlayers"].AsBool();
    const int place = std::max(0, end["place"].AsInt());
    const int rewardedPlace = isProper && isFull ? place : 0;
    const int damage = battle["damage"].AsInt();
    const bool isVip = WasVip(call, battle);
    const bool isDouble = battle["isDoubleExp"].AsBool() && isProper;

    const int silver = Earned(rules, battle, "silver", damage, rewardedPlace);
    const int experience = Earned(rules, battle, "experience", damage, rewardedPlace) * (isDouble ? 2 : 1);
    const int silverVip = SilverOfVip(call, silver);
    const int experienceVip = ExperienceOfVip(call, experience);

    Value::Table stats{
        {"silverBase", silver},
        {"silverVIP", silverVip},
        {"experienceBase", experience},
        {"experienceVIP", experienceVip},
        {"frags", battle["kills"]},
        {"deaths", battle["deaths"]},
        {"mileage", counters["odometer"].AsDouble()},
        {"maxKillsInARow", battle["mostKillsInARow"]},
        {"isBattleAsVip", isVip},
        {"isDoubleExp", isDouble},
        {"isNewbie", battle["isNewbie"]},
    };
    for (const std::string_view name : ECHOED) stats[name] = counters[name].AsInt();
    for (const auto& [name, item] : PICK_UPS) stats[name] = battle["taken"][item].AsInt();
    // The stake is won by holding it to the end.
    if (isProper) stats["gold"] = stats["gold"].AsInt() + StakeWon(call, battle);

    Value::Table result{{"place", place}, {"isProperBattleEnd", isProper}, {"isEnoughPlayers", isFull}};
    call.Give(Silver(isVip ? silverVip : silver));
    call.Give(Gold(stats["gold"].AsInt()));
    if (!HasTeamLost(end) && rewardedPlace > 0 && static_cast<std::size_t>(rewardedPlace) <= rules["awards"].Size()) {
        const Value& award = rules["awards"][static_cast<std::size_t>(rewardedPlace - 1)];
        result["award"] = award;
        call.Give(award);
    }
    const std::int64_t owed = std::min(battle["owed"].AsInt64(), call.Profile("Gold").AsInt64());
    call.Pay(Gold(owed));
    FuelTank::Add(call, stats["fuel"].AsInt());
    const std::int64_t total = call.Profile("Experience").AsInt64() + (isVip ? experienceVip : experience);
    call.Change("Experience", static_cast<int>(std::min<std::int64_t>(total, INT32_MAX)));
    const bool isOverMidnight = call.now >= NextDay(UnixSecond(battle["startedAt"])); // then it was yesterday's
    if (isDouble && !isOverMidnight) DoubleExperience::UseUp(call, battle["vehicle"].AsInt());
    return Value::Table{{"result", std::move(result)}, {"stats", std::move(stats)}};
}

} // namespace server
