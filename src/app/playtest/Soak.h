#pragma once
#include "app/playtest/BattleTrial.h"

namespace playtest {

/// One short battle on a bad network, whose players come late, leave, lose their line and come back. The seed of
/// `options` chooses map, mode, robots and mishaps. The lines tell what happened.
BattleVerdict PlayRoughBattle(StageOptions options);

/// One copy of the game plays that many short battles on all maps in turn; the heap after each, in MB.
std::vector<double> PlayInARow(StageOptions options, int battles);

/// What this process has allocated and not freed; the sanitizers hide it.
double HeapMegabytes();

} // namespace playtest
