/*
 * Draws a VIP card from a product and, when one exists, the offer with the same ID. Initialize
 * looks the offer up once; UpdateElements decides anew at each redraw whether it counts.
 * SetProduct has to come first, since both steps read the product.
 */
#include "game/shop/bank/VIPItem.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/localization/PriceLocalizationAgent.h"
#include "game/shop/BankOffer.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/shop/bank/Bank.h"
#include "game/ui/layout/HorizontalLayout.h"
#include "game/ui/prices/OldPriceRenderer.h"

namespace game {

using namespace engine;

void VIPItem::Initialize(const Value& data, const ParamDict& /*parameters*/) {
    SetProduct(data);
    const auto offer = std::ranges::find(*GameData::vipOffers, product->ID, &VIPOffer::ID);
    vipOffer = offer == GameData::vipOffers->end() ? nullptr : *offer;
    if (vipOffer) RedrawWhenOffersEnd();
    UpdateElements();
}

void VIPItem::UpdateElements() {
    // Integer division drops a part of a day: two and a half days give 2. The result also picks
    // the text key, the object's name and the default sprite.
    const int days = product->VIPSeconds / Clock::DAY_SECONDS;
    localizedPrice->SetText(PriceLocalizationAgent::GetLocalizedString(product->ID));
    localizedPrice->Object().name = fmt::format("lblBuyVip{}", days);

    const std::string usualTime = Localizer::GetText(fmt::format("lblVipOfferTime{}", days));
    const bool isOffered = vipOffer && !*ProfileInfo::IsVIPDiscountLimitReached && SpecialOfferIsActive();
    oldPriceRenderer->SetActive(isOffered);
    if (isOffered) oldPriceRenderer->SetOldPriceAmount(usualTime);
    // With 30 days and a DurationDiff of 5 the card shows 35, and the usual time moves to the old
    // price. Without an active offer the localized text is shown instead of a bare number.
    shownAmount = isOffered ? days + vipOffer->DurationDiff : days;
    expirationLable->SetText(isOffered ? std::to_string(shownAmount) : usualTime);
    if (durationAligner) durationAligner->Align();
    if (customDaySprite) {
        customDaySprite->SetSprite(product->SpriteName.empty() ? fmt::format("vip_{}", days) : product->SpriteName);
    }
}

void VIPOfferItem::OnClick() { Bank::GoToLot(Bank::Tab::Vip, product->ID); }

} // namespace game
