#pragma once
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "game/community/chat/ChatReply.h"

namespace engine {
class Ui2dContainer;
class Ui2dScrollArea;
} // namespace engine

namespace game {

class ChatController;

/// The entries of one room, the newest on top. A reader further down keeps his place when more arrive.
class ChatPage : public engine::Component {
public:
    /// Hidden, below the controller's scroll area.
    static ChatPage& Create(ChatRoom room, ChatController& controller);

    void AddChatMessage(const Models::Message& message);
    /// Those that wait for an answer; others have got one elsewhere.
    void ShowRequestsToJoinClan(const std::vector<Models::Request>& waiting);
    void AddJoinClanMessage();

    void Reposition() { scrollToMessage = true; }
    void SaveOldContentLength();
    void RestorePosition();

    void OnFrame() override;

    ChatRoom room = ChatRoom::Unspecified;
    std::optional<int> lastId;             ///< of its newest message
    std::vector<Models::Request> requests; ///< those that it shows
    engine::Ref<ChatController> controller;
    engine::Ref<engine::Ui2dScrollArea> scrollArea;
    engine::Ref<engine::Ui2dContainer> containerSizer;

private:
    void AddRequestToJoinClan(const Models::Request& request);

    bool scrollToMessage = false;
    float oldContentLength = 0;
};

} // namespace game
