/*
 * Geometry and texture helpers for the scatter stages, which keep no state between calls.
 */
#include "game/world/scatter/ToolsHelper.h"

#include "engine/render/MeshRenderer.h"

namespace game {

using namespace engine;

// A point on a face is outside, so a box without height holds nothing.
bool ToolsHelper::InBounds(const Vector3& point, const Bounds& box) {
    return glm::all(glm::greaterThan(point, box.Min())) && glm::all(glm::lessThan(point, box.Max()));
}

float ToolsHelper::GetTrisArea(const Triangle& corners) {
    return glm::length(glm::cross(corners[0] - corners[1], corners[0] - corners[2])) / 2;
}

Bounds ToolsHelper::GetBoundHierarhy(const SceneObject& object) {
    std::optional<Bounds> all;
    for (const MeshRenderer* renderer : object.GetAllBelow<MeshRenderer>()) {
        if (!renderer->mesh) continue;
        if (!all) all = renderer->mesh->bounds;
        all->Encapsulate(renderer->mesh->bounds);
    }
    return all.value_or(Bounds{});
}

Color ToolsHelper::TexelAt(const Texture& map, const Vector2& uv) {
    const auto address = [&](float part, int size) {
        // A uv of 1 on 256 texels gives 256, which clamping turns into 255 and wrapping into 0.
        // Adding the size makes a negative remainder positive, so -1 wraps to 255.
        const int texel = Floor(part * float(size));
        return map.wrap == Texture::Wrap::Clamp ? std::clamp(texel, 0, size - 1) : (texel % size + size) % size;
    };
    const Texture::Pixel pixel = map.At(address(uv.x, map.Width()), address(uv.y, map.Height()));
    return Color(pixel.red, pixel.green, pixel.blue, pixel.alpha) / 255.0f;
}

// Values beyond the first range are not clamped: 15, taken from 0 to 10 onto 0 to 100, gives 150.
float ToolsHelper::Remap(float value, float low1, float high1, float low2, float high2) {
    return Ratio((value - low1) * (high2 - low2), high1 - low1) + low2;
}

} // namespace game
