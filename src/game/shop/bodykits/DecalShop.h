#pragma once
#include "game/shop/bodykits/BodyKitShop.h"
#include "game/shop/frame/ShopBase.h"

namespace game {

/// The shop of decals, which on a robot are its energy blocks.
class DecalShop : public ShopBase<DecalShop, DecalShopItemCell, BodyKitShop> {
public:
    static constexpr const char* PAGE_NAME = "DecalShop";

    DecalShop()
        : ShopBase(Kind{
              .pageName = PAGE_NAME,
              .catalogue = "TanksData/decals",
              .itemType = ShopItemType::Decal,
              .rentPath = "/shop/buyDecal",
              .installPath = "/shop/installDecal",
              .bodykitFieldName = "decalId",
              .selectedEvent = EventId::DecalSelected,
              .filledEvent = EventId::DecalShopFilled,
              .rentedEvent = EventId::None,
              .category = GAEvent::Category::StickerBuying,
              .subject = GAEvent::Subject::StickerID,
          }) {}

    BOOST_DESCRIBE_CLASS(DecalShop, (BodyKitShop), (), (), ())
};

} // namespace game
