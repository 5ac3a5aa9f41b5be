/*
 * Checks which events an item raises for touches and the mouse, and in what order. A listener
 * writes each event down as "name:event", and a test compares the whole text since its last look,
 * so missing, extra and misplaced events all show. The rule behind most cases is that a press
 * which began ends with one up and one release whatever happens between, while a click comes only
 * if the item was still pressed at the end. Others cover which item gets a touch and what several
 * fingers do.
 */
#include "engine/ui2d/Ui2dTouches.h"

#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

/// Writes down what an item tells.
class ItemListener : public Component {
public:
    void Listen(Ui2dItem& item) {
        item.OnDown.Add(On<&ItemListener::Down>(this));
        item.OnUp.Add(On<&ItemListener::Up>(this));
        item.OnClick.Add(On<&ItemListener::Click>(this));
        item.OnRelease.Add(On<&ItemListener::Release>(this));
        item.OnHoverOver.Add(On<&ItemListener::HoverOver>(this));
        item.OnHoverOut.Add(On<&ItemListener::HoverOut>(this));
    }
    // Empties the record as it hands it over, so each check sees what came since the one before.
    std::string Take() { return std::exchange(heard, ""); }

    // Run after the event is written down, so a test can change the item in the middle of its own
    // event.
    std::function<void(Ui2dItem&)> atDown;
    std::function<void(Ui2dItem&)> atUp;
    bool hearsHover = false;

private:
    void Add(const char* what, const Ui2dItem& item) { heard += fmt::format("{}:{} ", item.Object().name, what); }
    void Down(Ui2dItem& item) {
        // A question mark in the record means that IsPressed did not fit the event: it must be
        // true already in OnDown and false already in OnUp.
        Add(item.IsPressed() ? "down" : "down?", item);
        if (atDown) atDown(item);
    }
    void Up(Ui2dItem& item) {
        Add(item.IsPressed() ? "up?" : "up", item);
        if (atUp) atUp(item);
    }
    void Click(Ui2dItem& item) { Add("click", item); }
    void Release(Ui2dItem& item) { Add("release", item); }
    // Hover events are written down on request only, so they don't get into the texts the other
    // tests expect.
    void HoverOver(Ui2dItem& item) {
        if (hearsHover) Add("over", item);
    }
    void HoverOut(Ui2dItem& item) {
        if (hearsHover) Add("out", item);
    }

    std::string heard;
};

class ItemsTest : public Ui2dFixture {
protected:
    ItemsTest() { listener.Listen(item); }

    ItemListener& listener = app.Create("listener").Add<ItemListener>();
    Ui2dItem& item = AddItem("A", {100, 100, 0}, {40, 40});
};

TEST_F(ItemsTest, TellInOrder) {
    Click({100, 100});
    EXPECT_EQ(listener.Take(), "A:down A:up A:click A:release ");

    Down({100, 100});
    Move({200, 100}); // leaves
    EXPECT_EQ(listener.Take(), "A:down A:up ");
    EXPECT_TRUE(item.IsHeld() && !item.IsPressed());
    EXPECT_EQ(item.TouchPoint().x, 200);
    Move({100, 100}); // back again: not pressed any more
    Up({100, 100});
    EXPECT_EQ(listener.Take(), "A:release ");

    Click({300, 300});
    EXPECT_EQ(listener.Take(), "");
}

TEST_F(ItemsTest, ATapWithinOneFrameIsPressedForOneFrame) {
    // A script works in screen pixels, so the point in the world has to be converted first.
    const Vector3 pixels = camera.EngineCamera().WorldToScreen({100, 100, 0});
    // Without a Wait between them both events fall into the same frame. The release is put off to
    // the next one, so code that looks at IsPressed once a frame can't miss the tap.
    app.Use<Devices>().Play(Script().TouchDown(Vector2(pixels)).TouchUp(Vector2(pixels)));
    app.Frame();
    EXPECT_TRUE(item.IsPressed());
    EXPECT_EQ(listener.Take(), "A:down ");
    app.Frame();
    EXPECT_EQ(listener.Take(), "A:up A:click A:release ");
}

