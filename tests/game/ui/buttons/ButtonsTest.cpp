/*
 * Checks the small scripts that change how parts of the interface look: buttons that are
 * deactivated, pressed or switched, tables of states, and badges with a value. A script is mostly
 * built on a sleeping object, given its references, and then woken, because waking applies the
 * initial look. Several tests then paint a colour of their own over the result, so that an
 * unwanted second application would show.
 */
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/buttons/ButtonOff.h"
#include "game/ui/buttons/LumiskUpDownButton.h"
#include "game/ui/indicators/AnimatedIndicator.h"
#include "game/ui/state/ActivationScript.h"
#include "game/ui/state/ChangeElementStateRequestInfo.h"
#include "game/ui/state/StateVisualizer.h"
#include "game/ui/tweens/TweenBlink.h"
#include "support/Ui2dFixture.h"

using namespace engine;
using namespace game;

namespace {

class ButtonsTest : public Ui2dFixture {};

TEST_F(ButtonsTest, ADeactivatedButtonFadesAndCantBeClicked) {
    Ui2dItem& item = AddItem("button", {100, 100, 0}, {80, 40});
    SceneObject& lock = app.Create("lock");
    SceneObject& shine = app.Create("shine");
    auto& picture = app.Create("picture").Add<Ui2dSlicedSprite>();
    auto& badge = app.Create("badge").Add<Ui2dSlicedSprite>();
    picture.color = badge.color = Color(0.5f, 0.25f, 0, 1);
    SceneObject& object = app.CreateAsleep("script");
    auto& button = object.Add<ActivatedUpDownButton>();
    button.uiItem = &item;
    button.activatedGO = &shine;
    // The empty entry tries whether gaps in the list are passed over.
    button.disactivatedObjects = {&lock, nullptr};
    button.objectsToChangeAlpha = {&picture.Object()};
    button.objectsToHide = {&badge.Object()};
    button.SetActivated(false); // before its creation: only kept
    EXPECT_TRUE(item.IsEnabled());
    app.Wake(object);
    EXPECT_FALSE(item.IsEnabled());
    EXPECT_TRUE(lock.IsActive());
    EXPECT_FALSE(shine.IsActive());
    // Only the alpha changes: 0.6 for what fades and 0 for what is hidden, while the other
    // channels stay.
    EXPECT_EQ(picture.color, Color(0.5f, 0.25f, 0, 0.6f));
    EXPECT_EQ(badge.color.a, 0);

    // This alpha serves as a mark: a repainting would turn it back to 0.6.
    picture.color.a = 0.3f;
    button.SetActivated(false); // no change, no repainting
    EXPECT_EQ(picture.color.a, 0.3f);
    button.SetActivated(true);
    EXPECT_EQ(picture.color.a, 1);
    EXPECT_TRUE(item.IsEnabled());
    // With this flag the item stays clickable while the button is deactivated.
    button.alwaysActiveUIItem = true;
    button.SetActivated(false);
    EXPECT_TRUE(item.IsEnabled());
}

TEST_F(ButtonsTest, OnlyWhatCanLookPressedNeedsAnItem) {
    SceneObject& light = app.Create("light");
    const auto add = [&](const std::string& name, SceneObject* down) {
        SceneObject& object = app.CreateAsleep(name);
        auto& button = object.Add<ActivatedUpDownButton>();
        button.activatedGO = &light;
        button.downObject = down;
        app.Wake(object);
        return &button;
    };
    // Without a down object it is a mere switch, which works without an item and without
    // complaint. The second one has a down object and still no item, so it is logged by name.
    add("switch", nullptr)->SetActivated(false);
    EXPECT_FALSE(light.IsActive());
    EXPECT_FALSE(app.log.Has("no item that could be clicked"));
    add("button", &app.Create("down"));
    EXPECT_TRUE(app.log.Has("'button' has no item that could be clicked"));
}

TEST_F(ButtonsTest, APressedButtonChangesItsColours) {
    Ui2dItem& item = AddItem("button", {100, 100, 0}, {80, 40});
    Ui2dTextMesh& label = AddLabel("Go");
    auto& button = item.Object().Add<LumiskUpDownButton>();
    button.objectsToChangeColor = {&label.Object()};
    button.upStateLabelColor = Colors::GREEN;
    button.downStateLabelColor = Colors::RED;
    // One frame without any touch must already give the label the colour of the up state.
    app.Frame();
    EXPECT_EQ(label.color, Colors::GREEN);
    Down({100, 100});
    EXPECT_EQ(label.color, Colors::RED);
    Up({100, 100});
    EXPECT_EQ(label.color, Colors::GREEN);
}

TEST_F(ButtonsTest, AScriptGivesItsObjectsTheStatesLook) {
    Ui2dTextMesh& label = AddLabel("as it was");
    auto& frame = app.Create("frame").Add<Ui2dSlicedSprite>();
    auto& plain = app.Create("plain").Add<Ui2dSprite>();
    SceneObject& object = app.CreateAsleep("script");
    auto& script = object.Add<ActivationScript>();
    script.states.resize(3);
    // Adds one element to a state and hands it out to be filled in. The reference is used at once,
    // since the next addition to the same state may move the elements.
    const auto look = [&](int state, SceneObject& of) -> ActivationScript::ElementState& {
        auto& elements = script.states[static_cast<std::size_t>(state)].elementsArray;
        elements.emplace_back().go = &of;
        return elements.back();
    };
    look(0, label.Object()).isActive = false;
    look(1, label.Object()).isActive = true;
    look(1, label.Object()).color = Colors::RED;
    look(1, frame.Object()).size = Vector3(7, 8, 0);
    look(1, frame.Object()).localRotation = Vector3(0, 0, 90);
    look(2, label.Object()).text = "ready";
    script.states[2].description = "ready";
    script.states[2].elementsArray.emplace_back(); // of nothing
    // An initial state beyond the end is brought back to the last one, so of three states 7 gives
    // 2.
    script.initState = 7;
    app.Wake(object);
    EXPECT_EQ(script.State(), 2);
    EXPECT_EQ(label.text, "ready");
    EXPECT_EQ(script.StateString(), "ready");

    script.SetActivated(true);
    EXPECT_TRUE(script.Activated());
    // State 1 has no description, so its number stands in; state 2 gave its description above.
    EXPECT_EQ(script.StateString(), "1");
    EXPECT_EQ(label.color, Colors::RED);
    // State 1 sets no text for the label, and what a state doesn't set stays as the state before
    // left it.
    EXPECT_EQ(label.text, "ready");
    EXPECT_EQ(frame.dimensions, Vector2(7, 8));
    EXPECT_NEAR(frame.Object().LocalAngles().z, 90, 1e-3);
    label.color = Colors::BLUE;
    // The current state isn't applied again, and 3 and -1 lie outside 0 to 2. Unlike the initial
    // state, they are ignored rather than brought into the range, and the blue label proves that
    // nothing was painted.
    for (const int ignored : {1, 3, -1}) script.SetState(ignored);
    EXPECT_EQ(label.color, Colors::BLUE);
    EXPECT_EQ(script.State(), 1);
    script.SetActivated(false);
    EXPECT_FALSE(label.Object().IsActive());

    // Added while state 0 is current, so that the change to state 1 really applies it. A plain
    // sprite can't take a size, which is logged.
    look(1, plain.Object()).size = Vector3(1);
    script.SetState(1);
    EXPECT_TRUE(app.log.Has("Unsupported Sprite Type! You must assign needed action to"));
}

TEST_F(ButtonsTest, ABadgeIsThereWhileItHasAValue) {
    class Counted : public TweenBase {
    public:
        void Play() override { ++plays; }
        int plays = 0;
    };
    Ui2dTextMesh& label = AddLabel("old");
    SceneObject& object = app.CreateAsleep("badge");
    auto& badge = object.Add<AnimatedIndicator>();
    auto& tween = app.Create("tween").Add<Counted>();
    badge.lblValue = &label;
    badge.tweenBase = &tween;
    app.Wake(object);
    // Waking without a value hides the badge, whatever text the label had.
    EXPECT_FALSE(object.IsActive());
    badge.SetValue("3");
    EXPECT_TRUE(object.IsActive());
    app.RunFor(1);
    badge.SetValue("4");
    EXPECT_EQ(tween.plays, 2);
    app.RunFor(6.1);
    // Each new value played the tween once. With no further value it repeats by itself, twice in
    // 6.1 seconds, which brings 2 to 4.
    EXPECT_EQ(tween.plays, 4);
    // An empty value hides the badge and ends the repetition, so the count stays at 4.
    badge.SetValue("");
    app.RunFor(4);
    EXPECT_EQ(tween.plays, 4);
    EXPECT_FALSE(object.IsActive());
}

TEST_F(ButtonsTest, FlagsShowTheirObjects) {
    SceneObject& vipOnline = app.Create("vipOnline");
    SceneObject& selfOnline = app.Create("selfOnline");
    const VisualStateOfPlayer entries[] = {{{PlayerVisualState::Online, PlayerVisualState::Vip}, {&vipOnline}},
                                           {{PlayerVisualState::Online, PlayerVisualState::Self}, {&selfOnline}}};
    // Both entries ask for Online, but the second also asks for Self, which isn't set. One shared
    // flag isn't enough to show its object.
    StateVisualizer::SetState<PlayerVisualState>(PlayerVisualState::Online | PlayerVisualState::Vip, entries);
    EXPECT_TRUE(vipOnline.IsActive());
    EXPECT_FALSE(selfOnline.IsActive());
}

TEST_F(ButtonsTest, ASwitchShowsItsGroup) {
    auto& picture = app.Create("picture").Add<Ui2dSprite>();
    SceneObject& group = app.Create("group");
    auto& button = app.Create("button").Add<ButtonOff>();
    button.Button = &picture;
    button.OffGroup = {&group};
    // The switch starts as off, so the first action shows the group and whitens the picture, and
    // the second reverses both.
    for (const bool isOn : {true, false}) {
        button.Action();
        EXPECT_EQ(group.IsActive(), isOn);
        EXPECT_EQ(picture.color, isOn ? Colors::WHITE : Colors::GRAY);
    }
}

} // namespace
