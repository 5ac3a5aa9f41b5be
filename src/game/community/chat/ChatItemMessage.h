/*
 * Declares the chat entry that shows a single message, built on ChatItem. After ChatItem::Create,
 * Init must be given the message; it picks colours and look. Content and time of creation are
 * stored, so that the age can be written anew without the message.
 */
#pragma once
#include <string_view>

#include "engine/math/Colors.h"
#include "game/community/chat/ChatItem.h"
#include "game/community/chat/ChatReply.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class ActivatedUpDownButton;

/// One line of the chat. The player's own and those that name him stand out.
class ChatItemMessage : public ChatItem {
public:
    // Both colours start as the same light orange: 212 / 255 is about 0.83 and 163 / 255 about
    // 0.64.
    struct Decoration {
        engine::Color NickColor{1, 212 / 255.0f, 163 / 255.0f, 1};
        engine::Color MessageColor{1, 212 / 255.0f, 163 / 255.0f, 1};

        BOOST_DESCRIBE_CLASS(Decoration, (), (NickColor, MessageColor), (), ())
    };

    Decoration ownMessage;
    Decoration moderatorMessage;
    // Init turns on at most one of these three looks; any may be unset.
    engine::Ref<ActivatedUpDownButton> objectsActivatedForMe;
    engine::Ref<ActivatedUpDownButton> objectsActivatedForOther;
    engine::Ref<ActivatedUpDownButton> objectsActivatedForModerator;
    engine::Ref<engine::Ui2dSprite> levelFrame;  ///< not read
    engine::Ref<engine::Ui2dSprite> avatarFrame; ///< not read
    engine::Ref<engine::Ui2dItem> senderUiItem = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> messageLabel = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> timeMessageLabel = engine::needed; ///< its age; it does not count on

    // Hides ChatItem::Init, which it calls with the sender.
    void Init(const Models::Message& message);
    static bool IsPlayer(int id);
    static bool IsPlayerMentioned(std::string_view content);
    void UpdateLabelCreateTime();

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ChatItemMessage, (ChatItem),
                         (ownMessage, moderatorMessage, objectsActivatedForMe, objectsActivatedForOther,
                          objectsActivatedForModerator, levelFrame, avatarFrame, senderUiItem, messageLabel,
                          timeMessageLabel),
                         (), ())

private:
    // Empty until Init, by which UpdateLabelCreateTime knows that there is nothing to date.
    std::string messageContent;
    std::int64_t messageCreateTime = 0; ///< Unix seconds
};

} // namespace game
