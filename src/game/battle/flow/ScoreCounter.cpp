/*
 * Publishes a vehicle's counters on one side and adds up what the rows of the statistics show on
 * the other. Count compares a row with its last look at the same profile and puts the difference
 * into that profile's share and, for score, into a team total. The shares outlive a change of
 * room, so ForgetRoom has to come between two rooms: it turns the first look at a row in the next
 * one into a mere baseline. OfMyTime reads the shares back as a row.
 */
#include "game/battle/flow/ScoreCounter.h"

#include <algorithm>

#include "engine/math/Numbers.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

using Counts = std::array<int, std::size(SCOREBOARD_COUNTERS)>;

/// What one account has done since the player's own battle began. It goes on when he leaves and comes back.
struct Share {
    int playerId = 0; ///< his latest; 0 until he is met in this room
    int teamId = 0;
    Counts seen{}; ///< his row, as it was counted last
    // The sum of all changes between looks. It falls back to zeros when he returns to the same
    // room in another team.
    Counts ofMyTime{};
};
PerApp<std::map<int, Share>> shares; ///< by profile id

bool IsCounting() { return BattleController::CheckPlayersCount() && !GameFacts::IsMode(GameMode::Unknown); }
bool HasTeamScores() { return BattleController::IsTeamMode() && BattleController::MyVehicle(); }

// Publishes the new total, not the step, and leaves the row itself untouched. The sum is formed in
// double, so it can't overflow before it is truncated.
void RaiseCounter(const VehicleController& vehicle, const std::string& key, int PlayerStat::*counter, int amount) {
    if (vehicle.IsMine())
        vehicle.Publish(key, Truncate(static_cast<double>((*vehicle.Statistics()).*counter) + amount));
}

Counts CountsOf(const PlayerStat& row) {
    Counts counts;
    // A negative counter is read as 0.
    std::ranges::transform(SCOREBOARD_COUNTERS, counts.begin(),
                           [&](const ScoreboardCounter& counter) { return std::max(0, row.*counter.value); });
    return counts;
}

} // namespace

void ScoreCounter::OnCreated() {
    *friendTeamScore = *enemyTeamScore = 0;
    // Shares and team scores belong to the app, not to this component, so they would otherwise
    // carry over from the battle before.
    shares->clear();
}

void ScoreCounter::DeathInto(VehicleController& vehicle, int amount) {
    if (IsCounting()) DeathFreeForAll(vehicle, amount);
}
void ScoreCounter::KillInto(VehicleController& vehicle, int amount) {
    if (IsCounting()) KillFreeForAll(vehicle, amount);
}
void ScoreCounter::ScoreInto(VehicleController& attacker, int amount) {
    if (BattleController::MyVehicle() && amount != 0 && IsCounting()) ScoreFreeForAll(attacker, amount);
}

void ScoreCounter::DeathFreeForAll(VehicleController& vehicle, int amount) {
    RaiseCounter(vehicle, vehicle.KeyForDeaths, &PlayerStat::deaths, amount);
}
void ScoreCounter::KillFreeForAll(VehicleController& vehicle, int amount) {
    RaiseCounter(vehicle, vehicle.KeyForKills, &PlayerStat::kills, amount);
}
void ScoreCounter::ScoreFreeForAll(VehicleController& vehicle, int amount) {
    RaiseCounter(vehicle, vehicle.KeyForScore, &PlayerStat::score, amount);
}

void ScoreCounter::RecalcTeamScore(int teamId, int change) {
    if (!HasTeamScores()) return;
    // Every team id but the local player's own goes to the enemy total.
    int& total = teamId == BattleController::MyPlayerTeamId() ? *friendTeamScore : *enemyTeamScore;
    total = WrapAdd(total, change);
    Dispatcher::Send(EventId::TeamScoreChanged, EventInfo_SimpleEvent());
}

void ScoreCounter::Count(const VehicleController& vehicle) {
    if (!BattleController::MyVehicle() || BattleController::IsBattleFinished() || !vehicle.IsInitialized()) return;
    const PlayerStat& row = *vehicle.Statistics();
    const Counts now = CountsOf(row);
    // A profile met for the first time gets an empty share here, with player id 0, and so takes
    // the baseline branch below.
    Share& share = (*shares)[row.profileId];
    if (row.playerId < share.playerId) return; // his former vehicle, which the room has not missed yet
    if (share.playerId == 0) {
        share.seen = now; // what he has brought along
    } else if (row.playerId != share.playerId) {
        // The same profile under a higher player id has come back. Last seen with 5 kills and now
        // showing 7, he adds 2. If he shows 2, the row has begun anew: the old look is dropped and
        // the whole 2 count.
        const bool goesOn = std::ranges::equal(now, share.seen, std::greater_equal()); // no count has fallen
        if (!goesOn) share.seen = {};
        if (row.teamId != share.teamId) share.ofMyTime = {}; // that was for the others
    }
    share.playerId = row.playerId;
    share.teamId = row.teamId;

    // The present row becomes the base for the next look in the same step, so that looking again
    // at an unchanged row adds nothing. For a baseline both sides are equal and every change is 0.
    const Counts before = std::exchange(share.seen, now);
    for (std::size_t i = 0; i < now.size(); ++i) {
        const int change = now[i] - before[i];
        share.ofMyTime[i] = WrapAdd(share.ofMyTime[i], change);
        if (change != 0 && SCOREBOARD_COUNTERS[i].value == &PlayerStat::score) RecalcTeamScore(row.teamId, change);
    }
}

void ScoreCounter::CountAll() {
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (vehicle) Count(*vehicle);
    }
}

void ScoreCounter::ForgetRoom() {
    std::erase_if(*shares, [](const auto& entry) { return entry.first < 0; }); // bots
    // Id 0 brings back the baseline branch, and also lets a lower player id in the next room pass
    // the check for a former vehicle.
    for (auto& [profileId, share] : *shares) share.playerId = 0;
}

std::shared_ptr<PlayerStat> ScoreCounter::OfMyTime(const PlayerStat& row) {
    // Works on a copy, so the live row keeps its full counts. A profile that was never counted
    // comes out with zeros.
    auto own = std::make_shared<PlayerStat>(row);
    const Counts& counts = (*shares)[row.profileId].ofMyTime;
    for (std::size_t i = 0; i < counts.size(); ++i) (*own).*SCOREBOARD_COUNTERS[i].value = counts[i];
    return own;
}

} // namespace game
