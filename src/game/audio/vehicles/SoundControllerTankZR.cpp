/*
 * Moves the engine's pitch towards a target set by speed and throttle, and plays a clip when the
 * super weapon of the main tank has reloaded. OnCreated must hand the tank to ListenTo, because
 * the base's handlers and Sounds read it. Until the base has made its sources, OnFrame does
 * nothing. A death stops the base's sources and the engine sound, and a respawn starts the engine
 * sound again.
 */
#include "game/audio/vehicles/SoundControllerTankZR.h"

#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/vehicles/EngineSound.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/ground/TankControllerZR.h"
#include "game/weapons/consumables/BattleConsumable.h"

namespace game {

using namespace engine;

void SoundControllerTankZR::OnCreated() {
    tankController = Object().Get<TankControllerZR>();
    engineSound = Object().Get<EngineSound>();
    ListenTo(*tankController);
    bus.Add(EventId::TankRespawned, On<&SoundControllerTankZR::OnTankRespawned>(this));
}

void SoundControllerTankZR::OnFrame() {
    if (!IsAudioSourcesSet()) return;
    // The step is per frame, not per second. With the default values and no throttle, the target
    // is 0.378 at a standstill and 1.323 at top speed, so that climb takes eight frames of at most
    // 0.12.
    engineSound->SetPitch(MoveTowards(engineSound->Pitch(), TargetPitch(), rateOfPitchChange));
    if (!CheckSuperWeaponReloading()) return;
    AudioDispatcher::PlayClipAtPosition(SuperWeaponReloadingSound(), Object().Position(), RELOADING_SUPERWEAPON_VOLUME);
}

float SoundControllerTankZR::TargetPitch() const {
    const float carSpeedQ = std::abs(Ratio(tankController->speedKmH, tankController->MaxSpeed()));
    // The controls of another player's copy would be those of this device.
    const float verticalInput = tankController->IsMine() ? tankController->YAxisControl() : 0;
    if (verticalInput == 0) return idlePitch * Lerp(0.4f, 1.4f, carSpeedQ) * 1.35f;
    return enginePitch(carSpeedQ) * (verticalInput > 0 ? fullAccelPitch : fullReversePitch);
}

SoundControllerBase::Clip SoundControllerTankZR::SuperWeaponReloadingSound() const {
    if (!tankController->SuperWeaponInfo) return {};
    switch (tankController->SuperWeaponInfo->SuperWeaponType()) {
        case SuperWeaponType::MachineGun: return tankController->machinegunReloadingSound;
        case SuperWeaponType::AGS: return tankController->agsReloadingSound;
        case SuperWeaponType::ATGW: return tankController->atgwReloadingSound;
        default: return {};
    }
}

bool SoundControllerTankZR::CheckSuperWeaponReloading() const {
    BattleConsumable* weapon = tankController->IsMain() ? tankController->SuperWeaponBC() : nullptr;
    // A weapon without a clip gives false here, so OnFrame isn't left with an empty clip to play.
    return weapon && weapon->Reloaded() && SuperWeaponReloadingSound();
}

void SoundControllerTankZR::Silence() {
    StopAudioSources();
    engineSound->Stop();
}

void SoundControllerTankZR::OnTankRespawned(EventId, const EventInfo* info) {
    if (Sounds(As<EventInfo_I>(info).int1)) engineSound->Play();
}

} // namespace game
