/*
 * Plays the rewards of the game from hangar to hangar: daily bonus, tasks, level pay, special
 * offers, sales, wheel, achievements and the request for a rating. Time is the stage's, so a test
 * skips to a few seconds before a deadline and lets it pass in the hangar, on an open page or
 * during a battle. Popups come one after another, and the helpers close them in that order to
 * reach the main menu. Results are read from the game's memory and from the profile the server has
 * stored, and the two have to agree.
 */
#include "app/playtest/Pilot.h"
#include "engine/core/DeviceClock.h"
#include "engine/device/Device.h"
#include "engine/math/Rotations.h"
#include "engine/ports/AppLauncher.h"
#include "engine/ports/GameServices.h"
#include "engine/value/Json.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/stats/StatTable.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/BattleServer.h"
#include "game/rewards/DailyBonusInfo.h"
#include "game/rewards/RateThisGame.h"
#include "game/rewards/daily/DailyBonusItem.h"
#include "game/rewards/daily/FortunePage.h"
#include "game/rewards/daily/QuestsPage.h"
#include "game/rewards/offers/HangarSpecialBuyingBox.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "server/GameServer.h"
#include "server/boards/Tournament.h"
#include "server/economy/NewDay.h"
#include "support/LayoutFixture.h"

using namespace engine;
using namespace game;
using server::DAY;
using Fault = server::StagedFault::Kind;

namespace {

// Tests skip by differences to this moment, which lands where they mean to only while the stage's
// clock still stands at its start.
constexpr UnixSecond START(playtest::Stage::START_TIME);

class RewardsTest : public LayoutFixture {
protected:
    // Battles of 8 seconds keep the tests short, and 30 attempts without a pause let one test spin
    // the wheel many times. Each of the two task groups has one task, so the pay is known: 3 gold
    // for playing and 4 for moving, both earned by a single battle of the pilot.
    RewardsTest()
        : LayoutFixture(R"({
        "GameData": {"battleDuration": 8},
        "WheelOfFortune": {"attempts": 30, "pause": 0},
        "DailyTasks": {"groups": [
            [{"action": "Play", "amount": 1, "reward": {"value": 3, "currency": "gold"}}],
            [{"action": "Move", "amount": 2, "reward": {"value": 4, "currency": "gold"}}]]}})") {}

    void AwaitPage(Player& player, const std::string& page) {
        stage.Await(page, [&] { return player.Page() == page; });
    }
    // The time passes while the game is not running, so whatever became due in between is met at
    // the start of the new session and not by a timer in the open hangar.
    void ComeBackAfter(Player& player, std::int64_t seconds) {
        player.Kill();
        stage.Skip(seconds);
        player.Restart();
        player.AwaitHangar();
    }
    // Closes what may lie in front of the daily bonus, in the order in which it appears: first an
    // offer, then the weekly awards. Both may be absent, but the bonus must come, or the wait for
    // it fails. Leaves the player in the main menu.
    void TakeBonus(Player& player) {
        if (player.Page() == "SpecialMarketOffersPage") player.Tap("btnClose");
        stage.RunFor(0.1);
        while (player.Page() == "WeeklyAwards") player.Tap("btnOk"); // alone on the server, he wins the week
        AwaitPage(player, "DailyBonus");
        player.Tap("btnTakeBonus");
        AwaitPage(player, "MainMenu");
    }
    // RunUntil tells whether another page turned up within 2.5 seconds. The player must already be
    // in the main menu, since any other page at the start counts as a disturbance too.
    void ExpectPeace(Player& player) {
        EXPECT_FALSE(stage.RunUntil([&] { return player.Page() != "MainMenu"; }, 2.5)) << player.Page();
    }
    // Plays one battle from the hangar to the screen after it and leaves that screen with
    // `lastTap`. What opens next differs from test to test, so no page is awaited after the tap.
    void Fight(Player& player, const std::string& lastTap = "btnOk") {
        player.beforeFrame = playtest::Pilot();
        player.ChooseBattle("scnb_zgm_factory");
        // The limit of 60 leaves room for loading and for the test that makes battles last 30
        // seconds.
        stage.Await(
            "the end", [&] { return player.Find("btnEnd").has_value(); }, 60);
        // The pilot acts before each frame; he is removed here so that he does not go on steering
        // in the hangar.
        player.beforeFrame = {};
        player.Tap("btnEnd");
        player.AwaitHangar();
        AwaitPage(player, "AfterBattleScreen");
        player.Tap(lastTap);
    }
    void SelectRobot(Player& player, int vehicle) {
        player.In([&] {
            GUIPager::SetActivePage("VehicleShopWindow");
            VehicleShop::Instance()->SelectItem(vehicle);
        });
        stage.RunFor(0.5);
    }
    static int Gold(Player& player) { return player.In(ProfileInfo::Gold); }
    // Asks the stored profile and not the game's memory, so a purchase counts only once the server
    // has it.
    static bool Owns(Player& player, int vehicle) {
        return player.StoredProfile()["Tanks"][std::to_string(vehicle)].IsTable();
    }
};

