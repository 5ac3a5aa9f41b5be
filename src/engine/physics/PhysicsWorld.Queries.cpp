/*
 * Answers rays, ball casts, overlaps and nearest-point questions with Bullet's collision tests. A
 * cast through the world first becomes a Way, which refuses bad input and caps the length; Bullet
 * then calls a collector for what it meets, and MakeHit() turns the raw hits that are kept into
 * RayHits. Filtering has two stages: MayHold() skips whole objects, then Fits() judges the single
 * collider, since one object can hold several. Casts settle equal distances by the lower id, so
 * that the order of Bullet's reports doesn't matter.
 */
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkPairDetector.h>
#include <BulletCollision/NarrowPhaseCollision/btPointCollector.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <btBulletDynamicsCommon.h>

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/physics/BodyActor.h"
#include "engine/physics/BulletMath.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PhysicsWorld.h"

namespace engine {

namespace {

// Takes the place of infinity, so that the end point stays finite and a hit's fraction can be
// turned back into a distance.
constexpr float ENDLESS = 100'000; ///< metres

/// The way of a cast. Not valid, it hits nothing.
struct Way {
    Way(const Vector3& origin, const Vector3& towards, float length)
        : origin(origin), length(std::min(length, ENDLESS)) {
        direction = Normalized(towards);
        // One NaN or infinity spoils the sum, so a single test covers six numbers. `length` is the
        // parameter here, and a NaN fails the comparison with 0 as well.
        isValid = std::isfinite(origin.x + origin.y + origin.z + direction.x + direction.y + direction.z) &&
                  direction != Vector3(0) && length > 0;
    }
    btVector3 From() const { return ToBullet(origin); }
    btVector3 To() const { return ToBullet(origin + direction * length); }

    Vector3 origin;
    Vector3 direction;
    float length;
    bool isValid;
};

btTransform At(const btVector3& position) { return btTransform(btMatrix3x3::getIdentity(), position); }

bool Fits(const Collider& collider, const PhysicsWorld::Filter& filter) {
    // Triggers::Hit lets both kinds pass, Only wants IsTrigger() to be true, and Ignore wants it
    // to be false.
    return (Layers::Bit(collider.Object().Layer()) & filter.layers) != 0 &&
           (filter.triggers == Triggers::Hit || collider.IsTrigger() == (filter.triggers == Triggers::Only));
}

/// Whether an object of the library may hold a collider that the query looks for.
bool MayHold(const btBroadphaseProxy& proxy, const PhysicsWorld::Filter& filter) {
    if ((static_cast<std::uint32_t>(proxy.m_collisionFilterGroup) & filter.layers) == 0) return false;
    // Leaves out the objects of one body, so that a wheel or a moving body doesn't hit itself.
    return !filter.ignored || Actor::Of(proxy.m_clientObject).Body() != filter.ignored;
}

/// The library hides a collider's number in the notes about its shape.
Collider* Found(const btCollisionObject& object, const btCollisionWorld::LocalShapeInfo* info) {
    // Without shape info the collider is part 0. The actor is used unchecked, so only objects that
    // have one may come here; the callers deal with a null part.
    return Actor::OfOrNone(&object)->Part(info ? info->m_triangleIndex : 0);
}

/// The nearest hit as the library gives it; a RayHit is made of the last one only.
struct RawHit {
    Collider* collider = nullptr;
    btVector3 normal{0, 0, 0};
    btVector3 point{0, 0, 0};
    float fraction = 1;

