/*
 * Runs the life of the special market offer in the hangar, from the profile's data to the notices,
 * the page and the purchase. After the hangar is ready, ProcessPackElements checks the offer,
 * finds its kit, fills the widgets and starts following the timer. The offer ends when its time
 * runs out or when a freshly loaded profile has another product, and both ways go through
 * ResetOffer. The member data is set while an offer runs and null otherwise.
 */
#include "game/rewards/offers/SMOManager.h"

#include "engine/core/App.h"
#include "game/battle/stats/AfterBattleIncomeFrame.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/OfferKeyName.h"
#include "game/rewards/SpecialMarketOfferData.h"
#include "game/rewards/offers/ExistingOfferHandler.h"
#include "game/rewards/offers/NotifSpecialMarket.h"
#include "game/rewards/offers/SMOKit.h"
#include "game/rewards/offers/SpecialMarketOffersPage.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/shop/bank/IAPManager.h"
#include "game/shop/bank/IPurchasableItem.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

void SMOManager::OnCreated() {
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&SMOManager::ProcessPackElements>(this));
}

// Empty without an actual offer, so OnOfferChange also notices an offer that was withdrawn.
std::string SMOManager::CurrentProductId() {
    return ProfileInfo::HaveActualSpecialMarketOffer() ? ProfileInfo::SpecialMarketOfferData->ProductID() : "";
}

// Reads data unchecked, so call it only while an offer runs.
bool SMOManager::IsVipOffer() const { return data->KeyName() == OfferKeyName::VIP; }

void SMOManager::Buy(IPurchasableItem& purchasableItem) {
    if (!data) return;
    DTDShortSender::ClickBuySpecialMarketOffersPage(data->Name());
    IAPManager::BuyProductId(&purchasableItem);
}

void SMOManager::ProcessPackElements() {
    if (!ProfileInfo::IsCamouflageTutorialCompleted() || !ProfileInfo::HaveActualSpecialMarketOffer()) return;
    data = *ProfileInfo::SpecialMarketOfferData;
    // Constructed before the offer is checked, so the duration is stored and the first launch flag
    // set even for an offer that is then rejected.
    const ExistingOfferHandler existingOfferHandler(data);
    if (!IsSpecialMarketOffersCorrect()) {
        Log::Error("Нет подходящего набора для спецпредложения {}", data->Name());
        *ProfileInfo::SpecialMarketOfferData = data = nullptr;
        // Both pointers are null by now, so the other readers of the profile do not show an offer
        // that has no kit or no time left.
        return;
    }
    ShowNotification();
    // Needs smoKit, which IsSpecialMarketOffersCorrect has set, and has to fill the page before
    // StartPageOffer may open it.
    ShowPage();
    existingOfferHandler.StartPageOffer();
    if (IsVipOffer()) afterBattleIncomeFrame->FillData(data, On<&SMOManager::Buy>(this));
    // Shows the time left at once instead of waiting for the first tick.
    UpdateTimer();
    Dispatcher::Subscribe(EventId::TimerTick, On<&SMOManager::UpdateTimer>(this));
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&SMOManager::OnOfferChange>(this));
}

bool SMOManager::IsSpecialMarketOffersCorrect() {
    if (data->Duration() < 1) {
        Log::Error("У текущего спецпредложения ({}) вышло время действия", data->Name());
        return false;
    }
    const auto kit = std::ranges::find(smoKits, data->KeyName(), [](const auto& one) { return one->keyName; });
    // smoKit changes only when a kit matches; on a failure it keeps its old value and must not be
    // used.
    if (kit != smoKits.end()) smoKit = kit->Get();
    return kit != smoKits.end();
}

void SMOManager::ShowNotification() {
    notification->FillData(data);
    notification->Object().SetActive(true);
    if (notificationActionBox) notificationActionBox->FillData(data);
}

void SMOManager::ShowPage() { page->FillData(data, *smoKit, *this); }

void SMOManager::UpdateTimer() {
    if (data->Duration() < 1) {
        *ProfileInfo::SpecialMarketOfferData = nullptr; // or the shop and the page after a battle would lead to it
        // Returns here because ResetOffer sets data to null, and the lines below would read it.
        return ResetOffer();
    }
    page->UpdateTimer();
    for (const auto& notice : {notification, notificationActionBox}) {
        // notificationActionBox is optional, so each notice is tested before use.
        if (notice) notice->UpdateTimer();
    }
    if (IsVipOffer()) afterBattleIncomeFrame->UpdateTimer();
}

void SMOManager::OnOfferChange() {
    // This subscription outlives the offer, hence the null test. A profile that still has the same
    // product changes nothing.
    if (!data || data->ProductID() == CurrentProductId()) return;
    ResetOffer();
    After(0.1, On<&SMOManager::RedrawBodykits>(this));
}

void SMOManager::RedrawBodykits() {
    for (BodykitController* bodykits : HomeApp().FindAll<BodykitController>()) bodykits->UpdateByInstalledBodykits();
}

// Leaves the profile's pointer alone, because after a change it may already hold the next offer.
// UpdateTimer clears it itself when time runs out.
void SMOManager::ResetOffer() {
    CloseAllPages();
    for (const auto& notice : {notification, notificationActionBox}) {
        if (notice) notice->NotifEndHandler();
    }
    ExistingOfferHandler::Clear();
    // Must be undone along with data, since UpdateTimer reads data on every tick without a null
    // test.
    Dispatcher::Unsubscribe(EventId::TimerTick, On<&SMOManager::UpdateTimer>(this));
    data = nullptr;
}

void SMOManager::CloseAllPages() const {
    // The screen after a battle is closed too, as its income frame can show the VIP offer. On
    // other pages the player stays where they are.
    if (page->IsActive() || GUIPager::ActivePageName() == "AfterBattleScreen") GUIPager::ToMainMenu();
}

} // namespace game
