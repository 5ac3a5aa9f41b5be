/*
 * Creates audio sources on the vehicle's object and wraps each one with its own volume and fades.
 * The wrappers are kept in one list, so all can be stopped or rescaled together. Fades are
 * routines that move the volume a little each frame and watch each other through the starting,
 * stopping and resuming flags.
 */
#include "game/audio/vehicles/SoundControllerBase.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "game/audio/AudioDispatcher.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;
using AudioWrapper = SoundControllerBase::AudioWrapper;

SoundControllerBase::Audio SoundControllerBase::SetAudioSource(const Clip& sound, bool loop, float selfVolume) {
    AudioSource& source = Object().Add<AudioSource>();
    source.clip = sound;
    source.loop = loop;
    source.maxDistance = AudioDispatcher::MaxDistance();
    source.spread = 179;
    source.spatialBlend = 1;
    return audioWrappers.emplace_back(std::make_shared<AudioWrapper>(source, selfVolume));
}

void SoundControllerBase::StopAudioSources() {
    for (const Audio& audio : audioWrappers) audio->Stop();
}

void SoundControllerBase::UpdateVolumes() {
    for (const Audio& audio : audioWrappers) audio->UpdateVolume();
}

// --- One source

AudioWrapper::AudioWrapper(AudioSource& audioSource, float maxVolume)
    : source(&audioSource), initialSelfVolume(maxVolume) {
    SetVolume(maxVolume);
}

void AudioWrapper::SetVolume(float volume) {
    selfVolume = volume;
    // The own volume is kept unclamped: 1.2 gives 0.6 at a player's volume of 0.5, but is cut to 1
    // at full volume.
    source->volume = Clamp01(Settings::SoundVolume() * volume);
}

float AudioWrapper::Pitch() const { return source->pitch; }
void AudioWrapper::SetPitch(float pitch) { source->pitch = pitch; }
bool AudioWrapper::IsPlaying() const { return source->IsPlaying(); }
void AudioWrapper::Play() { source->Play(); }
void AudioWrapper::Stop() { source->Stop(); }

void AudioWrapper::PlayUnlessPlaying() {
    if (!IsPlaying()) Play();
}

void AudioWrapper::Play(float fadingSpeed) {
    if (source) source->Start(Starting(fadingSpeed));
}

void AudioWrapper::Stop(float fadingSpeed) {
    if (source) source->Start(Stopping(fadingSpeed));
}

void AudioWrapper::Resume(float fadingSpeed) {
    // Set before the routine starts, so that it does not play the clip from the beginning and a
    // running fade-out gives way.
    isResuming = true;
    Play(fadingSpeed);
}

void AudioWrapper::ResumeIfStopping() {
    if (isStopping) Resume(RESUMING_SPEED);
}

Routine AudioWrapper::Starting(float fadingSpeed) {
    isStarting = true;
    SetVolume(0);
    if (!isResuming) Play();
    // The target is clamped, so a source with 1.2 climbs to 1; at a speed of 5 that takes about
    // 0.2 seconds.
    while (selfVolume < Clamp01(initialSelfVolume) && (!isStopping || isResuming)) {
        SetVolume(selfVolume + fadingSpeed * Time::Delta());
        co_yield NextFrame;
    }
    isStarting = isResuming = false;
}

Routine AudioWrapper::Stopping(float fadingSpeed) {
    isStopping = true;
    while (selfVolume > 0 && !isStarting && !isResuming) {
        SetVolume(selfVolume - fadingSpeed * Time::Delta());
        co_yield NextFrame;
    }
    // A fade-out that gave way to a fade-in still has volume left and must not stop the source.
    if (selfVolume <= 0) {
        Stop();
        // Restored in silence, so that a later plain Play is heard at its usual volume.
        SetVolume(initialSelfVolume);
    }
    isStopping = false;
}

} // namespace game
