/*
 * Decodes Ogg Vorbis from a string in memory by giving vorbisfile callbacks that read, seek and
 * tell within it. The constructor opens the stream and fills in the format. If that fails, or the
 * file holds several streams, `channels` stays 0 and `AudioReader::Open` turns the reader down, so
 * `Seek` and `Read` are only for a reader that passed there.
 */
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <cstring>

#include "engine/audio/AudioReader.h"

namespace engine {
namespace {

class VorbisReader : public AudioReader {
public:
    explicit VorbisReader(const std::string& bytes) : bytes(bytes) {
        // The null stands for the close callback: the bytes belong to the caller, and there is
        // nothing to close.
        const ov_callbacks memory{&ReadBytes, &SeekBytes, nullptr, &TellBytes};
        isOpen = ov_open_callbacks(this, &file, nullptr, 0, memory) == 0;
        // A file of several streams may change its channels on the way.
        if (!isOpen || ov_streams(&file) != 1) return;
        const vorbis_info* info = ov_info(&file, -1);
        channels = info->channels;
        frequency = static_cast<int>(std::min<long>(info->rate, INT32_MAX));
        frames = std::max<std::int64_t>(ov_pcm_total(&file, -1), 0);
    }
    // The library keeps `this` as its data source, and a copy would clear the same decoder state
    // twice.
    VorbisReader(const VorbisReader&) = delete;
    VorbisReader& operator=(const VorbisReader&) = delete;
    ~VorbisReader() override {
        if (isOpen) ov_clear(&file);
    }

    void Seek(std::int64_t frame) override { ov_pcm_seek(&file, std::clamp<std::int64_t>(frame, 0, frames)); }

    std::int64_t Read(std::span<std::int16_t> samples) override {
        // Rounded down to whole frames: room for 5 values in stereo gives 4.
        const std::int64_t wanted = std::ssize(samples) / channels * channels;
        std::int64_t count = 0;
        while (count < wanted) {
            int stream = 0;
            // The length is in bytes, and the numbers ask for little-endian, 16 bits, signed. One
            // call may give less than was asked for, hence the loop.
            const long read = ov_read(&file, reinterpret_cast<char*>(samples.data() + count),
                                      static_cast<int>((wanted - count) * 2), 0, 2, 1, &stream);
            if (read == OV_HOLE) continue; // a gap, and the sound goes on behind it
            if (read <= 0) break;
            count += read / 2;
        }
        return count / channels;
    }

private:
    static std::size_t ReadBytes(void* to, std::size_t size, std::size_t count, void* source) {
        auto& reader = *static_cast<VorbisReader*>(source);
        // `next` never exceeds the size, as `SeekBytes` sees to that, so the subtraction can't
        // wrap.
        const std::size_t length = std::min(size * count, reader.bytes.size() - reader.next);
        std::memcpy(to, reader.bytes.data() + reader.next, length);
        reader.next += length;
        return size == 0 ? 0 : length / size;
    }
    static int SeekBytes(void* source, ogg_int64_t offset, int from) {
        auto& reader = *static_cast<VorbisReader*>(source);
        const auto size = static_cast<std::int64_t>(reader.bytes.size());
        const std::int64_t start = from == SEEK_END ? size : from == SEEK_CUR ? std::int64_t(reader.next) : 0;
        // Compared without adding first, so a huge offset can't overflow. From place 40 of 100,
        // offsets from -40 to 60 are accepted.
        if (offset < -start || offset > size - start) return -1;
        reader.next = static_cast<std::size_t>(start + offset);
        return 0;
    }
    static long TellBytes(void* source) { return static_cast<long>(static_cast<VorbisReader*>(source)->next); }

    const std::string& bytes;
    std::size_t next = 0;
    OggVorbis_File file{};
    bool isOpen = false;
};

} // namespace

std::unique_ptr<AudioReader> OpenVorbis(const std::string& bytes) {
    if (!bytes.starts_with("OggS")) return nullptr;
    return std::make_unique<VorbisReader>(bytes);
}

} // namespace engine
