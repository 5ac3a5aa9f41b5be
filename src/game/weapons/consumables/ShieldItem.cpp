#include "game/weapons/consumables/ShieldItem.h"

#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

namespace {
SceneObject& BodyOf(const VehicleController& vehicle) { return vehicle.Body() ? *vehicle.Body() : vehicle.Object(); }
} // namespace

bool ShieldItem::Appear() {
    MountOn(BodyOf(*owner));
    if (auto* bodykit = owner->BodykitController()) bodykit->ShowShield(true, consumableInfo->duration);
    return true;
}

void ShieldItem::Disappearing() {
    if (auto* bodykit = owner ? owner->BodykitController() : nullptr) bodykit->ShowShield(false, 0);
    ShieldBase::Disappearing();
}

bool ShieldZP::Appear() {
    // LATER(TankControllerZP): mount on its MiddleBottomPoint when the owner is one and has that point
    MountOn(BodyOf(*owner));
    Object().SetActive(true);
    return true;
}

} // namespace game