    /// Equal distances: the lower id first.
    bool IsBeatenBy(const Collider& other, float otherFraction) const {
        // The empty state is beaten by anything. If id 7 is held at 0.5, a hit at 0.5 by id 3 wins
        // and one by id 9 doesn't.
        return !collider || otherFraction < fraction || (otherFraction == fraction && other.Id() < collider->Id());
    }
    /// What is exactly as far is still reported.
    float Limit() const { return std::nextafter(fraction, 2.0f); }
};

btVector3 InWorld(const btVector3& normal, const btCollisionObject& object, bool isInWorld) {
    return isInWorld ? normal : object.getWorldTransform().getBasis() * normal;
}

struct RayCollector : btCollisionWorld::RayResultCallback {
    explicit RayCollector(const PhysicsWorld::Filter& filter) : filter(filter) {
        // A ray that starts inside of a mesh or height field would hit it from behind.
        m_flags = btTriangleRaycastCallback::kF_FilterBackfaces;
    }
    bool needsCollision(btBroadphaseProxy* proxy) const override { return MayHold(*proxy, filter); }

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool isInWorld) override {
        Collider* collider = Found(*result.m_collisionObject, result.m_localShapeInfo);
        // Returning the old bound lets Bullet go on as if nothing was hit, so an unwanted collider
        // doesn't hide a wanted one behind it.
        if (!collider || !Fits(*collider, filter)) return m_closestHitFraction;
        const btVector3 normal = InWorld(result.m_hitNormalLocal, *result.m_collisionObject, isInWorld);
        // In this mode the bound stays where it started, so farther hits keep coming, and a mesh
        // can add several.
        if (all) {
            all->push_back({collider, normal, {}, result.m_hitFraction});
        } else if (nearest.IsBeatenBy(*collider, result.m_hitFraction)) {
            nearest = {collider, normal, {}, result.m_hitFraction};
            // One float step above the hit, because Bullet skips what isn't nearer than the bound,
            // and an equally near collider with a lower id must still get through.
            m_closestHitFraction = nearest.Limit();
            m_collisionObject = result.m_collisionObject;
        }
        return m_closestHitFraction;
    }

    const PhysicsWorld::Filter& filter;
    RawHit nearest;
    std::vector<RawHit>* all = nullptr;
};

struct BallCollector : btCollisionWorld::ConvexResultCallback {
    BallCollector(const PhysicsWorld::Filter& filter, const Vector3& direction)
        : filter(filter), direction(direction) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override { return MayHold(*proxy, filter); }

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& result, bool isInWorld) override {
        const btCollisionObject& object = *result.m_hitCollisionObject;
        Collider* collider = Found(object, result.m_localShapeInfo);
        // At 0 the ball starts inside; from behind, a surface is open.
        if (!collider || result.m_hitFraction <= 0 || !Fits(*collider, filter) || IsBehind(result)) {
            return m_closestHitFraction;
        }
        if (nearest.IsBeatenBy(*collider, result.m_hitFraction)) {
            // The touched point is kept as well, since a Way and a fraction yield only the ball's
            // centre.
            nearest = {collider, InWorld(result.m_hitNormalLocal, object, isInWorld), result.m_hitPointLocal,
                       result.m_hitFraction};
            m_closestHitFraction = nearest.Limit();
        }
        return m_closestHitFraction;
    }

    /// The library casts balls against both sides of triangles.
    bool IsBehind(const btCollisionWorld::LocalConvexResult& result) const {
        const btCollisionObject& object = *result.m_hitCollisionObject;
        if (object.getCollisionShape()->getShapeType() == TERRAIN_SHAPE_PROXYTYPE) {
            // The field's own y axis points up, so a normal with a negative part along it means
            // that the ball comes from below.
            return result.m_hitNormalLocal.dot(object.getWorldTransform().getBasis().getColumn(1)) < 0;
        }
        if (object.getCollisionShape()->getShapeType() != TRIANGLE_MESH_SHAPE_PROXYTYPE) return false;
        const auto& mesh = static_cast<const MeshCollider&>(*Actor::OfOrNone(&object)->Part(0));
        const auto [a, b, c] = mesh.Mesh()->Triangle(result.m_localShapeInfo->m_triangleIndex);
        const Vector3 front = glm::cross(mesh.Object().VectorToWorld(b - a), mesh.Object().VectorToWorld(c - a));
        // The cross product is taken as the front side. A ball that moves along it, or parallel to
        // the surface, counts as coming from behind.
        return glm::dot(front, direction) >= 0;
    }

