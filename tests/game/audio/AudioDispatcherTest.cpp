/*
 * Fires clips through the static AudioDispatcher calls and checks which pool slot each one takes,
 * by the slot's name, parent and settings. The fixture's pool starts with five Master slots, and
 * slot numbers keep counting up, so a name such as "AudioSource_6 (Master)" tells whether a slot
 * was reused or made. The tests depend on how much time passes between calls, since a slot is free
 * again only when its sound has ended or been stopped.
 */
#include "game/audio/SoundFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class AudioDispatcherTest : public SoundFixture {
protected:
    using Channel = AudioDispatcher::Channel;

    void Shoot(const Vector3& place = {}, SceneObject* parent = nullptr, bool loops = false) {
        AudioDispatcher::PlayClipAtPosition(shot, 0.7f, Channel::Master, place, parent, loops);
    }

    const Clip shot = Sound("sounds/ShotGaussGun1");
};

TEST_F(AudioDispatcherTest, NothingStartsBeyondHearing) {
    // The ears are at the origin, so z is the distance. Hearing reaches 65 inclusive: 65.01 starts
    // nothing, 65 does, and still at the full 0.7 asked for.
    Shoot({0, 0, 65.01f});
    EXPECT_THAT(Started(), IsEmpty());
    Shoot({0, 0, 65});
    EXPECT_THAT(Started(), ElementsAre("ShotGaussGun1"));
    EXPECT_FLOAT_EQ(LastSource().volume, 0.7f);
}

TEST_F(AudioDispatcherTest, ASlotIsMadeOnlyWhenAllOfItsChannelAreBusy) {
    AudioDispatcher::PlayClipAtPosition(shot, Channel::Voice, {});
    EXPECT_EQ(LastSource().Object().name, "AudioSource_5 (Voice)");
    // Slots 0 to 4 are Master and the voice had to make number 5. Five of these shots fill 0 to 4
    // and the sixth makes number 6, which gives seven in all.
    for (int i = 0; i < 6; ++i) Shoot();
    EXPECT_EQ(LastSource().Object().name, "AudioSource_6 (Master)");
    app.RunFor(2);
    Shoot();
    EXPECT_EQ(LastSource().Object().name, "AudioSource_0 (Master)");
    EXPECT_EQ(pool.Inserts().size(), 7u);
}

TEST_F(AudioDispatcherTest, IdleSlotsAreTrimmedButALoopPlaysOn) {
    for (int i = 0; i < 11; ++i) Shoot();
    Shoot({}, nullptr, true);
    // 150 frames of 0.2 s are 30 s, after which all twelve slots are still there. The next 12 s
    // bring them down to five, and the looping one, made last, must be among those kept.
    for (int i = 0; i < 150; ++i) app.Frame(0.2);
    EXPECT_EQ(pool.Inserts().size(), 12u);
    for (int i = 0; i < 60; ++i) app.Frame(0.2);
    EXPECT_EQ(pool.Inserts().size(), 5u);
    EXPECT_EQ(pool.Object().ChildCount(), 5);
    EXPECT_TRUE(AudioDispatcher::IsPlaying(shot));
    AudioDispatcher::Stop(shot);
    EXPECT_FALSE(AudioDispatcher::IsPlaying(shot));
}

TEST_F(AudioDispatcherTest, ASoundFollowsItsParentAndDiesWithIt) {
    SceneObject& robot = app.Create("Robot");
    robot.SetPosition({10, 0, 0});
    // The sound starts 3 above the robot and keeps that offset, so moving the robot to x = 20 puts
    // it at (20, 3, 0).
    Shoot({10, 3, 0}, &robot);
    robot.SetPosition({20, 0, 0});
    EXPECT_EQ(LastSource().Object().Position(), Vector3(20, 3, 0));
    Destroy(robot);
    app.Frame();
    EXPECT_FALSE(AudioDispatcher::IsPlaying(shot));
    Shoot();
    // Slot 0 hung on the robot and went with it, so the next shot takes slot 1.
    EXPECT_EQ(LastSource().Object().name, "AudioSource_1 (Master)");
}

TEST_F(AudioDispatcherTest, AClickInheritsNothingFromTheSlotsLastSound) {
    SceneObject& robot = app.Create("Robot");
    Shoot({}, &robot, true);
    AudioSource& slot = LastSource();
    AudioDispatcher::Stop(shot);
    AudioDispatcher::PlayClip(Sound("sounds/Click"));
    EXPECT_EQ(&LastSource(), &slot);
    EXPECT_FALSE(slot.loop);
    EXPECT_EQ(slot.spatialBlend, 0);
    EXPECT_EQ(slot.Object().Parent(), &pool.Object());
    // The click has to end first, or the shot would take another slot and leave this one's blend
    // at 0.
    app.RunFor(0.2);
    Shoot();
    EXPECT_EQ(slot.spatialBlend, 1);
}

TEST_F(AudioDispatcherTest, AReconnectRenewsThePoolAndKeepsAttachedSources) {
    AudioSource& engineSound = *AudioDispatcher::CreateAudioSource(app.Create("Robot"), Channel::Master);
    Dispatcher::Send(EventId::BeforeReconnecting);
    EXPECT_EQ(pool.Object().ChildCount(), 5);
    Shoot();
    // Five slots and one attached source were made before the reconnect, so the first slot of the
    // new pool is number 6.
    EXPECT_EQ(LastSource().Object().name, "AudioSource_6 (Master)");
    engineSound.volume = 0.9f;
    Dispatcher::Send(EventId::SoundVolumeChanged);
    EXPECT_EQ(engineSound.volume, 0); // the sound volume of a scene without settings
}

TEST_F(AudioDispatcherTest, WithoutAPoolNothingPlaysAndNothingFails) {
    DestroyNow(pool.Object());
    Shoot();
    AudioDispatcher::PlayClip(shot);
    AudioDispatcher::Stop(shot);
    EXPECT_THAT(Started(), IsEmpty());
    EXPECT_EQ(AudioDispatcher::CreateAudioSource(app.Create("Robot"), Channel::Master), nullptr);
}

} // namespace
