/*
 * Takes the first listed vehicle that a hand can hit at its centre or top, or none.
 */
#include "game/weapons/aiming/AimingControllerForBot.h"

namespace game {

VehicleController* AimingControllerForBot::FindTarget() {
    for (const CheckedVehicle& candidate : checkedVehiclesMainVertical) {
        if (CheckCenterAndTop(candidate, AimingAreaInInterface::None)) return candidate.vehicle;
    }
    return nullptr;
}

} // namespace game
