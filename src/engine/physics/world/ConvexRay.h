#pragma once
#include <optional>

#include "engine/math/Vectors.h"

class btCollisionShape;

namespace engine {

/// Where a ray enters a convex shape.
struct ConvexEntry {
    float distance;
    Vector3 normal;
};

/// Exact, in the shape's own axes; nothing when the ray starts inside. The library's own test finds its way in small
/// steps: it hits boxes beside their edges, and is off by a metre where a ray only grazes one.
std::optional<ConvexEntry> EnterConvex(const btCollisionShape& shape, const Vector3& origin, const Vector3& direction);

} // namespace engine
