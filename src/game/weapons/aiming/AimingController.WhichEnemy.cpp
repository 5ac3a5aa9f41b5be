// Which of several enemies a gun aims at by itself: the nearest of those ahead that it can hit. The player's own first
// looks in the middle of his screen, then, with automatic aiming, further out (_AimingFrames.json says how far); an
// enemy that he keeps (AimingKeepTargetData.cpp) comes before all.
#include "game/weapons/aiming/AimingControllerForMainPlayer.h"

#include "game/battle/flow/BattleController.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/BattleDataRoot.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/aiming/AimingControllerForBot.h"
#include "game/weapons/aiming/AimingKeepTargetData.h"
#include "game/weapons/aiming/AreaInCameraScreenForAimingWrapper.h"

namespace game {

using namespace engine;
using enum AimingAreaInInterface;

// CheckVehZoneHit uses this as the length of the ray from the head.
float VehicleController::MaxAimDistance() const { return 500; } // metres

// Starts each pass afresh. FindTarget and the hit checks work on the list and the head position
// stored here, so this has to run before them.
void AimingControllerBase::CollectAimedVehicles() {
    ClearCheckedVehicles();
    // Set before the loop, because IsTargetReasonableToAiming already compares candidates with
    // them.
    headPosition = shotPointMain->Position();
    headForward = shotPointMain->Forward();
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (!vehicle || !IsTargetReasonableToAiming(*vehicle)) continue;
        // Measured from the owner's body, not from the gun. The squared length sorts like the
        // length itself and saves a root: 3 metres ahead and 4 aside gives 25.
        const Vector3 way = vehicle->Object().Position() - owner.Object().Position();
        checkedVehiclesMainVertical.push_back({vehicle.Get(), vehicle->GetEntireAimBounds(), glm::dot(way, way)});
    }
    std::ranges::sort(checkedVehiclesMainVertical, {}, &CheckedVehicle::sqrDistance);
}

bool AimingControllerBase::IsTargetReasonableToAiming(VehicleController& candidate) const {
    // The dot product only drops what lies behind the shot point; a vehicle exactly to the side
    // gives 0 and stays. The narrower shooting angle is checked later, for the point aimed at.
    return candidate.IsAvailable() && &candidate != &owner &&
           glm::dot(headForward, candidate.Object().Position() - headPosition) >= 0 &&
           !VehicleController::AreFriends(&owner, &candidate);
}

VehicleController* AimingControllerForBot::FindTarget() {
    // The list is sorted, so the first candidate that can be hit is also the nearest one, and no
    // rays are spent on those behind it.
    for (const CheckedVehicle& candidate : checkedVehiclesMainVertical) {
        if (CheckCenterAndTop(candidate, AimingAreaInInterface::None)) return candidate.vehicle;
    }
    return nullptr;
}

// --- The player's own

bool AimingControllerForMainPlayer::IsTargetReasonableToAiming(VehicleController& candidate) const {
    // Without screen areas nobody is accepted and the list stays empty. That is why the loop in
    // CollectAimedVehicles can use ScreenAreas() without a check of its own.
    return ScreenAreas() && AimingControllerBase::IsTargetReasonableToAiming(candidate) &&
           ScreenAreas()->IsTargetInAimingFrame(&candidate, MainVertical);
}

void AimingControllerForMainPlayer::CollectAimedVehicles() {
    AimingControllerBase::CollectAimedVehicles();
    // Each list stays in the order of the first one: nearest first.
    for (const CheckedVehicle& candidate : checkedVehiclesMainVertical) {
        const auto isIn = [&](auto area) { return ScreenAreas()->IsTargetInAimingFrame(candidate.vehicle, area); };
        // Asked apart from Main: a vertical area has no upper or lower border, so an enemy high
        // above can be in SmallVertical and yet outside Main. Small is asked only of those in
        // Main.
        if (isIn(SmallVertical)) checkedVehiclesSmallZoneVertical.push_back(candidate);
        if (!isIn(Main)) continue;
        checkedVehiclesMainZone.push_back(candidate);
        if (isIn(Small)) checkedVehiclesSmallZone.push_back(candidate);
    }
    // Shared through BattleDataRoot and found anew in each pass. It goes by the place on the
    // screen alone; whether the gun can hit the vehicle is not asked.
    Ref<VehicleController>& first = BattleDataRoot::AimingKeepTarget().MostPriorityVehicleInAimingZone;
    first = nullptr;
    // The first area that holds anyone decides, and its nearest vehicle is taken: a distant enemy
    // in Small comes before a close one that is only in Main.
    for (const auto area : {Small, SmallVertical, Main, MainVertical}) {
        if (!first && !FindTargetsForArea(area).empty()) first = FindTargetsForArea(area).front().vehicle;
    }
}

// Returns one of the member lists itself, not a copy, so the result changes with the next
// collection. None falls to the default and gives the widest list.
const std::vector<CheckedVehicle>& AimingControllerForMainPlayer::FindTargetsForArea(AimingAreaInInterface area) const {
    switch (area) {
        case Main: return checkedVehiclesMainZone;
        case SmallVertical: return checkedVehiclesSmallZoneVertical;
        case Small: return checkedVehiclesSmallZone;
        default: return checkedVehiclesMainVertical;
    }
}

VehicleController* AimingControllerForMainPlayer::FindTarget() {
    AimingKeepTargetData& keep = BattleDataRoot::AimingKeepTarget();
    // A kept enemy that is gone or no longer available ends the keeping, and the usual search
    // below runs in the same pass.
    if (!keep.CurrentKeepTarget || !keep.CurrentKeepTarget->IsAvailable()) keep.SetActiveState(false);
    // While the keeping is active no other enemy is tried, even if the kept one can't be hit at
    // the moment.
    if (keep.IsActive()) return AimingInKeepTarget() ? keep.CurrentKeepTarget.Get() : nullptr;

    // An enemy in the narrow strip that can be hit wins over a nearer one that is only in a wider
    // area; distance counts only within one area.
    for (const auto area : {SmallVertical, Main, MainVertical}) {
        if (VehicleController* found = FindTargetInTargetsGroupInArea(area)) return found;
    }
    return nullptr;
}

VehicleController* AimingControllerForMainPlayer::FindTargetInTargetsGroupInArea(AimingAreaInInterface area) {
    const bool isWide = area == MainVertical || area == Main;
    // Without automatic aiming only SmallVertical is left to search. A kept enemy does not pass
    // through here, so this setting does not stop it in this method.
    if (isWide && *ProfileInfo::autoAimingType == AutoAimingType::WithoutAutoAiming) return nullptr;
    for (const CheckedVehicle& candidate : FindTargetsForArea(area)) {
        if (CheckTargetInArea(area, candidate)) return candidate.vehicle;
    }
    return nullptr;
}

bool AimingControllerForMainPlayer::AimingInKeepTarget() {
    AimingKeepTargetData& keep = BattleDataRoot::AimingKeepTarget();
    // Searches the list of this pass, so the kept enemy must still be ahead and within
    // MainVertical to be found.
    const auto kept =
        std::ranges::find(checkedVehiclesMainVertical, keep.CurrentKeepTarget.Get(), &CheckedVehicle::vehicle);
    if (kept == checkedVehiclesMainVertical.end()) {
        keep.TargetMissed();
        return false;
    }
    // Being in the list is enough for this; it happens even if the check in the next line then
    // finds no line of fire.
    keep.RefreshLoyalty();
    return CheckTargetInArea(MainVertical, *kept);
}

} // namespace game
