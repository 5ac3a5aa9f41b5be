/*
 * Finds the colliders that touch a capsule, given as a line from a to b and a radius.
 * OverlapCollector takes the objects whose bounds meet the capsule's from the broadphase trees,
 * filters them and measures what remains: convex shapes by the distance between cores, surfaces
 * triangle by triangle. Overlap gathers all of them, while Overlaps sets no list, so that the
 * tests end with the first find. Both call Refresh before they search.
 */
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <btBulletCollisionCommon.h>

#include "engine/math/Numbers.h"
#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/Query.h"

namespace engine {

namespace {

float SquareOf(const Vector3& v) { return glm::dot(v, v); }

/// Between the lines from a to b and from c to d.
float SqrDistanceOfLines(const Vector3& a, const Vector3& b, const Vector3& c, const Vector3& d) {
    const auto share = [](float part, float whole) { return std::clamp(Ratio(part, whole), 0.0f, 1.0f); };
    const Vector3 u = b - a, v = d - c, w = a - c;
    const float uu = SquareOf(u), vv = SquareOf(v), uv = glm::dot(u, v), uw = glm::dot(u, w), vw = glm::dot(v, w);
    // The best place on the first line if both had no ends, held to its ends; t follows from it,
    // then s from t, so that a clamped t still gets its nearest partner. From (0,0) to (2,0) and
    // (3,1) to (3,5), the guess 1.5 becomes 1, t becomes 0 and s 1: the squared distance is 2.
    const float guess = share(uv * vw - vv * uw, uu * vv - uv * uv);
    const float t = share(uv * guess + vw, vv);
    const float s = share(uv * t - uw, uu);
    return SquareOf(w + u * s - v * t);
}

/// Looks among the triangles of a surface for one within the radius of a line. Both sides count.
struct TriangleSearch : btTriangleCallback {
    TriangleSearch(const Vector3& a, const Vector3& b, float radius) : a(a), b(b), radius(radius) {}

    void processTriangle(btVector3* corners, int, int) override {
        // The library offers no way to stop here, so once one is found the remaining triangles
        // pass without a test.
        isFound = isFound || IsNear(ToVector(corners[0]), ToVector(corners[1]), ToVector(corners[2]));
    }

    bool IsNear(const Vector3& p, const Vector3& q, const Vector3& r) const {
        const Vector3 normal = Normalized(glm::cross(q - p, r - p));
        const float heightA = glm::dot(a - p, normal), heightB = glm::dot(b - p, normal);
        // With both ends further than the radius on the same side of the plane, no point between
        // them can be near.
        if (std::min(heightA, heightB) > radius || std::max(heightA, heightB) < -radius) return false;
        // Of the line's points, this one is nearest to the triangle's plane.
        const Vector3 nearest = Lerp(a, b, Ratio(heightA, heightA - heightB));
        const auto isInside = [&](const Vector3& from, const Vector3& to) {
            // The height above the plane drops out of this product, so the point is judged as if
            // it lay in the plane.
            return glm::dot(glm::cross(to - from, nearest - from), normal) > 0;
        };
        const auto isNear = [&](const Vector3& from, const Vector3& to) {
            return SqrDistanceOfLines(a, b, from, to) <= radius * radius;
        };
        // The edges alone are not enough: a line through the middle of a large triangle can be far
        // from all three.
        return (isInside(p, q) && isInside(q, r) && isInside(r, p)) || isNear(p, q) || isNear(q, r) || isNear(r, p);
    }

    Vector3 a, b;
    float radius;
    bool isFound = false;
};

/// Is shown every object of the library whose bounds meet those of a capsule.
struct OverlapCollector {
    OverlapCollector(const Vector3& a, const Vector3& b, float radius, const PhysicsWorld::Filter& filter)
        : a(a), b(b), radius(radius), filter(filter) {}

