/*
 * Gives a particle system a time window: the constructor fixes its end, and ForceClose reaches
 * CloseProcess only while that window is open.
 */
#include "game/world/effects/ClosableProcess.h"

#include "engine/core/Time.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

ClosableParticleSystemEffect::ClosableParticleSystemEffect(ParticleSystem& particleSystem)
    : mainParticleSystem(&particleSystem), expirationTime(Time::Now() + particleSystem.duration) {}

bool ClosableParticleSystemEffect::IsReadyForClose() const {
    // The reference is tested too, because the system can be gone before its time is up.
    return mainParticleSystem && Time::Now() < expirationTime;
}

void ClosableParticleSystemEffect::CloseProcess() {
    mainParticleSystem->Stop();
    mainParticleSystem->Clear();
}

} // namespace game
