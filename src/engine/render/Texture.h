#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/Colors.h"
#include "engine/value/Enum.h"

namespace engine {

/// A picture in memory. Rows go from the bottom up, as in texture coordinates.
class Texture {
public:
    ENUM_IN_CLASS(Format, int, RGB24, ARGB32)
    ENUM_IN_CLASS(Wrap, int, Repeat, Clamp)
    ENUM_IN_CLASS(Filter, int, Point, Bilinear, Trilinear)

    struct Pixel {
        std::uint8_t red = 0;
        std::uint8_t green = 0;
        std::uint8_t blue = 0;
        std::uint8_t alpha = 0;
        bool operator==(const Pixel&) const = default;
    };

    // Limits of a picture from outside.
    static constexpr std::size_t MOST_BYTES = 4 << 20;
    static constexpr int LONGEST_SIDE = 4096;

    /// Clear black; opaque without an alpha channel.
    Texture(int width, int height, Format format = Format::ARGB32);

    /// Of a PNG or JPEG. Anything else, or a picture beyond the limits, gives the stand-in by which the rules know a
    /// failure: 8 by 8 pixels without a name, all settings as in a new one.
    static std::shared_ptr<Texture> Decode(std::string_view bytes);
    /// The same, but none instead of the stand-in.
    static std::shared_ptr<Texture> DecodeOrNone(std::string_view bytes);
    /// Reads only the size now, and the pixels when they are first used: for a game that nobody sees. None when the
    /// file's head is damaged; damage behind it gives an error line then, and a clear picture.
    static std::shared_ptr<Texture> DecodeLater(std::string bytes);
    std::string EncodePng() const;
    std::string EncodeJpg(int quality = 75) const;

    int Width() const { return width; }
    int Height() const { return height; }
    Format GetFormat() const { return format; }

    /// Outside the picture: clear, and a write does nothing.
    Pixel At(int x, int y) const;
    void Set(int x, int y, Pixel pixel);
    std::vector<Color> GetPixels() const;
    /// As many colours as pixels; any other count changes nothing.
    void SetPixels(std::span<const Color> colors);
    void SetPixels(std::span<const Pixel> newPixels);
    /// Scaled smoothly to this size.
    void Resize(int newWidth, int newHeight);
    /// Copies a block; what would lie outside either picture is left out.
    void Copy(const Texture& from, int fromX, int fromY, int blockWidth, int blockHeight, int toX, int toY);

    /// Shows the changes since the last call.
    void Apply() { ++version; }
    int Version() const { return version; }
    const std::vector<Pixel>& Pixels() const { return Decoded(); }

    std::string name;
    Wrap wrap = Wrap::Repeat;
    Filter filter = Filter::Bilinear;
    int anisotropicLevel = 1;
    float mipBias = 0;

private:
    std::vector<Pixel>& Decoded() const {
        if (!file.empty()) DecodeFile();
        return pixels;
    }
    void DecodeFile() const;

    int width;
    int height;
    Format format;
    mutable std::string file; ///< until it is decoded
    mutable std::vector<Pixel> pixels;
    int version = 1;
};

} // namespace engine
