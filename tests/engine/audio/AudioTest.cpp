/*
 * Checks sound at two levels. The first tests go by what sources and the audio system report, such
 * as playing times, gains and the list of started sounds. The later ones let the device play into
 * memory and measure the samples, for which they run frames and render sound by turns. Apart from
 * one Vorbis file, the sounds are a tone made in code as the bytes of a WAV file.
 */
#include "engine/audio/Audio.h"

#include <cmath>
#include <fstream>

#include "engine/RegisterEngine.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/LowPass.h"
#include "engine/content/ContentFixture.h"
#include "engine/render/Camera.h"
#include "support/Folders.h"

using namespace engine;

namespace {

constexpr int FREQUENCY = 8000;

/// A tone of 1,000 Hz.
std::string Wav(double seconds, int channels = 1) {
    // Takes the lowest bytes of an int, which is the order WAV wants on a little-endian machine. A
    // negative sample keeps its two's complement form in two bytes.
    const auto number = [](int value, int size) {
        return std::string(reinterpret_cast<const char*>(&value), static_cast<std::size_t>(size));
    };
    std::string samples;
    for (int i = 0; i < seconds * FREQUENCY; ++i) {
        // Eight samples make one wave, as 8000 / 1000 = 8.
        const int value = static_cast<int>(std::lround(10'000 * std::sin(i * 2 * 3.14159265 * 1000 / FREQUENCY)));
        for (int channel = 0; channel < channels; ++channel) samples += number(value, 2);
    }
    const std::string format = number(1, 2) + number(channels, 2) + number(FREQUENCY, 4) +
                               number(FREQUENCY * channels * 2, 4) + number(channels * 2, 2) + number(16, 2);
    // The first size counts all that follows it: 36 bytes of headers and then the samples, which
    // start at byte 44.
    return "RIFF" + number(36 + static_cast<int>(samples.size()), 4) + "WAVEfmt " + number(16, 4) + format + "data" +
           number(static_cast<int>(samples.size()), 4) + samples;
}

class AudioTest : public AppFixture {
protected:
    AudioTest() {
        SceneObject& eye = app.Create("eye");
        eye.tag = "MainCamera";
        eye.Add<Camera>();
    }
    AudioSource& MakeSource(double seconds = 1, int channels = 1) {
        AudioSource& source = app.Create("source").Add<AudioSource>();
        source.clip = AudioClip::Read(Wav(seconds, channels), "tone");
        return source;
    }
};

TEST_F(AudioTest, ASoundEndsAfterItsLength) {
    AudioSource& source = MakeSource(0.2);
    source.Play();
    app.RunFor(0.18);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_NEAR(source.PlayingTime(), 0.18, 1e-4);
    app.Frame();
    EXPECT_FALSE(source.IsPlaying());

    source.pitch = 2;
    source.Play();
    app.RunFor(0.1);
    EXPECT_FALSE(source.IsPlaying());

    source.loop = true;
    source.Play();
    app.RunFor(0.96);
    EXPECT_TRUE(source.IsPlaying());
    // 0.96 s at double pitch are 1.92 s of sound: nine rounds of 0.2 s and 0.12 s of the tenth.
    EXPECT_NEAR(source.PlayingTime(), 0.12, 1e-4);
    source.pitch = 0;
    app.RunFor(1);
    EXPECT_NEAR(source.PlayingTime(), 0.12, 1e-4);
    // A new clip ends the playing of the old one, even in a loop.
    source.clip = AudioClip::Read(Wav(1));
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, SoundsGoOnInRealTimeButNotWhileTheAppIsPaused) {
    AudioSource& source = MakeSource(0.5);
    source.Play();
    app.clocks.scale = 0;
    app.RunFor(0.2);
    app.Pause(10);
    app.RunFor(0.2);
    // Twice 0.2 s count, the first at a time scale of 0. The ten paused seconds don't, or the clip
    // of 0.5 s would be over.
    EXPECT_NEAR(source.PlayingTime(), 0.4, 1e-4);
}

TEST_F(AudioTest, SwitchedOffItStopsAndDoesNotResume) {
    AudioSource& source = MakeSource();
    source.Play();
    source.PlayOneShot(source.clip);
    source.Object().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
    // Asked while switched off, it must not start later when the object is active again.
    source.Play();
    source.Object().SetActive(true);
    EXPECT_FALSE(source.IsPlaying());
    source.playOnAwake = true;
    source.SetEnabled(false);
    source.SetEnabled(true);
    EXPECT_TRUE(source.IsPlaying());
}

TEST_F(AudioTest, NothingPlaysWithoutAReadableClip) {
    AudioSource& source = app.Create("source").Add<AudioSource>();
    source.Play();
    const std::string good = Wav(0.1);
    // In turn: nothing, only the mark of an Ogg file, a header cut before the size of its samples,
    // a header moved by one byte, and three channels.
    for (const std::string& bytes : {std::string(), std::string("OggS"), good.substr(0, 40), "X" + good, Wav(0.1, 3)}) {
        app.log.lines.clear();
        source.clip = AudioClip::Read(bytes, "broken");
        EXPECT_EQ(app.log.Count("\"broken\""), 1);
        // An unreadable clip is an object of length 0, not null.
        EXPECT_EQ(source.clip->Length(), 0);
        source.Play();
        EXPECT_FALSE(source.IsPlaying());
    }
    EXPECT_TRUE(Audio::Starts().empty());
}

TEST_F(AudioTest, LoudnessFallsWithDistanceAsFarAsItIsPlaced) {
    // The gains fit a straight fall from distance 1 to 65: at 33 it is (65 - 33) / 64 = 0.5. The
    // blend mixes this with a gain of 1, so half a blend at 65 gives 0.5. Volumes are held between
    // 0 and 1, and one that is no number counts as 0.
    const struct {
        float volume, blend, distance, gain;
    } cases[] = {
        {1, 1, 0.5f, 1},     {1, 1, 33, 0.5f},     {1, 1, 65, 0},       {1, 1, 100, 0}, {1, 0, 100, 1},
        {1, 0.5f, 65, 0.5f}, {0.5f, 1, 33, 0.25f}, {1.5f, 1, 33, 0.5f}, {-1, 0, 0, 0},  {NAN, 0, 0, 0},
    };
    AudioSource& source = MakeSource();
    for (const auto& [volume, blend, distance, gain] : cases) {
        source.volume = volume;
        source.spatialBlend = blend;
        source.Object().SetPosition({0, distance, 0});
        source.Play();
        EXPECT_FLOAT_EQ(Audio::Starts().back().gain, gain) << volume << " " << blend << " " << distance;
    }
}

using AudioContentTest = ContentFixture;

TEST_F(AudioContentTest, SoundsAndSourcesAreWrittenInContent) {
    RegisterEngine(content.types);
    Write("sounds/Beep", Wav(0.5), "wav");
    Write("hangar/Radio", R"json({
        "AudioSource": { "clip": "sounds/Beep", "loop": true, "playOnAwake": true },
        "LowPass": { "cutoff": 4186 },
    })json");
    Content::Instantiate(Content::Load<SceneObject>("hangar/Radio"));
    EXPECT_EQ(content.Errors(), std::vector<std::string>{});
    ASSERT_EQ(Audio::Starts().size(), 1u);
    EXPECT_EQ(Audio::Starts()[0].clip, "Beep");

    Write("broken/Beep", "no sound", "ogg");
    // As content an unreadable sound is an error and gives nothing, unlike with AudioClip::Read.
    EXPECT_FALSE(Content::Load<AudioClip>("broken/Beep"));
    EXPECT_EQ(content.Errors().size(), 1u);
}

class HeardTest : public AudioTest {
protected:
    /// Mean size of the samples of each speaker. The library's noise for smoother rounding stays below 1.
    struct Loudness {
        double left = 0;
        double right = 0;
    };
    // Renders 1/50 s of sound after each frame, as long as a default frame, so that app and device
    // keep pace. Left and right samples alternate; dividing each by the number of pairs gives the
    // mean.
    Loudness Listen(double seconds = 0.1) {
        Loudness sum;
        const double count = std::round(seconds * AudioDevice::MEMORY_FREQUENCY);
        // The margin of 0.01 keeps rounding from adding a frame: 0.1 s gives five steps, from 0 to
        // 0.08.
        for (double at = 0; at < seconds - 0.01; at += 0.02) {
            app.Frame();
            const std::vector<std::int16_t> samples = device->Render(AudioDevice::MEMORY_FREQUENCY / 50);
            for (std::size_t i = 0; i < samples.size(); i += 2) {
                sum.left += std::abs(samples[i]) / count;
                sum.right += std::abs(samples[i + 1]) / count;
            }
        }
        return sum;
    }
    AudioDevice* device = &app.Use<Audio>().PlayIntoMemory();
};

TEST_F(HeardTest, ASourceOnTheRightIsHeardOnTheRight) {
    for (int channels : {1, 2}) {
        AudioSource& source = MakeSource(1, channels);
        source.spatialBlend = 1;
        source.Object().SetPosition({10, 0, 0});
        source.Play();
        const Loudness right = Listen();
        EXPECT_GT(right.right, 1000);
        EXPECT_LT(right.left, 1);
        source.spread = 179;
        const Loudness wide = Listen();
        EXPECT_GT(wide.left, wide.right / 10);
        source.spatialBlend = 0;
        source.Play();
        // Not measured, as the change may still be going on here.
        Listen();
        const Loudness flat = Listen();
        EXPECT_NEAR(flat.left / flat.right, 1, 0.01);
        source.Stop();
        // The end of the tone may still sound here. The next pass needs silence too, since it
        // expects nothing on the left.
        Listen();
        EXPECT_LT(Listen().right, 1);
    }
}

TEST_F(HeardTest, ALowPassMuffles) {
    AudioSource& source = MakeSource(5);
    source.Play();
    Listen();
    const double open = Listen().left;
    LowPass& filter = source.Object().Add<LowPass>();
    filter.cutoff = 10;
    Listen(0.3);
    EXPECT_LT(Listen().left, open * 0.9);
    source.bypassEffects = true;
    Listen(0.3);
    EXPECT_NEAR(Listen().left, open, open * 0.01);
}

TEST_F(HeardTest, ManySoundsAndLongOnesGoOn) {
    // A hundred times 0.01 adds up to one sound at full volume. Each clip holds 50 whole waves, so
    // its end meets its start without a jump.
    for (int i = 0; i < 100; ++i) {
        AudioSource& source = MakeSource(0.05);
        source.loop = true;
        source.volume = 0.01f;
        source.Play();
    }
    EXPECT_GT(Listen(1).left, 10);
    EXPECT_GT(Listen().left, 10);
}

TEST_F(HeardTest, LongFramesCutNothingShort) {
    // Renders without a frame in between, as if the app hung, and then looks for a loud sample in
    // the next 0.1 s.
    const auto isHeardAfter = [&](double seconds) {
        device->Render(static_cast<int>(seconds * AudioDevice::MEMORY_FREQUENCY));
        return std::ranges::max(device->Render(AudioDevice::MEMORY_FREQUENCY / 10)) > 1000;
    };
    AudioSource& music = MakeSource(20);
    music.Play();
    Listen(0.4);
    EXPECT_TRUE(isHeardAfter(2.5));
    for (int i = 0; i < 5; ++i) {
        app.Frame(0.5);
        EXPECT_TRUE(isHeardAfter(0.4)) << i;
    }
    music.Stop();
    Listen(0.2);

    MakeSource(1).Play(); // at the end of a frame that loads a battle
    app.Use<Audio>().OnDraw();
    // Longer than the whole sound of 1 s, which must be heard all the same.
    app.Frame(3);
    EXPECT_TRUE(isHeardAfter(0.4));
}

TEST_F(HeardTest, ManyNearSoundsDrownNothingThatComesFromEverywhere) {
    AudioSource& music = MakeSource(5);
    music.volume = 0.1f;
    music.Play();
    for (int i = 0; i < 40; ++i) {
        AudioSource& near = MakeSource(5);
        // At distance 1 the gain is 1, ten times that of the music, so a choice by loudness alone
        // would leave the music out.
        near.Object().SetPosition({1, 0, 0});
        near.spatialBlend = 1;
        near.pitch = 0; // it stands still, so that only the music is measured
        near.Play();
    }
    EXPECT_GT(Listen(1).left, 100);
}

TEST_F(HeardTest, NothingTicksWhereItStopsOrGoesOnFromItsMiddle) {
    int last = 0;
    // Finds the greatest jump between neighbouring samples on the left. The last sample is carried
    // over from call to call, so a jump where two blocks meet counts too.
    const auto steepestStep = [&] {
        int steepest = 0;
        for (int frame = 0; frame < 10; ++frame) {
            app.Frame();
            const std::vector<std::int16_t> samples = device->Render(AudioDevice::MEMORY_FREQUENCY / 50);
            for (std::size_t i = 0; i < samples.size(); i += 2)
                steepest = std::max(steepest, std::abs(samples[i] - std::exchange(last, samples[i])));
        }
        return steepest;
    };
    AudioSource& source = MakeSource(5);
    source.Play();
    const int usual = steepestStep();
    // 0.00025 s is a quarter of a wave, and after 0.2 s the tone stood near zero, so a bare cut
    // would jump by the whole height.
    source.SetPlayingTime(1.00025f); // at the top of a wave
    EXPECT_LT(steepestStep(), usual * 2.2);
    LowPass& filter = source.Object().Add<LowPass>();
    for (const float cutoff : {250.0f, LowPass::HIGHEST}) {
        filter.cutoff = cutoff;
        EXPECT_LT(steepestStep(), usual * 2) << cutoff;
    }
    source.Stop();
    EXPECT_LT(steepestStep(), usual * 1.1);
    EXPECT_LE(std::abs(last), 1);
}

TEST_F(HeardTest, SoundsGoOnWhenLostSpeakersAreThereAgain) {
    AudioSource& source = MakeSource(10);
    source.Play();
    Listen();
    device->Disconnect();
    app.RunFor(1);
    // Fetched anew, since the audio system may use another device after the loss.
    device = app.Use<Audio>().Device();
    ASSERT_TRUE(device->IsConnected());
    EXPECT_GT(Listen().left, 1000);
    // 0.1 + 1 + 0.1 s: the time without speakers counts as well.
    EXPECT_NEAR(source.PlayingTime(), 1.2, 0.01);
}

TEST_F(HeardTest, PlaysVorbis) {
    std::ifstream file(ProjectFolder() + "/tests/engine/audio/quarter_second.ogg", std::ios::binary);
    AudioSource& source = app.Create("source").Add<AudioSource>();
    source.clip = AudioClip::Read(std::string(std::istreambuf_iterator<char>(file), {}));
    EXPECT_EQ(source.clip->Length(), 0.25);
    EXPECT_EQ(source.clip->Channels(), 1);
    source.loop = true;
    source.Play();
    Listen(1);
    EXPECT_GT(Listen().left, 1000);
}

} // namespace
