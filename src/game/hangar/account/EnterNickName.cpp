/*
 * Runs the page on which a new player enters his name or puts it off. It opens only at the
 * tutorial step for names, and both ways out, a name taken over by Settings and a refusal noted by
 * the server, end in the same helper, which returns to the main menu, reports the step and tells
 * the rest of the game. A name that arrives with the profile closes the page too.
 */
#include "game/hangar/account/EnterNickName.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/hangar/settings/Settings.h"
#include "game/net/server/HttpManager.h"
#include "game/services/analytics/DTDShortSender.h"

namespace game {

using namespace engine;

namespace {

void LeaveNicknameWindow(BegginerStep step) {
    GUIPager::ToMainMenu();
    DTDShortSender::BegginerStep(step);
    Dispatcher::Send(EventId::NickNameManuallyChanged, EventInfo_SimpleEvent());
}

} // namespace

void EnterNickName::Init() { thisUiItem->OnTextChange.Add(On<&Settings::OnNickChanged>()); }

void EnterNickName::PopUpNicknameWindow() {
    // Either answer counts as given: a player who once put the name off is not asked again.
    if (*ProfileInfo::nickRejected || *ProfileInfo::nickEntered) return;
    if (ProfileInfo::TutorialIndex() != static_cast<int>(Tutorials::enterName)) return;
    GUIPager::SetActivePage(PAGE_NAME);
}

void EnterNickName::Show() {
    const std::optional<Price>& price = *GameData::changeNickPrice;
    // Without a price the wrapper, the amount and the currency sprite are hidden together, and
    // their old contents are left alone.
    MiscTools::SetObjectsActivity(price.has_value(),
                                  {priceWrapper, &nickChangePrice->Object(), &nickChangeCurrencySprite->Object()});
    if (price) {
        nickChangePrice->SetText(price->LocalizedValue());
        nickChangeCurrencySprite->SetSprite(price->SpriteName());
    }
}

void EnterNickName::Submit() {
    Settings* settings = Settings::Instance();
    // A second tap while the first name is still under way would otherwise ask for another change.
    if (settings && settings->IsRenaming()) return; // only the first name is free
    Http::Manager::ReportStats("enterNicknamePage", "submitNewNickname", {{"nickname", thisUiItem->text}});
    if (!settings) return;
    settings->SetNickName(thisUiItem->text, With(this, [] { LeaveNicknameWindow(BegginerStep::NameEnter); }));
}

void EnterNickName::EnterNickLater() {
    Http::Manager::RejectNickName(With(this, [](bool isDone, const Http::Response& response) {
        // The window is left only when the server has noted the refusal; on a failure it stays
        // open, so the player can try again.
        if (isDone) return LeaveNicknameWindow(BegginerStep::NameSkip);
        Http::Manager::ReportException("EnterNickName.EnterNickLater", std::runtime_error(response.error()));
    }));
}

void EnterNickName::ProfileChanged() {
    if (GUIPager::ActivePageName() == PAGE_NAME && *ProfileInfo::nickEntered) GUIPager::ToMainMenu();
}

} // namespace game
