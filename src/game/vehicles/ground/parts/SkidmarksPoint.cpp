/*
 * Ties a point on the vehicle to one wheel and extends that wheel's strip of marks.
 * CheckGroundContact stores the contact that Draw then uses, so it has to succeed before Draw is
 * called. The number of the strip's last section is kept between calls, and Chop drops it, so that
 * the next mark starts a new strip.
 */
#include "game/vehicles/ground/parts/SkidmarksPoint.h"

#include "game/vehicles/VehicleController.h"
#include "game/vehicles/ground/parts/ISkidmarksHittable.h"
#include "game/vehicles/ground/parts/Skidmarks.h"

namespace game {

using namespace engine;

void SkidmarksPoint::OnCreated() {
    vehicleController = Object().GetAbove<VehicleController>();
    if (!vehicleController) return;
    ClaimClosestWheel();
    bus.Add(EventId::TankKilled, On<&SkidmarksPoint::OnTankKilled>(this));
    bus.Add(EventId::TankRespawned, On<&SkidmarksPoint::OnTankRespawned>(this));
}

void SkidmarksPoint::ClaimClosestWheel() {
    float nearest = INFINITY;
    // The wheel interface is not itself a component, so all components are searched and cast.
    // Claimed wheels are passed over, which lets several points share out the wheels between them.
    for (Component* part : vehicleController->Object().GetAllBelow<Component>()) {
        auto* wheel = dynamic_cast<ISkidmarksHittable*>(part);
        const float distance = glm::distance(part->Object().Position(), Object().Position());
        if (!wheel || wheel->HasSkidmarksPoint || distance >= nearest) continue;
        nearest = distance;
        closestWheel = wheel;
    }
    if (closestWheel) closestWheel->HasSkidmarksPoint = true;
}

bool SkidmarksPoint::CheckGroundContact() {
    return closestWheel && closestWheel->TryGetGroundTouchHit(hitPoint, hitNormal);
}

void SkidmarksPoint::Draw() {
    if (Skidmarks* skidmarks = Skidmarks::Instance()) {
        // This lift of 0.01 adds to the 0.02 of Skidmarks, so a mark lies 0.03 above the contact.
        lastSkidmarkId = skidmarks->AddSkidMark(hitPoint + hitNormal * GROUND_OFFSET, hitNormal, 1, lastSkidmarkId);
    }
}

// Without a cut here, the first mark after a respawn could be joined to the place of death.
void SkidmarksPoint::OnTankKilled(EventId, const EventInfo* info) {
    if (As<EventInfo_III>(info).int1 == vehicleController->PlayerId()) Chop();
}

void SkidmarksPoint::OnTankRespawned(EventId, const EventInfo* info) {
    if (As<EventInfo_I>(info).int1 == vehicleController->PlayerId()) Chop();
}

} // namespace game
