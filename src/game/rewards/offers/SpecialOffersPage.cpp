/*
 * Builds the row of cards for everything the sale discounts, and closes the page when the sale
 * ends. Building waits for the store, then repeats with each profile that comes from the server.
 * The static methods answer whether the sale is open and how long it lasts, and the sale's buttons
 * and cards use them as well, so all share one clock.
 */
#include "game/rewards/offers/SpecialOffersPage.h"

#include "engine/math/Numbers.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/ParamDict.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/core/time/Clock.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/BankOffer.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/shop/bank/CurrencyItem.h"
#include "game/shop/bank/IAPManager.h"
#include "game/ui/panels/Factory.h"

namespace game {

using namespace engine;

namespace {

// Gives null both for an id that the catalogue lacks and for a product that is switched off, so
// callers need a single test.
std::shared_ptr<BrimvaleProduct> ActiveProduct(const std::string& id) {
    const auto product = CollectionExtensions::GetValueOrDefault(*GameData::productCatalog, id);
    return product && product->IsActive ? product : nullptr;
}

std::int64_t SaleSecondsLeft() {
    // Rounds up, so 0.2 seconds left still count as 1 and the sale stays open until its end time
    // is reached.
    return Ceil<std::int64_t>(*GameData::offersEndTime - GameData::CorrectedCurrentTimeStamp());
}

} // namespace

bool SpecialOffersPage::IsSaleOpen() { return GameData::IsSaleGoing() && SaleSecondsLeft() > 0; }

std::string SpecialOffersPage::TimeLeftText() {
    // A tick may come after the end; the clamp turns -5 into 0, so no negative time is shown.
    return Clock::GetTimerString(std::max<std::int64_t>(SaleSecondsLeft(), 0), false);
}

void SpecialOffersPage::Open(int voiceEventId) {
    if (IsSaleOpen()) GUIPager::SetActivePage(PAGE_NAME, true, voiceEventId);
}

void SpecialOffersPage::Init() {
    // The cards need the store's products. If it isn't ready, the same method runs on its OnReady;
    // with no store instance at all, no card is built.
    if (IAPManager::IsInitialized()) return InitSpecialOffers();
    if (IAPManager::HasInstance()) IAPManager::Instance()->OnReady.Add(On<&SpecialOffersPage::InitSpecialOffers>(this));
}

void SpecialOffersPage::Destroy() { BrimvaleTimer::Unsubscribe(On<&SpecialOffersPage::OffersEndTimeHandler>(this)); }

void SpecialOffersPage::InitSpecialOffers() {
    // The sale may have ended while the store was starting.
    if (!IsSaleOpen()) return;
    CreateOrUpdateItems();
    BrimvaleTimer::Subscribe(*GameData::offersEndTime, On<&SpecialOffersPage::OffersEndTimeHandler>(this));
    // The discount limits are read from the profile, so a newly loaded one can change which cards
    // belong in the row.
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&SpecialOffersPage::CreateOrUpdateItems>(this));
}

void SpecialOffersPage::CreateOrUpdateItems() {
    // Comes before the check, so a rebuild never doubles the cards and a closed sale leaves the
    // row empty.
    factory->DestroyAll();
    if (!IsSaleOpen()) return;
    CreateBankOffers();
    for (const auto& offer : *GameData::vipOffers) {
        if (const auto product = ActiveProduct(offer->ID)) factory->Create(Value::Box(product), {}, vipOfferTemplate);
    }
    for (const auto& [id, vehicle] : *GameData::vehicleInfos) {
        // Vehicles have a loop of their own because one that the player already has is left out;
        // the catalogues below go by the discount alone.
        if (vehicle->HasActiveDiscount() && !vehicle->IsPurchased())
            factory->Create(Value::Box(vehicle), {}, vehicleOfferTemplate);
    }
    const auto createDiscounted = [this](const auto& catalogue, const Template<SceneObject>& card) {
        for (const auto& [id, entry] : catalogue) {
            if (entry->HasActiveDiscount()) factory->Create(Value::Box(entry), {}, card);
        }
    };
    createDiscounted(*GameData::decalInfos, decalOfferTemplate);
    createDiscounted(*GameData::patternInfos, patternOfferTemplate);
    createDiscounted(*GameData::consumableKitInfos, consumableKitOfferTemplate);
}

void SpecialOffersPage::CreateBankOffers() {
    int counter = 0;
    for (const auto& offer : *GameData::bankOffers) {
        const auto product = ActiveProduct(offer->ID);
        // The price must exist, as its currency selects the limit to test.
        if (!product || !product->Price) continue;
        const bool isGold = product->Price->currency == PriceCurrency::Gold;
        // Every currency other than gold is held to the silver limit.
        if (isGold ? *ProfileInfo::IsGoldDiscountLimitReached : *ProfileInfo::IsSilverDiscountLimitReached) continue;
        ParamDict parameters;
        parameters.Add(CurrencyItem::PARAM_OFFER, Value::Box(offer));
        // Grows only for offers that get a card, so the order has no gaps: if the second of three
        // is skipped, the others get 0 and 1.
        parameters.Add(CurrencyItem::PARAM_ORDER, counter++);
        factory->Create(Value::Box(product), parameters, bankOfferTemplate);
    }
}

void SpecialOffersPage::OffersEndTimeHandler() {
    // Leaves the page while its object still exists; only then is it deactivated and destroyed.
    if (GUIPager::ActivePageName() == PAGE_NAME) GUIPager::Back();
    GUIPager::ClearHistory(); // the way back from a shop may lead here
    Object().SetActive(false);
    // Qualified because the page's own Destroy would hide the engine's function.
    engine::Destroy(Object());
}

} // namespace game
