#pragma once
#include <array>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace engine {

class Camera;

/// A flat picture with four corners: a sprite, a piece of one, a letter, a particle.
struct Quad {
    std::array<Vector3, 4> corners; ///< in the world: lower left, lower right, upper right, upper left
    std::array<Vector2, 4> uvs{Vector2{0, 0}, Vector2{1, 0}, Vector2{1, 1}, Vector2{0, 1}};
    Asset<Texture> texture; ///< none: plain colour
    Color color = Colors::WHITE;
    float additive = 0; ///< 0 covers what is behind it, 1 only adds its light
};

/// Has the colour of this material, if there is one, and shows one tile of its picture: the picture's scale is the
/// size of a tile, and they count from the left.
Quad TileQuad(const Material* material, int tile);

/// One submesh in the world.
struct MeshUse {
    Asset<Mesh> mesh;
    int submesh = 0;
    Asset<Material> material;
    Matrix4 matrix{1};
    // Each only if its renderer does too.
    bool castsShadows = true;
    bool receivesShadows = true;
};

/// What one renderer hands to the display.
struct DrawList {
    const Camera& camera;
    std::vector<Quad> quads;     ///< of the 2D kit: drawn after all else, by the renderer's sorting order
    std::vector<Quad> particles; ///< drawn from far to near, among what is transparent
    std::vector<MeshUse> meshes;
};

} // namespace engine
