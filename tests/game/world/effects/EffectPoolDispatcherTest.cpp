/*
 * Checks the pool that hands out copies of effect templates and takes them back once their
 * particles are dead. Play asks for a copy of the current template, and the tests then move time
 * on and ask again to see whether the same object returns. Copies hang under the dispatcher's
 * object and may follow a target in the meantime. Further cases cover the limit of the pool, lost
 * copies, bad templates and a missing dispatcher.
 */
#include "game/world/effects/EffectPoolDispatcher.h"

#include "engine/content/ContentFixture.h"
#include "engine/render/ParticleSystem.h"
#include "game/RegisterGame.h"
#include "game/world/effects/ClosableProcess.h"
#include "game/world/effects/EffectMover.h"

using namespace engine;
using namespace game;

namespace {

class EffectPoolDispatcherTest : public ContentFixture {
protected:
    EffectPoolDispatcherTest() {
        RegisterGame(app.Use<Content>().types);
        // The root is over after 0.2 + 0.2 = 0.4 seconds, but its smoke may last until 0.5 + 0.5 =
        // 1. That is why the tests wait 1.1 seconds for a copy to become free.
        Write("fx/Hit", R"({
            "ParticleSystem": { "duration": 0.2, "loop": false, "startLifetime": 0.2 },
            "EffectMover": {},
            "/Smoke": { "ParticleSystem": { "duration": 0.5, "loop": false, "startLifetime": 0.5 } },
        })");
        Write("fx/Bare", R"({ "EffectMover": {} })");
        hit = Content::Load<SceneObject>("fx/Hit");
    }
    SceneObject* Play(SceneObject* target = nullptr, bool turns = false) {
        return EffectPoolDispatcher::GetFromPool(hit, {1, 0, 0}, FromEuler(0, 0, 0), target != nullptr, target, turns);
    }

    SceneObject& home = app.Create("Effects").Add<EffectPoolDispatcher>().Object();
    Template<SceneObject> hit;
};

TEST_F(EffectPoolDispatcherTest, ACopyIsReusedOnlyWhenAllItsParticlesHaveDied) {
    SceneObject* first = Play();
    EXPECT_EQ(first->Position(), Vector3(1, 0, 0));
    EXPECT_EQ(first->Parent(), &home);
    app.RunFor(0.6);
    // At 0.6 seconds the root's own particles are dead and the smoke is not, so a second copy is
    // needed.
    EXPECT_NE(Play(), first);
    app.RunFor(0.5);
    // The first copy is 1.1 seconds old by now, the second only 0.5.
    EXPECT_EQ(Play(), first);
    EXPECT_TRUE(first->Get<ParticleSystem>()->IsPlaying());
}

TEST_F(EffectPoolDispatcherTest, CopiesBeyondTheLimitLiveOnlyWhileTheyPlay) {
    // Fifty copies fill the pool; the next one is still delivered, but logged and destroyed when
    // it ends.
    for (int i = 0; i < 50; ++i) Play();
    const Ref<SceneObject> extra = Play();
    EXPECT_EQ(app.log.Count("Overflow effects stack"), 1);
    app.RunFor(0.5);
    EXPECT_TRUE(extra);
    app.RunFor(0.6);
    EXPECT_FALSE(extra);
    EXPECT_EQ(home.ChildCount(), 50);
}

TEST_F(EffectPoolDispatcherTest, ACopyTravelsWithItsTargetUntilItServesAnother) {
    SceneObject& muzzle = app.Create("Muzzle");
    SceneObject* flash = Play(&muzzle, true);
    muzzle.SetPosition({0, 5, 0});
    muzzle.SetAngles({0, 90, 0});
    app.Frame();
    // The muzzle stood at the origin when the flash was placed 1 along x. Turned by 90 degrees,
    // that offset points along -z.
    EXPECT_LT(glm::distance(flash->Position(), Vector3(0, 5, -1)), 1e-4);
    EXPECT_TRUE(NearlyEqual(flash->Rotation(), muzzle.Rotation()));
    flash->Get<EffectMover>()->SetPointForLook({0, 5, -10});
    app.RunFor(1.1);
    EXPECT_NEAR(flash->Forward().z, -1, 1e-4);

    // The earlier wait also let the flash die, so it comes back here, now without a target. The
    // frame after this would drag it to the muzzle if the old target were kept.
    ASSERT_EQ(Play(), flash);
    app.Frame();
    EXPECT_EQ(flash->Position(), Vector3(1, 0, 0));
}

TEST_F(EffectPoolDispatcherTest, ACopyThatDiedWithACallersObjectIsReplaced) {
    SceneObject& robot = app.Create("Robot");
    // Taking the copy out of the pool's object makes it die with the robot, and the pool must not
    // hand out the dead one.
    Play()->SetParent(&robot);
    DestroyNow(robot);
    EXPECT_NE(Play(), nullptr);
}

TEST_F(EffectPoolDispatcherTest, ATemplateWithoutParticlesIsRefusedWithOneError) {
    hit = Content::Load<SceneObject>("fx/Bare");
    EXPECT_EQ(Play(), nullptr);
    EXPECT_EQ(Play(), nullptr);
    EXPECT_EQ(app.log.Count("There is no ParticleSystem component on effect"), 1);
    EXPECT_EQ(home.ChildCount(), 0);
}

TEST_F(EffectPoolDispatcherTest, OnlyTheFirstDispatcherCounts) {
    DestroyNow(app.Create("Second").Add<EffectPoolDispatcher>().Object());
    EXPECT_TRUE(app.log.Has("There are more than one EffectPoolDispatcher on the scene"));
    EXPECT_NE(Play(), nullptr);
    DestroyNow(home);
    EXPECT_EQ(Play(), nullptr);
    EXPECT_TRUE(app.log.Has("Effect Hit was not showing, EffectPool don't ready yet"));
}

TEST_F(EffectPoolDispatcherTest, AnEffectIsCutShortOnlyWithinItsOwnDuration) {
    auto& particles = *Play()->Get<ParticleSystem>();
    ClosableParticleSystemEffect old(particles);
    app.RunFor(1.1);
    ClosableParticleSystemEffect fresh(*Play()->Get<ParticleSystem>());
    // Both handles refer to the same particles. The old one is 1.25 seconds past its start and has
    // lost its right to close them, while the fresh one at 0.14 is still within the duration of
    // 0.2.
    app.RunFor(0.14);
    old.ForceClose();
    EXPECT_GT(particles.ParticleCount(), 0);
    fresh.ForceClose();
    EXPECT_EQ(particles.ParticleCount(), 0);
}

} // namespace
