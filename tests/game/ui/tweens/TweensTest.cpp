/*
 * Runs the small interface animations frame by frame and checks their values on the way, at their
 * end and after a stop. Make creates an object asleep, lets the test set the tween's fields and
 * then wakes it, so that whatever the tween does on waking sees those fields. Time passes only
 * through app.Frame and app.RunFor.
 */
#include "engine/ui2d/Ui2dSprite.h"
#include "game/ui/tweens/ScaleTween.h"
#include "game/ui/tweens/TweenAlpha.h"
#include "game/ui/tweens/TweenBlink.h"
#include "game/ui/tweens/TweenScale.h"
#include "game/ui/tweens/TweenShake.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class TweensTest : public AppFixture {
protected:
    /// Wakes after its fields are set, as one from content does.
    template <class Tween, class Set>
    Tween& Make(Set set) {
        SceneObject& object = app.CreateAsleep("tweened");
        // A place other than the origin shows whether a tween moves the object relative to where
        // it was; the shaking test measures its offsets from here.
        object.SetLocalPosition({1, 1, 2});
        auto& tween = object.Add<Tween>();
        set(tween);
        app.Wake(object);
        return tween;
    }
};

TEST_F(TweensTest, AlphaRisesToItsBoundAndFalls) {
    auto& sprite = app.Create("sprite").Add<Ui2dSprite>();
    sprite.color.a = 0.7f;
    auto& tween = Make<TweenAlpha>([&](TweenAlpha& made) { made.objectsToAnimate = {&sprite}; });
    // With equal bounds there is nothing to animate, and Play leaves the tween idle.
    tween.minAlpha = tween.maxAlpha = 0.2f;
    tween.Play();
    EXPECT_FALSE(tween.IsTweenInProgress());
    tween.minAlpha = 0;
    tween.maxAlpha = 1;
    // Play takes its first step at once, with the 0.25 seconds of this frame, so the first
    // recorded alpha is 0.25 and not 0.
    app.Frame(0.25);
    tween.Play();
    std::vector<float> alphas{sprite.color.a};
    for (int i = 0; i < 5; ++i) {
        app.Frame(0.25);
        alphas.push_back(sprite.color.a);
    }
    // The upper bound is held for one more frame before the fall begins, hence 1 twice.
    EXPECT_EQ(alphas, (std::vector<float>{0.25f, 0.5f, 0.75f, 1, 1, 0.75f}));
    tween.Stop();
    // Stop brings back the alpha the sprite had before the tween, not a bound.
    EXPECT_EQ(sprite.color.a, 0.7f);
}

TEST_F(TweensTest, BlinkingRestartsOnlyWhereItMay) {
    SceneObject& lamp = app.Create("lamp");
    auto& tween = Make<TweenBlink>([&](TweenBlink& made) { made.objectsToAnimate = {&lamp}; });
    EXPECT_FALSE(lamp.IsActive());
    tween.Play();
    EXPECT_TRUE(lamp.IsActive());
    app.RunFor(0.3);
    tween.Play(); // ignored
    // Half a second has now passed since the first Play, when the lamp is off. Had the second Play
    // restarted the blinking, just 0.2 seconds would have passed and the lamp would be lit, as it
    // is 0.3 seconds after the restart below.
    app.RunFor(0.2);
    EXPECT_FALSE(lamp.IsActive());
    tween.restartIfInProgress = true;
    tween.Play();
    app.RunFor(0.3);
    EXPECT_TRUE(lamp.IsActive());

    tween.playOnEnable = true;
    // Deactivating the object ends the blinking and turns the lamp off; activating it plays again
    // because of playOnEnable.
    tween.Object().SetActive(false);
    EXPECT_FALSE(lamp.IsActive());
    EXPECT_FALSE(tween.IsTweenInProgress());
    tween.Object().SetActive(true);
    EXPECT_TRUE(lamp.IsActive());
}

TEST_F(TweensTest, ScaleGrowsAndReturns) {
    auto& tween = Make<TweenScale>([](TweenScale&) {});
    const Transform& object = tween.Object();
    tween.Play();
    // The scale peaks at 1.2 after a quarter of a second and is back at 1 before 0.55.
    app.RunFor(0.25);
    EXPECT_NEAR(object.LocalScale().x, 1.2f, 0.02f);
    app.RunFor(0.3);
    EXPECT_EQ(object.LocalScale(), Vector3(1));
    EXPECT_FALSE(tween.IsTweenInProgress());

    // Without this flag Stop leaves the scale wherever the animation had brought it.
    tween.setToInitialStateAtStop = false;
    tween.Play();
    app.RunFor(0.2);
    const Vector3 left = object.LocalScale();
    tween.Stop();
    EXPECT_EQ(object.LocalScale(), left);
}

TEST_F(TweensTest, ShakingStaysInItsRangeAndDepth) {
    // The last value is not one of the named types: such a tween still runs and ends, but does not
    // shake.
    for (const auto type : {TweenShake::AnimationType::Perlin, TweenShake::AnimationType::Random,
                            TweenShake::AnimationType::Periodic, static_cast<TweenShake::AnimationType>(3)}) {
        auto& tween = Make<TweenShake>([&](TweenShake& made) { made.animationType = type; });
        const Transform& object = tween.Object();
        tween.Play();
        float farthest = 0;
        // The loop ends only when the tween finishes by itself. Each frame's offset is within 10
        // on x and y and leaves the depth alone.
        while (tween.IsTweenInProgress()) {
            const Vector3 offset = object.LocalPosition() - Vector3(1, 1, 2);
            EXPECT_EQ(offset.z, 0);
            farthest = std::max({farthest, std::abs(offset.x), std::abs(offset.y)});
            app.Frame();
        }
        EXPECT_EQ(farthest > 1, type != static_cast<TweenShake::AnimationType>(3));
        EXPECT_LE(farthest, 10);
        EXPECT_EQ(object.LocalPosition(), Vector3(1, 1, 2));
    }
}

TEST_F(TweensTest, AShownObjectIsPressedInOnce) {
    auto& tween = Make<ScaleTween>([](ScaleTween&) {});
    float smallest = 1;
    for (int i = 0; i < 20; ++i) {
        app.Frame();
        smallest = std::min(smallest, tween.Object().LocalScale().x);
    }
    EXPECT_FLOAT_EQ(smallest, 0.9f);
    EXPECT_EQ(tween.Object().LocalScale(), Vector3(1));
    // With no duration there is no way back: the object stays pressed in at 0.9.
    auto& small = Make<ScaleTween>([](ScaleTween& made) { made.tweenDuration = 0; });
    EXPECT_EQ(small.Object().LocalScale(), Vector3(0.9f));
}

TEST_F(TweensTest, OnlyThePressWaitsForItsDelay) {
    auto& tween = Make<ScaleTween>([](ScaleTween& made) { made.startDelay = 0.5f; });
    app.RunFor(0.4);
    EXPECT_EQ(tween.Object().LocalScale(), Vector3(1));
    // By now 0.9 seconds have passed, and press and return are both over. If the return waited for
    // the delay too, it could not start before 1.0.
    app.RunFor(0.5);
    EXPECT_EQ(tween.Object().LocalScale(), Vector3(1));
}

} // namespace
