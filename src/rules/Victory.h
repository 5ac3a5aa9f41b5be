#pragma once

namespace rules {

/// By the sums of the scores. A draw counts as lost for both.
constexpr bool HasTeamWon(int ownScore, int enemyScore) { return ownScore > enemyScore; }
constexpr bool HasWonDeathmatch(int place) { return place == 1; }

} // namespace rules