TEST_F(RewardsTest, EightDaysOfAPlayerWhoComesBack) {
    // The gold kit adds 20 to the 5000 gold a player starts with, hence the 5020 below, before any
    // task or offer has paid.
    Player& player =
        AddInHangar({.profile = {{"GoldKit", Value::Table{{"dailyReward", 20}, {"days", 1}}}}, .withOffers = true});
    const auto ladder = [&] {
        return player.In([] { return std::pair(*ProfileInfo::dailyBonusDay, *ProfileInfo::dailyBonusMissed); });
    };

    // The first day: the popups wait behind the offer, and then for each other.
    stage.RunFor(1.5);
    ASSERT_EQ(player.Page(), "SpecialMarketOffersPage");
    player.Tap("btnClose");
    AwaitPage(player, "LevelUpAward");
    player.Tap("btnTakeAward");
    TakeBonus(player);
    EXPECT_EQ(Gold(player), 5020);
    EXPECT_EQ(player.In(ProfileInfo::Silver), 1'001'000);
    // Offer, award and bonus are done, so nothing may be left in the queue.
    ExpectPeace(player);

    // The badge counts the two configured tasks here and drops to 0 once everything has been
    // taken.
    EXPECT_EQ(player.In([] { return *QuestsPage::CachedBadgeNumber; }), 2);
    Fight(player);
    player.In(GUIPager::ToMainMenu);
    int gold = Gold(player);
    // The first two taps take the 3 and 4 gold of the tasks. The third takes 10 more for having
    // done them all, a sum that the options of this fixture do not set.
    player.TapEach({"btnQuests", "btnTake", "btnTake", "btnTakeAll"});
    EXPECT_EQ(Gold(player), gold + 3 + 4 + 10);
    EXPECT_FALSE(player.Find("btnTakeAll")) << "nothing looks as if it were still to be earned";
    EXPECT_EQ(player.In([] { return *QuestsPage::CachedBadgeNumber; }), 0);

    // A second session of the day leaves him alone; he buys the offer from its notice.
    ComeBackAfter(player, 60);
    ExpectPeace(player);
    gold = Gold(player);
    player.TapEach({"btnOffer", "btnBuyOffer", "btnYes"});
    // The goods arrive some time after the confirmation, so the test waits for the 150 gold and
    // not for a fixed time.
    stage.Await("the goods", [&] { return Gold(player) == gold + 150; });
    player.AwaitHangar();
    stage.RunFor(2);
    EXPECT_FALSE(player.Find("btnOffer"));

    // Each row starts from the one before, and the first from day 1. Coming back after one day
    // climbs one step; after two days the ladder still climbs by one, to day 3, but counts a
    // missed day. That count stays at 1 up to day 6; the next visit begins again at day 1 with 0
    // missed. With the skipped day this makes eight days.
    const struct {
        int daysLater, day, missed;
        bool hasOffer;
    } visits[] = {{1, 2, 0, false}, {2, 3, 1, true}, {1, 4, 1, true},
                  {1, 5, 1, false}, {1, 6, 1, true}, {1, 1, 0, true}};
    for (const auto& [daysLater, day, missed, hasOffer] : visits) {
        ComeBackAfter(player, daysLater * DAY);
        EXPECT_EQ(player.Page() == "SpecialMarketOffersPage", hasOffer) << day;
        TakeBonus(player);
        EXPECT_EQ(ladder(), std::pair(day, missed));
        // The gift of the sixth day is camouflage 3, which robot 1 wears at once. On the visit a
        // day later it is gone again.
        EXPECT_EQ(player.StoredProfile()["Tanks"]["1"]["camouflageId"].AsInt(), day == 6 ? 3 : 0);
    }
    EXPECT_EQ(Gold(player), player.StoredProfile()["Gold"].AsInt());
    ExpectPeace(player);
}

