// At which enemy a drone shoots: of those in its reach that no wall hides the one whom its `SearchStrategy` likes best.
// For all drones that is the nearest.
#include "game/weapons/drones/BattleTurret.h"

#include "engine/physics/Physics.h"
#include "game/battle/flow/BattleController.h"
#include "game/weapons/drones/BattleTurretComponent.h"
#include "game/weapons/drones/SearchStrategy.h"

namespace game {

using namespace engine;

bool BattleTurret::IsTargetAccessible(const VehicleController* vehicle) {
    return vehicle && vehicle->IsAvailable() && vehicle->GlobalControlSystemIsOn;
}

bool BattleTurret::CanCatch(const VehicleController* vehicle) const {
    if (!IsTargetAccessible(vehicle)) return false;
    const Vector3 from = TurretTransform().Position();
    const Vector3 to = TurretPointOf(*vehicle);
    return glm::dot(to - from, to - from) < sqrWatchRadius &&
           !Physics::LineCast(from, to, BattleController::ObstacleMask(), Triggers::Ignore);
}

VehicleController* BattleTurret::ChooseTarget() const {
    const VehicleController* owner = component.Owner();
    VehicleController* best = nullptr;
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (vehicle == owner || VehicleController::AreFriends(owner, vehicle.Get()) || !CanCatch(vehicle.Get()))
            continue;
        if (!best || searchStrategy->GetSuitability(*vehicle) > searchStrategy->GetSuitability(*best)) {
            best = vehicle.Get();
        }
    }
    return best;
}

} // namespace game
