#pragma once
#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioReader.h"

namespace engine {

/// One sound on its way to the device, decoded a few moments ahead. All calls need the device's context.
class AudioVoice {
public:
    explicit AudioVoice(const HeardSound& sound);
    ~AudioVoice();
    AudioVoice(const AudioVoice&) = delete;
    AudioVoice& operator=(const AudioVoice&) = delete;

    void Update(const HeardSound& sound);
    /// A sudden end would click. To be called until it returns true: then the voice is silent.
    bool FadeOut();

private:
    static constexpr int PIECES_A_SECOND = 10;
    static constexpr int MOST_AT_ONCE = 3; ///< pieces that one frame decodes on top of those that were played

    void Place(const HeardSound& sound);
    void Muffle(float gain);
    void Feed(const HeardSound& sound);
    bool FillPiece(unsigned buffer, bool loops);
    void JoinToLastFrame(std::int64_t frames);
    int Offset() const;

    std::shared_ptr<AudioClip> clip;
    std::unique_ptr<AudioReader> reader;
    bool isMixed; ///< to one channel: the library gives a place only to those
    std::vector<std::int16_t> samples;
    std::array<int, 2> lastFrame{}; ///< that was read; silence at first
    bool isTorn = true;             ///< the next frame does not follow the last one
    std::optional<int> fadeStart;   ///< an `Offset`
    std::optional<float> highGain;  ///< of the filter, as it is now
    unsigned source = 0;
    unsigned filter = 0;
    std::array<unsigned, 30> buffers{}; ///< three seconds: a frame that loads a battle takes one on a slow device
    std::vector<unsigned> freeBuffers;
};

} // namespace engine