TEST_F(RewardsTest, MidnightInTheHangarBringsOneBonusAndTheDevicesClockNone) {
    // Leaves 15 seconds before the server's midnight. Entering the hangar, taking the first bonus
    // and the 2.5 quiet seconds must all fit into them.
    stage.Skip(server::NextDay(START) - START - 15);
    Player& player = AddInHangar({.withOffers = true});
    TakeBonus(player);
    // Puts only the device's clock five days ahead. If the game trusted it, a new bonus would
    // appear during the quiet time that follows.
    player.In([] { DeviceClock::SetUtc(Date::FromUnix((START + 5 * DAY).seconds)); });
    ExpectPeace(player);
    AwaitPage(player, "DailyBonus");
    stage.RunFor(0.5);
    // The waiting bonus cannot be dismissed with Escape; it has to be taken.
    player.Press(Key::Escape);
    ASSERT_EQ(player.Page(), "DailyBonus");
    TakeBonus(player);
    EXPECT_EQ(player.StoredProfile()["DailyBattleBonus"]["day"].AsInt(), 2);
    ExpectPeace(player);

    player.Tap("btnDailyBonus");
    AwaitPage(player, "DailyBonus");
    std::vector<int> taken;
    for (const DailyBonusItem* day : player.Game().FindAll<DailyBonusItem>()) {
        if (day->takenToday->IsActive()) taken.push_back(day->DayIndex());
    }
    // DayIndex counts from 0, so the second day's item has index 1.
    EXPECT_THAT(taken, testing::ElementsAre(1)) << "whose frame alone looks like a gift that waits";
}

TEST_F(RewardsTest, MidnightBringsTheOpenPageItsNewTasksAndTheMenuTheDoubledExperience) {
    stage.Skip(server::NextDay(START) - START - 15);
    // The next day is set to the coming midnight and no robot has doubled experience yet, so the
    // sign in the menu can only be switched on by the change of day.
    Player& player =
        AddInHangar({.profile = {{"NextDayServerTime", server::NextDay(START)}, {"DoubleExpTanks", Value::List{}}}});
    const SceneObject& doubled = *player.In(HangarController::Instance)->doubleExpWrapper;
    EXPECT_FALSE(doubled.IsActive());
    player.Tap("btnQuests");
    const auto end = [&] {
        return player.In([] { return UnixSecond(Value(*ProfileInfo::questsDict)["expirationTime"]); });
    };
    EXPECT_LE(end(), server::NextDay(START));
    // Twenty seconds carry the open page past midnight, which is at most 15 away. The expiration
    // then has to be exactly one day later, without the page being closed and opened again.
    stage.RunFor(20);
    EXPECT_EQ(player.Page(), QuestsPage::PAGE_NAME);
    EXPECT_EQ(end(), server::NextDay(START) + DAY);
    player.Press(Key::Escape);
    AwaitPage(player, "MainMenu");
    EXPECT_TRUE(doubled.IsActive());
}

TEST_F(RewardsTest, ABattleOverMidnightCountsForTheNewDaysTasks) {
    // Six seconds are left and a battle lasts 8, so it begins on the old day and ends on the new
    // one. The check of the clock below makes sure that midnight really lies behind.
    stage.Skip(server::NextDay(START) - START - 6);
    Player& player = AddInHangar();
    Fight(player);
    player.In(GUIPager::ToMainMenu);
    EXPECT_GT(stage.UnixTime(), server::NextDay(START));
    const int gold = Gold(player);
    player.TapEach({"btnQuests", "btnTake", "btnTake", "btnTakeAll"});
    EXPECT_EQ(Gold(player), gold + 3 + 4 + 10);
}

