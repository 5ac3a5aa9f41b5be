/*
 * Forwards each static query to the PhysicsWorld of the current App, with layers and triggers
 * packed into the filter that the world takes. Some questions are special cases of others: a line
 * is a ray whose length is measured, and a checked sphere is a capsule with both ends in one
 * place. Nothing is stored here, so an answer depends on which App is current at the call.
 */
#include "engine/physics/Physics.h"

#include "engine/core/App.h"
#include "engine/physics/world/PhysicsWorld.h"

namespace engine {

namespace {
PhysicsWorld& World() { return App::Current().Use<PhysicsWorld>(); }
} // namespace

std::optional<RayHit> Physics::RayCast(const Vector3& origin, const Vector3& direction, float length,
                                       std::uint32_t layers, Triggers triggers) {
    return World().RayCast(origin, direction, length, {layers, triggers});
}

std::vector<RayHit> Physics::RayCastAll(const Vector3& origin, const Vector3& direction, float length,
                                        std::uint32_t layers, Triggers triggers) {
    return World().RayCastAll(origin, direction, length, {layers, triggers});
}

std::optional<RayHit> Physics::LineCast(const Vector3& from, const Vector3& to, std::uint32_t layers,
                                        Triggers triggers) {
    // The world normalises the direction, so the distance has to go along separately: from (0, 0,
    // 0) to (0, 3, 4) is a ray of length 5. Two equal points leave no direction and hit nothing.
    return World().RayCast(from, to - from, glm::distance(from, to), {layers, triggers});
}

std::optional<RayHit> Physics::SphereCast(const Vector3& origin, float radius, const Vector3& direction, float length,
                                          std::uint32_t layers, Triggers triggers) {
    return World().SphereCast(origin, radius, direction, length, {layers, triggers});
}

bool Physics::CheckSphere(const Vector3& center, float radius, std::uint32_t layers, Triggers triggers) {
    return CheckCapsule(center, center, radius, layers, triggers);
}

std::vector<Collider*> Physics::OverlapSphere(const Vector3& center, float radius, std::uint32_t layers,
                                              Triggers triggers) {
    // For equal centres Overlap() tests a ball in place of a capsule without height.
    return World().Overlap(center, center, radius, {layers, triggers});
}

bool Physics::CheckCapsule(const Vector3& a, const Vector3& b, float radius, std::uint32_t layers, Triggers triggers,
                           std::span<const SceneObject* const> ignoredRoots) {
    return World().Overlaps(a, b, radius, {layers, triggers}, ignoredRoots);
}

std::vector<Collider*> Physics::OverlapCapsule(const Vector3& a, const Vector3& b, float radius, std::uint32_t layers,
                                               Triggers triggers) {
    return World().Overlap(a, b, radius, {layers, triggers});
}

void Physics::SetSolverIterations(int count) { World().SetSolverIterations(count); }

} // namespace engine
