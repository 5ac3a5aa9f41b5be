/*
 * Registers the effect components with the engine's type registry in one call.
 */
#include "engine/content/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "game/world/effects/AppearanceEffect.h"
#include "game/world/effects/EffectMover.h"
#include "game/world/effects/EffectPoolDispatcher.h"
#include "game/world/effects/MapParticles.h"
#include "game/world/effects/ParticleBreaker.h"
#include "game/world/effects/ParticleSystemEvents.h"
#include "game/world/effects/ParticleSystemWrapper.h"
#include "game/world/effects/Spritesheetplayer.h"

namespace game {

using namespace engine;

void RegisterEffects(Types& types) {
    // The classes are template arguments, so their full definitions are included above; a new
    // component needs both its include and a place in this list.
    types.Add<AppearanceEffect, EffectMover, EffectPoolDispatcher, MapParticles, ParticleBreaker, ParticleSystemEvents,
              ParticleSystemWrapper, Spritesheetplayer>();
}

} // namespace game
