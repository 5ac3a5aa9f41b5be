/*
 * Logs the player in to Odnoklassniki through the SDK and brings his friends, group, posts and
 * purchases together with the game. A login answer, or a login the SDK has kept, starts
 * LoginSequence, which renews the token, reads the user and his permissions, and sets isLoggedIn
 * and raises LoginSucceed only at its end. Requests are coroutines that look for their answer once
 * a frame. The permission read at login decides whether friends and the group are loaded, and
 * later whether InviteFriend and Post do anything.
 */
#include "game/social/networks/OkMobile.h"

#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/core/DeviceClock.h"
#include "engine/device/Device.h"
#include "engine/ports/OdnoklassnikiSdk.h"
#include "engine/render/Texture.h"
#include "engine/text/Encoding.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "engine/value/Json.h"
#include "game/community/Player.h"
#include "game/core/json/JsonNumbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/Deployment.h"
#include "game/shop/bank/IAPManager.h"
#include "game/social/AwaitedAnswer.h"
#include "game/social/SocialNetworkGroup.h"
#include "game/social/networks/OdnoklassnikiSettings.h"

namespace game::SocialNetworks {

using namespace engine;
using Sdk = OdnoklassnikiSdk;

namespace {

/// Only the second answer is read.
constexpr const char* FRIENDS_METHODS[] = {"friends.get", "friends.getAppUsers"};

Value TextAttachment(const std::string& text) { return Value::Table{{"type", "text"}, {"text", text}}; }

/// Some stores write the receipt's "json" as an object, some as a text.
std::string OrderIdOf(const std::string& receipt) {
    const Value json = ReadJson(receipt).value["json"];
    // An orderId that can't be turned into text gives an empty one; HandlePurchase still reports
    // the payment.
    return ToText((json.IsText() ? ReadJson(json.AsText()).value : json)["orderId"]).value_or("");
}

} // namespace

bool OkMobile::IsMember(const Value& statuses) {
    // Only the first record is read. A BLOCKED user counts as a member too; any other status, such
    // as an empty one, does not.
    const std::string& status = statuses[0]["status"].AsText();
    return status == "ACTIVE" || status == "BLOCKED" || status == "MODERATOR" || status == "ADMIN";
}

// The SDK's own state: it can be true while LoginSequence still runs and the player is null. The
// field isLoggedIn turns true only at the end of the sequence.
bool OkMobile::IsLoggedIn() const { return Sdk::IsLoggedIn(); }
bool OkMobile::IsInitialized() const { return Sdk::IsInitialized(); }

void OkMobile::OnCreated() { Scenes::Current().activeChanged.Add(On<&OkMobile::ListenToPurchases>(this)); }

void OkMobile::OnStarted() { Sdk::Init(On<&OkMobile::OnSdkStarted>(this)); }

void OkMobile::OnSdkStarted(bool success) {
    // Only the first answer counts. With a kept login InitializationFinished is left to
    // LoginSequence, which raises it once the player is set.
    if (std::exchange(hasStarted, true)) return;
    if (success && IsLoggedIn()) return OnLoginAnswer(true);
    InitializationFinished.Raise(*this,
                                 success ? SocialInitializationState::Success : SocialInitializationState::Error);
}

void OkMobile::OnFrame() {
    // Asks the field, not IsLoggedIn(): while the sequence runs, it looks after the token itself.
    if (isLoggedIn) RefreshToken();
}

void OkMobile::Login() { Sdk::Login(On<&OkMobile::OnLoginAnswer>(this)); }

void OkMobile::OnLoginAnswer(bool success) {
    if (!success) return LoginFail.Raise(*this);
    // Stops a sequence that an earlier answer has started, so that two never fill the same fields.
    login.Stop();
    login = Start(LoginSequence());
}

void OkMobile::Logout() {
    // Stopped first, or a running sequence could set the player again and raise LoginSucceed after
    // the logout.
    login.Stop();
    Sdk::Logout();
    isLoggedIn = false;
    me = {};
    player = nullptr;
    friendsAppUsers.clear();
    allSocialGroups.clear();
    LogoutSucceed.Raise();
}

// Takes its parameters by value: the coroutine lives on over several frames, when the caller's own
// strings may be gone.
Task<Value> OkMobile::Ask(std::string method, Value arguments) {
    const AwaitedAnswer<PortAnswer> answer;
    Sdk::Api(method, arguments.AsTable(), answer.Receiver(this));
    while (!answer) co_yield NextFrame;
    co_return answer->result;
}

Task<Value> OkMobile::AskForPermission(const char* name) {
    return Ask("users.hasAppPermission", Value::Table{{"ext_perm", name}});
}

// Not a coroutine itself: the uid and groupId are copied into the table at once, so the reference
// need not outlive the call.
Task<Value> OkMobile::AskForMembership(const std::string& groupId) {
    return Ask("group.getUserGroupsByIds", Value::Table{{"uids", Uid()}, {"group_id", groupId}});
}

Routine OkMobile::LoginSequence() {
    me = {};
    player = nullptr;
    // Sets isTokenRefreshing only when the token has run out; with a good one the loop below ends
    // at once. A failed refresh ends the wait too.
    RefreshToken();
    while (isTokenRefreshing) co_yield NextFrame;

    const AwaitedAnswer<PortAnswer> user;
    Sdk::GetCurrentUser(user.Receiver(this));
    while (!user) co_yield NextFrame;
    me = user->result;
    // Without a uid there is no user to build the player from, so this counts as a failed login.
    if (Uid().empty()) {
        LoginFail.Raise(*this);
        co_return;
    }

    auto reply = StartTask(AskForPermission("VALUABLE_ACCESS"));
    co_yield Until(reply);
    hasValuableAccessPermission = reply.Result().AsBool();
    reply = StartTask(AskForPermission("PHOTO_CONTENT"));
    co_yield Until(reply);

    if (hasValuableAccessPermission) {
        for (const char* method : FRIENDS_METHODS) {
            reply = StartTask(Ask(method, {}));
            co_yield Until(reply);
        }
        // The reply is now the answer to the last method of the loop. If it holds no list of uids,
        // friendsAppUsers stays as it was.
        if (const Value uids = reply.Result()["uids"]; uids.IsList()) {
            friendsAppUsers.clear();
            for (const Value& uid : uids.AsList()) friendsAppUsers.push_back(ToText(uid).value_or(""));
        }

        // A copy, so that both requests ask about the same group even if the setting changes while
        // they wait.
        const std::string groupId = OdnoklassnikiSettings::GameGroupId();
        reply = StartTask(Ask("group.getInfo", Value::Table{{"uids", groupId}, {"fields", "uid,name,shortname"}}));
        co_yield Until(reply);
        const JsonPrefs group(reply.Result()[0]);
        const SocialNetworkGroupInfo info{Platform(), group.ValueString("uid"), group.ValueString("name"),
                                          GROUPS_ADDRESS + group.ValueString("shortname")};
        reply = StartTask(AskForMembership(groupId));
        co_yield Until(reply);
        // Replaces the list instead of adding to it, so a repeated login doesn't bring the group
        // twice.
        allSocialGroups = {std::make_shared<SocialNetworkGroup>(info, *this, IsMember(reply.Result()))};
    }

    // Set before both events below, so that their listeners find the player.
    player = std::make_shared<Models::Player>(Platform(), Uid(), me["firstName"].AsText(), me["lastName"].AsText(),
                                              AvatarUrl());
    InitializationFinished.Raise(*this, SocialInitializationState::Success);
    isLoggedIn = true;
    LoginSucceed.Raise(*this);
    // The hangar may have opened before the user was logged in, and then the scene change added no
    // handler.
    ListenToPurchases();
}

void OkMobile::RefreshToken() {
    // The token is renewed only once its time has passed: with an expiry at second 1000 nothing
    // happens at 1000, and the request goes out at 1001.
    if (isTokenRefreshing || !IsInitialized() || Sdk::AccessTokenExpiresAt() >= DeviceClock::Utc().WholeUnixSeconds())
        return;
    // Set before the request goes out: OnFrame comes here each frame and would otherwise send
    // another one before the answer.
    isTokenRefreshing = true;
    const auto finish = [this](const char* operation) {
        return With(this, [this, operation](bool success) {
            Log::Info("{} success:{}", operation, success ? "True" : "False");
            isTokenRefreshing = false;
        });
    };
    if (Sdk::IsRefreshTokenValid()) return Sdk::RefreshAccessToken(finish("RefreshAccessToken"));
    Sdk::RefreshOAuth(finish("RefreshOAuth"));
}

void OkMobile::UpdateSocialActivity() {
    // Asks the network only while the joining is unreported. An answer that shows no membership
    // reports nothing.
    if (!WasJoiningReported()) Start(CheckGroupActivity());
}

Routine OkMobile::CheckGroupActivity() {
    // This id comes from SocialServiceComponent, while LoginSequence and JoinGroup take theirs
    // from OdnoklassnikiSettings.
    const auto reply = StartTask(AskForMembership(GameGroupId("ok")));
    co_yield Until(reply);
    Log::Info("group.getUserGroupsByIds response: {}", WriteJson(reply.Result()));
    if (IsMember(reply.Result())) ReportJoining();
}

void OkMobile::JoinGroup(const std::string& /*groupId*/) {
    Device::OpenUrl(GROUPS_ADDRESS + OdnoklassnikiSettings::GameGroupId());
}

void OkMobile::ListenToPurchases() {
    if (!IsLoggedIn() || !GameFacts::IsHangarScene() || !IAPManager::HasInstance()) return;
    auto& purchased = IAPManager::Instance()->OnPurchasedEvent;
    // This runs on scene changes and after each login, so the handler is added only if it is not
    // there yet; a second one would report a purchase twice.
    if (!purchased.Has(On<&OkMobile::HandlePurchase>(this))) purchased.Add(On<&OkMobile::HandlePurchase>(this));
}

void OkMobile::HandlePurchase(const IAPPayment& payment) {
    // Logout doesn't take the handler away, so the login is checked again for each purchase.
    if (!IsLoggedIn()) return;
    // A failure to build or send the report ends in the log and doesn't reach the event that
    // announced the purchase.
    try {
        const Value::Table arguments{{"trx_id", OrderIdOf(payment.receipt)},
                                     {"amount", payment.product.localizedPriceString},
                                     {"currency", payment.product.isoCurrencyCode}};
        for (const auto& [key, value] : arguments) Log::Info("{} = {}", key, value.AsText());
        Sdk::Api("sdk.reportPayment", arguments,
                 [](const PortAnswer& reply) { Log::Info("sdk.reportPayment response: {}", WriteJson(reply.result)); });
    } catch (const std::exception& failure) {
        Log::Info("Exception thrown:{}", failure.what());
    }
}

Callback<const PortAnswer&> OkMobile::OpenOverlay() {
    // Callers pass the result as an argument, so the input is already off when the dialog opens.
    // The answer isn't looked at: whatever it says, calling the result gives the input back and
    // removes the canvas.
    Ui2dTouches::SetInputOn(false);
    return With(this, [overlay = Ref<SceneObject>(&App::Current().Create("Canvas"))] {
        Ui2dTouches::SetInputOn(true);
        Destroy(overlay);
    });
}

void OkMobile::InviteFriend() {
    if (hasValuableAccessPermission) Sdk::OpenInviteDialog(Localizer::GetText("textVkInvitation"), OpenOverlay());
}

void OkMobile::Post(const std::string& text, const Picture& picture) {
    if (!hasValuableAccessPermission) return;
    Value::List attachments{TextAttachment(text)};
    // The picture travels inside the request as Base64 text of a JPEG; without one the post is
    // text only.
    if (picture) attachments.emplace_back(Value::Table{{"type", "photo"}, {"photo", Base64(picture->EncodeJpg())}});
    Sdk::OpenPublishDialog(std::move(attachments), OpenOverlay());
}

void OkMobile::PostNewLevelToWall() { Publish(NewLevelText(), fmt::format("level/{}", ProfileInfo::Level())); }

void OkMobile::PostAchievement(int achievement, const std::string& text) {
    Publish(text, "achievements/" + AchievementName(achievement));
}

// The pictureId names both the image and its mark: at level 12 it is "level/12", and the image is
// the base address followed by "level/12.png". Unlike Post, this doesn't ask for
// hasValuableAccessPermission.
void OkMobile::Publish(const std::string& text, const std::string& pictureId) {
    const Value::Table application{{"type", "app"},
                                   {"text", text},
                                   {"imageUrl", OdnoklassnikiSettings::BaseUrlForPostImages() + pictureId + ".png"},
                                   {"imageMark", pictureId},
                                   {"imageTitle", Device::Facts().productName},
                                   {"action", GAMES_ADDRESS + Deployment::ServiceSetting("odnoklassnikiAppId")},
                                   {"actionMark", " "}};
    Sdk::OpenPublishDialog({TextAttachment(text), application}, OpenOverlay());
}

} // namespace game::SocialNetworks
