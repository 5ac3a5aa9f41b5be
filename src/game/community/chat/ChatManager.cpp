/*
 * Carries the chat's traffic between the ChatController and the server. Init makes the window once
 * the hangar is ready and starts a repeating poll, which asks for the common rooms and, with a
 * clan, for the clan's. Requests carry the last message id of each page, and Receiver makes the
 * callback that hands the reply to the controller. A poll also tells the player's clan id; if it
 * differs from the profile's, CheckClan saves the profile. The event ClanChanged has the clan's
 * room built anew.
 */
#include "game/community/chat/ChatManager.h"

#include "engine/content/Content.h"
#include "engine/text/Case.h"
#include "engine/text/Redact.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/audio/VoiceEventKey.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/community/chat/ChatController.h"
#include "game/community/chat/ChatPage.h"
#include "game/community/chat/TabControl.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

namespace {

// 0 means no clan, also in the ids given to CheckClan.
int OwnClanId() { return ProfileInfo::Clan() ? ProfileInfo::Clan()->Id : 0; }

} // namespace

void ChatManager::OnCreated() {
    ClaimInstance();
    // Without template or container Init is not subscribed, so chatController stays null and the
    // methods called from outside must allow for that.
    if (!chatTemplate || !templateContainer) {
        Log::Error("Set the chat's template on the ChatManager of the HangarController");
        Log::Error("Set the chat's container on the ChatManager of the HangarController");
        return;
    }
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&ChatManager::Init>(this));
    Dispatcher::Subscribe(EventId::ClanChanged, On<&ChatManager::OnClanChanged>(this));
}

void ChatManager::OnStarted() {
    // The button stays off until Init has made the window. If Init ran first, its state is kept.
    if (chatToggleButton && !chatController) chatToggleButton->SetActivated(false);
}

void ChatManager::OnDestroyed() { ReleaseInstance(); }

ChatController* ChatManager::Controller() const { return chatController.Get(); }

// Can run again with a later AfterHangarInit: the window is kept, and the old timer is cancelled
// so that polls don't pile up.
void ChatManager::Init() {
    if (!chatController) {
        chatController = &Content::Instantiate(chatTemplate); // wakes here: its container is hidden
        chatController->Object().name = chatTemplate->Object().name;
        chatController->Object().SetParent(templateContainer.Get(), Keep::Local);
    }
    chatController->Object().SetActive(false);
    // Without a clan no clan reply is asked for, so the page with the invitation has to be made
    // here.
    if (!ProfileInfo::Clan()) chatController->InitClanChatRoom(nullptr);
    CancelTimed();
    Every(0, downloadInvocationRepeatRate, On<&ChatManager::LoadChatMessages>(this));
    if (chatToggleButton) chatToggleButton->SetActivated(true);
}

void ChatManager::OnClanChanged() {
    if (!chatController) return;
    const ChatPage* page = chatController->PageOf(ChatRoom::Clan);
    // Read before RemoveChatRoom, which destroys the page and clears the current one.
    const bool wasShown = page && page == chatController->CurrentChatPage();
    if (page) chatController->RemoveChatRoom(ChatRoom::Clan);
    // A clan room without messages makes InitClanChatRoom add a tab and no invitation. The new
    // page has no lastId, so LoadClanMessages below sends no id left from the former clan.
    const Models::Chat ofNewClan(ChatRoom::Clan, Models::Room("Clan", "", ChatRoom::Clan), 0);
    chatController->InitClanChatRoom(ProfileInfo::Clan() ? &ofNewClan : nullptr);
    if (ProfileInfo::Clan()) LoadClanMessages();
    if (!wasShown) return;
    chatController->tabControl->SwitchTo(ChatRoom::Clan);
    // On the lowest levels there is no tab for a clan that one doesn't have.
    if (!chatController->CurrentChatPage()) chatController->tabControl->SwitchTo(ChatRoom::Country);
}

void ChatManager::OnChatButtonClicked() {
    const RightPanel* panel = RightPanel::Instance();
    const Ui2dScrollArea* buttons = panel ? panel->rightPanel->scrollableArea.Get() : nullptr;
    // A click that belongs to a swipe over the panel's buttons does not open the chat.
    if (!chatController || (buttons && buttons->IsSwiping())) return;
    GUIPager::SetActivePage("Chat");
    Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(VoiceEventKey::ChatEnter)));
    // The window must be active before LoadChatMessages, which may otherwise return without a
    // request.
    chatController->Object().SetActive(true);
    isJustOpened = true;
    LoadChatMessages();
}

// Needs chatController. For a room without a page or without messages the field is left out.
void ChatManager::AddLastId(Http::Request& request, const std::string& field, ChatRoom room) const {
    const ChatPage* page = chatController->PageOf(room);
    if (page && page->lastId) request.Form.Add(field, std::to_string(*page->lastId));
}

