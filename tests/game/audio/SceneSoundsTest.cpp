/*
 * Tests the components that sit on objects in a scene and control their sources: ambience, random
 * calls, muffling by walls, removal by graphics level, and sounds looked up by name. Each test
 * builds its objects by hand around the ears at the origin, then advances the clock and reads the
 * sources' state.
 */
#include "engine/audio/LowPass.h"
#include "engine/physics/BoxCollider.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/AudioObstacleCutoff.h"
#include "game/audio/AudioRandomLoop.h"
#include "game/audio/DispatchedAudioSource.h"
#include "game/audio/SoundFixture.h"
#include "game/audio/interface/SoundHandler.h"

using namespace engine;
using namespace game;
using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Le;

namespace {

class SceneSoundsTest : public SoundFixture {
protected:
    AudioSource& MakeSource(const std::string& clip) {
        auto& source = app.Create("Source").Add<AudioSource>();
        source.clip = Sound(clip);
        return source;
    }
};

TEST_F(SceneSoundsTest, AmbiencePlaysExactlyWhileSwitchedOnAndAudible) {
    AudioSource& wind = MakeSource("air/CanyonWind");
    // Set before any AmbientSounds exists, so volume and switch are kept apart from the objects.
    // 1.4 is brought down to 1, and -0.2 counts as silence.
    AmbientSounds::SetVolume(1.4f);
    AmbientSounds::Play();
    app.Create("Air").Add<AmbientSounds>().audioSources = {&wind};
    app.Frame();
    EXPECT_TRUE(wind.IsPlaying());
    EXPECT_EQ(wind.volume, 1);
    AmbientSounds::SetVolume(-0.2f);
    EXPECT_FALSE(wind.IsPlaying());
    AmbientSounds::SetVolume(0.5f);
    EXPECT_TRUE(wind.IsPlaying());
    AmbientSounds::Stop();
    EXPECT_FALSE(wind.IsPlaying());
    // Stopping ends the playback but leaves the volume at 0.5.
    EXPECT_EQ(wind.volume, 0.5f);
}

TEST_F(SceneSoundsTest, ARandomLoopPausesBeforeEachCall) {
    AudioSource& source = MakeSource("air/Hawk");
    source.Object().Add<AudioRandomLoop>().clips = {Sound("air/Hawk")};
    const double length = source.clip->Length();
    // The pause comes before the first call too: nothing for 0.98 s, then a start within the next
    // 1.2 s.
    app.RunFor(0.98);
    EXPECT_THAT(Started(), IsEmpty());
    ASSERT_TRUE(app.RunUntil([&] { return source.IsPlaying(); }, 1.2));
    EXPECT_THAT(source.pitch, AllOf(Ge(0.95f), Le(1.05f)));
    // A higher pitch shortens the clip, so its real duration is the length divided by the pitch.
    // The 0.9 s after its end are still pause, and the second call falls in the 1.3 s that follow.
    app.RunFor(length / source.pitch + 0.9);
    EXPECT_EQ(Started().size(), 1u);
    app.RunFor(1.3);
    EXPECT_EQ(Started().size(), 1u);
}

TEST_F(SceneSoundsTest, AWallMufflesAShortSoundAtOnceAndALongOneGradually) {
    SceneObject& wall = app.Create("Wall");
    wall.SetPosition({0, 0, 5});
    wall.Add<BoxCollider>();
    const auto behindWall = [&](const std::string& clip) -> LowPass& {
        AudioSource& source = MakeSource(clip);
        // The wall at z = 5 stands between the ears at 0 and the source at 10.
        source.Object().SetPosition({0, 0, 10});
        source.Object().Add<AudioObstacleCutoff>();
        source.Play();
        return *source.Object().Get<LowPass>();
    };
    const LowPass& call = behindWall("air/Hawk");
    const LowPass& hum = behindWall("air/FactoryHum");
    app.RunFor(0.2);
    EXPECT_EQ(call.cutoff, 4186);
    // Without a wall the cutoff is 21990. The short call is at 4186 already, while the hum has
    // come down by only about 6600 in 0.2 s and arrives by 0.6 s.
    EXPECT_NEAR(hum.cutoff, 15'400, 50);
    app.RunFor(0.4);
    EXPECT_EQ(hum.cutoff, 4186);
    wall.SetActive(false);
    app.Frame();
    EXPECT_EQ(call.cutoff, 21'990);
}

TEST_F(SceneSoundsTest, ASourceForHigherGraphicsLevelsIsRemoved) {
    // A Ref turns false once its object is destroyed, so it can be asked after the frame that
    // removes the source.
    const Ref<AudioSource> plain = &MakeSource("air/Hawk");
    const Ref<AudioSource> rich = &MakeSource("air/Hawk");
    plain->Object().Add<DispatchedAudioSource>();
    rich->Object().Add<DispatchedAudioSource>().minQualityLevel = GraphicsLevel::highQuality;
    app.Frame();
    EXPECT_TRUE(plain);
    EXPECT_FALSE(rich);
}

TEST_F(SceneSoundsTest, AHandlerPlaysEveryTrackOfAName) {
    const SoundHandler handler{
        {{"ok", Sound("sounds/Click")}, {"no", Sound("sounds/Back")}, {"ok", Sound("sounds/Enter")}}};
    handler.PlaySound("ok");
    EXPECT_THAT(Started(), ElementsAre("Click", "Enter"));
    // PlaySound starts both tracks called "ok", but GetSound returns the first. Names are
    // case-sensitive.
    EXPECT_EQ(handler.GetSound("ok")->name, "Click");
    EXPECT_FALSE(handler.IsSound("OK"));
}

} // namespace
