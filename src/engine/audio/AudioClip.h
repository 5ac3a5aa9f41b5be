#pragma once
#include <memory>
#include <string>

namespace engine {

class AudioReader;

/// A sound. It keeps its file's bytes and is decoded only while somebody hears it.
class AudioClip {
public:
    /// Of a WAV or Ogg Vorbis file. Anything else gives a silent clip of length 0, with one log line.
    static std::shared_ptr<AudioClip> Read(const std::string& bytes, const std::string& name = {});
    /// The same, but none instead of the silent one.
    static std::shared_ptr<AudioClip> ReadOrNone(const std::string& bytes);

    std::string name;

    double Length() const { return length; } ///< seconds
    int Channels() const { return channels; }
    /// Null for a clip that could not be read. The clip must outlive it.
    std::unique_ptr<AudioReader> Open() const;

private:
    std::string bytes;
    double length = 0;
    int channels = 0;
};

} // namespace engine
