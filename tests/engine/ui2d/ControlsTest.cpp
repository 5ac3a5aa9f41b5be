/*
 * Drives buttons, toggles, sliders and text inputs by simulated touches and typed keys, and checks
 * both their state and how often they tell of a change. A Listener attached to a control's event
 * counts the calls and can run code inside them, which shows what state a handler sees. Text
 * reaches an input through Devices and takes effect in the frame that follows.
 */
#include "engine/ui2d/Ui2dSlider.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "engine/ui2d/Ui2dTouches.h"
#include "engine/ui2d/Ui2dUpDownButton.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

/// Runs a test's own code when an event comes.
class Listener : public Component {
public:
    void Hear() {
        ++count;
        // Tests that need no more than the count leave the function empty, and calling an empty
        // std::function would throw.
        if (then) then();
    }
    int count = 0;
    std::function<void()> then;
};

class ControlsTest : public Ui2dFixture {
protected:
    // Puts the control on the same object as a new item of 40 by 40, so that touches at the given
    // place reach it.
    template <class Control>
    Control& AddControl(const std::string& name, const Vector3& place = {100, 100, 0}) {
        return AddItem(name, place, {40, 40}).Object().Add<Control>();
    }
    Listener& listener = app.Create("listener").Add<Listener>();
};

TEST_F(ControlsTest, AnUpDownButtonShowsItsDownObjectWhilePressed) {
    SceneObject& down = app.Create("down");
    // Created asleep so that the item and the down object are set before the button wakes; waking
    // is what hides the down object.
    auto& button = app.CreateAsleep("button").Add<Ui2dUpDownButton>();
    button.uiItem = &AddItem("item", {100, 100, 0}, {40, 40});
    button.downObject = &down;
    app.Wake(button.Object());
    EXPECT_FALSE(down.IsActive());
    Down({100, 100});
    EXPECT_TRUE(down.IsActive());
    // Sliding off the button ends the press although the finger is still down.
    Move({200, 100});
    EXPECT_FALSE(down.IsActive());
}

TEST_F(ControlsTest, AToggleFlipsAfterTheClickHandlers) {
    auto& toggle = AddControl<Ui2dToggle>("toggle");
    std::string seen;
    listener.then = [&] { seen += toggle.isOn ? "on " : "off "; };
    toggle.OnToggled.Add(On<&Listener::Hear>(&listener));
    toggle.uiItem->OnClick.Add(On<&Listener::Hear>(&listener)); // later than the toggle itself
    Click({100, 100});
    Click({100, 100});
    // Each click is heard twice, first from the item and then from the toggle. The first click
    // gives "off" before the flip and "on" after it, the second "on" and then "off".
    EXPECT_EQ(seen, "off on on off ");
    // Setting the state from code raises no OnToggled, so the count stays at the 4 calls of the
    // two clicks.
    toggle.SetIsOn(true);
    EXPECT_EQ(listener.count, 4);
}

TEST_F(ControlsTest, AToggleGroupTellsOnlyOfRealChanges) {
    auto& first = AddControl<Ui2dToggle>("first");
    auto& second = AddControl<Ui2dToggle>("second", {200, 100, 0});
    auto& third = AddControl<Ui2dToggle>("third", {300, 100, 0});
    auto& group = app.Create("group").Add<Ui2dToggleGroup>();
    group.OnChanged.Add(On<&Listener::Hear>(&listener));
    // Handing over the toggles selects the first one without telling the listeners.
    group.SetToggles({&first, &second, &third});
    EXPECT_EQ(listener.count, 0);
    EXPECT_TRUE(first.isOn);

    int inside = -1;
    // Reads the index during the event, which shows that the new selection is in place before the
    // listeners hear of it.
    listener.then = [&] { inside = group.selectedIndex; };
    group.SetSelectedIndex(2);
    EXPECT_EQ(inside, 2); // within the call
    group.SetSelectedIndex(2);
    Click({300, 100}); // the selected one stays on
    EXPECT_EQ(listener.count, 1);
    EXPECT_EQ(group.SelectedToggle(), &third);
    Click({200, 100});
    EXPECT_EQ(listener.count, 2);
    EXPECT_TRUE(second.isOn && !third.isOn);

    // The group keeps the selected number, not the selected toggle: number 1 was second and is now
    // first, which therefore goes on while third stays off.
    group.SetToggles({&third, &first});
    EXPECT_EQ(group.selectedIndex, 1);
    EXPECT_TRUE(first.isOn && !third.isOn);
    Click({200, 100}); // no longer one of the group
    // A number out of range is logged and leaves the selection alone, without an event.
    group.SetSelectedIndex(5);
    EXPECT_EQ(listener.count, 2);
    EXPECT_TRUE(app.log.Has("can't select number 5"));
}

