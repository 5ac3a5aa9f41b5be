/*
 * Shows the page of a kit and carries out its purchase. Show takes the kit from the active page's
 * window data and draws it, and some events draw it again while the page is active. The buy button
 * listens for both outcomes of the store before it starts the purchase; the outcome for this kit's
 * product ends the listening and leads back. The subclasses supply Draw, which casts the kit to
 * their own type and fills their labels.
 */
#include "game/shop/bank/kits/NewbieKitInfoPage.h"

#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/localization/PriceLocalizationAgent.h"
#include "game/shop/BankKits.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/shop/bank/IAPManager.h"
#include "game/shop/bank/kits/KitBehaviour.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

using namespace engine;

namespace {

/// Shows the label's line only when the kit has that part; its id then.
std::optional<int> ShowLine(const Ui2dTextMesh& label, const BankKits::VehicleKit& kit, BankKits::Content part) {
    const auto found = kit.Content.find(part);
    label.Object().Parent()->SetActive(found != kit.Content.end());
    // An empty result lets the caller test for the part and take its id in one condition.
    return found == kit.Content.end() ? std::nullopt : std::optional(found->second);
}

template <class Catalogue>
void ShowBodykit(Ui2dTextMesh& label, const Catalogue& catalogue, int id, const char* error) {
    const auto found = catalogue.find(id);
    // An id that the catalogue lacks is logged, and the label keeps the text it had.
    if (found == catalogue.end()) return Log::Error("{}", error);
    label.SetText(found->second->GetBonusesText() + "\n" + found->second->LifetimeString());
}

} // namespace

WaitingIndicatorBase* NewbieKitInfoPage::WaitingIndicator() const { return waitingIndicator.Get(); }
std::string NewbieKitInfoPage::BrimvaleProductID() const { return newbieKit ? newbieKit->ID : ""; }

void NewbieKitInfoPage::Create() {
    btnBuy->OnClick.Add(On<&NewbieKitInfoPage::OnClick>(this));
    for (const EventId id : {EventId::OnLanguageChange, EventId::BankInitialized}) {
        // These subscriptions also fire while the page is hidden. Redraw skips such calls, and the
        // next Show draws with the current texts and prices.
        Dispatcher::Subscribe(id, On<&NewbieKitInfoPage::Redraw>(this));
    }
}

void NewbieKitInfoPage::Show() {
    const GUIPager::Page* page = GUIPager::ActivePage();
    // Without a kit in the window data the one from the last showing stays. If the entry holds
    // another type, the kit becomes null.
    if (page && page->WindowData.contains(BankKits::KitBehaviour::PARAM_KIT)) {
        const Value given = page->WindowData.GetValue(BankKits::KitBehaviour::PARAM_KIT);
        newbieKit = given.TryGet<std::shared_ptr<BankKits::NewbieKit>>().value_or(nullptr);
    }
    Redraw();
}

void NewbieKitInfoPage::Redraw() {
    if (IsActive()) Draw();
}

void NewbieKitInfoPage::ShowPrice(const std::string& productId, const std::vector<Label>& labels, const Label& details,
                                  std::string_view detailsKey) {
    const std::string price = PriceLocalizationAgent::GetLocalizedString(productId);
    HelpTools::SetTextToAllLabelsInCollection(labels, price);
    details->SetText(Localizer::GetText(detailsKey, price));
}

void NewbieKitInfoPage::OnClick() {
    IAPManager* store = IAPManager::Instance();
    if (!newbieKit || !store) return;
    // Handlers of an earlier click are removed first, so clicking twice does not make one outcome
    // arrive twice.
    Unsubscribe();
    store->OnPurchasedEvent.Add(On<&NewbieKitInfoPage::OnPurchased>(this));
    store->OnPurchaseFailedEvent.Add(On<&NewbieKitInfoPage::OnPurchaseFailed>(this));
    // Comes after both subscriptions, so an outcome raised during this very call is not missed.
    IAPManager::BuyProductId(this);
}

