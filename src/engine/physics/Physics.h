#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/core/Layers.h"
#include "engine/physics/RayHit.h"

namespace engine {

class SceneObject;

/// Questions about the colliders of the current App, as everything is placed now. None finds a collider in which it
/// starts. Lengths in metres; bad numbers and lengths of 0 hit nothing, an infinite length is 100 km.
struct Physics {
    static std::optional<RayHit> RayCast(const Vector3& origin, const Vector3& direction, float length = INFINITY,
                                         std::uint32_t layers = Layers::SEEN, Triggers triggers = Triggers::Hit);
    /// One hit of each collider, nearest first.
    static std::vector<RayHit> RayCastAll(const Vector3& origin, const Vector3& direction, float length = INFINITY,
                                          std::uint32_t layers = Layers::SEEN, Triggers triggers = Triggers::Hit);
    static std::optional<RayHit> LineCast(const Vector3& from, const Vector3& to, std::uint32_t layers = Layers::SEEN,
                                          Triggers triggers = Triggers::Hit);
    /// First touch of a moving ball; the distance is the way of its centre.
    static std::optional<RayHit> SphereCast(const Vector3& origin, float radius, const Vector3& direction,
                                            float length = INFINITY, std::uint32_t layers = Layers::SEEN,
                                            Triggers triggers = Triggers::Hit);

    static bool CheckSphere(const Vector3& center, float radius, std::uint32_t layers = Layers::SEEN,
                            Triggers triggers = Triggers::Hit);
    /// Distinct colliders in order of their ids.
    static std::vector<Collider*> OverlapSphere(const Vector3& center, float radius,
                                                std::uint32_t layers = Layers::SEEN, Triggers triggers = Triggers::Hit);
    /// The capsule lies around the line between the centres of its two balls. Colliders in the trees of the
    /// `ignoredRoots` don't count.
    static bool CheckCapsule(const Vector3& a, const Vector3& b, float radius, std::uint32_t layers = Layers::SEEN,
                             Triggers triggers = Triggers::Hit, std::span<const SceneObject* const> ignoredRoots = {});
    static std::vector<Collider*> OverlapCapsule(const Vector3& a, const Vector3& b, float radius,
                                                 std::uint32_t layers = Layers::SEEN,
                                                 Triggers triggers = Triggers::Hit);

    /// More of them keep piles and heavy bodies firmer. Starts with 10.
    static void SetSolverIterations(int count);
};

} // namespace engine
