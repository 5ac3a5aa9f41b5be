/*
 * Limits what is typed as a nickname and takes a change of name through the server. One request
 * runs at a time: `renaming` holds it, and `nextRenaming` holds a single later wish, which a newer
 * one replaces. Either answer first clears `renaming` and then starts the waiting wish, if there
 * is one. Only when none waits does the answer reach the player, through the success callback or
 * the handling of the error.
 */
#include "game/hangar/settings/Settings.h"

#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/HttpResponse.h"
#include "game/services/analytics/GoldDecision.h"
#include "game/shop/bank/Bank.h"
#include "game/ui/MessageBox.h"
#include "game/ui/prices/PriceRenderer.h"
#include "rules/TextLengths.h"

namespace game {

using namespace engine;

void Settings::OnNickChanged(Ui2dTextInput& input) {
    // The loop measures in UTF-16 units, where a character such as an emoji counts as two, so a
    // text may still be too long after the first cut.
    std::string name(Cut(input.text, rules::MAX_NAME_LENGTH));
    while (LengthUtf16(name) > rules::MAX_NAME_LENGTH) name = std::string(DropLast(name));
    input.SetText(name);
}

void Settings::SetNickName(const std::string& newNickname, Callback<> successCallback) {
    Renaming wanted{newNickname, std::move(successCallback)};
    if (renaming) {
        if (renaming->name != newNickname) nextRenaming = std::move(wanted);
        return;
    }
    renaming = std::move(wanted);
    Http::Manager::ChangeNickName(newNickname, On<&Settings::OnNickAccepted>(this), On<&Settings::OnNickRefused>(this));
}

void Settings::OnNickAccepted() {
    // Copied out, because the reset on the next step destroys the callback along with the request.
    const Callback<> success = renaming->success;
    renaming.reset();
    // The slot is emptied before SetNickName runs, so the same wish is not sent twice. `renaming`
    // must be empty by then too, or the wish would only be queued again.
    if (const auto next = std::exchange(nextRenaming, std::nullopt)) {
        ProfileInfo::SaveToServer(); // what was confirmed with this name counts, whatever becomes of the next one
        return SetNickName(next->name, next->success);
    }
    success();
}

void Settings::OnNickRefused(const Http::Response& response) {
    renaming.reset();
    if (const auto next = std::exchange(nextRenaming, std::nullopt)) return SetNickName(next->name, next->success);
    Log::Info("Change nick error: {}", NameOf(response.ServerError()));
    // A name still being edited on the open page stays for correction; otherwise the profile's
    // name returns. Clearing `isClosing` keeps a later submit event from leaving the page.
    if (std::exchange(isClosing, false) || !isOpen) nickUi2dUiTextInput->SetText(ProfileInfo::PlayerName());
    if (response.ServerError() == Http::Error::ShopPriceChanged && *GameData::changeNickPrice) {
        nickChangePrice->SetPrice(**GameData::changeNickPrice);
    } else if (response.ServerError() == Http::Error::ShopNotEnoughMoney) {
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("lblNotEnoughGoldForNick"),
                         [] { Bank::GoToBank(Bank::Tab::Gold); });
        ReportNickChange(GAEvent::Action::NotEnoughMoney);
    } else if (response.ServerError() == Http::Error::InternalInvalidNickname) {
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("lblBadNickName"));
        // The name field is brought into view only if the player is still on this page.
        if (GUIPager::ActivePageName() == PAGE_NAME) SetTab(Tab::Main);
    }
}

void Settings::ReportNickChange(GAEvent::Action action) {
    ReportGoldDecision(GAEvent::Category::NicknameChanging, action);
}

} // namespace game
