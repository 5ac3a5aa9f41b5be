/*
 * Finds where a ray first enters a convex shape, in the shape's own axes. Boxes and hulls are cut
 * plane by plane with a Clip, which keeps the stretch of the ray that lies behind all of them;
 * capsules are the nearest of two end balls and a round wall, and a ball is a capsule without
 * height. EnterConvex picks the way by shape type and has no answer for other types. The direction
 * must have length 1, or the distances to balls and capsules come out wrong.
 */
#include "engine/physics/world/ConvexRay.h"

#include <BulletCollision/CollisionShapes/btConvexPolyhedron.h>
#include <btBulletCollisionCommon.h>

#include "engine/physics/world/BulletMath.h"

namespace engine {

namespace {

using Entry = std::optional<ConvexEntry>;

/// Cuts a ray at plane after plane until what lies inside of all is left.
struct Clip {
    Vector3 origin;
    Vector3 direction;
    float enter = -INFINITY;
    float leave = INFINITY;
    Vector3 normal{0};

    /// The side to which `outwards` points is cut away.
    void Cut(const Vector3& outwards, float offset) {
        // For a top face at 1 and a ray going straight down from 5, height is 4 and slope -1, so
        // it enters at 4. The bottom face gives -6 and 1, so it leaves at 6.
        const float height = glm::dot(outwards, origin) - offset;
        const float slope = glm::dot(outwards, direction);
        if (slope == 0) {
            // A parallel ray outside one plane misses the whole shape, and no later cut can raise
            // `leave` again.
            if (height > 0) leave = -INFINITY;
            return;
        }
        const float distance = -height / slope;
        if (slope > 0) {
            leave = std::min(leave, distance);
        } else if (distance > enter) {
            // The last plane to be crossed inwards is the face that is hit, so it gives the
            // normal.
            enter = distance;
            normal = outwards;
        }
    }
    // A start inside leaves `enter` negative; a miss leaves one plane's inner side before it
    // reaches another's.
    Entry Result() const { return enter > 0 && enter <= leave ? Entry({enter, normal}) : std::nullopt; }
};

Entry EnterBox(const btBoxShape& box, const Vector3& origin, const Vector3& direction) {
    const Vector3 extents = ToVector(box.getHalfExtentsWithMargin());
    Clip clip{origin, direction};
    for (int axis = 0; axis < 3; ++axis) {
        Vector3 outwards(0);
        outwards[axis] = 1;
        clip.Cut(outwards, extents[axis]);
        clip.Cut(-outwards, extents[axis]);
    }
    return clip.Result();
}

Entry EnterHull(const btConvexHullShape& hull, const Vector3& origin, const Vector3& direction) {
    Clip clip{origin, direction};
    const btAlignedObjectArray<btFace>& faces = hull.getConvexPolyhedron()->m_faces;
    for (int i = 0; i < faces.size(); ++i) {
        const btScalar* plane = faces[i].m_plane;
        // The library's planes are n * x + d = 0, hence the sign. The hull's polyhedral features
        // must have been initialized, or there is no polyhedron to read.
        clip.Cut({plane[0], plane[1], plane[2]}, -plane[3]);
    }
    return clip.Result();
}

/// The distance to a round thing, given the nearest point of the ray's line to its middle.
float EnterCircle(float middle, const Vector3& nearest, float radius, float speed) {
    // Half the chord, squared: with radius 5 and a line passing at 3 it is 16, so the hit is 4
    // before the middle.
    const float depth = radius * radius - glm::dot(nearest, nearest);
    return depth < 0 ? INFINITY : middle - std::sqrt(depth) / speed;
}

float EnterBall(const Vector3& center, float radius, const Vector3& origin, const Vector3& direction) {
    const float middle = glm::dot(center - origin, direction);
    return EnterCircle(middle, origin + direction * middle - center, radius, 1);
}

Entry EnterCapsule(int axis, float halfHeight, float radius, const Vector3& origin, const Vector3& direction) {
    Vector3 top(0);
    top[axis] = halfHeight;
    const auto fromCore = [&](Vector3 point) {
        point[axis] -= std::clamp(point[axis], -halfHeight, halfHeight);
        return point;
    };
    const Vector3 start = fromCore(origin);
    if (glm::dot(start, start) <= radius * radius) return {};

    float distance = std::min(EnterBall(top, radius, origin, direction), EnterBall(-top, radius, origin, direction));
    Vector3 across = direction;
    across[axis] = 0;
    Vector3 aside = origin;
    aside[axis] = 0;
    const float speed = glm::length(across);
    if (speed > 1e-6f) {
        // `across` is shorter than 1 on a slanted ray; dividing by its square keeps the result a
        // distance along the full ray.
        const float middle = -glm::dot(aside, across) / (speed * speed);
        const float wall = EnterCircle(middle, aside + across * middle, radius, speed);
        // The wall counts between the end balls alone. A missed wall is infinite and fails this
        // test too.
        if (std::abs(origin[axis] + direction[axis] * wall) <= halfHeight) distance = std::min(distance, wall);
    }
    // The start is outside and the shape convex, so a ball behind the start means that all of it
    // is behind.
    if (!(distance > 0) || distance == INFINITY) return {};
    return ConvexEntry{distance, fromCore(origin + direction * distance)};
}

} // namespace

std::optional<ConvexEntry> EnterConvex(const btCollisionShape& shape, const Vector3& origin, const Vector3& direction) {
    switch (shape.getShapeType()) {
        case BOX_SHAPE_PROXYTYPE: return EnterBox(static_cast<const btBoxShape&>(shape), origin, direction);
        case CONVEX_HULL_SHAPE_PROXYTYPE:
            return EnterHull(static_cast<const btConvexHullShape&>(shape), origin, direction);
        case SPHERE_SHAPE_PROXYTYPE:
            return EnterCapsule(1, 0, static_cast<const btSphereShape&>(shape).getRadius(), origin, direction);
        case CAPSULE_SHAPE_PROXYTYPE: {
            const auto& capsule = static_cast<const btCapsuleShape&>(shape);
            return EnterCapsule(capsule.getUpAxis(), capsule.getHalfHeight(), capsule.getRadius(), origin, direction);
        }
        default: return {};
    }
}

} // namespace engine
