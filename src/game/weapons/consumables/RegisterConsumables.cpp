/*
 * Makes the mine, the robot's shield with its domes and the icon library known to the type
 * registry, in a single call.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "game/weapons/consumables/ConsumableIconEffectLibrary.h"
#include "game/weapons/consumables/Landmine.h"
#include "game/weapons/consumables/ShieldAnimator.h"
#include "game/weapons/consumables/ShieldZGM.h"
#include "game/world/quality/QualityCutter2.h"

namespace game {

void RegisterConsumables(engine::Types& types) {
    types.Add<Landmine, ShieldZGM, ShieldAnimator, ConsumableIconEffectLibrary>();
}

} // namespace game
