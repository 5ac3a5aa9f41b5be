/*
 * Plays animated materials over a renderer and reads the animated values back from its material
 * list. An effect adds its own material or replaces the present one, drives a float from 0 to 10
 * within a second and finally restores what was there. Further tests cover smaller animators that
 * fade an opacity, switch a keyword or repeat a slice on the renderer's own material copy. Time
 * passes only through the frames that a test runs, so the expected values follow from the seconds
 * elapsed.
 */
#include <gmock/gmock.h>

#include "engine/render/MeshRenderer.h"
#include "game/world/shader/FxComponents.h"
#include "game/world/shader/ParamAnimators.h"
#include "game/world/shader/ShaderAnimationStandart.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ShaderAnimationTest : public AppFixture {
protected:
    ShaderAnimationTest() {
        shader->properties = {"_Color", "_Animator1", "_Opacity", "_Slice", "_Lit"};
        body.SetSharedMaterial(paint);
    }
    /// From 0 to 10 in a second.
    ShaderAnimationStandart& AddEffect(Renderer& renderer, MaterialAddingMode mode = MaterialAddingMode::AddAsNew) {
        auto& effect = renderer.Object().Add<ShaderAnimationStandart>();
        effect.name = "Glow";
        // Each effect gets a material of its own, so two that run at once don't overwrite each
        // other's values.
        effect.materialWithAnimatedShader = std::make_shared<Material>("Glow", shader);
        effect.rendererForImpact = &renderer;
        effect.materialAddingMode = mode;
        effect.AddPropertyAnimation({"_Animator1", 0, 0, 10});
        return effect;
    }
    // Reads the last material, which is where a running effect puts its own. The list must not be
    // empty, so for a renderer without materials this may be called only while an effect runs.
    static float Shown(const Renderer& renderer) { return renderer.SharedMaterials().back()->GetFloat("_Animator1"); }

    // Declared before the paint, whose initializer uses it.
    const Asset<Shader> shader = std::make_shared<Shader>();
    const Asset<Material> paint = std::make_shared<Material>("Paint", shader);
    MeshRenderer& body = app.Create("Body").Add<MeshRenderer>();
};

TEST_F(ShaderAnimationTest, AOneShotLiesOverTheBodyForItsDuration) {
    ShaderAnimationStandart& effect = AddEffect(body);
    SceneObject& decal = app.Create("Decal");
    effect.objectsForDisableWhileEffectActive = {&decal};
    effect.PlayEffect();
    app.RunFor(0.5);
    // A second call halfway is logged and otherwise ignored: the value below is 5, not back at 0.
    effect.PlayEffect();
    EXPECT_TRUE(app.log.Has("Тулза пока не готова"));
    EXPECT_NEAR(Shown(body), 5, 0.01);
    EXPECT_TRUE(body.SharedMaterials().at(1)->HasKeyword("_FX_1"));
    EXPECT_FALSE(decal.IsActive());
    // 1.04 s in all, a little more than the duration, so that the last frame has surely passed the
    // end.
    app.RunFor(0.54);
    EXPECT_THAT(body.SharedMaterials(), ElementsAre(paint));
    EXPECT_TRUE(decal.IsActive());
}

TEST_F(ShaderAnimationTest, AContinuousOneHoldsRunsBackAndLeavesOneShotsWorking) {
    ShaderAnimationStandart& effect = AddEffect(body);
    effect.StartPlayContinuesEffect();
    app.RunFor(3);
    // The rise took one second; for the other two the end value is held.
    EXPECT_EQ(Shown(body), 10);
    effect.StopPlayContinuesEffect();
    app.RunFor(0.8);
    // The way back takes a second too: 10 * (1 - 0.8) = 2.
    EXPECT_NEAR(Shown(body), 2, 0.01);
    app.RunFor(0.24);
    EXPECT_FALSE(effect.IsInProgress());

    // The same component must be free for a one-shot after the continuous run, and must again
    // leave nothing behind.
    effect.PlayEffect();
    app.RunFor(1.04);
    EXPECT_THAT(body.SharedMaterials(), ElementsAre(paint));
}

