#pragma once
#include "game/battle/stats/PlayerStat.h"

namespace game {

/// By score, then kills, then fewest deaths; equal ones keep their order. `byTeam` puts team 0 before team 1 first.
void SortByPlace(PlayerStatList& entries, bool byTeam);
/// By the sums of the scores. A draw counts as lost.
bool HasOwnTeamWon();

} // namespace game
