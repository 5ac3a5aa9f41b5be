#include <set>

#include "engine/audio/AudioReader.h"
#include "game/audio/SoundFixture.h"
#include "game/audio/voice/RegisterVoices.h"
#include "game/audio/voice/VoiceManager.h"

using namespace engine;
using namespace game;

namespace {

class ShippedSoundsTest : public SoundFixture {
protected:
    /// Of the first channel.
    static std::vector<int> SamplesOf(const AudioClip& clip) {
        const auto reader = clip.Open();
        std::vector<std::int16_t> all(static_cast<std::size_t>(reader->frames * reader->channels));
        EXPECT_EQ(reader->Read(all), reader->frames);
        std::vector<int> samples;
        for (std::size_t i = 0; i < all.size(); i += static_cast<std::size_t>(reader->channels)) samples.push_back(all[i]);
        return samples;
    }
};

TEST_F(ShippedSoundsTest, NoLoopJumpsWhereItBeginsAgain) {
    for (const char* name : {"sounds/Engine", "sounds/Servo", "air/CanyonWind", "air/TownWind", "air/TrainingWind", "air/FarmWind", "air/FactoryHum", "air/PortSurf", "air/HangarHum", "music/Hangar", "music/Advance", "music/Siege"}) {
        const std::vector<int> samples = SamplesOf(*Sound(name));
        int steepest = 0; // of the steps that the sound itself takes near its ends
        for (std::size_t i = 1; i < 4000; ++i) {
            const std::size_t late = samples.size() - i;
            steepest = std::max({steepest, std::abs(samples[i] - samples[i - 1]), std::abs(samples[late] - samples[late - 1])});
        }
        EXPECT_LE(std::abs(samples.front() - samples.back()), steepest) << name;
    }
}

TEST_F(ShippedSoundsTest, EveryLineIsSpokenInEnglishAndRussian) {
    RegisterVoices(app.Use<Content>().types);
    for (const char* language : {"English", "Russian"}) {
        std::set<VoiceEventKey> spoken;
        for (const char* scene : {"Hangar", "Battle", "BattleTutorial"}) {
            const auto set = Content::Load<VoiceManager>(fmt::format("gathmor/voices/VoiceManager{}ZGM_{}", scene, language));
            EXPECT_EQ(NameOf(set->locales.at(0).language), language);
            for (const VoiceClip& line : set->locales.at(0).clips) {
                if (line.variantSounds.at(0)->Length() > 0.3) spoken.insert(line.eventKey);
            }
        }
        EXPECT_THAT(spoken, testing::UnorderedElementsAreArray(ValuesOf<VoiceEventKey>())) << language;
    }
}

} // namespace