// None of these ways to end a press counts as a click, so "A:click" appears in no row.
TEST_F(ItemsTest, EachPressEndsOnceWhateverHappens) {
    const struct {
        const char* name;
        std::function<void()> happens;
    } cases[] = {
        {"item switched off", [&] { item.SetEnabled(false); }},
        {"object switched off", [&] { item.Object().SetActive(false); }},
        {"focus lost", [&] { app.SetFocus(false); }},
        {"cancelled",
         [&] {
             app.Use<Devices>().Feed({DeviceEvent::Kind::TouchCancel, 0});
         }},
        {"input switched off", [&] { Ui2dTouches::SetInputOn(false); }},
        {"destroyed", [&] { Destroy(item.Object()); }},
    };
    // Becomes empty when the item is destroyed. That case has to be the last one, as there is
    // nothing left to switch on again.
    const Ref<Ui2dItem> living = &item;
    for (const auto& oneCase : cases) {
        Down({100, 100});
        listener.Take();
        oneCase.happens();
        app.Frame();
        EXPECT_EQ(listener.Take(), "A:up A:release ") << oneCase.name;
        // The press is already over, so lifting the finger must not end it a second time.
        Up({100, 100});
        EXPECT_EQ(listener.Take(), "") << oneCase.name;
        if (!living) break;
        item.SetEnabled(true);
        item.Object().SetActive(true);
        Ui2dTouches::SetInputOn(true);
    }
}

TEST_F(ItemsTest, SwitchedOffByItsOwnListenersItStillEndsInOrder) {
    // Added after the first listener, so it hears each event later. If up were raised inside the
    // first listener's down, this one would hear them the wrong way round.
    ItemListener& second = app.Create("second").Add<ItemListener>();
    second.Listen(item);
    listener.atDown = [](Ui2dItem& pressed) { pressed.Object().SetActive(false); };
    Down({100, 100});
    EXPECT_EQ(second.Take(), "A:down A:up A:release ");
    Up({100, 100});

    listener.atDown = nullptr;
    // Switched off during up, the item still owes its release but gives no click.
    listener.atUp = [](Ui2dItem& pressed) { pressed.SetEnabled(false); };
    item.Object().SetActive(true);
    Click({100, 100});
    EXPECT_EQ(second.Take(), "A:down A:up A:release ");
}

TEST_F(ItemsTest, TheNearestGetsTheTouch) {
    Ui2dItem& other = AddItem("B", {110, 100, 0}, {40, 40});
    listener.Listen(other);
    // The point lies on both items. The result is the first letter of what was heard, thus the
    // name of the item hit, or empty if there was none.
    const auto hit = [&] {
        Click({105, 100});
        return listener.Take().substr(0, 1);
    };
    EXPECT_EQ(hit(), "B"); // shown last
    // A higher sorting order beats the item shown last, and a smaller z, nearer to the camera,
    // beats the sorting order in turn.
    item.Object().Add<Ui2dSlicedSprite>().sortingOrder = 1;
    EXPECT_EQ(hit(), "A");
    other.Object().SetLocalPosition({110, 100, -5});
    EXPECT_EQ(hit(), "B");
    // The collider decides what can be hit, so without it the touch goes on to the item behind.
    other.Object().Get<BoxCollider>()->SetEnabled(false);
    EXPECT_EQ(hit(), "A");
    // B still has no collider, and A is now on a layer the camera leaves out, so nothing is left
    // to hit.
    item.Object().SetLayer(11);
    camera.EngineCamera().layerMask = {~(1u << 11)};
    EXPECT_EQ(hit(), "");
}

TEST_F(ItemsTest, WithoutMultiTouchOnlyTheFirstFingerCounts) {
    listener.Listen(AddItem("B", {300, 100, 0}, {40, 40}));
    Down({100, 100}, 0);
    Down({300, 100}, 1);
    EXPECT_EQ(listener.Take(), "A:down B:down ");
    // Switched off while both fingers are down: at the next frame the second one's press ends
    // without a click. The first finger goes on and can still click.
    Ui2dTouches::SetMultiTouch(false);
    app.Frame();
    EXPECT_EQ(listener.Take(), "B:up B:release ");
    Up({300, 100}, 1);
    // A new press by the second finger is ignored as long as the first is down.
    Down({300, 100}, 1);
    Up({300, 100}, 1);
    Up({100, 100}, 0);
    EXPECT_EQ(listener.Take(), "A:up A:click A:release ");

    Down({600, 600}, 0); // on no item, but the first all the same
    Down({100, 100}, 1);
    EXPECT_EQ(listener.Take(), "");
}

TEST_F(ItemsTest, ASecondFingerOnTheSameItemChangesNothing) {
    // The item belongs to the finger that pressed it first. The other one neither presses it again
    // nor ends the press by lifting.
    Down({100, 100}, 0);
    Down({105, 100}, 1);
    Up({105, 100}, 1);
    EXPECT_EQ(listener.Take(), "A:down ");
    Up({100, 100}, 0);
    EXPECT_EQ(listener.Take(), "A:up A:click A:release ");
}

