/*
 * Plays a crack effect when the player's vehicle is hit while its health is low, and takes it away
 * when that has passed. Recovered health starts a gradual fade; a respawn or disabling the
 * component ends it at once. Two flags hold the state: isPlaying covers the fade as well, and
 * isDisappearingSmoothly marks the fade alone. Every ending goes through StopDisappearing, which
 * also restores full opacity for the next start.
 */
#include "game/battle/ui/feedback/CameraCrack.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/ParticleSystem.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/feedback/OwnDamage.h"
#include "game/core/DT.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

float HealthShare(const VehicleController& vehicle) { return Ratio(vehicle.Armor(), vehicle.MaxArmor()); }

} // namespace

void CameraCrack::OnCreated() {
    particleSystem = Object().Get<ParticleSystem>();
    for (Renderer* renderer : Object().GetAllBelow<Renderer>(true)) {
        const Asset<Material> shared = renderer->SharedMaterial();
        // The shared material is only inspected; the renderer's own copy is requested just for a
        // match, so fading doesn't touch other users of the shared one.
        if (shared && shared->UsedShader().name.find(DISTORTION_SHADER_NAME) != std::string::npos) {
            materials.push_back(renderer->Material());
        }
    }
    if (materials.empty()) {
        DT::LogError("Initial values not found!");
    } else {
        // The first material's values serve as the full strength for all of them.
        initialDistortion = materials.front()->GetFloat(DISTORTION_PROPERTY_KEY);
        initialColor = materials.front()->GetColor(COLOR_PROPERTY_KEY);
    }
    Dispatcher::Subscribe(EventId::TankDamageApplied, On<&CameraCrack::OnTankDamageApplied>(this));
    Dispatcher::Subscribe(EventId::TankRespawned, On<&CameraCrack::OnTankRespawned>(this));
    Dispatcher::Subscribe(EventId::TankHealthChanged, On<&CameraCrack::OnTankHealthChanged>(this));
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&CameraCrack::OnMainTankAppeared>(this));
}

void CameraCrack::OnTankDamageApplied(EventId, const EventInfo* info) {
    const auto hit = OwnDamage::FromEvent(info);
    // The crack needs a share below 0.4: 399 of 1000 starts it, 400 doesn't.
    if (!hit || !IsRunning() || HealthShare(hit->victim) >= HEALTH_RATIO_THRESHOLD) return;
    // A hit during the fade brings the crack back at full strength; one while it plays normally
    // changes nothing.
    if (!isPlaying || isDisappearingSmoothly) Play();
}

void CameraCrack::OnTankHealthChanged(EventId, const EventInfo* info) {
    const VehicleController* myVehicle = BattleController::MyVehicle();
    if (!myVehicle || As<EventInfo_II>(info).int1 != BattleController::MyPlayerId()) return;
    // Without the test of isDisappearingSmoothly, each further health change would start another
    // fade. A share of exactly 0.4 doesn't start one.
    if (isPlaying && !isDisappearingSmoothly && HealthShare(*myVehicle) > HEALTH_RATIO_THRESHOLD) Start(Disappearing());
}

void CameraCrack::OnTankRespawned(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 == BattleController::MyPlayerId()) StopDisappearing();
}

void CameraCrack::OnMainTankAppeared() {
    if (HealthShare(*BattleController::MyVehicle()) >= HEALTH_RATIO_THRESHOLD) StopDisappearing();
}

void CameraCrack::Play() {
    // Must come before the flag is set, as it clears both flags; it also ends a running fade and
    // restores the opacity.
    StopDisappearing();
    isPlaying = true;
    particleSystem->Play();
}

Routine CameraCrack::Disappearing() {
    isDisappearingSmoothly = true;
    for (float progress = 1; progress > 0;) {
        SetOpacity(progress);
        // At a speed of 1 a frame of 0.02 s takes off 0.02, so the fade lasts about a second at
        // any frame rate.
        progress -= Time::Delta() * DISAPPEAING_SPEED;
        co_yield NextFrame;
    }
    // This stops the very routine it is called from, so it stays the last statement.
    StopDisappearing();
}

void CameraCrack::StopDisappearing() {
    StopRoutines();
    if (particleSystem) {
        particleSystem->Stop();
        particleSystem->Clear();
    }
    // Restored only after the particles are cleared, or a faded crack would flash up again.
    SetOpacity(1);
    isPlaying = isDisappearingSmoothly = false;
}

void CameraCrack::SetOpacity(float value) {
    for (const Asset<Material>& material : materials) {
        // A value of 1 gives the initial colour and distortion, 0 gives black and none, and 0.25 a
        // quarter of each.
        material->SetColor(COLOR_PROPERTY_KEY, Lerp(Colors::BLACK, initialColor, value));
        material->SetFloat(DISTORTION_PROPERTY_KEY, Lerp(0, initialDistortion, value));
    }
}

} // namespace game
