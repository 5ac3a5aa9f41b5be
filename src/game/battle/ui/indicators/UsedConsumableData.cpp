#include "game/battle/ui/indicators/UsedConsumableData.h"

#include "engine/core/Time.h"
#include "game/data/options/GameData.h"

namespace game {

bool UsedConsumableData::IsLive() const {
    return engine::Time::RealNow() < showingTime + *GameData::tankIndicatorUsedConsumableShowingTime;
}

} // namespace game
