/*
 * Adds `BattleTurretComponent` and `ComponentBattleTurretMover` to the `Types` passed in, in one
 * call and in that order.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/turret/BattleTurretComponent.h"
#include "game/weapons/turret/BattleTurretMover.h"

namespace game {

void RegisterTurret(engine::Types& types) { types.Add<BattleTurretComponent, ComponentBattleTurretMover>(); }

} // namespace game