TEST_F(RewardsTest, AKillBetweenRequestAndReplyLosesNothingAndPaysNothingTwice) {
    Player& player = AddInHangar({.withOffers = true});
    player.Tap("btnClose");
    AwaitPage(player, "DailyBonus");
    // The request reaches the server, but its answer does not reach the game. After the kill the
    // bonus must neither be offered again nor have been lost: 1000 silver on top of the million,
    // once.
    player.losesReplies = true;
    player.Tap("btnTakeBonus");
    player.losesReplies = false;
    ComeBackAfter(player, 10);
    ExpectPeace(player);
    EXPECT_EQ(player.In(ProfileInfo::Silver), 1'001'000);
}

TEST_F(RewardsTest, LevelsArePaidInARowAndAFailedGoldKitWaitsForTheNextHangar) {
    // Level 17 was the last one paid, so 18, 19 and 20 are due, each worth its own number in gold:
    // 57 together. The gold kit of 40 comes before them.
    Player& player = AddInHangar(
        {.profile = {
             {"LastLevelUpAward", 17}, {"Fuel", 1}, {"GoldKitAwardIsObtained", false}, {"GoldKitAwardVal", 40}}});
    AwaitPage(player, "LevelUpAward");
    stage.Server().Misbehave({Fault::ErrorCode, "/player/getNewbieGoldKitReward", 1002});
    // One tap for the gold kit, which the server refuses, and three for each of the three levels.
    // The refusal must not hold up the levels behind it.
    for (int tap = 0; tap < 1 + 3 * 3; ++tap) player.Tap("btnTakeAward");
    ExpectPeace(player);
    EXPECT_EQ(Gold(player), 5000 + 18 + 19 + 20);
    EXPECT_TRUE(player.In(ProfileInfo::IsFullTank));
    ExcuseErrors("getNewbieGoldKitReward");

    // With the fault lifted, the kit is offered again in the next session and brings its 40 gold
    // on top of 5057.
    stage.Server().Misbehave({});
    ComeBackAfter(player, 10);
    AwaitPage(player, "LevelUpAward");
    player.Tap("btnTakeAward");
    EXPECT_EQ(Gold(player), 5057 + 40);
}

TEST_F(RewardsTest, ALostReplyPaysNoLevelThatWasNotShown) {
    Player& player = AddInHangar({.profile = {{"LastLevelUpAward", 17}}});
    AwaitPage(player, "LevelUpAward");
    // The server answers with JSON that breaks off, so it may have paid level 18 while the game
    // cannot read so. The game must not go on to level 19 as if that had been shown.
    stage.Server().Misbehave({Fault::CutJson, "/player/getLevelUpAward"});
    for (int tap = 0; tap < 3; ++tap) player.Tap("btnTakeAward");
    stage.Server().Misbehave({});
    ExcuseErrors("JSON parse error");
    player.Tap("btnOk");
    player.In([] { ProfileInfo::SaveToServer(); }); // brings the first level's pay
    player.Tap("btnTakeAward");
    EXPECT_EQ(Gold(player), 5000 + 18);
    // Three taps each for the levels 19 and 20, which are paid only now that they are on the
    // screen.
    for (int tap = 0; tap < 2 * 3; ++tap) player.Tap("btnTakeAward");
    EXPECT_EQ(Gold(player), 5000 + 18 + 19 + 20);
}

TEST_F(RewardsTest, TheWheelsFiguresDoNotRunOverWhateverTheServerSays) {
    AddInHangar().In([] {
        // INT_MIN is the worst case for the sums made with these figures: one subtraction more
        // leaves the range of int, which is undefined in C++. The results have to stay in range
        // instead: a negative time, the configured 30 attempts, index -1 and day 0.
        ProfileInfo::roulettParams["timeout"] = ProfileInfo::roulettParams["attempts"] = INT_MIN;
        EXPECT_LT(FortunePage::TimeToNextAttempt(), 0);
        EXPECT_EQ(FortunePage::CurAttempt(), 30);
        const Value::Table money{{"currency", "gold"}, {"value", 1}};
        const Value::Table item{{"sector", INT_MIN}, {"day", INT_MIN}, {"type", "money"}, {"money", money}};
        EXPECT_EQ(RoulettItemInfo(item).SectorIndex(), -1);
        EXPECT_EQ(DailyBonusInfo(item).day, 0);
    });
}

