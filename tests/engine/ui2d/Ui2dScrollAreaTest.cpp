/*
 * Drives a scroll area with touches, mouse, wheel and direct calls, and checks where its content
 * ends up and which events its items raise. The value runs from 0 to 1 over the content length
 * minus the visible length, here 600 - 200 = 400 units, and the content is shifted by that share.
 * A listener writes down the item events in the order they come, so a test can tell a tap from a
 * swipe. Other tests link a scroll bar, exchange the content or let a container set its length.
 */
#include "engine/ui2d/Ui2dScrollArea.h"

#include "engine/render/DrawList.h"
#include "engine/ui2d/Ui2dContainer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

class ScrollListener : public Component {
public:
    void Down(Ui2dItem& item) { heard += item.Object().name + ":down "; }
    void Up(Ui2dItem& item) { heard += item.Object().name + ":up "; }
    void Click(Ui2dItem& item) { heard += item.Object().name + ":click "; }
    // Asks the area during the event, so it also shows that a swipe still counts as one while the
    // items are released. The area must be set before the first release.
    void Release(Ui2dItem& item) { heard += item.Object().name + (area->IsSwiping() ? ":swiped " : ":release "); }
    void Scroll() { ++scrolls; }
    void Listen(Ui2dItem& item) {
        item.OnDown.Add(On<&ScrollListener::Down>(this));
        item.OnUp.Add(On<&ScrollListener::Up>(this));
        item.OnClick.Add(On<&ScrollListener::Click>(this));
        item.OnRelease.Add(On<&ScrollListener::Release>(this));
    }
    // Hands over the events heard since the last call and starts afresh.
    std::string Take() { return std::exchange(heard, ""); }

    Ui2dScrollArea* area = nullptr;
    std::string heard;
    int scrolls = 0;
};

/// A view of 200 units from y = 500 down onto a content of 600, with a button 100 below its start.
class Ui2dScrollAreaTest : public Ui2dFixture {
protected:
    // The members below are made before this body runs, in the order of their declaration: the
    // area must precede the background and the content, and the content the button, since each is
    // the parent of the next.
    Ui2dScrollAreaTest() {
        area.Object().SetLocalPosition({500, 500, 0});
        area.content = &content;
        area.visibleLength = 200;
        area.backgroundItem = &background;
        area.SetContentLength(600);
        // Added after the length is set, so that scrolls counts only what the tests do.
        area.OnScroll.Add(On<&ScrollListener::Scroll>(&listener));
        listener.area = &area;
        listener.Listen(button);
        listener.Listen(background);
    }

    ScrollListener& listener = app.Create("listener").Add<ScrollListener>();
    Ui2dScrollArea& area = app.Create("area").Add<Ui2dScrollArea>();
    // Lies behind the button, at z = 5, and fills the view: x from 400 to 600, y from 300 to 500.
    Ui2dItem& background = AddItem("back", {0, -100, 5}, {200, 200}, &area.Object());
    SceneObject& content = app.Create("content", &area.Object());
    Ui2dItem& button = AddItem("button", {0, -100, 0}, {100, 40}, &content);
};

TEST_F(Ui2dScrollAreaTest, TheValueMovesTheContentAtOnce) {
    area.SetValue(0.5f);
    EXPECT_EQ(content.LocalPosition().y, 200);
    area.SetValue(3);
    EXPECT_EQ(area.Value(), 1);
    EXPECT_EQ(content.LocalPosition().y, 400);
    EXPECT_EQ(listener.scrolls, 2);
    // The value stays 1, but only 300 - 200 = 100 units are left to scroll.
    area.SetContentLength(300);
    EXPECT_EQ(content.LocalPosition().y, 100);
    area.SetContentLength(150); // shorter than the view
    EXPECT_EQ(area.Value(), 0);
    EXPECT_EQ(content.LocalPosition().y, 0);
    area.SetValue(1);
    EXPECT_EQ(area.Value(), 0);
}

TEST_F(Ui2dScrollAreaTest, ATapInsideClicksAndTellsTheBackground) {
    Down({500, 400});
    // About 19 units from the start, less than the 24 that a finger may stray in a tap.
    Move({505, 418}); // a fingertip rolls
    Up({505, 418});
    // The background hears down, up and release along with the button, but the click goes to the
    // button alone.
    EXPECT_EQ(listener.Take(), "button:down back:down button:up button:click button:release back:up back:release ");
    Click({580, 320});
    EXPECT_EQ(listener.Take(), "back:down back:up back:click back:release ");
}

