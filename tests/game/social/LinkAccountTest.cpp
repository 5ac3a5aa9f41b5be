/*
 * Links players to social networks whose SDKs are replaced by scripted ports, and follows what the
 * game and the server make of it. A NetworkScript knows the port and the calls of its network; its
 * answers are set either before the game starts, through prepare, or later inside the player's
 * game. CallsOf then tells what the game asked of the network, and the stored profile tells which
 * rewards the server granted. The last class runs the same pages with no network configured.
 */
#include "NetworkScripts.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/bank/IAPManager.h"
#include "game/social/pages/LinkAccountItems.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"
#include "server/ServerClock.h"
#include "support/LayoutFixture.h"

using namespace engine;
using namespace game;
using testing::HasSubstr;

namespace {

class LinkAccountTest : public LayoutFixture {
protected:
    // The tests below count on these numbers: 4 fuel for an invitation and 7 gold for the first
    // link.
    static constexpr const char* WITH_NETWORKS = R"({"SocialSettings": {"groups": {"vk": "5", "ok": "6", "fb": "7"}},
        "GameData": {"fuelForInvite": 4, "socialActivationReward": {"value": 7, "currency": "gold"}}})";

    explicit LinkAccountTest(const char* options = WITH_NETWORKS) : LayoutFixture(options) {}

    Player& AddLoggedIn(const NetworkScript& network) {
        // Captures a copy, as the action is kept in the options and must not depend on the
        // caller's reference.
        return AddInHangar({.prepare = [network] { network.LogInAt(network.start); }});
    }
    void OpenPage(Player& player) { player.TapEach({"btnSettings", "btnOpenLinkAccountPage"}); }
    /// Confirms the message that comes, and tells its text.
    std::string Confirm(Player& player, const char* button = "btnOk") {
        stage.Await("a message", [&] { return !player.Message().empty(); });
        // The text is taken before the tap, which closes the message.
        std::string text = player.Message();
        player.Tap(button);
        return text;
    }
    // The stored flag says that the reward is still to be had, so its being false means that the
    // fuel was given.
    static bool WasGivenFuel(Player& player) { return !player.StoredProfile()["IsFuelForInviteAvailable"].AsBool(); }
    static int StoredGold(Player& player) { return player.StoredProfile()["Gold"].AsInt(); }
};

TEST_F(LinkAccountTest, ALoginThatIsNeverAnsweredBlocksItsButtonOnlyForAWhile) {
    // With times = 0 the login is recorded but never answered.
    Player& player = AddInHangar({.prepare = [] { Ports::SetScript(FACEBOOK.port, FACEBOOK.login, {.times = 0}); }});
    const auto logins = [] { return CallsOf(FACEBOOK.port, FACEBOOK.login).size(); };
    OpenPage(player);
    player.TapEach({"btnNetwork", "btnNetwork"});
    // The second tap falls on a blocked button, so two taps make one call.
    EXPECT_EQ(player.In(logins), 1u);
    // Half a second past the longest wait the button works again, and the next tap makes the
    // second call.
    stage.RunFor(LinkAccountPageLoginItem::LONGEST_WAIT + 0.5);
    player.Tap("btnNetwork");
    EXPECT_EQ(player.In(logins), 2u);
}

TEST_F(LinkAccountTest, AKeptLoginThatComesAfterStartUpShowsOnThePage) {
    // The answer takes 12 seconds, so the page is already open, still offering the game's own
    // account, when the user becomes known.
    Player& player = AddInHangar({.prepare = [] { VK.LogInAt(VK.start, {.delay = 12}); }});
    OpenPage(player);
    EXPECT_TRUE(player.Find("btnGameAccount"));
    stage.Await("the user", [&] { return player.Find("btnLogout").has_value(); });
    EXPECT_FALSE(player.Find("btnGameAccount"));
}