TEST_F(RewardsTest, TheWheelComesToRestOnTheServersSectorWithoutAJump) {
    Player& player = AddInHangar();
    player.Tap("btnWheel");
    FortunePage& page = *player.In(FortunePage::Instance);
    page.delayBeforeAward = 0.6f;
    page.maxDeceleration = 720;
    // The reply comes 0.6 seconds late, which gives a moment in which the wheel's angle can be
    // checked before the result is known.
    stage.Server().Misbehave({Fault::Late, "/gamble/wheel/roll", 0, 0.6});
    for (const float speed : {100.0f, 500.0f, 1080.0f}) {
        // Three speeds with four frame lengths make 12 spins, well within the 30 attempts. Frames
        // from 0.013 to 2 seconds show that the resting place does not depend on the frame rate.
        for (const double frame : {0.013, 0.05, 0.25, 2.0}) {
            page.minStartCircularVelocity = page.maxStartCircularVelocity = speed;
            // Turns the wheel to another place before each spin, by 9.1 degrees at speed 100 and
            // frames of 0.013, so that it does not always start from a sector's centre.
            page.RotateRoulett(speed * 7 * static_cast<float>(frame), true);
            player.TapEach({"Spinning/btnOk", "Spinning/btnOk"});
            const float held = page.WheelAngle();
            player.Press(Key::Escape);
            EXPECT_EQ(page.WheelAngle(), held) << "before the reply";
            float atRest = held;
            for (int frames = 0; page.State() != FortunePage::RoulettState::Stop && frames < 2000; ++frames) {
                // Read before the frame, so after the loop this is the last angle at which the
                // wheel was not yet stopped. If the stop itself moved the wheel to its sector, the
                // difference would show here. The bound of 2000 ends the loop should the wheel
                // never stop.
                atRest = page.WheelAngle();
                stage.Frame(frame);
            }
            // Each sector takes 60 degrees and the first lies at 0, so sector 3 is wanted at 120.
            const float wanted =
                static_cast<float>(player.StoredProfile()["WheelOfFortune"]["sector"].AsInt() - 1) * 60;
            // The remainder lies between -180 and 180, so full turns drop out, and 359.95 against
            // a wanted 0 counts as 0.05 off.
            EXPECT_NEAR(std::remainder(atRest - wanted, 360), 0, 0.1) << speed << ", " << frame;
            player.Tap("btnTakeRoulettAward");
        }
    }
}

TEST_F(RewardsTest, AchievementsAreWithdrawnAddedAndReportedOnce) {
    // Gamer is rightly held already. The other three have to go: the statistics know no more than
    // 2 kills in a row, one name is foreign, and level 21 was never reached.
    const Value::Table saved{{"Killer", true}, {"Gamer", true}, {"OfAnotherGame", true}, {"ReachedLevel21", false}};
    Player& player =
        AddInHangar({.profile = {{"Achievements", saved},
                                 {"OverallBattleStatisticsJson", R"({"BattlesCount": 100, "MaxKillsInARow": 2})"}},
                     .prepare = [] { Ports::SetScript(GameServices::PORT, "SignIn", {.result = true}); }});
    stage.RunFor(1);
    const Value stored = player.StoredProfile()["Achievements"];
    for (const char* name : {"Annihilator", "Newbie", "Experienced", "Gamer", "ReachedLevel2", "ReachedLevel20"})
        EXPECT_TRUE(stored[name].AsBool()) << name;
    // Annihilator, Newbie, Experienced and Gamer make 4, the levels 2 to 20 another 19, which
    // leaves no place for the withdrawn ones. Gamer was saved before and is not reported again,
    // hence 3 + 19 reports.
    EXPECT_EQ(stored.Size(), 4 + 19);
    const auto calls = player.In([] { return Ports::Calls(GameServices::PORT); });
    EXPECT_EQ(std::ranges::count(calls, "ReportProgress", &Ports::Call::operation), 3 + 19);
}

