/*
 * Adds the component types of the moving scenery to the given registry in one call. GateControl.h
 * only declares AudioClip, so the full header is included here.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/world/moving/DescendingObject.h"
#include "game/world/moving/FallingObject.h"
#include "game/world/moving/FanControl.h"
#include "game/world/moving/GateControl.h"
#include "game/world/moving/MovingObject.h"
#include "game/world/moving/ObjectWithSphereCollider.h"
#include "game/world/moving/ReplaceSubMeshWithTemplate.h"
#include "game/world/moving/SpinningObject.h"

namespace game {

void RegisterMovingScenery(engine::Types& types) {
    // GateTrigger has no header of its own; it comes with GateControl.h.
    types.Add<DescendingObject, FallingObject, FanControl, GateControl, MovingObject, ObjectWithSphereCollider,
              ReplaceSubMeshWithTemplate, SpinningObject, GateTrigger>();
}

} // namespace game