    const PhysicsWorld::Filter& filter;
    Vector3 direction;
    RawHit nearest;
};

// The fraction is scaled by the capped length: 0.25 of 40 m gives a distance of 10. The point lies
// on the way of the origin, so SphereCast() replaces it afterwards. The normal is turned to face
// against the way.
RayHit MakeHit(const RawHit& nearest, const Way& way) {
    RayHit hit;
    hit.distance = nearest.fraction * way.length;
    hit.point = way.origin + way.direction * hit.distance;
    hit.normal = Normalized(ToVector(nearest.normal));
    if (glm::dot(hit.normal, way.direction) > 0) hit.normal = -hit.normal;
    hit.collider = nearest.collider;
    hit.body = nearest.collider->Body();
    return hit;
}

struct OverlapCollector : btCollisionWorld::ContactResultCallback {
    explicit OverlapCollector(const PhysicsWorld::Filter& filter) : filter(filter) {}
    bool needsCollision(btBroadphaseProxy* proxy) const override { return MayHold(*proxy, filter); }

    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int indexA,
                             const btCollisionObjectWrapper* b, int, int indexB) override {
        if (point.getDistance() > 0) return 0; // near misses are reported, too
        const Actor* first = Actor::OfOrNone(a->getCollisionObject());
        // One of the two objects is the probe, which has no actor, so the part's index must be
        // taken from the other side.
        Collider* collider = first ? first->Part(indexA) : Actor::OfOrNone(b->getCollisionObject())->Part(indexB);
        // A collider is added once for each contact point; Overlap() removes the repeats.
        if (collider && Fits(*collider, filter)) found.push_back(collider);
        return 0;
    }

    const PhysicsWorld::Filter& filter;
    std::vector<Collider*> found;
};

} // namespace

std::optional<RayHit> PhysicsWorld::RayCast(const Vector3& origin, const Vector3& direction, float length,
                                            const Filter& filter) {
    const Way way(origin, direction, length);
    if (!way.isValid) return {};
    // Must come before the test, or the ray could meet colliders where they were before their last
    // change.
    Refresh();
    RayCollector collector(filter);
    (*world)->rayTest(way.From(), way.To(), collector);
    if (!collector.nearest.collider) return {};
    return MakeHit(collector.nearest, way);
}

std::vector<RayHit> PhysicsWorld::RayCastAll(const Vector3& origin, const Vector3& direction, float length,
                                             const Filter& filter) {
    const Way way(origin, direction, length);
    if (!way.isValid) return {};
    Refresh();
    std::vector<RawHit> found;
    RayCollector collector(filter);
    collector.all = &found;
    (*world)->rayTest(way.From(), way.To(), collector);
    // Once sorted, the first hit of a collider is its nearest, so the loop can drop the later
    // ones: a mesh hit at 0.2 and 0.6 and a box at 0.3 give the mesh, then the box.
    std::sort(found.begin(), found.end(),
              [](const RawHit& a, const RawHit& b) { return b.IsBeatenBy(*a.collider, a.fraction); });
    std::vector<RayHit> hits;
    for (const RawHit& one : found) {
        const bool isKnown =
            std::any_of(hits.begin(), hits.end(), [&](const RayHit& hit) { return hit.collider == one.collider; });
        if (!isKnown) hits.push_back(MakeHit(one, way));
    }
    return hits;
}

std::optional<RayHit> PhysicsWorld::SphereCast(const Vector3& origin, float radius, const Vector3& direction,
                                               float length, const Filter& filter) {
    const Way way(origin, direction, length);
    // Written as a negation so that NaN fails, too; a radius of 0 is allowed.
    if (!way.isValid || !(radius >= 0) || !std::isfinite(radius)) return {};
    Refresh();
    const btSphereShape ball(radius);
    BallCollector collector(filter, way.direction);
    (*world)->convexSweepTest(&ball, At(way.From()), At(way.To()), collector);
    if (!collector.nearest.collider) return {};
    RayHit hit = MakeHit(collector.nearest, way);
    hit.point = ToVector(collector.nearest.point);
    return hit;
}