TEST_F(LinkAccountTest, TheFirstLinkIsPaidOnceAndALogoutStartsAnew) {
    Player& player = AddInHangar({.prepare = [] { FACEBOOK.LogInAt(FACEBOOK.login); }});
    // Read once before the loop, so both rounds expect the same sum: the first link adds 7, and
    // the second must not make it 14.
    const int gold = StoredGold(player);
    for (int i = 0; i < 2; ++i) {
        OpenPage(player);
        player.Tap("btnNetwork");
        stage.RunFor(1);
        EXPECT_EQ(player.In(ProfileInfo::Gold), gold + 7);
        player.Tap("btnLogout");
        Confirm(player, "btnYes");
        stage.Await("the loading scene", [&] { return !player.IsInHangar(); });
        player.AwaitHangar();
        EXPECT_FALSE(player.In(SocialSettings::IsLoggedIn));
    }
}

TEST_F(LinkAccountTest, AVkUserJoinsTheGroupAndInvitesAFriendForFuel) {
    Player& player = AddLoggedIn(VK);
    OpenPage(player);
    CheckEverywhere(player, "LinkAccountPage of a linked player");
    player.Tap("btnJoin");
    EXPECT_THAT(Confirm(player, "btnYes"), HasSubstr("Walkers"));
    stage.RunFor(1);
    EXPECT_TRUE(player.Find("btnVisit"));
    EXPECT_THAT(player.StoredProfile()["SocialActivity"].AsList(), testing::Contains(Value("joined")));

    player.In([] {
        // First a refusal: it is told to the player, earns nothing and leaves btnSendInvitation
        // there for another try.
        NetworkScript::Answer(VK.port, "apps.sendRequest", R"({"errorCode": 15})");
        VK.Service().InviteFriend();
    });
    stage.RunFor(0.2);
    player.Tap("btnSendInvitation");
    EXPECT_EQ(Confirm(player), "Этот друг не принимает приглашения.") << "VK's users are greeted in Russian";
    EXPECT_FALSE(WasGivenFuel(player));
    // An answer without an error code counts as sent, and only now is the fuel given.
    player.In([] { NetworkScript::Answer(VK.port, "apps.sendRequest", "{}"); });
    player.Tap("btnSendInvitation");
    stage.RunFor(1);
    EXPECT_TRUE(WasGivenFuel(player));
    CheckEverywhere(player, "VkFriendInvitation");

    player.In([] { VK.Service().Post("Won", std::make_shared<Texture>(4, 4)); });
    EXPECT_EQ(player.In([] { return CallsOf(VK.port, "ShowShareDialog").at(0)["attachmentText"].AsText(); }),
              "Gathmor");
    // VK's ordinary lines are errors.
    for (const char* line : {" listener", "VKRequestListener"}) ExcuseErrors(line);
}

TEST_F(LinkAccountTest, AFacebookInvitationEarnsFuelOnlyWhenSomebodyWasInvited) {
    Player& player = AddLoggedIn(FACEBOOK);
    // The empty list has to come first, because the flag stays as it is once fuel was given and
    // would hide a wrong reward.
    for (const auto& [answer, isPaid] : {std::pair(R"({"to": []})", false), std::pair(R"({"to": "8,9"})", true)}) {
        player.In([json = answer] {
            NetworkScript::Answer(FACEBOOK.port, "AppRequest", json);
            FACEBOOK.Service().InviteFriend();
        });
        stage.RunFor(0.5);
        EXPECT_EQ(WasGivenFuel(player), isPaid);
    }
}

TEST_F(LinkAccountTest, AnInvitationEarnsItsFuelOnceHoweverItIsAnswered) {
    // Four ways to answer: after 2 seconds, twice, from another thread and not at all. The answer
    // given twice must still make 4 fuel and not 8.
    for (PortScript how :
         {PortScript{.delay = 2}, PortScript{.times = 2}, PortScript{.fromThread = true}, PortScript{.times = 0}}) {
        // Starts with no fuel and a visit just now, so the fuel read below is the invitation's.
        Player& player = AddInHangar({.profile = {{"Fuel", 0}, {"LastVisit", ToClock(stage.UnixTime())}},
                                      .prepare = [] { FACEBOOK.LogInAt(FACEBOOK.start); }});
        how.result = ReadJson(R"({"to": "8"})").value;
        player.In([&] {
            Ports::SetScript(FACEBOOK.port, "AppRequest", how);
            FACEBOOK.Service().InviteFriend();
        });
        // Waits out the delay of the answer, 2.5 seconds in the first case.
        stage.RunFor(how.delay + 0.5);
        EXPECT_NEAR(player.In(ProfileInfo::Fuel), how.times == 0 ? 0 : 4, 0.1);
        player.Kill();
    }
}

