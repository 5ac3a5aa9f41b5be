/*
 * Filters a list of triangles once and then makes Bullet shapes from it at a wanted scale, either
 * the exact surface or a reduced convex hull. The kept corners and indices don't change after the
 * constructor, so one surface can serve every collider that asks for the same scale. Surfaces are
 * remembered by weak pointers, while a hull is built anew at each call.
 */
#include "engine/physics/CollisionMesh.h"

#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <btBulletCollisionCommon.h>

#include "engine/core/Log.h"
#include "engine/physics/world/BulletMath.h"

namespace engine {

namespace {

/// The library's shape with the numbers that it reads in place.
struct ScaledSurface {
    // The view points into both vectors and the shape points to the view, so the members must stay
    // declared in this order, and a copy of the struct would still refer to the old one.
    ScaledSurface(std::vector<Vector3> corners, std::vector<std::uint32_t> triangles)
        : vertices(std::move(corners)),
          indices(std::move(triangles)),
          view(static_cast<int>(indices.size() / 3), reinterpret_cast<int*>(indices.data()), 3 * sizeof(int),
               static_cast<int>(vertices.size()), &vertices.data()->x, sizeof(Vector3)),
          shape(&view, true) {
        shape.setMargin(0); // bodies would float above it
    }

    std::vector<Vector3> vertices;
    std::vector<std::uint32_t> indices;
    btTriangleIndexVertexArray view;
    btBvhTriangleMeshShape shape;
};

bool IsFinite(const Vector3& v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }

} // namespace

CollisionMesh::CollisionMesh(std::vector<Vector3> vertices, std::vector<std::uint32_t> indices)
    : vertices(std::move(vertices)) {
    const auto isGood = [&](std::uint32_t index) {
        // The range is tested first, so that no corner is read out of bounds.
        return index < this->vertices.size() && IsFinite(this->vertices[index]);
    };
    // Numbers behind the last whole triangle are dropped, too: 7 indices give two triangles and a
    // count of 1 in the warning.
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        if (!isGood(indices[i]) || !isGood(indices[i + 1]) || !isGood(indices[i + 2])) continue;
        this->indices.insert(this->indices.end(), &indices[i], &indices[i] + 3);
    }
    if (this->indices.size() != indices.size()) {
        Log::Warning("a collision mesh has {} numbers in damaged triangles", indices.size() - this->indices.size());
    }
}

std::array<Vector3, 3> CollisionMesh::Triangle(int number) const {
    return {vertices[indices[3 * number]], vertices[indices[3 * number + 1]], vertices[indices[3 * number + 2]]};
}

std::shared_ptr<btCollisionShape> CollisionMesh::Surface(const Vector3& scale) const {
    if (indices.empty()) return nullptr;
    // Entries whose shape nobody holds any more go first, so that lock() below finds a living one.
    std::erase_if(surfaces, [](const auto& surface) { return surface.second.expired(); });
    for (const auto& [size, shape] : surfaces) {
        if (size == scale) return shape.lock();
    }
    std::vector<Vector3> scaled = vertices;
    for (Vector3& vertex : scaled) vertex *= scale;
    const auto surface = std::make_shared<ScaledSurface>(std::move(scaled), indices);
    // Points at the shape but owns the whole ScaledSurface, so the numbers live as long as anyone
    // holds the shape.
    const std::shared_ptr<btCollisionShape> shape(surface, &surface->shape);
    surfaces.emplace_back(scale, shape);
    return shape;
}

std::shared_ptr<btCollisionShape> CollisionMesh::Hull(const Vector3& scale) const {
    if (indices.empty()) return nullptr;
    btConvexHullShape all;
    all.setMargin(0); // it counts on top of the corners, for rays too
    for (std::uint32_t index : indices) all.addPoint(ToBullet(vertices[index] * scale), false);
    all.recalcLocalAabb();
    btShapeHull reduced(&all);
    // Fewer than four corners can't enclose a volume.
    if (!reduced.buildHull(0) || reduced.numVertices() < 4) return nullptr;
    auto hull = std::make_shared<btConvexHullShape>(&reduced.getVertexPointer()->x(), reduced.numVertices());
    hull->setMargin(0);
    hull->initializePolyhedralFeatures(); // its faces, for exact rays
    return hull;
}

} // namespace engine
