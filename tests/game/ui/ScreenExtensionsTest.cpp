/*
 * Checks that the screen is kept no wider than 16:9, that changes of size and window mode are
 * announced once they have settled, and that the camera's aspect gets a name. The component works
 * as time passes, so each test changes the resolution, lets the application run, and then reads
 * the events.
 */
#include "game/ui/ScreenExtensions.h"

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/render/Camera.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

class ScreenExtensionsTest : public GameFixture {
protected:
    ScreenExtensionsTest() { Listen({EventId::ResolutionChanged, EventId::WindowModeChanged}); }
};

} // namespace

TEST_F(ScreenExtensionsTest, KeepsThePictureWithinSixteenToNine) {
    Device::Facts().isHandheld = true;
    // A picture of 2:1 is too wide. The height stays, and the width becomes 1080 * 16 / 9 = 1920.
    Screen::SetResolution(2160, 1080, true);
    app.Create("Screen").Add<ScreenExtensions>();
    EXPECT_FALSE(Screen::IsFullScreen()) << "handhelds can't change the size of the full screen";
    app.RunFor(0.5);
    EXPECT_EQ(Screen::Width(), 1920);
    EXPECT_EQ(Screen::Height(), 1080);
    EXPECT_THAT(Heard(), ElementsAre("ResolutionChanged"));
}

TEST_F(ScreenExtensionsTest, TellsOfChanges) {
    Screen::SetResolution(1920, 1080, true);
    app.Create("Screen").Add<ScreenExtensions>();
    app.RunFor(0.1);
    EXPECT_THAT(Heard(), ElementsAre("WindowModeChanged"));
    // At 4:3 this is narrower than the limit, so it is left as it is and announced once.
    Screen::SetResolution(1024, 768, true);
    app.Frame();
    EXPECT_THAT(Heard(), ElementsAre()) << "it settles first";
    app.RunFor(0.1);
    EXPECT_THAT(Heard(), ElementsAre("ResolutionChanged"));
    Screen::SetResolution(1024, 768, false);
    app.RunFor(0.1);
    EXPECT_THAT(Heard(), ElementsAre("WindowModeChanged"));
    Screen::SetResolution(2000, 1000, false);
    app.RunFor(0.2);
    // The height of 1000 allows 1777.8, which is cut to a whole 1777.
    EXPECT_EQ(Screen::Width(), 1777);
    EXPECT_THAT(Heard(), ElementsAre("ResolutionChanged", "ResolutionChanged")) << "the second one for the mended size";
}

TEST_F(ScreenExtensionsTest, NamesTheCamerasShape) {
    auto& camera = app.Create("Main").Add<Camera>();
    // No ScreenExtensions component is needed here; the camera is marked as the main one by its
    // tag.
    camera.Object().tag = "MainCamera";
    using Ratio = ScreenExtensions::AspectRatio;
    for (const auto& [aspect, ratio] : {std::pair{4 / 3.0f, Ratio::FourToThree},
                                        {1.6f, Ratio::SixteenToTen},
                                        {16 / 9.0f, Ratio::SixteenToNine},
                                        {2.0f, Ratio::SixteenToNine}}) {
        camera.SetAspect(aspect);
        EXPECT_EQ(ScreenExtensions::Aspect(), ratio) << aspect;
    }
}