std::vector<Collider*> PhysicsWorld::Overlap(const Vector3& a, const Vector3& b, float radius, const Filter& filter) {
    if (!std::isfinite(a.x + a.y + a.z + b.x + b.y + b.z + radius) || radius < 0) return {};
    Refresh();
    // Bullet's capsule stands along y, and its height is the distance between the ball centres.
    // With a at (0, 0, 0), b at (0, 2, 0) and radius 0.5 the height is 2 and the middle (0, 1, 0),
    // so it reaches from -0.5 to 2.5. Other directions come from the rotation given to the probe.
    btCapsuleShape capsule(radius, glm::distance(a, b));
    btSphereShape ball(radius);
    btCollisionObject probe;
    probe.setCollisionShape(a == b ? static_cast<btCollisionShape*>(&ball) : &capsule);
    probe.setWorldTransform(btTransform(ToBullet(FromTo(UP, b - a)), ToBullet((a + b) * 0.5f)));
    OverlapCollector collector(filter);
    (*world)->contactTest(&probe, collector);
    std::vector<Collider*>& found = collector.found;
    // unique() drops only neighbours, so equal colliders must be brought together first. Ids give
    // a repeatable order, which addresses would not.
    std::sort(found.begin(), found.end(), [](const Collider* x, const Collider* y) { return x->Id() < y->Id(); });
    found.erase(std::unique(found.begin(), found.end()), found.end());
    // `found` is a reference to the collector's member, so without the move the vector would be
    // copied.
    return std::move(found);
}

std::optional<RayHit> PhysicsWorld::WheelCast(const Vector3& origin, const Vector3& direction, float length, int layer,
                                              const RigidBody& body) {
    // The wheel meets what its layer collides with, but neither triggers nor the body that it
    // belongs to.
    return RayCast(origin, direction, length, {Layers::CollidingWith(layer), Triggers::Ignore, &body});
}

// Measures how far a ball can go before it touches something that the mover collides with. The
// mover's collision mask serves as the layers, so its object must have a broadphase handle.
// Without a hit the fraction stays 1 and the whole length is free; a hit at 0.25 of 4 m leaves 1
// m. An invalid way gives the length back as it came. There is no Refresh() here, unlike in the
// other casts.
float PhysicsWorld::FreeWay(const BodyActor& mover, const Vector3& origin, float radius, const Vector3& direction,
                            float length) {
    const auto partners = static_cast<std::uint32_t>(mover.Object().getBroadphaseHandle()->m_collisionFilterMask);
    const Filter filter{partners, Triggers::Ignore, mover.Body()};
    const Way way(origin, direction, length);
    if (!way.isValid) return length;
    const btSphereShape ball(radius);
    BallCollector collector(filter, way.direction);
    (*world)->convexSweepTest(&ball, At(way.From()), At(way.To()), collector);
    return collector.nearest.fraction * length;
}

engine::Bounds PhysicsWorld::BoundsOf(const Collider& collider) {
    Refresh();
    // Without a shape the box shrinks to the collider's centre in the world.
    if (!collider.shape.shape) return {collider.Object().PointToWorld(collider.Center()), Vector3(0)};
    btVector3 min;
    btVector3 max;
    collider.shape.shape->getAabb(Actor::PoseOf(collider), min, max);
    return engine::Bounds::Between(ToVector(min), ToVector(max));
}

