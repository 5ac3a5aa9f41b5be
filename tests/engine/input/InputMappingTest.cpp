/*
 * Feeds scripted key, mouse and touch events into Devices, lets `app.Frame()` turn them into the
 * state of the player, and then reads that state back as named buttons and axes. The fixture
 * configures the mapping from the shipped content and turns on the "Robot" category, so a change
 * of that content can make these tests fail. A small component stands in for controls on the
 * screen and writes to the player's custom controller while it is enabled. The remaining tests
 * edit the player's maps and behaviors, turn them into XML and back, and check that a refused text
 * changes nothing.
 */
#include "engine/input/InputMapping.h"

#include <fstream>

#include "support/Folders.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

// Reads the whole file into one string. A file that cannot be opened gives an empty string, and it
// is left to `Read` to deal with that.
InputConfiguration ShippedConfiguration() {
    std::ifstream file(ProjectFolder() + "/content/input.json");
    return InputConfiguration::Read(std::string(std::istreambuf_iterator<char>(file), {}));
}

class InputMappingTest : public Ui2dFixture {
public:
    // Appends to one string, so a test can compare the number and the order of the changes at
    // once.
    void OnChanged(ControllerKind kind) { changes += NameOf(kind) + " "; }

protected:
    // The member initialisers run before this body, so `player` has been looked up before the
    // configuration is applied. `Configure` must therefore keep the same player object, which the
    // first test checks.
    InputMappingTest() {
        app.Use<InputMapping>().Configure(ShippedConfiguration());
        player->EnableMaps("Robot");
    }

    // Dereferences the result unchecked, so the name has to be an action of the shipped
    // configuration.
    int ActionId(std::string_view name) { return InputMapping::Configuration().FindAction(name)->id; }
    // Looks the map up at each call, so it finds the current one after a replacement. It must not
    // be called while the keyboard maps are removed, since the result is dereferenced unchecked.
    InputMap& RobotKeys() { return *player->FirstMap(ControllerKind::Keyboard, 6); }

    std::string changes;
    Devices& devices = app.Use<Devices>();
    std::shared_ptr<InputPlayer> player = InputMapping::FindPlayer(InputMapping::GAME_PLAYER);
};

TEST_F(InputMappingTest, TheShippedConfigurationIsWhole) {
    EXPECT_TRUE(InputMapping::IsReady());
    EXPECT_EQ(InputMapping::Players().at(1), player);
    EXPECT_EQ(app.log.lines.size(), 0u);
    // Every action has a key or control in some category, and no key drives two actions of one.
    std::set<int> driven;
    for (const InputMap& map : InputMapping::Configuration().defaultMaps) {
        std::set<Key> keys;
        for (const InputMap::Element& element : map.elements) {
            // A set, since one action may turn up in several maps and must count once for the
            // comparison with the number of actions.
            driven.insert(element.action);
            // `Key::None` is exempt, because several elements of one map may be without a key.
            EXPECT_TRUE(element.key == Key::None || keys.insert(element.key).second) << KeyName(element.key);
        }
    }
    EXPECT_EQ(driven.size(), InputMapping::Configuration().actions.size());
    EXPECT_EQ(InputMapping::Configuration().FindControl("SplashUsual"), 9);
}

// Uses no fixture, so nobody calls `Configure`: the configuration has to come from the content
// folder named in the options. The scope makes this app the one that the static calls reach.
TEST(InputMapping, LoadsItsConfigurationFromContent) {
    AppOptions options;
    options.contentFolder = ProjectFolder() + "/content";
    App app(options);
    const App::Scope scope(app);
    EXPECT_TRUE(InputMapping::IsReady());
    EXPECT_EQ(InputMapping::FindPlayer(0)->FirstSourceOf("Back"), "Escape");
}

