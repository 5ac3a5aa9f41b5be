/*
 * Checks the developer overlay inside a whole running game: the frame rate labels, the log panel
 * and the clip mode switch. The fixture marks the device as a development build, enters the hangar
 * and hangs the overlay into it; tests then read the labels by name.
 */
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/DT.h"
#include "game/hangar/HangarController.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

class DevToolsTest : public WholeGameFixture {
protected:
    DevToolsTest() {
        ExcuseErrors("game services is disabled in development builds");
        Content::Instantiate(*Resources::Load<SceneObject>("dev/Overlay"), player.Game().Find("Hangar2D"));
    }
    const Ui2dTextMesh& Label(const char* name) { return *player.Game().Find(name)->Get<Ui2dTextMesh>(); }

    // Initialized before the constructor body, which already needs the game, and before `scope`,
    // which is made from it.
    Player& player = AddInHangar({.prepare = [] { Device::Facts().isDevelopmentBuild = true; }});
    App::Scope scope{player.Game()};
};

TEST_F(DevToolsTest, FrameRatesAreShownInTheirColours) {
    stage.RunFor(25);
    EXPECT_EQ(Label("Average").text, "AVR: 50");
    // Frames of 0.05 seconds are 1 / 0.05 = 20 per second, down from 50. The average stays green
    // after them.
    for (int frame = 0; frame < 50; ++frame) stage.Frame(0.05);
    EXPECT_EQ(Label("Now").text, "FPS: 20");
    EXPECT_EQ(Label("Now").color, Colors::RED);
    EXPECT_EQ(Label("Lowest").text, "MIN: 20");
    EXPECT_EQ(Label("Average").color, Colors::GREEN);
}

TEST_F(DevToolsTest, ThePanelShowsAndClearsTheLog) {
    *DT::useDebugPanelForLogging = true;
    DT::Log("one");
    DT::Log("two");
    player.Tap("btnToggle");
    EXPECT_EQ(Label("Lines").text, "one\ntwo");
    player.Tap("btnClear");
    EXPECT_EQ(Label("Lines").text, "");
}

TEST_F(DevToolsTest, ClipModeIsOffInTheShippedGame) { EXPECT_FALSE(ClipMakerData::TempData->ActiveClipMode); }

} // namespace
