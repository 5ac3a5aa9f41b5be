// The accuracy: how many percent of the shots have hit. Shots and hits are counted in BattleStatisticsManager.cpp,
// those of super weapons, mines and drones apart from those of the guns.
#include "game/battle/stats/BattleStatisticsManager.h"

#include "engine/math/Numbers.h"
#include "game/net/server/BattleOptions.h"

namespace game {

/// On the page after a battle.
int Http::BattleResult::Percent(int hits, int shoots) { return engine::Truncate(engine::Ratio(hits * 100.0, shoots)); }

/// Of all battles, in the statistics for life.
int BattleStatisticsManager::CalcOverallAccuracy(int shoots, int hits) {
    return shoots < 1 ? 0 : engine::Nearest(static_cast<float>(hits) * 100 / static_cast<float>(shoots));
}

} // namespace game
