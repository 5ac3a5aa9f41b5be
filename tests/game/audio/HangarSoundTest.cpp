/*
 * Plays through the hangar by tapping buttons and sending events, and compares the names of the
 * clips that start with those expected. Taps drive the interface sounds, VoiceRequired events ask
 * for spoken lines, and Submit changes the language the way the settings do. Whether a spoken line
 * starts depends on what is already being said, so the tests decide carefully when to let time
 * pass.
 */
#include "game/audio/HeardGameFixture.h"
#include "game/audio/MusicBox.h"
#include "game/audio/voice/VoiceManager.h"
#include "game/audio/voice/VoiceSwitcher.h"
#include "game/data/profile/ProfileInfo.h"

using namespace engine;
using namespace game;
using testing::Contains;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

class HangarSoundTest : public HeardGameFixture {
protected:
    using Language = Localizer::LocalizationLanguage;

    // The player is declared below but is initialised before this body, so the second runs with
    // the hangar open.
    HangarSoundTest() { stage.RunFor(1); }

    Names Ask(VoiceEventKey key) { return Answer(player, EventId::VoiceRequired, EventInfo_I(static_cast<int>(key))); }
    std::size_t VoiceSets() { return player.Game().FindAll<VoiceManager>().size(); }
    void Submit(Language language) {
        // The profile and the localizer must hold the new language before the event goes out,
        // because its listeners choose the voice from them. The second afterwards gives the voice
        // set time to change.
        player.In([&] {
            *ProfileInfo::languageIndex = static_cast<int>(language);
            Localizer::SetLanguage(language);
            Dispatcher::Send(EventId::SettingsSubmited);
        });
        stage.RunFor(1);
    }

    Player& player = AddInHangar();
};

TEST_F(HangarSoundTest, MusicAndAirPlayAndTheMusicFollowsItsVolume) {
    EXPECT_THAT(Loops(player), UnorderedElementsAre("Hangar", "HangarHum"));
    // Above zero, yet it has to count as silence: Loops would still list the music if it played on
    // at this volume.
    player.In([] { MusicBox::SetVolume(0.0000005f); });
    EXPECT_THAT(Loops(player), ElementsAre("HangarHum"));
    player.In([] { MusicBox::SetVolume(0.3f); });
    EXPECT_THAT(Loops(player), Contains("Hangar"));
    EXPECT_EQ(player.In(MusicBox::Volume), 0.3f);
}

TEST_F(HangarSoundTest, AButtonThatClosesItsOwnPageStillClicks) {
    EXPECT_THAT(HeardDuring(player, [&] { player.Tap("btnToBattle"); }), Contains("Enter"));
    stage.RunFor(0.5);
    // The tap closes the page that holds the button, so the sound must not depend on that page
    // staying alive.
    EXPECT_THAT(HeardDuring(player, [&] { player.Tap("btnBack"); }), ElementsAre("Back"));
}

TEST_F(HangarSoundTest, TheWheelItsPrizeAndPurchasesAreHeard) {
    player.Tap("btnWheel");
    EXPECT_THAT(HeardDuring(player, [&] { player.Tap("Spinning/btnOk"), stage.RunFor(1); }),
                Contains("Next").Times(Ge(5)));
    const auto stop = [&] {
        // The same button starts the wheel and stops it, so this second tap leads to the prize.
        player.Tap("Spinning/btnOk");
        stage.Await("the prize", [&] { return player.Find("btnTakeRoulettAward").has_value(); });
    };
    EXPECT_THAT(HeardDuring(player, stop), Contains("Prize"));
    const auto take = [&] { player.Tap("btnTakeRoulettAward"), stage.RunFor(0.5); };
    EXPECT_THAT(HeardDuring(player, take), Contains("Buying"));
    player.GoToMainMenu();
    player.Tap("btnBank");
    const auto buy = [&] { player.TapEach({"brimvale.gold_2", "btnYes"}), stage.RunFor(1); };
    EXPECT_THAT(HeardDuring(player, buy), Contains("Buying"));
    player.GoToMainMenu();
    const auto buyRobot = [&] { player.TapEach({"btnShopWindow", "btnVehicle_3", "btnBuy"}), stage.RunFor(1); };
    EXPECT_THAT(HeardDuring(player, buyRobot), testing::IsSupersetOf({"Buying", "RobotInstall"}));
}

TEST_F(HangarSoundTest, OnlyAHigherPriorityCutsALineShort) {
    EXPECT_THAT(Ask(VoiceEventKey::VehicleInstall), ElementsAre("VehicleInstall"));
    // No time has passed since the first line began, so it is still being spoken and this request
    // starts nothing.
    EXPECT_THAT(Ask(VoiceEventKey::ModuleDelivered), IsEmpty());
    EXPECT_THAT(Ask(VoiceEventKey::NotEnoughFuel), ElementsAre("NotEnoughFuel"));
    const auto isFirstLinePlaying = [] {
        // The last start is "NotEnoughFuel", so the one before it is the line cut short. The
        // answer is false whether its source was stopped or was given another clip.
        return Audio::Starts().end()[-2].source->clip->name == "VehicleInstall" &&
               Audio::Starts().end()[-2].source->IsPlaying();
    };
    EXPECT_FALSE(player.In(isFirstLinePlaying));
    stage.RunFor(3);
    EXPECT_THAT(Ask(VoiceEventKey::ModuleDelivered), ElementsAre("ModuleDelivered"));
    // A key that has no line must be passed over in silence.
    EXPECT_THAT(Ask(static_cast<VoiceEventKey>(-1)), IsEmpty());
}

TEST_F(HangarSoundTest, TheVoiceFollowsLanguageAndSettings) {
    Submit(Language::Russian);
    // An assertion, because the next line reads through the instance and needs a set to be there.
    ASSERT_EQ(VoiceSets(), 1u);
    EXPECT_EQ(player.In(VoiceManager::Instance)->locales.at(0).language, Language::Russian);
    EXPECT_THAT(Ask(VoiceEventKey::NotEnoughMoney), ElementsAre("NotEnoughMoney"));

    Submit(Language::German);
    EXPECT_FALSE(player.In(VoiceSwitcher::IsCurrentLanguageAvailable));
    // A language without a voice removes the Russian set instead of leaving it to speak.
    EXPECT_EQ(VoiceSets(), 0u);

    player.In([] { *ProfileInfo::isVoiceDisabled = true; });
    Submit(Language::English);
    EXPECT_TRUE(player.In(VoiceSwitcher::IsCurrentLanguageAvailable));
    // English has a voice, so here it is the profile's switch alone that keeps the set away.
    EXPECT_EQ(VoiceSets(), 0u);
}

} // namespace
