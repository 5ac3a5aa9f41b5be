/*
 * Adds the components of breakable scenery to the engine's collection of types in one call.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "engine/render/Material.h"
#include "game/world/scenery/Breakable.h"
#include "game/world/scenery/CrashObject.h"
#include "game/world/scenery/CrashableMaterialReplace.h"
#include "game/world/scenery/CrashableObjectDisappear.h"
#include "game/world/scenery/CrashableObjectReplace.h"
#include "game/world/scenery/CrashableObjectTree.h"
#include "game/world/scenery/CrashingLamp.h"
#include "game/world/scenery/SetCrashBuild.h"

namespace game {

void RegisterBreakableScenery(engine::Types& types) {
    // CrashableObjectBase is abstract and CrashTriggerBase serves as a base for the two triggers,
    // so neither is listed. A new concrete component needs its own entry here.
    types.Add<Breakable, CrashObject, CrashTriggerCollision, CrashTriggerShot, CrashableMaterialReplace,
              CrashableObjectDisappear, CrashableObjectReplace, CrashableObjectTree, CrashingLamp, SetCrashBuild,
              CrashableObjectReplaceRandom>();
}

} // namespace game
