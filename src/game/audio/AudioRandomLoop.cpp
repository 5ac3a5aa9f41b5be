/*
 * A routine waits until the source is silent, pauses and starts the next random clip, while the
 * volume follows the settings events.
 */
#include "game/audio/AudioRandomLoop.h"

#include "engine/audio/AudioSource.h"
#include "game/audio/SoundVolumeEvents.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

void AudioRandomLoop::OnCreated() {
    audioSource = &Object().GetOrAdd<AudioSource>();
    SetVolume();
    SubscribeToSoundVolume(On<&AudioRandomLoop::SetVolume>(this));
}

void AudioRandomLoop::OnStarted() {
    SetVolume(); // the settings may have been created after it
    audioSource->spatialBlend = spatialBlend;
    Start(Playing());
}

void AudioRandomLoop::SetVolume() { audioSource->volume = Settings::SoundVolume(); }

Routine AudioRandomLoop::Playing() {
    // With `loop` set the body runs once: `Play` hands the flag to the source, which then repeats
    // that clip by itself.
    do {
        co_yield NextFrame;
        while (audioSource->IsPlaying()) co_yield NextFrame;
        const float delay = Random::Range(minDelay, maxDelay);
        co_yield Seconds(delay);
        Play();
    } while (!loop);
}

void AudioRandomLoop::Play() {
    // Without clips nothing starts, but with `loop` off the routine keeps coming back, so clips
    // added later are still played.
    if (clips.empty()) return;
    audioSource->clip = CollectionExtensions::GetRandomItem(clips);
    audioSource->pitch = Random::Range(minPitch, maxPitch);
    audioSource->loop = loop;
    audioSource->Play();
}

} // namespace game
