/*
 * Owns an OpenAL device with its context and turns the list of sounds heard now into voices that
 * play them. `Play` needs the full list at every call: a new id gets a voice, a known one is
 * updated, and a voice whose id is absent fades out over later calls before it is dropped.
 * Speakers and memory differ in how the device is opened and in the attributes of its context.
 */
#include "engine/audio/AudioDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>
#include <alsa/asoundlib.h>

#include <cstdlib>

#include "engine/audio/AudioVoice.h"

namespace engine {

namespace {

// Makes the context current for this thread until the end of the block. Scopes must not nest, as
// the inner one leaves none set.
class ContextScope {
public:
    explicit ContextScope(ALCcontext* context) { alcSetThreadContext(context); }
    ~ContextScope() { alcSetThreadContext(nullptr); }
    ContextScope(const ContextScope&) = delete;
    ContextScope& operator=(const ContextScope&) = delete;
};

void SayNothing(const char* /*file*/, int /*line*/, const char* /*function*/, int /*error*/, const char* /*format*/,
                ...) {}

/// Each time they find no card, the library and the one below it would write ten lines to the terminal.
void QuietenLibraries() {
    constexpr int KEEPS_OTHER = 0; // a developer may have set it
    setenv("ALSOFT_LOGLEVEL", "0", KEEPS_OTHER);
    snd_lib_error_set_handler(&SayNothing);
}

} // namespace

struct AudioDevice::Output {
    Output(ALCdevice* device, const int* attributes) : device(device), context(alcCreateContext(device, attributes)) {}
    ~Output() {
        // OpenAL wants the contexts of a device gone before it is closed.
        alcDestroyContext(context);
        alcCloseDevice(device);
    }
    Output(const Output&) = delete;
    Output& operator=(const Output&) = delete;

    ALCdevice* device;
    ALCcontext* context;
};

AudioDevice::AudioDevice(std::unique_ptr<Output> output) : output(std::move(output)) {}

std::unique_ptr<AudioDevice> AudioDevice::OpenSpeakers() {
    QuietenLibraries();
    ALCdevice* device = alcOpenDevice(nullptr);
    return device ? std::unique_ptr<AudioDevice>(new AudioDevice(std::make_unique<Output>(device, nullptr))) : nullptr;
}

std::unique_ptr<AudioDevice> AudioDevice::OpenMemory() {
    // `Render` counts on stereo and 16 bits for the size of its buffer.
    constexpr int ATTRIBUTES[] = {ALC_FORMAT_CHANNELS_SOFT,
                                  ALC_STEREO_SOFT,
                                  ALC_FORMAT_TYPE_SOFT,
                                  ALC_SHORT_SOFT,
                                  ALC_FREQUENCY,
                                  MEMORY_FREQUENCY,
                                  ALC_HRTF_SOFT,
                                  ALC_FALSE,
                                  0};
    ALCdevice* device = alcLoopbackOpenDeviceSOFT(nullptr);
    return device ? std::unique_ptr<AudioDevice>(new AudioDevice(std::make_unique<Output>(device, ATTRIBUTES)))
                  : nullptr;
}

AudioDevice::~AudioDevice() {
    const ContextScope scope(output->context);
    // Voices delete OpenAL objects and need the context for it. Left to the destruction of the
    // members, that would happen after the scope has ended.
    voices.clear();
}

bool AudioDevice::IsConnected() const {
    int isConnected = 0;
    alcGetIntegerv(output->device, ALC_CONNECTED, 1, &isConnected);
    return isConnected && !isUnplugged;
}

void AudioDevice::Play(std::span<const HeardSound> sounds) {
    const ContextScope scope(output->context);
    // `FadeOut` begins a fade, so it must be asked only after the search has found no such id.
    std::erase_if(voices, [&](const auto& voice) {
        return std::ranges::find(sounds, voice.first, &HeardSound::id) == sounds.end() && voice.second->FadeOut();
    });
    for (const HeardSound& sound : sounds) {
        // A new id gets a null entry here, filled by the next line. A sound that returns during
        // its fade keeps its voice, and `Update` ends the fade.
        std::unique_ptr<AudioVoice>& voice = voices[sound.id];
        if (!voice) voice = std::make_unique<AudioVoice>(sound);
        voice->Update(sound);
    }
}

void AudioDevice::SetPaused(bool paused) {
    if (paused) {
        alcDevicePauseSOFT(output->device);
    } else {
        alcDeviceResumeSOFT(output->device);
    }
}

std::vector<std::int16_t> AudioDevice::Render(int frames) {
    // Two values for each frame: 441 frames, or 10 ms, take 882.
    std::vector<std::int16_t> samples(static_cast<std::size_t>(frames) * 2);
    alcRenderSamplesSOFT(output->device, samples.data(), frames);
    return samples;
}

} // namespace engine
