/*
 * Makes the scenery's types known to the given Types, all in a single call.
 */
#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"
#include "engine/scenery/Dome.h"
#include "engine/scenery/Model.h"
#include "engine/scenery/ShadowSpot.h"
#include "engine/scenery/Terrain.h"

namespace engine {

void RegisterScenery(Types& types) { types.Add<Dome, Palette, Model, Terrain, ShadowSpot>(); }

} // namespace engine
