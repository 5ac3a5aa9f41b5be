/*
 * Registers the vehicle shop, its cell, the comparison bars and the label of gains with
 * engine::Types. Headers such as DeltaProgressBar.h complete types that the components' own
 * headers only declare in advance.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/shop/vehicles/BonusStatsLabel.h"
#include "game/shop/vehicles/DeltaBarsModule.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/DeltaProgressBar.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

void RegisterVehicleShop(engine::Types& types) {
    types.Add<VehicleShop, VehicleShopItemCell, DeltaBarsModule, BonusStatsLabel>();
}

} // namespace game
