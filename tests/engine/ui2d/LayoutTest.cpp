/*
 * Checks how parts of the interface follow a change of shape: a layout whose edges move, a screen
 * of another aspect, and a mask that raises the drawing order. Positions are compared exactly,
 * with sizes chosen so that the numbers come out even. The screen cases share one camera and
 * anchor and change the resolution step by step.
 */
#include "engine/ui2d/Ui2dLayout.h"

#include "engine/device/Screen.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dMask.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "support/Ui2dFixture.h"

using namespace engine;

namespace {

class LayoutTest : public Ui2dFixture {};

/// A panel of 200 by 100 whose lower edge goes down by 30 and whose right edge goes out by 20.
TEST_F(LayoutTest, TakesItsItemsAlongByTheirEdges) {
    auto& layout = app.Create("panel").Add<Ui2dLayout>();
    layout.Object().SetLocalPosition({100, 300, 0});
    layout.upperRight = {200, 100, 0};
    // The four flags name the edges of the layout that the item goes along with. Following two
    // opposite edges stretches it, following one moves it, and following none leaves it where it
    // is.
    const auto add = [&](const char* name, bool left, bool right, bool top, bool bottom) -> SceneObject& {
        SceneObject& object = app.Create(name, &layout.Object());
        layout.items.push_back({&object, left, right, top, bottom});
        return object;
    };
    SceneObject& corner = add("corner", false, true, false, true);
    SceneObject& fixed = add("fixed", false, false, false, false);
    SceneObject& frame = add("frame", true, true, true, true);
    auto& sprite = frame.Add<Ui2dSlicedSprite>();
    sprite.dimensions = {200, 100};
    sprite.anchor = Ui2dPoint::MiddleCenter;
    frame.SetLocalPosition({100, 50, 0});
    frame.Add<BoxCollider>().SetSize({200, 100, 1});
    auto& list = add("list", true, false, true, true).Add<Ui2dScrollArea>();
    list.Object().SetLocalPosition({0, 100, 0});
    list.visibleLength = 100;
    auto& inner = add("inner", true, true, false, true).Add<Ui2dLayout>();
    inner.upperRight = {50, 50, 0};

    layout.Reshape({0, -30, 0}, {20, 0, 0});
    EXPECT_EQ(layout.MinBounds(), Vector3(100, 270, 0));
    // The panel began at 100 to 300 across and 300 to 400 up. The lower edge goes to 300 - 30 =
    // 270 and the right one to 300 + 20 = 320.
    EXPECT_EQ(layout.MaxBounds(), Vector3(320, 400, 0));
    EXPECT_EQ(corner.LocalPosition(), Vector3(20, -30, 0));
    EXPECT_EQ(fixed.LocalPosition(), Vector3(0, 0, 0));
    EXPECT_EQ(sprite.WorldBounds().Min(), layout.MinBounds());
    EXPECT_EQ(sprite.WorldBounds().Max(), layout.MaxBounds());
    EXPECT_EQ(frame.Get<BoxCollider>()->Size(), Vector3(220, 130, 1));
    EXPECT_EQ(frame.Get<BoxCollider>()->Center(), Vector3(0, 0, 0));
    // The list hangs from the top and follows the bottom too, so it keeps its place and grows from
    // 100 to 130.
    EXPECT_EQ(list.VisibleLength(), 130);
    EXPECT_EQ(list.Object().LocalPosition().y, 100);
    // The inner layout follows both sides but only the lower edge: it gets 20 wider and moves down
    // at the same height.
    EXPECT_EQ(inner.MaxBounds() - inner.MinBounds(), Vector3(70, 50, 0));

    // With false as the last argument the items are not taken along.
    layout.Reshape({0, 30, 0}, {0, 0, 0}, false);
    EXPECT_EQ(corner.LocalPosition(), Vector3(20, -30, 0));
}

TEST_F(LayoutTest, TheCameraShowsTheWholeWidth) {
    const struct {
        int width;
        int height;
        float yMin;
        // The width stays 1280 and the height follows the aspect, shared evenly above and below
        // 720. For 1024 by 768 it is 1280 * 768 / 1024 = 960, which is 240 more, hence -120 to
        // 840.
        float yMax;
    } cases[] = {{1280, 720, 0, 720}, {1024, 768, -120, 840}, {2560, 1280, 40, 680}, {1920, 1080, 0, 720}};
    camera.EngineCamera().ResetAspect();
    auto& anchor = app.Create("Anchor (LowerRight)").Add<Ui2dAnchor>();
    anchor.anchor = Ui2dPoint::LowerRight;
    SceneObject& child = app.Create("child", &anchor.Object());
    child.SetLocalPosition({-50, 20, 0});
    // Until it has a camera the anchor stays at the origin. Then it goes to the lower right
    // corner, and the child stands at 1280 - 50 = 1230.
    EXPECT_EQ(child.Position(), Vector3(-50, 20, 0));
    anchor.SetCamera(&camera.EngineCamera());
    EXPECT_EQ(child.Position(), Vector3(1230, 20, 0));
    for (const auto& [width, height, yMin, yMax] : cases) {
        Screen::SetResolution(width, height, false);
        const Ui2dCamera::Extents extents = camera.ScreenExtents();
        EXPECT_EQ(extents, (Ui2dCamera::Extents{0, yMin, 1280, yMax})) << width;
        // The extents are right at once, but the anchor moves in the frame.
        app.Frame();
        EXPECT_EQ(child.LocalPosition(), Vector3(-50, 20, 0));
        EXPECT_EQ(child.Position(), Vector3(1230, yMin + 20, 0)) << width;
        const Vector3 corner = camera.EngineCamera().ViewportToWorld({1, 0, 0});
        EXPECT_NEAR(corner.x, 1280, 1e-3);
        EXPECT_NEAR(corner.y, yMin, 1e-3);
    }
}

TEST_F(LayoutTest, AMaskLiftsItsButtonWhileActive) {
    SceneObject& button = app.Create("button");
    auto& sprite = button.Add<Ui2dSprite>();
    sprite.sortingOrder = 3;
    auto& label = app.Create("label", &button).Add<Ui2dTextMesh>();
    // Asleep and switched off before it wakes, so that the mask starts out inactive and has lifted
    // nothing yet.
    SceneObject& mask = app.CreateAsleep("mask", &button);
    mask.Add<Ui2dMask>().lift = 100;
    mask.SetActive(false);
    app.Wake(mask);
    EXPECT_EQ(sprite.sortingOrder, 3);
    mask.SetActive(true);
    // The lift is added to each order, 3 to 103 and 0 to 100, and taken off again later, so the
    // parts keep their order among themselves.
    EXPECT_EQ(sprite.sortingOrder, 103);
    EXPECT_EQ(label.sortingOrder, 100);
    mask.SetActive(false);
    EXPECT_EQ(sprite.sortingOrder, 3);
    EXPECT_EQ(label.sortingOrder, 0);
}

} // namespace
