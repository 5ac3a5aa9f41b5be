/*
 * Follows HangarController from its start-up through refuelling and navigation to the departure
 * for battle. The fixture builds a small hangar, and most tests then change GameData or
 * ProfileInfo, call the controller or click a button, and compare the outcome. Listen chooses the
 * events to record and Heard hands over those recorded since it was last called, so each check
 * sees only the newest ones. Data that the start-up reads has to be set before the hangar is
 * opened.
 */
#include "engine/device/Screen.h"
#include "engine/storage/Prefs.h"
#include "engine/ui2d/Ui2dItem.h"
#include "game/battle/flow/GameManager.h"
#include "game/boot/Loading.h"
#include "game/data/profile/SessionsCounter.h"
#include "game/data/profile/UserVehicle.h"
#include "game/hangar/GoToBattleClickCounter.h"
#include "game/hangar/HangarFixture.h"
#include "game/ui/MessageBox.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

class HangarControllerTest : public HangarFixture {};

} // namespace

TEST_F(HangarControllerTest, StartsInOrder) {
    Listen({EventId::AfterLocalizationLoad, EventId::PageChanged, EventId::AfterHangarInit,
            EventId::OnReadyToStartWindowsQueue});
    // Entered without the wait of OpenHangar, so that the steps of the start can be seen one after
    // another.
    HangarController& hangar = EnterHangar();
    app.Frame();
    EXPECT_THAT(Heard(), ElementsAre("AfterLocalizationLoad"));
    app.RunFor(0.2);
    EXPECT_THAT(Heard(), ElementsAre("PageChanged", "AfterHangarInit")) << "the main menu comes first";
    EXPECT_TRUE(hangar.IsInitialized);
    app.RunFor(0.5);
    EXPECT_THAT(Heard(), ElementsAre("OnReadyToStartWindowsQueue")) << "popups come when the splash screen is gone";
    EXPECT_EQ(GameData::Mode(), GameData::GameMode::Team);
    EXPECT_EQ(Screen::Current().sleepTimeout, Screen::NEVER_SLEEPS);
    EXPECT_EQ(SaveCount(), 0) << "start-up has just saved";

    LeaveHangar();
    EXPECT_FALSE(HangarController::FirstEnter());
    // Leaving records the time of the visit, from which the next start works out the fuel gained
    // meanwhile.
    EXPECT_NEAR(*ProfileInfo::lastVisit - GameData::CurrentTimeStamp(), 0, 1);
    // Throws away what was recorded during the leave, so the next check holds only the second
    // start.
    Heard();
    OpenHangar();
    // On a return AfterHangarInit comes before PageChanged, the reverse of the first start, and
    // this time the start sends a save.
    EXPECT_THAT(Heard(),
                ElementsAre("AfterLocalizationLoad", "AfterHangarInit", "PageChanged", "OnReadyToStartWindowsQueue"));
    EXPECT_EQ(SaveCount(), 1);
}

TEST_F(HangarControllerTest, StartsOnlyWithTheServersData) {
    *GameData::ServerDataReceived = false;
    EnterHangar();
    app.RunFor(1);
    EXPECT_FALSE(HangarController::HasInstance());
    // The test app has no such scene, so the complaint in the log proves that the loading scene
    // was asked for.
    EXPECT_TRUE(app.log.Has("There is no scene \"LoadingScene\"")) << "asked for again";
    EXPECT_FALSE(app.log.Has("RealStart"));
}

TEST_F(HangarControllerTest, ForcedUpdateEndsTheStart) {
    *ProfileInfo::ImportantUpdate = true;
    Listen({EventId::GameUpdateRequired, EventId::AfterHangarInit});
    OpenHangar();
    app.RunFor(2);
    // AfterHangarInit is listened for as well, and its absence shows that the start went no
    // further.
    EXPECT_THAT(Heard(), ElementsAre("GameUpdateRequired"));
}

TEST_F(HangarControllerTest, LeftDuringItsStart) {
    EnterHangar();
    // Long enough to be inside the start and too short to finish it. The rest of the start must
    // then notice that the instance is gone and stop.
    app.RunFor(0.2);
    LeaveHangar();
    app.RunFor(1);
    EXPECT_TRUE(app.log.Has("1.HangarController.Instance is null!!! exit RealStart()"));
}

TEST_F(HangarControllerTest, RefuelsByTime) {
    HangarController& hangar = OpenHangar();
    ProfileInfo::SetMaxFuel(10);
    // The refuelling time is the number of seconds for one unit: 150 s at 100 turn 4 into 5.5. A
    // huge interval stops at the maximum of 10. A zero, negative or NaN interval changes nothing,
    // and neither does a refuelling time of zero, by which nothing may be divided.
    const std::tuple<int, double, double> cases[] = {
        // refuelling time, interval, fuel afterwards
        {100, 150, 5.5}, {100, 0, 4}, {100, -300, 4}, {0, 0, 4}, {0, 50, 4}, {100, 1e9, 10}, {100, NAN, 4}};
    for (const auto& [refuellingTime, interval, expected] : cases) {
        *GameData::refuellingTime = refuellingTime;
        ProfileInfo::SetFuel(4);
        hangar.RefuelByTime(interval);
        EXPECT_DOUBLE_EQ(ProfileInfo::Fuel(), expected) << interval << " s at " << refuellingTime;
    }
    *GameData::refuellingTime = 10;
    ProfileInfo::SetFuel(4);
    // Five seconds at 10 s a unit give half a unit, added when the tick arrives. The tolerance of
    // 0.11 allows for about one second.
    app.RunFor(5);
    Dispatcher::Send(EventId::TimerTick);
    EXPECT_NEAR(ProfileInfo::Fuel(), 4.5, 0.11) << "at each tick, what has passed since the last one";
}

