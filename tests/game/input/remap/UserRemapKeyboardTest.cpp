/*
 * Changes keys through the settings screen and checks what holds at once, what is dropped without
 * saving and what survives a restart. A new key works as soon as it is pressed, but only the save
 * button makes it last. The later tests alter the saved text between two runs, to see that a map
 * with missing, unknown or broken content still leaves the player with usable keys.
 */
#include "game/input/remap/UserRemapKeyboard.h"

#include "engine/input/InputPlayer.h"
#include "engine/storage/Prefs.h"
#include "game/input/ControlsFixture.h"
#include "game/input/KeyText.h"
#include "game/localization/Localizer.h"

namespace {

using namespace engine;
using namespace game;

class UserRemapKeyboardTest : public ControlsFixture {
protected:
    // Has to match the name the game stores its map under, letter for letter; otherwise the text
    // read below is empty and the assertion on it fails.
    static constexpr const char* ROBOT_KEYS =
        "Gathmor|playerName=Player|dataType=ControllerMap|controllerMapType=KeyboardMap|categoryId=6|layoutId=0|"
        "hardwareIdentifier=Keyboard";

    void OpenKeys() {
        for (const char* item : {"btnSettings", "tabControls", "btnOpenAdvancedInputSettings", "tabKeys"})
            player.Tap(item);
    }
    // The tap makes the row wait, and the next key pressed is taken as its new one.
    void Bind(const std::string& button, Key key) {
        player.Tap(button);
        player.Press(key);
    }
    // Gives an empty text for an action that has lost its key.
    std::string KeyOf(const char* action) {
        return player.In([&] { return Brimvale::Input::InputPlayer()->FirstSourceOf(action); });
    }
    /// As another version of the game, or a failing disk, would have left them.
    void RestartWithStoredKeys(const std::function<void(std::string&)>& change) {
        // Runs inside the player's game, whose settings these are. The change is flushed before
        // the restart so that the next run loads it.
        player.In([&] {
            std::string text = Prefs::Text(ROBOT_KEYS);
            ASSERT_NE(text, "");
            change(text);
            Prefs::SetText(ROBOT_KEYS, text);
            Prefs::Flush();
        });
        player.Restart();
        player.AwaitHangar();
    }

    Player& player = AddInHangar({.isAtDesk = true});
};

// R belonged to the auto-walk, which is left without a key as soon as R is bound elsewhere, even
// before saving.
TEST_F(UserRemapKeyboardTest, ASavedKeyLeavesItsOldActionAndSteersAfterARestart) {
    OpenKeys();
    Bind("MoveForward/btnKey", Key::R);
    Bind("MoveBackward/btnKey", Key::RightControl);
    EXPECT_EQ(KeyOf("Auto Walk"), "");
    player.Tap("btnSave");
    player.In([] { Localizer::SetLanguage(Localizer::LocalizationLanguage::German); });
    stage.RunFor(0.1);
    EXPECT_EQ(player.In([] { return KeyTextFor("Move Backward"); }), "Strg rechts");
    player.Restart();
    player.AwaitHangar();
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();

    Play(player, Script().KeyDown(Key::R));
    EXPECT_EQ(Axis(player, "Move Forward/Backward"), 1);
    EXPECT_FALSE(player.Game().Find("R")); // the letter on the auto-walk button
}

TEST_F(UserRemapKeyboardTest, LeavingWithoutSavingDropsTheKeys) {
    OpenKeys();
    Bind("MoveForward/btnKey", Key::I);
    EXPECT_EQ(KeyOf("Move Forward/Backward"), "I");
    player.Press(Key::Escape);
    EXPECT_EQ(KeyOf("Move Forward/Backward"), "W");
}

TEST_F(UserRemapKeyboardTest, EscapeGivesUpTheWaitingKeyAlone) {
    OpenKeys();
    Bind("MoveForward/btnKey", Key::I);
    Bind("MoveBackward/btnKey", Key::Escape);
    EXPECT_EQ(KeyOf("Move Forward/Backward"), "I");
    EXPECT_TRUE(Shows(player, "S"));
}

TEST_F(UserRemapKeyboardTest, OneRowWaitsForFiveSeconds) {
    OpenKeys();
    player.Tap("MoveForward/btnKey");
    player.Tap("MoveBackward/btnKey");
    EXPECT_TRUE(Shows(player, "S") && !Shows(player, "W"));
    stage.RunFor(5);
    player.Press(Key::I);
    EXPECT_TRUE(Shows(player, "W"));
}

TEST_F(UserRemapKeyboardTest, ResettingAsksFirst) {
    OpenKeys();
    Bind("MoveForward/btnKey", Key::I);
    player.Tap("btnReset");
    player.Press(Key::Escape);
    EXPECT_EQ(player.Message(), "") << "the key says no";
    for (const auto& [answer, key] : {std::pair("btnNo", "I"), {"btnYes", "W"}}) {
        player.Tap("btnReset");
        player.Tap(answer);
        EXPECT_EQ(KeyOf("Move Forward/Backward"), key);
    }
}

TEST_F(UserRemapKeyboardTest, KeysOfAVersionWithFewerActionsAreCarriedOver) {
    OpenKeys();
    Bind("MoveForward/btnKey", Key::I);
    player.Tap("btnSave");
    RestartWithStoredKeys([](std::string& text) {
        // Cuts out one whole element, from the last '<' before the word to the first '>' after it,
        // as if that action had never been saved. The game has to add it again and store it.
        const std::size_t start = text.rfind('<', text.find("\"Space\""));
        text.erase(start, text.find('>', start) + 1 - start);
    });
    EXPECT_EQ(KeyOf("Move Forward/Backward"), "I");
    EXPECT_EQ(KeyOf("Fire Primary"), "Space");
    EXPECT_THAT(player.In([] { return Prefs::Text(ROBOT_KEYS); }), testing::HasSubstr("\"Space\""));
}

TEST_F(UserRemapKeyboardTest, AnActionThatIsGoneDoesNotCostTheOtherKeys) {
    OpenKeys();
    Bind("MoveForward/btnKey", Key::I);
    player.Tap("btnSave");
    RestartWithStoredKeys([](std::string& text) {
        // The last '<' opens the closing tag, so the new element lands inside the map, which stays
        // well formed.
        text.insert(text.rfind('<'), R"(<element id="90" action="999" direction="Positive" key="J"/>)");
    });
    EXPECT_EQ(KeyOf("Move Forward/Backward"), "I");
}

TEST_F(UserRemapKeyboardTest, DamagedKeysEndInTheDefaults) {
    OpenKeys();
    Bind("MoveForward/btnKey", Key::I);
    player.Tap("btnSave");
    RestartWithStoredKeys([](std::string& text) { text.resize(text.size() / 2); });
    EXPECT_EQ(KeyOf("Move Forward/Backward"), "W");
    EXPECT_EQ(KeyOf("Back"), "Escape");
    EXPECT_THAT(player.In([] { return Prefs::Text(ROBOT_KEYS); }), testing::HasSubstr("</KeyboardMap>"));
}

} // namespace