void NewbieKitInfoPage::Unsubscribe() {
    // Needs a living store. OnClick has checked for one, and the other way here starts from the
    // store's own events.
    IAPManager::Instance()->OnPurchasedEvent.Remove(On<&NewbieKitInfoPage::OnPurchased>(this));
    IAPManager::Instance()->OnPurchaseFailedEvent.Remove(On<&NewbieKitInfoPage::OnPurchaseFailed>(this));
}

void NewbieKitInfoPage::OnPurchased(const IAPPayment& payment) { OnPurchaseOver(payment.product.id); }

void NewbieKitInfoPage::OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason /*reason*/) {
    OnPurchaseOver(product.id);
}

void NewbieKitInfoPage::OnPurchaseOver(const std::string& productId) {
    // The store reports on other products too; their outcomes leave the subscriptions in place.
    if (productId != BrimvaleProductID()) return;
    Unsubscribe();
    // The player may have left during the purchase, and going back then would close some other
    // page.
    if (IsActive()) GUIPager::Back();
}

void NewbieGoldKitInfoPage::Draw() {
    // The product id is fixed, so the price is drawn even when there is no kit and the rest is
    // skipped.
    ShowPrice("brimvale.gold_kit", goldKitPriceLabels, lblOneTimeOfferGoldSubscriptionDetails,
              "lblOneTimeOfferGoldSubscriptionDetails");
    const auto* kit = dynamic_cast<const BankKits::GoldKit*>(newbieKit.get());
    if (!kit) return;
    const auto product = GameData::productCatalog->find(kit->ID);
    const bool isListed = product != GameData::productCatalog->end() && product->second->Price;
    // Also the value that ShownAmount() gives. A kit listed at a price of 500 yields 500; one that
    // is unlisted or has no price yields 0.
    atOnce = isListed ? product->second->Price->value : 0;
    lblOneTimeOfferGoldSubscriptionDetailsAwardAmount->SetText(std::to_string(kit->DisplayedAmount));
    lblOneTimeOfferGoldSubscriptionDetails1->SetText(
        Localizer::GetText("lblOneTimeOfferGoldSubscriptionDetails_1", atOnce));
    lblOneTimeOfferGoldSubscriptionDetails2->SetText(
        Localizer::GetText("lblOneTimeOfferGoldSubscriptionDetails_2", kit->DailyReward));
}

void NewbieVehicleKitInfoPage::Draw() {
    ShowPrice("brimvale.vehicle_kit", vehicleKitPriceLabels, lblOneTimeOfferStarterPackDetails,
              "lblOneTimeOfferStarterPackDetails");
    const auto* kit = dynamic_cast<const BankKits::VehicleKit*>(newbieKit.get());
    if (!kit) return;
    // Each part is handled on its own: a kit that holds only a vehicle shows this line and hides
    // those of the camouflage and the decal.
    if (const auto id = ShowLine(*vehicleKitDetails_Vehicle, *kit, BankKits::Content::Vehicle)) {
        const auto vehicle = GameData::vehicleInfos->find(*id);
        if (vehicle != GameData::vehicleInfos->end()) vehicleKitDetails_Vehicle->SetText(vehicle->second->vehicleName);
    }
    if (const auto id = ShowLine(*vehicleKitDetails_PatternStats, *kit, BankKits::Content::Pattern)) {
        ShowBodykit(*vehicleKitDetails_PatternStats, *GameData::patternInfos, *id, "Can't show vehicle_kit's camo!");
    }
    if (const auto id = ShowLine(*vehicleKitDetails_DecalStats, *kit, BankKits::Content::Decal)) {
        ShowBodykit(*vehicleKitDetails_DecalStats, *GameData::decalInfos, *id, "Can't show vehicle_kit's decal!");
    }
}

void NewbieVIPKitInfoPage::Draw() {
    // The price needs the kit's own ID here, so the check comes first. The cast gives null for a
    // missing kit as well as for one of another type.
    if (!dynamic_cast<const BankKits::VIPKit*>(newbieKit.get())) return;
    ShowPrice(newbieKit->ID, vipKitPriceLabels, lblOneTimeOfferVIP30DaysDetails, "lblOneTimeOfferVIP30DaysDetails");
}

} // namespace game
