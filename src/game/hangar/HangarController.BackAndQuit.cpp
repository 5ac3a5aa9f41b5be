// Where Back leads from each page, and quitting the game.
#include "game/hangar/HangarController.h"
#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/input/DeviceInput.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/community/MenuBehaviour.h"
#include "game/core/HelpTools.h"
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
#include "game/services/notifications/NotificationsManager.h"
#include "game/services/notifications/PushNotifications.h"
#include "game/shop/bank/Bank.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/social/SocialSettings.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* MAIN_MENU = GUIPager::MAIN_MENU;
constexpr const char* QUIT_PAGE = "QuitGame";

} // namespace

// These pages want an answer or an action from the player, so OnBackAction ignores the key while
// one of them is active.
bool HangarController::IsOnPageThatMustBeAnswered() {
    const std::string page = GUIPager::ActivePageName();
    return page == "EULAInfoPage" || page == "Reward" || page == "EnterName" || page == "DailyBonus" ||
           page == "UpdateGame";
}

void HangarController::OnFrame() {
    const bool isEntered = DeviceInput::KeyDown(Key::Return) || DeviceInput::KeyDown(Key::KeypadEnter);
    // Enter means Yes only on the quit page; other questions aren't answered from here.
    if (isEntered && GUIPager::ActivePageName() == QUIT_PAGE) MessageBox::AnswerQuestion(MessageBox::Answer::Yes);
    if (Brimvale::Input::GetButtonDown("Back")) OnBackAction();
}

void HangarController::OnBackAction() {
    const std::string page = GUIPager::ActivePageName();
    // The checks run from the strongest claim on the key to the weakest, and the first that
    // applies uses up the press.
    if (IsOnPageThatMustBeAnswered() || MessageBox::TakesKeys()) return;
    const auto* keys = HomeApp().FindOne<UserRemapKeyboard>();
    // While a key is being remapped, the press belongs to the remapping and must not leave the
    // page.
    if (keys && keys->IsAnyItemRemapInProcess()) return;
    ConsumablesPage* consumables = page == ConsumablesPage::PAGE_NAME ? ConsumablesPage::Instance() : nullptr;
    // One press closes one thing: if a menu was open, the consumables window isn't even asked, and
    // the page stays.
    if (MenuBehaviour::CloseOpenMenu() || (consumables && consumables->CloseOpenWindow())) return;
    // On the web platform Back does nothing in the main menu, since there is no quit question
    // there.
    if (page != MAIN_MENU || !SocialSettings::IsWebPlatform()) OnBackClick();
}

void HangarController::OnBackClick() {
    // Once the battle is being entered, the page must not change any more.
    if (isBattleEntering) return;
    const std::string page = GUIPager::ActivePageName();
    if (page == MAIN_MENU && !SocialSettings::IsWebPlatform() && !isWaitingForSaving) {
        AskToQuit();
        return;
    }
    // Leaving the settings by Back resets them first; the page change itself follows at the end.
    if (page == Settings::PAGE_NAME && Settings::HasInstance()) Settings::Instance()->ResetSettings();
    // The wheel has to come to a stop before the page can be left.
    if (page == FortunePage::PAGE_NAME && FortunePage::Instance()->State() != FortunePage::RoulettState::Stop) return;
    if (page == DailyBonusPage::PAGE_NAME) return; // it reads the key itself
    if (page == NotificationsManager::PAGE_NAME && NotificationsManager::HasInstance())
        return NotificationsManager::Instance()->CloseShown();
    if (page == Bank::PAGE_NAME && Bank::HasInstance() && Bank::Instance()->CurrentTab() == Bank::Tab::Vip) {
        // Back first returns from the VIP tab to the tab before it. If there is none, it leaves
        // the bank like any other page.
        if (const auto previous = Bank::Instance()->PreviousTab()) return Bank::GoToBank(*previous);
    }
    if (page == "ConsumablesPage") GameData::PrevPage->clear();
    // The order matters: the offer's data is read only after the profile has confirmed that there
    // is a current offer.
    if (page == "Armory" && PrevPageArmory == "AfterBattleScreen" && ProfileInfo::HaveActualSpecialMarketOffer() &&
        *ProfileInfo::IsFirstLaunchSpecialMarketOffer &&
        (*ProfileInfo::SpecialMarketOfferData)->KeyName() != OfferKeyName::VIP) {
        // Kept out of the history, so that Back from the offer doesn't lead to it again.
        GUIPager::SetActivePage("SpecialMarketOffersPage", false);
        return;
    }
    GUIPager::Back();
}

void HangarController::AskToQuit() {
    ProfileInfo::RepeatFailedSave(); // it would end with the game
    // Also kept out of the history. OnFrame recognises this page to let Enter confirm, and
    // QuitGame leaves it through Back when the answer isn't Yes.
    GUIPager::SetActivePage(QUIT_PAGE, false);
    const std::string textColor = HelpTools::ToUi2dColorFormatString(quitGameQuestionTextColor, "^C");
    const std::string gameColor = HelpTools::ToUi2dColorFormatString(quitGameQuestionGameColor, "^C");
    // The text colour is passed a second time after the product name, so that the sentence can
    // return to it once the name has been shown in its own colour.
    MessageBox::Show(
        MessageBox::Type::Question,
        Localizer::GetText("QuitGameConfirm", textColor, gameColor, Device::Facts().productName, textColor),
        On<&HangarController::QuitGame>());
}

void HangarController::QuitGame(MessageBox::Answer answer) {
    // Any answer but Yes counts as a refusal and leads back to the page before.
    if (answer != MessageBox::Answer::Yes) {
        GUIPager::Back();
        return;
    }
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    // The game ends in the callback, not here, so the waiting indicator stays on until the ads
    // manager calls back.
    ThirdPartyAdsManager::Show(AdsShowingMode::OnQuit, [] {
        BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
        // Has to come before the game quits, as nothing could schedule the notifications
        // afterwards.
        if (PushNotifications* push = PushNotifications::Instance()) push->ScheduleLocalNotifications();
        GameData::QuitGame();
    });
}

} // namespace game
