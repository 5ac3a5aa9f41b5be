/*
 * Ties the sounds of one tank to events on the bus. ListenTo has to run first, because the
 * handlers read the tank it stores. The looped sources are made later, when the tank joins the
 * battle, and Sounds turns away events that come before that or belong to another player.
 */
#include "game/audio/vehicles/TankSoundController.h"

#include "game/audio/AudioDispatcher.h"
#include "game/audio/SoundVolumeEvents.h"
#include "game/vehicles/ground/ShellTankController.h"

namespace game {

using namespace engine;

void TankSoundController::ListenTo(ShellTankController& vehicle) {
    using Self = TankSoundController;
    tank = &vehicle;
    bus.Add(EventId::TankJoinedBattle, On<&Self::OnTankJoinedBattle>(this));
    bus.Add(EventId::WeaponReloaded, On<&Self::OnWeaponReloaded>(this));
    bus.Add(EventId::StartTurretRotation, On<&Self::OnTurretRotation>(this));
    bus.Add(EventId::StopTurretRotation, On<&Self::OnTurretRotation>(this));
    bus.Add(EventId::TankKilled, On<&Self::OnTankKilled>(this));
    for (const EventId id : SOUND_VOLUME_EVENTS) bus.Add(id, On<&Self::OnSoundVolumeChanged>(this));
}

void TankSoundController::SetAudioSources() {
    turretAudio = SetAudioSource(tank->turretRotationSound, true, TURRET_VOLUME);
}

bool TankSoundController::Sounds(int playerId) const { return IsAudioSourcesSet() && playerId == tank->PlayerId(); }

void TankSoundController::OnTankJoinedBattle(EventId, const EventInfo* info) {
    // A repeated join event must not make a second set of sources. The call is virtual, so a
    // derived class can add its own.
    if (!IsAudioSourcesSet() && tank->data && As<EventInfo_I>(info).int1 == tank->PlayerId()) SetAudioSources();
}

void TankSoundController::OnWeaponReloaded(EventId, const EventInfo* info) {
    // This event carries a shell type where the others carry a player id, so IsMain is what keeps
    // other tanks quiet.
    if (!tank->IsMain() ||
        static_cast<GunShellInfo::ShellType>(As<EventInfo_I>(info).int1) != GunShellInfo::ShellType::Usual)
        return;
    AudioDispatcher::PlayClipAtPosition(tank->reloadingSound, Object().Position(), RELOADING_VOLUME);
}

void TankSoundController::OnTurretRotation(EventId id, const EventInfo* info) {
    if (!Sounds(As<EventInfo_I>(info).int1)) return;
    // Sounds has already made sure that turretAudio isn't null.
    id == EventId::StartTurretRotation ? turretAudio->PlayUnlessPlaying() : turretAudio->Stop();
}

void TankSoundController::OnTankKilled(EventId, const EventInfo* info) {
    if (Sounds(As<EventInfo_III>(info).int1)) Silence();
}

void TankSoundController::OnSoundVolumeChanged() {
    if (tank->IsMain()) UpdateVolumes();
}

} // namespace game
