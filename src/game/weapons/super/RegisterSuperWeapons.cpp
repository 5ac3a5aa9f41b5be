/*
 * Adds four types of super weapon to the engine's `Types` in one call; the base `SuperWeapon`
 * isn't among them.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "game/weapons/super/ATGWMissile.h"
#include "game/weapons/super/Grenade.h"
#include "game/weapons/super/GrenadeLauncher.h"
#include "game/weapons/super/MachineGun.h"

namespace game {

void RegisterSuperWeapons(engine::Types& types) { types.Add<ATGWMissile, GrenadeLauncher, Grenade, MachineGun>(); }

} // namespace game
