/*
 * Plays the settings of the hangar and of the battle through real taps and typing, mostly against
 * the test server. A change in the hangar's window acts at once as a preview; confirming stores
 * it, and leaving drops it. A new name goes its own way, since the server must accept it and takes
 * gold for it, so several tests delay that answer and act in the meantime. What is in force is
 * read inside the player's game, and what is kept is read from the stored profile or after a
 * restart.
 */
#include "game/hangar/settings/Settings.h"

#include "engine/ui2d/Ui2dTextInput.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/ControlsFixture.h"
#include "game/localization/Localizer.h"
#include "game/net/server/ServerChooser.h"
#include "game/world/quality/QualityManager.h"
#include "rules/Levels.h"
#include "server/GameServer.h"

namespace {

using namespace engine;
using namespace game;
using Language = Localizer::LocalizationLanguage;

class SettingsTest : public ControlsFixture {
protected:
    /// To a part of its track from the left.
    static void Slide(Player& player, const std::string& row, float part) {
        // The track is found by its middle and is 320 wide, so 0.75 lies 80 to the right of it and
        // 0.25 lies 80 to the left.
        player.TapAt(player.Find(row + "/Track").value() + Vector2((part - 0.5f) * 320, 0));
    }
    Player& OpenSettings(PlayerOptions options = {}) {
        Player& player = AddInHangar(std::move(options));
        player.Tap("btnSettings");
        return player;
    }
    // Leaves everything unconfirmed. Each row can be tapped just while its tab is open, so the
    // order of the taps matters.
    void ChangeEverything(Player& player) {
        Slide(player, "Music", 0.75f);
        Slide(player, "Sound", 0.25f);
        player.Tap("btnNextLanguage");
        player.Tap("tabNotifications");
        player.Tap("PushFuel");
        player.Tap("tabGraphics");
        player.Tap("QualityHigh");
    }
    void TypeName(Player& player, const std::string& name) {
        player.Tap("inputNick");
        // The twenty deletions empty the field first; a name holds at most 14 characters, so they
        // are enough.
        Play(player, Script().Type(std::string(20, '\b') + name));
    }
    static std::string& TypedName(Player& player) { return The<Settings>(player).nickUi2dUiTextInput->text; }
    // All values in one tuple, so that two states compare in one step. The volumes are rounded to
    // whole percents, because a tap on a track doesn't hit a fraction exactly.
    static auto InForce(Player& player) {
        return player.In([] {
            return std::tuple(std::round(*Settings::MusicVolume * 100), std::round(Settings::SoundVolume() * 100),
                              Localizer::Language(), QualityManager::CurrentQualityLevel(),
                              *ProfileInfo::isPushForFuel);
        });
    }
};

TEST_F(SettingsTest, WhatIsConfirmedActsAndSurvivesARestart) {
    Player& player = OpenSettings();
    // The push setting is a switch, so the expected value is the opposite of the one found here.
    const bool pushed = std::get<4>(InForce(player));
    ChangeEverything(player);
    player.Tap("btnSubmit");
    // Time for the server to store the profile, which the restart below reads.
    stage.RunFor(1);
    const auto chosen = std::tuple(75.0f, 25.0f, Language::German, 2, !pushed);
    EXPECT_EQ(InForce(player), chosen);
    EXPECT_EQ(player.Page(), "MainMenu");

    player.Restart();
    player.AwaitHangar();
    stage.RunFor(1);
    EXPECT_EQ(InForce(player), chosen);
    EXPECT_TRUE(Shows(player, "Einstellungen"));
}

TEST_F(SettingsTest, GoingBackDropsThePreview) {
    Player& player = OpenSettings();
    const auto before = InForce(player);
    ChangeEverything(player);
    // Shows that the preview really acted; without this the last check would also hold if the taps
    // had done nothing.
    EXPECT_NE(InForce(player), before);
    player.Press(Key::Escape);
    stage.RunFor(1);
    EXPECT_EQ(InForce(player), before);
}

TEST_F(SettingsTest, TheLanguagesGoRoundWithoutTheUndefinedOne) {
    Player& player = OpenSettings();
    player.Tap("btnPreviousLanguage");
    // The second step goes over the seam of the circle, from Russian to Japanese. The tap after it
    // crosses the same seam forwards.
    player.Tap("btnPreviousLanguage");
    EXPECT_EQ(player.In(Localizer::Language), Language::Japanese);
    player.Tap("btnNextLanguage");
    EXPECT_EQ(player.In(Localizer::Language), Language::Russian);
}

TEST_F(SettingsTest, TheStoredTiltIsNotLostByASave) {
    // All three are exact in binary, so the stored number can be compared without a tolerance.
    const Value tilt = Value::Table{{"x", 0.25}, {"y", -0.5}, {"z", 0.75}};
    Player& player = OpenSettings({.profile = {{"InitialAcceleration", tilt}}});
    player.Tap("btnSubmit");
    stage.RunFor(1);
    EXPECT_EQ(player.StoredProfile()["InitialAcceleration"]["z"].AsFloat(), 0.75f);
}

TEST_F(SettingsTest, ANewNameIsCutAndPaidOnceHoweverOftenItIsConfirmed) {
    Player& player = OpenSettings({.profile = {{"Gold", 100}, {"NickEntered", true}}});
    // Twenty letters, of which the first fourteen, up to "n", are kept.
    TypeName(player, "Abcdefghijklmnopqrst");
    // Both calls come within one step of the game, so the second is made before any answer can
    // have arrived. The gold below must have gone down by one price.
    player.In([] {
        Settings::Instance()->Submit();
        Settings::Instance()->Submit();
    });
    stage.RunFor(1);
    EXPECT_EQ(player.StoredProfile()["NickName"].AsText(), "Abcdefghijklmn");
    EXPECT_EQ(player.StoredProfile()["Gold"].AsInt(),
              100 - player.In([] { return **GameData::changeNickPrice; }).value);
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(SettingsTest, ANameWithoutGoldIsRefusedAndLeadsToTheBank) {
    Player& player = OpenSettings({.profile = {{"Gold", 0}, {"NickEntered", true}}});
    TypeName(player, "Poor");
    player.Tap("btnSubmit");
    stage.RunFor(1);
    EXPECT_EQ(player.Message(), player.In([] { return Localizer::GetText("lblNotEnoughGoldForNick"); }));
    // The refused name is gone from the field and the player's own stands there again. The window
    // stays until the message is confirmed, and that leads on to the bank.
    EXPECT_EQ(The<Settings>(player).nickUi2dUiTextInput->text, player.In(ProfileInfo::PlayerName));
    EXPECT_EQ(player.Page(), "Settings");
    player.Tap("btnOk");
    EXPECT_EQ(player.Page(), "Bank");
    ExcuseErrors("3000");
}

TEST_F(SettingsTest, TheBattlesWindowPlaysAtHalfOfWhatItStoresAndKeepsWhatWasNotTouched) {
    // Stored before the battle begins. Closing the window after touching just the sound must write
    // neither of them anew.
    Player& player = Join({.prepare = [] {
        ControlPrefs::TURRET_CONTROL_TYPE.Write(2);
        ControlPrefs::CAM_TO_TANK_DISTANCE.Write(0.4f);
    }});
    player.Tap("btnBattleSettings");
    Slide(player, "Sound", 0.75f);
    player.Tap("btnCloseSettings");
    player.In([] {
        // The slider stores 0.75, and the battle plays half of it, 0.375.
        EXPECT_NEAR(Settings::SoundVolume(), 0.375f, 0.01f);
        EXPECT_NEAR(Settings::SOUND_VOLUME.Read(), 0.75f, 0.01f);
        EXPECT_EQ(ControlPrefs::TURRET_CONTROL_TYPE.Read(), 2);
        EXPECT_EQ(ControlPrefs::CAM_TO_TANK_DISTANCE.Read(), 0.4f);
    });

    player.Tap("btnBattleSettings");
    player.Tap("TurnBySpeed");
    player.Tap("AutoAiming");
    player.Tap("btnCloseSettings");
    EXPECT_EQ(The<BattleSettings>(player).TurretControlType(), TypeJoystick::speed);
    // Automatic aiming leaves nothing to hold on to by hand, so this button has to be gone.
    EXPECT_FALSE(player.Find("btnKeepTarget"));
}

TEST_F(SettingsTest, TheTurningSpeedOfTheHangarCountsForTheMouse) {
    Player& player = OpenSettings({.isAtDesk = true});
    player.Tap("tabControls");
    player.Tap("btnOpenAdvancedInputSettings");
    // Aims at 166.4 from the middle, a little past the right end at 160, to get the top of the
    // range.
    Slide(player, "Turning", 1.02f);
    // The advanced window and the settings under it are confirmed one after the other.
    player.Tap("btnSubmit");
    player.Tap("btnSubmit");
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    stage.RunFor(1);

    const float before = Heading(player);
    Play(player, Script().MouseShift({100, 0}), 1);
    // The difference of angles is taken the short way round, so a turn across the full circle
    // doesn't spoil it.
    EXPECT_NEAR(DeltaAngle(before, Heading(player)), 45, 1);
}

TEST_F(SettingsTest, ANameThatIsAcceptedLateLeavesThePlayerWhereHeIs) {
    Player& player = OpenSettings({.profile = {{"Gold", 100}}});
    TypeName(player, "Late");
    // The answer takes two seconds, and by then the player is in the shop. The three seconds below
    // outlast it, and it must not pull him out of there.
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "/player/changeNickName", 0, 2});
    player.Tap("btnSubmit");
    player.Press(Key::Escape);
    player.Tap("btnShopWindow");
    stage.RunFor(3);
    EXPECT_EQ(player.Page(), "VehicleShopWindow");
    EXPECT_EQ(player.StoredProfile()["NickName"].AsText(), "Late");

