/*
 * Shows a vehicle's condition and its pulling away through particle effects. Health and
 * availability events lead to ApplyDamageEffects, which works out fire and smoke afresh from the
 * current armor, so it can be repeated at will. Engine state events drive the start effect and the
 * dust, whose systems are created on first need and then kept in dustEffects.
 */
#include "game/vehicles/ground/parts/VehicleEffectsControllerZL.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/render/ParticleSystem.h"
#include "game/data/GraphicsLevel.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/ground/EngineState.h"
#include "game/world/effects/MapParticles.h"
#include "game/world/effects/ParticleSystemWrapper.h"

namespace game {

using namespace engine;

void VehicleEffectsControllerZL::OnStarted() {
    using Self = VehicleEffectsControllerZL;
    vehicleController = Object().Get<VehicleController>();
    // Applied once at the start, as the vehicle may already be damaged and no event need follow.
    ApplyDamageEffects();
    bus.Add(EventId::TankHealthChanged, On<&Self::OnConditionChanged>(this));
    // A damaged vehicle joins a later player's battle, and a copy hears of its health before it is back in play.
    bus.Add(EventId::TankAvailabilityChanged, On<&Self::OnConditionChanged>(this));
    bus.Add(EventId::EngineStateChanged, On<&Self::OnEngineStateChanged>(this));
}

void VehicleEffectsControllerZL::OnConditionChanged(EventId, const EventInfo* info) {
    if (As<EventInfo_II>(info).int1 == vehicleController->PlayerId()) ApplyDamageEffects();
}

void VehicleEffectsControllerZL::ApplyDamageEffects() {
    const VehicleController& vehicle = *vehicleController;
    // Armor of 30 out of 120 gives 0.25, so each color lies a quarter of the way from its final to
    // its start value. A vehicle without data counts as undamaged.
    const float ratio =
        vehicle.data ? Ratio(static_cast<float>(vehicle.Armor()), static_cast<float>(vehicle.MaxArmor())) : 1;
    const bool isShown = !vehicle.IsExploded() && Settings::GraphicsLevel() > GraphicsLevel::mediumQuality;
    const auto apply = [&](const Ref<ParticleSystemWrapper>& effect, float threshold, Color atNone, Color atFull) {
        if (!effect) return;
        // Active state is set each time, so an effect also goes out again when the ratio rises
        // past its threshold, the vehicle explodes or the quality is too low.
        effect->Object().SetActive(isShown && ratio <= threshold); // first: it finds its systems when it wakes
        effect->SetChildrenColor(Lerp(atNone, atFull, ratio));
    };
    apply(fireEffect, FIRE_START_HEALTH_RATIO_THRESHOLD, FIRE_FINAL_COLOR, FIRE_START_COLOR);
    apply(smokeEffect, SMOKE_START_HEALTH_RATIO_THRESHOLD, SMOKE_FINAL_COLOR, SMOKE_START_COLOR);
}

void VehicleEffectsControllerZL::OnEngineStateChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    // Dust and the start effect are for the main vehicle alone; the damage effects above have no
    // such limit.
    if (change.int1 != vehicleController->PlayerId() || !vehicleController->IsMain()) return;
    if (Settings::GraphicsLevel() == GraphicsLevel::lowQuality) return;
    const auto state = static_cast<EngineState>(change.int2);
    const bool pullsAway = state == EngineState::ForwardAcceleration || state == EngineState::BackwardAcceleration;
    if (pullsAway && startEffect) startEffect->Play();

    // Still empty if the map's particles were not there, in which case the next engine state
    // change tries again.
    if (!dustEffects) MakeDustEffects();
    if (!dustEffects) return;
    for (const Ref<ParticleSystem>& dust : *dustEffects) {
        if (pullsAway) dust->Play();
        // Braking neither starts nor stops the dust: it runs on until the engine is idle.
        if (state == EngineState::Idle) dust->Stop();
    }
}

void VehicleEffectsControllerZL::MakeDustEffects() {
    const MapParticles* particles = MapParticles::Instance();
    if (!particles || !particles->GroundDustZL()) return Log::Warning("Не навешен эффект MapParticles.groundDustZL!");
    // From here on the list exists, even if there are no points, so the systems are not made
    // twice.
    dustEffects.emplace();
    for (const Ref<SceneObject>& point : dustEffectPoints) {
        ParticleSystem& dust = Content::Instantiate(*particles->GroundDustZL(), point.Get());
        // The dust is created as a child of its point, so clearing the local position and rotation
        // puts it exactly there and lets it move with the vehicle.
        dust.Object().SetLocalPosition({});
        dust.Object().SetLocalRotation(NO_ROTATION);
        dustEffects->emplace_back(&dust);
    }
}

} // namespace game
