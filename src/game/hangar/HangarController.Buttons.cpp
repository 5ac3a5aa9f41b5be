#include "game/hangar/HangarController.h"
#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/input/DeviceInput.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/audio/VoiceEventKey.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/community/Statistics.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/hangar/settings/Settings.h"
#include "game/input/Input.h"
#include "game/input/remap/UserRemapKeyboard.h"
#include "game/localization/Localizer.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/OfferKeyName.h"
#include "game/rewards/daily/DailyBonusPage.h"
#include "game/rewards/daily/FortunePage.h"
#include "game/services/ads/ThirdPartyAdsManager.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/services/notifications/PushNotifications.h"
#include "game/shop/VIPManager.h"
#include "game/shop/bank/Bank.h"
#include "game/shop/bank/RefillGasTank.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/social/SocialSettings.h"
#include "game/ui/GUIController.h"
#include "game/ui/MessageBox.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* MAIN_MENU = GUIPager::MAIN_MENU;
constexpr const char* QUIT_PAGE = "QuitGame";

void RequestVoice(VoiceEventKey key) { Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(key))); }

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

/// Neither Back nor the top bar leads away from it.
bool IsOnPageThatMustBeAnswered() {
    const std::string page = GUIPager::ActivePageName();
    return page == "EULAInfoPage" || page == "Reward" || page == "EnterName" || page == "DailyBonus" ||
           page == "UpdateGame";
}

void OnFuelClick() {
    if (RefillGasTank::HasInstance() && !IsOnPageThatMustBeAnswered())
        RefillGasTank::Instance()->ShowRefillGasTankWindow();
}

} // namespace

void HangarController::ListenButtons() {
    for (const PageButton& entry : PAGE_BUTTONS) {
        GUIController::ListenButtonClick(entry.button, On<&HangarController::OnPageButtonClick>(this));
    }
    GUIController::ListenButtonClick("btnSettings", On<&HangarController::OnSettingsClick>());
    GUIController::ListenButtonClick("btnBank", On<&HangarController::OnBankClick>());
    for (const char* button : {"btnVipShop", "btnBuyVip"}) {
        GUIController::ListenButtonClick(button, On<&HangarController::ToVipShopButtonsClickListener>(this));
    }
    GUIController::ListenButtonClick("btnFuel", On<&OnFuelClick>());
    GUIController::ListenButtonClick("btnBack", On<&HangarController::OnBackClick>(this));
    GUIController::ListenButtonClick("btnToBattle", On<&HangarController::OnMainMenu_BtnToBattle_Click>(this));
}

void HangarController::OnPageButtonClick(const std::string& button) {
    const PageButton& entry = *std::ranges::find(PAGE_BUTTONS, button, &PageButton::button);
    DTDShortSender::UserOpenPage(entry.reportedAs);
    if (button == "btnArmory") PrevPageArmory = GUIPager::ActivePageName();
    GUIPager::SetActivePage(entry.page);
    RequestVoice(entry.voice);
}

void HangarController::OnSettingsClick() {
    DTDShortSender::UserOpenPage(PageOrDirectoryName::SettingsHangarMain);
    GUIPager::SetActivePage(Settings::PAGE_NAME, true, GUIPager::NO_VOICE, ParamDict().Add("Tab", Settings::Tab::Main));
}

void HangarController::ShowCommonStat() {
    if (Statistics::HasInstance()) Statistics::Instance()->ShowStatistics();
}

void HangarController::OnBankClick() {
    if (IsOnPageThatMustBeAnswered()) return;
    DTDShortSender::UserOpenPage(PageOrDirectoryName::GoToBank);
    Bank::GoToBank(Bank::Tab::Gold);
}

void HangarController::ToVipShopButtonsClickListener() {
    if (IsOnPageThatMustBeAnswered()) return;
    DTDShortSender::UserOpenPage(PageOrDirectoryName::VipShop);
    NavigateToVipShop(false);
}