    player.GoToMainMenu();
    player.Tap("btnSettings");
    EXPECT_EQ(TypedName(player), "Late");
    TypeName(player, "First");
    player.Tap("btnSubmit");
    // The second name is given while the first is still on its way. The later one has to win, and
    // the window closes in the end.
    TypeName(player, "Second");
    player.Tap("btnSubmit");
    stage.RunFor(5);
    EXPECT_EQ(player.StoredProfile()["NickName"].AsText(), "Second");
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(SettingsTest, WhatWasConfirmedWithANameIsStoredThoughTheNextNameIsRefused) {
    Player& player = OpenSettings({.profile = {{"Gold", 100}}});
    const bool pushed = player.StoredProfile()["PushForFuel"].AsBool(true);
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "/player/changeNickName", 0, 2});
    TypeName(player, "First");
    // The push setting is confirmed together with the first name. The name's field is on the main
    // tab, so the way leads back there.
    player.TapEach({"tabNotifications", "PushFuel", "btnSubmit", "tabMain"});
    // A blank name is refused while the first one is still waiting for its answer. The refusal
    // must not take the confirmed push setting with it.
    TypeName(player, "   ");
    player.Tap("btnSubmit");
    stage.RunFor(5);
    EXPECT_EQ(player.StoredProfile()["NickName"].AsText(), "First");
    EXPECT_EQ(player.StoredProfile()["PushForFuel"].AsBool(true), !pushed);
}