    void Search(btBroadphaseInterface& broadphase) {
        // One NaN or infinity makes the whole sum not finite, so a single test covers all seven
        // numbers.
        if (!std::isfinite(a.x + a.y + a.z + b.x + b.y + b.z + radius) || radius < 0) return;
        const auto bounds = btDbvtVolume::FromMM(ToBullet(glm::min(a, b) - radius), ToBullet(glm::max(a, b) + radius));
        // The library keeps moving and resting objects in separate trees, and an empty tree has no
        // root.
        for (const btDbvt& tree : static_cast<btDbvtBroadphase&>(broadphase).m_sets) {
            if (tree.m_root) ForEachWithin(*tree.m_root, bounds, [&](const btDbvtProxy& proxy) { Visit(proxy); });
        }
    }

    void Visit(const btBroadphaseProxy& proxy) {
        if ((isFound && !all) || !MayHold(proxy, filter)) return;
        const auto& object = *static_cast<const btCollisionObject*>(proxy.m_clientObject);
        ForEachPart(object, [&](const auto&... part) { Test(object, part...); });
    }

    void Test(const btCollisionObject& object, int part, const btCollisionShape& shape, const btTransform& pose) {
        // An object can have several parts, so the first find may have come since Visit looked.
        if (isFound && !all) return;
        Collider* collider = Actor::OfOrNone(&object)->Part(part);
        // The exact measurement costs most and therefore comes last.
        if (!collider || !Fits(*collider, filter) || IsIgnored(*collider) || !Touches(shape, pose)) return;
        isFound = true;
        if (all) all->push_back(collider);
    }

    // Compares roots, so one entry covers all colliders that share it; an object that is not
    // itself a root has no effect here.
    bool IsIgnored(const Collider& collider) const {
        return !ignoredRoots.empty() &&
               std::ranges::find(ignoredRoots, &collider.Object().Root()) != ignoredRoots.end();
    }

    bool Touches(const btCollisionShape& shape, const btTransform& pose) const {
        if (shape.isConvex()) {
            // The library measures between the cores of shapes: that of a capsule is its line.
            const btCapsuleShape line(0, glm::distance(a, b));
            const btTransform place(ToBullet(FromTo(UP, b - a)), ToBullet((a + b) * 0.5f));
            btGjkEpaSolver2::sResults result;
            const auto& convex = static_cast<const btConvexShape&>(shape);
            if (btGjkEpaSolver2::Distance(&line, place, &convex, pose, btVector3(1, 0, 0), result)) {
                // The cores leave out both margins, which are added here: a line with radius 0.5
                // touches a ball of radius 1 up to 1.5 from its middle.
                return result.distance <= radius + convex.getMargin();
            }
            // No distance means that the cores meet or that the solver gave up; the latter does
            // not count as a touch.
            return result.status == btGjkEpaSolver2::sResults::Penetrating;
        }
        // The line goes into the surface's axes, which spares turning each triangle. Whatever is
        // not convex is taken for a surface, so compounds must arrive here in parts.
        TriangleSearch search(ToVector(pose.invXform(ToBullet(a))), ToVector(pose.invXform(ToBullet(b))), radius);
        static_cast<const btConcaveShape&>(shape).processAllTriangles(
            &search, ToBullet(glm::min(search.a, search.b) - radius), ToBullet(glm::max(search.a, search.b) + radius));
        return search.isFound;
    }

    Vector3 a, b;
    float radius;
    const PhysicsWorld::Filter& filter;
    std::span<const SceneObject* const> ignoredRoots;
    std::vector<Collider*>* all = nullptr; ///< without it the first one is enough
    bool isFound = false;
};

} // namespace

std::vector<Collider*> PhysicsWorld::Overlap(const Vector3& a, const Vector3& b, float radius, const Filter& filter) {
    Refresh();
    std::vector<Collider*> found;
    OverlapCollector collector(a, b, radius, filter);
    collector.all = &found;
    collector.Search(*(*world)->getBroadphase());
    // The trees' order depends on how they were built; ids give callers a steady one.
    std::ranges::sort(found, {}, &Collider::Id);
    return found;
}

bool PhysicsWorld::Overlaps(const Vector3& a, const Vector3& b, float radius, const Filter& filter,
                            std::span<const SceneObject* const> ignoredRoots) {
    Refresh();
    OverlapCollector collector(a, b, radius, filter);
    collector.ignoredRoots = ignoredRoots;
    collector.Search(*(*world)->getBroadphase());
    return collector.isFound;
}

} // namespace engine
