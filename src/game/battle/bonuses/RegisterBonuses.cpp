/*
 * Adds the battle's bonus classes to the given engine type collection in one call, so callers need
 * none of their headers.
 */
#include "engine/content/Describe.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bonuses/BonusPoints.h"
#include "game/battle/bonuses/MapBonus.h"

namespace game {

void RegisterBonuses(engine::Types& types) { types.Add<BonusDispatcher, BonusItem, BonusPoints, MapBonus>(); }

} // namespace game