TEST_F(LinkAccountTest, OdnoklassnikiHearsOfEachPurchaseOnce) {
    Player& player = AddLoggedIn(ODNOKLASSNIKI);
    const auto buy = [] {
        // The receipt is JSON that holds another JSON text under "json", so the order id A1 has to
        // be read out in two steps.
        const StoreProduct bought{.isoCurrencyCode = "EUR", .receipt = R"({"json": "{\"orderId\": \"A1\"}"})"};
        IAPManager::Instance()->OnPurchasedEvent.Raise(IAPPayment(bought));
        return CallsOf(ODNOKLASSNIKI.port, "sdk.reportPayment");
    };
    EXPECT_EQ(player.In(buy).size(), 1u) << "with a login from before the hangar";
    // A second login must not add a second listener for purchases.
    player.In([] {
        ODNOKLASSNIKI.LogInAt(ODNOKLASSNIKI.login);
        ODNOKLASSNIKI.Service().Login();
    });
    stage.RunFor(1);
    const Value::List reports = player.In(buy);
    // The list holds the calls of both purchases, 1 + 1 = 2; a doubled listener would make it 3.
    // ASSERT guards the access to reports[1].
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_EQ(reports[1]["trx_id"].AsText(), "A1");
}

TEST_F(LinkAccountTest, ALogoutLeavesNothingOfTheUser) {
    for (const NetworkScript& network : {VK, ODNOKLASSNIKI}) {
        Player& player = AddLoggedIn(network);
        OpenPage(player);
        player.Tap("btnLogout");
        player.Tap("btnYes");
        stage.Await("the loading scene", [&] { return !player.IsInHangar(); });
        player.AwaitHangar();
        // Looks at the game after its new start, where neither the service in use nor the
        // network's own may remember the user.
        player.In([&] {
            EXPECT_TRUE(SocialSettings::GetSocialService()->GetAuthParams().empty());
            EXPECT_FALSE(network.Service().IsLoggedIn());
            EXPECT_EQ(network.Service().Uid(), "");
            EXPECT_TRUE(network.Service().GetFriendsAppUsersIds().empty());
        });
        player.Kill();
    }
}

TEST_F(LinkAccountTest, ThePagesFit) {
    Player& player = AddInHangar();
    for (const char* page : {"LinkAccountPage", "GameAccount"}) {
        player.In([&] { GUIPager::SetActivePage(page); });
        CheckEverywhere(player, page);
    }
}

TEST_F(LinkAccountTest, ARewardIsOfferedInTheMenuAndOnThePage) {
    Player& player = AddInHangar();
    EXPECT_TRUE(player.Game().Find("LinkReward"));
    player.Tap("btnLinkAccount");
    // The options of this class name a reward, so both the menu and the page have to mention it.
    EXPECT_TRUE(player.Game().Find("LinkOffer"));
}

/// As the game is shipped.
class UnconnectedNetworksTest : public LinkAccountTest {
protected:
    // Empty options leave out the groups and the reward, which the tests below expect to silence
    // every offer.
    UnconnectedNetworksTest() : LinkAccountTest("{}") {}
};

TEST_F(UnconnectedNetworksTest, NoRewardIsPromised) {
    Player& player = AddInHangar();
    EXPECT_FALSE(player.Game().Find("LinkReward"));
    player.Tap("btnLinkAccount");
    EXPECT_FALSE(player.Game().Find("LinkOffer"));
}

TEST_F(UnconnectedNetworksTest, OnlyTheGamesOwnAccountIsOffered) {
    Player& player = AddInHangar();
    // In this language the missing btnNetwork can only be due to the settings, not to a network
    // left out for the language.
    player.In([] { Localizer::SetLanguage(Localizer::LocalizationLanguage::Russian); }); // knows all three
    player.Tap("btnLinkAccount");
    EXPECT_FALSE(player.Find("btnNetwork"));
    player.Tap("btnGameAccount");
    EXPECT_EQ(player.Page(), "GameAccount");
}

} // namespace