TEST_F(RewardsTest, ASaleThatEndsClosesOnlyItsOwnPage) {
    stage.Skip(server::EndOfWeek(START) - START - 12);
    // Moves the players' next day half a day past the end of the sale, so that no daily popup gets
    // in the way when the week ends.
    const Value::Table noNewDay{{"NextDayServerTime", server::EndOfWeek(START) + DAY / 2}};
    Player& looking = AddInHangar({.profile = noNewDay});
    Player& elsewhere = AddInHangar({.profile = noNewDay});
    looking.Tap("btnSales");
    // This player goes on from the sales page to robot 4 in the shop, which leaves the sales page
    // behind him on the way back.
    elsewhere.TapEach({"btnSales", "SaleVehicle"});
    ASSERT_EQ(looking.Page(), "SpecialOffersPage");
    AwaitPage(looking, "MainMenu");
    stage.RunFor(1.5);
    EXPECT_FALSE(looking.Find("btnSales"));
    EXPECT_EQ(elsewhere.Page(), "VehicleShopWindow");
    EXPECT_EQ(elsewhere.In([] { return VehicleShop::Instance()->SelectedItemData()->Id(); }), 4);
    elsewhere.Tap("btnBack");
    EXPECT_EQ(elsewhere.Page(), "MainMenu") << "the way back leads past the page that is gone";
}

TEST_F(RewardsTest, AnOfferThatRunsOutTakesItsPageAndNoticeAlong) {
    Player& player = AddInHangar({.withOffers = true});
    TakeBonus(player);
    // The offer lasts two days from the first hangar on, so less than 15 seconds of it are left
    // when he returns. The page has to close by itself and let the daily bonus behind it come
    // forward.
    ComeBackAfter(player, 2 * DAY - 15);
    ASSERT_EQ(player.Page(), "SpecialMarketOffersPage");
    stage.Await("its end", [&] { return player.Page() != "SpecialMarketOffersPage"; });
    TakeBonus(player);
    EXPECT_FALSE(player.Find("btnOffer"));
}

TEST_F(RewardsTest, AnOfferThatComesAtMidnightIsShownByTheNextHangar) {
    stage.Skip(server::NextDay(START) - START - 15);
    // The next offer is due exactly at midnight, while the player is in the hangar. It has to wait
    // there: neither a popup nor the shop's box may show it before a battle leads into a new
    // hangar.
    const Value::Table last{{"count", 6}, {"nextAt", server::NextDay(START)}};
    Player& player = AddInHangar({.profile = {{"LastSpecialOffer", last}}, .withOffers = true});
    TakeBonus(player);
    AwaitPage(player, "DailyBonus");
    stage.RunFor(0.5);
    TakeBonus(player);
    SelectRobot(player, 21);
    EXPECT_FALSE(player.Game().FindAll<HangarSpecialBuyingBox>().at(0)->special->IsActive()) << "it leads nowhere yet";
    player.In(GUIPager::ToMainMenu);
    Fight(player);
    EXPECT_EQ(player.Page(), "SpecialMarketOffersPage");
    player.Tap("btnClose");
    EXPECT_TRUE(player.Find("btnOffer"));
}

TEST_F(RewardsTest, AnOfferThatRanOutDuringABattleIsGoneAfterIt) {
    Player& player = AddInHangar({.profile = {{"LastSpecialOffer", Value::Table{{"count", 2}}}}});
    // At most 6 seconds remain, fewer than a battle takes, so the offer is still there before the
    // fight and has ended after it.
    ComeBackAfter(player, 2 * DAY - 6);
    player.Tap("btnClose");
    ASSERT_TRUE(player.Find("btnOffer"));
    Fight(player);
    stage.RunFor(0.5);
    EXPECT_NE(player.Page(), "SpecialMarketOffersPage");
    player.In(GUIPager::ToMainMenu);
    EXPECT_FALSE(player.Find("btnOffer"));
}

TEST_F(RewardsTest, TheShopsBoxReturnsToTheUsualPriceWhenTheOfferEnds) {
    // With a count of 1 the running offer is the one for robot 21, whose box in the shop therefore
    // shows the special price at first.
    Player& player = AddInHangar({.profile = {{"LastSpecialOffer", Value::Table{{"count", 1}}}}});
    ComeBackAfter(player, 2 * DAY - 6);
    player.Tap("btnClose");
    SelectRobot(player, 21);
    const HangarSpecialBuyingBox& box = *player.Game().FindAll<HangarSpecialBuyingBox>().at(0);
    ASSERT_TRUE(box.special->IsActive());
    // The end is at most 6 seconds away; 8 leave a little room. The shop stays open meanwhile, so
    // the box has to change without being selected anew.
    stage.Await(
        "the usual price", [&] { return box.default_->IsActive(); }, 8);
}

