/*
 * Registers the components of the module shop, Modules among them, with engine::Types. Modules.h
 * only declares ClipPlayer in advance, so its header is included here to make the type complete
 * where the described fields are registered.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/shop/modules/HangarModuleWindow.h"
#include "game/shop/modules/ModuleShop.h"
#include "game/shop/modules/Modules.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/state/ActivationScript.h"

namespace game {

void RegisterModuleShop(engine::Types& types) {
    types.Add<ModuleShop, ModuleShopItemCell, HangarModuleWindow, Modules>();
}

} // namespace game
