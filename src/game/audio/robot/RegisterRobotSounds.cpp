/*
 * Hands the robot sound types to the type registry: four clip libraries and the collision
 * component. VehicleClassSoundLibrary is not listed itself; the step and landing libraries name it
 * as their base.
 */
#include "engine/content/Describe.h"
#include "game/audio/robot/CollisionSoundsLibrary.h"
#include "game/audio/robot/LandingSoundsLibrary.h"
#include "game/audio/robot/StepSoundLibrary.h"
#include "game/audio/robot/VehicleCollisionAudioController.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void RegisterRobotSounds(Types& types) {
    types.Add<CollisionSoundsLibrary, LandingSoundsLibrary, StepSoundLibrary, VehicleCollisionAudioController,
              WeaponReloadSoundsLibrary>();
}

} // namespace game
