/*
 * Sweeps balls through the world and measures single colliders. SphereCast and FreeWay give the
 * library a BallCollector, which refuses what the filter or an open back rules out and keeps the
 * nearest hit; one makes a full hit of it, the other a free distance. BoundsOf and ClosestPoint
 * ask one collider's shape directly. FreeWay does not call Refresh itself, so it sees the world as
 * it stands, and ClosestPoint gets its Refresh through BoundsOf.
 */
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <btBulletDynamicsCommon.h>

#include "engine/physics/MeshCollider.h"
#include "engine/physics/world/BodyActor.h"
#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/Query.h"

namespace engine {

namespace {

/// The library hides a collider's number in the notes about its shape.
Collider* Found(const btCollisionObject& object, const btCollisionWorld::LocalShapeInfo* info) {
    return Actor::OfOrNone(&object)->Part(info ? info->m_triangleIndex : 0);
}

struct BallCollector : btCollisionWorld::ConvexResultCallback {
    BallCollector(const Way& way, const PhysicsWorld::Filter& filter) : way(way), filter(filter) {}
    // A first sieve for whole objects; Fits judges the single collider once it is known.
    bool needsCollision(btBroadphaseProxy* proxy) const override { return MayHold(*proxy, filter); }

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool isInWorld) override {
        const btCollisionObject& object = *result.m_hitCollisionObject;
        Collider* collider = Found(object, result.m_localShapeInfo);
        // At 0 the ball starts inside; from behind, a surface is open.
        if (!collider || result.m_hitFraction <= 0 || !Fits(*collider, filter) || IsBehind(result)) {
            // Returning the old fraction keeps the sweep as long as before, so a refused hit hides
            // nothing behind it.
            return m_closestHitFraction;
        }
        const float distance = result.m_hitFraction * way.length;
        if (nearest.IsBeatenBy(*collider, distance)) {
            const btVector3& normal = result.m_hitNormalLocal;
            // The library says in which axes the normal is; one in the object's own is turned into
            // the world's.
            nearest = {collider, ToVector(isInWorld ? normal : object.getWorldTransform().getBasis() * normal),
                       distance};
            // In spite of its name, this point is in world space.
            point = ToVector(result.m_hitPointLocal);
            m_closestHitFraction = std::nextafter(result.m_hitFraction, 2.0f); // what is as far is still reported
        }
        return m_closestHitFraction;
    }

    /// The library casts balls against both sides of triangles.
    bool IsBehind(const btCollisionWorld::LocalConvexResult& result) const {
        const btCollisionObject& object = *result.m_hitCollisionObject;
        if (object.getCollisionShape()->getShapeType() == TERRAIN_SHAPE_PROXYTYPE) {
            // Column 1 is the terrain's own up axis in the world: a normal against it means that
            // the ball came from below.
            return result.m_hitNormalLocal.dot(object.getWorldTransform().getBasis().getColumn(1)) < 0;
        }
        if (object.getCollisionShape()->getShapeType() != TRIANGLE_MESH_SHAPE_PROXYTYPE) return false;
        // For a mesh the index is the triangle's number, not that of a part, so the collider is
        // fetched as part 0.
        const auto& mesh = static_cast<const MeshCollider&>(*Actor::OfOrNone(&object)->Part(0));
        const auto [a, b, c] = mesh.Triangles()->Triangle(result.m_localShapeInfo->m_triangleIndex);
        const Vector3 front = glm::cross(mesh.Object().VectorToWorld(b - a), mesh.Object().VectorToWorld(c - a));
        // The order of the corners tells the front. A triangle that faces along the way, or lies
        // edge-on to it, is passed through.
        return glm::dot(front, way.direction) >= 0;
    }

    const Way& way;
    const PhysicsWorld::Filter& filter;
    RawHit nearest;
    Vector3 point{0};
};

} // namespace

