/*
 * Opens a decoder once to learn a sound's length and channels, then keeps a copy of the still
 * encoded bytes. Each later `Open` starts a fresh decoder on that copy, so several voices can read
 * one clip at different places.
 */
#include "engine/audio/AudioClip.h"

#include "engine/audio/AudioReader.h"
#include "engine/core/Log.h"

namespace engine {

namespace {
constexpr int HIGHEST_FREQUENCY = 192'000;
}

std::unique_ptr<AudioReader> AudioReader::Open(const std::string& bytes) {
    std::unique_ptr<AudioReader> reader = OpenWav(bytes);
    if (!reader) reader = OpenVorbis(bytes);
    // Both formats are checked here, as their readers pass on what the header says. `ReadOrNone`
    // divides by the frequency, so 0 must not get through.
    const bool isUsual = reader && reader->channels >= 1 && reader->channels <= 2 && reader->frequency >= 1 &&
                         reader->frequency <= HIGHEST_FREQUENCY;
    return isUsual ? std::move(reader) : nullptr;
}

std::shared_ptr<AudioClip> AudioClip::ReadOrNone(const std::string& bytes) {
    const auto reader = AudioReader::Open(bytes);
    if (!reader) return nullptr;
    auto clip = std::make_shared<AudioClip>();
    clip->bytes = bytes;
    // 66,150 frames at 44,100 a second make 1.5 seconds.
    clip->length = static_cast<double>(reader->frames) / reader->frequency;
    clip->channels = reader->channels;
    return clip;
}

std::shared_ptr<AudioClip> AudioClip::Read(const std::string& bytes, const std::string& name) {
    std::shared_ptr<AudioClip> clip = ReadOrNone(bytes);
    if (!clip) {
        Log::Warning("Audio: can't read the sound \"{}\"", name);
        clip = std::make_shared<AudioClip>();
    }
    clip->name = name;
    return clip;
}

std::unique_ptr<AudioReader> AudioClip::Open() const { return AudioReader::Open(bytes); }

} // namespace engine
