/*
 * Runs an endless routine that alternates between emission and silence, drawing a new random
 * length for each phase.
 */
#include "game/world/effects/ParticleBreaker.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/random/Random.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void ParticleBreaker::OnCreated() {
    if (auto* particles = Object().Get<ParticleSystem>()) {
        Start(Breaking(particles));
    } else {
        Log::Info("No 'ParticleSystem' component for ParticleBreaker");
    }
}

Routine ParticleBreaker::Breaking(Ref<ParticleSystem> particles) {
    while (true) {
        // With workTime 10 and randomizeRatio 0.5 this waits 5 to 10 seconds; a ratio of 1 gives
        // exactly 10.
        co_yield Seconds(workTime * Random::Range(randomizeRatio, 1.0f));
        particles->Stop();
        co_yield Seconds(silenceTime * Random::Range(randomizeRatio, 1.0f));
        particles->Play();
    }
}

} // namespace game