std::optional<RayHit> PhysicsWorld::SphereCast(const Vector3& origin, float radius, const Vector3& direction,
                                               float length, const Filter& filter) {
    const Way way(origin, direction, length);
    // Written as a negation so that NaN is refused as well.
    if (!way.isValid || !(radius >= 0) || !std::isfinite(radius)) return {};
    Refresh();
    const btSphereShape ball(radius);
    BallCollector collector(way, filter);
    (*world)->convexSweepTest(&ball, At(way.origin), At(way.End()), collector);
    if (!collector.nearest.collider) return {};
    RayHit hit = collector.nearest.ToHit(way);
    // The ball touches up to a radius beside the way of its middle, so the point noted by the
    // collector is used.
    hit.point = collector.point;
    return hit;
}

float PhysicsWorld::FreeWay(const BodyActor& mover, const Vector3& origin, float radius, const Vector3& direction,
                            float length) {
    // The mover must be in the world already: its mask is read from its broadphase handle.
    const auto partners = static_cast<std::uint32_t>(mover.Object().getBroadphaseHandle()->m_collisionFilterMask);
    const Filter filter{partners, Triggers::Ignore, mover.Body()};
    const Way way(origin, direction, length);
    // A way that cannot be cast counts as free.
    if (!way.isValid) return length;
    const btSphereShape ball(radius);
    BallCollector collector(way, filter);
    (*world)->convexSweepTest(&ball, At(way.origin), At(way.End()), collector);
    return std::min(collector.nearest.distance, length);
}

engine::Bounds PhysicsWorld::BoundsOf(const Collider& collider) {
    Refresh();
    // Without a shape, the bounds shrink to the collider's centre.
    if (!collider.shape.shape) return {collider.Object().PointToWorld(collider.Center()), Vector3(0)};
    btVector3 min;
    btVector3 max;
    collider.shape.shape->getAabb(Actor::PoseOf(collider), min, max);
    return engine::Bounds::Between(ToVector(min), ToVector(max));
}

Vector3 PhysicsWorld::ClosestPoint(const Collider& collider, const Vector3& point) {
    // Must come before the pose is read, since it refreshes the world.
    const engine::Bounds bounds = BoundsOf(collider);
    // Surfaces and colliders without a shape get the nearest point of their bounds, which may lie
    // off the surface itself.
    if (!collider.shape.shape || !collider.shape.shape->isConvex()) return bounds.ClosestPoint(point);
    const btTransform pose = Actor::PoseOf(collider);
    if (collider.shape.shape->getShapeType() == BOX_SHAPE_PROXYTYPE) { // the library rounds its edges
        const Vector3 extents =
            ToVector(static_cast<const btBoxShape&>(*collider.shape.shape).getHalfExtentsWithMargin());
        const Vector3 inside = ToVector(pose.invXform(ToBullet(point)));
        const Vector3 nearest = glm::clamp(inside, -extents, extents);
        // With extents of 1, (3, 0.5, 0) becomes (1, 0.5, 0). A point inside is returned
        // untouched, free of rounding from the way there and back.
        return inside == nearest ? point : ToVector(pose * ToBullet(nearest));
    }
    // Balls and capsules are a point and a line with a margin.
    const auto& shape = static_cast<const btConvexShape&>(*collider.shape.shape);
    const btSphereShape tip(0);
    btGjkEpaSolver2::sResults nearest;
    // No distance to the core: the point counts as inside and is its own nearest.
    if (!btGjkEpaSolver2::Distance(&tip, At(point), &shape, pose, btVector3(1, 0, 0), nearest)) return point;
    const Vector3 core = ToVector(nearest.witnesses[1]);
    const float distance = glm::distance(point, core);
    // From the core, goes as far as the margin towards the point: with margin 1 and distance 4, a
    // quarter of the way. A distance of 0 ends in the first branch, so nothing is divided by it.
    return distance <= shape.getMargin() ? point : core + (point - core) * (shape.getMargin() / distance);
}

} // namespace engine
