#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace engine {

/// Decodes a sound file that lies in memory, piece by piece.
class AudioReader {
public:
    virtual ~AudioReader() = default;

    /// Null when the bytes are neither WAV (8 or 16 bits) nor Ogg Vorbis with one or two channels. They must outlive
    /// the reader.
    static std::unique_ptr<AudioReader> Open(const std::string& bytes);

    int channels = 0;
    int frequency = 0;       ///< frames a second
    std::int64_t frames = 0; ///< one value for each channel

    virtual void Seek(std::int64_t frame) = 0;
    /// Fills whole frames and returns how many; fewer only at the end or a damaged place.
    virtual std::int64_t Read(std::span<std::int16_t> samples) = 0;
};

std::unique_ptr<AudioReader> OpenWav(const std::string& bytes);
std::unique_ptr<AudioReader> OpenVorbis(const std::string& bytes);

} // namespace engine
