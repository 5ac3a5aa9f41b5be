/*
 * Follows a new player through the guide of his first day, from the agreement to the fourth
 * battle, and disturbs it with restarts, a lost save, a change of day and idle time. The newcomer
 * does what the guide asks, so GoOnTo gets to a step only while the guide keeps leading there. The
 * tests then compare the current step, the button under the arrow and the profile stored on the
 * server. The full walk runs both at a desk and by touch; the disturbances use the fixture's
 * default device.
 */
#include "FirstDayFixture.h"
#include "engine/ports/FacebookSdk.h"
#include "engine/rooms/Rooms.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/stats/StatTable.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "server/GameServer.h"

namespace {

using namespace engine;
using namespace game;

class FirstDayOnDevice : public FirstDayFixture, public testing::WithParamInterface<bool> {
protected:
    FirstDayOnDevice() : FirstDayFixture({.isAtDesk = GetParam(), .screenHeight = GetParam() ? 720 : 960}) {}

    /// In pixels, from the button's middle.
    float ArrowsMiss(const std::string& button) {
        // Both positions are optional, and value() throws when nothing is pointed at or the button
        // can't be found. A missing arrow therefore fails the test instead of giving a distance.
        return glm::distance(newcomer.PointedAt().value(), player.Find(button).value());
    }
};

TEST_P(FirstDayOnDevice, LeadsThroughEachStepToTheSecondRobotWithoutAKill) {
    newcomer.GoOnTo(agreement);
    // Noted before the first lesson, as the measure for the whole walk: the training must leave it
    // unchanged, and the gold at the end is reckoned from it.
    const auto money = StoredMoney();
    for (const auto step : {greetings, move, turret, pickUpBonus, fire, killEnemies}) newcomer.GoOnTo(step);
    EXPECT_TRUE(player.In(Rooms::IsOffline));
    newcomer.GoOnTo(result);
    // The newcomer has killed nobody, so the table names neither a victory nor a defeat.
    EXPECT_EQ(player.In([] { return StatTable::Instance()->lblOutcome->text; }), "The battle is over");
    for (const auto step : {reward, enterName, goToBattle}) newcomer.GoOnTo(step);
    EXPECT_LT(ArrowsMiss("btnToBattle"), 1);
    EXPECT_EQ(player.In(ProfileInfo::PlayerName), playtest::Newcomer::NAME);
    EXPECT_EQ(std::pair(player.In(ProfileInfo::Silver), player.In(ProfileInfo::Gold)), money);

    newcomer.GoOnTo(firstBattle);
    EXPECT_FALSE(player.In(Rooms::IsOffline));
    // The four digits for the training, the reward, the name and the way to battle are set; those
    // for the three purchases are still open.
    EXPECT_EQ(StoredTutorials(), "1111000");
    EXPECT_EQ(StoredMoney(), money);

    // The steps stand in the order in which the guide takes them, since GoOnTo only leads forward.
    // The same button may serve several steps, as "btnBuy" does for the module, the camouflage and
    // the robot.
    const std::pair<playtest::FirstSteps, const char*> arrows[] = {{toArmory, "btnArmory"},
                                                                   {buyModule, "btnBuy"},
                                                                   {deliverModule, "btnDeliver"},
                                                                   {leaveArmory, "btnBack"},
                                                                   {toSecondBattle, "btnToBattle"},
                                                                   {toCamouflages, "btnPattern"},
                                                                   {buyCamouflage, "btnBuy"},
                                                                   {leaveCamouflages, "btnBack"},
                                                                   {toThirdBattle, "btnToBattle"},
                                                                   {toRobots, "btnShopWindow"},
                                                                   {selectRobot, ""},
                                                                   {buyRobot, "btnBuy"},
                                                                   {leaveRobots, "btnBack"},
                                                                   {toFourthBattle, "btnToBattle"}};
    for (const auto& [step, button] : arrows) {
        newcomer.GoOnTo(step);
        // The cell of the second robot gets its name in the running shop, so it is looked up when
        // its step is reached and can't stand in the table.
        const std::string name =
            step == selectRobot ? player.In([] { return VehicleShop::CellOf(2)->Object().name; }) : button;
        EXPECT_LT(ArrowsMiss(name), 1) << NameOf(step);
        if (name == "btnToBattle") EXPECT_FALSE(player.Game().Find("SlotBar")) << "the arrow stands there";
    }
    newcomer.GoOnTo(fourthBattle);
    EXPECT_EQ(StoredTutorials(), "1111111");
    EXPECT_EQ(player.StoredProfile()["CurrentTank"].AsInt(), 2);
    // With 10 gold at the start, the delivery leaves 9 and the new level brings it to 11. The
    // silver is left out, as only the second half of the pair is compared.
    EXPECT_EQ(StoredMoney().second, money.second - 1 + 2) << "only the delivery costs gold; level 2 brings some";
}

INSTANTIATE_TEST_SUITE_P(, FirstDayOnDevice, testing::Bool(),
                         [](const auto& test) { return test.param ? "Desk" : "Touch"; });

class FirstDay : public FirstDayFixture {};

TEST_F(FirstDay, GoesOnAfterARestartAtEachStep) {
    newcomer.GoOnTo(agreement);
    const auto money = StoredMoney();
    // The lessons are one battle, which begins anew.
    const std::pair<playtest::FirstSteps, playtest::FirstSteps> cases[] = {
        {agreement, agreement}, {greetings, greetings}, {turret, greetings},    {killEnemies, greetings},
        {result, reward},       {reward, reward},       {enterName, enterName}, {goToBattle, goToBattle}};
    // The cases build on one another: each begins where the restart of the one before has led, so
    // their order must follow the guide.
    for (const auto& [left, resumed] : cases) {
        newcomer.GoOnTo(left);
        stage.RunFor(1);
        // The index is taken before the window closes and compared after one more frame, because
        // objects that are being shut down could otherwise report their lesson as finished.
        const int done = player.In(ProfileInfo::TutorialIndex);
        player.Game().Quit();
        player.Game().Frame(); // the one in which the window was closed goes on
        EXPECT_EQ(player.In(ProfileInfo::TutorialIndex), done) << "closing the window ends no lesson";
        player.Restart();
        ASSERT_EQ(NameOf(newcomer.AwaitStep()), NameOf(resumed)) << "left at " << NameOf(left);
        EXPECT_EQ(StoredMoney(), money) << "left at " << NameOf(left);
    }
    newcomer.GoOnTo(firstBattle);
    player.Restart();
    // The first battle counts as done once it has been entered, so the guide goes on with the
    // armory instead of sending him there again.
    EXPECT_EQ(newcomer.AwaitStep(), toArmory);
    EXPECT_EQ(StoredTutorials(), "1111000");
}

TEST_F(FirstDay, GoesOnBehindTheBonusOfTheNextDay) {
    newcomer.GoOnTo(toArmory);
    // The game is ended before the day passes, so the new day is met by a fresh start and not by a
    // running game.
    player.Kill();
    stage.Skip(24 * 60 * 60);
    player.Restart();
    player.AwaitHangar();
    stage.RunFor(3);
    ASSERT_EQ(player.Page(), "DailyBonus");
    // The page of the bonus lies over the hangar, and the arrow must not point at something behind
    // it. It comes back once the bonus is taken.
    EXPECT_FALSE(newcomer.PointedAt());
    player.Tap("btnTakeBonus");
    newcomer.GoOnTo(secondBattle);
}

TEST_F(FirstDay, GoesOnOverMidnightBeforeTheFirstBattle) {
    newcomer.GoOnTo(enterName);
    // Here the game keeps running and gets the whole day as a single frame, unlike the test above,
    // where it is started anew.
    stage.Frame(24 * 60 * 60); // the device sleeps
    newcomer.GoOnTo(firstBattle);
}

TEST_F(FirstDay, NeitherTheBackKeyNorTheTopBarLosesTheGuide) {
    for (const auto step : {agreement, reward, enterName}) {
        newcomer.GoOnTo(step);
        player.Press(Key::Escape);
        // The taps go to the places of the buttons, whether or not the guide lets them through. A
        // tap that opened a page or a message would show in the two checks below.
        for (const char* button : {"btnFuel", "btnVipShop", "btnBank"}) player.TapAt(player.Find(button).value());
        EXPECT_EQ(newcomer.Step(), step);
        EXPECT_EQ(player.Message(), "");
    }
}

TEST_F(FirstDay, GoesOnWhereASaveIsLostAfterTheLessons) {
    newcomer.GoOnTo(killEnemies);
    // Requests to save the profile fail from here on, so the end of the lessons can't reach the
    // server while the newcomer goes on to the reward.
    stage.Server().Misbehave({server::StagedFault::Kind::BadGateway, "/player/save"});
    newcomer.GoOnTo(reward);
    stage.Server().Misbehave({});
    // Leaves time for a later attempt to save, after the fault has been lifted. The digit of the
    // training must then arrive without another step by the player.
    stage.RunFor(11);
    EXPECT_EQ(StoredTutorials(), "1000000");
    newcomer.GoOnTo(firstBattle);
    EXPECT_EQ(StoredTutorials(), "1111000");
}

TEST_F(FirstDay, OneWhoIsAwayFindsHisLessonAgain) {
    newcomer.GoOnTo(move);
    // Three idle seconds are well over a limit of one, yet the lesson must not be ended for lack
    // of activity.
    player.In([] { *GameData::maxInactivityTime = 1; });
    stage.RunFor(3);
    EXPECT_EQ(newcomer.Step(), move);
}

class FirstDayByLink : public FirstDayFixture {
protected:
    // The answer to the request for a link is set in prepare, so it is already waiting when the
    // game first asks. The link names the garage, but a new player has to see the agreement first.
    FirstDayByLink()
        : FirstDayFixture({.prepare = [] {
              Ports::SetScript(FacebookSdk::PORT, "GetAppLink", {.result = Value("gathmor://garage")});
          }}) {}
};

TEST_F(FirstDayByLink, BeginsWithTheAgreementAllTheSame) {
    EXPECT_EQ(newcomer.AwaitStep(), agreement);
    newcomer.GoOnTo(greetings);
}

} // namespace
