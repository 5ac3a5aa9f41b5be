/*
 * Looks up the particle system on creation, then passes it to the shared Started event when the
 * component starts.
 */
#include "game/world/effects/ParticleSystemEvents.h"

#include "engine/core/SceneObject.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void ParticleSystemEvents::OnCreated() { particleSystem = Object().Get<ParticleSystem>(); }

void ParticleSystemEvents::OnStarted() { Started->Raise(particleSystem.Get()); }

} // namespace game
