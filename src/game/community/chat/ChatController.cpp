/*
 * Keeps a page for each chat room and fills the pages from the server's replies. ChatDataReceived
 * reads a reply, makes the rooms that it may make, merges the messages into the pages by id and
 * repositions the shown page if any was new. A change of tab reaches RoomChanged, which swaps the
 * page in the scroll area and asks the ChatManager for messages. These paths share chatRooms and
 * currentChatPage; the latter is null until a tab is chosen and after its room is removed.
 */
#include "game/community/chat/ChatController.h"

#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/community/chat/ChatManager.h"
#include "game/community/chat/ChatPage.h"
#include "game/community/chat/TabControl.h"
#include "game/core/json/JsonPrefs.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/ui/InterfaceCamera.h"
#include "game/ui/MessageBox.h"
#include "rules/Levels.h"

namespace game {

using namespace engine;

void ChatController::OnCreated() {
    messageInput->OnTextChange.Add(On<&ChatController::OnMessageChanged>(this));
    messageInput->label->characterLimit = messageInput->maxLength;
    tabControl->OnTabChanged.Add(On<&ChatController::RoomChanged>(this));
    OnMessageChanged(*messageInput);
}

void ChatController::FitHeight() {
    const Ui2dCamera* camera = CurSceneUi2dGuiCamera();
    auto* layout = Object().Get<Ui2dLayout>();
    if (!camera || !layout) return;
    // With the screen's lower edge at -540 and the layout's at -500, the gap is -40. A gap below 1
    // is left alone, so that this check on every late frame does not reshape for a rounding error.
    const float gap = camera->ScreenExtents().yMin - layout->MinBounds().y;
    if (std::abs(gap) >= 1) layout->Reshape({0, gap, 0}, {});
}

ChatPage* ChatController::PageOf(ChatRoom room) const {
    const auto found = chatRooms.find(room);
    return found == chatRooms.end() ? nullptr : found->second.Get();
}

ChatPage* ChatController::CurrentChatPage() const { return currentChatPage.Get(); }

void ChatController::ChatDataReceived(const Value::Table& data, ChatRoom receivedFor) {
    const JsonPrefs reply{Value(data)};
    // A clan reply is the room itself, so it is wrapped in a chat to go the same way as a poll's.
    Models::Chat chat =
        receivedFor == ChatRoom::Clan ? Models::Chat(ChatRoom::Clan, Models::Room(reply), 0) : Models::Chat(reply);
    // Merge and the tabs go by room.type, so it is taken from the map's key.
    for (auto& [type, room] : chat.Rooms) room.type = type;
    // The pages must exist first: the merge below passes over a room without one.
    InitChatRooms(chat, receivedFor);

    const auto now = GameData::CorrectedCurrentTimeStamp().Whole();
    // Ban is a point in time: 1000 against a present 940 announces 60 seconds. The messages are
    // still merged.
    if (chat.Ban > now) ShowBannedForMessage(chat.Ban - now);

    bool hasNews = false;
    for (const auto& [type, room] : chat.Rooms) {
        // `|=` runs Merge for each room that has a page; a short-circuiting `||` would skip the
        // rooms after the first news.
        if (ChatPage* page = PageOf(type)) hasNews |= Merge(room, *page);
    }
    if (!hasNews) return;
    UpdatePage();
    if (Object().IsActive()) SoundsUILibrary::PlayInHangar(SoundUIType::DefaultClick);
}

// Counts on ascending ids within a room. With lastId 7, the messages 6, 7 and 9 add only 9; an 8
// behind the 9 would be dropped. Requests to join are handed on each time but do not count as
// news.
bool ChatController::Merge(const Models::Room& room, ChatPage& page) {
    const std::optional<int> lastIdBefore = page.lastId;
    for (const Models::Message& message : room.Messages) {
        if (page.lastId && *page.lastId >= message.Id) continue;
        page.AddChatMessage(message);
        page.lastId = message.Id;
    }
    if (room.type == ChatRoom::Clan) page.ShowRequestsToJoinClan(room.Requests);
    return page.lastId != lastIdBefore;
}

// The reply to a message sent in a common room carries that room here, so it creates no pages.
void ChatController::InitChatRooms(const Models::Chat& chat, ChatRoom receivedFor) {
    if (receivedFor == ChatRoom::Unspecified) InitCommonChatRooms(chat);
    if (receivedFor == ChatRoom::Clan) InitClanChatRoom(&chat);
    if (!currentChatPage && !chatRooms.empty()) tabControl->SwitchTo(chatRooms.begin()->first);
}

void ChatController::InitCommonChatRooms(const Models::Chat& chat) {
    for (const auto& [type, room] : chat.Rooms) {
        // Polls repeat, so a room that has its page is passed over. The clan's room is left to
        // InitClanChatRoom.
        if (room.Name == UNKNOWN_AREA_NAME || type == ChatRoom::Clan || PageOf(type)) continue;
        chatRooms[type] = &ChatPage::Create(type, *this);
        tabControl->AddTab(tabControl->Count(), room);
    }
}

void ChatController::InitClanChatRoom(const Models::Chat* chat) {
    // An existing page stays as it is, so to change between invitation and clan the room must be
    // removed first, as ChatManager::OnClanChanged does.
    if (PageOf(ChatRoom::Clan)) return;
    ChatPage& page = ChatPage::Create(ChatRoom::Clan, *this);
    chatRooms[ChatRoom::Clan] = &page;
    if (chat && chat->Rooms.contains(ChatRoom::Clan)) {
        tabControl->AddTab(0, chat->Rooms.find(ChatRoom::Clan)->second);
        return;
    }
    // At this level or below, the page is made without a tab.
    if (ProfileInfo::Level() > rules::ACCOUNT_MANAGEMENT_MIN_LEVEL)
        tabControl->AddTab(0, Models::Room("Clan", "", ChatRoom::Clan));
    page.AddJoinClanMessage();
}

void ChatController::RemoveChatRoom(ChatRoom room) {
    if (ChatPage* page = PageOf(room)) {
        // Cleared before the page is destroyed, so that MayWrite and RoomChanged find no page
        // instead of one that is going away.
        if (currentChatPage == page) currentChatPage = nullptr;
        Destroy(page->Object());
    }
    chatRooms.erase(room);
    tabControl->RemoveTab(room);
}

std::optional<ChatRoom> ChatController::ChatRoomFromKey(std::string_view key) {
    const auto room = ParseEnum<ChatRoom>(key, {.anyCase = true});
    if (!room) Log::Error("Enum conversion failed: no chat room is called \"{}\"", key);
    return room;
}

void ChatController::RoomChanged(const std::string& tabKey) {
    const auto room = ChatRoomFromKey(tabKey);
    if (currentChatPage) {
        // The indicator is turned on before the request whose answer turns it off.
        // LoadChatMessages may send nothing for a hidden window, hence the check for an active
        // one.
        if (room != ChatRoom::Clan && Object().IsActive()) BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
        currentChatPage->Object().SetActive(false);
        if (ChatManager::HasInstance()) ChatManager::Instance()->LoadChatMessages();
    }
    ChatPage* page = room ? PageOf(*room) : nullptr;
    if (!page) return;
    currentChatPage = page;
    // The page is activated before its sizer is refreshed, because entries made on a hidden page
    // wake only now.
    page->Object().SetActive(true);
    scrollArea->SetContent(&page->Object());
    page->containerSizer->Refresh();
    scrollArea->SetValue(0);
    page->Reposition();
    // MayWrite depends on the room, so the same line may be sendable on one tab and not on
    // another.
    EnableSending(userTyped && MayWrite() && !GetMessageText(*messageInput).empty());
}

void ChatController::UpdatePage() {
    if (currentChatPage) currentChatPage->Reposition();
}

void ChatController::ShowBannedForMessage(std::int64_t seconds) {
    MessageBox::Show(MessageBox::Type::Info,
                     Localizer::GetText("ChatBannedFor", Clock::GetTimerString(seconds, false)));
}

} // namespace game
