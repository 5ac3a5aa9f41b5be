/*
 * Adds the types of the battle map to the engine's registry in a single call; a further one would
 * join the same list.
 */
#include "engine/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "game/battle/map/Map.h"
#include "game/battle/map/OpenSky.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/map/TankUnderground.h"
#include "game/battle/map/WideWays.h"

namespace game {

void RegisterBattleMap(engine::Types& types) { types.Add<Map, WideWays, OpenSky, SpawnPoints, TankUnderground>(); }

} // namespace game