void HangarController::NavigateToVipShop(bool showMessageBox, Callback<> negativeCallback,
                                         Callback<> positiveCallback) {
    if (RightPanel::IsSwiping() || !VIPManager::IsInitialized()) return;
    if (!showMessageBox) {
        PassEnterToVipShop();
        return;
    }
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("allOnlyForVip"),
                     With(this, [negativeCallback, positiveCallback](MessageBox::Answer answer) {
                         if (answer == MessageBox::Answer::Yes) {
                             if (positiveCallback) positiveCallback();
                             PassEnterToVipShop();
                         } else if (answer == MessageBox::Answer::No && negativeCallback) {
                             negativeCallback();
                         }
                     }));
}

void HangarController::PassEnterToVipShop() { Bank::GoToBank(Bank::Tab::Vip); }

void HangarController::OnFrame() {
    const bool isBack = Brimvale::Input::GetButtonDown("Back");
    if (GUIPager::ActivePageName() == QUIT_PAGE && MessageBox::IsShown()) {
        if (isBack) return MessageBox::AnswerQuestion(MessageBox::Answer::No);
        if (DeviceInput::KeyDown(Key::Return) || DeviceInput::KeyDown(Key::KeypadEnter))
            MessageBox::AnswerQuestion(MessageBox::Answer::Yes);
    } else if (isBack) {
        OnBackAction();
    }
}

void HangarController::OnBackAction() {
    const std::string page = GUIPager::ActivePageName();
    if (IsOnPageThatMustBeAnswered() || MessageBox::TakesKeys()) return;
    const auto* keys = HomeApp().FindOne<UserRemapKeyboard>();
    if (keys && keys->IsAnyItemRemapInProcess()) return;
    ConsumablesPage* consumables = page == ConsumablesPage::PAGE_NAME ? ConsumablesPage::Instance() : nullptr;
    if (consumables && consumables->CloseOpenWindow()) return;
    if (page != MAIN_MENU || !SocialSettings::IsWebPlatform()) OnBackClick();
}

void HangarController::OnBackClick() {
    if (isBattleEntering) return;
    const std::string page = GUIPager::ActivePageName();
    if (page == MAIN_MENU && !SocialSettings::IsWebPlatform() && !isWaitingForSaving) {
        AskToQuit();
        return;
    }
    if (page == Settings::PAGE_NAME && Settings::HasInstance()) Settings::Instance()->ResetSettings();
    if (page == FortunePage::PAGE_NAME && FortunePage::Instance()->State() != FortunePage::RoulettState::Stop) return;
    if (page == DailyBonusPage::PAGE_NAME) return; // it reads the key itself
    if (page == Bank::PAGE_NAME && Bank::HasInstance() && Bank::Instance()->CurrentTab() == Bank::Tab::Vip) {
        if (const auto previous = Bank::Instance()->PreviousTab()) return Bank::GoToBank(*previous);
    }
    if (page == "ConsumablesPage") GameData::PrevPage->clear();
    if (page == "Armory" && PrevPageArmory == "AfterBattleScreen" && ProfileInfo::HaveActualSpecialMarketOffer() &&
        *ProfileInfo::IsFirstLaunchSpecialMarketOffer &&
        (*ProfileInfo::SpecialMarketOfferData)->KeyName() != OfferKeyName::VIP) {
        GUIPager::SetActivePage("SpecialMarketOffersPage", false);
        return;
    }
    GUIPager::Back();
}

void HangarController::AskToQuit() {
    GUIPager::SetActivePage(QUIT_PAGE, false);
    const std::string textColor = HelpTools::ToUi2dColorFormatString(quitGameQuestionTextColor, "^C");
    const std::string gameColor = HelpTools::ToUi2dColorFormatString(quitGameQuestionGameColor, "^C");
    MessageBox::Show(
        MessageBox::Type::Question,
        Localizer::GetText("QuitGameConfirm", textColor, gameColor, Device::Facts().productName, textColor),
        On<&HangarController::QuitGame>());
}

void HangarController::QuitGame(MessageBox::Answer answer) {
    if (answer != MessageBox::Answer::Yes) {
        GUIPager::Back();
        return;
    }
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    ThirdPartyAdsManager::Show(AdsShowingMode::OnQuit, [] {
        BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
        if (PushNotifications* push = PushNotifications::Instance()) push->ScheduleLocalNotifications();
        GameData::QuitGame();
    });
}

} // namespace game