TEST_F(HangarControllerTest, RefuelsForTheTimeAway) {
    *GameData::refuellingTime = 100;
    // 250 seconds away at 100 seconds a unit add 2.5 to this 1.
    ProfileInfo::SetFuel(1);
    *ProfileInfo::lastVisit = GameData::CurrentTimeStamp() - 250;
    OpenHangar();
    EXPECT_NEAR(ProfileInfo::Fuel(), 3.5, 0.05);
}

TEST_F(HangarControllerTest, RefusesBattles) {
    HangarController& hangar = OpenHangar();
    ProfileInfo::SetFuel(1);
    Listen({EventId::VoiceRequired, EventId::WentToBattle});

    hangar.EnterBattle(MapId::scnb_zgm_farm);
    EXPECT_TRUE(app.log.Has("The map scnb_zgm_farm is not found in server data!"));
    // The random map itself is offered, but there is no ordinary map that it could stand for, so
    // it is refused too.
    OfferMap(MapId::random_map, 2);
    hangar.EnterBattle(MapId::random_map);
    EXPECT_TRUE(app.log.Has("The map random_map is not found in server data!")) << "no map is open";
    EXPECT_TRUE(Heard().empty());

    // The one unit of fuel would pay for the factory, yet the random map costs 2, and that is the
    // price that counts.
    OfferMap(MapId::scnb_zgm_factory, 1);
    hangar.EnterBattle(MapId::random_map);
    EXPECT_THAT(Heard(), ElementsAre("VoiceRequired 33")) << "the random map has its own price";
    EXPECT_EQ(Loading::PreviousScene(), "");
}

TEST_F(HangarControllerTest, EntersBattle) {
    HangarController& hangar = OpenHangar();
    OfferMap(MapId::scnb_zgm_factory, 2);
    ProfileInfo::SetFuel(2);
    GameData::SetMode(GameData::GameMode::Deathmatch);
    Listen({EventId::WentToBattle});
    hangar.EnterBattle(MapId::scnb_zgm_factory);
    EXPECT_THAT(Heard(), ElementsAre("WentToBattle"));
    EXPECT_EQ(Loading::PreviousScene(), "scnb_zgm_factory");
    // The price is noted for later while the fuel itself stays untouched.
    EXPECT_EQ(*ProfileInfo::FuelRequired, 2);
    EXPECT_EQ(ProfileInfo::Fuel(), 2) << "the server takes it when the battle starts";
    EXPECT_EQ(GameManager::MainVehicle()->Id(), ProfileInfo::InstalledVehicle());
    EXPECT_EQ(GameData::SaveLoadGameModePrefs(), GameData::GameMode::Deathmatch);
    app.RunFor(0.5);
    // The first start sends no save, so this one comes from entering the battle.
    EXPECT_EQ(SaveCount(), 1);
}

TEST_F(HangarControllerTest, ToBattleButton) {
    OpenHangar();
    // The controller goes by the item's name, so a new item called "btnToBattle" serves as the
    // button.
    const auto click = [&] { GUIController::ButtonClick(app.Create("btnToBattle").Add<Ui2dItem>()); };
    click();
    EXPECT_EQ(GUIPager::ActivePageName(), "MapSelection");
    GUIPager::ToMainMenu();

    // Without experience the button skips the map page and tries the battle directly. That fails
    // at first because no map is offered yet.
    ProfileInfo::SetExperience(0);
    click();
    EXPECT_TRUE(app.log.Has("The map random_map is not found in server data!"));
    OfferMap(MapId::scnb_zgm_farm, 0);
    click();
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu");
    EXPECT_EQ(Loading::PreviousScene(), "scnb_zgm_farm") << "beginners go to the first open map at once";
}

TEST_F(HangarControllerTest, BackLeadsToTheMainMenuAndThenToTheQuestion) {
    HangarController& hangar = OpenHangar();
    const auto back = [&] { GUIController::ButtonClick(app.Create("btnBack").Add<Ui2dItem>()); };
    GUIPager::SetActivePage("MapSelection");
    back();
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu");
    // While this is set, the back button must not open the question about quitting.
    hangar.isWaitingForSaving = true;
    back();
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu") << "no quitting while a purchase is being saved";
    hangar.isWaitingForSaving = false;
    back();
    EXPECT_EQ(GUIPager::ActivePageName(), "QuitGame");
    HangarController::QuitGame(MessageBox::Answer::No);
    EXPECT_EQ(GUIPager::ActivePageName(), "MainMenu");
    EXPECT_FALSE(app.HasQuit());
    HangarController::QuitGame(MessageBox::Answer::Yes);
    EXPECT_TRUE(app.HasQuit());
}

TEST_F(HangarControllerTest, CountsClicksInTheFirstSessionOfTheDay) {
    HangarController& hangar = OpenHangar();
    hangar.EnterBattle(MapId::scnb_zgm_farm); // refused, and counted
    GoToBattleClickCounter::Launch();
    EXPECT_EQ(GoToBattleClickCounter::Current(), 2);
    *GameData::ServerTime = GameData::CorrectedDateTime();
    // With one session already noted for the day, registering makes this the second, which ends
    // the counting.
    Prefs::SetInt("DailySessions", 1);
    SessionsCounter::RegisterNewSession();
    EXPECT_EQ(GoToBattleClickCounter::Current(), 0) << "the second session";
    // A click in a later session must not bring the stored counter back.
    GoToBattleClickCounter::Launch();
    EXPECT_FALSE(Prefs::Has("BattleClickCounter"));
}
