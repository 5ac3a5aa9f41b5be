/*
 * Runs the game's social services against scripted networks and checks how logins, posts,
 * invitations and token refreshes turn out. A test first scripts the start operation if it wants a
 * kept login, then calls StartUp, which creates SocialSettings, and then acts on a service and
 * looks at the recorded calls. Login and invitation callbacks write into one string, so their
 * number and order can be compared at once. The parameterized tests run the same steps for VK,
 * Facebook and Odnoklassniki.
 */
#include "NetworkScripts.h"
#include "engine/core/DeviceClock.h"
#include "engine/render/Texture.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "game/community/Player.h"
#include "game/rewards/AchievementsIds.h"
#include "game/social/vk/VKSdk.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::Contains;

namespace {

class NetworksTest : public GameFixture {
public:
    // One character for each event, in the order of arrival: "-+" is a failure followed by a
    // success.
    void OnSuccess() { outcomes += "+"; }
    void OnFailure() { outcomes += "-"; }

protected:
    void StartUp() {
        // Listening begins before the settings exist, so an event raised in their first frames is
        // heard too. Whatever the start operation shall answer must be scripted before this method
        // runs.
        Listen({EventId::AfterWebPlatformDefined});
        app.Create("social").Add<SocialSettings>();
        app.RunFor(1);
    }
    ISocialService& Watch(const NetworkScript& network) {
        // The service is looked up among the available ones, so StartUp has to come first. Events
        // from before this call are not in `outcomes`.
        ISocialService& service = network.Service();
        service.LoginSucceed.Add(On<&NetworksTest::OnSuccess>(this));
        service.LoginFail.Add(On<&NetworksTest::OnFailure>(this));
        return service;
    }