TEST_F(Ui2dScrollAreaTest, ASwipeScrollsAndClicksNothing) {
    Down({500, 400});
    Move({500, 425});
    // 25 units make it a swipe: both items get their up at once, without a click, and the release
    // follows when the finger lifts.
    EXPECT_EQ(listener.Take(), "button:down back:down button:up back:up ");
    EXPECT_TRUE(area.IsSwiping());
    Move({500, 500});
    EXPECT_NEAR(content.LocalPosition().y, 100, 1e-3);
    // The lift at the starting point also takes the content back to 0, from where the next swipe
    // begins.
    Up({500, 400}); // back on the button
    EXPECT_EQ(listener.Take(), "button:swiped back:swiped ");
    EXPECT_FALSE(area.IsSwiping());

    Down({500, 400});
    Up({500, 460}); // moved and lifted within one frame
    EXPECT_EQ(listener.Take(), "button:down back:down button:up back:up button:swiped back:swiped ");
    EXPECT_NEAR(content.LocalPosition().y, 60, 1e-3);
}

TEST_F(Ui2dScrollAreaTest, ASlowSwipeBeginsWithoutAJump) {
    Down({500, 400});
    area.SetValue(0.25f); // the page itself moves it
    for (int way = 1; way <= 30; ++way) Move({500, 400 + way});
    // The value put the content at 0.25 * 400 = 100. The small steps up to 24 units move nothing,
    // so 30 - 24 = 6 are added. A single long move, as in the test before, counts in full.
    EXPECT_NEAR(content.LocalPosition().y, 100 + 6, 1e-3); // without the 24 units of a tap
}

TEST_F(Ui2dScrollAreaTest, TheMouseSwipesSoonerThanAFinger) {
    for (const auto& [way, isSwipe] : {std::pair(8, false), {11, true}}) {
        Feed(DeviceEvent::Kind::MouseMove, {500, 400}, 0);
        Feed(DeviceEvent::Kind::MouseDown, {}, 0);
        Feed(DeviceEvent::Kind::MouseMove, {500, 400 + way}, 0);
        EXPECT_EQ(area.IsSwiping(), isSwipe) << way;
        Feed(DeviceEvent::Kind::MouseUp, {}, 0);
    }
}

TEST_F(Ui2dScrollAreaTest, AHorizontalOneFollowsTheFingerToo) {
    area.isVertical = false;
    Down({500, 400});
    Move({400, 400});
    // Sideways the content moves to the left as the value grows: 100 of 400 units give 0.25.
    EXPECT_NEAR(content.LocalPosition().x, -100, 1e-3);
    EXPECT_NEAR(area.Value(), 0.25f, 1e-5);
}

TEST_F(Ui2dScrollAreaTest, TheScrollBarAndTheAreaFollowEachOther) {
    // Asleep until the bar and the lengths are set, so that the area wakes with all of them in
    // place.
    auto& other = app.CreateAsleep("other").Add<Ui2dScrollArea>();
    AddItem("bar", {0, 0, 0}, {10, 200}).Object().Add<Ui2dScrollBar>();
    auto& bar = *app.Find("bar")->Get<Ui2dScrollBar>();
    other.scrollBar = &bar;
    other.visibleLength = 100;
    other.contentLength = 300;
    app.Wake(other.Object());
    bar.SetValue(0.5f);
    EXPECT_EQ(other.Value(), 0.5f);
    other.SetValue(0.25f);
    EXPECT_EQ(bar.value, 0.25f);
    other.SetContentLength(50);
    EXPECT_EQ(bar.value, 0);
}

TEST_F(Ui2dScrollAreaTest, AnotherContentStartsAtItsOwnPlace) {
    area.SetValue(0.5f);
    SceneObject& other = app.Create("other", &area.Object());
    other.SetLocalPosition({0, -7, 0});
    area.SetContent(&other);
    EXPECT_EQ(content.LocalPosition().y, 0);
    // The value of 0.5 is kept, and its 200 units are added to the place the new content had: -7 +
    // 200 = 193. The old content goes back to its own place.
    EXPECT_EQ(other.LocalPosition().y, 193);
    area.SetContent(&content);
    EXPECT_EQ(other.LocalPosition().y, -7);
    EXPECT_EQ(content.LocalPosition().y, 200);
}

