/*
 * Turns a damage event into a hit on the player's own vehicle; the vehicle is checked first,
 * because the result holds a reference to it.
 */
#include "game/battle/ui/feedback/OwnDamage.h"

#include "game/battle/flow/BattleController.h"
#include "game/core/events/EventInfo.h"

namespace game {

std::optional<OwnDamage> OwnDamage::FromEvent(const EventInfo* info) {
    const auto& hit = As<EventInfo_U>(info); // victim, damage, attacker
    VehicleController* myVehicle = BattleController::MyVehicle();
    if (!myVehicle || hit[0].AsInt() != BattleController::MyPlayerId()) return std::nullopt;
    return OwnDamage{*myVehicle, BattleController::FindVehicle(hit[2].AsInt()), hit[1].AsInt()};
}

} // namespace game
