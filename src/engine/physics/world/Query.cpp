/*
 * Prepares the way of a cast, with a unit direction and a limited length, and turns the nearest
 * raw hit into the one callers get.
 */
#include "engine/physics/world/Query.h"

#include "engine/physics/RigidBody.h"

namespace engine {

namespace {
constexpr float ENDLESS = 100'000; ///< metres
} // namespace

Way::Way(const Vector3& origin, const Vector3& towards, float length)
    : origin(origin), direction(Normalized(towards)), length(std::min(length, ENDLESS)) {
    // One NaN or infinity makes the whole sum not finite. A NaN length fails the last comparison.
    isValid = std::isfinite(origin.x + origin.y + origin.z + direction.x + direction.y + direction.z) &&
              direction != Vector3(0) && length > 0;
}

RayHit RawHit::ToHit(const Way& way) const {
    RayHit hit;
    hit.distance = distance;
    hit.point = way.origin + way.direction * distance;
    // The normal is turned against the way: going along +z, a normal of +z becomes -z.
    hit.normal = glm::dot(normal, way.direction) > 0 ? -Normalized(normal) : Normalized(normal);
    hit.collider = collider;
    hit.body = collider->Body();
    return hit;
}

} // namespace engine
