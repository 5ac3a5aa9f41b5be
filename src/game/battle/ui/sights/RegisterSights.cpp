#include "game/battle/ui/sights/RegisterSights.h"

#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/ui/sights/Module_GunSightZGM.h"
#include "game/battle/ui/sights/ProgressBarSectored.h"
#include "game/battle/ui/sights/ZoomScreen.h"

namespace game {

void RegisterSights(engine::Types& types) { types.Add<Module_GunSightZGM, ProgressBarSectored, ZoomScreen>(); }

} // namespace game
