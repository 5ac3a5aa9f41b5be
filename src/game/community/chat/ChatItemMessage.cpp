/*
 * Fills a chat line from a message and keeps its age label in step with the language. Init sets
 * the colours and turns on one of three looks. OnCreated may run after Init, when the entry was
 * made on a hidden page, so both of them write the age.
 */
#include "game/community/chat/ChatItemMessage.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

void ChatItemMessage::OnCreated() {
    ChatItem::OnCreated();
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&ChatItemMessage::UpdateLabelCreateTime>(this));
    senderUiItem->OnClick.Add(On<&ChatItemMessage::ShowPlayerMenu>(this));
    UpdateLabelCreateTime(); // time and language may have changed while it slept
}

bool ChatItemMessage::IsPlayer(int id) { return id == *ProfileInfo::profileId; }

// Upper and lower case must match. An empty name would be found in every text and is therefore
// ruled out.
bool ChatItemMessage::IsPlayerMentioned(std::string_view content) {
    const std::string name = ProfileInfo::PlayerName();
    return !name.empty() && content.find(name) != content.npos;
}

void ChatItemMessage::Init(const Models::Message& message) {
    ChatItem::Init(message.Sender);
    messageContent = message.Content;
    messageCreateTime = message.CreateTime;
    const bool isOwn = IsPlayer(player.Id);
    const bool isHighlighted = isOwn || IsPlayerMentioned(messageContent);
    // For the name, moderator goes before own, while for the look below own goes before moderator.
    // A moderator's own message thus has the moderator's name colour, the text colour of
    // ownMessage and the look objectsActivatedForMe.
    if (!player.NickName.empty() && (message.IsModerator || isHighlighted))
        nameLabel->color = (message.IsModerator ? moderatorMessage : ownMessage).NickColor;
    if (!messageContent.empty()) {
        messageLabel->SetText(messageContent);
        UpdateLabelCreateTime();
        if (isHighlighted) messageLabel->color = ownMessage.MessageColor;
    }
    // All are turned off before one is turned on, so the chosen look ends up on even if two fields
    // hold the same button.
    for (const auto& look : {objectsActivatedForMe, objectsActivatedForOther, objectsActivatedForModerator}) {
        if (look) look->SetActivated(false);
    }
    const auto& look = isOwn                 ? objectsActivatedForMe
                       : message.IsModerator ? objectsActivatedForModerator
                                             : objectsActivatedForOther;
    if (look) look->SetActivated(true);
}

void ChatItemMessage::UpdateLabelCreateTime() {
    // OnCreated can call this before Init has set a message; then there is no age to show.
    if (messageContent.empty()) return;
    const auto now = GameFacts::CorrectedCurrentTimeStamp().Whole();
    timeMessageLabel->SetText(Clock::GetTimerStringChat(now - messageCreateTime));
}

} // namespace game
