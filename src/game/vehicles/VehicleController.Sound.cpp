/*
 * Runs the looping engine and turret sounds of the player's own vehicle and plays its reload
 * sound. The spawn creates the loops silent, ApplyAvailability starts and stops the engine, and
 * engine noise then shapes its pitch and volume. Turret sound is driven by events:
 * UpdateTurretSound compares the angle with the previous one and announces starts and stops, and
 * the handlers switch the loop if the event names this vehicle.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/audio/AudioSource.h"
#include "engine/math/Scalars.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/audio/vehicles/SoundControllerBase.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

namespace {

constexpr float IDLE_ENGINE_VOLUME = SoundControllerBase::DYNAMIC_ENGINE_VOLUME_MIN;
constexpr float TURRET_VOLUME = SoundControllerBase::TURRET_ROTATION_VOLUME;
constexpr float TURRET_SOUND_DISTANCE = 25;

// In these products sound controllers of their own do the work.
constexpr bool HAS_OWN_LOOPS = !GameFacts::IsGame(Game::Lumisk | Game::Gathmor);
// Narrower than HAS_OWN_LOOPS: in one product the turret loop is created, but these events do not
// switch it.
constexpr bool SWITCHES_TURRET_LOOP = !GameFacts::IsGame(Game::Polvrek | Game::Lumisk | Game::Gathmor);

// Sets the source up without starting it. The scene object owns the source; the caller gets a
// plain pointer.
AudioSource* AddLoop(SceneObject& object, const Asset<AudioClip>& clip, float volume, float maxDistance) {
    AudioSource& source = object.Add<AudioSource>();
    source.clip = clip;
    source.loop = true;
    source.spatialBlend = 1;
    source.maxDistance = maxDistance;
    source.volume = Settings::SoundVolume() * volume;
    return &source;
}

} // namespace

// Must run before the vehicle becomes available, since that change is what starts the engine loop.
void VehicleController::SetEngineAudio() {
    if (HAS_OWN_LOOPS && IsMain())
        engineAudio = AddLoop(Object(), engineSound, IDLE_ENGINE_VOLUME, DEFAULT_SOUND_DISTANCE);
}

void VehicleController::SetTurretAudio() {
    if (HAS_OWN_LOOPS && IsMain() && turretRotationSound) {
        turretAudio = AddLoop(Object(), turretRotationSound, TURRET_VOLUME, TURRET_SOUND_DISTANCE);
    }
}

void VehicleController::SetEngineNoise(float t) {
    if (IsBot() || !engineAudio) return;
    engineAudio->pitch =
        Lerp(SoundControllerBase::DYNAMIC_ENGINE_PITCH_MIN, SoundControllerBase::DYNAMIC_ENGINE_PITCH_MAX, t);
    // The player's setting scales the whole range: with a setting of 0.5, t = 1 gives 0.5 and t =
    // 0 gives half the idle volume.
    engineAudio->volume = Settings::SoundVolume() * Lerp(IDLE_ENGINE_VOLUME, 1, t);
}

void VehicleController::OnBattleSettingsSubmited() {
    // The turret loop keeps a fixed volume, so a new setting must be applied here; the engine
    // takes it up at the next SetEngineNoise.
    if (HAS_OWN_LOOPS && IsMain() && turretAudio) turretAudio->volume = Settings::SoundVolume() * TURRET_VOLUME;
}

void VehicleController::UpdateTurretSound() {
    const float rotation = GetCurrentTurretRotation();
    // The exchange stores the new angle while handing back the old one, so each call compares with
    // the call before.
    const bool isIdle = std::abs(rotation - std::exchange(lastTurretLocalRotation, rotation)) < 0.000001f;
    // Only a change of state is announced. Angles 0, 0.5, 0.5 after an idle state give one start
    // at the second call and one stop at the third.
    if (std::exchange(isTurretIdleFrameBefore, isIdle) == isIdle) return;
    Dispatcher::Send(isIdle ? EventId::StopTurretRotation : EventId::StartTurretRotation, EventInfo_I(PlayerId()));
}

void VehicleController::OnStartTurretRotation(EventId, const EventInfo* info) {
    if (SWITCHES_TURRET_LOOP && turretAudio && IsNamedBy(info) && !turretAudio->IsPlaying()) turretAudio->Play();
}

void VehicleController::OnStopTurretRotation(EventId, const EventInfo* info) {
    if (SWITCHES_TURRET_LOOP && turretAudio && IsNamedBy(info)) turretAudio->Stop();
}

void VehicleController::PlayWeaponReloadSound(UsualWeaponTypes reloadedWeaponType) const {
    if (!IsMain() || !weaponReloadSoundsLibrary || !BattleCamera::HasInstance()) return;
    AudioDispatcher::PlayClipAtPosition(
        weaponReloadSoundsLibrary->GetClipForPlayingByUsualWeaponType(reloadedWeaponType),
        BattleCamera::Instance()->Object().Position());
}

} // namespace game