TEST_F(ControlsTest, ASliderTellsOfEachDifferentValue) {
    auto& slider = AddControl<Ui2dSlider>("slider");
    slider.thumb = &app.Create("thumb", &slider.Object());
    slider.OnChanged.Add(On<&Listener::Hear>(&listener));
    const struct {
        float written;
        float value;
        int told;
    } cases[] = {{0.5f, 0.5f, 1}, {0.5f, 0.5f, 1}, {7, 1, 2}, {1.5f, 1, 2}, {-1, 0, 3}, {NAN, 0, 3}};
    for (const auto& [written, value, told] : cases) {
        slider.SetValue(written);
        EXPECT_EQ(slider.value, value);
        EXPECT_EQ(listener.count, told) << written;
    }
    // The value follows from the distance to x = 100 over a length of 100: 110 gives 0.1 and 175
    // gives 0.75, with the thumb at 75.
    Down({110, 100});
    EXPECT_NEAR(slider.value, 0.1f, 1e-5);
    Move({175, 500}); // also outside its area
    EXPECT_NEAR(slider.value, 0.75f, 1e-5);
    EXPECT_NEAR(slider.thumb->LocalPosition().x, 75, 1e-3);
}

// An input with its label and hint already attached; the listener counts its text changes.
class TextInputTest : public ControlsTest {
protected:
    TextInputTest() {
        input.label = &label;
        input.hint = &hint;
        input.OnTextChange.Add(On<&Listener::Hear>(&listener));
        input.SetHint("Your name");
    }
    // Feeds the whole text as one device event, then runs the frame in which the inputs take it.
    void Type(const char* text) {
        app.Use<Devices>().Feed({DeviceEvent::Kind::Type, 0, {}, text});
        app.Frame();
    }

    Ui2dTextMesh& label = AddLabel("");
    Ui2dTextMesh& hint = AddLabel("");
    Ui2dTextInput& input = AddControl<Ui2dTextInput>("input");
};

TEST_F(TextInputTest, TakesKeysWhileItHasTheFocus) {
    Type("lost");
    Click({100, 100});
    EXPECT_TRUE(input.HasFocus() && !hint.Object().IsActive());
    // With room for four characters the line break is dropped, "ик!!" adds just "ик", and the
    // backspace removes one whole character, not one byte. That makes three changes, and the label
    // ends with a cursor that is not part of the text.
    input.maxLength = 4;
    Type("Ёж\n");
    Type("ик!!");
    Type("\b");
    EXPECT_EQ(label.text, "Ёжи|");
    EXPECT_EQ(listener.count, 3);
    Click({500, 500});
    EXPECT_FALSE(input.HasFocus());
    Type("x");
    EXPECT_EQ(input.text, "Ёжи");
    // An empty text without the focus brings the hint back.
    input.SetText("");
    EXPECT_TRUE(hint.Object().IsActive());

    auto& other = AddControl<Ui2dTextInput>("other", {300, 100, 0});
    input.SetFocus(true);
    // One input holds the focus at a time, so giving it to another takes it from this one.
    other.SetFocus(true);
    EXPECT_FALSE(input.HasFocus());
    other.Object().SetActive(false);
    EXPECT_FALSE(other.HasFocus());
}

