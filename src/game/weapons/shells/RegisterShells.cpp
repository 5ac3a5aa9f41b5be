/*
 * Enters the shell classes, the hit dispatcher and both collider material components in the given
 * type registry, all in a single call.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "game/weapons/shells/ColliderMaterialTypeInfo.h"
#include "game/weapons/shells/ShellHitDispatcher.h"
#include "game/weapons/shells/ShellWithSplash.h"
#include "game/weapons/shells/ShellWithTrail.h"

namespace game {

void RegisterShells(engine::Types& types) {
    types.Add<Shell, ShellWithTrail, ShellWithSplash, ShellHitDispatcher, ColliderMaterialTypeInfo,
              ColliderMaterialTypeInfoBakeGroup>();
}

} // namespace game
