/*
 * Draws the card that sells gold or silver from a boxed product and an optional offer. Initialize
 * stores both and arranges a redraw for the end of the offers; UpdateElements derives the whole
 * look from that state and the current sales and limits, so it can run again at any time. The
 * amount it draws is kept in shownAmount, which a purchase passes on as what the customer was
 * shown. The variant for offer lists changes only what a tap does.
 */
#include "game/shop/bank/CurrencyItem.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/localization/PriceLocalizationAgent.h"
#include "game/shop/BankOffer.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/shop/bank/Bank.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

using namespace engine;

void CurrencyItem::Initialize(const Value& data, const ParamDict& parameters) {
    SetProduct(data);
    bankOffer = parameters.GetValue(PARAM_OFFER).TryGet<std::shared_ptr<BankOffer>>().value_or(nullptr);
    order = parameters.GetValue(PARAM_ORDER).AsInt();
    // Without an offer nothing on the card depends on the end time, so no redraw is needed then.
    if (bankOffer) RedrawWhenOffersEnd();
    UpdateElements();
}

void CurrencyItem::UpdateElements() {
    constexpr int LARGEST_HEAP = 5;
    const Price amount = product->Price.value();
    const bool isGold = amount.currency == PriceCurrency::Gold;
    // An order of 7 is clamped to 5 and one of -2 to 0, so the suffix of the heap's sprite stays
    // between 0 and 5.
    mainSprite->SetSprite(product->SpriteName.empty()
                              ? fmt::format("{}_{}", amount.SpriteName(), std::clamp(order, 0, LARGEST_HEAP))
                              : product->SpriteName);
    localizedPrice->SetText(PriceLocalizationAgent::GetLocalizedString(product->ID));
    MiscTools::SetObjectsActivity(objectsActivatedForGold, isGold);
    MiscTools::SetObjectsActivity(objectsActivatedForSilver, !isGold);
    // Hidden first because the card is redrawn in place: a sticker from the last drawing would
    // otherwise outlive its offer.
    if (saleSticker) saleSticker->SetActive(false);

    const bool isLimitReached =
        isGold ? *ProfileInfo::IsGoldDiscountLimitReached : *ProfileInfo::IsSilverDiscountLimitReached;
    const bool isOffered = !isLimitReached && bankOffer && bankOffer->Price && SpecialOfferIsActive();
    const bool isSaleGoing = isGold ? GameData::IsGoldSaleGoing() : GameData::IsSilverSaleGoing();
    oldPriceRenderer->SetActive(isOffered);
    const Price given = isOffered ? *bankOffer->Price : amount;
    shownAmount = given.value;
    priceRenderer->SetPrice(given);
    if (isOffered) {
        oldPriceRenderer->SetOldPrice(amount);
        // The sticker shows only the extra: with 100 in the product and 130 in the offer, the card
        // gives 130, the old amount reads 100 and the sticker 30.
        SetSaleStickerText(bankOffer->Price->value - amount.value);
    } else if (!isSaleGoing && product->BonusPrice) {
        SetSaleStickerText(product->BonusPrice->value);
    }
    for (const Ref<HorizontalLayout>& layout : horizontalLayouts) {
        if (layout) layout->Align();
    }
}

void CurrencyItem::SetSaleStickerText(int value) {
    if (!saleSticker) return;
    const bool isStyled = saleSticker->lblSaleText && saleSticker->lblSaleText->inlineStyling;
    saleSticker->SetActive(true);
    saleSticker->SetTextWithFormatString(MiscTools::GetCultureSpecificFormatOfNumber(value),
                                         isStyled ? HelpTools::ToUi2dColorFormatString(extraFreeCustomColor, "^C") : "",
                                         Localizer::GetText("lblFree"));
}

void CurrencyOfferItem::OnClick() { Bank::GoToLot(Bank::CurrencyToTab(product->Price.value().currency), product->ID); }

} // namespace game
