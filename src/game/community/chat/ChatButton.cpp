/*
 * Joins the chat button to the ChatManager: a click opens the chat, and the badge follows the
 * manager's text signal from creation to destruction.
 */
#include "game/community/chat/ChatButton.h"

#include "engine/ui2d/Ui2dItem.h"
#include "game/community/chat/ChatManager.h"
#include "game/ui/indicators/Indicator.h"

namespace game {

using namespace engine;

namespace {

void OpenChat() {
    if (ChatManager::HasInstance()) ChatManager::Instance()->OnChatButtonClicked();
}

} // namespace

void ChatButton::OnCreated() {
    if (auto* item = Object().Get<Ui2dItem>()) item->OnClick.Add(On<&OpenChat>());
    ChatManager::IndicatorTextUpdated->Add(On<&ChatButton::ShowText>(this));
    // The signal tells only of later changes, so the number known by now is shown at once.
    ShowText(std::to_string(*ChatManager::CachedRequestsNumber));
}

void ChatButton::OnDestroyed() {
    if (auto* item = Object().Get<Ui2dItem>()) item->OnClick.Remove(On<&OpenChat>());
    ChatManager::IndicatorTextUpdated->Remove(On<&ChatButton::ShowText>(this));
}

// "0" becomes an empty text.
void ChatButton::ShowText(const std::string& text) { requestsIndicator->SetValue(text == "0" ? "" : text); }

} // namespace game
