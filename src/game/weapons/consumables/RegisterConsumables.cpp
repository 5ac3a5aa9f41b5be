#include "engine/audio/AudioClip.h"
#include "engine/content/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "game/weapons/consumables/ConsumableIconEffectLibrary.h"
#include "game/weapons/consumables/Landmine.h"
#include "game/weapons/consumables/ShieldAnimator.h"
#include "game/weapons/consumables/ShieldZGM.h"
#include "game/weapons/siblings/AirMineZEM.h"
#include "game/weapons/siblings/ShieldEffectZEM.h"
#include "game/weapons/siblings/ShieldItem.h"
#include "game/world/quality/QualityCutter2.h"

namespace game {

void RegisterConsumables(engine::Types& types) {
    types.Add<Landmine, AirMineZEM, ShieldZGM, ShieldZP, ShieldItem, ShieldAnimator, ShieldEffectZEM,
              ConsumableIconEffectLibrary>();
}

} // namespace game