TEST_F(RewardsTest, TheShopSellsTheSelectedRobotForRealMoneyOrLeadsToItsOffer) {
    Player& player = AddInHangar({.profile = {{"LastSpecialOffer", Value::Table{{"count", 1}}}}});
    player.Tap("btnClose");
    const auto buy = [&](int vehicle) {
        SelectRobot(player, vehicle);
        player.Tap("BuyForReal/btnBuy");
        // Robot 22 is sold in the shop itself and asks for a confirmation there. For robot 21 the
        // same button leads to the offer's page, where buying and confirming follow separately.
        if (player.Page() == "VehicleShopWindow") player.Tap("btnYes");
    };
    buy(22);
    stage.Await("the robot", [&] { return Owns(player, 22); });
    stage.RunFor(1);
    buy(21);
    player.TapEach({"btnBuyOffer", "btnYes"});
    stage.Await("the offered robot", [&] { return Owns(player, 21); });
    AwaitPage(player, "MainMenu");
}

TEST_F(RewardsTest, TheVipOfferIsSoldOnThePageAfterABattle) {
    Player& player = AddInHangar({.profile = {{"LastSpecialOffer", Value::Table{{"count", 2}}}}});
    player.Tap("btnClose");
    // Buys from the screen after the battle instead of leaving it with OK.
    Fight(player, "Offer/btnBuy");
    player.Tap("btnYes");
    stage.Await("the days of VIP",
                [&] { return UnixSecond(player.StoredProfile()["VipExpiration"]) >= START + 14 * DAY; });
}

TEST_F(RewardsTest, BattlesThatWereMadeLongerCountForAGameThatRunsSinceBefore) {
    Player& player = AddInHangar();
    // The game was started while battles took 8 seconds. If it kept that figure, it would end its
    // battle too early for the server, and the end would not count as a proper one.
    stage.serverOptions.EditTable()["GameData"] = Value::Table{{"battleDuration", 30}};
    stage.RestartServer();
    const double start = stage.Seconds();
    Fight(player);
    EXPECT_GT(stage.Seconds() - start, 30);
    EXPECT_TRUE(player.In([] { return BattleServer::Instance().result.isProperBattleEnd; }));
}

TEST_F(RewardsTest, WhatLeadsNowhereIsNotOffered) {
    // No promoted game is configured and no sign-in is scripted, unlike in the tests for those, so
    // the buttons for them have to be absent.
    Player& player = AddInHangar();
    for (const char* offer : {"GameOfferButton", "btnMoreGames"}) EXPECT_FALSE(player.Find(offer)) << offer;
    player.In([] { HangarController::Instance()->ShowCommonStat(); });
    EXPECT_EQ(player.Page(), "Statistics");
    for (const char* offer : {"btnAchievements", "btnRating"}) EXPECT_FALSE(player.Find(offer)) << offer;
}

class PromotedGameTest : public RewardsTest {
protected:
    PromotedGameTest() {
        // Replaces all options of the base class, its short battles included. The server reads
        // them at its start, so it is restarted before any player joins.
        stage.serverOptions = ReadJson(R"({"BrimvaleOffer": {"games": {"polvrek": {"enabled": true}}}})").value;
        stage.RestartServer();
    }
};

TEST_F(PromotedGameTest, ItIsPaidWhenItAppearsAndStartedFromThen) {
    Player& player = AddInHangar();
    const Device& device = player.Game().Use<Device>();
    const auto showGames = [&] { player.In([] { GUIPager::SetActivePage("MoreGames"); }); };
    showGames();
    // The game is not installed yet, so both ways open an address: the entry on the page the one
    // in the market, the button in the menu the web page.
    player.TapEach({"Polvrek", "btnBack", "GameOfferButton"});
    EXPECT_THAT(device.openedUrls,
                testing::ElementsAre("market://details?id=com.example.polvrek", "https://example.com/polvrek"));
    // The package turns up while the game is running. That alone must bring the 20 gold and remove
    // the button; from then on a tap launches the app.
    player.In([] { Device::Facts().installedPackages = {"com.example.polvrek", "com.android.vending"}; });
    stage.Await("the reward", [&] { return Gold(player) == 5020; });
    EXPECT_FALSE(player.Find("GameOfferButton"));
    showGames();
    player.TapEach({"Polvrek", "Lumisk"});
    EXPECT_THAT(device.launchedPackages, testing::ElementsAre("com.example.polvrek", "com.android.vending"));
    EXPECT_FALSE(player.Find("Gathmor"));
}

