/*
 * Colliders found in a sphere are traced up to their vehicles, giving a list in order of first
 * appearance.
 */
#include "game/weapons/shells/VehiclesInBlast.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

std::vector<VehicleController*> VehiclesOf(std::span<Collider* const> colliders) {
    std::vector<VehicleController*> vehicles;
    for (const Collider* collider : colliders) {
        auto* vehicle = collider->Object().GetAbove<VehicleController>();
        if (!vehicle || !vehicle->data) continue; // one that never spawned has no armour to lose
        // A vehicle can have several colliders in the blast; without this check, splash damage
        // would hit it once for each.
        if (std::ranges::find(vehicles, vehicle) == vehicles.end()) vehicles.push_back(vehicle);
    }
    return vehicles;
}

std::vector<VehicleController*> VehiclesInBlast(const Vector3& center, float radius) {
    return VehiclesOf(Physics::OverlapSphere(center, radius, BattleController::CommonVehicleMask()));
}

} // namespace game
