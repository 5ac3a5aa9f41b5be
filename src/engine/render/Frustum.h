#pragma once
#include "engine/math/Bounds.h"

namespace engine {

/// The part of space that a camera sees.
class Frustum {
public:
    /// From a matrix that leads from the world into clip space.
    explicit Frustum(const Matrix4& toClip);

    /// Whether some of the box may be inside. A large box beside a corner can count as seen.
    bool Touches(const Bounds& box) const;
    bool Touches(const Vector3& center, float radius) const;
    /// The same for the box anywhere on its way by `move`.
    bool TouchesSwept(const Bounds& box, const Vector3& move) const;

private:
    std::array<Vector4, 6> planes;
};

} // namespace engine
