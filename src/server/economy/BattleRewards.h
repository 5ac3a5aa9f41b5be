#pragma once
#include "server/Call.h"

namespace server {

/// Ends the battle of the player: pays him by the server's own rules, and gives what the game shows afterwards:
/// "result" and "stats". `end` is the game's last report.
engine::Value RewardBattle(Call& call, const engine::Value& end);

/// Of the counters that a game reports, those that the end of a battle needs.
engine::Value NeededStats(const engine::Value& reported);

/// Gold that he can still win in gold rushes this week.
int StakesLeft(const Call& call);

} // namespace server
