#pragma once
#include <string>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "game/community/chat/ChatReply.h"
#include "game/core/scene/Singleton.h"

namespace game::Http {
class Request;
class Response;
} // namespace game::Http

namespace game {

class ActivatedUpDownButton;
class ChatController;

/// Makes the chat's window and talks to the server for it. Nothing is pushed: an open chat asks for news again and
/// again, a closed one only once, to have its tabs ready.
class ChatManager : public engine::Component, public Singleton<ChatManager, SecondCopy::Replaces> {
public:
    engine::Ref<engine::SceneObject> templateContainer;
    engine::Template<ChatController> chatTemplate;
    float downloadInvocationRepeatRate = 5;              ///< seconds
    engine::Ref<ActivatedUpDownButton> chatToggleButton; ///< activated when the chat is there

    /// For the badge on the chat's button.
    static inline engine::PerApp<engine::Event<const std::string&>> IndicatorTextUpdated;
    static inline engine::PerApp<int> CachedRequestsNumber{0};

    void LoadChatMessages();
    void LoadClanMessages();
    /// A refusal is told.
    void SendChatMessage(const std::string& message, ChatRoom room);
    void ChatDataLoaded(const Http::Response& response, ChatRoom receivedFor);
    void OnChatButtonClicked();
    ChatController* Controller() const; ///< null until the hangar has started

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ChatManager, (engine::Component),
                         (templateContainer, chatTemplate, downloadInvocationRepeatRate, chatToggleButton), (), ())

private:
    void Init();
    void OnClanChanged();
    /// Nothing while the room's page has no message.
    void AddLastId(Http::Request& request, const std::string& field, ChatRoom room) const;
    engine::Callback<const Http::Response&> Receiver(ChatRoom room);
    void OnPollFailed(const Http::Response& response);
    void OnSendFailed(const Http::Response& response);
    /// Others take the player into a clan and remove him: the profile is then loaded.
    void CheckClan(int clanId);

    engine::Ref<ChatController> chatController;
    bool firstInvocation = true;
    bool isJustOpened = false;
    bool isLoadingClan = false;
};

} // namespace game
