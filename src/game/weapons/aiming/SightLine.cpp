/*
 * Casts a ray at a vehicle and remembers where an obstacle stopped it, so that the next call can
 * try a short piece first.
 */
#include "game/weapons/aiming/SightLine.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/aiming/CheckedVehicle.h"

namespace game {

using namespace engine;

std::optional<RayHit> SightLine::CastAt(const CheckedVehicle& candidate, const Vector3& origin,
                                        const Vector3& direction, float length, std::uint32_t hitMask) {
    constexpr float AROUND = 1; // metres before and behind the last obstacle
    const auto isOnVehicle = [&](const RayHit& hit) { return hit.body && hit.body == candidate.vehicle->Rb(); };

    // The short cast counts only if its whole stretch ends before the vehicle's bounds. Blocked at
    // 20 with the vehicle 60 away, it covers 19 to 21.
    if (blockedAt && *blockedAt + AROUND < std::sqrt(candidate.bounds.SqrDistance(origin))) {
        const float from = std::max(*blockedAt - AROUND, 0.0f);
        const auto near = Physics::RayCast(origin + direction * from, direction, *blockedAt + AROUND - from, hitMask);
        if (near && !isOnVehicle(*near)) {
            // The short ray measures from its own start, so `from` is added back.
            blockedAt = from + near->distance;
            return {};
        }
    }
    // Forgotten before the full cast, so that a hit on the vehicle or a miss leaves no old
    // obstacle behind.
    blockedAt.reset();
    auto hit = Physics::RayCast(origin, direction, length, hitMask);
    if (!hit || isOnVehicle(*hit)) return hit;
    blockedAt = hit->distance;
    return {};
}

} // namespace game
