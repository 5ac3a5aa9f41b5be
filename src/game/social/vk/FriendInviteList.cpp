/*
 * Fills the page of friends to invite and sends the invitations. The controller takes the users
 * from `VkMobile`, the list makes a row for each and stacks them, and a row sends its own request.
 * `Reposition` has to follow the adding of rows, since `Add` alone places nothing.
 */
#include "game/social/vk/FriendInviteList.h"

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/social/InvitationReward.h"
#include "game/social/avatars/Avatar.h"
#include "game/social/vk/VKSdk.h"
#include "game/social/vk/VkMobile.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

// Other codes end without a message.
void ExplainRefusedInvitation(int code) {
    constexpr int FLOOD_CONTROL = 9;
    constexpr int ACCESS_DENIED = 15;
    if (code != FLOOD_CONTROL && code != ACCESS_DENIED) return;
    MessageBox::Show(MessageBox::Type::Info,
                     Localizer::GetText(code == FLOOD_CONTROL ? "vkFloodControl" : "vkInviteDisallowed"));
}

} // namespace

void FriendToInvite::Init(const Vkontakte::VkUser& user) {
    avatar->Init(Models::Player(SocialPlatform::Vkontakte, user.Id));
    avatar->DownloadAvatar();
    shown = user;
    Name->SetText(user.FirstName + " " + user.LastName);
}

void FriendToInvite::Invite() {
    // The reward is claimed only once the request has succeeded.
    Vkontakte::VKSdk::SendRequest(
        shown.Id, [] { InvitationReward::Claim(GAEvent::Action::GotViaVKAndroidInvitation); },
        ExplainRefusedInvitation);
}

float FriendToInvite::ItemHeight() const {
    return layout ? layout->MaxBounds().y - layout->MinBounds().y : bgRenderer->WorldBounds().Size().y;
}

void FriendToInviteList::Clear() {
    // The member is emptied first, so it holds no row that is being destroyed.
    for (const auto& row : std::exchange(list, {})) {
        if (row) Destroy(row->Object());
    }
}

FriendToInvite& FriendToInviteList::CreateItem() {
    FriendToInvite& row = Content::Instantiate(FriendPrefab, &Object());
    list.emplace_back(&row);
    return row;
}

void FriendToInviteList::Reposition() {
    // The prefab's height serves for all rows. With an offset of 10, a height of 60 and a gap of
    // 8, three rows lie at -10, -78 and -146, and the content is 214 long.
    const float step = FriendPrefab->ItemHeight() + gap;
    float depth = startOffset;
    for (const auto& row : list) {
        row->Object().SetLocalPosition({0, -depth, 0});
        depth += step;
    }
    ScrollableArea->SetContentLength(depth);
}

void FriendInviteListController::Fill() {
    FriendsToInvite->Clear();
    for (const Vkontakte::VkUser& user : VkMobile::FriendsToInvite()) FriendsToInvite->Add(user);
    FriendsToInvite->Reposition();
}

void FriendInviteListController::OnOkClick() {
    FriendsToInvite->Clear();
    GUIPager::Back();
}

} // namespace game
