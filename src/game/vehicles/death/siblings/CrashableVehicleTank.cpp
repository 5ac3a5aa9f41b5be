/*
 * Releases the wreck at death with its turret turned as in life, then lowers it frame by frame.
 * Reaching the depth only clears isDescending: the wreck stays there until a respawn, or the main
 * tank's appearance, restores it.
 */
#include "game/vehicles/death/siblings/CrashableVehicleTank.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/death/siblings/CrashTransformVehicle.h"

namespace game {

using namespace engine;

void CrashableVehicleTank::OnTankKilled(EventId id, const EventInfo* info) {
    CrashableVehicleWithWreck::OnTankKilled(id, info);
    CrashableVehicleBase::OnTankKilled(id, info); // NOLINT(bugprone-parent-virtual-call): it announces the end
}

void CrashableVehicleTank::OnMainTankAppeared() {
    // The base class restores on every such event; here the wrecks of other vehicles stay when the
    // main tank appears.
    if (vehicleController->IsMain()) Restore();
}

void CrashableVehicleTank::Crash() {
    if (crashObject->turret) crashObject->turret->SetLocalRotation(vehicleController->Turret()->LocalRotation());
    CrashableVehicleWithWreck::Crash();
    SetActiveOtherObjects(false);
    // Measured once from the released wreck: from height 10 it sinks to 6.5, which takes about
    // 10.6 seconds at 0.33 a second.
    destination = crashObject->Object().Position() - UP * DESCENDING_DEPTH;
    isDescending = true;
}

void CrashableVehicleTank::OnFrame() {
    if (!isDescending || !crashObject) return;
    SceneObject& wreck = crashObject->Object();
    wreck.SetPosition(MoveTowards(wreck.Position(), destination, DESCENDING_SPEED * Time::Delta()));
    isDescending = glm::distance(wreck.Position(), destination) > DISTANCE_COMPARISON_ACCURACY;
}

void CrashableVehicleTank::Restore() {
    // Cleared before the wreck goes back, or OnFrame would pull it towards the old destination.
    isDescending = false;
    CrashableVehicleWithWreck::Restore();
    if (crashObject->turret) {
        crashObject->turret->SetLocalRotation(NO_ROTATION);
    } else {
        Log::Warning("Не навешен CrashTransformVehicle.turret!");
    }
    SetActiveOtherObjects(true);
}

void CrashableVehicleTank::SetActiveOtherObjects(bool value) const {
    const BodykitController* bodykit = vehicleController->BodykitController();
    if (!bodykit) return;
    for (const Ref<SceneObject>& special : bodykit->SpecialObjectTransforms()) {
        if (special) special->SetActive(value);
    }
}

} // namespace game
