/*
 * Walks the chunks of a RIFF file to find its format and samples, then gives out 8 or 16 bit PCM
 * as 16 bit values. `OpenWav` sets the channels, frequency and frames after construction, and
 * `Seek` and `Read` depend on them. The reader holds only a view of the file's bytes. More than
 * two channels or a frequency of 0 pass here and are turned down by `AudioReader::Open`.
 */
#include "engine/audio/AudioReader.h"

namespace engine {
namespace {

constexpr int PCM = 1;
constexpr int EXTENSIBLE = 0xFFFE; ///< the same with more facts behind

// The lowest byte comes first, so the loop runs from the last: 0x44, 0xAC give 0xAC44, which is
// 44,100. The caller must make sure that `at + size` lies within the bytes.
std::uint32_t Number(std::string_view bytes, std::size_t at, int size) {
    std::uint32_t number = 0;
    for (int i = size; i-- > 0;) number = number << 8 | static_cast<std::uint8_t>(bytes[at + i]);
    return number;
}

class WavReader : public AudioReader {
public:
    WavReader(std::string_view samples, int bytesPerSample) : bytes(samples), bytesPerSample(bytesPerSample) {}

    void Seek(std::int64_t frame) override { next = std::clamp<std::int64_t>(frame, 0, frames); }

    std::int64_t Read(std::span<std::int16_t> samples) override {
        // At the end this is 0, which a voice takes as the sign to loop or stop.
        const std::int64_t count = std::min<std::int64_t>(std::ssize(samples) / channels, frames - next);
        for (std::int64_t i = 0; i < count * channels; ++i) samples[i] = Sample(next * channels + i);
        next += count;
        return count;
    }

private:
    std::int16_t Sample(std::int64_t place) const {
        const auto at = static_cast<std::size_t>(place * bytesPerSample);
        const std::uint32_t number = Number(bytes, at, bytesPerSample);
        // Eight bits are unsigned with silence at 128: 0 becomes -32,768 and 255 becomes 32,512.
        // For 16 bits the cast brings back the sign, so 0xFFFF is -1.
        return static_cast<std::int16_t>(bytesPerSample == 1 ? (static_cast<int>(number) - 128) * 256
                                                             : static_cast<int>(number));
    }

    std::string_view bytes;
    int bytesPerSample;
    std::int64_t next = 0;
};

} // namespace

std::unique_ptr<AudioReader> OpenWav(const std::string& file) {
    const std::string_view bytes(file);
    if (bytes.size() < 12 || !bytes.starts_with("RIFF") || bytes.substr(8, 4) != "WAVE") return nullptr;
    int channels = 0;
    int frequency = 0;
    int bits = 0;
    // Chunks: four letters, the length, the content, filled up to an even length.
    for (std::size_t at = 12; at + 8 <= bytes.size();) {
        const std::string_view name = bytes.substr(at, 4);
        // `substr` cuts a length that runs past the end, so a truncated file still plays what it
        // has.
        const std::string_view content = bytes.substr(at + 8, Number(bytes, at + 4, 4));
        if (name == "fmt " && content.size() >= 16) {
            const auto format = static_cast<int>(Number(content, 0, 2));
            if (format != PCM && format != EXTENSIBLE) return nullptr;
            channels = static_cast<int>(Number(content, 2, 2));
            frequency = static_cast<int>(std::min<std::uint32_t>(Number(content, 4, 4), INT32_MAX));
            bits = static_cast<int>(Number(content, 14, 2));
        }
        if (name == "data") {
            // Samples that come before their format are refused too, as `channels` is still 0.
            if (channels < 1 || (bits != 8 && bits != 16)) return nullptr;
            auto reader = std::make_unique<WavReader>(content, bits / 8);
            reader->channels = channels;
            reader->frequency = frequency;
            // An incomplete last frame is dropped: 10 bytes of 16 bit stereo make 2 frames.
            reader->frames = std::ssize(content) / (channels * (bits / 8));
            return reader;
        }
        // Content of 5 bytes moves on by 14: the head of 8, the content and one filler.
        at += 8 + content.size() + content.size() % 2;
    }
    return nullptr;
}

} // namespace engine