TEST_F(ItemsTest, AnItemThatKeepsItsFingerIsHeldAgainWhenItIsBack) {
    for (const bool keeps : {false, true}) {
        item.keepsFinger = keeps;
        Down({100, 100}, 0);
        Down({105, 100}, 1); // never had it
        // Hiding the item ends the press in both rounds. With keepsFinger the finger that had it
        // presses it anew when it is back, at 90 where it has moved meanwhile; otherwise the touch
        // point stays at 100.
        item.Object().SetActive(false);
        Move({90, 100}, 0);
        item.Object().SetActive(true);
        app.Frame();
        EXPECT_EQ(listener.Take(), keeps ? "A:down A:up A:release A:down " : "A:down A:up A:release ");
        EXPECT_FLOAT_EQ(item.TouchPoint().x, keeps ? 90 : 100);
        Up({90, 100}, 0);
        app.Frame();
        EXPECT_EQ(listener.Take(), keeps ? "A:up A:click A:release " : "");
        // Lifts the second finger too, so the next round starts with none down.
        Up({105, 100}, 1);
    }
}

// Taps A and then B in quick succession. If the first tap hid or covered A, the second was
// probably meant for what was there before, so B must not get it. Merely disabling A in its place
// changes nothing, and the mouse is exempt.
TEST_F(ItemsTest, TheSecondOfTwoQuickTapsBelongsToTheFirstWhenThatOnesItemIsReplaced) {
    Ui2dItem& neighbour = AddItem("B", {150, 100, 0}, {40, 40});
    listener.Listen(neighbour);
    // Lies before A at the same place and has no listener, so it shows just by keeping the second
    // tap from B.
    Ui2dItem& cover = AddItem("C", {100, 100, -5}, {40, 40});
    const struct {
        const char* name;
        std::function<void()> happens;
        bool reachesNeighbour;
        bool isAtDown = false; ///< while the finger is still on it
    } cases[] = {
        {"nothing happens", [] {}, true},
        {"switched off in its place", [&] { item.SetEnabled(false); }, true},
        {"switched off by the press", [&] { item.SetEnabled(false); }, true, true},
        {"hidden", [&] { item.Object().SetActive(false); }, false},
        {"hidden and shown again",
         [&] {
             item.Object().SetActive(false);
             item.Object().SetActive(true);
         },
         false},
        {"covered", [&] { cover.Object().SetActive(true); }, false},
        {"switched off and covered",
         [&] {
             item.SetEnabled(false);
             cover.Object().SetActive(true);
         },
         false},
    };
    using Kind = DeviceEvent::Kind;
    for (const bool isMouse : {false, true}) {
        for (const auto& oneCase : cases) {
            cover.Object().SetActive(false);
            item.SetEnabled(true);
            item.Object().SetActive(true);
            // Lets a second pass, so the last tap of one case and the first of the next are not
            // taken for a quick pair.
            app.RunFor(1);
            for (const float x : {100, 150}) { // 50 of 720 pixels
                if (isMouse) Feed(Kind::MouseMove, {x, 100}, 0);
                Feed(isMouse ? Kind::MouseDown : Kind::TouchDown, {x, 100}, 0);
                if (x == 100 && oneCase.isAtDown) oneCase.happens();
                Feed(isMouse ? Kind::MouseUp : Kind::TouchUp, {x, 100}, 0);
                if (x == 100 && !oneCase.isAtDown) oneCase.happens();
            }
            // Take also clears the events of A, which differ from case to case and are not
            // compared.
            EXPECT_EQ(listener.Take().find("B:click") != std::string::npos, isMouse || oneCase.reachesNeighbour)
                << oneCase.name << isMouse;
        }
    }
}

TEST_F(ItemsTest, TheMousePressesAndHovers) {
    listener.hearsHover = true;
    const Vector2 on(camera.EngineCamera().WorldToScreen({100, 100, 0}));
    // Three waits make four frames: move on, press, release, move away. The loop below runs just
    // as many.
    app.Use<Devices>().Play(Script().MouseMove(on).Wait().MouseDown().Wait().MouseUp().Wait().MouseMove({0, 0}));
    for (int i = 0; i < 4; ++i) app.Frame();
    EXPECT_EQ(listener.Take(), "A:over A:down A:up A:click A:release A:out ");
}

} // namespace
