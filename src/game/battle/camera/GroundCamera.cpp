/*
 * Places the ground camera for the vehicle it follows and hides that vehicle while the camera's
 * trigger is inside it. Follow stores the camera point and the collision mask for the motions of
 * derived cameras.
 */
#include "game/battle/camera/GroundCamera.h"

#include "engine/math/Scalars.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Tags.h"
#include "engine/render/Camera.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void GroundCamera::SwitchToMyVehicle() {
    BattleCamera::SwitchToMyVehicle();
    if (!myVehicle) return;
    // Clears the offset from the parent, so the camera sits exactly where its parent does.
    Object().SetLocalRotation(NO_ROTATION);
    Object().SetLocalPosition({});
    Follow(*myVehicle);
}

void GroundCamera::Follow(const VehicleController& vehicle) {
    if (const SceneObject* point = vehicle.ForCam()) SetCamDeltaPosition(point->Position());
    cameraCollisionMask = vehicle.OthersLayerMask() | BattleController::ObstacleMask();
}

void GroundCamera::SetCamDeltaPosition(const Vector3& worldCamPos) {
    if (!vehicleInView) vehicleInView = currentState == &showKillerState ? killer : myVehicle;
    // Kept in the turret's space, so the point turns along with the turret.
    if (vehicleInView && vehicleInView->Turret()) camDeltaPos = vehicleInView->Turret()->PointToLocal(worldCamPos);
}

bool GroundCamera::IsBodyInView(const Collider& collider) const {
    const SceneObject& part = collider.Object();
    if (!vehicleInView || part.tag == Tags::CRIT_ZONE) return false;
    return &part == &vehicleInView->Object() || part.IsBelow(vehicleInView->Object());
}

void GroundCamera::OnTriggerStaying(Collider& other) {
    if (IsBodyInView(other)) vehicleInView->SetIsVisible(false);
}

// Leaving while zoomed doesn't bring the body back.
void GroundCamera::OnTriggerLeft(Collider& other) {
    // The colliders of a vehicle that dies leave too.
    if (IsBodyInView(other) && !IsZoomed() && vehicleInView->IsAvailable()) vehicleInView->SetIsVisible(true);
}

Routine GroundCamera::SettingFOV() {
    // camFOV is read again on each pass, so a new goal set midway is followed too.
    while (!Approximately(camFOV, mainCam->fieldOfView)) {
        co_yield EndOfFrame;
        SetFOV();
    }
}

} // namespace game
