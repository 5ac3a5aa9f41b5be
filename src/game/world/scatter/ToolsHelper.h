#pragma once
#include <array>

#include "engine/core/SceneObject.h"
#include "engine/math/Bounds.h"
#include "engine/math/Numbers.h"
#include "engine/render/Texture.h"

namespace game {

/// What the stages of the scatter share.
struct ToolsHelper {
    using Triangle = std::array<engine::Vector3, 3>;

    /// A point on a face is outside.
    static bool InBounds(const engine::Vector3& point, const engine::Bounds& box);
    static float GetTrisArea(const Triangle& corners);
    /// Around the meshes of an object and of all below it, as if none of them were moved.
    static engine::Bounds GetBoundHierarhy(const engine::SceneObject& object);
    /// Unblended; outside the picture as its wrap says.
    static engine::Color TexelAt(const engine::Texture& map, const engine::Vector2& uv);
    /// `low2` when the first range is empty.
    static float Remap(float value, float low1, float high1, float low2, float high2);
    static float Remap01(float value, float min, float max) { return (max - min) * value + min; }
};

} // namespace game