TEST_F(InputMappingTest, KeysDriveTheActionsOfTheCategoriesThatAreOn) {
    // All events before the `Wait(2)` fall into the first frame. Up and S come two frames later,
    // so the third `Frame()` is the first to see them.
    devices.Play(Script()
                     .KeyDown(Key::W)
                     .KeyDown(Key::Space)
                     .KeyUp(Key::Space)
                     .KeyDown(Key::X)
                     .KeyDown(Key::Escape)
                     .Wait(2)
                     .KeyDown(Key::UpArrow)
                     .KeyDown(Key::S));
    app.Frame();
    EXPECT_EQ(player->GetAxis("Move Forward/Backward"), 1);
    EXPECT_TRUE(player->GetButtonDown("Fire Primary")); // pressed and released within the frame
    EXPECT_TRUE(player->GetButtonDown("Back"));
    EXPECT_FALSE(player->GetButton("Launch IRCM")); // only flying ones
    app.Frame();
    // The tap was over within the first frame, yet its release is reported one frame later.
    // Otherwise down and up would coincide and code that asks once a frame could miss one of them.
    EXPECT_TRUE(!player->GetButton("Fire Primary") && player->GetButtonUp("Fire Primary"));
    EXPECT_TRUE(player->GetButton("Back") && !player->GetButtonDown("Back"));
    app.Frame();
    EXPECT_FALSE(player->GetButtonUp("Fire Primary"));
    // Two keys forward and one backward leave 1 + 1 - 1 = 1.
    EXPECT_EQ(player->GetAxis("Move Forward/Backward"), 1); // W, Up and S together

    // The configuration has no such action. Both questions get a neutral answer, and the log names
    // the action once for the two of them.
    EXPECT_FALSE(player->GetButton("Jump"));
    EXPECT_EQ(player->GetAxis("Jump"), 0);
    EXPECT_EQ(app.log.Count("\"Jump\""), 1);
}

/// A control on the screen: holds the fire button, or shows whether its item is pressed, and pushes a stick.
struct FireControl : Component {
    // Subscribing and unsubscribing go in pairs. The delegate holds `this`, so it has to be gone
    // when the component is disabled.
    void OnEnabled() override { InputMapping::InputSourceUpdate().Add(On<&FireControl::Write>(this)); }
    void OnDisabled() override { InputMapping::InputSourceUpdate().Remove(On<&FireControl::Write>(this)); }
    // Reads the button inside the physics step, which shows whether `Write` has already run in the
    // same frame. Each step overwrites the answer of the one before.
    void OnPhysicsStep() override { seenInStep = InputMapping::FindPlayer(0)->GetButtonDown("Fire Primary"); }
    void Write() {
        const auto controller = InputMapping::FindPlayer(0)->customController;
        // Without an item the button counts as held for as long as the component writes.
        controller->SetButton(0, !item || item->IsPressed());
        controller->SetAxis("Joystick Y", -0.5f);
        // Not a number must not reach the game: the test expects the turret axis to stay at 0.
        controller->SetAxis("Screen Axis X", std::numeric_limits<float>::quiet_NaN());
        controller->SetButton("Joystick Y", true); // no button
    }
    Ref<Ui2dItem> item;
    bool seenInStep = false;
};

TEST_F(InputMappingTest, AControlThatStopsWritingLetsGo) {
    FireControl& control = app.Create("control").Add<FireControl>();
    app.Frame();
    EXPECT_TRUE(control.seenInStep);
    EXPECT_EQ(player->GetAxis("Move Forward/Backward"), -0.5f);
    EXPECT_EQ(player->GetAxis("Turret Rotation"), 0);
    // This ends the subscription, so nothing is written in the next frame. The custom controller
    // must then release its button and return its axis to 0 instead of keeping the last values.
    control.Object().SetActive(false);
    app.Frame();
    EXPECT_TRUE(!player->GetButton("Fire Primary") && player->GetButtonUp("Fire Primary"));
    EXPECT_EQ(player->GetAxis("Move Forward/Backward"), 0);
    EXPECT_EQ(app.log.Count("no button \"Joystick Y\""), 1);
}

