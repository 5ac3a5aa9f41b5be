#pragma once
#include <cstddef>

namespace game {

/// By the sums of the scores. A draw counts as lost.
bool HasOwnTeamWon();
/// The own team, or in a deathmatch the player himself.
bool HasWonBattle();
/// At the end, with all who took part: sets `StatTable::IsEnoughPlayers`.
void CheckEnoughPlayers(std::size_t players);

} // namespace game
