#include "game/battle/flow/ScoreCounter.h"

#include "engine/math/Numbers.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// Rows of those who have left, by profile id: their points stay with their teams.
PerApp<std::map<int, PlayerStat>> rowsOfLeavers;
/// By team: points of leavers whose id is in the battle anew, as a player's next battle or as another bot.
PerApp<std::map<int, int>> pointsLeftBehind;

bool IsCounting() { return BattleController::CheckPlayersCount() && !GameFacts::IsMode(GameMode::Unknown); }
bool HasTeamScores() { return BattleController::IsTeamMode() && BattleController::MyVehicle(); }

void RaiseCounter(const VehicleController& vehicle, const std::string& key, int PlayerStat::*counter, int amount) {
    if (vehicle.IsMine())
        vehicle.Publish(key, Truncate(static_cast<double>((*vehicle.Statistics()).*counter) + amount));
}

/// Who has come back with his points must not count twice; who starts from nothing leaves the old ones to the team.
void MeetAgain(const PlayerStat& row) {
    const auto earlier = rowsOfLeavers->find(row.profileId);
    if (earlier == rowsOfLeavers->end()) return;
    if (row.score < earlier->second.score) {
        const VehicleController* vehicle = BattleController::FindVehicle(row.playerId);
        if (!vehicle || !vehicle->IsInitialized()) return; // his score has not been read yet
        int& points = (*pointsLeftBehind)[earlier->second.teamId];
        points = WrapAdd(points, earlier->second.score);
    }
    rowsOfLeavers->erase(earlier);
}

} // namespace

void ScoreCounter::OnCreated() {
    *friendTeamScore = *enemyTeamScore = 0;
    rowsOfLeavers->clear();
    pointsLeftBehind->clear();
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

void ScoreCounter::Add(int teamId, int points) {
    int& total = teamId == BattleController::MyPlayerTeamId() ? *friendTeamScore : *enemyTeamScore;
    total = WrapAdd(total, points);
}

void ScoreCounter::RecalcTeamScore(int teamId, int change) {
    if (!HasTeamScores()) return;
    Add(teamId, change);
    Dispatcher::Send(EventId::TeamScoreChanged, EventInfo_SimpleEvent());
}

void ScoreCounter::KeepScoreOf(const PlayerStat& leaver) { rowsOfLeavers->insert_or_assign(leaver.profileId, leaver); }

void ScoreCounter::SumTeamScores() {
    if (!HasTeamScores()) return;
    *friendTeamScore = *enemyTeamScore = 0;
    for (const auto& [id, row] : BattleController::GameStat()) {
        Add(row->teamId, row->score);
        MeetAgain(*row);
    }
    for (const auto& [profileId, row] : *rowsOfLeavers) Add(row.teamId, row.score);
    for (const auto& [teamId, points] : *pointsLeftBehind) Add(teamId, points);
    Dispatcher::Send(EventId::TeamScoreChanged, EventInfo_SimpleEvent());
}

} // namespace game