Vector3 PhysicsWorld::ClosestPoint(const Collider& collider, const Vector3& point) {
    // Comes first because it refreshes the world, which keeps the shape that is read below.
    const engine::Bounds bounds = BoundsOf(collider);
    if (!collider.shape.shape || !collider.shape.shape->isConvex()) return bounds.ClosestPoint(point);
    // A ball of radius 0 takes the part of the point. The collider is B, as the detector reports
    // the nearest point on B.
    const btSphereShape tip(0);
    btVoronoiSimplexSolver simplex;
    btGjkPairDetector detector(&tip, static_cast<const btConvexShape*>(collider.shape.shape.get()), &simplex, nullptr);
    btDiscreteCollisionDetectorInterface::ClosestPointInput input;
    input.m_transformA = At(ToBullet(point));
    input.m_transformB = Actor::PoseOf(collider);
    btPointCollector nearest;
    detector.getClosestPoints(input, nearest, nullptr);
    // A distance of 0 or less means that the point touches the shape or is inside, so it is
    // returned itself.
    return nearest.m_hasResult && nearest.m_distance > 0 ? ToVector(nearest.m_pointInWorld) : point;
}

std::optional<Collider::PreciseHit> PhysicsWorld::RayCast(const Collider& collider, const Vector3& origin,
                                                          const Vector3& direction, float length) {
    // No filter applies here, so layers and the trigger flag don't matter. The shape is tested at
    // its present pose through a probe that never joins the world.
    const Way way(origin, direction, length);
    Refresh();
    if (!way.isValid || !collider.shape.shape) return {};
    struct OneRay : btCollisionWorld::RayResultCallback {
        btScalar addSingleResult(btCollisionWorld::LocalRayResult& result, bool) override {
            m_closestHitFraction = result.m_hitFraction;
            // hasHit() looks at this pointer, so a hit would go unnoticed without it.
            m_collisionObject = result.m_collisionObject;
            normal = result.m_hitNormalLocal;
            // Convex shapes come without this info; the number then stays -1 and the hit gets no
            // weights.
            if (result.m_localShapeInfo) triangle = result.m_localShapeInfo->m_triangleIndex;
            return m_closestHitFraction;
        }
        btVector3 normal{0, 0, 0};
        int triangle = -1;
    } ray;
    ray.m_flags = btTriangleRaycastCallback::kF_FilterBackfaces;
    btCollisionObject probe;
    probe.setCollisionShape(collider.shape.shape.get());
    btCollisionWorld::rayTestSingle(At(way.From()), At(way.To()), &probe, collider.shape.shape.get(),
                                    Actor::PoseOf(collider), ray);
    if (!ray.hasHit()) return {};

    // The hit's pointer isn't const; nothing is changed through it here.
    auto* found = const_cast<Collider*>(&collider);
    Collider::PreciseHit hit{MakeHit({found, ray.normal, {}, ray.m_closestHitFraction}, way)};
    const auto* mesh = dynamic_cast<const MeshCollider*>(&collider);
    if (!mesh || ray.triangle < 0) return hit;
    hit.triangle = ray.triangle;
    auto [a, b, c] = mesh->Mesh()->Triangle(ray.triangle);
    // The mesh keeps its corners in its own space, so the centre is added before the object's
    // transform applies.
    const auto corner = [&](const Vector3& v) { return collider.Object().PointToWorld(collider.Center() + v); };
    a = corner(a);
    b = corner(b);
    c = corner(c);
    const Vector3 normal = glm::cross(b - a, c - a);
    const float whole = glm::dot(normal, normal);
    // A corner's weight is the area between the hit and the opposite side, divided by the whole
    // area. At corner a, x is 1 and y is 0; in the middle of the triangle each is a third. Taking
    // z as the remainder keeps the sum at 1.
    hit.weights.x = Ratio(glm::dot(glm::cross(c - b, hit.point - b), normal), whole);
    hit.weights.y = Ratio(glm::dot(glm::cross(a - c, hit.point - c), normal), whole);
    hit.weights.z = 1 - hit.weights.x - hit.weights.y;
    return hit;
}

} // namespace engine