TEST_F(SettingsTest, WhatArrivesLeavesTheOpenPageAlone) {
    Player& player = OpenSettings();
    const std::string name = player.In(ProfileInfo::PlayerName);
    TypeName(player, "Half a na");
    player.Tap("btnNextLanguage");
    // Another part of the profile changes while the page is open. Neither the half typed name nor
    // the previewed language may be reset by it.
    player.In([] { ProfileInfo::ApplyProfileChanges(ReadJson(R"({"Gold": 9})").value); });
    EXPECT_EQ(TypedName(player), "Half a na");
    EXPECT_EQ(player.In(Localizer::Language), Localizer::LocalizationLanguage::German);
    // Leaving for the bank does drop the unconfirmed text, so the field shows the old name at the
    // next opening.
    player.Tap("btnBank");
    player.GoToMainMenu();
    player.Tap("btnSettings");
    EXPECT_EQ(TypedName(player), name);
}

TEST_F(SettingsTest, ConfirmingThemWithoutAChangeLeavesTheBattlesAsLoudAsBefore) {
    // Two players with the same start, of whom one confirms without touching anything. Any shift
    // that comes from writing the volumes back shows as a difference between their battles.
    Player& untouched = AddInHangar();
    Player& confirmed = OpenSettings();
    confirmed.Tap("btnSubmit");
    for (Player* each : {&untouched, &confirmed}) {
        each->ChooseBattle("scnb_zgm_factory");
        each->AwaitBattle();
    }
    EXPECT_EQ(untouched.In(Settings::SoundVolume), confirmed.In(Settings::SoundVolume));
    EXPECT_EQ(The<BattleSettings>(untouched).MusicVolume, The<BattleSettings>(confirmed).MusicVolume);
}

