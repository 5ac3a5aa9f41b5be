/*
 * Adds the mine, flare, missile and shield classes to the given type registry in one call; a class
 * missing from the list is not registered here.
 */
#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "game/weapons/siblings/AirMineZEM.h"
#include "game/weapons/siblings/IRCM.h"
#include "game/weapons/siblings/SACLOSMissile.h"
#include "game/weapons/siblings/ShieldEffectZEM.h"
#include "game/weapons/siblings/ShieldItem.h"

namespace game {

void RegisterSiblingWeapons(engine::Types& types) {
    types.Add<AirMineZEM, IRCM, SACLOSMissile, ShieldEffectZEM, ShieldItem, ShieldZP>();
}

} // namespace game
