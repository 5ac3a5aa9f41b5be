/*
 * Checks three components that act on what an effect looks like over time. One tints and fades the
 * particle systems below it, one switches a system on and off in turns, and one moves a texture
 * window over a sheet of cells. The last two are sampled at chosen moments, so the waits matter as
 * much as the expectations.
 */
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "game/world/effects/ParticleBreaker.h"
#include "game/world/effects/ParticleSystemWrapper.h"
#include "game/world/effects/Spritesheetplayer.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

using ParticleComponentsTest = AppFixture;

TEST_F(ParticleComponentsTest, FadingCountsFromTheFirstAlphaAndKeepsTheTint) {
    SceneObject& fire = app.Create("Fire");
    auto& smoke = app.Create("Smoke", &fire).Add<ParticleSystem>();
    smoke.startColor.a = 0.8f;
    auto& wrapper = fire.Add<ParticleSystemWrapper>();
    wrapper.SetChildrenColor({1, 0, 0, 1});
    wrapper.SetChildrenAlpha(0.5f);
    // The factor applies to the first alpha, 0.8 * 0.5 = 0.4. A factor of 1 later gives 0.8 again,
    // so fades do not pile up.
    EXPECT_EQ(smoke.startColor, Color(1, 0, 0, 0.4f));
    wrapper.SetChildrenAlpha(1);
    EXPECT_EQ(smoke.startColor, Color(1, 0, 0, 0.8f));
}

TEST_F(ParticleComponentsTest, ABreakerAlternatesWorkAndSilence) {
    // Created asleep so that both times are set before the breaker starts.
    SceneObject& chimney = app.CreateAsleep("Chimney");
    const auto& smoke = chimney.Add<ParticleSystem>();
    auto& breaker = chimney.Add<ParticleBreaker>();
    breaker.workTime = 2;
    breaker.silenceTime = 1;
    app.Wake(chimney);
    std::string phases;
    // Samples fall at 0.5, 1.5, 2.5 and so on, half a second away from the switches at 2, 3 and 5.
    app.RunFor(0.5);
    for (int second = 0; second < 6; ++second, app.RunFor(1)) phases += smoke.IsPlaying() ? '#' : '.';
    EXPECT_EQ(phases, "##.##.");
}

TEST_F(ParticleComponentsTest, ASheetRunsFromTheTopLeftAndEndsBeforeItsLastCell) {
    auto& renderer = app.Create("Flame").Add<MeshRenderer>();
    renderer.SetSharedMaterial(std::make_shared<Material>("Flame"));
    auto& player = renderer.Object().Add<Spritesheetplayer>();
    player.uvTieX = 4;
    player.uvTieY = 2;
    const auto window = [&] { return renderer.Material()->GetTextureUse("_MainTex"); };
    app.Frame();
    EXPECT_EQ(window().offset, Vector2(0, 0.5f));
    EXPECT_EQ(window().scale, Vector2(0.25f, 0.5f));
    app.RunFor(0.52);
    EXPECT_EQ(window().offset, Vector2(0.25f, 0));
    app.RunFor(0.5);
    // This is the seventh of the 8 cells; the last, at 0.75, is not reached.
    EXPECT_EQ(window().offset, Vector2(0.5f, 0));
    EXPECT_FALSE(player.IsEnabled());
}

} // namespace
