/*
 * Lists the surface of one collider as corner points in world space, three in a row for each
 * triangle. A convex shape is first wrapped in a hull, a concave one hands over its own triangles,
 * and both pass each corner through the collider's pose. A shape that is neither gives an empty
 * list.
 */
#include <BulletCollision/CollisionShapes/btShapeHull.h>
#include <btBulletCollisionCommon.h>

#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/PhysicsWorld.h"
#include "engine/physics/world/Query.h"

namespace engine {

std::vector<Vector3> PhysicsWorld::SurfaceOf(const Collider& collider) {
    Refresh();
    std::vector<Vector3> corners;
    const btCollisionShape* shape = collider.shape.shape.get();
    if (!shape) return corners;
    const btTransform pose = Actor::PoseOf(collider);
    const auto add = [&](const btVector3& corner) { corners.push_back(ToVector(pose * corner)); };
    if (shape->isConvex()) {
        btShapeHull hull(static_cast<const btConvexShape*>(shape));
        hull.buildHull(0);
        // Shared corners repeat: a hull of 8 corners has 12 triangles, so 36 points.
        for (int i = 0; i < hull.numIndices(); ++i) add(hull.getVertexPointer()[hull.getIndexPointer()[i]]);
    } else if (shape->isConcave()) {
        struct Taker : btTriangleCallback {
            explicit Taker(const decltype(add)& addCorner) : addCorner(addCorner) {}
            void processTriangle(btVector3* triangle, int, int) override {
                std::for_each(triangle, triangle + 3, addCorner);
            }
            const decltype(add)& addCorner;
        } taker(add);
        btVector3 min;
        btVector3 max;
        // The bounds are in the shape's own space and enclose all of it, so no triangle is left
        // out.
        shape->getAabb(btTransform::getIdentity(), min, max);
        static_cast<const btConcaveShape*>(shape)->processAllTriangles(&taker, min, max);
    }
    return corners;
}

} // namespace engine
