#include "engine/animation/ClipPlayer.h"
#include "engine/content/Describe.h"
#include "game/vehicles/death/CrashTransformVehicle.h"
#include "game/vehicles/death/CrashableVehicleAircraft.h"
#include "game/vehicles/death/CrashableVehicleBase.h"
#include "game/vehicles/death/CrashableVehicleSpaceship.h"
#include "game/vehicles/death/CrashableVehicleTank.h"

namespace game {

void RegisterDeath(engine::Types& types) {
    types.Add<CrashableRobot, CrashableVehicleTank, CrashableVehicleAircraft, CrashableVehicleSpaceship,
              CrashTransformVehicle>();
}

} // namespace game
