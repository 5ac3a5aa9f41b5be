/*
 * Checks weather and season in a running scene: drops on the lens by view direction, rain under a
 * roof, lightning at a fixed interval and New Year decorations. Tests place a finished model or
 * add the component to a light, let frames pass and read the particle systems, the light or the
 * active state.
 */
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"
#include "game/data/options/GameData.h"
#include "game/world/SceneryFixture.h"
#include "game/world/weather/FFX_RainInTheCamera.h"
#include "game/world/weather/ThunderLight.h"

using namespace engine;
using namespace game;

namespace {

using WeatherTest = SceneryFixture;

TEST_F(WeatherTest, TheLensIsWettestWhenItLooksIntoTheRain) {
    auto& lens = *Place("weather/LensDrops").Get<FFX_RainInTheCamera>();
    lens.minDrops = lens.maxDrippingDrops = 5;
    lens.maxDrops = 100;
    // 315.1 degrees is 44.9 to the other side and must give the same. The drops fit a linear fall
    // over 90 degrees: 5 + 95 * (1 - 44.9 / 90) is about 52.6, rounded to 53.
    for (const auto& [yaw, drops, dripping] :
         {std::tuple{0.0f, 100, 5}, {44.9f, 53, 3}, {180.0f, 5, 1}, {315.1f, 53, 3}}) {
        camera.SetAngles({0, yaw, 0});
        app.Frame();
        app.Frame();
        EXPECT_EQ(lens.drops->emissionRate, drops) << yaw;
        EXPECT_EQ(lens.drippingDrops->maxParticles, dripping) << yaw;
    }
}

TEST_F(WeatherTest, RainStopsBelowARoof) {
    const auto& rain = *Place("weather/Rain").Child("Fall")->Get<ParticleSystem>();
    EXPECT_TRUE(rain.IsPlaying());
    SceneObject& roof = app.Create("Roof");
    roof.SetLayer(Layers::Terrain);
    roof.SetPosition({0, 12, 0});
    roof.Add<BoxCollider>();
    // The rain need not react at once, but has to within 1.1 s, both when the roof comes and when
    // it goes.
    app.RunFor(1.1);
    EXPECT_FALSE(rain.IsPlaying());
    Destroy(roof);
    app.RunFor(1.1);
    EXPECT_TRUE(rain.IsPlaying());
}

TEST_F(WeatherTest, LightningFlashesAgainAndAgainHoweverLongTheFramesAre) {
    const Light& sun = app.Create("Sun").Add<Light>();
    sun.Object().Add<ThunderLight>().interval = 1.05f;
    for (const double frame : {0.02, 0.25}) {
        int flashes = 0;
        for (double time = 0; time < 4; time += frame) {
            const float before = sun.intensity;
            app.Frame(frame);
            // A flash counts in the frame that lifts the light from 1 to 3.5, so the light must
            // have returned to 1 in between. With short frames the flashes fall at about 1.05, 2.1
            // and 3.15 s.
            if (before == 1 && sun.intensity == 3.5f) ++flashes;
        }
        EXPECT_EQ(flashes, 3) << frame;
    }
}

TEST_F(WeatherTest, DecorationsStandOnlyAtNewYear) {
    for (const bool isNewYear : {false, true}) {
        *GameData::isNewYear = isNewYear;
        // The flag is set before the tree is placed, and each value gets a new tree.
        EXPECT_EQ(Place("scenery/NewYearTree").Child("Decorations")->IsActive(), isNewYear);
    }
}

} // namespace
