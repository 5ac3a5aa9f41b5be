/*
 * Declares a hangar page that shows a single offer and is at the same time the item being bought.
 * The offer, the kit and the manager all arrive through FillData and stay unset until then. Create
 * subscribes the page to language changes alone, so the countdown moves only when other code calls
 * UpdateTimer.
 */
#pragma once

#include <memory>
#include <string>

#include "game/hangar/pages/HangarPage.h"
#include "game/shop/bank/IPurchasableItem.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ISpecialMarketOfferData;
class SMOKit;
class SMOManager;
class WaitingIndicatorBase;

/// The page of the special market offer: its goods, its price and how long it lasts.
class SpecialMarketOffersPage : public HangarPage, public IPurchasableItem {
public:
    static constexpr const char* PAGE_NAME = "SpecialMarketOffersPage";

    // Instantiates the kit from the template under the parent object, so each call adds another
    // kit there.
    void FillData(std::shared_ptr<ISpecialMarketOfferData> offer, SMOKit& kitTemplate, SMOManager& owner);
    void UpdateElements();
    void UpdateTimer();
    void OnClickBack();
    void OnClickBuy();

    WaitingIndicatorBase* WaitingIndicator() const override;
    // Empty until FillData has brought an offer.
    std::string BrimvaleProductID() const override;

    // Not marked as needed, so WaitingIndicator may return null.
    engine::Ref<WaitingIndicatorBase> waitingIndicator;
    engine::Ref<engine::SceneObject> backgroundDefault = engine::needed;
    engine::Ref<engine::SceneObject> backgroundRobot = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblHeader = engine::needed, lblOffsetTime = engine::needed,
                                      lblOfferEndsIn = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblBenefitText = engine::needed, lblBenifit = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblPrice = engine::needed,
                                      lblOldPrice = engine::needed; ///< empty until the store is ready
    engine::Ref<engine::SceneObject> parent = engine::needed;       ///< of the kit

    void Create() override;
    void Show() override;

    BOOST_DESCRIBE_CLASS(SpecialMarketOffersPage, (HangarPage),
                         (waitingIndicator, backgroundDefault, backgroundRobot, lblHeader, lblOffsetTime,
                          lblOfferEndsIn, lblBenefitText, lblBenifit, lblPrice, lblOldPrice, parent, OnClickBack,
                          OnClickBuy),
                         (), ())

private:
    // Dereferences the offer without a test; both callers, UpdateElements and UpdateTimer, check
    // it first.
    void WritePrices();

    // Shared ownership keeps the offer readable here even after its other holders let it go.
    std::shared_ptr<ISpecialMarketOfferData> data;
    engine::Ref<SMOKit> kit;
    // Null until FillData, and OnClickBuy does nothing while it is.
    engine::Ref<SMOManager> manager;
};

} // namespace game