TEST_F(RewardsTest, AWinnerIsAskedToRateTheGameAndPaidForIt) {
    Player& player = AddInHangar({.profile = {{"LaunchesCount", 9}}});
    player.In([] { *ProfileInfo::MarketURL = "https://example.com/gathmor"; }); // as shipped, it has no page there
    Fight(player);
    // Calls the check that belongs to entering the hangar directly, which saves a battle for every
    // case below.
    const auto enterHangar = [&] {
        player.In([&] { player.Game().FindAll<RateThisGame>().at(0)->CheckForRateThisGamePopup(); });
        stage.RunFor(1);
    };
    // Sets up a first place by hand. The mode matters: in a deathmatch the rank alone makes a
    // winner, in a team battle the team must have won as well.
    const auto rankFirstIn = [&](GameMode mode) {
        player.In([&] {
            GUIPager::ToMainMenu();
            GameFacts::SetMode(mode);
            *StatTable::MyVehicleRank = 1;
        });
        enterHangar();
    };
    // The pilot's battle may end either way, so the losing team is tested only when the score
    // really has the player's side behind or level.
    if (player.In([] { return ScoreCounter::FriendTeamScore() <= ScoreCounter::EnemyTeamScore(); })) {
        rankFirstIn(GameMode::Team);
        EXPECT_NE(player.Page(), "RateThisGame") << "the best of a losing team";
    }
    const auto refusals = [&] { return player.StoredProfile()["RatingRefusals"].AsInt(); };
    for (const int before : {0, 1}) {
        rankFirstIn(GameMode::Deathmatch);
        AwaitPage(player, "RateThisGame");
        // Leaving by Escape and leaving for another page both count as a refusal. The same win
        // must not lead to a second question, which the repeated check below verifies.
        before == 0 ? player.Press(Key::Escape) : player.Tap("btnBank");
        EXPECT_EQ(refusals(), before + 1);
        player.In(GUIPager::ToMainMenu);
        enterHangar();
        EXPECT_EQ(player.Page(), "MainMenu") << "asked twice for one win";
    }
    rankFirstIn(GameMode::Deathmatch);
    AwaitPage(player, "RateThisGame");
    const int silver = player.In(ProfileInfo::Silver);
    player.Tap("btnRate");
    EXPECT_EQ(player.In(ProfileInfo::Silver), silver + 5000);
    EXPECT_EQ(refusals(), 2);
}

TEST_F(RewardsTest, ThePagesFitInEveryLanguage) {
    Player& player = AddInHangar({.profile = {{"LastSpecialOffer", Value::Table{{"count", 6}}}}, .withOffers = true});
    TakeBonus(player);
    // Makes one level unpaid again, so that the page for level awards has something to show.
    player.In([] { --*ProfileInfo::lastLevelUpAward; });
    for (const std::string page : {"MainMenu", "Quests", "DailyBonus", "FortunePage", "LevelUpAward", "RateThisGame",
                                   "SpecialMarketOffersPage", "SpecialOffersPage", "FreeVehicleDetails", "MoreGames"}) {
        CheckEverywhere(player, page, [&] {
            GUIPager::ToMainMenu();
            // The name must exist among the pager's pages, since the result is used without a
            // check. Pages that can queue are opened through their entry, the others by name.
            GUIPager::Page& entry = *std::ranges::find(GUIPager::Instance()->pages, page, &GUIPager::Page::name);
            entry.queueablePage ? GUIPager::SetActivePage(GUIPager::QueueablePage{&entry, {}})
                                : GUIPager::SetActivePage(page);
        });
    }
}

} // namespace
