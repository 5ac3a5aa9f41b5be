/*
 * Fills in a class left at None from the vehicle above; without one it logs an error and the class
 * stays None.
 */
#include "game/vehicles/details/CompenentWithVehicleClassSpecification.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void CompenentWithVehicleClassSpecification::OnEditorValidate() {
    // A class given in the template, or found by an earlier call, is kept.
    if (vehicleClass != VehicleClass::None) return;
    if (const auto* vehicle = Object().GetAbove<VehicleController>()) {
        vehicleClass = vehicle->VehicleClass;
    } else {
        Log::Error("Component {0} on {1} need VehicleController on this or parent(s) object(s)",
                   ShortNameOf(typeid(*this)), Object().name);
    }
}

} // namespace game
