/*
 * Connects the Facebook SDK to the game's social service events. OnStarted leads to OnInitialized,
 * which takes up a login that is still valid; login answers end in LoadIdentity, which fills
 * player and raises LoginSucceed, or raises LoginFail. Invitations and posts pass through
 * RequireLogin first. Friends are held in a list that is refreshed at intervals, and joining the
 * page is noticed when the app regains focus.
 */
#include "game/social/networks/Facebook.h"

#include "engine/core/Time.h"
#include "engine/device/Device.h"
#include "engine/ports/FacebookSdk.h"
#include "engine/value/Json.h"
#include "game/community/Player.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/net/server/Deployment.h"
#include "game/social/AwaitedAnswer.h"
#include "game/social/InvitationReward.h"
#include "game/social/SocialNetworkGroup.h"

namespace game::SocialNetworks {

using namespace engine;

namespace {

std::vector<std::string> RequiredPermissions() { return {"public_profile", "email"}; }

void OnInvitationAnswer(const PortAnswer& answer) {
    if (!answer.error.empty()) return Log::Warning("Error while friends invite: {}", answer.error);
    if (!answer.result.AsTable().contains("to")) return Log::Info("Key 'to' not found in answer");
    const Value& invited = answer.result["to"]; // a list, or ids joined by commas
    // Either form with something in it counts, so both have to be empty before the reward is
    // withheld. One reward is claimed per answer, however many friends were invited.
    if (invited.AsText().empty() && invited.AsList().empty()) return Log::Info("No one friend invited, cancel");
    Facebook::RewardInvitation();
}

void OnShareAnswer(const PortAnswer& answer) {
    if (answer.result["cancelled"].AsBool() || !answer.error.empty()) {
        return Log::Info("ShareLink Error: {}", answer.error);
    }
    const std::string& postId = answer.result["postId"].AsText();
    Log::Info("{}", postId.empty() ? "ShareLink success!" : postId);
}

} // namespace

// The code starts at -1 and turns 0 only for an answer without an error that has both payment_id
// and signed_request. The whole answer is kept as JSON in data, also after a failure.
Facebook::PaymentResult::PaymentResult(const PortAnswer& answer, std::string itemId)
    : data(WriteJson(answer.result)), itemId(std::move(itemId)) {
    const Value::Table& fields = answer.result.AsTable();
    if (!answer.error.empty()) {
        Log::Error("Facebook payment response error: {}", answer.error);
    } else if (!answer.result.IsTable()) {
        Log::Error("Facebook payment response error: JSON deserialize result is null");
    } else if (fields.contains("payment_id") && fields.contains("signed_request")) {
        code = 0;
    }
}

std::string Facebook::AppId() { return Deployment::ServiceSetting("facebookAppId"); }
std::string Facebook::Namespace(Game product) {
    return Deployment::ServiceSetting("facebookNamespace" + NameOf(product));
}
std::string Facebook::InviteUrl(Game product) {
    return Deployment::ServiceSetting("facebookInviteUrl" + NameOf(product));
}

bool Facebook::IsLoggedIn() const { return FacebookSdk::IsLoggedIn(); }
bool Facebook::IsInitialized() const { return FacebookSdk::IsInitialized(); }

std::string Facebook::Uid() const {
    const auto& token = FacebookSdk::CurrentAccessToken();
    return token ? token->userId : "";
}

std::string Facebook::AvatarUrl() const {
    return Uid().empty() ? "" : fmt::format("{}/{}/picture?type=square", GRAPH_ADDRESS, Uid());
}

void Facebook::OnStarted() {
    if (IsInitialized()) return OnInitialized();
    FacebookSdk::Initialize(On<&Facebook::OnInitialized>(this));
}

void Facebook::OnInitialized() {
    // This can be reached from OnStarted directly and from the SDK's callback; the flag keeps the
    // event and the login from happening twice.
    if (std::exchange(hasStarted, true)) return;
    InitializationFinished.Raise(*this, SocialInitializationState::Success);
    const auto& token = FacebookSdk::CurrentAccessToken();
    if (!token) return;
    const auto isGranted = [&](const std::string& name) { return std::ranges::count(token->permissions, name) > 0; };
    // A token that has public_profile but not email, for example, leads to a new login request
    // instead of straight to LoadIdentity.
    if (std::ranges::all_of(RequiredPermissions(), isGranted)) return OnLoginAnswer();
    Login();
}

void Facebook::Login() {
    FacebookSdk::LogInWithReadPermissions(RequiredPermissions(), On<&Facebook::OnLoginAnswer>(this));
}

void Facebook::OnFacebookButtonClicked() {
    if (IsLoggedIn()) return;
    FacebookSdk::LogInWithReadPermissions({"public_profile", "email", "user_friends", "user_likes"},
                                          On<&Facebook::OnLoginAnswer>(this));
}

void Facebook::OnLoginAnswer() {
    // Stops a LoadIdentity that is still waiting, so that an older one cannot raise its event
    // after the new one has started.
    login.Stop();
    login = Start(LoadIdentity());
}

Routine Facebook::LoadIdentity() {
    if (!IsLoggedIn()) {
        LoginFail.Raise(*this);
        Log::Warning("Not logged in Facebook!!!");
        co_return;
    }
    const AwaitedAnswer<PortAnswer> me;
    FacebookSdk::GraphGet("/me?fields=first_name,last_name", me.Receiver(this));
    while (!me) co_yield NextFrame;
    if (!me->error.empty()) {
        LoginFail.Raise(*this);
        co_return;
    }
    player = std::make_shared<Models::Player>(Platform(), Uid(), me->result["first_name"].AsText(),
                                              me->result["last_name"].AsText(), AvatarUrl());
    // In the hangar LoginSucceed waits until the page is checked, so its listeners come after that
    // answer. Elsewhere it is raised at once, and the check follows with ServerDataReceived. The
    // flag keeps a second login from subscribing again.
    if (GameData::IsHangarScene()) {
        const AwaitedAnswer<bool> likes;
        CheckAppPage(likes.Receiver(this));
        while (!likes) co_yield NextFrame;
    } else if (!std::exchange(isSubscribed, true)) { // the page's id comes with the server's options
        Dispatcher::Subscribe(EventId::ServerDataReceived, On<&Facebook::OnServerDataReceived>(this));
    }
    LoginSucceed.Raise(*this);
}

void Facebook::Logout() {
    // A routine left running could raise LoginSucceed after the logout. Setting nextFriendsRead to
    // 0 below lets the next request for friends ask the network at once, so a new user does not
    // wait out the interval.
    login.Stop();
    FacebookSdk::LogOut();
    friendIds.clear();
    nextFriendsRead = 0;
    LogoutSucceed.Raise();
}

void Facebook::CheckAppPage(const Callback<bool>& done) {
    const std::string pageId = GameGroupId("fb");
    // The callback has to be called on this path too, because LoadIdentity goes on only after it
    // has an answer.
    if (pageId.empty() || !IsLoggedIn()) return done(false);
    FacebookSdk::GraphGet("/me/likes/" + pageId, With(this, [this, pageId, done](const PortAnswer& answer) {
                              const bool likes = !answer.result["data"].AsList().empty();
                              allSocialGroups = AppPage(*this, pageId, likes);
                              done(likes);
                          }));
}

Facebook::Groups Facebook::AppPage(ISocialService& service, const std::string& pageId, bool isLiked) {
    const SocialNetworkGroupInfo page{SocialPlatform::Facebook, pageId, Device::Facts().productName + " App Page",
                                      SITE_ADDRESS + pageId};
    return {std::make_shared<SocialNetworkGroup>(page, service, isLiked)};
}

bool Facebook::RequireLogin() {
    if (!IsInitialized()) return false;
    if (IsLoggedIn()) return true;
    // The interrupted action is not resumed after the login; the player has to ask for it again.
    OnFacebookButtonClicked();
    return false;
}

void Facebook::InviteFriend() {
    if (RequireLogin()) FacebookSdk::AppRequest(Localizer::GetText("textVkInvitation"), OnInvitationAnswer);
}

void Facebook::RewardInvitation() {
    InvitationReward::Claim(GAEvent::Action::GotViaFacebookInvitation,
                            [] { Log::Info("Fuel inreased by {} for friends invite", *GameData::fuelForInvite); });
}

void Facebook::Post(const std::string& /*text*/, const Picture& /*picture*/) {
    if (!RequireLogin()) return;
    FacebookSdk::ShareLink(APPLICATIONS_ADDRESS + Namespace(GameData::ClearGameFlags(GameData::CurrentGame())),
                           OnShareAnswer);
}

std::vector<std::string> Facebook::GetFriendsAppUsersIds() const {
    if (Time::RealNow() >= nextFriendsRead) {
        // Set before the request goes out, so calls made while it is under way do not send
        // another. A read at 1000 seconds allows the next at 1300. The ids returned below may
        // still be the old ones.
        nextFriendsRead = Time::RealNow() + FRIENDS_READ_INTERVAL;
        FacebookSdk::GraphGet("/me/friends", With(this, [this](const PortAnswer& answer) { TakeFriends(answer); }));
    }
    return friendIds;
}

void Facebook::TakeFriends(const PortAnswer& answer) const {
    if (!answer.error.empty()) return Log::Error("Facebook: getting friends failed: {}", answer.error);
    // An answer that arrives when nobody is logged in is dropped, or it would refill the list that
    // Logout cleared.
    if (!answer.result["data"].IsList() || !IsLoggedIn()) return;
    friendIds.clear();
    for (const Value& entry : answer.result["data"].AsList()) friendIds.push_back(JsonPrefs(entry).ValueString("id"));
}

void Facebook::UpdateSocialActivity() {
    const std::string pageId = GameGroupId("fb");
    if (pageId.empty()) return;
    // The event is raised on each call that has a page id, while ReportJoining runs only if no
    // joining was reported before.
    GroupJoined.Raise(pageId);
    if (!WasJoiningReported()) ReportJoining();
}

void Facebook::JoinGroup(const std::string& groupId) {
    isAppPageOpened = true;
    Device::OpenUrl(SITE_ADDRESS + groupId);
}

void Facebook::OnAppFocus(bool focused) {
    // Coming back from the page that JoinGroup opened is taken as joining. The exchange clears the
    // mark, so later returns do nothing until JoinGroup is called again.
    if (focused && std::exchange(isAppPageOpened, false)) UpdateSocialActivity();
}

} // namespace game::SocialNetworks
