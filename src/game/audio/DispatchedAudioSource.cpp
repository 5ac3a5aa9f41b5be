/*
 * Applies the sound volume and the graphics level once at the start, then again whenever one of
 * the subscribed events arrives.
 */
#include "game/audio/DispatchedAudioSource.h"

#include "engine/audio/AudioSource.h"
#include "game/audio/SoundVolumeEvents.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

void DispatchedAudioSource::OnCreated() {
    audioSource = Object().Get<AudioSource>();
    SubscribeToSoundVolume(On<&DispatchedAudioSource::SetVolume>(this));
    Dispatcher::Subscribe(EventId::QualityLevelChanged, On<&DispatchedAudioSource::CheckQuality>(this));
}

void DispatchedAudioSource::OnStarted() {
    SetVolume();
    CheckQuality();
}

void DispatchedAudioSource::SetVolume() {
    if (audioSource) audioSource->volume = Settings::SoundVolume();
}

void DispatchedAudioSource::CheckQuality() {
    // The whole object goes, not just its sound, and nothing here brings it back when the level
    // rises again.
    if (Settings::GraphicsLevel() < minQualityLevel) Destroy(Object());
}

} // namespace game
