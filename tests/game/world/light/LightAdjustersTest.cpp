/*
 * Checks components that adjust shadows and lights in a scene with a floor. The shadow distance is
 * a global quality value, so a component that overrides it has to hand the outside value back. The
 * shadow card is judged by where it lies and how it leans after the floor has been tilted, and the
 * warning light by its range at two moments.
 */
#include "engine/math/Rotations.h"
#include "engine/render/Light.h"
#include "engine/render/Quality.h"
#include "game/world/SceneryFixture.h"
#include "game/world/light/ShadowDistance.h"
#include "game/world/light/ShadowPlane.h"

using namespace engine;
using namespace game;

namespace {

using LightAdjustersTest = SceneryFixture;

TEST_F(LightAdjustersTest, AShadowDistanceGivesBackTheOutsideValueAlsoAfterTheSettingsWereApplied) {
    // Read before the component exists, as the override of 33 replaces it. The event sent later
    // must not make the component take 33 for the outside value.
    const float outside = Quality::ShadowDistance();
    auto& reach = app.Create("Shadows").Add<ShadowDistance>();
    reach.qualityName = "mediumQuality";
    reach.shadowDistance = 33;
    reach.restoreOnDestroy = true;
    app.Frame();
    Dispatcher::Send(EventId::SettingsSubmited);
    EXPECT_EQ(Quality::ShadowDistance(), 33);
    DestroyNow(reach.Object());
    EXPECT_EQ(Quality::ShadowDistance(), outside);
}

TEST_F(LightAdjustersTest, AShadowCardFollowsOnlyGentleSlopesAndLeavesAtTheTopLevel) {
    SceneObject& vehicle = app.Create("Vehicle");
    vehicle.SetPosition({0, 3, 0});
    const Ref<SceneObject> card = &app.Create("Card", &vehicle);
    card->Add<ShadowPlane>().ShadowLayer = Layers::Bit(Layers::Terrain);
    for (const float slope : {3.0f, 8.0f}) {
        app.Find("Floor")->SetAngles({slope, 0, 0});
        app.RunFor(0.1);
        EXPECT_NEAR(card->Position().y, 0.05f, 0.02f);
        // On the slope of 8 degrees the card keeps the lean of 3 from the round before.
        EXPECT_NEAR(Angle(card->Up(), UP), 3, 0.1f);
    }

    Quality::SetLevel(3);
    // Only a card that starts at the top level goes; the one made earlier stays.
    const Ref<ShadowPlane> late = &app.Create("Card", &vehicle).Add<ShadowPlane>();
    app.Frame();
    EXPECT_FALSE(late);
    EXPECT_TRUE(card);
}

TEST_F(LightAdjustersTest, AWarningLightPulsesBetweenItsLimits) {
    const Light& light = *Place("scenery/WarningLight").Get<Light>();
    app.RunFor(1);
    EXPECT_NEAR(light.range, 6, 0.3f);
    app.RunFor(1);
    EXPECT_NEAR(light.range, 1, 0.3f);
}

} // namespace
