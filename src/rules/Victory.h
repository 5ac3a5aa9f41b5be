#pragma once
#include <cstddef>

namespace rules {

/// With fewer, bots too, a battle doesn't count: it has no winner, and nobody is paid for his place.
inline constexpr std::size_t FEWEST_PLAYERS = 2;

/// By the sums of the scores. A draw counts as lost for both.
constexpr bool HasTeamWon(int ownScore, int enemyScore) { return ownScore > enemyScore; }
constexpr bool HasWonDeathmatch(int place) { return place == 1; }

} // namespace rules
