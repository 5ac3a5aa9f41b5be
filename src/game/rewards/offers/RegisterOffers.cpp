/*
 * Makes the offers' components known to the engine's type registry in one call. The included
 * widget headers complete types that component headers only forward-declare, such as PriceRenderer
 * in CatalogueOfferItem.h.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/stats/AfterBattleIncomeFrame.h"
#include "game/rewards/offers/CatalogueOfferItem.h"
#include "game/rewards/offers/HangarSpecialBuyingBox.h"
#include "game/rewards/offers/NotifSpecialMarket.h"
#include "game/rewards/offers/SMOKit.h"
#include "game/rewards/offers/SMOManager.h"
#include "game/rewards/offers/SalesButton.h"
#include "game/rewards/offers/SpecialMarketOffersPage.h"
#include "game/rewards/offers/SpecialOffer.h"
#include "game/rewards/offers/SpecialOffersPage.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

void RegisterOffers(engine::Types& types) {
    // SMOItemManagerBase is left out: its ChangeInfo is pure virtual, so only its subclasses can
    // be created. A new kind of item manager or offer card has to be added here.
    types.Add<HangarSpecialBuyingBox, NotifSpecialMarket, SMOKit, SMOManager, SalesButton, SpecialMarketOffersPage,
              SpecialOffer, SpecialOffersPage, SMOItemBunkOfferManager, SMOItemDecalManager, SMOItemPatternManager,
              SMOItemVehicleManager, SMOItemVipManager, DecalOfferItem, PatternOfferItem, VehicleOfferItem>();
}

} // namespace game
