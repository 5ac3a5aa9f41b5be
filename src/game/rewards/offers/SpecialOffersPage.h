#pragma once

#include <string>

#include "engine/content/Template.h"
#include "game/hangar/pages/HangarPage.h"

namespace game {

class Factory;

/// All that the running sale discounts, in one row. Each card leads to where the thing is sold.
class SpecialOffersPage : public HangarPage {
public:
    static constexpr const char* PAGE_NAME = "SpecialOffersPage";

    static bool IsSaleOpen(); ///< something is discounted, and the end has not come
    static std::string TimeLeftText();
    /// Nothing once the sale is over: the page is gone then.
    static void Open(int voiceEventId = -1);

    void InitSpecialOffers();
    void CreateOrUpdateItems();
    void OffersEndTimeHandler();

    engine::Ref<Factory> factory = engine::needed;
    engine::Template<engine::SceneObject> bankOfferTemplate = engine::needed, vipOfferTemplate = engine::needed,
                                          vehicleOfferTemplate = engine::needed;
    engine::Template<engine::SceneObject> decalOfferTemplate = engine::needed, patternOfferTemplate = engine::needed,
                                          consumableKitOfferTemplate = engine::needed;

    void Init() override;
    void Destroy() override;

    BOOST_DESCRIBE_CLASS(SpecialOffersPage, (HangarPage),
                         (factory, bankOfferTemplate, vipOfferTemplate, vehicleOfferTemplate, decalOfferTemplate,
                          patternOfferTemplate, consumableKitOfferTemplate),
                         (), ())

private:
    void CreateBankOffers();
};

} // namespace game
