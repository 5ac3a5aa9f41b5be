/*
 * Switches a light between its initial and its maximum intensity by a timer. A launch, from the
 * start or from the chosen particle system, stores the initial intensity and sets the first wait;
 * OnFrame then alternates flash and restoring, and each restoring sets the next wait.
 */
#include "game/world/weather/ThunderLight.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"
#include "game/world/effects/ParticleSystemEvents.h"

namespace game {

using namespace engine;

void ThunderLight::OnCreated() {
    light = Object().Get<Light>();
    ParticleSystemEvents::Started->Add(On<&ThunderLight::OnParticlesStarted>(this));
}

void ThunderLight::OnStarted() {
    if (!particleSystem) Launch();
}

void ThunderLight::OnParticlesStarted(ParticleSystem* started) {
    if (started && particleSystem == started) Launch();
}

void ThunderLight::Launch() {
    if (!light) return;
    initialIntensity = light->intensity;
    isLaunched = true;
    SetLightningTime();
}

void ThunderLight::SetLightningTime() {
    isLightningSet = true;
    // Counted from the moment of the call: launched at 10, the light flashes after 24.97 and is
    // restored from 25.07 on, when the next wait begins.
    nextLightningTime = Time::Now() + interval;
}

void ThunderLight::OnFrame() {
    if (!isLaunched || Time::Now() <= nextLightningTime) return;
    // A long frame may step over the whole flash: it then shows for that one frame.
    const bool isOver = !isLightningSet && Time::Now() >= nextLightningTime + duration;
    isOver ? RestoreLight() : Lightning();
}

void ThunderLight::Lightning() {
    light->intensity = maxIntensity;
    isLightningSet = false;
}

void ThunderLight::RestoreLight() {
    light->intensity = initialIntensity;
    SetLightningTime();
}

} // namespace game