TEST_F(SettingsTest, TheAccountPageIsOfferedFromItsLevelOn) {
    const int experience = ProfileInfo::ExperienceForLevel(rules::ACCOUNT_MANAGEMENT_MIN_LEVEL);
    // One point short of the level, to test the very edge.
    Player& player = OpenSettings({.profile = {{"Experience", experience - 1}}});
    EXPECT_FALSE(player.Find("btnAccountManagement"));
    player.GoToMainMenu();
    player.In([&] { ProfileInfo::ApplyProfileChanges(Value::Table{{"Experience", experience}}); });
    // The page is opened again, because the button is looked for after the level has changed.
    player.Tap("btnSettings");
    EXPECT_TRUE(player.Find("btnAccountManagement"));
}

TEST_F(SettingsTest, WhoWantsAnotherRegionIsLedToTheChoiceByANewStart) {
    Player& player = OpenSettings();
    player.In([] { Settings::Instance()->OnChooseServerClicked(); }); // its button hides where there is one region
    stage.Await("the new start", [&] { return !player.IsInHangar(); });
    // Asked while the new start is under way: the stored region must be gone by then, so that the
    // choice is open again.
    EXPECT_FALSE(player.In([] { return Prefs::Has(ServerChooser::PREFS_KEY); }));
    player.AwaitHangar();
}

class TankSettings : public ControlsFixture {
protected:
    TankSettings() : ControlsFixture("", 1, "tank") {}
};

TEST_F(TankSettings, LeftAndRightAreSwappedInReverseForAsLongAsTheBattlesWindowSaysSo) {
    Player& player = Join({.isAtDesk = true});
    // Drives backwards with a turn for one second and reads the rate before the keys are released.
    // The second run after that lets the tank settle, so that one measurement doesn't leak into
    // the next.
    const auto turn = [&] {
        Play(player, Script().KeyDown(Key::S).KeyDown(Key::D), 1);
        const float rate = player.In([&] { return Vehicle(player).LocalAngularVelocity().y; });
        Play(player, Script().KeyUp(Key::S).KeyUp(Key::D), 1);
        return rate;
    };
    const float usual = turn();
    // Guards the comparison below: with a rate near zero, its opposite would look the same.
    EXPECT_GT(usual, 0.5f);
    player.Press(Key::O);
    player.TapEach({"Invert", "btnCloseSettings"});
    EXPECT_NEAR(turn(), -usual, 0.1f);

    player.Press(Key::Tab);
    player.Tap("btnExit");
    player.AwaitHangar();
    player.GoToMainMenu();
    // Confirms the hangar's settings untouched. They must not overwrite what was chosen in the
    // battle's window, and the restart shows that the choice was stored.
    player.TapEach({"btnSettings", "btnSubmit"});
    player.Restart();
    player.AwaitHangar();
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    stage.RunFor(1);
    EXPECT_NEAR(turn(), -usual, 0.1f);
}

} // namespace
