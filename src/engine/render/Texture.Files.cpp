// Pictures from and to files.
#include <SDL_image.h>

#include <mutex>

#include "engine/core/Log.h"
#include "engine/render/Texture.h"

namespace engine {
namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

struct Size {
    int width;
    int height;
};

// Puts the first byte highest: 01 2C gives 1 * 256 + 44 = 300. Without the cast, a signed char of
// 0x80 or more would set all the higher bits. The caller must know that the bytes are there.
std::uint32_t BigEndian(std::string_view bytes, std::size_t at, int count) {
    std::uint32_t number = 0;
    for (int i = 0; i < count; ++i) number = number << 8 | static_cast<std::uint8_t>(bytes[at + i]);
    return number;
}

bool IsPng(std::string_view bytes) { return bytes.starts_with("\x89PNG\r\n\x1a\n"); }
bool IsJpeg(std::string_view bytes) { return bytes.starts_with("\xff\xd8\xff"); }

/// Read before decoding, since a small file can unfold to a huge picture.
std::optional<Size> ReadSize(std::string_view bytes) {
    const auto size = [](std::uint32_t width, std::uint32_t height) -> std::optional<Size> {
        // Compared while still unsigned, so that a side beyond the range of int is refused and not
        // turned negative by the casts below.
        if (width == 0 || height == 0 || width > Texture::LONGEST_SIDE || height > Texture::LONGEST_SIDE) return {};
        return Size{static_cast<int>(width), static_cast<int>(height)};
    };
    // In a PNG the signature takes 8 bytes and the first chunk's length and type 8 more; width and
    // height follow with four bytes each, hence 24.
    if (IsPng(bytes) && bytes.size() >= 24) return size(BigEndian(bytes, 16, 4), BigEndian(bytes, 20, 4));
    if (!IsJpeg(bytes)) return {};
    // Segments: a marker FF xx, then the length with itself. The frame header, C0 to CF but for three others, has it.
    for (std::size_t at = 2; at + 9 <= bytes.size();) {
        const std::uint32_t marker = BigEndian(bytes, at, 2);
        if (marker == 0xFFFF) {
            ++at; // padding
        } else if (marker >= 0xFFC0 && marker <= 0xFFCF && marker != 0xFFC4 && marker != 0xFFC8 && marker != 0xFFCC) {
            // After the marker, the length and one byte of sample depth, the height comes before
            // the width.
            return size(BigEndian(bytes, at + 7, 2), BigEndian(bytes, at + 5, 2));
        } else if (marker < 0xFF02) {
            return {};
        } else {
            // The length counts its own two bytes but not the marker's: from 2, a length of 16
            // leads to 20.
            at += 2 + BigEndian(bytes, at + 2, 2);
        }
    }
    return {};
}

/// The library's own state is set up once; after that it only reads it, so that several Apps may decode at a time.
void Prepare() {
    static std::once_flag isPrepared;
    std::call_once(isPrepared, [] { IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG); });
}

Surface Load(std::string_view bytes) {
    if (bytes.size() > Texture::MOST_BYTES || !ReadSize(bytes)) return {};
    Prepare();
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    // The 1 hands the file over: SDL_image closes it, on failure too.
    const Surface loaded(IMG_LoadTyped_RW(file, 1, IsPng(bytes) ? "PNG" : "JPG"));
    if (!loaded || loaded->w > Texture::LONGEST_SIDE || loaded->h > Texture::LONGEST_SIDE) return {};
    // RGBA32 is red, green, blue, alpha in byte order on any machine. That is the layout of Pixel,
    // so rows can be copied whole.
    return Surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0));
}

// Counts y from the bottom: with a height of 4, y 0 is the surface's row 3. It steps by pitch, as
// a surface may pad its rows.
Texture::Pixel* Row(const Surface& surface, int y) {
    auto* start = static_cast<std::uint8_t*>(surface->pixels);
    // The surface goes from the top down.
    return reinterpret_cast<Texture::Pixel*>(start + std::size_t(surface->h - 1 - y) * surface->pitch);
}

// `save` returns 0 on success and must leave the file open, since its position afterwards is the
// length of the result. A failed save gives an empty string.
template <class Save>
std::string Encode(const Texture& texture, Save save) {
    Prepare();
    const int width = texture.Width();
    const int height = texture.Height();
    const Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
    if (!surface) return {};
    for (int y = 0; y < height; ++y) {
        std::copy_n(texture.Pixels().begin() + std::ptrdiff_t(y) * width, width, Row(surface, y));
    }
    // Room for a picture that does not shrink at all, and for headers.
    std::string bytes(std::size_t(width) * height * 4 + std::size_t(height) * 8 + 65536, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    const bool isSaved = save(surface.get(), file) == 0;
    bytes.resize(isSaved ? std::size_t(SDL_RWtell(file)) : 0);
    SDL_RWclose(file);
    return bytes;
}

} // namespace

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes) {
    std::shared_ptr<Texture> texture = DecodeOrNone(bytes);
    return texture ? texture : std::make_shared<Texture>(8, 8);
}

std::shared_ptr<Texture> Texture::DecodeOrNone(std::string_view bytes) {
    const Surface surface = Load(bytes);
    if (!surface) return nullptr;
    auto texture = std::make_shared<Texture>(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y) {
        std::copy_n(Row(surface, y), surface->w, texture->pixels.begin() + std::ptrdiff_t(y) * surface->w);
    }
    return texture;
}

// Makes a single pixel and then sets the real size by hand, so that no memory is taken for a
// picture before its first use. Until DecodeFile has run, `pixels` does not match width and
// height, so access has to go through Decoded().
std::shared_ptr<Texture> Texture::DecodeLater(std::string bytes) {
    const std::optional<Size> size = ReadSize(bytes);
    if (!size || bytes.size() > MOST_BYTES) return nullptr;
    auto texture = std::make_shared<Texture>(1, 1);
    texture->width = size->width;
    texture->height = size->height;
    texture->file = std::move(bytes);
    return texture;
}

void Texture::DecodeFile() const {
    // The exchange empties `file` before decoding, so that even a damaged one is tried only once.
    const std::shared_ptr<Texture> whole = DecodeOrNone(std::exchange(file, {}));
    // Callers may have used the size already, so a picture that decodes to another one counts as
    // damaged.
    const bool isGood = whole && whole->width == width && whole->height == height;
    if (!isGood) Log::Error("The picture {} is damaged", name);
    pixels = isGood ? std::move(whole->pixels) : Texture(width, height).pixels;
}

std::string Texture::EncodePng() const {
    return Encode(*this, [](SDL_Surface* surface, SDL_RWops* file) { return IMG_SavePNG_RW(surface, file, 0); });
}

std::string Texture::EncodeJpg(int quality) const {
    return Encode(*this, [&](SDL_Surface* surface, SDL_RWops* file) {
        return IMG_SaveJPG_RW(surface, file, 0, std::clamp(quality, 1, 100));
    });
}

} // namespace engine
