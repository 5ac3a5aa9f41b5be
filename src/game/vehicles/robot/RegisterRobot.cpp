#include "game/vehicles/robot/RegisterRobot.h"

#include "engine/content/Describe.h"
#include "game/vehicles/robot/RobotToWeaponTypeMap.h"

namespace game {

void RegisterRobot(engine::Types& types) { types.Add<RobotToWeaponTypeMap>(); }

} // namespace game
