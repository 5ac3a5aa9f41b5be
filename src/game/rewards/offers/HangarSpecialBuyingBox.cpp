/*
 * Switches the buying box of a robot between its usual price and a running special offer. SetPrice
 * stores the selected vehicle and the profile's current offer, and HaveSpecialOfferRobot decides
 * from them which of the two looks is shown, which product id is given and where a click leads. A
 * timer tick calls SetPrice again once the offer has run out, so the box changes without a new
 * selection.
 */
#include "game/rewards/offers/HangarSpecialBuyingBox.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/PriceLocalizationAgent.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/SpecialMarketOfferData.h"
#include "game/rewards/offers/OfferLooks.h"
#include "game/rewards/offers/SpecialMarketOffersPage.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/shop/bank/IAPManager.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

using namespace engine;

void HangarSpecialBuyingBox::OnCreated() {
    Dispatcher::Subscribe(EventId::BuyForRealClick, On<&HangarSpecialBuyingBox::OnBuyForRealClick>(this));
    Dispatcher::Subscribe(EventId::TimerTick, On<&HangarSpecialBuyingBox::DropEndedOffer>(this));
}

// Else it would show the offer's price, and ask the usual one.
void HangarSpecialBuyingBox::DropEndedOffer() {
    // The profile may still hold the ended offer, but HaveSpecialOfferRobot also tests the
    // duration, so SetPrice does not show it again.
    if (data && data->Duration() < 1) SetPrice(vehicleId);
}

bool HangarSpecialBuyingBox::HaveSpecialOfferRobot() const {
    // The null test has to stay ahead of the calls on data, which is null while the profile has no
    // offer.
    return vehicleId == OfferLooks::OFFERED_VEHICLE_ID && data && data->Duration() > 0 &&
           OfferLooks::IsRobotOffer(data->KeyName()) && ProfileInfo::IsCamouflageTutorialCompleted();
}

WaitingIndicatorBase* HangarSpecialBuyingBox::WaitingIndicator() const { return waitingIndicator.Get(); }

std::string HangarSpecialBuyingBox::BrimvaleProductID() const {
    // Uses the same test as the display, so the product matches the price shown. A vehicle without
    // a product for real money gives an empty id.
    if (HaveSpecialOfferRobot()) return data->ProductID();
    const auto product = GameData::GetVehicleForRealProductByVehicleId(vehicleId);
    return product ? product->ID : "";
}

void HangarSpecialBuyingBox::SetPrice(int selectedVehicleId) {
    vehicleId = selectedVehicleId;
    data = *ProfileInfo::SpecialMarketOfferData;
    SwitchSpecialOffer(HaveSpecialOfferRobot());
}

void HangarSpecialBuyingBox::SwitchSpecialOffer(bool haveOffer) {
    if (haveOffer) {
        MiscTools::LocalizionTextPrice(data->ProductID(), *data, *lblPriceS, *lblOldPriceS);
        // The text must be set first, as its bounds are measured here. The line is two units long
        // at scale 1, so a text 90 wide needs a scale of 45.
        oldPriceline->scale.x = lblOldPriceS->EstimateBounds(lblOldPriceS->text).Size().x / 2;
    } else {
        lblPriceD->SetText(PriceLocalizationAgent::GetLocalizedString(BrimvaleProductID()));
    }
    special->SetActive(haveOffer);
    default_->SetActive(!haveOffer);
}

void HangarSpecialBuyingBox::OnBuyForRealClick() {
    // The offer is bought on its own page; without one, the purchase starts right here with the
    // usual product.
    HaveSpecialOfferRobot() ? GUIPager::SetActivePage(SpecialMarketOffersPage::PAGE_NAME)
                            : IAPManager::BuyProductId(this);
}

} // namespace game
