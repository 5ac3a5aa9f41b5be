/*
 * Runs the player's VK session: starts the library, loads his data after a login and serves
 * invitations, wall posts and groups. A login reaches `OnSdkLogin`, by event or from `AwaitSdk`,
 * and starts `Init`. That asks for profile, friends and groups one after another and raises
 * `LoginSucceed` at the end. The user and the friend lists are shared by these steps, and
 * `ForgetUser` clears them before each load and on logout.
 */
#include "game/social/vk/VkMobile.h"

#include "engine/text/Redact.h"
#include "game/community/Player.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/social/AwaitedAnswer.h"
#include "game/social/SocialNetworkGroup.h"
#include "game/social/vk/FriendInviteList.h"
#include "game/social/vk/VKSdk.h"
#include "game/social/vk/VkApi.h"
#include "game/social/vk/VkSettings.h"

namespace game {

using namespace engine;
using namespace Vkontakte;

namespace {

std::vector<VkUser> ReadUsers(const Value& list) {
    std::vector<VkUser> users;
    for (const Value& entry : list.AsList()) {
        const JsonPrefs user(entry);
        // The values go by position, so their order must stay that of `VkUser`.
        users.push_back({user.ValueString("id"), user.ValueString("first_name"), user.ValueString("last_name"),
                         user.ValueString("photo_50")});
    }
    return users;
}

VkRequest OwnProfileRequest() { return VkApi::Users().Get({{"fields", "photo_50,city,verified"}}); }

VkRequest UsersRequest(const Value::List& ids) {
    std::string joined;
    // The ids 5, 17 and 42 become "5,17,42"; the first gets no comma, as the text is still empty.
    for (const Value& id : ids) joined += (joined.empty() ? "" : ",") + ToText(id).value_or("");
    return VkApi::Users().Get({{"user_ids", joined}, {"fields", "photo_50, last_name, first_name"}});
}

VkRequest InviteListRequest() {
    // One request without paging, so at most 500 friends are offered.
    return VkApi::Apps().GetFriendsList(
        {{"fields", "photo_50"}, {"extended", "1"}, {"count", "500"}, {"type", "invite"}});
}

VkRequest GroupsRequest(const std::string& ids) { return VkApi::Groups().GetById({{"group_ids", ids}}); }

std::shared_ptr<SocialNetworkGroup> ReadGroup(const JsonPrefs& group, ISocialService& service) {
    const SocialNetworkGroupInfo info{service.Platform(), group.ValueString("gid"), group.ValueString("name"),
                                      fmt::format("{}/{}", VkMobile::SITE_ADDRESS, group.ValueString("screen_name"))};
    // Membership is that of the logged-in user at the time of the reply.
    return std::make_shared<SocialNetworkGroup>(info, service, group.ValueBool("is_member"));
}

} // namespace

bool VkMobile::IsLoggedIn() const { return VKSdk::IsLoggedIn(); }
bool VkMobile::IsInitialized() const { return VKSdk::IsInitialized(); }
void VkMobile::Login() { VKSdk::Login(); }
void VkMobile::Logout() { VKSdk::Logout(); }

void VkMobile::OnStarted() {
    // Comes before `Initialize`, so an event raised during it is not missed.
    SubscribeToSdkEvents();
    VKSdk::Initialize(VkSettings::MobileAppId());
    Start(AwaitSdk());
}

void VkMobile::SubscribeToSdkEvents() {
    VKSdk::InitializationFinished().Add(On<&VkMobile::ReportStart>(this));
    VKSdk::LoginSucceed().Add(On<&VkMobile::OnSdkLogin>(this));
    VKSdk::LoginFail().Add(On<&VkMobile::OnSdkLoginFail>(this));
    VKSdk::LogoutSucceed().Add(On<&VkMobile::OnSdkLogout>(this));
}

/// The library does not tell when it has started.
Routine VkMobile::AwaitSdk() {
    while (!IsInitialized()) co_yield NextFrame;
    ReportStart();
    // Covers a user who is already logged in when the library becomes ready.
    if (IsLoggedIn()) OnSdkLogin();
}

void VkMobile::OnSdkLogin() {
    // Stops a load that is still running, so two of them cannot fill the same lists if the login
    // is told twice.
    ForgetUser();
    login = Start(Init());
}

void VkMobile::OnSdkLogout() {
    // Done before the event, so its handlers no longer find the old player.
    ForgetUser();
    LogoutSucceed.Raise();
}

void VkMobile::ForgetUser() {
    // Must come first: a load still running could fill the fields again after they are cleared.
    login.Stop();
    me = {};
    player = nullptr;
    friendsAppUsers.clear();
    friendsToInvite->clear();
}

// Lets a routine wait for a reply as for a result. The wait is for the end of the sending, not for
// the callback, which is not called when all attempts fail; the result is then an empty `Value`.
// Otherwise it is what VK puts under "response".
Task<Value> VkMobile::Ask(VkRequest request) {
    const AwaitedAnswer<std::string> reply;
    const RoutineHandle sending = Start(request.Start(reply.Receiver(this)));
    co_yield Until(sending);
    co_return reply ? JsonPrefs(*reply).Value("response") : Value();
}

Routine VkMobile::Init() {
    auto reply = StartTask(Ask(OwnProfileRequest()));
    co_yield Until(reply);
    // Asked without ids, VK answers with the user himself, as a list of one.
    if (const auto users = ReadUsers(reply.Result()); !users.empty()) me = users.front();
    if (me.Id.empty()) {
        Log::Error("[VKMobile]  is null");
        // The library knows the id even if the profile could not be loaded; names and picture then
        // stay empty.
        me.Id = VKSdk::GetUserId();
    }
    // Without an id nothing else is loaded, and `player` stays null.
    if (me.Id.empty()) {
        LoginFail.Raise(*this);
        co_return;
    }

    reply = StartTask(Ask(VkApi::Friends().GetAppUsers({})));
    co_yield Until(reply);
    if (!reply.Result().AsList().empty()) {
        // The first reply holds bare ids, so names and pictures take a second request. It is left
        // out when no friend plays.
        reply = StartTask(Ask(UsersRequest(reply.Result().AsList())));
        co_yield Until(reply);
        friendsAppUsers = ReadUsers(reply.Result());
        // The user joins his friends, so three of them give four entries. After a failed request
        // the list stays empty.
        if (reply.Result().IsList()) friendsAppUsers.push_back(me);
    }

    reply = StartTask(Ask(InviteListRequest()));
    // This reply is an object with the users under "items", while the others are lists themselves.
    co_yield Until(reply);
    *friendsToInvite = ReadUsers(reply.Result()["items"]);

    reply = StartTask(Ask(GroupsRequest(VkSettings::GameGroupId() + "," + VkSettings::VkGamingGroupId())));
    co_yield Until(reply);
    // `Init` runs again at the next login, and the groups would otherwise be there twice.
    allSocialGroups.clear();
    for (const Value& group : reply.Result().AsList()) allSocialGroups.push_back(ReadGroup(JsonPrefs(group), *this));

    // Set last, so handlers of `LoginSucceed` find friends and groups already loaded.
    player = std::make_shared<Models::Player>(Platform(), me.Id, me.FirstName, me.LastName, me.AvatarUrl);
    LoginSucceed.Raise(*this);
}

// Holds the user's own id too whenever `Init` has added him to the list.
std::vector<std::string> VkMobile::GetFriendsAppUsersIds() const {
    std::vector<std::string> ids;
    std::ranges::transform(friendsAppUsers, std::back_inserter(ids), &VkUser::Id);
    return ids;
}

void VkMobile::InviteFriend() {
    if (!FriendInviteListController::HasInstance()) return; // outside the hangar
    // Before the page is shown, so it opens with the current friends.
    FriendInviteListController::Instance()->Fill();
    GUIPager::SetActivePage(FriendInviteListController::PAGE_NAME);
}

void VkMobile::ShowShareDialog(const std::string& text, const std::string& photoId, const Texture* picture) {
    VKSdk::ShowShareDialog({text, picture, photoId, NameOf(GameData::ClearGameFlags(GameData::CurrentGame())),
                            fmt::format("{}/app{}", SITE_ADDRESS, VkSettings::MobileAppId())});
}

void VkMobile::PostNewLevelToWall() {
    // Level 2 has the picture at index 0, level 10 that at index 8.
    const int index = ProfileInfo::Level() - 2; // nobody reaches level 1
    const Value::List& photos = *GameData::vkImagesLevels;
    // The list may be shorter than the levels or hold entries that are no text; then nothing is
    // posted.
    if (index < 0 || index >= std::ssize(photos) || !photos[index].IsText()) return;
    ShowShareDialog(NewLevelText(), photos[index].AsText());
}

void VkMobile::PostAchievement(int achievement, const std::string& text) {
    const auto photo = GameData::vkImagesAchievements->find(AchievementName(achievement));
    if (photo == GameData::vkImagesAchievements->end()) {
        return Log::Info("VK has no picture of the achievement {}", AchievementName(achievement));
    }
    // The id may be a number or text. Without either the post goes out with an empty one.
    ShowShareDialog(text, ToText(photo->second).value_or(""));
}

void VkMobile::UpdateSocialActivity() {
    // Spares the request once the joining has been reported.
    if (WasJoiningReported()) return;
    Start(GroupsRequest(VkSettings::GameGroupId()).Start([](const std::string& reply) {
        Log::Error("UpdateSocialActivity{}", Redact(reply)); // VK's errors repeat the request
        // Only one group was asked for, so it is the first entry.
        if (JsonPrefs(reply).ValueBool("response/0/is_member")) ReportJoining();
    }));
}

void VkMobile::JoinGroup(const std::string& groupId) {
    // `groupId` is captured by value, since the reply comes after this method has returned.
    Start(VkApi::Groups().Join({{"group_id", groupId}}).Start(With(this, [this, groupId](const std::string& reply) {
        // VK answers a successful joining with 1. An error reply has no "response" and leads to
        // the event below.
        if (JsonPrefs(reply).ValueBool("response")) return GroupJoined.Raise(groupId);
        GroupJoinErrorOccured.Raise();
    })));
}

} // namespace game
