#include <BulletCollision/CollisionShapes/btHeightfieldTerrainShape.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <btBulletDynamicsCommon.h>

#include "engine/math/Numbers.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/ConvexRay.h"
#include "engine/physics/world/Query.h"

namespace engine {

namespace {

/// The nearest triangle of a surface. From behind, a surface is open: a ray that starts inside leaves it unhindered.
struct SurfaceRay : btTriangleRaycastCallback {
    SurfaceRay(const btVector3& from, const btVector3& to) : btTriangleRaycastCallback(from, to, kF_FilterBackfaces) {}

    /// The library looks through all triangles along a ray, whatever it has found: so it is led along in pieces.
    template <class Surface>
    void Walk(const btCollisionShape& shape, float length) {
        const float piece = std::max(20.0f, length / 16); // metres
        auto& surface = static_cast<Surface&>(const_cast<btCollisionShape&>(shape));
        for (float start = 0; start < length && m_hitFraction * length >= start; start += piece) {
            const float end = std::min(start + piece, length);
            surface.performRaycast(this, lerp(m_from, m_to, start / length), lerp(m_from, m_to, end / length));
        }
    }

    btScalar reportHit(const btVector3& hitNormal, btScalar fraction, int /*part*/, int number) override {
        normal = hitNormal;
        triangle = number;
        return fraction;
    }

    btVector3 normal{0, 0, 0}; ///< in the surface's own axes
    int triangle = -1;
};

struct ShapeHit {
    float distance;
    Vector3 normal;
    int triangle = -1;
};

/// Where a ray meets one shape, within `limit` metres.
std::optional<ShapeHit> Meet(const Way& way, float limit, const btCollisionShape& shape, const btTransform& pose) {
    if (shape.isConvex()) {
        const Vector3 origin = ToVector(pose.invXform(ToBullet(way.origin)));
        const Vector3 direction = ToVector(ToBullet(way.direction) * pose.getBasis());
        const auto entry = EnterConvex(shape, origin, direction);
        if (!entry || entry->distance > limit) return {};
        return ShapeHit{entry->distance, ToVector(pose.getBasis() * ToBullet(entry->normal))};
    }
    // What is exactly as far as the limit is still reported.
    const float length = std::min(limit + 0.01f, way.length);
    const btTransform inverse = pose.inverse();
    SurfaceRay ray(inverse * ToBullet(way.origin), inverse * ToBullet(way.origin + way.direction * length));
    if (shape.getShapeType() == TERRAIN_SHAPE_PROXYTYPE) {
        ray.Walk<btHeightfieldTerrainShape>(shape, length);
    } else {
        ray.Walk<btBvhTriangleMeshShape>(shape, length);
    }
    if (ray.triangle < 0) return {};
    return ShapeHit{ray.m_hitFraction * length, ToVector(pose.getBasis() * ray.normal), ray.triangle};
}

/// Walks the library's trees of bounds, the nearer branch first and no further than the nearest hit so far. The
/// library's own walk goes to the ray's end.
struct RayCollector {
    RayCollector(const Way& way, const PhysicsWorld::Filter& filter) : way(way), filter(filter) {
        for (int axis = 0; axis < 3; ++axis) {
            inverse[axis] = way.direction[axis] == 0 ? BT_LARGE_FLOAT : 1 / way.direction[axis];
        }
    }

    /// Metres to where the ray enters those bounds; infinite when it passes them.
    float Entry(const btDbvtNode& node) const {
        const Vector3 a = (ToVector(node.volume.Mins()) - way.origin) * inverse;
        const Vector3 b = (ToVector(node.volume.Maxs()) - way.origin) * inverse;
        const Vector3 in = glm::min(a, b), out = glm::max(a, b);
        const float entry = std::max(std::max(in.x, in.y), std::max(in.z, 0.0f));
        return entry <= std::min(std::min(out.x, out.y), out.z) ? entry : INFINITY;
    }

    void Walk(const btDbvtNode& node, float entry) {
        if (entry > Reach()) return;
        if (node.isleaf()) return Visit(*static_cast<const btDbvtProxy*>(node.data));
        const float entries[] = {Entry(*node.childs[0]), Entry(*node.childs[1])};
        const int first = entries[1] < entries[0];
        Walk(*node.childs[first], entries[first]);
        Walk(*node.childs[1 - first], entries[1 - first]);
    }

    float Reach() const { return std::min(nearest.distance, way.length); }

    void Visit(const btBroadphaseProxy& proxy) {
        if (!MayHold(proxy, filter)) return;
        const auto& object = *static_cast<const btCollisionObject*>(proxy.m_clientObject);
        if (object.getCollisionShape()->isConcave() && surfaceCount < surfaces.size()) {
            surfaces[surfaceCount++] = &object;
            return;
        }
        ForEachPart(object, [&](const auto&... part) { Test(object, part...); });
    }

    /// Last, since their cost grows with the ray's length, which a box or a robot may have cut by then.
    void TestSurfaces() {
        for (const btCollisionObject* object : std::span(surfaces).first(surfaceCount)) {
            Test(*object, 0, *object->getCollisionShape(), object->getWorldTransform());
        }
    }

