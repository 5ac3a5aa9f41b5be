/*
 * Makes the component classes of the consumables shop known to the engine's type registry in a
 * single call. Besides the page these are its cards, its windows and the kit classes. The includes
 * reach further than the list, because the headers of these classes merely forward-declare what
 * their references point to: InfoBarSuperWeapon, for example, holds a ProgressBar, whose full
 * definition comes from here.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/rewards/BgChanger.h"
#include "game/shop/consumables/ConsumableKitInfoItem.h"
#include "game/shop/consumables/ConsumableKitInfoPage.h"
#include "game/shop/consumables/ConsumableKitItem.h"
#include "game/shop/consumables/ConsumableKitOfferItem.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/consumables/HangarConsumableItem.h"
#include "game/shop/consumables/HangarSuperWeaponItem.h"
#include "game/shop/consumables/InfoBarSuperWeapon.h"
#include "game/shop/consumables/RemindersConsumables.h"
#include "game/shop/consumables/SuperWeaponInfo.h"
#include "game/shop/frame/PanelBase.h"
#include "game/shop/inventory/InventoryBase.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/panels/Factory.h"
#include "game/ui/prices/DiscountRenderer.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/prices/SaleSticker.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

void RegisterConsumablesShop(engine::Types& types) {
    // HangarSuperWeaponItem is listed in its own right, next to the base class
    // HangarConsumableItem.
    types.Add<ConsumablesPage, HangarConsumableItem, HangarSuperWeaponItem, SuperWeaponInfo, InfoBarSuperWeapon,
              RemindersConsumables, ConsumableKitInfoPage, ConsumableKitItem, ConsumableKitOfferItem,
              ConsumableKitInfoItem>();
}

} // namespace game
