#pragma once
#include <cstddef>

#include "game/battle/stats/PlayerStat.h"

namespace game {

/// For the final scoreboard: who is there and who has fought to his end, each once, with what he has done in the own
/// time.
PlayerStatList RowsOfMyTime();
/// Of a team, or of all in a deathmatch. Who is behind them, because others have come and gone, has the last one.
int PlacesOfSide();
bool HasOwnTeamWon();
/// The own team, or in a deathmatch the player himself.
bool HasWonBattle();
/// At the end, with all who took part: sets `StatTable::IsEnoughPlayers`.
void CheckEnoughPlayers(std::size_t players);

} // namespace game
