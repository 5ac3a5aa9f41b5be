#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/value/Value.h"
#include "game/community/chat/ChatReply.h"
#include "rules/ChatLimits.h"

namespace engine {
class Ui2dItem;
class Ui2dScrollArea;
class Ui2dTextInput;
struct ScreenKeyboard;
} // namespace engine

namespace game {

class ChatItem;
class ChatItemMessage;
class ChatItemRequestToJoinClan;
class ChatPage;
class TabControl;

/// The chat's window: a page and a tab for each room, and the line in which the player writes.
class ChatController : public engine::Component {
public:
    static constexpr const char* UNKNOWN_AREA_NAME = "UNKNOWN"; ///< such a room gets no page

    engine::Template<ChatItemMessage> chatMessageTemplate;
    engine::Template<ChatItemRequestToJoinClan> requestToJoinClanTemplate;
    engine::Template<ChatItem> joinClanMessageTemplate;
    engine::Ref<engine::Ui2dScrollArea> scrollArea = engine::needed;
    engine::Ref<engine::Ui2dTextInput> messageInput = engine::needed;
    engine::Ref<engine::Ui2dItem> btnSend = engine::needed;
    engine::Ref<TabControl> tabControl = engine::needed;
    int messagesToShow = rules::CHAT_MESSAGES_KEPT; ///< entries of a page
    int spacingBetweenMessages = 20;
    int maxMessageMeshXBound = 0; ///< behind a wider text nothing more can be typed
    std::string nickNameDelimiter = ", ";

    // --- Rooms

    /// Merges a reply by the ids of its messages, so replies may come in any order. `Unspecified` marks a poll, `Clan`
    /// a reply that is the clan's room alone.
    void ChatDataReceived(const engine::Value::Table& data, ChatRoom receivedFor);
    void InitChatRooms(const Models::Chat& chat, ChatRoom receivedFor);
    void InitCommonChatRooms(const Models::Chat& chat);
    /// Without the clan's room in `chat`, the page invites the player to join one.
    void InitClanChatRoom(const Models::Chat* chat);
    void RemoveChatRoom(ChatRoom room);
    void RoomChanged(const std::string& tabKey);
    void UpdatePage();
    static void ShowBannedForMessage(std::int64_t seconds);
    static std::optional<ChatRoom> ChatRoomFromKey(std::string_view key);

    ChatPage* PageOf(ChatRoom room) const; ///< null when there is none
    ChatPage* CurrentChatPage() const;

    // --- Writing (ChatController.Input.cpp)

    void SendChatMessage();
    /// Addresses a player. His name alone is not yet a message.
    void InsertNickName(const std::string& nickName);
    void OnMessageChanged(engine::Ui2dTextInput& input);
    static std::string GetMessageText(const engine::Ui2dTextInput& input);
    static void SetMessageText(engine::Ui2dTextInput& input, std::string_view text);

    void OnCreated() override;
    void OnEnabled() override { SayWhoMayWrite(); }
    void OnStarted() override { FitHeight(); }
    void OnFrame() override;
    void OnLateFrame() override { FitHeight(); }

    BOOST_DESCRIBE_CLASS(ChatController, (engine::Component),
                         (chatMessageTemplate, requestToJoinClanTemplate, joinClanMessageTemplate, scrollArea,
                          messageInput, btnSend, tabControl, messagesToShow, spacingBetweenMessages,
                          maxMessageMeshXBound, nickNameDelimiter, SendChatMessage),
                         (), ())

private:
    /// Whether a message was new.
    static bool Merge(const Models::Room& room, ChatPage& page);
    /// Down to the lower edge of the screen.
    void FitHeight();
    bool MayWrite() const; ///< in the room that is shown
    /// In the empty line, so that a beginner knows it before he types.
    void SayWhoMayWrite();
    void EnableSending(bool isEnabled);

    std::map<ChatRoom, engine::Ref<ChatPage>> chatRooms;
    engine::Ref<ChatPage> currentChatPage;
    std::shared_ptr<engine::ScreenKeyboard> answeredKeyboard; ///< it stays "done" until the next one opens
    bool userTyped = false;                                   ///< since the last message
    bool nickClicked = false;                                 ///< while a name is being inserted
};

} // namespace game
