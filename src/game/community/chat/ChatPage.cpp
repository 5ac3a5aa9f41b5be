/*
 * Fills the list of one room and keeps the reader's place in it. Each new entry is made from one
 * of the controller's templates, after which RestorePosition shifts the scroll value by the growth
 * since SaveOldContentLength. The length must therefore be saved before entries are added.
 */
#include "game/community/chat/ChatPage.h"

#include "engine/core/App.h"
#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/chat/ChatController.h"
#include "game/community/chat/ChatItemMessage.h"
#include "game/community/chat/ChatItemRequestToJoinClan.h"

namespace game {

using namespace engine;

ChatPage& ChatPage::Create(ChatRoom room, ChatController& controller) {
    SceneObject& area = controller.scrollArea->Object();
    SceneObject& object = area.HomeApp().Create(fmt::format("Content_{}", NameOf(room)), &area);
    object.SetLayer(area.Layer());
    object.SetActive(false);
    ChatPage& page = object.Add<ChatPage>();
    page.room = room;
    page.controller = &controller;
    page.scrollArea = controller.scrollArea;
    page.containerSizer = &object.Add<Ui2dContainer>();
    page.containerSizer->spacing = static_cast<float>(controller.spacingBetweenMessages);
    return page;
}

void ChatPage::AddChatMessage(const Models::Message& message) {
    ChatItem* item = ChatItem::Create(*this, controller->chatMessageTemplate.Get());
    // The cast is unchecked, so chatMessageTemplate has to hold a ChatItemMessage.
    if (item) static_cast<ChatItemMessage*>(item)->Init(message);
    RestorePosition();
}

void ChatPage::ShowRequestsToJoinClan(const std::vector<Models::Request>& waiting) {
    for (const auto* item : Object().GetAllBelow<ChatItemRequestToJoinClan>(true)) {
        const bool isGone = std::ranges::count(waiting, item->Request()) == 0;
        // An entry whose answer is under way stays, even if the server no longer lists its
        // request.
        if (isGone && !item->IsBeingAnswered()) Destroy(item->Object());
    }
    for (const Models::Request& request : waiting) {
        // Requests compare by Id, so asking the server repeatedly does not add one twice.
        if (std::ranges::count(requests, request) == 0) AddRequestToJoinClan(request);
    }
}

void ChatPage::AddRequestToJoinClan(const Models::Request& request) {
    ChatItem* item = ChatItem::Create(*this, controller->requestToJoinClanTemplate.Get());
    if (item) static_cast<ChatItemRequestToJoinClan*>(item)->Init(request);
    requests.push_back(request);
    RestorePosition();
}

void ChatPage::AddJoinClanMessage() {
    ChatItem::Create(*this, controller->joinClanMessageTemplate.Get());
    RestorePosition();
}

void ChatPage::SaveOldContentLength() {
    // The pages share the controller's scroll area, so its length concerns only the active one.
    if (Object().IsActive()) oldContentLength = scrollArea->ContentLength();
}

void ChatPage::RestorePosition() {
    const float length = scrollArea->ContentLength();
    // At value 0 the reader is at the newest entry and should stay there; content that fits needs
    // no shift.
    if (!Object().IsActive() || scrollArea->Value() == 0 || length <= scrollArea->VisibleLength()) return;
    // Growth from 1000 to 1100 at value 0.5 gives 0.5 + 100/1100 + 0.001, about 0.592.
    scrollArea->SetValue(scrollArea->Value() + (length - oldContentLength) / length + 0.001f);
}

void ChatPage::OnFrame() {
    // The flag is cleared only at value 0; further down, Reposition's wish waits until the reader
    // is back on top.
    if (scrollArea->Value() == 0 && std::exchange(scrollToMessage, false)) scrollArea->SetValue(0);
}

} // namespace game
