/*
 * Makes the ground vehicles and the tank bots' controllers known to the engine's type registry,
 * one call for each family.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "engine/physics/Collider.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/battle/bots/ground/TankBotControllers.h"
#include "game/vehicles/ground/CarController.h"
#include "game/vehicles/ground/TankControllerZL.h"
#include "game/vehicles/ground/TankControllerZP.h"
#include "game/vehicles/ground/TankControllerZR.h"
#include "game/vehicles/ground/parts/EngineController.h"
#include "game/vehicles/ground/parts/TransmissionController.h"
#include "game/vehicles/ground/parts/WheelZR.h"

namespace game {

void RegisterGroundVehicles(engine::Types& types) {
    // CarController stands among the tanks although it derives from VehicleController directly, so
    // code that expects a TankController does not fit it.
    types.Add<TankController, TankControllerZL, TankControllerZP, TankControllerZR, CarController>();
    types.Add<TankBotController, TankBotControllerZL, TankBotControllerZP, TankBotControllerZR>();
}

} // namespace game
