#pragma once
#include <optional>

#include "game/community/chat/ChatItem.h"
#include "game/community/chat/ChatReply.h"

namespace game {

/// A player asks to join the clan. The entry goes when the server has taken the answer.
class ChatItemRequestToJoinClan : public ChatItem {
public:
    engine::Ref<engine::Ui2dItem> applicantUiItem = engine::needed;
    engine::Ref<engine::Ui2dItem> btnOkUiItem = engine::needed;
    engine::Ref<engine::Ui2dItem> btnCancelUiItem = engine::needed;

    void Init(const Models::Request& shown);
    const Models::Request& Request() const { return request.value(); }
    /// The player's own answer is on its way, and he will be told.
    bool IsBeingAnswered() const { return isBeingAnswered; }
    void OnApproveClanRequest();
    void OnRejectClanRequest();

    void OnCreated() override;
    void OnDestroyed() override { LeavePage(); }

    BOOST_DESCRIBE_CLASS(ChatItemRequestToJoinClan, (ChatItem), (applicantUiItem, btnOkUiItem, btnCancelUiItem), (), ())

private:
    void LeavePage() override;
    void Answer(const char* path, const char* doneKey, const char* verb);

    std::optional<Models::Request> request;
    bool isBeingAnswered = false;
};

} // namespace game
