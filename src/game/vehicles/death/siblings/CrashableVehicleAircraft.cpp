/*
 * Plays an aircraft's death as a timed clip. `Crash` moves the damage effect onto the wreck and
 * starts the clock, `OnPhysicsStep` triggers the explosion and the end from the elapsed share of
 * the clip, and `Restore` puts everything back for the next life.
 */
#include "game/vehicles/death/siblings/CrashableVehicleAircraft.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Vectors.h"
#include "engine/render/Renderer.h"
#include "game/vehicles/VehicleController.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

CrashableVehicleAircraft::Place CrashableVehicleAircraft::Place::Of(const SceneObject& object) {
    return {object.Parent(), object.LocalPosition(), object.LocalRotation(), object.LocalScale()};
}

void CrashableVehicleAircraft::Place::Put(SceneObject& object) const {
    // The parent comes first, as the local values are relative to it.
    object.SetParent(parent.Get());
    object.SetLocalPosition(position);
    object.SetLocalRotation(rotation);
    object.SetLocalScale(scale);
}

// Records the places before any crash moves the objects.
void CrashableVehicleAircraft::OnCreated() {
    CrashableVehicleWithWreck::OnCreated();
    animatedBodyPlace = Place::Of(*animatedBody);
    damageEffectPlace = Place::Of(*damageEffect);
}

void CrashableVehicleAircraft::Crash() {
    MoveDamageEffect();
    CrashableVehicleWithWreck::Crash();
    if (!animation->clips.empty()) {
        const std::string& name = animation->clips.begin()->first;
        animation->Play(name);
        // Without a clip the length stays 0, and the first physics step both explodes and ends the
        // death.
        clipLength = (*animation)[name].Length();
    }
    animationStartTime = Time::Now();
    lastVehicleSpeed = vehicleController->CurrentSpeed();
    isCrashStarted = true;
}

// For a clip of 10 seconds, a share of 0.7 is reached after 7 seconds and 0.95 after 9.5.
bool CrashableVehicleAircraft::HasPlayed(float share) const {
    return Time::Now() - animationStartTime >= clipLength * share;
}

void CrashableVehicleAircraft::OnPhysicsStep() {
    if (!isCrashStarted) return;
    const Vector3 wreck = animatedBody->Position();
    if (vehicleController->IsMine()) {
        // The speed at the crash limits the step: 20 with a delta of 0.02 gives 0.4.
        Object().SetPosition(MoveTowards(Object().Position(), wreck, lastVehicleSpeed * Time::FixedDelta()));
    }
    // The exchange lets the explosion happen once per crash.
    if (IsRequireExplosion() && !std::exchange(isExploded, true)) {
        EffectPoolDispatcher::GetFromPool(explosionTemplate, wreck, NO_ROTATION);
    }
    if (!IsPlayingAnimation()) EndDeath();
}

void CrashableVehicleAircraft::Restore() {
    // Cleared first, so `OnPhysicsStep` does nothing more until the next crash.
    isCrashStarted = isExploded = false;
    animation->Stop();
    CrashableVehicleWithWreck::Restore();
    RestoreDamageEffect();
}

void CrashableVehicleAircraft::MoveDamageEffect() {
    // Undoes what the last clip did to the body before the effect is attached.
    animatedBodyPlace.Put(*animatedBody);
    damageEffect->SetParent(animatedBody.Get());
}

void CrashableVehicleAircraft::RestoreDamageEffect() {
    damageEffectPlace.Put(*damageEffect);
    // The effect takes the vehicle's present layer and visibility, which may have changed while it
    // was on the wreck.
    damageEffect->SetLayer(Object().Layer(), true);
    for (Renderer* renderer : damageEffect->GetAllBelow<Renderer>(true)) {
        renderer->SetEnabled(vehicleController->IsVisible());
    }
}

} // namespace game
