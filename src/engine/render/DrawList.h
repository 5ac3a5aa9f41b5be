#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "engine/render/Texture.h"

namespace engine {

/// One flat picture of the 2D kit: a sprite, a piece of one, a letter.
struct Quad {
    std::array<Vector3, 4> corners; ///< in the world: lower left, lower right, upper right, upper left
    std::array<Vector2, 4> uvs{Vector2{0, 0}, Vector2{1, 0}, Vector2{1, 1}, Vector2{0, 1}};
    std::shared_ptr<const Texture> texture; ///< none: plain colour
    Color color = Colors::WHITE;
};

/// What the renderers of the 2D kit hand to the display, each in `Renderer::AddQuads`.
struct DrawList {
    std::vector<Quad> quads;
};

} // namespace engine
