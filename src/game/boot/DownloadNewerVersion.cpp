/*
 * Decides whether the player hears of a newer version and fills the page that says so. Two events
 * lead here: after the hangar's start the page joins the pager's queue, while a required update
 * makes it the active page at once. Both handlers ask the same condition first and call Prepare
 * before the page is shown, since its text and buttons depend on what the profile says at that
 * moment.
 */
#include "game/boot/DownloadNewerVersion.h"

#include "engine/device/Device.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/social/SocialSettings.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {
constexpr const char* PAGE = "UpdateGame";
} // namespace

bool DownloadNewerVersion::IsNeededToShowUpdateGameWindow() {
    return !SocialSettings::IsWebPlatform() && (*ProfileInfo::ImportantUpdate || !ProfileInfo::Version->empty());
}

void DownloadNewerVersion::OnCreated() {
    Dispatcher::Subscribe(EventId::GameUpdateRequired, On<&DownloadNewerVersion::OnGameUpdateRequired>(this));
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&DownloadNewerVersion::OnAfterHangarInit>(this));
}

void DownloadNewerVersion::OnAfterHangarInit() {
    if (!IsNeededToShowUpdateGameWindow()) return;
    Prepare();
    GUIPager::EnqueuePage(PAGE);
}

void DownloadNewerVersion::OnGameUpdateRequired() {
    if (!IsNeededToShowUpdateGameWindow()) return;
    Prepare();
    GUIPager::SetActivePage(PAGE);
    if (mainCharacterTexture) mainCharacterTexture->SetupCharacterTexture(false);
}

void DownloadNewerVersion::Prepare() {
    const std::string textColor = HelpTools::ToUi2dColorFormatString(lblDescriptionColor, "^C");
    const std::string nameColor = HelpTools::ToUi2dColorFormatString(lblDescription_GameNameColor, "^C");
    // The text color is passed twice: once for the sentence and once more after the product's
    // name, which has a color of its own.
    lblDescription->SetText(
        Localizer::GetText("lblNewVersionUpdate", textColor, nameColor, Device::Facts().productName, textColor));
    // Exactly one of these two is active: a required update can't be put off, so Quit takes the
    // place of Back.
    btnBack->SetActive(!*ProfileInfo::ImportantUpdate);
    btnQuitGame->Object().SetActive(*ProfileInfo::ImportantUpdate);
    // By its name: a field in the page's file would also reach older games, which don't know it.
    const bool hasMarket = !ProfileInfo::MarketURL->empty();
    btnBack->Parent()->Child("btnUpdate")->SetActive(hasMarket);
    if (hasMarket) return;
    // Without the store button the remaining one moves to the middle: (120, -40, 0) becomes (0,
    // -40, 0). Both are moved, though just one of them is active.
    for (SceneObject* alone : {btnBack.Get(), &btnQuitGame->Object()})
        alone->SetLocalPosition(alone->LocalPosition() * Vector3(0, 1, 1));
}

void DownloadNewerVersion::RedirectToPlayMarket() {
    Device::OpenUrl(*ProfileInfo::MarketURL);
    QuitGame();
}

void DownloadNewerVersion::ClosePopUpWindow() { GUIPager::ToMainMenu(); }

void DownloadNewerVersion::QuitGame() { HangarController::QuitGame(MessageBox::Answer::Yes); }

} // namespace game
