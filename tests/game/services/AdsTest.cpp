/*
 * Drives the adverts with a scripted network and checks what the game does around them. A script
 * set before the start decides how the network answers; the game must then go on once per request,
 * whether the advert is closed, fails or says nothing. The video tests follow the reward from the
 * moment a video is ready up to the requests sent to the server.
 */
#include "engine/http/Web.h"
#include "engine/ports/AdNetwork.h"
#include "game/services/ads/RewardedVideoController.h"
#include "game/services/ads/ThirdPartyAdsManager.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

const PortScript CACHES{.result = Value::List{"Cached"}};

class AdsTest : public WholeGameFixture {
protected:
    AdsTest()
        : WholeGameFixture(R"({"AdsServices": {"ChartBoost": {"onQuit": 1, "afterBattle": false}},
                               "GameData": {"battleDuration": 8}})") {}

    /// Asks for an advert; `closings` counts how often the game may go on.
    void Show(Player& player, AdsShowingMode place = AdsShowingMode::OnQuit) {
        // The callback is bound to the manager's instance and counts each time the game is allowed
        // to go on. By default the place is the one for which a service is configured.
        player.In(
            [&] { ThirdPartyAdsManager::Show(place, With(ThirdPartyAdsManager::Instance(), [this] { ++closings; })); });
    }

    int closings = 0;
};

TEST_F(AdsTest, TheGameGoesOnExactlyOnceWhateverTheNetworkDoes) {
    struct Case {
        const char* name;
        PortScript show;
        double seconds;
    };
    // `seconds` is the wait until the game goes on. A network that never answers, or does so after
    // 12 seconds, is given up after 10.
    const Case cases[] = {
        {"dismissed", {}, 0},
        {"clicked, dismissed, and all twice",
         {.times = 2, .result = Value::List{"AboutToDisplay", "Clicked", "Dismissed"}},
         0},
        {"failed", {.error = "NoAdFound"}, 0},
        {"silent", {.times = 0}, 10},
        {"too late", {.delay = 12}, 10},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        Player& player = AddInHangar({.prepare = [&] {
            Ports::SetScript(AdNetwork::PORT, "CacheInterstitial", CACHES);
            Ports::SetScript(AdNetwork::PORT, "ShowInterstitial", each.show);
        }});
        closings = 0;
        const double start = stage.Seconds();
        Show(player);
        stage.Await("the closing", [&] { return closings > 0; });
        EXPECT_NEAR(stage.Seconds() - start, each.seconds, 0.1);
        // Long enough for the answer that is 12 seconds late to arrive after the game has already
        // gone on; it must not count a second time.
        stage.RunFor(13);
        EXPECT_EQ(closings, 1);
        EXPECT_FALSE(player.In(ThirdPartyAdsManager::IsShowing));
        player.Kill();
    }
    EXPECT_EQ(ExcuseErrors("NoAdFound"), 1u);
}

TEST_F(AdsTest, AnOldTimerLeavesTheNextShowingAloneAndEveryCallerGoesOn) {
    Player& player = AddInHangar({.prepare = [] { Ports::SetScript(AdNetwork::PORT, "CacheInterstitial", CACHES); }});
    Show(player, AdsShowingMode::AfterBattle);
    EXPECT_EQ(closings, 1) << "no service for this place";
    Show(player);
    stage.RunFor(6);
    EXPECT_EQ(closings, 2);

    // The timer of the showing above would fire 4 seconds into this wait. After 9 seconds the
    // count must still be 2; after 11 the new timer has run out, and both callers go on.
    Show(player); // nothing is cached any more
    Show(player);
    stage.RunFor(9);
    EXPECT_EQ(closings, 2);
    stage.RunFor(2);
    EXPECT_EQ(closings, 4);
}

TEST_F(AdsTest, AVideoThatIsReadyOnlyAfterTheStartIsReportedToo) {
    Player& player = AddInHangar({.prepare = [] {
        Ports::SetScript(AdNetwork::PORT, "CacheRewardedVideo", {.delay = 8, .result = CACHES.result});
    }});
    EXPECT_FALSE(player.In(RewardedVideoController::ServiceHasAds));
    stage.Await("the video", [&] { return player.In(RewardedVideoController::ServiceHasAds); });
    player.In([] {
        // Drops the requests made since the start, so that only those caused by the button are
        // compared.
        Web::Script().requests.clear();
        RewardedVideoController::Instance()->BtnAfterBattleScreenOnClick();
    });
    stage.RunFor(0.2);
    std::vector<std::string> sent;
    for (const WebRequest& request : player.In([] { return Web::Script().requests; }))
        sent.push_back(request.Path() + " " + *Form::Read(request.body).Find("screen"));
    // The server refuses the finished video, as no battle was fought, and the game then reports it
    // as canceled.
    EXPECT_THAT(sent, testing::ElementsAre("/ads/watching/finished afterBattle", "/ads/watching/canceled afterBattle"));
    EXPECT_EQ(ExcuseErrors("/ads/watching/finished failed"), 1u) << "there was no battle whose reward could be doubled";
}

TEST_F(AdsTest, AfterABattleAReadyVideoIsOfferedUntilTheServerHasPaidForIt) {
    Player& player = AddInBattle({.prepare = [] { Ports::SetScript(AdNetwork::PORT, "CacheRewardedVideo", CACHES); }});
    stage.Await("the final scoreboard", [&] { return player.Find("btnEnd").has_value(); });
    player.Tap("btnEnd");
    player.AwaitHangar();
    player.Tap("btnDoubleReward");
    stage.Await("the server's word", [&] { return !player.Find("btnDoubleReward"); });
    EXPECT_EQ(player.Page(), "AfterBattleScreen");
}

} // namespace
