/*
 * Registers the drone and its concrete mover with the engine; the mover's base is abstract and is
 * left out.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/weapons/drones/BattleTurretComponent.h"
#include "game/weapons/drones/BattleTurretMover.h"
#include "game/weapons/shells/Shell.h"

namespace game {

void RegisterDrones(engine::Types& types) { types.Add<BattleTurretComponent, ComponentBattleTurretMover>(); }

} // namespace game
