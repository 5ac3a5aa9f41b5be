/*
 * Adds the flying vehicles, their bot controllers and their parts to the engine's types; the
 * engine headers supply full definitions of classes such as Flare and ParticleSystem, which
 * SpaceshipController.h only declares.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "engine/math/Curve.h"
#include "engine/render/Flare.h"
#include "engine/render/ParticleSystem.h"
#include "game/audio/robot/WeaponReloadSoundsLibrary.h"
#include "game/battle/bots/flight/FlyingBotControllers.h"
#include "game/vehicles/flight/AircraftController.h"
#include "game/vehicles/flight/HelicopterController.h"
#include "game/vehicles/flight/SpaceshipController.h"
#include "game/vehicles/flight/parts/AircraftAnimationController.h"
#include "game/vehicles/flight/parts/HelicopterAnimationController.h"
#include "game/vehicles/flight/parts/MovingPart.h"
#include "game/vehicles/flight/parts/Propeller.h"
#include "game/vehicles/flight/parts/Rotor.h"
#include "game/vehicles/flight/parts/VehicleEffectsControllerZEM.h"

namespace game {

// A class that can be created belongs in one of these lists. MissileCarrier is not in them: it
// leaves OnSecondaryWeaponUsed pure, so no object of it can exist by itself.
void RegisterFlight(engine::Types& types) {
    types.Add<AircraftController, AircraftAnimationController, Aileron, Propeller, VehicleEffectsControllerZEM>();
    types.Add<AircraftBotController, HelicopterBotController, SpaceshipBotController>();
    types.Add<HelicopterController, HelicopterAnimationController, Rotor>();
    types.Add<SpaceshipController, MovingPart>();
}

} // namespace game