TEST_F(ShaderAnimationTest, ALinkedOneRunsInItsSliceEvenInARing) {
    auto& gun = app.Create("Gun").Add<MeshRenderer>();
    // The gun links to the body and the body to the gun, so a start that was passed on without a
    // check would go round forever.
    AddEffect(gun).otherShaderAnimationCallSettingses.emplace_back().Handler = &body.Object();
    ShaderAnimationStandart& effect = AddEffect(body);
    auto& link = effect.otherShaderAnimationCallSettingses.emplace_back();
    link.Handler = &gun.Object();
    link.TimeFrame = {0.5f, 1};
    effect.PlayEffect();
    app.RunFor(0.4);
    // The gun already carries the effect's material before its slice begins at 0.5, held at the
    // start value.
    EXPECT_EQ(Shown(gun), 0);
    app.RunFor(0.4);
    // 0.8 lies 0.3 into a slice 0.5 long, so the linked effect is at 0.6 of its way from 0 to 10.
    EXPECT_NEAR(Shown(gun), 6, 0.01);
    app.RunFor(0.24);
    // The gun had no material of its own, so nothing may remain.
    EXPECT_THAT(gun.SharedMaterials(), IsEmpty());
}

TEST_F(ShaderAnimationTest, OverlappingReplacementsTakeOverTheColourAndGiveTheBodyBack) {
    paint->SetMainColor({1, 0, 0, 1});
    // The second effect starts at 0.6 s, while the body still wears the first one's material. It
    // has to take the red from there, and must not later put that material back as if it were the
    // body's own.
    for (int i = 0; i < 2; ++i) {
        ShaderAnimationStandart& effect = AddEffect(body, MaterialAddingMode::Replace);
        effect.materialPropertyForSyncInfos = {{"_Color", 0, ShaderPropertyType::Color}};
        effect.PlayEffect();
        app.RunFor(0.6);
    }
    // At 1.2 s the first effect has ended and the second has run for 0.6 s.
    EXPECT_NEAR(Shown(body), 6, 0.01);
    EXPECT_EQ(body.SharedMaterial()->MainColor(), Color(1, 0, 0, 1));
    app.RunFor(0.5);
    EXPECT_THAT(body.SharedMaterials(), ElementsAre(paint));
}

TEST_F(ShaderAnimationTest, ARendererThatTakesOwnCopiesMeanwhileKeepsTheRunningEffect) {
    AddEffect(body).PlayEffect();
    // This gives the renderer its own copies, the running effect's material included. The effect
    // must go on driving the copy and remove it at the end.
    body.Materials();
    app.RunFor(0.5);
    EXPECT_NEAR(Shown(body), 5, 0.01);
    app.RunFor(0.54);
    // Only the number is compared, because the remaining material is a copy and no longer the
    // paint itself.
    EXPECT_EQ(body.SharedMaterials().size(), 1u);
}

TEST_F(ShaderAnimationTest, AFlagGoesOffOnlyWhenItsFloatIsBack) {
    ParamAnimatorBoolFloat animator(paint, "_Lit", "_Opacity", 0, 1, 0.5f, 0);
    const auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            app.Frame();
            // The animator is no component, so it is updated by hand after each frame has moved
            // the time on.
            animator.CustomUpdate();
        }
        return paint->GetFloat("_Opacity");
    };
    animator.On();
    EXPECT_NEAR(run(25), 1, 1e-4);
    animator.Off();
    EXPECT_NEAR(run(25), 0.5, 1e-4);
    // Halfway down the keyword must still be set; it goes once the float has reached 0.
    EXPECT_TRUE(paint->HasKeyword("_Lit"));
    EXPECT_EQ(run(25), 0);
    EXPECT_FALSE(paint->HasKeyword("_Lit"));
}

TEST_F(ShaderAnimationTest, OpacityRisesAndFallsOnTheOwnCopy) {
    auto& fade = body.Object().Add<FX_ShaderOpacityAnimator>();
    fade.Opacity = 0.8f;
    fade.TimeStart = fade.TimeEnd = 1;
    // One second up to 0.8 and one second down, sampled twice a second. The last sample shows that
    // it stays at 0 and doesn't start again.
    for (const double expected : {0.4, 0.8, 0.4, 0.0, 0.0}) {
        app.RunFor(0.5);
        EXPECT_NEAR(body.Material()->GetFloat("_Opacity"), expected, 0.02);
    }
    EXPECT_NE(body.Material(), paint);
}

TEST_F(ShaderAnimationTest, AShieldRepeatsItsSliceAfterAPause) {
    auto& shield = body.Object().Add<FX_ShieldAnimator>();
    shield.TimeAnimation = 1;
    shield.SliceAnimationCurve = Curve({{0, 0}, {1, 1}});
    app.RunFor(2.9);
    // The slice ended after one second and still shows its end value during the pause.
    EXPECT_NEAR(body.Material()->GetFloat("_Slice"), 1, 0.03);
    app.RunFor(0.6);
    // Half of the slice at 3.5 s means that the second run began at about 3 s.
    EXPECT_NEAR(body.Material()->GetFloat("_Slice"), 0.5, 0.04);
}

} // namespace
