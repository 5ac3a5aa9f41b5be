/*
 * Hands the robot's components and data classes to the engine's type registry in a single call.
 * The classes are template arguments, so the list is fixed when the program is built and nothing
 * is looked up by name here.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/audio/robot/LandingSoundsLibrary.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/battle/bots/vehicles/RobotBotController.h"
#include "game/vehicles/robot/ComponentStandartRobotLogicHierarchy.h"
#include "game/vehicles/robot/FallController.h"
#include "game/vehicles/robot/LegAnkleController.h"
#include "game/vehicles/robot/LegMoverForwardOnly.h"
#include "game/vehicles/robot/RobotController.h"
#include "game/vehicles/robot/RobotToWeaponTypeMap.h"
#include "game/vehicles/robot/RobotsSpeedTable.h"
#include "game/vehicles/robot/ShieldPointInfo.h"
#include "game/vehicles/robot/StandartRobotAnimator.h"
#include "game/vehicles/robot/StandartRobotVisualController.h"
#include "game/vehicles/robot/StandartSpineMover.h"
#include "game/weapons/aiming/SpecialPointsForAimingContainer.h"
#include "game/weapons/consumables/ConsumableIconEffectLibrary.h"
#include "game/world/shader/ShaderAnimationStandart.h"

namespace game {

// A new robot class needs both its header above and its name in this list. The registry belongs to
// the caller and is only added to.
void RegisterRobot(engine::Types& types) {
    types.Add<ComponentStandartRobotLogicHierarchy, FallController, LegAnkleController, LegMoverForwardOnly,
              RobotBotController, RobotController, RobotToWeaponTypeMap, RobotsSpeedTable, ShieldPointInfo,
              StandartComponentSpineMoverWithControlOtherObject, StandartRobotAnimator, StandartRobotVisualController,
              StandartSpineMover>();
}

} // namespace game
