#pragma once
#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "game/community/Player.h"

namespace engine {
class Ui2dItem;
class Ui2dLayout;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class Avatar;
class ChatPage;

/// Base of the entries of a chat page.
class ChatItem : public engine::Component {
public:
    /// On top of the page; a full page loses its oldest entry. Null, with an error line, without a template.
    static ChatItem* Create(ChatPage& page, ChatItem* itemTemplate);

    // Of an entry that shows a player.
    engine::Ref<engine::Ui2dTextMesh> nameLabel;
    engine::Ref<engine::Ui2dTextMesh> lblUserLevel;
    engine::Ref<Avatar> avatar;
    int maxNickMeshXBound = 313; ///< a wider name is cut

    void Init(const Models::Player& shown);

    Models::Player player;
    engine::Ref<engine::Ui2dLayout> layout; ///< its height on the page; the player's menu opens at its right
    engine::Ref<ChatPage> parentChatPage;   ///< none when it has left that

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ChatItem, (engine::Component), (nameLabel, lblUserLevel, avatar, maxNickMeshXBound), (), ())

protected:
    virtual void LeavePage();
    void ShowPlayerMenu(engine::Ui2dItem& item);
};

/// What the clan's room shows to a player without a clan.
class ChatItemJoinClanMessage : public ChatItem {
public:
    engine::Ref<engine::Ui2dItem> btnClansUiItem = engine::needed;

    static void OpenClansWebPage();
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ChatItemJoinClanMessage, (ChatItem), (btnClansUiItem), (), ())
};

} // namespace game
