/*
 * Lets the mark of a used consumable expire after `SHOWING_TIME`.
 */
#include "game/battle/ui/indicators/UsedConsumableData.h"

#include "engine/core/Time.h"

namespace game {

bool UsedConsumableData::IsLive() const { return engine::Time::RealNow() < showingTime + SHOWING_TIME; }

} // namespace game
