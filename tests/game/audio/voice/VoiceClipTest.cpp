/*
 * Checks how voice lines are held back: a clip lets only some tries through, and the damage
 * handler asks for its line at most once in ten seconds.
 */
#include "game/audio/voice/VoiceClip.h"

#include "game/audio/voice/DamageTakenVoiceHandler.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;

namespace {

using VoiceClipTest = GameFixture;

TEST_F(VoiceClipTest, OfEachRunOfTriesTheFirstAndLastPass) {
    // Tries are counted in runs of the limit. With 3, tries 1 and 3 pass, then 4 and 6; with 1,
    // each try is a run of its own.
    for (const auto& [limit, expected] : {std::pair(1, "++++++"), {3, "+-++-+"}, {4, "+--++-"}}) {
        VoiceClip clip;
        clip.triesLimit = limit;
        std::string answers;
        for (int i = 0; i < 6; ++i) answers += clip.CheckPlaybackAvailability() ? '+' : '-';
        EXPECT_EQ(answers, expected);
    }
}

TEST_F(VoiceClipTest, DamageAsksForItsLineOnceInTenSeconds) {
    Listen({EventId::TankTakeDamageNeedVoice});
    DamageTakenVoiceHandler handler;
    const auto isSaidAfter = [&](double seconds) {
        app.RunFor(seconds);
        handler.HandleEvent();
        return !Heard().empty();
    };
    EXPECT_TRUE(isSaidAfter(0));
    EXPECT_FALSE(isSaidAfter(3));
    // Eleven seconds after the first line. The refused try at three seconds must not have
    // restarted the wait.
    EXPECT_TRUE(isSaidAfter(8));
    handler.StopHandling();
    EXPECT_FALSE(isSaidAfter(11));
    handler.StartHandling();
    EXPECT_TRUE(isSaidAfter(0));
    EXPECT_TRUE(isSaidAfter(10.1));
}

} // namespace
