/*
 * Drives an aeroplane's particle effects from battle events and from calls to UpdateEffects. The
 * handlers ignore events that carry another player's id. Joining gathers the streaks and sets the
 * first damage look, later health changes refresh it, and death puts on a look of its own. The
 * sonic boom compares progress with that of an earlier call, so it depends on UpdateEffects being
 * called again and again.
 */
#include "game/vehicles/flight/parts/VehicleEffectsControllerZEM.h"

#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/flight/AircraftController.h"
#include "game/vehicles/flight/parts/DamageEffects.h"
#include "game/vehicles/flight/parts/ParticleGroups.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {

constexpr float SOUND_BARRIER_ACCELERATION_PROGRESS_THRESHOLD = 0.75f;
constexpr double SOUND_BARRIER_INTERVAL = 10; ///< seconds

} // namespace

void VehicleEffectsControllerZEM::OnCreated() {
    using Self = VehicleEffectsControllerZEM;
    aircraftController = Object().Get<AircraftController>();
    subscriptions.Add(EventId::TankJoinedBattle, On<&Self::OnAircraftJoinedBattle>(this));
    subscriptions.Add(EventId::TankHealthChanged, On<&Self::OnAircraftHealthChanged>(this));
    subscriptions.Add(EventId::TankKilled, On<&Self::OnAircraftKilled>(this));
    subscriptions.Add(EventId::TankRespawned, On<&Self::OnAircraftRespawned>(this));
}

void VehicleEffectsControllerZEM::OnAircraftJoinedBattle(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 != aircraftController->PlayerId()) return;
    CollectEffects();
    SetDamageEffects();
    // The 1 only has to differ from 0: it makes the streaks take their alpha now, without waiting
    // for a change of speed.
    UpdateEffects(1);
}

void VehicleEffectsControllerZEM::OnAircraftHealthChanged(EventId, const EventInfo* info) {
    // The killing hit is told after the death, whose look stays until the respawn.
    if (As<EventInfo_II>(info).int1 == aircraftController->PlayerId() && aircraftController->Armor() > 0) {
        SetDamageEffects();
    }
}

void VehicleEffectsControllerZEM::OnAircraftKilled(EventId, const EventInfo* info) {
    if (As<EventInfo_III>(info).int1 != aircraftController->PlayerId()) return;
    const bool isMain = aircraftController->IsMain();
    // On the main aeroplane death shows the fire at any quality, while the smoke still needs a
    // high one. On others both are switched off.
    DamageEffects::ShowDeath(fireEffect.Get(), smokeEffect.Get(), isMain, isMain && IsHighQuality());
}

void VehicleEffectsControllerZEM::OnAircraftRespawned(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 == aircraftController->PlayerId()) UpdateEffects(1);
}

bool VehicleEffectsControllerZEM::IsHighQuality() const {
    return aircraftController->QualityLevel() >= FlightController::HIGH_QUALITY;
}

void VehicleEffectsControllerZEM::CollectEffects() {
    // Takes inactive systems too, so the streaks are found even while they are switched off.
    speedEffects = ParticleGroups::Below(speedEffect.Get(), true);
    if (speedEffect) speedEffect->SetActive(aircraftController->IsMain());
    ParticleGroups::SetActive(trailEffects, IsHighQuality());
}

void VehicleEffectsControllerZEM::UpdateEffects(float accelerationValue) {
    if (accelerationValue != 0) ParticleGroups::ShowSpeed(speedEffects, aircraftController->PureAccelerationProgress());
    UpdateSoundBarrierEffect();
}

void VehicleEffectsControllerZEM::UpdateSoundBarrierEffect() {
    if (!aircraftController->IsMain() || !soundBarrierEffectPoint) return;
    const float progress = aircraftController->PureAccelerationProgress();
    // Progress has to be rising as well as high: going from 0.74 to 0.76 sets off the boom,
    // dropping from 0.9 to 0.8 doesn't. The interval keeps a speed that wavers around the
    // threshold from repeating it.
    if (progress > SOUND_BARRIER_ACCELERATION_PROGRESS_THRESHOLD && progress > previousAccelerationProgress &&
        Time::Now() - lastSoundBarrierTime > SOUND_BARRIER_INTERVAL) {
        EffectPoolDispatcher::GetFromPool(soundBarrierEffectTemplate, soundBarrierEffectPoint->Position(),
                                          soundBarrierEffectPoint->Rotation(), true, aircraftController->Body());
        lastSoundBarrierTime = Time::Now();
    }
    // Negative progress isn't stored, so the next comparison is still with the last value of 0 or
    // more.
    if (progress >= 0) previousAccelerationProgress = progress;
}

void VehicleEffectsControllerZEM::SetDamageEffects() {
    const AircraftController& aircraft = *aircraftController;
    // This only permits the effects; the health thresholds in Show still decide. Here fire needs
    // high quality too, unlike at death.
    DamageEffects::Show(fireEffect.Get(), smokeEffect.Get(), aircraft,
                        aircraft.IsMain() && !aircraft.IsExploded() && IsHighQuality());
}

} // namespace game
