#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/shop/bodykits/CamuflagePanel.h"
#include "game/shop/bodykits/DecalPanel.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

void RegisterBodykitShops(engine::Types& types) {
    types.Add<PatternShop, DecalShop, PatternShopItemCell, DecalShopItemCell, CamuflagePanel, DecalPanel>();
}

} // namespace game
