/*
 * Shows a request to join the clan and sends the player's answer. Both buttons lead to Answer,
 * with their own path and texts, and isBeingAnswered lets one answer run at a time. Success
 * destroys the entry, and so does the error that the request is no longer valid; after another
 * failure the buttons work again. Destruction runs LeavePage, which takes the request off the
 * page's list.
 */
#include "game/community/chat/ChatItemRequestToJoinClan.h"

#include "engine/ui2d/Ui2dItem.h"
#include "game/community/Verbatim.h"
#include "game/community/chat/ChatPage.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

void ChatItemRequestToJoinClan::OnCreated() {
    ChatItem::OnCreated();
    applicantUiItem->OnClick.Add(On<&ChatItemRequestToJoinClan::ShowPlayerMenu>(this));
    btnOkUiItem->OnClick.Add(On<&ChatItemRequestToJoinClan::OnApproveClanRequest>(this));
    btnCancelUiItem->OnClick.Add(On<&ChatItemRequestToJoinClan::OnRejectClanRequest>(this));
}

void ChatItemRequestToJoinClan::Init(const Models::Request& shown) {
    ChatItem::Init(shown.Applicant);
    request = shown;
}

/// A request that the server sends again is shown again.
void ChatItemRequestToJoinClan::LeavePage() {
    // Must come before the base's LeavePage, which clears parentChatPage. A second call finds no
    // page and erases nothing.
    if (parentChatPage && request) std::erase(parentChatPage->requests, *request);
    ChatItem::LeavePage();
}

void ChatItemRequestToJoinClan::OnApproveClanRequest() {
    Answer("/player/approveClanRequest", "ChatApprovedRequestToJoinClan", "approve");
}
void ChatItemRequestToJoinClan::OnRejectClanRequest() {
    Answer("/player/rejectClanRequest", "ChatRejectedRequestToJoinClan", "reject");
}

void ChatItemRequestToJoinClan::Answer(const char* path, const char* doneKey, const char* verb) {
    // Reads and sets the flag in one step, so a second click on either button sends nothing.
    if (std::exchange(isBeingAnswered, true)) return;
    const auto post = Http::Manager::CreateRequest(path);
    post->Form.Add("requestId", std::to_string(request.value().Id));
    const auto done = [this, doneKey] {
        // The name becomes a parameter of a text that reads colour codes, so Verbatim parts what
        // looks like one.
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText(doneKey, Verbatim(player.NickName)));
        Destroy(Object());
    };
    const auto failed = [this, verb](const Http::Response& response) {
        isBeingAnswered = false;
        const Http::Error error = response.ServerError();
        if (error == Http::Error::InternalInvalidParameters) return Destroy(Object()); // it was answered elsewhere
        // A refusal is told to the player in his language; other failures go only to the log.
        if (response.IsRefusal()) {
            MessageBox::Show(MessageBox::Type::Info, Http::Manager::LocalizeServerErrCode(error));
        } else {
            Log::Error("Can't {} request to join clan. Error: {}", verb, response.error());
        }
    };
    Http::Manager::StartForPlayer(post, With(this, done), With(this, failed));
}

} // namespace game
