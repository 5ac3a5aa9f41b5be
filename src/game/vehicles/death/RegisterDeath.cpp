/*
 * Adds the vehicle death components to the engine's type registry. `CrashableVehicleBase` is not
 * listed itself, only classes such as `CrashableRobot` that build on it.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Describe.h"
#include "game/vehicles/death/CrashableVehicleBase.h"
#include "game/vehicles/death/siblings/CrashTransformVehicle.h"
#include "game/vehicles/death/siblings/CrashableVehicleAircraft.h"
#include "game/vehicles/death/siblings/CrashableVehicleSpaceship.h"
#include "game/vehicles/death/siblings/CrashableVehicleTank.h"

namespace game {

void RegisterDeath(engine::Types& types) {
    types.Add<CrashableRobot, CrashableVehicleTank, CrashableVehicleAircraft, CrashableVehicleSpaceship,
              CrashTransformVehicle>();
}

} // namespace game
