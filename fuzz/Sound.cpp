#include <cstdlib>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioReader.h"

/// The input is a sound file. It is heard from its start, then from its middle.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    const auto clip = engine::AudioClip::ReadOrNone(std::string(reinterpret_cast<const char*>(bytes), size));
    if (!clip) return 0;
    const auto reader = clip->Open();
    std::vector<std::int16_t> samples(4096);
    for (const std::int64_t start : {std::int64_t{0}, reader->frames / 2}) {
        reader->Seek(start);
        for (int i = 0; i < 20; ++i) {
            const std::int64_t frames = reader->Read(samples);
            if (frames < 0 || frames * reader->channels > std::ssize(samples)) std::abort();
        }
    }
    return 0;
}
