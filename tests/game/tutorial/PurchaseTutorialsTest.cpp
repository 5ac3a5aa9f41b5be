/*
 * Plays the whole game to check that the purchase tutorials lead a newcomer through buying a
 * module, a camouflage and a robot, whatever restarts, popups, locked goods or lack of money come
 * between. A test puts a player into the hangar with a chosen profile, lets a Newcomer follow the
 * guide to a given step, and then reads the running game or the stored profile. The completed
 * flags in that profile decide which tutorial is open at the start. One test is run once for each
 * row of a table of restarts.
 */
#include "app/playtest/Newcomer.h"
#include "engine/content/Content.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/tutorial/purchases/GoToPatternShopTutorial.h"
#include "game/tutorial/purchases/GoToVehicleShopTutorial.h"
#include "game/tutorial/purchases/SelectPatternTutorial.h"
#include "support/WholeGameFixture.h"

namespace {

using namespace engine;
using namespace game;
using playtest::FirstSteps;
using playtest::Newcomer;

class PurchaseTutorials : public WholeGameFixture {
protected:
    // Battles are made to last just 3, so that the steps beyond a battle are soon reached.
    PurchaseTutorials() : WholeGameFixture(R"({"GameData": {"battleDuration": 3}})") {}

    // Completion follows the order of the enumeration: what comes before the current tutorial is
    // done, while the current one and those after it are open. Moving an enumerator therefore
    // changes these profiles.
    static Value::Table CompletedBefore(Tutorials current) {
        Value::Table flags;
        for (const Tutorials each : ValuesOf<Tutorials>()) flags[NameOf(each)] = each < current;
        return flags;
    }
    /// Of level 1, and by default with no more than the money that everybody starts with.
    Player& AddAt(Tutorials current, int silver = 5000, int gold = 50) {
        const Value::Table flags = CompletedBefore(current);
        return AddInHangar(
            {.profile = {{"CompletedTutorials", flags}, {"Experience", 0}, {"Silver", silver}, {"Gold", gold}}});
    }
    // Both are read inside the player's own game, since several players can share one stage.
    static std::pair<int, int> Money(Player& player) {
        return {player.In(ProfileInfo::Silver), player.In(ProfileInfo::Gold)};
    }
};

/// The step at which the game is ended, and that with which it goes on; none when all is done.
using RestartCase = std::pair<FirstSteps, std::optional<FirstSteps>>;

class PurchaseRestart : public PurchaseTutorials, public testing::WithParamInterface<RestartCase> {};

TEST_P(PurchaseRestart, GoesOnWithTheSameMoney) {
    const auto [left, resumed] = GetParam();
    // The player starts with the tutorial to which the step belongs, so that earlier purchases
    // needn't be played. The step buyCamouflage, for example, isn't below toCamouflages but is
    // below toRobots, which gives the tutorial of the same name. This relies on the steps being
    // declared in the order of play.
    Player& player = AddAt(left < FirstSteps::toCamouflages ? Tutorials::vehicleUpgrade
                           : left < FirstSteps::toRobots    ? Tutorials::buyCamouflage
                                                            : Tutorials::buyVehicle);
    Newcomer newcomer(stage, player);
    newcomer.GoOnTo(left);
    stage.RunFor(0.5);
    // Taken before the restart, so that the comparison shows whether a purchase was undone or
    // charged again.
    const auto money = Money(player);

    player.Restart();
    player.AwaitHangar();
    EXPECT_EQ(newcomer.Step(), resumed);
    EXPECT_EQ(Money(player), money);
    // Reaching the step after the resumed one proves that the guide can still be followed, and
    // doesn't merely show the right step. The addition needs steps with consecutive values.
    if (resumed) newcomer.GoOnTo(static_cast<FirstSteps>(static_cast<int>(*resumed) + 1));
}

using enum playtest::FirstSteps;
// A restart before a purchase goes back to the beginning of its tutorial, as from buyModule to
// toArmory. Once the thing is bought, the rest of that tutorial is skipped, so deliverModule goes
// on with toCamouflages. After the robot is bought, nothing is left to resume.
const RestartCase RESTARTS[] = {{toArmory, toArmory},
                                {buyModule, toArmory},
                                {deliverModule, toCamouflages},
                                {leaveArmory, toCamouflages},
                                {toSecondBattle, toCamouflages},
                                {secondBattle, toCamouflages},
                                {toCamouflages, toCamouflages},
                                {buyCamouflage, toCamouflages},
                                {leaveCamouflages, toRobots},
                                {toThirdBattle, toRobots},
                                {thirdBattle, toRobots},
                                {toRobots, toRobots},
                                {selectRobot, toRobots},
                                {buyRobot, toRobots},
                                {leaveRobots, std::nullopt},
                                {toFourthBattle, std::nullopt}};

// The step that is left names the test, so it must not occur in two rows.
INSTANTIATE_TEST_SUITE_P(, PurchaseRestart, testing::ValuesIn(RESTARTS),
                         [](const auto& test) { return std::string(NameOf(test.param.first)); });

TEST_F(PurchaseTutorials, TheStartingMoneyAlonePaysForAllThree) {
    Player& player = AddAt(Tutorials::vehicleUpgrade);
    Newcomer newcomer(stage, player);
    // Each of these steps lies just behind a purchase, so the restart that follows opens the next
    // tutorial with whatever money is left of the 5000 silver and 50 gold.
    for (const FirstSteps bought : {leaveArmory, leaveCamouflages, leaveRobots}) {
        newcomer.GoOnTo(bought);
        player.Restart(); // in place of the battle, which would pay
    }
    player.AwaitHangar();
    EXPECT_EQ(player.In(ProfileInfo::TutorialIndex), 7);
    // Experience began at 0, and the level shows that nothing was earned on the way.
    EXPECT_EQ(player.In(ProfileInfo::Level), 1);
}

TEST_F(PurchaseTutorials, OneWhoWaitsForHisModuleIsLedOnWithoutGold) {
    Player& player = AddAt(Tutorials::vehicleUpgrade);
    Newcomer newcomer(stage, player);
    newcomer.GoOnTo(deliverModule);
    // The player does nothing here but wait. The step must change by itself within the limit of
    // 65, and the untouched 50 gold shows that the delivery wasn't paid for.
    EXPECT_TRUE(stage.RunUntil([&] { return newcomer.Step() == leaveArmory; }, 65));
    EXPECT_EQ(player.In(ProfileInfo::Gold), 50);
}

TEST_F(PurchaseTutorials, TheGuideWaitsForPopupsAndReturnsFromEveryPageOfTheMenu) {
    const Value messages = ReadJson(R"([{"id": 1, "buttons": [{}]}])").value;
    Player& player = AddInHangar(
        {.profile = {{"CompletedTutorials", CompletedBefore(Tutorials::vehicleUpgrade)}, {"Notifications", messages}},
         .withOffers = true});
    Newcomer newcomer(stage, player);
    // The two popups come in this order, the notice before the bonus. Time passes before each
    // check, so that a guide which merely starts late would be noticed.
    for (const char* answer : {"btnNoticeOk", "btnTakeBonus"}) {
        stage.RunFor(1.5);
        EXPECT_FALSE(newcomer.PointedAt()) << player.Page();
        player.Tap(answer);
    }
    for (const char* button : {"btnBank", "btnChat", "btnStatistics", "btnSettings", "btnSales", "btnQuests",
                               "btnWheel", "btnLinkAccount"}) {
        // Waiting for the first step again proves that Escape has led back from the page before,
        // and that the guide has returned with it.
        ASSERT_EQ(newcomer.AwaitStep(), toArmory) << "before " << button;
        player.Tap(button);
        EXPECT_FALSE(newcomer.PointedAt()) << button;
        player.Press(Key::Escape);
    }
    newcomer.GoOnTo(toSecondBattle);
}

TEST_F(PurchaseTutorials, NoArrowPointsAtACamouflageThatIsLocked) {
    Player& player = AddAt(Tutorials::buyCamouflage);
    Newcomer newcomer(stage, player);
    newcomer.GoOnTo(buyCamouflage);
    // The cell is tapped by the name of its scene object, which has to be looked up inside the
    // running game.
    player.Tap(player.In([] { return PatternShop::CellOf(2)->Object().name; }));
    EXPECT_FALSE(newcomer.PointedAt());
    EXPECT_FALSE(player.In([] { return *GoToPatternShopTutorial::CanBuySelectedCamouflage; }));
}

TEST_F(PurchaseTutorials, AStepInTheSceneLeadsBackFromACamouflageThatIsLocked) {
    Player& player = AddAt(Tutorials::buyCamouflage);
    player.In([] { // as if it had stood there when the shop was filled
        // The component has to be there before the event is sent, or it would miss the filling of
        // the shop.
        Content::Instantiate(*Content::Load<SceneObject>("gathmor/tutorials/TutorialHolder"))
            .Add<SelectPatternTutorial>();
        Dispatcher::Send(EventId::PatternShopFilled, EventInfo_SimpleEvent());
    });
    Newcomer newcomer(stage, player);
    newcomer.GoOnTo(buyCamouflage);
    player.Tap(player.In([] { return PatternShop::CellOf(2)->Object().name; }));
    const auto cell = newcomer.PointedAt();
    ASSERT_TRUE(cell);
    // The arrow is followed blindly, by position. That a camouflage which can be bought is
    // selected afterwards shows where it pointed.
    player.TapAt(*cell);
    EXPECT_TRUE(player.In([] { return *GoToPatternShopTutorial::CanBuySelectedCamouflage; }));
}

TEST_F(PurchaseTutorials, NobodyIsInvitedToWhatHeCannotPay) {
    for (const Tutorials tutorial : {Tutorials::buyCamouflage, Tutorials::buyVehicle}) {
        // With 100 silver and no gold the tutorial is open by its flags, so only the lack of money
        // can keep the arrow away.
        Player& player = AddAt(tutorial, 100, 0);
        EXPECT_FALSE(Newcomer(stage, player).PointedAt()) << NameOf(tutorial);
    }
}

TEST_F(PurchaseTutorials, ARobotForGoldIsRecommendedFirstAndABattleEndsTheOffer) {
    Player& player = AddAt(Tutorials::buyVehicle, 5000, 400);
    EXPECT_EQ(player.In([] { return *GoToVehicleShopTutorial::NeededShopVehicleCellId; }), 6);
    player.Tap("btnToBattle");
    player.AwaitBattle();
    // Nothing was bought, so it is entering the battle that has set this flag.
    EXPECT_TRUE(player.StoredProfile()["CompletedTutorials"]["buyVehicle"].AsBool());
}

TEST_F(PurchaseTutorials, TheArrowLeadsToTheRobotThatIsRecommendedAndToItsButton) {
    // The amount of gold can change which robot is recommended, so the whole way is played with
    // each of the three.
    for (const int gold : {50, 150, 400}) {
        SCOPED_TRACE(gold);
        Player& player = AddAt(Tutorials::buyVehicle, 5000, gold);
        Newcomer newcomer(stage, player);
        newcomer.GoOnTo(leaveRobots);
        // The robot owned from the start and the bought one make two.
        EXPECT_EQ(player.In([] { return ProfileInfo::vehicleUpgrades->size(); }), 2u);
        player.Kill();
    }
}

TEST_F(PurchaseTutorials, WhoHasASecondRobotIsNotTaughtToBuyOne) {
    const Value robots = ReadJson(R"({"1": {"tankId": 1}, "3": {"tankId": 3}})").value;
    Player& player = AddInHangar(
        {.profile = {
             {"CompletedTutorials", CompletedBefore(Tutorials::buyVehicle)}, {"Experience", 0}, {"Tanks", robots}}});
    player.TapEach({"btnSettings", "btnSubmit"});
    stage.RunFor(0.5);
    // The profile began with this flag unset and the player bought nothing, so the game itself has
    // closed the tutorial on finding two robots.
    EXPECT_TRUE(player.StoredProfile()["CompletedTutorials"]["buyVehicle"].AsBool());
}

} // namespace
