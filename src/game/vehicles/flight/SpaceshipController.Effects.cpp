/*
 * Shows the ship's speed and its spawning through particles and a lens flare. CollectEffects fills
 * the particle lists and switches groups by quality, so qualityLevel must be set before it, and it
 * must run before the methods that fade those lists. Jets, glows and trails then follow the
 * acceleration progress, while SpawnEffect runs as a routine over several frames.
 */
#include "game/vehicles/flight/SpaceshipController.h"
#include "engine/math/Scalars.h"
#include "engine/render/Flare.h"
#include "engine/render/ParticleSystem.h"
#include "game/core/DT.h"
#include "game/core/MiscTools.h"
#include "game/vehicles/flight/parts/ParticleGroups.h"

namespace game {

using namespace engine;

namespace {

constexpr float FIXED_ENGINE_ALPHA = 50.f / 255; ///< at the lowest quality
constexpr float FULL_ENGINE_ALPHA = 0.3f;
constexpr float TRAIL_SPEED_SHARE = 0.3f;
constexpr int TRAIL_QUALITY = 3;
constexpr float SPAWN_EFFECT_ALPHA = 0.7f;
constexpr float SPAWN_LENS_BRIGHTNESS = 0.5f;
constexpr float SPAWN_EFFECT_TIME = 1.2f; ///< seconds
constexpr float SPAWN_EFFECT_FADE_OUT_TIME = 0.2f;

} // namespace

using namespace ParticleGroups;

void SpaceshipController::CollectEffects() {
    if (spawnEffect) {
        speedEffects = Below(speedEffect.Get(), true);
        spawnEffects = Below(spawnEffect.Get(), true);
        spawnEffect->SetActive(false);
        if (speedEffect) speedEffect->SetActive(IsMain());
        if (spawnLens) spawnLens->Object().SetActive(false);
    }
    const SceneObject* root = shipTransform->Child("Effects");
    engines = FindEffects(root, "Engines");
    glows = FindEffects(root, "Glows");
    SetActive(engines, true);
    SetActive(glows, qualityLevel >= HIGH_QUALITY);
    SetActive(FindEffects(root, "Trails"), qualityLevel >= TRAIL_QUALITY);
}

// Takes a null root, so a ship without an "Effects" child gets a logged error here instead of a
// null dereference.
SpaceshipController::Particles SpaceshipController::FindEffects(const SceneObject* baseRoot,
                                                                std::string_view parentName) const {
    const SceneObject* parent = baseRoot ? baseRoot->Child(parentName) : nullptr;
    if (!parent) DT::LogError("Cannot collect '{0}' objects in {1}", parentName, Object().name);
    return Below(parent, false);
}

void SpaceshipController::DrawEngineJets() {
    // At the lowest quality the jets keep one alpha whatever the speed, and glows and trails are
    // left alone.
    if (qualityLevel == 0) return SetEffectsAlpha(engines, FIXED_ENGINE_ALPHA);
    // Half progress gives an alpha of 0.15.
    const float alpha = Lerp(0, FULL_ENGINE_ALPHA, AccelerationProgress());
    SetEffectsAlpha(engines, alpha);
    if (qualityLevel >= HIGH_QUALITY) SetEffectsAlpha(glows, alpha);
    if (qualityLevel >= TRAIL_QUALITY) SetActive(trailEffects, AccelerationProgress() >= TRAIL_SPEED_SHARE);
}

// The value only tells whether speed is changing; its size and sign don't matter. Callers pass 1
// to force a refresh.
void SpaceshipController::CheckSpeedEffect(float accelerationValue) {
    if (accelerationValue != 0) ShowSpeed(speedEffects, PureAccelerationProgress());
}

Routine SpaceshipController::SpawnEffect() {
    if (spawnLens) spawnLens->Object().SetActive(true);
    if (spawnEffect && IsMine()) spawnEffect->SetActive(true);
    SetSpawnEffectStrength(1);
    co_yield Seconds(SPAWN_EFFECT_TIME);

    // The last step may overshoot 1, hence the clamp. With frames of 0.05 s the strength goes
    // 0.75, 0.5, 0.25, 0.
    for (float faded = 0; faded < 1;) {
        faded += Time::Delta() / SPAWN_EFFECT_FADE_OUT_TIME;
        SetSpawnEffectStrength(1 - Clamp01(faded));
        co_yield NextFrame;
    }
    if (spawnEffect) spawnEffect->SetActive(false);
    if (spawnLens) spawnLens->Object().SetActive(false);
}

// Scales both peaks alike: strength 0.5 gives alpha 0.35 and brightness 0.25.
void SpaceshipController::SetSpawnEffectStrength(float strength) {
    SetEffectsAlpha(spawnEffects, SPAWN_EFFECT_ALPHA * strength);
    if (spawnLens) spawnLens->brightness = SPAWN_LENS_BRIGHTNESS * strength;
}

} // namespace game
