/*
 * Puts the user agreement before the player until he accepts it. The page is opened when it is set
 * up with the agreement still open, and prepared again if the loaded profile says the same;
 * isWindowActive keeps the second preparation from undoing the first. Ticking the box unlocks the
 * accept button, that sends the request, and the server's answer closes the page and may start the
 * tutorials.
 */
#include "game/hangar/account/EULAInfoPage.h"

#include "engine/device/Device.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/tutorial/hangar/TutorialsController.h"
#include "game/ui/MessageBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

namespace {

// An address that begins with a slash is a path and gets the site put before it, so "/en/eula" is
// opened on the "webSite" of the deployment or, if that is empty, on the current server. Others
// are opened as they stand. Each language but Russian gets the English address.
void OpenInPlayersLanguage(const std::string& russian, const std::string& english) {
    const std::string& address = Localizer::Language() == Localizer::LocalizationLanguage::Russian ? russian : english;
    std::string site = Deployment::ServiceSetting("webSite");
    if (site.empty()) site = Http::Manager::CurrentServer();
    Device::OpenUrl(address.starts_with('/') ? site + address : address);
}

/// Makes the area that can be tapped and the line as wide as the text.
void FitLink(const Ui2dItem& link, Ui2dSprite& underline) {
    const Ui2dTextMesh& label = *link.Object().Get<Ui2dTextMesh>();
    const Vector3 size = label.EstimateBounds(label.text).extents * 2.0f;
    link.Object().Get<BoxCollider>()->SetSize({size.x, size.y, 1});
    // The sprite is two units wide at scale 1, so a text 300 wide needs a scale of 150.
    underline.scale.x = size.x / 2;
}

} // namespace

void EULAInfoPage::Create() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&EULAInfoPage::ChekEULAStatus>(this));
    // A label has its text only once it was shown, and another one in each language.
    for (const Ref<Ui2dItem>& link : {lblEULALink, lblRulesConfLink}) {
        link->Object().Get<Ui2dTextMesh>()->OnTextChange.Add(On<&EULAInfoPage::FitLinks>(this));
    }
}

void EULAInfoPage::Init() {
    btnAccept->Object().Get<Ui2dItem>()->OnClick.Add(On<&EULAInfoPage::OnBtnAcceptClick>(this));
    iAgree->OnToggled.Add(On<&EULAInfoPage::OnToggleIAgree>(this));
    lblEULALink->OnClick.Add(On<&EULAInfoPage::OnEulaClick>(this));
    lblRulesConfLink->OnClick.Add(On<&EULAInfoPage::OnRulesConfClick>(this));
    if (!*ProfileInfo::EULA) GUIPager::SetActivePage(PAGE_NAME); // the tutorials wait for it
}

void EULAInfoPage::ChekEULAStatus() {
    if (!*ProfileInfo::EULA) Show();
}

void EULAInfoPage::Show() {
    DTDShortSender::BegginerStep(BegginerStep::EULAShow);
    // A repeated call ends here, which keeps a box that the player has already ticked. The
    // analytics step above is sent each time.
    if (std::exchange(isWindowActive, true)) return;
    iAgree->SetIsOn(false);
    // Matches the cleared box; from here on OnToggleIAgree keeps the two in step.
    btnAccept->SetActivated(false);
    FitLinks();
}

void EULAInfoPage::FitLinks() {
    FitLink(*lblEULALink, *eulaUnderline);
    FitLink(*lblRulesConfLink, *relesConfUnderline);
}

void EULAInfoPage::OnToggleIAgree() { btnAccept->SetActivated(iAgree->isOn); }

void EULAInfoPage::OnEulaClick() { OpenInPlayersLanguage(urlEULARussian, urlEULAEnglish); }

void EULAInfoPage::OnRulesConfClick() { OpenInPlayersLanguage(urlRulesConfRussain, urlRulesConfEnglish); }

void EULAInfoPage::OnBtnAcceptClick() {
    Http::Manager::StartForPlayer(Http::Manager::CreateRequest("/player/eula/accept"),
                                  On<&EULAInfoPage::OnAccepted>(this));
}

void EULAInfoPage::OnAccepted() {
    if (!std::exchange(isWindowActive, false)) return; // the answer to a second tap
    GUIPager::Back();
    // A player who has the battle tutorial behind him only goes back: neither the step is reported
    // nor are the tutorials started.
    if (ProfileInfo::IsBattleTutorialCompleted()) return;
    DTDShortSender::BegginerStep(BegginerStep::EULAAccept);
    if (TutorialsController* tutorials = TutorialsController::Instance()) tutorials->Init();
}

// Hands over the answer Yes directly, as if the player had already confirmed that he wants to
// quit.
void EULAInfoPage::OnBtnDeclineClick() { HangarController::QuitGame(MessageBox::Answer::Yes); }

} // namespace game
