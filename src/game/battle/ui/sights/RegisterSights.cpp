/*
 * Adds the concrete sights and their helper parts to the engine's type registry.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/ui/sights/Module_GunSightZGM.h"
#include "game/battle/ui/sights/siblings/FlightGunSights.h"
#include "game/battle/ui/sights/siblings/GunSightZEL.h"
#include "game/battle/ui/sights/siblings/Module_GunSightZL.h"
#include "game/battle/ui/sights/siblings/Module_GunSightZR.h"
#include "game/battle/ui/sights/siblings/ProgressBarSectored.h"
#include "game/battle/ui/sights/siblings/ScaledGunSights.h"
#include "game/battle/ui/sights/siblings/ZoomScreen.h"

namespace game {

void RegisterSights(engine::Types& types) {
    // GunSightModule is not in these lists: it leaves ShowTargetGunSight pure and cannot be
    // created. Some headers bring several classes, so a new class in one of them still needs its
    // own entry.
    types.Add<Module_GunSightZGM, ProgressBarSectored, ZoomScreen>();
    types.Add<Module_GunSightZR, Module_GunSightZL, Module_GunSightZY, Module_GunSightZN, Module_GunSightZP,
              Module_GunSightZB, Module_GunSightZK, GunSightZEL, StaticGunSightZEL>();
}

} // namespace game
