/*
 * Attaches two kinds of shield to their owner as they appear. One mounts on the body and has the
 * bodykit show the shield for the item's duration; the other mounts on the ground vehicle's own
 * point if there is one, and on the body if not.
 */
#include "game/weapons/siblings/ShieldItem.h"

#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/ground/TankControllerZP.h"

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
    // By now the owner may be gone, but the base class still has to finish its part.
    if (auto* bodykit = owner ? owner->BodykitController() : nullptr) bodykit->ShowShield(false, 0);
    ShieldBase::Disappearing();
}

bool ShieldZP::Appear() {
    const auto* ownerAsControllerZP = dynamic_cast<TankControllerZP*>(owner.Get());
    const bool hasPoint = ownerAsControllerZP && ownerAsControllerZP->MiddleBottomPoint;
    MountOn(hasPoint ? *ownerAsControllerZP->MiddleBottomPoint : BodyOf(*owner));
    Object().SetActive(true);
    return true;
}

} // namespace game
