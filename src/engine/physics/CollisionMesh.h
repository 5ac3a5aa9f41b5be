#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math/Vectors.h"

class btCollisionShape;

namespace engine {

/// Triangles that mesh colliders can share, clockwise seen from the front.
class CollisionMesh {
public:
    /// Three indices a triangle; triangles with missing or endless corners are dropped.
    CollisionMesh(std::vector<Vector3> vertices, std::vector<std::uint32_t> indices);

    std::array<Vector3, 3> Triangle(int number) const;

    /// The surface itself, for what stands still.
    std::shared_ptr<btCollisionShape> Surface(const Vector3& scale) const;
    /// The tightest convex shape around it, with at most about 40 corners.
    std::shared_ptr<btCollisionShape> Hull(const Vector3& scale) const;

private:
    std::vector<Vector3> vertices;
    std::vector<std::uint32_t> indices;
    /// Surfaces in use: their search trees are costly to build.
    mutable std::vector<std::pair<Vector3, std::weak_ptr<btCollisionShape>>> surfaces;
};

} // namespace engine
