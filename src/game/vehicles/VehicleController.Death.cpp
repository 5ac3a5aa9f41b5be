/*
 * Takes a destroyed vehicle out of the battle and announces who killed it. Explode is the centre:
 * it shows and sounds the blast, ends the availability and turns off the controls. An owned
 * vehicle then drops its effects and reloads its weapons for the next life, while a copy of
 * another client's ignores availability from the network for a second.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/math/Rotations.h"
#include "engine/render/Camera.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/core/events/Dispatcher.h"
#include "game/input/BattleDataRoot.h"
#include "game/weapons/guns/Weapon.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

void VehicleController::CallDeathEvent(int attackerId, ShellType shellType) {
    Dispatcher::Send(EventId::TankKilled, EventInfo_III(PlayerId(), attackerId, static_cast<int>(shellType)),
                     Dispatcher::EventTargetType::ToAll);
}

void VehicleController::OnTankKilledForMain(EventId, const EventInfo* info) {
    if (!IsMain() || As<EventInfo_III>(info).int1 != PlayerId()) return;
    Dispatcher::Send(EventId::ZoomStateChanged, EventInfo_B(false));
    ResetGunsight();
}

void VehicleController::OnVehiceExploded(EventId, const EventInfo* info) {
    if (IsNamedBy(info)) Explode();
}

/// Nobody sends this event. A vehicle ends with `Explode`, below.
void VehicleController::OnVehicleTakeDeadlyDamage(EventId, const EventInfo* info) {
    if (IsNamedBy(info)) VehicleTakeDeadlyDamage();
}

void VehicleController::VehicleTakeDeadlyDamage() {
    GlobalControlSystemIsOn = false;
    PlayDeathAnimation();
}

void VehicleController::Explode() {
    // A vehicle that is already out isn't blown up again, so a repeated event plays no second
    // blast.
    if (!isAvailable) return;
    // PlayExplosionEffect turns the effect towards the main camera and would have nothing to face
    // without one.
    if (Camera::Main()) {
        PlayExplosionEffect();
        PlayExplosionSound();
    }
    SetIsAvailable(false);
    if (IsMain()) BattleDataRoot::AutoWalk().SetActiveState(false);
    GlobalControlSystemIsOn = false;
    if (!IsMine()) {
        StartTask(LockAvailability());
        return;
    }
    CancelAllEffects();
    for (const auto& [type, weapon] : weapons) weapon->InstantReload();
}

/// States from before the death are still on their way, and would bring the copy back.
Task<> VehicleController::LockAvailability() {
    // MoveClone leaves the availability alone while this is set.
    isLockedAvailability = true;
    co_yield RealSeconds(1);
    isLockedAvailability = false;
}

void VehicleController::PlayExplosionEffect() {
    const Vector3 position = Object().Position();
    const Vector3 toCamera = Normalized(Camera::Main()->Object().Position() - position);
    EffectPoolDispatcher::GetFromPool(explosionTemplate, position, LookRotation(toCamera));
}

void VehicleController::PlayExplosionSound() {
    // The player hears his own end at the battle camera; the explosions of others sound where they
    // happen.
    SceneObject& at = IsMain() && BattleCamera::HasInstance() ? BattleCamera::Instance()->Object() : Object();
    AudioDispatcher::PlayClipAtPosition(explosionSound, at.Position(), &at);
}

} // namespace game
