/*
 * Makes the trial components known to the engine's type registry with a single call. Their headers
 * only forward-declare classes such as Animator, LodGroup and ParticleSystem, so the includes here
 * supply the full definitions at the place where the registration template is instantiated.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Describe.h"
#include "engine/render/LodGroup.h"
#include "engine/render/ParticleSystem.h"
#include "game/tools/trials/BareRobot.h"
#include "game/tools/trials/ComponentRobotSpeedTests.h"
#include "game/tools/trials/IsPlayingIOndicator.h"
#include "game/tools/trials/LodTest.h"
#include "game/tools/trials/ManualDrivers.h"
#include "game/tools/trials/TestEffectPerformance.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"
#include "game/vehicles/robot/RobotController.h"

namespace game {

void RegisterTrials(engine::Types& types) {
    types.Add<BareRobot, ComponentRobotSpeedTests, RobotsResultTable, MechController, InputReader,
              PlayerDebugController, TestEffectPerformance, LodTest, IsPlayingIOndicator>();
}

} // namespace game
