// Each player's place on the scoreboard. Who wins by it, and whether the battle counts at all: rules/Victory.h. What a
// place and a victory pay is the server's: economy/BattleRewards.cpp.
#include "game/battle/stats/ScoreboardPlaces.h"

#include <algorithm>
#include <tuple>

#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/stats/StatTable.h"
#include "game/data/options/GameData.h"
#include "game/vehicles/VehicleController.h"
#include "rules/Victory.h"

namespace game {

void CheckEnoughPlayers(std::size_t players) {
    if (players >= rules::FEWEST_PLAYERS) *StatTable::IsEnoughPlayers = true;
}

void SortByPlace(PlayerStatList& entries, bool byTeam) {
    std::ranges::stable_sort(entries, [byTeam](const auto& a, const auto& b) {
        if (byTeam && a->teamId != b->teamId) return a->teamId < b->teamId;
        return std::tie(b->score, b->kills, a->deaths) < std::tie(a->score, a->kills, b->deaths);
    });
}

bool HasOwnTeamWon() { return rules::HasTeamWon(ScoreCounter::FriendTeamScore(), ScoreCounter::EnemyTeamScore()); }

bool HasWonBattle() {
    return BattleController::IsTeamMode() ? HasOwnTeamWon() : rules::HasWonDeathmatch(*StatTable::MyVehicleRank);
}

int PlacesOfSide() { return *GameData::maxPlayers / (BattleController::IsTeamMode() ? 2 : 1); }

PlayerStatList RowsOfMyTime() {
    PlayerStats latest; // by profile id: who came back has a row under each of his player ids
    for (const auto& [playerId, row] : BattleController::GameStat()) latest[row->profileId] = row;
    if (const auto* statistics = BattleStatisticsManager::Instance()) {
        for (const auto& [playerId, row] : statistics->OutOfTimeVehicles) latest.try_emplace(row->profileId, row);
    }
    PlayerStatList rows;
    for (const auto& [profileId, row] : latest) rows.push_back(ScoreCounter::OfMyTime(*row));
    return rows;
}

/// The own place at the end, also among those who have left.
bool BattleStatisticsManager::CompleteBattle() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle || !BattleController::BattleAccomplished()) return false;

    PlayerStatList& all = AllVehiclesStatsSorted.emplace(RowsOfMyTime());
    SortByPlace(all, true);

    const auto own =
        std::ranges::find_if(all, [](const auto& entry) { return entry->playerId == BattleController::MyPlayerId(); });
    if (own != all.end()) {
        const auto isMate = [&](const auto& entry) { return entry->teamId == vehicle->data->teamId; };
        const auto ahead = static_cast<int>(std::count_if(all.begin(), own, isMate));
        *StatTable::MyVehicleRank = std::min(1 + ahead, PlacesOfSide());
    }
    CheckEnoughPlayers(all.size());
    if (GameData::IsTeamMode() && !HasOwnTeamWon()) *StatTable::MyVehicleRank = StatTable::PLACE_LOST;
    return true;
}

} // namespace game
