/*
 * Holds the work on a texture's pixels: single access, conversion to and from float colours,
 * scaling and copying of blocks. Pixels lie row after row from the bottom, at y * width + x.
 * Access goes through Decoded(), which first unpacks a file that DecodeLater has kept back. Writes
 * keep alpha at 255 in RGB24. None of them raises the version; that is left to Apply.
 */
#include "engine/render/Texture.h"

#include "engine/math/Numbers.h"

namespace engine {
namespace {

// Clamped first, so that a channel of 1.2 ends at 255 and does not wrap around.
std::uint8_t ToByte(float channel) {
    return static_cast<std::uint8_t>(Nearest(std::clamp(channel, 0.0f, 1.0f) * 255.0f));
}

Color ToColor(Texture::Pixel pixel) { return Color(pixel.red, pixel.green, pixel.blue, pixel.alpha) / 255.0f; }

} // namespace

Texture::Texture(int width, int height, Format format)
    : width(std::max(width, 1)), height(std::max(height, 1)), format(format) {
    const std::uint8_t alpha = format == Format::RGB24 ? 255 : 0;
    pixels.resize(static_cast<std::size_t>(this->width) * this->height, Pixel{0, 0, 0, alpha});
}

Texture::Pixel Texture::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return {};
    return Decoded()[static_cast<std::size_t>(y) * width + x];
}

void Texture::Set(int x, int y, Pixel pixel) {
    if (x < 0 || y < 0 || x >= width || y >= height) return;
    if (format == Format::RGB24) pixel.alpha = 255;
    Decoded()[static_cast<std::size_t>(y) * width + x] = pixel;
}

std::vector<Color> Texture::GetPixels() const {
    std::vector<Color> colors(Decoded().size());
    std::transform(Decoded().begin(), Decoded().end(), colors.begin(), ToColor);
    return colors;
}

void Texture::SetPixels(std::span<const Color> colors) {
    if (colors.size() != Decoded().size()) return;
    std::transform(colors.begin(), colors.end(), Decoded().begin(), [&](const Color& color) {
        const std::uint8_t alpha = format == Format::RGB24 ? 255 : ToByte(color.a);
        return Pixel{ToByte(color.r), ToByte(color.g), ToByte(color.b), alpha};
    });
}

void Texture::SetPixels(std::span<const Pixel> newPixels) {
    if (newPixels.size() != Decoded().size()) return;
    Decoded().assign(newPixels.begin(), newPixels.end());
    if (format == Format::RGB24) {
        for (Pixel& pixel : Decoded()) pixel.alpha = 255;
    }
}

void Texture::Resize(int newWidth, int newHeight) {
    Texture scaled(newWidth, newHeight, format);
    // Each new pixel is the mean of those below it; an enlarged picture repeats its nearest ones.
    for (int y = 0; y < scaled.height; ++y) {
        // The old rows from top up to bottom, without it, make one new row. From 5 rows to 2, they
        // are 0 to 1 and 2 to 4; from 2 to 4, each old row serves twice, as max keeps at least
        // one. The products need 64 bits for large sides.
        const int top = static_cast<int>(std::int64_t(y) * height / scaled.height);
        const int bottom = std::max(top + 1, static_cast<int>(std::int64_t(y + 1) * height / scaled.height));
        for (int x = 0; x < scaled.width; ++x) {
            const int left = static_cast<int>(std::int64_t(x) * width / scaled.width);
            const int right = std::max(left + 1, static_cast<int>(std::int64_t(x + 1) * width / scaled.width));
            std::array<std::int64_t, 4> sum{};
            for (int fromY = top; fromY < bottom; ++fromY) {
                for (int fromX = left; fromX < right; ++fromX) {
                    const Pixel pixel = At(fromX, fromY);
                    sum = {sum[0] + pixel.red, sum[1] + pixel.green, sum[2] + pixel.blue, sum[3] + pixel.alpha};
                }
            }
            const std::int64_t count = std::int64_t(bottom - top) * (right - left);
            const auto mean = [&](int channel) {
                // Adding half the count rounds to the nearest: 7 over 2 pixels gives (7 + 1) / 2 =
                // 4.
                return static_cast<std::uint8_t>((sum[channel] + count / 2) / count);
            };
            scaled.Set(x, y, {mean(0), mean(1), mean(2), mean(3)});
        }
    }
    // Changed only now: the loops above read with the old size, and the first At may have decoded
    // a waiting file, which must match that size.
    width = scaled.width;
    height = scaled.height;
    pixels = std::move(scaled.pixels);
}

void Texture::Copy(const Texture& from, int fromX, int fromY, int blockWidth, int blockHeight, int toX, int toY) {
    for (int y = 0; y < blockHeight; ++y) {
        for (int x = 0; x < blockWidth; ++x) {
            const int sourceX = fromX + x;
            const int sourceY = fromY + y;
            // At would give clear pixels out there, and these would wipe the target. The target's
            // own edges are left to Set.
            if (sourceX < 0 || sourceY < 0 || sourceX >= from.width || sourceY >= from.height) continue;
            Set(toX + x, toY + y, from.At(sourceX, sourceY));
        }
    }
}

} // namespace engine
