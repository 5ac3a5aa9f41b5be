/*
 * Turns the report of a battle's end into pay. Damage, place and team scores come from the report,
 * while kills, deaths, pick-ups and the vehicle come from the battle kept in the account. `Earned`
 * works out silver and experience by the rules; `RewardBattle` then books them, the gold and an
 * award into the profile, and returns the result with its statistics. Each call pays anew, so a
 * battle must reach it just once.
 */
#include "server/BattleRewards.h"

#include "engine/math/Numbers.h"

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

/// Silver or experience: for damage, kills, the place, and what the player collected.
int Earned(const Value& rules, const Value& battle, std::string_view kind, int damage, int place) {
    // The fractions are summed first and cut off once. With 0.5 per damage, 301 damage, 20 per
    // kill, 2 kills, 100 for the place and 15 collected, 150.5 + 40 + 100 + 15 = 305.5 gives 305.
    // Place 0 stands for no paid place and must not reach the index, which is one lower.
    const Value& rule = rules[kind];
    const double sum = rule["perDamage"].AsDouble() * damage + rule["perKill"].AsDouble() * battle["kills"].AsInt() +
                       (place > 0 ? rule["perPlace"][static_cast<std::size_t>(place - 1)].AsDouble() : 0) +
                       battle["taken"][kind == "silver" ? "Silver" : "Experience"].AsDouble();
    return engine::Truncate(sum);
}

} // namespace

Value RewardBattle(Call& call, const Value& end) {
    const Value& rules = call.content.battle["rewards"];
    const Value battle = call.account.battle;
    const Value& counters = end["stats"];
    const bool isProper = end["isProperBattleEnd"].AsInt() > 0;
    const bool isFull = end["isEnoughPlayers"].AsBool();
    const int place = std::max(0, end["place"].AsInt());
    // Without a proper end or enough players the place earns neither pay nor award, but damage,
    // kills and pick-ups still count. The result shows the reported `place` all the same.
    const int rewardedPlace = isProper && isFull ? place : 0;
    // With a `mostDamage` of 5000, a report of 9000 is paid as 5000, though the statistics echo
    // 9000. The limit must not be negative, since `std::clamp` needs its bounds in order.
    const int damage = std::clamp(counters["givenDamage"].AsInt(), 0, rules["mostDamage"].AsInt());
    const bool isVip = call.IsVip(), isDouble = battle["isDoubleExp"].AsBool() && isProper;

    const int silver = Earned(rules, battle, "silver", damage, rewardedPlace);
    const int experience = Earned(rules, battle, "experience", damage, rewardedPlace) * (isDouble ? 2 : 1);
    // The rate applies to the whole number already cut, and for experience to the doubled one: 101
    // becomes 202, and at a rate of 1.5 it is 303. Both sums go into the statistics for everyone,
    // but only one is booked.
    const int silverVip = engine::Truncate(silver * call.Profile("VipSilverRate").AsDouble(1));
    const int experienceVip = engine::Truncate(experience * call.Profile("VipExpRate").AsDouble(1));

    Value::Table stats{
        {"silverBase", silver},
        {"silverVIP", silverVip},
        {"experienceBase", experience},
        {"experienceVIP", experienceVip},
        {"frags", battle["kills"]},
        {"deaths", battle["deaths"]},
        {"mileage", counters["odometer"]},
        {"maxKillsInARow", battle["mostKillsInARow"]},
        {"isBattleAsVip", isVip},
        {"isDoubleExp", isDouble},
        {"isNewbie", battle["isNewbie"]},
    };
    for (const std::string_view name : ECHOED) stats[name] = counters[name].AsInt();
    for (const auto& [name, item] : PICK_UPS) stats[name] = battle["taken"][item].AsInt();
    // The stake is won by holding it to the end.
    if (isProper) stats["gold"] = stats["gold"].AsInt() + battle["taken"]["GoldRush"].AsInt();

    Value::Table result{{"place", place}, {"isProperBattleEnd", isProper}, {"isEnoughPlayers", isFull}};
    call.Give(Value::Table{{"currency", "silver"}, {"value", isVip ? silverVip : silver}});
    // Of the pick-ups listed in the statistics only gold is booked here. Collected silver and
    // experience are already in the sums of `Earned`.
    call.Give(Value::Table{{"currency", "gold"}, {"value", stats["gold"]}});
    // The place of a team battle is that within the team.
    const bool hasTeamLost =
        !end["myTeamScore"].IsNone() && end["myTeamScore"].AsInt() <= end["enemyTeamScore"].AsInt();
    // A report without "myTeamScore" never counts as a lost team battle, so there the place alone
    // decides. With three awards, place 3 takes the last and place 4 gets none.
    if (!hasTeamLost && rewardedPlace > 0 && static_cast<std::size_t>(rewardedPlace) <= rules["awards"].Size()) {
        const Value& award = rules["awards"][static_cast<std::size_t>(rewardedPlace - 1)];
        result["award"] = award;
        call.Give(award);
    }
    call.Change("Experience", call.Profile("Experience").AsInt() + (isVip ? experienceVip : experience));
    if (isDouble) {
        Value::List left = call.Profile("DoubleExpTanks").AsList();
        // The doubling is used up for this vehicle. After an improper end `isDouble` is false, and
        // the vehicle stays in the list.
        std::erase_if(left, [&](const Value& id) { return id.AsInt() == battle["vehicle"].AsInt(); });
        call.Change("DoubleExpTanks", left);
    }
    return Value::Table{{"result", std::move(result)}, {"stats", std::move(stats)}};
}

} // namespace server
