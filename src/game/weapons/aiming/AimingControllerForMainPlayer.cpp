// How the player's aim meets an enemy. Which one it takes, with and without automatic aiming, is decided in
// AimingController.WhichEnemy.cpp.
#include "game/weapons/aiming/AimingControllerForMainPlayer.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/input/BattleDataRoot.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/aiming/AimingKeepTargetData.h"
#include "game/weapons/aiming/AreaInCameraScreenForAimingWrapper.h"
#include "game/weapons/aiming/SpecialPointsForAimingContainer.h"

namespace game {

using namespace engine;

AimingControllerForMainPlayer::AimingControllerForMainPlayer(VehicleController& owner)
    : AimingControllerBase(owner), frames(AreaInCameraScreenForAimingWrapper::Instance()) {
    // Room is made beforehand so that a pass can fill the lists without allocating, as long as no
    // list outgrows MAX_TARGETS_QUANTITY_ON_MAP.
    for (auto* list : {&checkedVehiclesMainZone, &checkedVehiclesSmallZoneVertical, &checkedVehiclesSmallZone}) {
        list->reserve(MAX_TARGETS_QUANTITY_ON_MAP);
    }
}

const AreaInCameraScreenForAimingBase* AimingControllerForMainPlayer::ScreenAreas() const {
    // Null without a wrapper, and also as long as the wrapper hasn't measured its frames.
    return frames ? frames->AreaInCameraScreenForAiming() : nullptr;
}

// All four lists must be emptied together: their entries hold bare vehicle pointers that are good
// for one pass only.
void AimingControllerForMainPlayer::ClearCheckedVehicles() {
    AimingControllerBase::ClearCheckedVehicles();
    checkedVehiclesMainZone.clear();
    checkedVehiclesSmallZoneVertical.clear();
    checkedVehiclesSmallZone.clear();
}

// Tries the centre and the top first, then the vehicle's special points in their order. The first
// hit ends the search and is remembered for the keep-target mode.
bool AimingControllerForMainPlayer::CheckTargetInArea(AimingAreaInInterface area, const CheckedVehicle& checkedVeh) {
    const auto remember = [](SceneObject& point, const Vector3& shift) {
        BattleDataRoot::AimingKeepTarget().LastSuccessfulAimingPoint = &point;
        BattleDataRoot::AimingKeepTarget().LastSuccessfulAimingPointShift = shift;
        return true;
    };
    VehicleController& vehicle = *checkedVeh.vehicle;
    if (CheckCenterAndTop(checkedVeh, area)) {
        // The shift is an offset in world axes: a vehicle at height 2 whose bounds have their
        // centre at height 3.5 gives a shift of 1.5 upwards.
        return remember(vehicle.Object(), checkedVeh.bounds.center - vehicle.Object().Position());
    }
    const SpecialPointsForAimingContainerBase* special = vehicle.SpecialPointsForAiming();
    if (!special) return false;
    // The distance is stored squared while the container expects metres: 400 becomes 20.
    for (const Ref<SceneObject>& point : special->GetPointsForRangeToTarget(std::sqrt(checkedVeh.sqrDistance))) {
        // Empty entries are skipped. The point itself is the aim here, so its shift is zero.
        if (point && CheckVehZoneHit(checkedVeh, point->Position(), area)) return remember(*point, Vector3(0));
    }
    return false;
}

bool AimingControllerForMainPlayer::AdditionalVehZoneHitChecks(VehicleController& vehicle,
                                                               const Vector3& pointForAiming,
                                                               AimingAreaInInterface area) const {
    const BattleCamera* camera = BattleCamera::Instance();
    if (!camera || !ScreenAreas()->IsPointInAimingFrame(pointForAiming, area)) return false;
    // The line starts at the camera, not at a hand, so an obstacle that hides the point from the
    // player rules it out even if the gun has a clear path. Meeting nothing counts as seen,
    // because a point needn't lie inside a collider.
    const auto hit = Physics::LineCast(camera->Object().Position(), pointForAiming, hitMask, Triggers::Ignore);
    return !hit || &hit->collider->Object().Root() == &vehicle.Object();
}

void AimingControllerForMainPlayer::ApplyTarget(VehicleController* newTarget) {
    AimingControllerBase::ApplyTarget(newTarget);
    AimingKeepTargetData& keep = BattleDataRoot::AimingKeepTarget();
    keep.LastSuccessfulAimingVehicle = newTarget;
    // The sight is drawn from `aimingHit`, which the last successful CheckVehZoneHit has left.
    if (newTarget) return BattleGUI::ShowGunSightForWorld(aimingHit.point, aimingHit.distance);

    // Point and shift are read as a sum, so they are cleared together.
    keep.LastSuccessfulAimingPoint = nullptr;
    keep.LastSuccessfulAimingPointShift = Vector3(0);
    // Shots still fly towards a kept enemy that can't be hit.
    const SceneObject* kept = keep.IsActive() && keep.CurrentKeepTarget ? keep.CurrentKeepTarget->Turret() : nullptr;
    // Must stay after the base call, so that the turret's place is the value that remains.
    if (kept) hitInTargetPosition = kept->Position();
}

} // namespace game
