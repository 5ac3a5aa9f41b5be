#pragma once
#include <optional>

namespace game {

class EventInfo;
class VehicleController;

/// A hit that the player's own vehicle has taken.
struct OwnDamage {
    VehicleController& victim;
    VehicleController* attacker; ///< null when he has left
    int amount;

    /// Of a `TankDamageApplied`; none when another vehicle was hit, or without an own one.
    static std::optional<OwnDamage> FromEvent(const EventInfo* info);
};

} // namespace game
