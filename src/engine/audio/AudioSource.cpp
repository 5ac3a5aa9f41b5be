/*
 * Keeps the sounds of one source and moves their times on by the seconds given to `Advance`,
 * without asking a device, so they end and loop even when unheard. The list holds at most one main
 * sound, begun by `Play`, with one-shots beside it. Each start takes a new id from `Audio` and is
 * noted there.
 */
#include "engine/audio/AudioSource.h"

#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/core/App.h"
#include "engine/math/Scalars.h"

namespace engine {

namespace {
constexpr double ROUNDING = 1e-6; ///< seconds: many short frames make up a length exactly
constexpr double LONGEST_START = 0.1;
} // namespace

void AudioSource::OnEnabled() {
    HomeApp().Use<Audio>().Add(*this);
    if (playOnAwake) Play();
}

void AudioSource::OnDisabled() {
    Stop();
    HomeApp().Use<Audio>().Remove(*this);
}

void AudioSource::Play() {
    std::erase_if(sounds, [](const Sound& sound) { return !sound.isOneShot; });
    Begin(clip, false);
}

void AudioSource::PlayOneShot(const Asset<AudioClip>& sound) { Begin(sound, true); }

void AudioSource::Begin(const Asset<AudioClip>& sound, bool isOneShot) {
    // A silent clip has length 0 and stops here, so `Advance` never takes a remainder by 0.
    if (!IsRunning() || !sound || sound->Length() <= 0) return;
    Audio& audio = HomeApp().Use<Audio>();
    sounds.push_back({audio.NextSound(), sound.Share(), 0, isOneShot});
    audio.NoteStart(*this, *sound);
}

const AudioSource::Sound* AudioSource::Main() const {
    // Once `clip` is changed the old sound no longer counts, even before `Advance` removes it.
    for (const Sound& sound : sounds) {
        if (!sound.isOneShot && sound.clip == clip.Share()) return &sound;
    }
    return nullptr;
}

bool AudioSource::IsPlaying() const {
    return Main() || std::any_of(sounds.begin(), sounds.end(), [](const Sound& sound) { return sound.isOneShot; });
}

float AudioSource::PlayingTime() const { return Main() ? static_cast<float>(Main()->time) : 0; }

void AudioSource::SetPlayingTime(float seconds) {
    for (Sound& sound : sounds) {
        if (sound.isOneShot) continue;
        // A voice seeks only when it is made, so a jump needs a new id to be heard.
        sound.id = HomeApp().Use<Audio>().NextSound();
        sound.isNew = true;
        sound.time = seconds > 0 ? std::min<double>(seconds, sound.clip->Length()) : 0;
    }
}

void AudioSource::Advance(double seconds) {
    std::erase_if(sounds, [&](Sound& sound) {
        if (!sound.isOneShot && sound.clip != clip.Share()) return true; // another clip was set
        // What begins in a frame that loads a battle would be over before it is heard.
        const double heard = std::exchange(sound.isNew, false) ? std::min(seconds, LONGEST_START) : seconds;
        // At pitch 1, a first frame of 3 seconds moves a new sound on by only 0.1.
        if (pitch > 0) sound.time += heard * pitch;
        if (sound.time < sound.clip->Length() - ROUNDING) return false;
        if (sound.isOneShot || !loop) return true;
        // The overshoot is kept: 2.05 seconds into a clip of 2 become 0.05.
        sound.time = std::fmod(sound.time, sound.clip->Length());
        return false;
    });
}

float AudioSource::GainAt(const Vector3& listener) const {
    const float distance = glm::distance(listener, Object().Position());
    // With distances 1 and 65, a listener at 33 is halfway and gets a fall of 0.5. At full volume
    // a blend of 1 then gives 0.5, and a blend of 0.5 gives 0.75.
    const float fall = distance >= maxDistance ? 0 : 1 - InverseLerp(minDistance, maxDistance, distance);
    const float gain = Clamp01(volume) * Lerp(1, fall, spatialBlend);
    return std::isfinite(gain) ? gain : 0;
}

} // namespace engine
