/*
 * Drives two looped sources for the player's own ship, engine and hull friction, and plays single
 * knocks through AudioDispatcher. The sources are made when the ship joins the battle; until then
 * the other handlers find null pointers and do nothing. Each frame tunes the engine, contacts
 * switch the friction, and battle events stop, fade or restart the sound.
 */
#include "game/audio/vehicles/SoundControllerSpaceship.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Contact.h"
#include "game/audio/AudioDispatcher.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/vehicles/flight/SpaceshipController.h"

namespace game {

using namespace engine;

void SoundControllerSpaceship::OnCreated() {
    using Self = SoundControllerSpaceship;
    spaceshipController = Object().Get<SpaceshipController>();
    bus.Add(EventId::TankJoinedBattle, On<&Self::OnTankJoinedBattle>(this));
    bus.Add(EventId::TankKilled, On<&Self::OnTankKilled>(this));
    bus.Add(EventId::TankRespawned, On<&Self::OnTankRespawned>(this));
    bus.Add(EventId::TankAvailabilityChanged, On<&Self::OnTankAvailabilityChanged>(this));
    // The sources hold a volume already multiplied by the player's setting, so it has to be worked
    // out again.
    bus.Add(EventId::SettingsSubmited, On<&Self::UpdateVolumes>(this));
}

void SoundControllerSpaceship::SetAudioSources() {
    const SpaceshipController& ship = *spaceshipController;
    // The friction clip is drawn once and kept; the source stays quiet until the first hard
    // contact.
    frictionAudio = SetAudioSource(CollectionExtensions::GetRandomItemOrDefault(ship.frictionSounds), true, 1);
    engineAudio = SetAudioSource(ship.engineSound, true, ENGINE_VOLUME);
    engineAudio->Play();
}

void SoundControllerSpaceship::OnFrame() {
    const SpaceshipController& ship = *spaceshipController;
    // While the ship is unavailable the volume is left alone, or this would undo the fade-out on
    // every frame.
    if (!engineAudio || !ship.IsAvailable()) return;
    engineAudio->SetPitch(Lerp(ship.minEnginePitch, ship.maxEnginePitch, ship.AccelerationProgress()));
    engineAudio->SetVolume(Lerp(ship.minEngineVolume, ship.maxEngineVolume, ship.AccelerationProgress()));
}

// --- Contacts

void SoundControllerSpaceship::OnContactBegan(const Contact& contact) {
    // A relative speed of exactly 6 still counts as a hit.
    if (!frictionAudio || glm::length(contact.relativeVelocity) < COLLISION_SENSITIVITY) return;
    lastCollisionEnterTime = Time::Now();
    const SpaceshipController& ship = *spaceshipController;
    const bool isShip = MiscTools::CheckIfLayerInMask(ship.OthersLayerMask(), contact.object.Layer());
    PlayImpact(isShip ? ship.shipCollisionSounds : ship.defaultCollisionEnterSounds);
    frictionAudio->PlayUnlessPlaying();
}

void SoundControllerSpaceship::OnContactEnded(const Contact&) {
    if (!frictionAudio) return;
    // A hit at 3.0 s that ends at 3.3 s has no exit sound; one that ends at 3.6 s has.
    if (Time::Now() - lastCollisionEnterTime > MIN_COLLISION_EXIT_SOUND_GAP)
        PlayImpact(spaceshipController->defaultCollisionExitSounds);
    frictionAudio->Stop();
}

void SoundControllerSpaceship::PlayImpact(const std::vector<Clip>& clips) const {
    const Clip clip = CollectionExtensions::GetRandomItemOrDefault(clips);
    // A clip that is already playing is not laid over itself when contacts follow closely.
    if (clip && !AudioDispatcher::IsPlaying(clip)) AudioDispatcher::PlayClipAtPosition(clip, Object().Position());
}

// --- Life and death

bool SoundControllerSpaceship::Sounds(int playerId) const {
    return engineAudio && playerId == spaceshipController->PlayerId();
}

void SoundControllerSpaceship::OnTankJoinedBattle(EventId, const EventInfo* info) {
    const SpaceshipController& ship = *spaceshipController;
    // The test for an existing engine source keeps a repeated event from adding a second pair.
    if (!engineAudio && ship.IsMain() && As<EventInfo_I>(info).int1 == ship.PlayerId()) SetAudioSources();
}

void SoundControllerSpaceship::OnTankKilled(EventId, const EventInfo* info) {
    if (Sounds(As<EventInfo_III>(info).int1)) StopAudioSources();
}

void SoundControllerSpaceship::OnTankRespawned(EventId, const EventInfo* info) {
    // Only the engine comes back here; friction waits for the next contact.
    if (Sounds(As<EventInfo_I>(info).int1)) engineAudio->PlayUnlessPlaying();
}

void SoundControllerSpaceship::OnTankAvailabilityChanged(EventId, const EventInfo* info) {
    const auto& change = As<EventInfo_II>(info);
    // Only a change whose second number is 0 starts the fade.
    if (!Sounds(change.int1) || change.int2 != 0) return;
    for (const Audio& audio : audioWrappers) {
        // At a speed of 1, friction at full volume takes a second to fall silent.
        if (audio->IsPlaying()) audio->Stop(1);
    }
}

} // namespace game