TEST_F(TextInputTest, AnInputMethodComposesWhereTheTextEnds) {
    Devices& devices = app.Use<Devices>();
    EXPECT_FALSE(devices.typingPlace);
    Click({100, 100});
    ASSERT_TRUE(devices.typingPlace);
    // Copied as a number because the place moves on with the text typed below.
    const float start = devices.typingPlace->from.x;
    Type("ab");
    EXPECT_GT(devices.typingPlace->from.x, start);
    EXPECT_GT(devices.typingPlace->to.y, devices.typingPlace->from.y);
    // Pressing elsewhere withdraws the typing place at once, but letters that arrive before the
    // finger lifts still go into the text. After the release they are lost.
    Down({500, 500});
    EXPECT_FALSE(devices.typingPlace);
    Type("c");
    EXPECT_EQ(input.text, "abc") << "what was composed when something else was pressed";
    Up({500, 500});
    Type("d");
    EXPECT_EQ(input.text, "abc");
}

TEST_F(TextInputTest, CanTakeTheFocusFromTheFirstLetterTyped) {
    Devices& devices = app.Use<Devices>();
    input.takesTyping = true;
    // A backspace has nothing to delete in an empty text, so it must not take the focus.
    Type("\b");
    EXPECT_FALSE(input.HasFocus());
    EXPECT_TRUE(devices.typingPlace) << "an input method needs it from the first key on";
    // The letter that brings the focus is kept as the first one of the text.
    Type("a");
    Type("b");
    EXPECT_EQ(input.text, "ab");
    auto& other = AddControl<Ui2dTextInput>("other", {300, 100, 0});
    other.SetFocus(true);
    // While another input has the focus, typing is not drawn away from it.
    Type("c");
    EXPECT_EQ(input.text, "ab");
    other.SetFocus(false);
    Ui2dItem& window = AddItem("window", {100, 100, -10}, {200, 200});
    Type("d");
    EXPECT_EQ(input.text, "ab") << "a window lies before it";
    window.Object().SetActive(false);
    Type("\b");
    EXPECT_EQ(input.text, "a") << "there is something to correct";
    // Here the typing place can exist without the focus, so switching the object off has to clear
    // it as well.
    input.SetFocus(false);
    app.Frame();
    input.Object().SetActive(false);
    EXPECT_FALSE(devices.typingPlace);
}

TEST_F(TextInputTest, TheTabKeyLeadsToTheNextOneAndBack) {
    auto& other = AddControl<Ui2dTextInput>("other", {300, 100, 0});
    input.next = &other;
    other.next = &input;
    input.SetFocus(true);
    // The tab takes effect in the middle of one event: "a" stays in the first input and "b"
    // already goes to the next.
    Type("a\tb");
    EXPECT_EQ(input.text, "a");
    EXPECT_EQ(other.text, "b");
    Type("\t");
    Type("c");
    EXPECT_EQ(input.text, "ac");
}

TEST_F(TextInputTest, TextWrittenByItsListenersRaisesNothing) {
    // Writes to the input from inside its own event. If that raised the event again, this would
    // never end.
    listener.then = [&] { input.SetText(input.text + "!"); };
    input.SetText("a");
    EXPECT_EQ(input.text, "a!");
    EXPECT_EQ(listener.count, 1);
    input.isPassword = true;
    // The listener adds its "!" to the three letters, so four stars are shown, one for each
    // character rather than each byte.
    input.SetText("жжж");
    EXPECT_EQ(label.text, "****");
}

TEST_F(TextInputTest, FollowsTheKeyboardOnTheScreen) {
    app.Use<Devices>().hasScreenKeyboard = true;
    input.SetText("a");
    input.maxLength = 3;
    input.SetFocus(true);
    const auto keyboard = app.Use<Devices>().Keyboard();
    ASSERT_TRUE(keyboard);
    // The keyboard now holds "abcd". The frame cuts it to three characters and writes the result
    // back, so that both sides agree.
    keyboard->text += "bcd";
    app.Frame();
    EXPECT_EQ(input.text, "abc");
    EXPECT_EQ(keyboard->text, "abc");
    // Finishing on the keyboard ends the focus and is not a cancel, whereas taking the focus away
    // from code is.
    keyboard->isDone = true;
    app.Frame();
    EXPECT_FALSE(input.HasFocus());
    EXPECT_TRUE(input.Keyboard()->isDone && !input.Keyboard()->isCancelled);
    input.SetFocus(true);
    input.SetFocus(false);
    EXPECT_TRUE(input.Keyboard()->isCancelled);
}

} // namespace
