/*
 * Spreads the colours of visible pixels into the clearer ones around them, one ring a pass, and
 * writes the result back to the texture. Both entry points share `Grown`: `Dilation` follows the
 * texture's own wrap and leaves filled pixels opaque, while `Apply` takes the wrap from `tiled`
 * and puts the old alpha back.
 */
#include "game/core/TextureDilation.h"

#include "engine/render/Texture.h"

namespace game {

using namespace engine;

namespace {

constexpr int NEIGHBOURS[8][2] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}, {-1, -1}, {-1, 1}, {1, 1}, {1, -1}};

// For one step outside a length of 4, -1 becomes 3 when repeating and 0 when clamped; adding the
// length first keeps `%` from a negative result.
int Wrapped(int place, int length, Texture::Wrap wrap) {
    return wrap == Texture::Wrap::Repeat ? (place + length) % length : std::clamp(place, 0, length - 1);
}

/// The colour of a clear pixel among its neighbours; unchanged when all of them are clear.
Color Blended(const std::vector<Color>& pixels, const Texture& texture, Texture::Wrap wrap, int x, int y) {
    Color sum(0);
    for (const auto& [dx, dy] : NEIGHBOURS) {
        const int row = Wrapped(y + dy, texture.Height(), wrap);
        const int column = Wrapped(x + dx, texture.Width(), wrap);
        const Color& near = pixels[static_cast<std::size_t>(row * texture.Width() + column)];
        // Weighting by alpha keeps the hidden colour of a fully clear neighbour out of the
        // average.
        sum += Color(near.r * near.a, near.g * near.a, near.b * near.a, near.a);
    }
    if (sum.a <= 0) return pixels[static_cast<std::size_t>(y * texture.Width() + x)];
    return {sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, 1};
}

std::vector<Color> Grown(const Texture& texture, int padding, Texture::Wrap wrap) {
    std::vector<Color> pixels = texture.GetPixels();
    for (int pass = 0; pass < padding; ++pass) {
        // Reading from a copy limits each pass to one pixel; in place, fresh colours would run on
        // along the scan.
        const std::vector<Color> before = pixels;
        for (int y = 0; y < texture.Height(); ++y) {
            for (int x = 0; x < texture.Width(); ++x) {
                const auto place = static_cast<std::size_t>(y * texture.Width() + x);
                if (before[place].a < 0.5f) pixels[place] = Blended(before, texture, wrap, x, y);
            }
        }
    }
    return pixels;
}

} // namespace

void TextureDilation::Dilation(Texture& texture, int padding) {
    texture.SetPixels(Grown(texture, padding, texture.wrap));
    texture.Apply();
}

void TextureDilation::Apply(Texture& texture, int padding, bool tiled) {
    const std::vector<Color> original = texture.GetPixels();
    std::vector<Color> grown = Grown(texture, padding, tiled ? Texture::Wrap::Repeat : Texture::Wrap::Clamp);
    // Only after the last pass, because a filled pixel's alpha of 1 is what feeds the next ring.
    for (std::size_t i = 0; i < grown.size(); ++i) grown[i].a = original[i].a;
    texture.SetPixels(grown);
    texture.Apply();
}

} // namespace game
