/*
 * Remembers the player's vehicle when the main tank appears, and from then on switches its
 * visibility as the trigger meets its colliders.
 */
#include "game/battle/camera/siblings/VehicleCameraCollision.h"

#include "engine/physics/Collider.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void VehicleCameraCollision::OnCreated() {
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&VehicleCameraCollision::OnMainTankAppeared>(this));
}

void VehicleCameraCollision::OnMainTankAppeared() { myVehicle = BattleController::MyVehicle(); }

void VehicleCameraCollision::ShowIfMine(const Collider& collider, bool visible) {
    const SceneObject* parent = collider.Object().Parent();
    // Contacts before that moment change nothing, nor does a collider whose direct parent is
    // neither the vehicle nor its turret.
    if (!myVehicle || !parent) return;
    if (parent == &myVehicle->Object() || parent == myVehicle->Turret()) myVehicle->SetIsVisible(visible);
}

} // namespace game
