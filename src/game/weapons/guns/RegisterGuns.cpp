/*
 * Makes four gun classes known to the engine through its type registry. A further class must join
 * this list to be registered here.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/weapons/guns/WeaponContainer.h"
#include "game/weapons/guns/WeaponCreatorFromTemplateToRootPoint.h"
#include "game/weapons/guns/WeaponZGMWithRotationEffect.h"
#include "game/weapons/shells/Shell.h"
#include "game/world/effects/PlayableEffectBase.h"

namespace game {

void RegisterGuns(engine::Types& types) {
    types.Add<WeaponZGM, WeaponZGMWithRotationEffect, WeaponContainer, WeaponCreatorFromTemplateToRootPoint>();
}

} // namespace game
