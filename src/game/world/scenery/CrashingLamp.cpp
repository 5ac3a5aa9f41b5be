/*
 * Fades particles by tinting their material each frame with the colour read on enabling, its alpha
 * scaled by the curve at the seconds passed since then.
 */
#include "game/world/scenery/CrashingLamp.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

float CrashingLamp::TimeElapsed() const { return static_cast<float>(Time::Now() - startTime); }

void CrashingLamp::OnEnabled() {
    if (auto* particleSystem = Object().Get<ParticleSystem>()) material = particleSystem->Material();
    if (material) sourceColor = material->GetColor(COLOR_PROPERTY_KEY);
    startTime = Time::Now();
}

void CrashingLamp::OnFrame() {
    // The factor is applied to the stored colour, so it does not pile up: alpha 0.8 at a curve
    // value of 0.5 gives 0.4.
    if (material) material->SetColor(COLOR_PROPERTY_KEY, sourceColor * Color(1, 1, 1, alphaCurve(TimeElapsed())));
}

} // namespace game
