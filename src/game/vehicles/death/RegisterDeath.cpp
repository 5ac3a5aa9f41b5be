#include "game/vehicles/death/RegisterDeath.h"

#include "engine/content/Describe.h"
#include "game/vehicles/death/CrashTransformVehicle.h"
#include "game/vehicles/death/CrashableVehicleBase.h"

namespace game {

void RegisterDeath(engine::Types& types) { types.Add<CrashableRobot, CrashTransformVehicle>(); }

} // namespace game