TEST_F(Ui2dScrollAreaTest, AContainerStacksItemsAndKeepsTheLength) {
    auto& stack = content.Add<Ui2dContainer>();
    stack.spacing = 10;
    const auto add = [&](const char* name, float height, int index) -> SceneObject& {
        SceneObject& object = app.Create(name);
        auto& layout = object.Add<Ui2dLayout>();
        layout.lowerLeft = {-50, -height / 2, 0}; // around its middle
        layout.upperRight = {50, height / 2, 0};
        stack.Add(layout, index);
        return object;
    };
    SceneObject& old = add("old", 100, 0);
    SceneObject& young = add("young", 40, 0);
    // The layout's upper left corner goes to the start of the stack, so the object itself lies
    // half a width to the right and half a height below. The old one follows at 40 + 10 + 50 =
    // 100, and the length is 40 + 10 + 100 = 150.
    EXPECT_EQ(young.LocalPosition(), Vector3(50, -20, 0));
    EXPECT_EQ(old.LocalPosition(), Vector3(50, -100, 0));
    EXPECT_EQ(area.ContentLength(), 150);
    SceneObject& plain = app.Create("plain");
    stack.Add(plain, {30, 50});
    // Without a layout the object's own position is taken as the upper left corner: 150 and a
    // spacing of 10.
    EXPECT_EQ(plain.LocalPosition(), Vector3(0, -160, 0));
    EXPECT_EQ(stack.ItemAt(2), &plain);
    Destroy(young);
    stack.Refresh();
    EXPECT_EQ(old.LocalPosition().y, -50);
    stack.Remove(old);
    EXPECT_EQ(area.ContentLength(), 50);
    EXPECT_FALSE(old.IsMarked());
}

TEST_F(Ui2dScrollAreaTest, TheContentCanBeMeasured) {
    EXPECT_EQ(area.MeasuredContentLength(), 0);
    auto& picture = button.Object().Add<Ui2dSlicedSprite>();
    picture.dimensions = {100, 40};
    area.SetValue(0.5f);
    // The picture's lower edge, 100 + 40 / 2 below the start of the content. The scrolled way
    // doesn't count, nor did the button without a picture.
    EXPECT_EQ(area.MeasuredContentLength(), 120);
}

TEST_F(Ui2dScrollAreaTest, TheWheelScrollsWhatThePointerIsOver) {
    // x = 100 lies outside the area, so the wheel does nothing there. At 500, two steps scroll 0.3
    // * 400 = 120 units.
    for (const auto& [x, value] : {std::pair(100, 0.0f), {500, 0.3f}}) {
        Feed(DeviceEvent::Kind::MouseMove, {x, 400}, 0);
        Feed(DeviceEvent::Kind::MouseWheel, {}, -2);
        EXPECT_FLOAT_EQ(area.Value(), value);
    }
}

TEST_F(Ui2dScrollAreaTest, WhatLeavesTheViewIsNeitherDrawnNorTouched) {
    auto& sprite = button.Object().Add<Ui2dSlicedSprite>();
    sprite.dimensions = {40, 40};
    // Adds up the heights of the quads after the area has cut them to its view.
    const auto drawnHeight = [&] {
        DrawList list{camera.EngineCamera(), {}, {}, {}};
        sprite.Draw(list);
        float height = 0;
        for (const Quad& quad : list.quads) height += quad.corners[3].y - quad.corners[0].y;
        return height;
    };
    EXPECT_FLOAT_EQ(drawnHeight(), 40);
    area.SetValue(0.25f); // the button's middle lies on the upper edge
    EXPECT_FLOAT_EQ(drawnHeight(), 20);
    // Still on the button, but 5 units above the view.
    Click({500, 505});
    EXPECT_EQ(listener.Take(), "");
    Click({500, 495});
    EXPECT_NE(listener.Take().find(":click"), std::string::npos);
    area.SetValue(1);
    EXPECT_EQ(drawnHeight(), 0);
}

} // namespace
