#include "engine/audio/AudioVoice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>
#include <AL/efx.h>

#include <cmath>
#include <numbers>

#include "engine/math/Numbers.h"

namespace engine {

namespace {

/// How much of the high tones passes: those at 5,000 Hz, by which the library's filter is set.
float HighGain(float cutoff) {
    if (cutoff >= LowPass::HIGHEST) return 1;
    const float ratio = 5'000 / std::max(cutoff, 10.0f);
    return 1 / (1 + ratio * ratio);
}

/// The library takes the radius of a sound at distance 1 in place of the angle that it fills.
float RadiusOf(float spread) {
    const float angle = std::clamp(spread, 0.0f, 359.0f) * std::numbers::pi_v<float> / 180;
    constexpr float HALF = std::numbers::pi_v<float>;
    return angle <= HALF ? std::sin(angle / 2) : HALF / (2 * HALF - angle);
}

} // namespace

AudioVoice::AudioVoice(const HeardSound& sound)
    : clip(sound.clip), reader(clip->Open()), isMixed(reader->channels > 1 && sound.isPlaced) {
    reader->Seek(Floor<std::int64_t>(sound.time * reader->frequency));
    samples.resize(static_cast<std::size_t>(reader->frequency / PIECES_A_SECOND + 1) * reader->channels);
    alGenSources(1, &source);
    alGenFilters(1, &filter);
    alGenBuffers(static_cast<int>(buffers.size()), buffers.data());
    freeBuffers.assign(buffers.begin(), buffers.end());
    alFilteri(filter, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
    // The loudness is ours; only the direction is left to the library.
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(source, AL_ROLLOFF_FACTOR, 0);
}

AudioVoice::~AudioVoice() {
    alDeleteSources(1, &source); // lets go of the buffers
    alDeleteBuffers(static_cast<int>(buffers.size()), buffers.data());
    alDeleteFilters(1, &filter);
}

void AudioVoice::Update(const HeardSound& sound) {
    fadeStart.reset();
    Place(sound);
    Feed(sound);
}

bool AudioVoice::FadeOut() {
    if (!fadeStart) {
        alSourcef(source, AL_GAIN, 0); // the library glides there while it mixes the next moments
        fadeStart = Offset();
    }
    int state = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    return state != AL_PLAYING || Offset() - *fadeStart >= reader->frequency / 20;
}

/// Frames that were played of those in the queue.
int AudioVoice::Offset() const {
    int offset = 0;
    alGetSourcei(source, AL_SAMPLE_OFFSET, &offset);
    return offset;
}

void AudioVoice::Place(const HeardSound& sound) {
    alSourcef(source, AL_GAIN, sound.pitch > 0 ? sound.gain : 0);
    alSourcef(source, AL_PITCH, std::clamp(sound.pitch, 0.01f, 10.0f));
    const Vector3 place = sound.isPlaced ? sound.direction : Vector3();
    alSource3f(source, AL_POSITION, place.x, place.y, -place.z); // it looks along its negative z
    alSourcef(source, AL_SOURCE_RADIUS, sound.isPlaced ? RadiusOf(sound.spread) : 0);
    Muffle(HighGain(sound.cutoff));
}

/// In small steps: the library's filter clicks when it jumps.
void AudioVoice::Muffle(float gain) {
    constexpr float STEP = 0.1f;
    highGain = highGain ? std::clamp(gain, *highGain - STEP, *highGain + std::min(STEP, *highGain)) : gain;
    alFilterf(filter, AL_LOWPASS_GAINHF, *highGain);
    alSourcei(source, AL_DIRECT_FILTER, *highGain < 1 ? static_cast<int>(filter) : AL_FILTER_NULL);
}

void AudioVoice::Feed(const HeardSound& sound) {
    int played = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
    for (int i = 0; i < played; ++i) {
        unsigned buffer = 0;
        alSourceUnqueueBuffers(source, 1, &buffer);
        freeBuffers.push_back(buffer);
    }
    if (freeBuffers.size() == buffers.size()) { // it ran dry, and goes on after silence
        lastFrame = {};
        isTorn = true;
    }
    for (int left = played + MOST_AT_ONCE; left > 0 && !freeBuffers.empty(); --left) {
        if (!FillPiece(freeBuffers.back(), sound.loops)) break;
        alSourceQueueBuffers(source, 1, &freeBuffers.back());
        freeBuffers.pop_back();
    }
    int state = 0;
    int queued = 0;
    alGetSourcei(source, AL_SOURCE_STATE, &state);
    alGetSourcei(source, AL_BUFFERS_QUEUED, &queued);
    if (state != AL_PLAYING && queued > 0) alSourcePlay(source);
}

/// The two ends of a compressed loop never quite meet, and a sound may begin in its middle; the step would tick. It is
/// spread over 4 ms.
void AudioVoice::JoinToLastFrame(std::int64_t frames) {
    const std::int64_t length = std::min<std::int64_t>(frames, reader->frequency / 250);
    for (int channel = 0; channel < reader->channels; ++channel) {
        const int step = lastFrame[channel] - samples[channel];
        for (std::int64_t i = 0; i < length; ++i) {
            std::int16_t& sample = samples[i * reader->channels + channel];
            sample = static_cast<std::int16_t>(
                std::clamp<std::int64_t>(sample + step * (length - i) / length, INT16_MIN, INT16_MAX));
        }
    }
}

/// False at the end of the sound.
bool AudioVoice::FillPiece(unsigned buffer, bool loops) {
    std::int64_t frames = reader->Read(samples);
    if (frames == 0 && loops) {
        reader->Seek(0);
        frames = reader->Read(samples);
        isTorn = true;
    }
    if (frames == 0) return false;
    if (std::exchange(isTorn, false)) JoinToLastFrame(frames);
    std::copy_n(samples.begin() + (frames - 1) * reader->channels, reader->channels, lastFrame.begin());
    if (isMixed) {
        for (std::int64_t i = 0; i < frames; ++i)
            samples[i] = static_cast<std::int16_t>((samples[2 * i] + samples[2 * i + 1]) / 2);
    }
    const bool isStereo = reader->channels == 2 && !isMixed;
    alBufferData(buffer, isStereo ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<int>(frames * (isStereo ? 4 : 2)), reader->frequency);
    return true;
}

} // namespace engine
