/*
 * Plays the hangar as a whole: players tap buttons and press keys, and the tests check the page,
 * the message and the profile that result. In() runs a function inside one player's game, so
 * settings and profile values belong to that player. What takes time, such as loading a profile or
 * a map, is awaited by a condition before it is checked. Several tests restart the game or the
 * server to see what outlives them.
 */
#include <filesystem>

#include "engine/http/Web.h"
#include "game/battle/flow/GameManager.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/ui/MessageBox.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

class HangarTest : public WholeGameFixture {};

TEST_F(HangarTest, BackKeyLeadsToTheMainMenuAndThenToTheQuestionToQuit) {
    Player& player = AddInHangar();
    EXPECT_EQ(player.In(ProfileInfo::Level), 20);
    player.Tap("btnToBattle");
    EXPECT_EQ(player.Page(), "MapSelection");
    player.Press(Key::Escape);
    EXPECT_EQ(player.Page(), "MainMenu");

    player.Press(Key::Escape);
    EXPECT_EQ(player.Page(), "QuitGame");
    player.Press(Key::Escape);
    EXPECT_EQ(player.Page(), "MainMenu");
    EXPECT_EQ(player.Message(), "");

    player.Tap("btnBack");
    player.Tap("btnNo");
    EXPECT_EQ(player.Page(), "MainMenu");

    player.In([] { MessageBox::Show(MessageBox::Type::Info, "Read me"); });
    stage.RunFor(0.1);
    player.Press(Key::Escape);
    EXPECT_EQ(player.Message(), "");
    EXPECT_EQ(player.Page(), "MainMenu") << "the message took the key";
    player.Press(Key::Escape);
    // Escape has brought the question up again, and Return answers it with yes.
    player.Press(Key::Return);
    EXPECT_TRUE(player.Game().HasQuit());
}

TEST_F(HangarTest, TheMapInTheMiddleNeedsNoTapOfItsOwn) {
    Player& player = AddInHangar();
    // No map is tapped between the two buttons, so the fight has to take the one that the page
    // offers first.
    player.TapEach({"btnToBattle", "btnFight"});
    EXPECT_EQ(player.Page(), "ConsumablesPage");
    EXPECT_EQ(player.In([] { return *ProfileInfo::lastMapId; }),
              static_cast<int>(GameManager::MapId::scnb_zgm_factory));
}

TEST_F(HangarTest, WhoAsksForSomethingWhileTheServerIsAwayIsTold) {
    Player& player = stage.Add({.isVeteran = false});
    stage.Await("the agreement", [&] { return player.IsInHangar() && player.Page() == "EULAInfoPage"; });
    Player& veteran = AddInHangar();
    for (Player* one : {&player, &veteran}) {
        one->In([] {
            // Answers each request that no other part of the script covers with a refused
            // connection. It is set for both players, as each game has its own script.
            Web::Script().otherwise = [](const WebRequest&) {
                return ScriptedAnswer{.fault = ScriptedAnswer::Fault::Refused};
            };
        });
    }
    const std::string told = player.In([] { return Localizer::GetText("NTPConnectionError"); });
    player.TapEach({"IAgree", "btnAccept"});
    EXPECT_EQ(player.Message(), told);
    player.Tap("btnOk");
    // A failed request must not count as consent, so the agreement stays open.
    EXPECT_EQ(player.Page(), "EULAInfoPage");

    for (const std::vector<std::string>& way : {std::vector<std::string>{"btnChat"}, {"btnArmory", "btnBuy"}}) {
        veteran.TapEach(way);
        EXPECT_EQ(veteran.Message(), told) << way.back();
        veteran.Tap("btnOk");
        // The wait leaves time for a repeated message to show up before the check that there is
        // none.
        stage.RunFor(12);
        EXPECT_EQ(veteran.Message(), "") << "he is told once";
        // Goes back, so that the next way starts from the main menu.
        veteran.Press(Key::Escape);
    }
    // The count must be above zero, so the failed chat has to be logged. The count for the line
    // below is not checked, so that error may be absent.
    EXPECT_GT(ExcuseErrors("Can't load chat data"), 0u);
    ExcuseErrors("Result text");
}

