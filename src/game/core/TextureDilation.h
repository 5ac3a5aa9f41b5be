#pragma once

namespace engine {
class Texture;
} // namespace engine

namespace game::TextureDilation {

/// Grows the colours of opaque pixels into the clear ones beside them, `padding` pixels wide, so that no dark rim shows
/// when the picture is scaled.
void Dilation(engine::Texture& texture, int padding);
/// The same for the colours alone: every pixel keeps its alpha. `tiled`: opposite edges are neighbours.
void Apply(engine::Texture& texture, int padding, bool tiled);

} // namespace game::TextureDilation