    void Test(const btCollisionObject& object, int part, const btCollisionShape& shape, const btTransform& pose) {
        Collider* collider = Actor::OfOrNone(&object)->Part(part);
        if (!collider || !Fits(*collider, filter)) return;
        const auto hit = Meet(way, Reach(), shape, pose);
        if (!hit) return;
        if (all) {
            all->push_back({collider, hit->normal, hit->distance});
        } else if (nearest.IsBeatenBy(*collider, hit->distance)) {
            nearest = {collider, hit->normal, hit->distance};
        }
    }

    const Way& way;
    const PhysicsWorld::Filter& filter;
    Vector3 inverse{}; ///< of the direction
    RawHit nearest;
    std::vector<RawHit>* all = nullptr;
    std::array<const btCollisionObject*, 8> surfaces{}; ///< further ones are tested as they come
    std::size_t surfaceCount = 0;
};

/// Ends a very long way behind the last thing that it could hit: the further its end, the coarser its numbers.
void Shorten(Way& way, btBroadphaseInterface& broadphase) {
    if (way.length < 1000) return;
    btVector3 min;
    btVector3 max;
    broadphase.getBroadphaseAabb(min, max);
    const float reach = ((min + max) * 0.5f - ToBullet(way.origin)).length() + (max - min).length();
    way.length = std::min(way.length, std::max(reach, 1.0f));
}

/// The nearest hit, or none with `all`, which gets every one.
RawHit Cast(Way& way, btBroadphaseInterface& broadphase, const PhysicsWorld::Filter& filter,
            std::vector<RawHit>* all = nullptr) {
    Shorten(way, broadphase);
    RayCollector collector(way, filter);
    collector.all = all;
    constexpr float SHORT = 3; // metres
    const btVector3 ends[] = {ToBullet(way.origin), ToBullet(way.End())};
    const btDbvtVolume bounds = btDbvtVolume::FromPoints(ends, 2);
    for (const btDbvt& tree : static_cast<btDbvtBroadphase&>(broadphase).m_sets) {
        if (!tree.m_root) continue;
        if (way.length < SHORT) { // its bounds say nearly as much as the place where it enters a branch, and cost less
            ForEachWithin(*tree.m_root, bounds, [&](const btDbvtProxy& proxy) { collector.Visit(proxy); });
        } else {
            collector.Walk(*tree.m_root, collector.Entry(*tree.m_root));
        }
    }
    collector.TestSurfaces();
    return collector.nearest;
}

} // namespace

std::optional<RayHit> PhysicsWorld::RayCast(const Vector3& origin, const Vector3& direction, float length,
                                            const Filter& filter) {
    Way way(origin, direction, length);
    if (!way.isValid) return {};
    Refresh();
    const RawHit nearest = Cast(way, *(*world)->getBroadphase(), filter);
    if (!nearest.collider) return {};
    return nearest.ToHit(way);
}

std::vector<RayHit> PhysicsWorld::RayCastAll(const Vector3& origin, const Vector3& direction, float length,
                                             const Filter& filter) {
    Way way(origin, direction, length);
    if (!way.isValid) return {};
    Refresh();
    std::vector<RawHit> found;
    Cast(way, *(*world)->getBroadphase(), filter, &found);
    std::sort(found.begin(), found.end(),
              [](const RawHit& a, const RawHit& b) { return b.IsBeatenBy(*a.collider, a.distance); });
    std::vector<RayHit> hits;
    for (const RawHit& hit : found) hits.push_back(hit.ToHit(way));
    return hits;
}

std::optional<RayHit> PhysicsWorld::WheelCast(const Vector3& origin, const Vector3& direction, float length, int layer,
                                              const RigidBody& body) {
    return RayCast(origin, direction, length, {Layers::CollidingWith(layer), Triggers::Ignore, &body});
}

std::optional<Collider::PreciseHit> PhysicsWorld::RayCast(const Collider& collider, const Vector3& origin,
                                                          const Vector3& direction, float length) {
    const Way way(origin, direction, length);
    Refresh();
    if (!way.isValid || !collider.shape.shape) return {};
    const auto found = Meet(way, way.length, *collider.shape.shape, Actor::PoseOf(collider));
    if (!found) return {};
    Collider::PreciseHit hit{RawHit{const_cast<Collider*>(&collider), found->normal, found->distance}.ToHit(way)};
    const auto* mesh = dynamic_cast<const MeshCollider*>(&collider);
    if (!mesh || found->triangle < 0) return hit;

    hit.triangle = found->triangle;
    std::array<Vector3, 3> corners = mesh->Triangles()->Triangle(hit.triangle);
    for (Vector3& corner : corners) corner = collider.Object().PointToWorld(collider.Center() + corner);
    const auto& [a, b, c] = corners;
    const Vector3 normal = glm::cross(b - a, c - a);
    const float whole = glm::dot(normal, normal);
    hit.weights.x = Ratio(glm::dot(glm::cross(c - b, hit.point - b), normal), whole);
    hit.weights.y = Ratio(glm::dot(glm::cross(a - c, hit.point - c), normal), whole);
    hit.weights.z = 1 - hit.weights.x - hit.weights.y;
    return hit;
}

} // namespace engine
