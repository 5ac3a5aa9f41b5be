#pragma once
#include <cstddef>

namespace game {

bool HasOwnTeamWon();
/// The own team, or in a deathmatch the player himself.
bool HasWonBattle();
/// At the end, with all who took part: sets `StatTable::IsEnoughPlayers`.
void CheckEnoughPlayers(std::size_t players);

} // namespace game
