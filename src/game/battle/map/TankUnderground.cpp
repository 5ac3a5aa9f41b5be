#include "game/battle/map/TankUnderground.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void TankUnderground::OnTriggerEntered(Collider& other) {
    VehicleController* vehicle = other.Object().GetAbove<VehicleController>();
    // A wreck comes back when its time has come.
    if (!vehicle || !vehicle->IsMine() || !vehicle->IsAvailable()) return;
    Log::Error("Сработал TankUnderground ForceRespawn");
    vehicle->MakeRespawnForced(false);
}

} // namespace game