Callback<const Http::Response&> ChatManager::Receiver(ChatRoom room) {
    // The clan id is captured when the request is made and compared when the reply comes. A reply
    // asked for in clan 5 is dropped if the player is in clan 8 by then, so its messages don't
    // land on the new clan's page.
    return With(this, [this, room, clanId = OwnClanId()](const Http::Response& response) {
        const bool isOfFormerClan = room == ChatRoom::Clan && clanId != OwnClanId();
        if (!isOfFormerClan) ChatDataLoaded(response, room);
        // A reply without clanId falls back to the own id, so CheckClan sees no difference.
        if (room == ChatRoom::Unspecified) CheckClan(response.Prefs().ValueInt("clanId", OwnClanId()));
        BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    });
}

void ChatManager::OnPollFailed(const Http::Response& response) {
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    // The server knows of no clan, so this is a difference to be checked and not an error to be
    // logged.
    if (response.ServerError() == Http::Error::PlayerNotInClan) return CheckClan(0);
    Log::Error("Can't load chat data. Error: {}", response.error());
    Log::Error("Result text: {}", Redact(response.text()));
}

void ChatManager::OnSendFailed(const Http::Response& response) {
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    if (response.ServerError() == Http::Error::PlayerNotInClan) return CheckClan(0);
    // Unlike after a failed poll, a refusal is told to the player, who has just sent something.
    if (response.IsRefusal()) {
        MessageBox::Show(MessageBox::Type::Info, Http::Manager::LocalizeServerErrCode(response.ServerError()));
    } else {
        Log::Error("Can't send message to our server. Error: {}", response.error());
    }
}

void ChatManager::CheckClan(int clanId) {
    // The exchange is reached only when the ids differ, so equal ids don't set the flag. While a
    // save is under way, further replies with the same difference start no second one.
    if (clanId == OwnClanId() || std::exchange(isLoadingClan, true)) return;
    // hadClan is taken before the save and compared after it. Going from clan 5 to none shows the
    // message; from none to 5, or from 5 to 8, shows nothing.
    ProfileInfo::SaveToServer(With(this, [this, hadClan = OwnClanId() != 0] {
        isLoadingClan = false;
        if (!hadClan || OwnClanId() != 0) return;
        MessageBox::Show(MessageBox::Type::Info, Http::Manager::LocalizeServerErrCode(Http::Error::PlayerNotInClan));
    }));
}

void ChatManager::ChatDataLoaded(const Http::Response& response, ChatRoom receivedFor) {
    if (chatController) chatController->ChatDataReceived(response.Data(), receivedFor);
}

void ChatManager::LoadChatMessages() {
    // The exchange is reached only while the window is hidden. One hidden call thus passes and
    // uses up firstInvocation, which fills the rooms before the chat is opened; later hidden polls
    // stop here.
    if (!chatController || (!chatController->Object().IsActive() && !std::exchange(firstInvocation, false))) return;
    const auto request = Http::Manager::CreateRequest("/chat/getMessages");
    // The field is the room's name in lower case, as "clan" for Clan. The server learns from it
    // what each page already has.
    for (const ChatRoom room : ValuesOf<ChatRoom>()) AddLastId(*request, Lower(NameOf(room)), room);
    // Spends isJustOpened, so only the first request after opening goes through StartForPlayer and
    // the repeated ones run as StartAsyncRequest.
    const auto start =
        std::exchange(isJustOpened, false) ? Http::Manager::StartForPlayer : Http::Manager::StartAsyncRequest;
    // Unspecified marks the reply as a poll, which lets the controller make the common rooms and
    // Receiver check the clan.
    start(request, Receiver(ChatRoom::Unspecified), On<&ChatManager::OnPollFailed>(this));
    if (ProfileInfo::Clan()) LoadClanMessages();
}

void ChatManager::LoadClanMessages() {
    const auto request = Http::Manager::CreateRequest("/chat/getClanMessages");
    AddLastId(*request, "clan", ChatRoom::Clan);
    Http::Manager::StartAsyncRequest(request, Receiver(ChatRoom::Clan), On<&ChatManager::OnPollFailed>(this));
}

// The message is not put on the page here: whatever the reply holds is merged by id like a poll's,
// so it can't appear twice.
void ChatManager::SendChatMessage(const std::string& message, ChatRoom room) {
    const auto request =
        Http::Manager::CreateRequest(room == ChatRoom::Clan ? "/chat/setClanMessage" : "/chat/setMessage");
    request->Form.Add("room", Lower(NameOf(room)));
    request->Form.Add("message", message);
    AddLastId(*request, "lastMessageId", room);
    // Turned on before the request starts; Receiver and OnSendFailed both turn it off.
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    Http::Manager::StartForPlayer(request, Receiver(room), On<&ChatManager::OnSendFailed>(this));
}

} // namespace game
