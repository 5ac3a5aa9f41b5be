/*
 * Checks when a particle system counts as playing and how many particles it holds, from Play
 * through the fading of the last ones to Stop and Clear. A run that does not loop lasts for its
 * duration and then until its last particle has died. The tests move time on with RunFor and look
 * shortly before and after each limit.
 */
#include "engine/render/ParticleSystem.h"

#include "support/AppFixture.h"

namespace engine {
namespace {

class ParticleSystemTest : public AppFixture {
protected:
    ParticleSystem& Make(SceneObject* parent = nullptr) {
        SceneObject& object = app.CreateAsleep("Smoke", parent);
        ParticleSystem& system = object.Add<ParticleSystem>();
        // Set while the object is still asleep, since waking it would otherwise start the system
        // with its default settings.
        system.playOnAwake = false;
        system.loop = false;
        system.duration = 1;
        system.startLifetime = 0.5f;
        app.Wake(object);
        return system;
    }
};

TEST_F(ParticleSystemTest, ARunPlaysUntilItsLastParticleHasDied) {
    ParticleSystem& smoke = Make();
    EXPECT_FALSE(smoke.IsPlaying());
    smoke.Play();
    EXPECT_TRUE(smoke.IsPlaying());
    app.RunFor(0.9);
    // Each lives for half a second, so five at a time means ten a second.
    EXPECT_EQ(smoke.ParticleCount(), 5);
    app.RunFor(0.5);
    // At 1.4 s nothing new has come since 1.0, but the last particles live until about 1.5, so the
    // run ends only between here and 1.6.
    EXPECT_TRUE(smoke.IsPlaying());
    app.RunFor(0.2);
    EXPECT_FALSE(smoke.IsPlaying());
    EXPECT_EQ(smoke.ParticleCount(), 0);
    smoke.Play();
    EXPECT_TRUE(smoke.IsPlaying());
}

TEST_F(ParticleSystemTest, ABurstIsThereAtOnceAndPlaysForOneLifetime) {
    ParticleSystem& sparks = Make();
    sparks.loop = false;
    // With no duration and no rate the burst is all there is, and the run lasts just the 0.5 s of
    // its particles.
    sparks.duration = 0;
    sparks.emissionRate = 0;
    sparks.burst = 12;
    sparks.startLifetime = 0.5f;
    sparks.Play();
    EXPECT_EQ(sparks.ParticleCount(), 12);
    app.RunFor(0.4);
    EXPECT_TRUE(sparks.IsPlaying());
    app.RunFor(0.2);
    EXPECT_FALSE(sparks.IsPlaying());
}

TEST_F(ParticleSystemTest, StopEndsThePlayingAtOnceWhileParticlesFade) {
    ParticleSystem& smoke = Make();
    ParticleSystem& sparks = Make(&smoke.Object());
    smoke.loop = true;
    sparks.loop = true;
    smoke.Play();
    EXPECT_TRUE(sparks.IsPlaying());
    app.RunFor(3);
    // False spares the children, while Stop without an argument, like Play, reaches them too.
    smoke.Stop(false);
    EXPECT_FALSE(smoke.IsPlaying());
    EXPECT_TRUE(sparks.IsPlaying());
    EXPECT_EQ(smoke.ParticleCount(), 5);
    smoke.Stop();
    EXPECT_FALSE(sparks.IsPlaying());
    sparks.Clear();
    EXPECT_EQ(sparks.ParticleCount(), 0);
    app.RunFor(0.6);
    EXPECT_EQ(smoke.ParticleCount(), 0);
}

TEST_F(ParticleSystemTest, ClearingLateEndsTheRun) {
    ParticleSystem& smoke = Make();
    smoke.Play();
    app.RunFor(0.5);
    smoke.Clear();
    // Half a second into a run of one second more particles are still to come, so an empty system
    // goes on playing. At 1.2 s only the old ones keep it going, and clearing them ends it.
    EXPECT_TRUE(smoke.IsPlaying());
    app.RunFor(0.7);
    EXPECT_TRUE(smoke.IsPlaying());
    smoke.Clear();
    EXPECT_FALSE(smoke.IsPlaying());
}

TEST_F(ParticleSystemTest, StartsByItselfWheneverItsObjectWakes) {
    ParticleSystem& smoke = app.Create("Smoke").Add<ParticleSystem>();
    EXPECT_TRUE(smoke.IsPlaying());
    smoke.Object().SetActive(false);
    EXPECT_FALSE(smoke.IsPlaying());
    // Play on a sleeping object has no effect.
    smoke.Play();
    EXPECT_FALSE(smoke.IsPlaying());
    smoke.Object().SetActive(true);
    EXPECT_TRUE(smoke.IsPlaying());
    smoke.maxParticles = 3;
    app.RunFor(1);
    EXPECT_EQ(smoke.ParticleCount(), 3);
}

} // namespace
} // namespace engine
