#pragma once

namespace game {

/// By the sums of the scores. A draw counts as lost.
bool HasOwnTeamWon();
/// The own team, or in a deathmatch the player himself.
bool HasWonBattle();

} // namespace game
