/*
 * Checks a spinner that is moved under whatever is waiting and goes back to a parking object when
 * the wait ends. A test gets its indicator from Make, calls Show and Hide, and reads the spinner's
 * parent, place, layer and angle. An indicator with a ready spinner can lose it, and its calls
 * then just log; one with a template makes a new spinner when the old one is destroyed along with
 * its parent.
 */
#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/core/Layers.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/ui/indicators/WaitingIndicatorCommon.h"
#include "game/ui/indicators/WaitingIndicatorWrapper.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class WaitingIndicatorTest : public AppFixture {
protected:
    WaitingIndicatorTest() { app.Use<Content>().types.Add<Ui2dTextureSprite, WaitingIndicatorWrapper>(); }

    template <class Indicator>
    Indicator& Make() {
        // The object sleeps until the parents and the spinner or template are set, so the
        // indicator finds them when it wakes.
        SceneObject& object = app.CreateAsleep("indicator");
        auto& indicator = object.Add<Indicator>();
        indicator.parents = {{WaitingIndicatorBase::ParentType::Default, &parking}};
        // Chosen at compile time by the field the indicator has. A template is created outside the
        // scene and the test has to destroy it itself; a ready spinner lives under parking.
        if constexpr (requires { indicator.wrapperTemplate; }) {
            indicator.wrapperTemplate = &MakeSpinner(app.CreateOutsideScene("template"));
        } else {
            indicator.wrapper = &MakeSpinner(app.Create("spinner", &parking));
        }
        app.Wake(object);
        return indicator;
    }
    WaitingIndicatorWrapper& MakeSpinner(SceneObject& object) {
        object.SetActive(false);
        auto& wrapper = object.Add<WaitingIndicatorWrapper>();
        wrapper.circle = &app.Create("circle", &object).Add<Ui2dTextureSprite>();
        return wrapper;
    }

    SceneObject& parking = app.Create("parking");
    SceneObject& tile = app.Create("tile");
};

TEST_F(WaitingIndicatorTest, MovesToWhatWaitsAndBack) {
    auto& indicator = Make<WaitingIndicatorBase>();
    SceneObject& spinner = indicator.wrapper->Object();
    tile.SetLayer(Layers::Interface);
    tile.SetLocalPosition({100, 0, 0});
    indicator.Show(&tile, Vector3(0, 10, 0));
    EXPECT_TRUE(indicator.IsShowed());
    EXPECT_EQ(spinner.Position(), Vector3(100, 10, 0));
    EXPECT_EQ(spinner.Layer(), tile.Layer());
    indicator.Hide();
    EXPECT_FALSE(indicator.IsShowed());
    EXPECT_EQ(spinner.Parent(), &parking);
    // The offset given to Show stays the local position: under the tile at x = 100 it led to (100,
    // 10, 0), and under parking it is still (0, 10, 0).
    EXPECT_EQ(spinner.LocalPosition(), Vector3(0, 10, 0));
    // Make lists no parent for Kits, so the spinner ends up under the Default one.
    indicator.Show(indicator.GetParent(WaitingIndicatorBase::ParentType::Kits));
    EXPECT_EQ(spinner.Parent(), &parking);

    DestroyNow(spinner);
    // With the spinner destroyed, Show, Hide and IsShowed must survive and leave one log line
    // each.
    indicator.Show();
    indicator.Hide();
    EXPECT_FALSE(indicator.IsShowed());
    for (const char* line : {"WaitingIndicatorBase.wrapper == null!", "WaitingIndicatorBase.Hide(). wrapper == null!",
                             "IsShowed: wrapper == null"}) {
        EXPECT_TRUE(app.log.Has(line)) << line;
    }
}

TEST_F(WaitingIndicatorTest, TurnsSmoothlyOrTicks) {
    const auto angleAfter = [&](WaitingIndicatorBase& indicator, int frames) {
        indicator.Show();
        for (int i = 0; i < frames; ++i) app.Frame();
        return indicator.wrapper->circle->Object().LocalAngles().z;
    };
    // Four frames turn the circle back by 6 degrees, 1.5 a frame, and the angle reads as 354
    // rather than -6.
    EXPECT_NEAR(angleAfter(Make<WaitingIndicatorBase>(), 4), 360 - 6, 1e-3);
    auto& ticking = Make<WaitingIndicatorZU>();
    // The ticking kind has not moved after four frames; six more bring a single jump of 36
    // degrees.
    EXPECT_NEAR(angleAfter(ticking, 4), 0, 1e-3);
    EXPECT_NEAR(angleAfter(ticking, 6), 360 - 36, 1e-3);
}

TEST_F(WaitingIndicatorTest, ANewSpinnerComesWhenAWindowTookTheOldOne) {
    auto& indicator = Make<WaitingIndicatorCommon>();
    SceneObject& original = indicator.wrapperTemplate->Object();
    indicator.Show(&tile);
    // Destroy takes effect with the next frame and takes the spinner under the tile along, so the
    // replacement is looked for after that frame.
    Destroy(tile);
    app.Frame();
    ASSERT_TRUE(indicator.wrapper);
    EXPECT_EQ(indicator.wrapper->Object().Parent(), &parking);
    EXPECT_FALSE(indicator.IsShowed());
    indicator.Show();
    EXPECT_TRUE(indicator.IsShowed());

    // It makes none when it ends itself.
    indicator.Object().SetParent(&parking);
    // The indicator now ends together with its spinner. A replacement made at this moment would be
    // left over as a root; the template does not count as one and is destroyed separately.
    Destroy(parking);
    app.Frame();
    EXPECT_TRUE(app.Roots().empty());
    DestroyNow(original);
}

TEST_F(WaitingIndicatorTest, ASpinnerThatWasNeverSeenIsReplacedToo) {
    auto& indicator = Make<WaitingIndicatorCommon>();
    // Under an inactive tile the spinner does not become active, so its replacement must not
    // depend on it having been active before.
    tile.SetActive(false);
    indicator.Show(&tile);
    DestroyNow(tile);
    EXPECT_TRUE(indicator.wrapper);
    // The template is fetched first because the pointer to it goes with the indicator.
    SceneObject& original = indicator.wrapperTemplate->Object();
    DestroyNow(indicator.Object());
    DestroyNow(original);
}

} // namespace
