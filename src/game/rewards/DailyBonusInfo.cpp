/*
 * Reads a bonus day or a wheel sector, with its entity, from a table; a failed read is logged and
 * the object is still built.
 */
#include "game/rewards/DailyBonusInfo.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"

namespace game {

using namespace engine;

using CollectionExtensions::Extract;

DailyBonusInfo::DailyBonusInfo(const engine::Value::Table& dictionary) : entity(dictionary) {
    if (!Extract(dictionary, "day", day)) {
        engine::Log::Error("Hangar DailyBonus parsing errors!!! day number  = {}", day);
    }
    // A negative day becomes 0.
    day = std::max(day, 0);
}

RoulettItemInfo::RoulettItemInfo(const engine::Value::Table& dictionary) : entity(dictionary) {
    if (!Extract(dictionary, "sector", sector)) {
        engine::Log::Error("Hangar Roulett parsing errors!!! Sector  = {}", sector);
    }
    // A negative sector becomes 0, for which SectorIndex() gives -1.
    sector = std::max(sector, 0);
}

} // namespace game