TEST_F(InputMappingTest, ATapWithinOneFrameFiresOnce) {
    app.Create("control").Add<FireControl>().item = &AddItem("fire", {100, 100, 0}, {40, 40});
    // Touches are given in screen coordinates and the item is placed in world coordinates, so the
    // place goes through the camera first.
    const Vector3 place = camera.EngineCamera().WorldToScreen({100, 100, 0});
    // Both events are queued before the first frame. The item has to remember the press for one
    // frame, which gives "down" in the first, "up" in the second and nothing after that.
    devices.Feed({DeviceEvent::Kind::TouchDown, 0, place, {}});
    devices.Feed({DeviceEvent::Kind::TouchUp, 0, place, {}});
    std::string frames;
    for (int i = 0; i < 4; ++i) {
        app.Frame();
        frames += player->GetButtonDown("Fire Primary") ? "down " : player->GetButtonUp("Fire Primary") ? "up " : "- ";
    }
    EXPECT_EQ(frames, "down up - - ");
}

TEST_F(InputMappingTest, TellsWhichControllerIsActive) {
    InputMapping::ActiveControllerChanged().Add(On<&InputMappingTest::OnChanged>(this));
    // The second mouse move changes nothing, as the mouse is active already. Only W then causes
    // another entry, so two names are expected from four inputs.
    devices.Play(Script().MouseMove({5, 5}).Wait().MouseMove({6, 5}).Wait().KeyDown(Key::W).Wait().TouchDown({1, 1}));
    app.RunFor(0.1);
    EXPECT_EQ(changes, "Mouse Keyboard "); // a finger only moves the mouse along
    app.Create("control").Add<FireControl>();
    // Writing to the custom controller is enough to make it the active one.
    app.Frame();
    EXPECT_EQ(InputMapping::LastActiveController(), ControllerKind::Custom);
}

TEST_F(InputMappingTest, AMapSurvivesItsText) {
    InputMap& map = RobotKeys();
    // Two unusual elements have to survive the round trip: a key whose name contains a space and a
    // plus sign, and an element without a key.
    map.Create(ActionId("Zoom"), AxisContribution::Positive, FindKey("Keypad +"));
    map.Create(ActionId("Zoom"), AxisContribution::Positive, Key::None);
    map.elements.front().key = Key::P;
    for (const auto& each : player->UserAssignableMaps()) {
        const std::string text = player->ToXml(*each);
        ASSERT_TRUE(player->AddMapFromXml(text));
        // The map is looked up again by controller and category, so the text comes from what the
        // player holds now. Equal texts mean that nothing was lost or reordered.
        EXPECT_EQ(player->ToXml(*player->FirstMap(each->controller, each->category)), text);
    }
    EXPECT_EQ(player->UserAssignableMaps().size(), 12u);
    EXPECT_EQ(RobotKeys().TypeName() + RobotKeys().HardwareIdentifier(), "KeyboardMapKeyboard");
    const InputMap& custom = *player->FirstMap(ControllerKind::Custom, 6);
    EXPECT_EQ(custom.TypeName() + custom.HardwareIdentifier(), "CustomControllerMaptouchController");
    // P was put on the first element before the round trip. That it moves the robot shows that the
    // map read from text is in use and enabled, not merely stored.
    devices.Play(Script().KeyDown(Key::P));
    app.Frame();
    EXPECT_EQ(player->GetAxis("Move Forward/Backward"), 1);
}

TEST_F(InputMappingTest, ADamagedTextLeavesTheOldMap) {
    const std::string good = player->ToXml(RobotKeys());
    // Changes the first occurrence in a copy of the good text. If `from` does not occur, `replace`
    // throws `std::out_of_range`, so a changed format makes the test fail instead of passing for
    // the wrong reason.
    const auto with = [&](std::string_view from, std::string_view to) {
        std::string text = good;
        return text.replace(text.find(from), from.size(), to);
    };
    // The first four are broken as a whole: empty, cut in half, without the last closing tag, and
    // two documents in a row. Each of the others spoils one value in a text that is otherwise
    // good, so one missing check lets exactly that row through.
    const std::string texts[] = {
        "",
        good.substr(0, good.size() / 2),
        good.substr(0, good.rfind('<')),
        good + good,
        with("version=\"1\"", "version=\"2\""),
        with("category=\"6\"", "category=\"7\""),
        with("action=\"8\"", "action=\"8x\""),
        with("id=\"1\"", "id=\"0\""),
        with("\"Positive\"", "\"Upwards\""),
        with("\"Space\"", "\"Spice\""),
        with("KeyboardMap", "KeyboardMop"),
    };
    for (const std::string& text : texts) EXPECT_FALSE(player->AddMapFromXml(text)) << text;
    // After all the refusals the map still gives the same text, so a text must be checked
    // completely before it replaces anything.
    EXPECT_EQ(player->ToXml(RobotKeys()), good);
}

