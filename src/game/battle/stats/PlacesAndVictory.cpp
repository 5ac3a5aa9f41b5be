/*
 * Puts scoreboard entries in order of place and decides a team battle by comparing the two score
 * sums.
 */
#include "game/battle/stats/PlacesAndVictory.h"

#include <algorithm>
#include <tuple>

#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/stats/PlayerStat.h"

namespace game {

void SortByPlace(PlayerStatList& entries, bool byTeam) {
    std::ranges::stable_sort(entries, [byTeam](const auto& a, const auto& b) {
        if (byTeam && a->teamId != b->teamId) return a->teamId < b->teamId;
        // Deaths are compared the other way round: 500/3/1 goes before 500/3/2.
        return std::tie(b->score, b->kills, a->deaths) < std::tie(a->score, a->kills, b->deaths);
    });
}

bool HasOwnTeamWon() { return ScoreCounter::FriendTeamScore() > ScoreCounter::EnemyTeamScore(); }

} // namespace game
