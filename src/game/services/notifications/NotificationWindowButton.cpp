/*
 * Holds what one button of the current message stands for. A click carries out the action, reports
 * the press to the server and then calls the owner's callback, in that order. Setup arms the
 * button and disabling disarms it; a click on an unarmed button does nothing.
 */
#include "game/services/notifications/NotificationWindowButton.h"

#include "engine/device/Device.h"
#include "game/core/json/JsonNumbers.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/HttpManager.h"
#include "game/rewards/offers/SpecialOffersPage.h"
#include "game/services/notifications/NotificationsManager.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/shop/vehicles/VehicleShop.h"

namespace game {

using namespace engine;

namespace {

// A tab other than the two tested falls through to the vehicle shop. The instance may be null,
// which the caller tests.
Shop* ShopOf(NotificationModels::ShopTab tab) {
    if (tab == NotificationModels::ShopTab::Camouflage) return PatternShop::Instance();
    if (tab == NotificationModels::ShopTab::Decal) return DecalShop::Instance();
    return VehicleShop::Instance();
}

/// A value that is no id selects nothing.
void GoToShopAction(const NotificationModels::ShopTabAction& action) {
    Shop* shop = ShopOf(action.tab);
    if (!shop) return;
    GUIPager::SetActivePage(shop->GuiPageName());
    // The page is open by now whatever the value holds. The range test keeps a number too large
    // for an int from being cut down to another item's id.
    const auto id = ParseInteger(action.value);
    if (id && std::in_range<int>(*id)) shop->SelectItem(static_cast<int>(*id));
}

void GoToBankAction(const NotificationModels::BankTabAction& action) {
    // Kits leads nowhere, and Vip goes through the hangar's own navigation and selects no lot.
    if (action.tab == Bank::Tab::Kits) return;
    if (action.tab == Bank::Tab::Vip) return HangarController::Instance()->NavigateToVipShop(false);
    Bank::GoToBank(action.tab, false);
    // A tab other than Gold that gets this far counts as Silver.
    const PriceCurrency currency = action.tab == Bank::Tab::Gold ? PriceCurrency::Gold : PriceCurrency::Silver;
    if (Bank::IsInitialized()) Bank::Instance()->SetNeededBankLot(currency, action.value);
}

void CarryOut(const NotificationModels::Action& action) {
    // At most one of these four branches runs for a parsed action: a URL has no tab actions and
    // keeps the location Shop, and Sale fills no tab action.
    if (action.type == NotificationModels::Type::URL && !action.value.empty()) Device::OpenUrl(action.value);
    if (action.shopTabAction) GoToShopAction(*action.shopTabAction);
    if (action.bankTabAction) GoToBankAction(*action.bankTabAction);
    if (action.location == NotificationModels::Page::Sale) SpecialOffersPage::Open();
}

} // namespace

void NotificationWindowButton::Setup(const NotificationModels::ActionButton& shown, int id, Callback<> afterClick) {
    if (NotificationsManager::Dbg()) Log::Error("{}: Setup()", Object().name);
    actionButton = shown;
    notificationId = id;
    clickedAction = std::move(afterClick);
    // Armed here and not on enabling: the window calls this while the button is switched off and
    // switches it on afterwards.
    subscribed = true;
}

void NotificationWindowButton::OnDisabled() {
    // The exchange stands first so that the flag is cleared even when debug output is off.
    if (std::exchange(subscribed, false) && NotificationsManager::Dbg()) Log::Error("{}: unsubscribes", Object().name);
}

void NotificationWindowButton::ClickedHandler() {
    if (!subscribed || !actionButton) return;
    if (NotificationsManager::Dbg()) Log::Error("{}: ClickedHandler()", Object().name);
    // Copies: the next message may set this button up anew.
    const NotificationModels::ActionButton pressed = *actionButton;
    const int id = notificationId;
    const Callback<> afterClick = clickedAction;
    if (pressed.button == NotificationModels::Button::Action) CarryOut(pressed.action);
    CallbackOnPress(id, pressed.button);
    if (afterClick) afterClick();
}

// The click does not wait for the answer, which only reaches the log; a failed report is not
// repeated here.
void NotificationWindowButton::CallbackOnPress(int id, NotificationModels::Button pressed) {
    const auto request = Http::Manager::CreateRequest("/player/notification/callback");
    request->Form.Add("id", std::to_string(id));
    request->Form.Add("button", NameOf(pressed));
    Http::Manager::StartAsyncRequest(
        request,
        [](const Http::Response&) {
            if (NotificationsManager::Dbg()) Log::Error("Notification acknowledged successfully");
        },
        [](const Http::Response&) { Log::Error("Notification acknowledged erroneously"); });
}

} // namespace game
