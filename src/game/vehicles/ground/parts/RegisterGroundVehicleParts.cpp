/*
 * Adds the component classes of ground vehicle parts to the engine's type registry in a single
 * call.
 */
#include "engine/animation/Clip.h"
#include "engine/content/Describe.h"
#include "engine/physics/WheelCollider.h"
#include "engine/render/Material.h"
#include "engine/render/ParticleSystem.h"
#include "game/vehicles/ground/parts/CaterpillarMotion.h"
#include "game/vehicles/ground/parts/DustController.h"
#include "game/vehicles/ground/parts/EngineController.h"
#include "game/vehicles/ground/parts/Skidmarks.h"
#include "game/vehicles/ground/parts/SkidmarksPoint.h"
#include "game/vehicles/ground/parts/SuspensionController.h"
#include "game/vehicles/ground/parts/TankAnimationController.h"
#include "game/vehicles/ground/parts/TransmissionController.h"
#include "game/vehicles/ground/parts/VehicleEffectsControllerZR.h"
#include "game/vehicles/ground/parts/Wheel.h"
#include "game/vehicles/ground/parts/WheelZR.h"
#include "game/world/effects/ParticleSystemWrapper.h"

namespace game {

void RegisterGroundVehicleParts(engine::Types& types) {
    // A new part class has to be added to this list to be registered here along with the others.
    // TankTransmission is not in it, though both the ZL and ZR transmissions derive from it: the
    // list names those two, and the plain TransmissionController, instead.
    types.Add<Wheel, SmartWheelZP, WheelZR, EngineController, TransmissionController, TransmissionControllerZL,
              TransmissionControllerZR, CaterpillarMotion, TankAnimationController, SuspensionController,
              VehicleEffectsControllerZL, VehicleEffectsControllerZR, DustController, Skidmarks, SkidmarksPoint>();
}

} // namespace game
