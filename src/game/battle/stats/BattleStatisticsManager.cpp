#include "game/battle/stats/BattleStatisticsManager.h"

#include "engine/value/Json.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

bool BattleStatisticsManager::SetOverallBattleStatsDictionary(const std::string& json) {
    if (json.empty()) return true;
    const engine::Json stored = engine::ReadJson(json);
    if (!stored.value.IsTable()) return true;
    Counters counters;
    for (const auto& [name, value] : stored.value.AsTable()) {
        const auto number = value.IsNumber() ? ToInt(value) : std::nullopt;
        if (!number) return false;
        counters.insert_or_assign(name, *number);
    }
    *OverallBattleStats = std::move(counters);
    return true;
}

void BattleStatisticsManager::ResetBattleStats() {
    for (auto& [name, count] : *BattleStats) count = 0;
}

int BattleStatisticsManager::BattlesCount() {
    return CollectionExtensions::GetValueOrDefault(*OverallBattleStats, "BattlesCount");
}

} // namespace game
