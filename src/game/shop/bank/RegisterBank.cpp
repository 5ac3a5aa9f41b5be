/*
 * Adds the bank's component classes to the engine's types in one call. Several of the included
 * headers define types that the card and window headers only declare in advance for their members.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/hangar/FuelBarManager.h"
#include "game/shop/VIPManager.h"
#include "game/shop/bank/Bank.h"
#include "game/shop/bank/CurrencyBankTab.h"
#include "game/shop/bank/CurrencyItem.h"
#include "game/shop/bank/IAPManager.h"
#include "game/shop/bank/RefillGasTank.h"
#include "game/shop/bank/VIPBankTab.h"
#include "game/shop/bank/VIPItem.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/layout/UniAlignerBase.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/prices/SaleSticker.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

// Only listed classes are added: the shared base PurchasableItem is not among them, and a new card
// needs its own entry.
void RegisterBank(engine::Types& types) {
    types.Add<Bank, IAPManager, VIPManager, RefillGasTank, CurrencyBankTab, CurrencyItem, CurrencyOfferItem, VIPBankTab,
              VIPItem, VIPOfferItem>();
}

} // namespace game
