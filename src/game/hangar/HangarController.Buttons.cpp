/*
 * Binds the buttons of the hangar to what they open. Buttons that lead to shop pages are rows of
 * one table and share one handler, which finds its row again by the button's name; the others have
 * handlers of their own. The handlers for fuel, bank and VIP shop first ask
 * `IsOnPageThatMustBeAnswered`, so they do nothing on a page that waits for a decision. Both the
 * VIP buttons and `NavigateToVipShop` callers end in the bank's VIP tab.
 */
#include "game/hangar/HangarController.h"
#include "game/audio/VoiceEventKey.h"
#include "game/community/Statistics.h"
#include "game/core/events/Dispatcher.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/hangar/settings/Settings.h"
#include "game/localization/Localizer.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/shop/VIPManager.h"
#include "game/shop/bank/Bank.h"
#include "game/shop/bank/RefillGasTank.h"
#include "game/ui/GUIController.h"
#include "game/ui/MessageBox.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

namespace {

void RequestVoice(VoiceEventKey key) { Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(key))); }

// One row for each button that only opens a page: a new one needs just a row here, because
// `ListenButtons` and `OnPageButtonClick` both work from the table.
struct PageButton {
    const char* button;
    const char* page;
    VoiceEventKey voice;
    PageOrDirectoryName reportedAs;
};
// clang-format off
constexpr PageButton PAGE_BUTTONS[] = {
    {"btnShopWindow", "VehicleShopWindow", VoiceEventKey::VehicleShopEnter, PageOrDirectoryName::VehicleShop},
    {"btnArmory",     "Armory",            VoiceEventKey::ModuleShopEnter,  PageOrDirectoryName::ModuleShop},
    {"btnPattern",    "PatternShop",       VoiceEventKey::PatternShopEnter, PageOrDirectoryName::CamouflageShop},
    {"btnDecal",      "DecalShop",         VoiceEventKey::DecalShopEnter,   PageOrDirectoryName::EnergyBlockShop},
};
// clang-format on

} // namespace

// `RealStart` calls this late, after the shops are filled and the game mode is chosen, so that no
// click reaches a half-prepared hangar.
void HangarController::ListenButtons() {
    for (const PageButton& entry : PAGE_BUTTONS) {
        GUIController::ListenButtonClick(entry.button, On<&HangarController::OnPageButtonClick>(this));
    }
    GUIController::ListenButtonClick("btnSettings", On<&HangarController::OnSettingsClick>());
    GUIController::ListenButtonClick("btnBank", On<&HangarController::OnBankClick>());
    for (const char* button : {"btnVipShop", "btnBuyVip"}) {
        GUIController::ListenButtonClick(button, On<&HangarController::ToVipShopButtonsClickListener>(this));
    }
    GUIController::ListenButtonClick("btnFuel", On<&HangarController::OnFuelClick>());
    GUIController::ListenButtonClick("btnBack", On<&HangarController::OnBackClick>(this));
    GUIController::ListenButtonClick("btnToBattle", On<&HangarController::OnMainMenu_BtnToBattle_Click>(this));
}

// The search compares the characters of the names, not pointers, as `button` is a `std::string`.
// The result is dereferenced unchecked, so this handler may be bound only to buttons that are in
// the table.
void HangarController::OnPageButtonClick(const std::string& button) {
    const PageButton& entry = *std::ranges::find(PAGE_BUTTONS, button, &PageButton::button);
    DTDShortSender::UserOpenPage(entry.reportedAs);
    // Must come before `SetActivePage`, after which the active page would be the armory itself.
    if (button == "btnArmory") PrevPageArmory = GUIPager::ActivePageName();
    GUIPager::SetActivePage(entry.page);
    RequestVoice(entry.voice);
}

void HangarController::OnSettingsClick() {
    DTDShortSender::UserOpenPage(PageOrDirectoryName::SettingsHangarMain);
    // The page is opened without a voice and told through its parameters to show the main tab.
    GUIPager::SetActivePage(Settings::PAGE_NAME, true, GUIPager::NO_VOICE, ParamDict().Add("Tab", Settings::Tab::Main));
}

void HangarController::ShowCommonStat() {
    if (Statistics::HasInstance()) Statistics::Instance()->ShowStatistics();
}

void HangarController::OnFuelClick() {
    if (RefillGasTank::HasInstance() && !IsOnPageThatMustBeAnswered())
        RefillGasTank::Instance()->ShowRefillGasTankWindow();
}

void HangarController::OnBankClick() {
    if (IsOnPageThatMustBeAnswered()) return;
    DTDShortSender::UserOpenPage(PageOrDirectoryName::GoToBank);
    Bank::GoToBank(Bank::Tab::Gold);
}

// Passes false, so a press of the button opens the shop without the question that other callers
// can ask for.
void HangarController::ToVipShopButtonsClickListener() {
    if (IsOnPageThatMustBeAnswered()) return;
    DTDShortSender::UserOpenPage(PageOrDirectoryName::VipShop);
    NavigateToVipShop(false);
}

// Without the question neither callback is called. With it, Yes runs `positiveCallback` and then
// opens the shop, while No runs only `negativeCallback`. An empty callback is skipped.
void HangarController::NavigateToVipShop(bool showMessageBox, Callback<> negativeCallback,
                                         Callback<> positiveCallback) {
    // Returns without calling either callback, so a caller must not count on getting an answer.
    if (RightPanel::IsSwiping() || !VIPManager::IsInitialized()) return;
    if (!showMessageBox) {
        PassEnterToVipShop();
        return;
    }
    // The answer comes after this method has returned, so the lambda holds copies of both
    // callbacks instead of references to the parameters.
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("allOnlyForVip"),
                     With(this, [negativeCallback, positiveCallback](MessageBox::Answer answer) {
                         // An answer that is neither Yes nor No changes nothing.
                         if (answer == MessageBox::Answer::Yes) {
                             if (positiveCallback) positiveCallback();
                             PassEnterToVipShop();
                         } else if (answer == MessageBox::Answer::No && negativeCallback) {
                             negativeCallback();
                         }
                     }));
}

void HangarController::PassEnterToVipShop() { Bank::GoToBank(Bank::Tab::Vip); }

} // namespace game
