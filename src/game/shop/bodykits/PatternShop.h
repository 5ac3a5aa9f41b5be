#pragma once
#include "game/shop/bodykits/BodyKitShop.h"
#include "game/shop/frame/ShopBase.h"

namespace game {

/// The shop of camouflages.
class PatternShop : public ShopBase<PatternShop, PatternShopItemCell, BodyKitShop> {
public:
    static constexpr const char* PAGE_NAME = "PatternShop";

    PatternShop()
        : ShopBase(Kind{
              .pageName = PAGE_NAME,
              .catalogue = "TanksData/patterns",
              .itemType = ShopItemType::Pattern,
              .rentPath = "/shop/buyCamouflage",
              .installPath = "/shop/installCamouflage",
              .bodykitFieldName = "camouflageId",
              .selectedEvent = EventId::PatternSelected,
              .filledEvent = EventId::PatternShopFilled,
              .rentedEvent = EventId::CamouflageBought,
              .category = GAEvent::Category::CamouflageBuying,
              .subject = GAEvent::Subject::CamouflageID,
          }) {}

    BOOST_DESCRIBE_CLASS(PatternShop, (BodyKitShop), (), (), ())
};

} // namespace game
