/*
 * Casts a ray from a point at intervals and plays or stops a particle system by whether the ray
 * hits a barrier. Frame times add up until the interval is reached, then start again from 0.
 */
#include "game/world/weather/RoofForRainFinder.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void RoofForRainFinder::OnCreated() {
    if (!rootParticleSystem) rootParticleSystem = Object().Get<ParticleSystem>();
    if (!checkPoint) checkPoint = &Object();
}

void RoofForRainFinder::OnFrame() {
    timeWithoutCheck += Time::Delta();
    if (timeWithoutCheck < checkInterval) return;
    timeWithoutCheck = 0;
    CheckRoof();
}

void RoofForRainFinder::CheckRoof() {
    const bool hasRoof = FindBarriers();
    // Acts only on a mismatch: playing under a roof stops, and stopped without one plays.
    if (rootParticleSystem && rootParticleSystem->IsPlaying() == hasRoof) hasRoof ? EffectOff() : EffectOn();
}

bool RoofForRainFinder::FindBarriers() const {
    // Normalizing keeps the direction's own length from mattering beside findingLenght.
    return Physics::RayCast(checkPoint->Position(), Normalized(findingDirection), findingLenght, barriersLayers)
        .has_value();
}

void RoofForRainFinder::EffectOn() {
    if (rootParticleSystem) rootParticleSystem->Play();
}

void RoofForRainFinder::EffectOff() {
    if (rootParticleSystem) rootParticleSystem->Stop();
}

} // namespace game
