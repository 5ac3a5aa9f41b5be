/*
 * Registers GameData and PatternEntity with the engine's type collection that the caller passes
 * in.
 */
#include "engine/content/Describe.h"
#include "game/data/catalogue/PatternEntity.h"
#include "game/data/options/GameData.h"

namespace game {

void RegisterData(engine::Types& types) { types.Add<GameData, PatternEntity>(); }

} // namespace game
