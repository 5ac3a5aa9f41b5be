#pragma once
#include <optional>

#include "engine/physics/RayHit.h"

namespace game {

struct CheckedVehicle;

/// A ray that is cast at one vehicle frame after frame. Most such rays end at the same rock as last time: a short cast
/// around that place says so for a fraction of the cost, and the answer is that of the whole ray.
class SightLine {
public:
    /// The hit, when the first thing that the ray meets is the vehicle's body. `direction` has unit length.
    std::optional<engine::RayHit> CastAt(const CheckedVehicle& candidate, const engine::Vector3& origin,
                                         const engine::Vector3& direction, float length, std::uint32_t hitMask);

private:
    std::optional<float> blockedAt; ///< metres from the origin
};

} // namespace game
