#pragma once

namespace game {

/// By the sums of the scores. A draw counts as lost.
bool HasOwnTeamWon();

} // namespace game
