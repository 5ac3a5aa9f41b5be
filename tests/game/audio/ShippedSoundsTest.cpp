/*
 * Checks the shipped audio files themselves, not the code that plays them. Loops are rendered
 * across the point where they start again, the .ogg files are decoded and searched for full-scale
 * samples, and the voice sets of both languages are compared with the list of voice keys. A new
 * sound file is covered by the clipping test as soon as it is in the folder, but a new loop must
 * be added to the list by hand.
 */
#include <filesystem>
#include <set>

#include "engine/audio/AudioReader.h"
#include "game/RegisterGame.h"
#include "game/audio/SoundFixture.h"
#include "game/audio/voice/VoiceManager.h"

using namespace engine;
using namespace game;

namespace {

using ShippedSoundsTest = SoundFixture;

TEST_F(ShippedSoundsTest, NoLoopJumpsWhereItBeginsAgain) {
    constexpr int HALF = AudioDevice::MEMORY_FREQUENCY / 8; // frames before the seam, and after it
    constexpr int SEAM = 64;
    for (const char* name :
         {"sounds/ShieldHum", "air/CanyonWind", "air/TownWind", "air/TrainingWind", "air/FarmWind", "air/FactoryHum",
          "air/PortSurf", "air/Rain", "air/Thunder", "air/HangarHum", "music/Hangar", "music/Advance", "music/Siege"}) {
        const Clip clip = Sound(name);
        // Begins an eighth of a second before the end, which is HALF frames, so the seam falls in
        // the middle of what is rendered.
        const HeardSound sound{.clip = clip.Share(), .time = clip->Length() - 0.125, .loops = true, .gain = 1};
        const auto device = AudioDevice::OpenMemory();
        device->Play({&sound, 1});
        const std::vector<std::int16_t> heard = device->Render(2 * HALF);
        int atSeam = 0;
        int elsewhere = 0;
        // Skips the first frames, where the sound sets in from silence. Only the left channel is
        // compared, each sample with the one a frame earlier.
        for (int frame = HALF / 4; frame < 2 * HALF; ++frame) {
            int& steepest = std::abs(frame - HALF) < SEAM ? atSeam : elsewhere;
            steepest = std::max(steepest, std::abs(heard[2 * frame] - heard[2 * frame - 2]));
        }
        // A silent seam would pass the next check without proving anything.
        EXPECT_GT(atSeam, 0) << name;
        // The steepest step near the seam may be at most a tenth larger than the steepest
        // elsewhere in the sound.
        EXPECT_LE(atSeam, elsewhere * 1.1) << name;
    }
}

TEST_F(ShippedSoundsTest, NoneClips) {
    const std::filesystem::path folder = ProjectFolder() + "/content/gathmor";
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".ogg") continue;
        const std::string name = std::filesystem::relative(file, folder).replace_extension();
        const auto reader = Sound(name)->Open();
        std::vector<std::int16_t> samples(static_cast<std::size_t>(reader->frames * reader->channels));
        reader->Read(samples);
        const auto [lowest, highest] = std::ranges::minmax(samples);
        // A sample at either end of the 16-bit range is taken as a sign of clipping.
        EXPECT_GT(lowest, INT16_MIN) << name;
        EXPECT_LT(highest, INT16_MAX) << name;
    }
}

TEST_F(ShippedSoundsTest, EveryLineIsSpokenInEnglishAndRussian) {
    // The fixture registers the engine's types only, and VoiceManager is one of the game's.
    RegisterGame(app.Use<Content>().types);
    for (const char* language : {"English", "Russian"}) {
        // Gathered over all three scenes, since one scene's set need not hold every line.
        std::set<VoiceEventKey> spoken;
        for (const char* scene : {"Hangar", "Battle", "BattleTutorial"}) {
            const auto set =
                Content::Load<VoiceManager>(fmt::format("gathmor/voices/VoiceManager{}ZGM_{}", scene, language));
            EXPECT_EQ(NameOf(set->locales.at(0).language), language);
            for (const VoiceClip& line : set->locales.at(0).clips) {
                // A clip of 0.3 s or less does not count as speech, so a key with nothing longer
                // is reported as missing.
                if (line.variantSounds.at(0)->Length() > 0.3) spoken.insert(line.eventKey);
            }
        }
        EXPECT_THAT(spoken, testing::UnorderedElementsAreArray(ValuesOf<VoiceEventKey>())) << language;
    }
}

} // namespace
