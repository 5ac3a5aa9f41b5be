#pragma once
#include <optional>

#include "game/core/events/EventInfo.h"
#include "game/data/catalogue/GunShellInfo.h"

namespace game {

class VehicleController;

/// What `ShellHit` and `TankTakesDamage` carry, in the order of their elements. Only a vehicle's owner changes its
/// health; whoever fires works out the damage and tells him.
struct DamageMessage {
    int victimId = 0;
    int damage = 0; ///< after the victim's formula
    int attackerId = 0;
    GunShellInfo::ShellType shellType = GunShellInfo::ShellType::Usual;
    int hits = 1;
    engine::Vector3 point{0};      ///< in the victim's own space for `ShellHit`, else in the world; zero for none
    std::optional<int> distance{}; ///< metres; missiles and thrown grenades send none

    EventInfo_U ToPayload() const;
    /// Throws for an element that is missing or of another type, which ends the handler that asked.
    static DamageMessage FromPayload(const EventInfo* info);
    /// As `TankTakesDamage` to the victim's owner, and once to this client, whose statistics count what it deals.
    void SendAtOnce(const VehicleController& victim) const;
};

/// To the client that owns the vehicle: its player's, or the master for a bot.
void SendToOwnerOf(const VehicleController& vehicle, EventId id, const EventInfo& info);

} // namespace game
