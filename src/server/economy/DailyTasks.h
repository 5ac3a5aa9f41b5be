#pragma once

#include "server/Call.h"

namespace server {

// "DailyTasks" of a profile: what the player is asked to do today. The server alone counts.

/// For a new day: one task from each group of the options, in turn by day and player. Those of today stay.
void RenewDailyTasks(Call& call);
/// `action` is a name of the game's `QuestAction`.
void AdvanceDailyTask(Call& call, std::string_view action, int amount = 1);
/// `end` is the game's last report of the battle, `outcome` what `RewardBattle` made of it.
void CountBattleForDailyTasks(Call& call, const engine::Value& end, const engine::Value& outcome);
/// For the one in the field "slot", or without it for all together.
void PayDailyTask(Call& call);

} // namespace server