    std::string outcomes; ///< of logins
};

class EachNetworkTest : public NetworksTest, public testing::WithParamInterface<NetworkScript> {
protected:
    const NetworkScript& network = GetParam();
};
// The generator names each instance after its platform, so a failed test tells its network instead
// of an index.
INSTANTIATE_TEST_SUITE_P(, EachNetworkTest, testing::Values(VK, FACEBOOK, ODNOKLASSNIKI),
                         [](const auto& each) { return NameOf(each.param.platform); });

TEST_P(EachNetworkTest, WithoutAScriptEveryLoginIsRefused) {
    StartUp();
    // A refused start still lets the game go on, and does so once.
    EXPECT_EQ(Heard().size(), 1u);
    Watch(network).Login();
    app.RunFor(1);
    EXPECT_EQ(outcomes, "-");
    EXPECT_FALSE(SocialSettings::IsLoggedIn());
}

TEST_P(EachNetworkTest, AKeptLoginIsThereWhenStartUpGoesOn) {
    // The start operation answers twice, yet start-up may go on only once.
    network.LogInAt(network.start, {.times = 2});
    StartUp();
    EXPECT_EQ(Heard().size(), 1u);
    const auto service = SocialSettings::GetSocialService();
    ASSERT_EQ(service->Platform(), network.platform);
    EXPECT_EQ(service->GetAuthParams()[network.pair], "7");
    EXPECT_EQ(service->Player()->Social->LastName, "Byron");
    // The result of this first call is ignored. The list is read again 0.1 seconds later, when the
    // scripted friends have had time to arrive.
    service->GetFriendsAppUsersIds();
    app.RunFor(0.1);
    EXPECT_THAT(service->GetFriendsAppUsersIds(), Contains("8"));
}

TEST_P(EachNetworkTest, ALoginCountsOnceHoweverItIsAnswered) {
    StartUp();
    ISocialService& service = Watch(network);
    // An answer that comes 8 seconds late, one that comes twice, and one that comes from another
    // thread. The service is the same in all rounds, so the later logins meet a user who is
    // already known.
    for (const PortScript& how : {PortScript{.delay = 8}, PortScript{.times = 2}, PortScript{.fromThread = true}}) {
        network.LogInAt(network.login, how);
        service.Login();
        app.RunFor(how.delay + 1);
        // The exchange empties the string, so each round is judged alone; a doubled answer that
        // counted twice would give "++".
        EXPECT_EQ(std::exchange(outcomes, ""), "+");
        // Logging in again must not add the same friend a second time.
        EXPECT_LE(std::ranges::count(service.GetFriendsAppUsersIds(), "8"), 1);
    }
}

TEST_P(EachNetworkTest, StartUpGoesOnWhenItNeverAnswers) {
    // With zero answers the operation neither succeeds nor fails, so only the time limit of the
    // settings can let start-up go on.
    Ports::SetScript(network.port, network.start, {.times = 0});
    StartUp();
    app.RunFor(5);
    EXPECT_EQ(Heard().size(), 1u);
    EXPECT_FALSE(SocialSettings::IsLoggedIn());
}

TEST_F(NetworksTest, AKeptLoginWhoseUserCannotBeReadHoldsNobodyUp) {
    FACEBOOK.LogInAt(FACEBOOK.start);
    ODNOKLASSNIKI.LogInAt(ODNOKLASSNIKI.start);
    // These errors must follow both LogInAt calls, since each of those scripts a good "/me" and a
    // good GetCurrentUser again.
    Ports::SetScript(FACEBOOK.port, "/me", {.error = "expired"});
    Ports::SetScript(ODNOKLASSNIKI.port, "GetCurrentUser", {.error = "expired"});
    StartUp();
    EXPECT_EQ(Heard().size(), 1u);
    // A session alone is not enough: without a readable user nobody counts as logged in.
    EXPECT_FALSE(SocialSettings::IsLoggedIn());
}

TEST_F(NetworksTest, FacebookAsksAgainForAMissingPermission) {
    // The kept session lacks public_profile, which the usual FACEBOOK session has.
    NetworkScript::Answer(FACEBOOK.port, FACEBOOK.start, R"({"userId": "7", "permissions": ["email"]})");
    StartUp();
    // Start-up itself asked for the login; the test did not.
    EXPECT_EQ(CallsOf(FACEBOOK.port, "Login").size(), 1u);
    EXPECT_EQ(Heard().size(), 1u);
}

TEST_F(NetworksTest, FacebookLogsInFirstAndSharesOnlyAtTheNextPost) {
    StartUp();
    FACEBOOK.LogInAt(FACEBOOK.login);
    // The first post finds nobody logged in and leads to the login, without sharing afterwards.
    // The second finds the user and shares, so the count goes from 0 to 1.
    for (const std::size_t shares : {0u, 1u}) {
        FACEBOOK.Service().Post("Won", nullptr);
        app.RunFor(0.5);
        EXPECT_EQ(CallsOf(FACEBOOK.port, "ShareLink").size(), shares);
    }
    // The permission is asked for although the scripted session does not grant it.
    EXPECT_THAT(CallsOf(FACEBOOK.port, "Login").at(0)["permissions"].AsList(), Contains(Value("user_friends")));
}

TEST_F(NetworksTest, OdnoklassnikiInvitesAndPostsPicturesWithThePermission) {
    ODNOKLASSNIKI.LogInAt(ODNOKLASSNIKI.start);
    StartUp();
    // LogInAt scripted users.hasAppPermission as true, which the invitation depends on.
    ODNOKLASSNIKI.Service().InviteFriend();
    ODNOKLASSNIKI.Service().Post("Won", std::make_shared<Texture>(4, 4));
    EXPECT_EQ(CallsOf(ODNOKLASSNIKI.port, "Invite").size(), 1u);
    EXPECT_EQ(CallsOf(ODNOKLASSNIKI.port, "Publish").at(0)["attachments"][1]["type"].AsText(), "photo");
}

TEST_F(NetworksTest, AVkInvitationOverRestIsNoSuccessWhileVkAsksForValidation) {
    StartUp();
    Vkontakte::VkontakteEditor vk;
    for (const char* reply : {R"({"error": {"error_code": 17, "redirect_uri": "https://vk.com/check"}})", "{}"}) {
        Web::Script().Answer("/method/apps.sendRequest", ScriptedAnswer{reply});
        // The qualified name calls the version of the base class, which goes over the web and not
        // through the port. The reply with error 17 and a redirect_uri gives "-", the empty object
        // without an error gives "+".
        vk.VkontakteBase::SendRequest("9", On<&NetworksTest::OnSuccess>(this), On<&NetworksTest::OnFailure>(this));
        app.RunFor(0.5);
    }
    EXPECT_EQ(outcomes, "-+");
}

TEST_F(NetworksTest, VkKnowsItsUserAlsoWhenItsServerIsSilent) {
    NetworkScript::Answer(VK.port, VK.start, VK.session);
    // Every web request without its own answer is refused, so the user id can come only from the
    // session of the start operation.
    Web::Script().otherwise = [](const WebRequest&) { return ScriptedAnswer{.fault = ScriptedAnswer::Fault::Refused}; };
    StartUp();
    // Long enough for the refused profile request to be repeated; it is counted below as 5
    // requests in all.
    app.RunFor(22);
    EXPECT_EQ(SocialSettings::GetSocialService()->Uid(), "7");
    const auto& requests = Web::Script().requests;
    EXPECT_EQ(std::ranges::count(requests, "/method/users.get", &WebRequest::Path), 5);
    // The body is form-encoded, so %2C stands for the commas between the fields. It has no
    // user_ids, which makes it a question about the own user.
    EXPECT_EQ(requests[0].body, "fields=photo_50%2Ccity%2Cverified&access_token=secret&v=5.73");
}

TEST_F(NetworksTest, AVkInvitationMayFailAnAttemptAndStillSucceed) {
    StartUp();
    // One failed attempt inside a successful answer calls the failure callback first and then the
    // success callback, hence "-+".
    NetworkScript::Answer(VK.port, "apps.sendRequest", R"({"failedAttempts": 1})");
    Vkontakte::VKSdk::SendRequest("9", On<&NetworksTest::OnSuccess>(this), On<&NetworksTest::OnFailure>(this));
    app.RunFor(0.1);
    EXPECT_EQ(outcomes, "-+");
    EXPECT_EQ(CallsOf(VK.port, "apps.sendRequest").at(0)["user_id"].AsText(), "9");
}

TEST_F(NetworksTest, OdnoklassnikiRefreshesItsTokenOnceAfterItRanOut) {
    // Scripts the user and permission replies; the start operation gets its own session below.
    ODNOKLASSNIKI.LogInAt(ODNOKLASSNIKI.login);
    // The token runs out 3 seconds from now: it is still good after the 1 second of StartUp, and
    // has run out after the 6 seconds that follow.
    const Value session = Value::Table{{"expiresAt", DeviceClock::Utc().WholeUnixSeconds() + 3}, {"canRefresh", true}};
    Ports::SetScript(ODNOKLASSNIKI.port, ODNOKLASSNIKI.start, {.result = session});
    Ports::SetScript(ODNOKLASSNIKI.port, "RefreshAccessToken", {.delay = 1, .result = Value(Value::Table())});
    StartUp();
    EXPECT_EQ(CallsOf(ODNOKLASSNIKI.port, "RefreshAccessToken").size(), 0u);
    app.RunFor(6);
    // The refresh answers after 1 second with an empty table, that is without a new expiry time,
    // and still must not be asked for over and over.
    EXPECT_EQ(CallsOf(ODNOKLASSNIKI.port, "RefreshAccessToken").size(), 1u);
}

TEST_F(NetworksTest, AnOdnoklassnikiDialogueTakesTheInputWhileItIsOpen) {
    ODNOKLASSNIKI.LogInAt(ODNOKLASSNIKI.start);
    // Has to come after LogInAt, which scripts this permission as true.
    NetworkScript::Answer(ODNOKLASSNIKI.port, "users.hasAppPermission", "false");
    StartUp();
    ODNOKLASSNIKI.Service().InviteFriend();
    EXPECT_TRUE(Ui2dTouches::IsInputOn()) << "not without the permission";
    ODNOKLASSNIKI.Service().PostNewLevelToWall();
    // Input is off as soon as the call returns, and on again once the port has answered. If it
    // stayed off, the player could no longer touch anything.
    EXPECT_FALSE(Ui2dTouches::IsInputOn());
    app.RunFor(0.1);
    EXPECT_TRUE(Ui2dTouches::IsInputOn());
    EXPECT_EQ(CallsOf(ODNOKLASSNIKI.port, "Publish").at(0)["attachments"][1]["imageUrl"].AsText(),
              fmt::format("0level/{}.png", ProfileInfo::Level()));
    // The second Publish call, so its arguments are at index 1. The number of the achievement
    // becomes its name in the image mark.
    ODNOKLASSNIKI.Service().PostAchievement(static_cast<int>(AchievementsIds::Id::Scout), "Far");
    EXPECT_EQ(CallsOf(ODNOKLASSNIKI.port, "Publish").at(1)["attachments"][1]["imageMark"].AsText(),
              "achievements/Scout");
}

} // namespace
