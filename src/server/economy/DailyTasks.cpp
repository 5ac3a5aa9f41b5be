// What a player is asked to do today, and what it pays. New tasks come with his first visit after 0:00 UTC
// (NewDay.cpp), or in the battle that he is in then; yesterday's are gone, finished or not.
#include "server/economy/DailyTasks.h"

#include "engine/math/Numbers.h"
#include "rules/Victory.h"
#include "server/economy/Gifts.h"
#include "server/economy/NewDay.h"

namespace server {

using engine::Value;

void RenewDailyTasks(Call& call) {
    const Value& options = call.Options("DailyTasks");
    const UnixSecond end = NextDay(call.now);
    // Tasks that end at the coming midnight were dealt today already; dealing again would wipe out
    // their progress.
    if (UnixSecond(call.Profile("DailyTasks")["expirationTime"]) == end) return;
    Value::List tasks;
    for (const Value& group : options["groups"].AsList()) {
        if (group.Size() == 0) continue;
        // The day's number moves a player on by one task a day, and his id sets him apart from
        // others. On day 20000, player 7 gets index 20007 % 5 = 2 in a group of five, and index 3
        // the day after.
        const Value& task = group[static_cast<std::size_t>(call.now.Whole() / DAY + call.account.id) % group.Size()];
        Value vip = task["reward"];
        // Rounded up: a value of 25 at a rate of 1.5 makes 37.5, so VIP pays 38.
        vip.EditTable()["value"] = engine::Ceil(RealNumber(vip["value"]) * RealNumber(options["vipRate"], 1));
        tasks.push_back(Value::Table{{"action", task["action"]},
                                     {"amount", task["amount"]},
                                     {"progress", 0},
                                     {"expirationTime", end},
                                     {"isRewardReceived", false},
                                     {"reward", Value::Table{{"base", task["reward"]}, {"vip", vip}}}});
    }
    // Today's table is built upon the reward for finishing all tasks, because PayDailyTask gives
    // this very table when the request names no slot.
    Value::Table dealt = options["Reward"].AsTable();
    dealt["expirationTime"] = end;
    dealt["isRewardReceived"] = false;
    dealt["tasks"] = tasks;
    call.Change("DailyTasks", dealt);
}

void AdvanceDailyTask(Call& call, std::string_view action, int amount) {
    Value dealt = call.Profile("DailyTasks");
    // Zero and negative amounts end here, so a caller can pass on its counters unchecked. Nothing
    // counts after the tasks have ended, until new ones are dealt.
    if (amount <= 0 || call.now >= UnixSecond(dealt["expirationTime"])) return;
    for (Value& task : dealt.EditTable()["tasks"].EditList()) {
        if (task["action"].AsText() != action) continue;
        // The sum is made in 64 bits, so that a large amount can't overflow it, and stops at the
        // goal: 8 of 10 and 5 more make 10.
        const std::int64_t progress = std::min(task["progress"].AsInt64() + amount, task["amount"].AsInt64());
        task.EditTable()["progress"] = static_cast<int>(progress);
    }
    // An action that no task asks for, or a task that is full already, leaves the copy equal to
    // the profile, and then nothing is written.
    if (dealt != call.Profile("DailyTasks")) call.Change("DailyTasks", dealt);
}

void CountBattleForDailyTasks(Call& call, const Value& end, const Value& outcome) {
    // Fractions are cut off: a mileage of 0.9 counts as 0, which adds nothing to "Move" but still
    // fulfils "PlayMoveless".
    const auto counter = [&](const char* name) { return engine::Truncate(outcome["stats"][name].AsDouble()); };
    // Needed only by the entries for playing and winning. What was earned, shot or hit counts
    // without a proper end too.
    const bool isPlayed = outcome["result"]["isProperBattleEnd"].AsBool();
    const bool isTeam = !end["myTeamScore"].IsNone(), isVip = outcome["stats"]["isBattleAsVip"].AsBool();
    const bool hasWon = isTeam ? rules::HasTeamWon(end["myTeamScore"].AsInt(), end["enemyTeamScore"].AsInt())
                               : rules::HasWonDeathmatch(end["place"].AsInt());
    // clang-format off
    const std::pair<const char*, int> done[] = {
        {"EarnFuel",               counter("fuel")},
        {"EarnReloadSpeedBooster", counter("reloadBoosters")},
        {"EarnSpeedBooster",       counter("speedBoosters")},
        {"EarnAttackBooster",      counter("attackBoosters")},
        {"EarnHeal",               counter("heals")},
        {"EarnMine",               counter("mines")},
        {"EarnSilver",             counter(isVip ? "silverVIP" : "silverBase")},
        {"EarnExperience",         counter(isVip ? "experienceVIP" : "experienceBase")},
        {"Move",                   counter("mileage")},
        {"Shoot",                  counter("shoots")},
        {"Hit",                    counter("hits")},
        {"Die",                    counter("deaths")},
        {"Kill",                   counter("frags")},
        {"Play",                   isPlayed},
        {"PlayTeam",               isPlayed && isTeam},
        {"PlayDeathmatch",         isPlayed && !isTeam},
        {"PlayShotless",           isPlayed && counter("shoots") == 0},
        {"PlayMoveless",           isPlayed && counter("mileage") == 0},
        {"PlayNeverDie",           isPlayed && counter("deaths") == 0},
        {"Win",                    isPlayed && hasWon},
    };
    // clang-format on
    for (const auto& [action, amount] : done) AdvanceDailyTask(call, action, amount);
}

void PayDailyTask(Call& call) {
    Value dealt = call.Profile("DailyTasks");
    const Value::List tasks = dealt["tasks"].AsList();
    const bool isOfOneTask = call.form.Find("slot") != nullptr;
    const auto slot = static_cast<std::size_t>(call.Number("slot"));
    // An empty list must be refused here: all_of below is true for it, and the reward for all
    // tasks would be paid for none.
    if (isOfOneTask ? slot >= tasks.size() : tasks.empty()) return call.Fail(ServerError::InvalidParameters);

    // A reference into dealt, so that the mark set on it below is saved together with the whole
    // table.
    Value& claim = isOfOneTask ? dealt.EditTable()["tasks"].EditList()[slot] : dealt;
    const auto isPaid = [](const Value& one) { return one["isRewardReceived"].AsBool(); };
    // Tested before the time is, so that a repeated claim succeeds even when the tasks have ended
    // since.
    if (isPaid(claim)) {
        TellHoldings(call);
    } else {
        const bool isEarned =
            isOfOneTask ? claim["progress"].AsInt() >= claim["amount"].AsInt() : std::ranges::all_of(tasks, isPaid);
        if (!isEarned || call.now >= UnixSecond(claim["expirationTime"]))
            return call.Fail(ServerError::InvalidParameters);
        // VIP counts as it is at the claim, not as it was when the task was dealt.
        call.Give(isOfOneTask ? claim["reward"][call.IsVip() ? "vip" : "base"] : claim);
        claim.EditTable()["isRewardReceived"] = true;
    }
    call.Change("DailyTasks", dealt);
}

} // namespace server
