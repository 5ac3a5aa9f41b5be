// When the page of the special offer opens by itself: as long as the offer is new, and in the first session of a day.
#include "game/rewards/offers/ExistingOfferHandler.h"

#include "engine/storage/Prefs.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/SessionsCounter.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/offers/SpecialMarketOffersPage.h"
#include "game/services/analytics/DTDShortSender.h"

namespace game {

using namespace engine;

// data must stay declared before saveOfferDuration, because members are initialised in that order
// and the second reads the first. A duration stored earlier wins; with none stored, the offer's
// present one is taken and then stored.
ExistingOfferHandler::ExistingOfferHandler(std::shared_ptr<ISpecialMarketOfferData> offer)
    : data(std::move(offer)), saveOfferDuration(Prefs::Int(CURRENT_OFFER_KEY_DURATION, data->Duration())) {
    Prefs::SetInt(CURRENT_OFFER_KEY_DURATION, saveOfferDuration);
    *ProfileInfo::IsFirstLaunchSpecialMarketOffer = Prefs::Text(CURRENT_OFFER_KEY_NAME) != data->KeyName();
}

void ExistingOfferHandler::StartPageOffer() const {
    const bool isNew = *ProfileInfo::IsFirstLaunchSpecialMarketOffer;
    // isNew is passed on as save, so an offer already seen opens its page without being stored or
    // reported again.
    if (isNew || SessionsCounter::DailySessions() <= 1) StartPage(isNew);
}

void ExistingOfferHandler::StartPage(bool save) const {
    GUIPager::SetActivePage(SpecialMarketOffersPage::PAGE_NAME, false);
    if (!save) return;
    // With the name stored, the next handler for this offer no longer takes it for new.
    Prefs::SetText(CURRENT_OFFER_KEY_NAME, data->KeyName());
    Prefs::SetInt(CURRENT_OFFER_KEY_DURATION, data->Duration());
    Prefs::Flush();
    StartOffer();
}

void ExistingOfferHandler::StartOffer() const {
    // saveOfferDuration keeps its value from construction, whatever StartPage has stored since.
    // With 500 stored back then and 480 left now, nothing is reported.
    if (saveOfferDuration == data->Duration()) DTDShortSender::StartSpecialMarketOffersPage(data->Name());
}

// With the keys gone, the next handler takes the duration from its own offer.
void ExistingOfferHandler::Clear() {
    Prefs::Delete(CURRENT_OFFER_KEY_NAME);
    Prefs::Delete(CURRENT_OFFER_KEY_DURATION);
}

} // namespace game