TEST_F(HangarTest, NoBattleBeginsWithoutFuel) {
    // The last visit lies 365 * 86400 = 31,536,000 seconds back, so even a year away must not be
    // enough to start a battle with this profile.
    Player& player = AddInHangar({.profile = {{"Fuel", 0}, {"LastVisit", stage.UnixTime() - 365 * 86400}}});
    player.ChooseBattle("scnb_zgm_factory");
    // Without this wait the check would pass before a battle had any time to load.
    stage.RunFor(2);
    EXPECT_TRUE(player.IsInHangar());
}

TEST_F(HangarTest, AChosenMapIsLoaded) {
    Player& player = AddInHangar({.isAtDesk = true});
    player.ChooseBattle("scnb_zgm_canyon", false);
    stage.Await("the map", [&] { return player.Scene() == "scnb_zgm_canyon"; });
}

TEST_F(HangarTest, ARobotThatTheCatalogueNoLongerHasGivesWayToAnotherOne) {
    // Robot 99 stands for one that is gone from the catalogue, which leaves 2 as the only other
    // robot in the profile.
    const Value robots = ReadJson(R"({"99": {"tankId": 99}, "2": {"tankId": 2}})").value;
    Player& player = AddInHangar({.profile = {{"CurrentTank", 99}, {"Tanks", robots}}});
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    // Reads the stored profile, so the replacement has to be saved and not just used for this
    // battle.
    EXPECT_EQ(player.StoredProfile()["CurrentTank"].AsInt(), 2);
}

TEST_F(HangarTest, ANewPlayerFindsHisAccountAfterARestartOfGameAndServer) {
    Player& player = stage.Add({.isVeteran = false});
    stage.Await("the profile", [&] { return player.In([] { return *ProfileInfo::launchesCount > 0; }); });
    const std::string name = player.In(ProfileInfo::PlayerName);
    // Gives the server a second account, so that finding the right name again means something.
    AddInHangar();
    stage.RestartServer();
    player.Restart();
    stage.Await("the profile", [&] { return player.In([] { return *ProfileInfo::launchesCount > 0; }); });
    EXPECT_EQ(player.In(ProfileInfo::PlayerName), name);
}

TEST_F(HangarTest, DamagedPreferencesDoNotCostTheAccount) {
    Player& player = AddInHangar();
    // The game must be gone before its file is cut, or it could write the file whole again.
    player.Kill();
    // Ten bytes are too few for the whole JSON text, so reading it fails.
    std::filesystem::resize_file(stage.folder + "/player0/prefs.json", 10);
    player.Restart();
    player.AwaitHangar();
    EXPECT_EQ(player.In(ProfileInfo::Level), 20);
    ExcuseErrors("prefs.json");
}

TEST_F(HangarTest, ABackupBringsTheAccountBackAfterTheServerLostItsData) {
    const std::string data = stage.folder + "/server", backup = stage.folder + "/backup";
    Player& player = AddInHangar();
    // Restarts the server before the game, so that the player signs in to whatever data is on the
    // disk now, and returns the level once the profile has arrived.
    const auto levelAfterRestart = [&] {
        stage.RestartServer();
        player.Restart();
        stage.Await("the profile", [&] { return player.In([] { return *ProfileInfo::launchesCount > 0; }); });
        return player.In(ProfileInfo::Level);
    };
    // Without options, copy() takes the files of the folder itself but does not go down into
    // subfolders.
    std::filesystem::copy(data, backup);
    std::filesystem::remove_all(data);
    EXPECT_EQ(levelAfterRestart(), 1);
    // The data of the run without a backup has to go first, because copy() throws when a file
    // already exists.
    std::filesystem::remove_all(data);
    std::filesystem::copy(backup, data);
    EXPECT_EQ(levelAfterRestart(), 20);
}

} // namespace
