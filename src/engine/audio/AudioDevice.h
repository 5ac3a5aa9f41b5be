#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/LowPass.h"
#include "engine/math/Vectors.h"

namespace engine {

class AudioVoice;

/// One sound as the listener hears it now.
struct HeardSound {
    int id = 0; ///< the same as long as it goes on
    std::shared_ptr<AudioClip> clip;
    double time = 0; ///< at which it begins, for one that is new
    bool loops = false;
    float gain = 0;
    float pitch = 1;
    bool isPlaced = false; ///< comes from `direction`; otherwise from everywhere alike
    Vector3 direction{};   ///< from the listener: x to the right, y up, z ahead; length 1
    float spread = 0;      ///< degrees
    float cutoff = LowPass::HIGHEST;
};

/// The speakers, or memory in their place. The library's current context is made one of the calling thread only, so
/// several Apps may sound at a time.
class AudioDevice {
public:
    static constexpr int MEMORY_FREQUENCY = 44'100;

    /// Null when there is no sound card, or no sound server.
    static std::unique_ptr<AudioDevice> OpenSpeakers();
    static std::unique_ptr<AudioDevice> OpenMemory();
    ~AudioDevice();
    AudioDevice(const AudioDevice&) = delete;
    AudioDevice& operator=(const AudioDevice&) = delete;

    /// False once its plug was pulled or its sound server has ended: it stays silent for ever.
    bool IsConnected() const;
    /// Pulls the plug, for tests.
    void Disconnect() { isUnplugged = true; }
    /// All that is to be heard from now on.
    void Play(std::span<const HeardSound> sounds);
    void SetPaused(bool paused);
    /// What the speakers would play next, left and right in turn. Only of one in memory.
    std::vector<std::int16_t> Render(int frames);

private:
    struct Output; ///< the library's side
    explicit AudioDevice(std::unique_ptr<Output> output);

    std::unique_ptr<Output> output;
    std::map<int, std::unique_ptr<AudioVoice>> voices; ///< by the ids of their sounds
    bool isUnplugged = false;
};

} // namespace engine