TEST_F(InputMappingTest, MapsAreReplacedRemovedAndReset) {
    InputMap& map = RobotKeys();
    const int id = map.elements.front().id;
    // Turns the first element, which drove another action, into a second source for "Auto Walk".
    // It comes before the default R in the map, so `FirstSourceOf` says T until the element is
    // deleted and R afterwards.
    EXPECT_TRUE(map.Replace(id, ActionId("Auto Walk"), AxisContribution::Positive, Key::T));
    EXPECT_EQ(player->FirstSourceOf("Auto Walk"), "T");
    EXPECT_TRUE(map.Delete(id) && !map.Delete(id) && !map.Replace(id, 0, AxisContribution::Positive, Key::T));
    EXPECT_EQ(player->FirstSourceOf("Auto Walk"), "R");
    player->RemoveUserAssignableMaps(ControllerKind::Keyboard);
    EXPECT_FALSE(player->FirstMap(ControllerKind::Keyboard, 6));
    EXPECT_EQ(player->FirstSourceOf("Fire Primary"), "");
    EXPECT_TRUE(player->FirstMap(ControllerKind::Custom, 6)); // the controls on the screen stay
    // The map that holds "Back" is not among the assignable ones, so a player can still go back
    // after clearing the keys.
    EXPECT_EQ(player->FirstSourceOf("Back"), "Escape");
    player->LoadDefaultMaps(ControllerKind::Keyboard);
    // The reloaded map has to take over the enabled state of its category, or the keys would be
    // dead after a reset.
    EXPECT_TRUE(player->IsEnabled(RobotKeys())); // as before
    EXPECT_NE(player->FirstSourceOf("Auto Walk"), "");
}

TEST_F(InputMappingTest, AKeyIsCalledAsItIsPrintedAndStoredByItsPlace) {
    // Only two keys get a label. D has none here and falls back to its own name.
    devices.keyLabels = {{Key::W, "Z"}, {Key::A, "Q"}}; // French
    EXPECT_EQ(player->FirstSourceOf("Move Forward"), "Z");
    EXPECT_EQ(player->FirstSourceOf("Turn Left"), "Q");
    EXPECT_EQ(player->FirstSourceOf("Turn Right"), "D");
    EXPECT_EQ(devices.KeyLabel(Key::UpArrow), "↑");
    const std::string stored = player->ToXml(RobotKeys());
    // The text holds W, the place of the key, and not the printed Z. A stored map therefore keeps
    // its places when the keyboard layout changes.
    EXPECT_NE(stored.find("\"W\""), std::string::npos);
    EXPECT_EQ(stored.find("\"Z\""), std::string::npos);
}

TEST_F(InputMappingTest, BehaviorsSurviveTheirText) {
    InputBehavior& behavior = player->behaviors.front();
    behavior.axisSensitivity = 0.3f;
    const std::string text = behavior.ToXml();
    behavior.axisSensitivity = 0.5f;
    // In order: no text, a negative sensitivity, one beyond the range of a float, and an
    // acceptable one under id 1, where the id alone is the reason to refuse.
    for (const char* bad : {"", "<InputBehavior version=\"1\" id=\"0\" axisSensitivity=\"-1\"/>",
                            "<InputBehavior version=\"1\" id=\"0\" axisSensitivity=\"1e99\"/>",
                            "<InputBehavior version=\"1\" id=\"1\" axisSensitivity=\"1\"/>"})
        EXPECT_FALSE(behavior.FromXml(bad)) << bad;
    devices.Play(Script().KeyDown(Key::W));
    app.Frame();
    // A held key counts 1 and is multiplied by the sensitivity, 1 * 0.5. It also shows that the
    // refused texts have left the 0.5 alone.
    EXPECT_EQ(player->GetAxis("Move Forward/Backward"), 0.5f);
    EXPECT_TRUE(behavior.FromXml(text));
    EXPECT_EQ(behavior.axisSensitivity, 0.3f);
}

} // namespace
