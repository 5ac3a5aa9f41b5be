#pragma once
#include <vector>

#include "game/community/MenuBehaviour.h"
#include "game/community/Player.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dScrollArea;
} // namespace engine

namespace game {

/// What the player can do with somebody in the chat: address him, look at his card, befriend him, stop hearing him,
/// complain, and as a moderator ban him. The server has the last word on all of it.
class ChatMenuBehaviour : public MenuBehaviour, public Singleton<ChatMenuBehaviour, SecondCopy::Replaces> {
public:
    engine::Ref<engine::Ui2dScrollArea> chatScrollArea = engine::needed; ///< the layout around it bounds the menu

    void ShowContextMenu(engine::Ui2dItem* item, engine::Ui2dLayout* layout, const Models::Player& player);
    void SetUpSpecialButtons();
    void SetContextMenuPosition(engine::Ui2dItem* item, engine::Ui2dLayout* layout) override;
    void UpdateL10NAgents();

    // The entries.
    void ChatBanQuestion();
    void ChatComplainQuestion();
    void OnChatBlacklist();
    void OnAddToFriends();
    void OnRemoveFromFriends();
    void ShowPlayerInfo();
    void SendChatMessage();

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ChatMenuBehaviour, (MenuBehaviour),
                         (chatScrollArea, ChatBanQuestion, ChatComplainQuestion, OnChatBlacklist, OnAddToFriends,
                          OnRemoveFromFriends, ShowPlayerInfo, SendChatMessage),
                         (), ())

private:
    using Step = void (ChatMenuBehaviour::*)(const Models::Player& target);

    /// Yes takes the step against the player for whom the menu is open now.
    void Ask(const char* questionKey, Step step);
    void ChatBanRequest(const Models::Player& target);
    void ChatSubmitComplaint(const Models::Player& target);
    void ChatBlacklist(const Models::Player& target);
    void SwitchEntry(const char* name, bool isOffered);
    void TurnBackground(bool isTurnedOver);
    void HideMenu();

    Models::Player chatPlayer;
    engine::Ref<engine::Ui2dLayout> chatScrollAreaUILayout;
    std::vector<int> blacklistedPlayerIds; ///< during this visit of the hangar
};

} // namespace game
