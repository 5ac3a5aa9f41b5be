/*
 * Shows the running offer as a small notice with a header, a benefit, a picture and the time left,
 * and opens the offer's page on a click. FillData must come first, since the other updates and the
 * click do nothing without data. The notice does not follow the timer itself: its owner calls
 * UpdateTimer, and NotifEndHandler when the offer is over.
 */
#include "game/rewards/offers/NotifSpecialMarket.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/offers/OfferLooks.h"
#include "game/rewards/offers/SpecialMarketOffersPage.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/ui/sprites/AtlasesManager.h"

namespace game {

using namespace engine;

void NotifSpecialMarket::FillData(std::shared_ptr<ISpecialMarketOfferData> offer) {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&NotifSpecialMarket::UpdateElements>(this));
    data = std::move(offer);
    UpdateElements();
    // Set once and not in UpdateElements, as it holds no translated words: a benefit of 30 gives
    // "30%".
    lblBenifit->SetText(Invariant(data->Benefit()) + "%");
    SetupSpriteOfType();
}

void NotifSpecialMarket::UpdateElements() {
    if (!data) return;
    lblHeader->SetText(OfferLooks::Header(data->KeyName()));
    lblBenefitText->SetText(Localizer::GetText("lblBenefit"));
}

void NotifSpecialMarket::SetupSpriteOfType() {
    const std::string picture = OfferLooks::Picture(data->KeyName());
    // An unknown key name has no picture, and the background then keeps the sprite it has.
    if (!picture.empty())
        background->SetSprite(AtlasesManager::GetAtlasDataById(AtlasId::SpecialMarketOffers), picture);
}

void NotifSpecialMarket::UpdateTimer() {
    if (data) lblOffsetTime->SetText(Clock::GetTimerStringHMS(data->Duration()));
}

void NotifSpecialMarket::OnClick() {
    if (!data) return;
    GUIPager::SetActivePage(SpecialMarketOffersPage::PAGE_NAME);
    DTDShortSender::ClickNotificationSpecialMarketOffers(data->Name());
}

void NotifSpecialMarket::NotifEndHandler() {
    // Hidden first, so the notice is out of sight whenever the destruction takes effect.
    Object().SetActive(false);
    Destroy(Object());
}

} // namespace game
