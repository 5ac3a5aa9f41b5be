#include "game/weapons/consumables/ShieldItem.h"

#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {
SceneObject& BodyOf(const VehicleController& vehicle) { return vehicle.Body() ? *vehicle.Body() : vehicle.Object(); }
} // namespace

bool ShieldItem::Appear() {
    MountOn(BodyOf(*owner));
    // LATER(BodykitController): owner->BodykitController()->ShowShield(true, consumableInfo->duration)
    return true;
}

void ShieldItem::Disappearing() {
    // LATER(BodykitController): owner->BodykitController()->ShowShield(false, 0)
    ShieldBase::Disappearing();
}

bool ShieldZP::Appear() {
    // LATER(TankControllerZP): mount on its MiddleBottomPoint when the owner is one and has that point
    MountOn(BodyOf(*owner));
    Object().SetActive(true);
    return true;
}

} // namespace game
