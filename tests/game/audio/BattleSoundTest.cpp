/*
 * Runs whole battles and judges their sound in two ways: by the names of the clips that start, and
 * by the samples that the audio device renders into memory. BattleSoundTest sends events or moves
 * robots in a quiet battle, while FightSoundTest lets a pilot play and looks at the mix. Code that
 * touches a game's own state goes through player.In, and time moves only through the stage. Many
 * tests count what happens between two moments, so the order of their steps matters.
 */
#include <cmath>
#include <set>

#include "app/playtest/Pilot.h"
#include "engine/content/Content.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/ConsumableAudioContainer.h"
#include "game/audio/HeardGameFixture.h"
#include "game/audio/MusicBox.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/vehicles/VehicleController.h"

using namespace engine;
using namespace game;
using testing::AllOf;
using testing::AnyOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Le;
using testing::Not;
using testing::StartsWith;
using testing::UnorderedElementsAre;

namespace {

/// What the speakers played. Levels are in dB below the most that they can.
struct Recording {
    std::vector<std::int16_t> samples; ///< left and right in turn

    double Peak() const {
        // There must be at least one sample, since minmax has no result for an empty range.
        const auto [lowest, highest] = std::ranges::minmax(samples);
        // The minus sign works on an int, so -32768 becomes 32768 without overflow and gives 0 dB.
        // A peak of 16384 gives about -6 dB, and pure silence gives minus infinity.
        return 20 * std::log10(std::max<int>(-lowest, highest) / 32768.0);
    }
    // Side 0 is left and 1 is right. Each side owns half of the samples, hence the factor 2 in the
    // mean. A steady 16384 has a mean square of 0.25, which is about -6 dB.
    double Level(std::size_t side) const {
        double energy = 0;
        for (std::size_t i = side; i < samples.size(); i += 2) energy += std::pow(samples[i] / 32768.0, 2);
        return 10 * std::log10(2 * energy / static_cast<double>(samples.size()));
    }
    // Averages the two decibel values, not their energies, so one wholly silent side pulls the
    // result to minus infinity.
    double Level() const { return (Level(0) + Level(1)) / 2; }
};

class BattleSoundFixture : public HeardGameFixture {
protected:
    explicit BattleSoundFixture(std::string_view options) : HeardGameFixture(options) { stage.RunFor(1); }

    // Steps the game and renders a fiftieth of a second of sound after each frame. Sound and game
    // keep the same pace only while a stage frame lasts that long too.
    Recording Record(double seconds) {
        constexpr int FRAMES = AudioDevice::MEMORY_FREQUENCY / 50;
        // The return type is spelled out because a lambda would otherwise return the device by
        // value.
        AudioDevice& device = player.In([&]() -> AudioDevice& { return player.Game().Use<Audio>().PlayIntoMemory(); });
        Recording recording;
        for (const double end = stage.Seconds() + seconds; stage.Seconds() < end;) {
            stage.Frame();
            const std::vector<std::int16_t> heard = device.Render(FRAMES);
            recording.samples.insert(recording.samples.end(), heard.begin(), heard.end());
        }
        return recording;
    }

    // Both members are set before the constructor's body runs its second, so that second is
    // already spent in battle. `me` asks the player's game and must stay below `player`.
    Player& player = AddInBattle({.isAtDesk = true}, "scnb_zgm_factory", false);
    const int me = player.In(BattleController::MyPlayerId);
};

/// The player is alone in a short battle.
class BattleSoundTest : public BattleSoundFixture {
protected:
    BattleSoundTest()
        : BattleSoundFixture(R"({"BotSettings": {"isBotsEnabled": false}, "GameData": {"battleDuration": 40}})") {}
};

TEST_F(BattleSoundTest, TheMapsAirAndABattleTrackTakeThePlaceOfTheHangars) {
    // Exactly two loops may be audible, so a hangar loop that played on would fail this as surely
    // as a missing track.
    EXPECT_THAT(Loops(player), UnorderedElementsAre("FactoryHum", AnyOf("Advance", "Siege")));
}

TEST_F(BattleSoundTest, AShotIsHeardOnItsSide) {
    // Music and air reach both ears and would hide the difference between the sides.
    player.In(MusicBox::Stop);
    player.In(AmbientSounds::Stop);
    stage.RunFor(1);
    for (const float right : {-20.0f, 20.0f}) {
        player.In([&] {
            const auto shot = Content::Load<AudioClip>("gathmor/sounds/ShotGaussGun1");
            // The place is relative to the camera, so +20 is on the right wherever it looks. The
            // distance is about 22, well within the dispatcher's 65.
            AudioDispatcher::PlayClipAtPosition(shot, Camera::Main()->Object().PointToWorld({right, 0, 10}));
        });
        const Recording heard = Record(1);
        const std::size_t near = right > 0 ? 1 : 0;
        // 4 dB more means about two and a half times the power.
        EXPECT_GT(heard.Level(near), heard.Level(1 - near) + 4);
    }
}

TEST_F(BattleSoundTest, ARespawnFarFromTheDeathIsHeard) {
    const auto respawn = [] {
        VehicleController& robot = *BattleController::MyVehicle();
        // 100 up is beyond the 65 that the dispatcher lets through, so the sound would be dropped
        // if hearing were still measured from the place of death.
        robot.MakeRespawn(robot.Object().Position() + Vector3(0, 100, 0), robot.Object().Rotation(), true);
    };
    EXPECT_THAT(HeardDuring(player, respawn), Contains("Respawn"));
}

TEST_F(BattleSoundTest, ARobotThatFallsIsHeardToLandAlsoByOthersButNoneThatArrivesInTheAir) {
    Player& watcher = AddInBattle({}, "scnb_zgm_factory", false);
    // Asks for the vehicle at each use, so no pointer is kept across the explosion and the
    // respawn.
    const auto robot = [&] { return player.In(BattleController::MyVehicle); };
    const Vector3 place = robot()->Object().Position();
    // The watcher stands 8 away, near enough to hear the landings. The second after it lets the
    // sounds of its own arrival pass.
    watcher.In([&] { BattleController::MyVehicle()->MakeRespawn(place + Vector3(8, 0, 0), NO_ROTATION, false); });
    stage.RunFor(1);
    using Ears = std::pair<std::ptrdiff_t, std::ptrdiff_t>; // the player's and the watcher's
    const auto landingsAfter = [&](const std::function<void()>& act) {
        Names his;
        const auto both = [&] { player.In(act), stage.RunFor(2); };
        // The two recordings are nested so that `act` runs once and both games are listened to
        // over the same two seconds.
        const Names own = HeardDuring(player, [&] { his = HeardDuring(watcher, both); });
        return Ears(std::ranges::count(own, "LandingLight"), std::ranges::count(his, "LandingLight"));
    };
    // A drop of 1.5 is too small to be heard, while one of 4 is heard once by each player.
    EXPECT_EQ(landingsAfter([&] { robot()->Object().SetPosition(place + 1.5f * UP); }), Ears(0, 0));
    EXPECT_EQ(landingsAfter([&] { robot()->Object().SetPosition(place + 4.0f * UP); }), Ears(1, 1));
    player.In([&] { robot()->Explode(); });
    stage.RunFor(1.5);
    EXPECT_EQ(landingsAfter([&] { robot()->MakeRespawn(place + 4.0f * UP, NO_ROTATION, true); }), Ears(0, 0));
    // Shows that the robot did come down within the two seconds, so the silence above is not that
    // of a robot still in the air.
    EXPECT_NEAR(robot()->Object().Position().y, place.y, 0.1f);
}

TEST_F(BattleSoundTest, TheLastTenSecondsBeepAndTheLastFiveTwiceAsOften) {
    // Counts from the present moment until the clock shows `secondsLeft`, so the three calls below
    // cover successive stretches of one battle.
    const auto beepsUntil = [&](int secondsLeft) {
        const auto isThere = [&] { return player.In(BattleController::TimeRemaining) <= secondsLeft; };
        return std::ranges::count(HeardDuring(player, [&] { stage.Await("the clock", isThere, 40); }), "Countdown");
    };
    EXPECT_EQ(beepsUntil(11), 0);
    // From 11 to 5 there is one beep a second, about 5, and from 5 to 1 there are two a second for
    // 4 s, about 8. A beep may fall on either side of the frame where a stretch ends, hence the
    // tolerance of 1.
    EXPECT_NEAR(beepsUntil(5), 5, 1);
    EXPECT_NEAR(beepsUntil(1), 8, 1);
}

TEST_F(BattleSoundTest, TheVoiceSpeaksOnlyOfWhatConcernsThePlayer) {
    const int other = me + 1;
    const auto taken = [](BonusType type, int taker) { return EventInfo_III(static_cast<int>(type), 0, taker); };
    const auto line = [&](EventId id, const EventInfo& info) {
        // Lets the previous line finish, since a line still being spoken could keep the next one
        // silent.
        stage.RunFor(2.5);
        Names heard = Answer(player, id, info);
        // The pickup effect is not speech and would spoil the exact matches.
        std::erase(heard, "Bonus");
        return heard;
    };
    EXPECT_THAT(line(EventId::ItemTaken, taken(BonusType::Reload, other)), IsEmpty());
    EXPECT_THAT(line(EventId::ItemTaken, taken(BonusType::Boost, me)), IsEmpty());
    EXPECT_THAT(line(EventId::ItemTaken, taken(BonusType::Reload, me)), ElementsAre("PickedUpBonusROF"));
    EXPECT_THAT(line(EventId::ItemTaken, taken(BonusType::Reload, me)), IsEmpty()); // not twice in ten seconds
    EXPECT_THAT(line(EventId::BattleChatCommand, EventInfo_U({me, 3})), ElementsAre("ChatMyNotInterfere"));
    EXPECT_THAT(line(EventId::TankKilled, EventInfo_III(me, me)), Contains(StartsWith("MyTankDestroyed")));
}

TEST_F(BattleSoundTest, WhatThePlayerAchievesIsHeardInEveryLanguage) {
    const int other = me + 1;
    const auto heard = [&](EventId id, const EventInfo& info) { return Answer(player, id, info); };
    EXPECT_THAT(heard(EventId::TankKilled, EventInfo_III(other, me)), Contains("Kill"));
    // The first number is the robot destroyed and the second the one who did it, so with the two
    // swapped the player is the victim and earns no "Kill".
    EXPECT_THAT(heard(EventId::TankKilled, EventInfo_III(me, other)), Not(Contains("Kill")));
    const auto lock = [&] { return heard(EventId::TargetAimed, EventInfo_IIB(me, other, true)); };
    EXPECT_THAT(lock(), Contains("TargetLocked"));
    EXPECT_THAT(lock(), Not(Contains("TargetLocked"))); // a sweep over many does not rattle
    const auto overheat = [&] { return heard(EventId::WeaponOverheated, EventInfo_I()); };
    EXPECT_THAT(overheat(), Contains("Overheated"));
    // The repeats come at 0, 0.5, 1 and 1.5 s after the first sound, and all must stay silent.
    for (int tries = 0; tries < 4; ++tries, stage.RunFor(0.5)) // the trigger is held
        EXPECT_THAT(overheat(), Not(Contains("Overheated")));
    const auto untilTheEnd = [&] {
        // The limit of 60 s outlasts the 40 s battle.
        stage.Await(
            "the end", [&] { return player.In(StatTable::State) == StatTable::TableState::BattleEnd; }, 60);
    };
    EXPECT_THAT(HeardDuring(player, untilTheEnd), Contains("TimeUp"));
}

TEST_F(BattleSoundTest, EachEffectOfAConsumableHasItsSound) {
    using Type = VehicleEffect::ParameterType;
    const auto apply = [] {
        // A copy, so that clearing the effects leaves the catalogue's own item as it was.
        ConsumableInfo item = *GameData::consumableInfos->begin()->second;
        item.effects.clear();
        for (const Type type : {Type::Armor, Type::MaxArmor, Type::Speed}) {
            item.effects.emplace_back(1, type, VehicleEffect::ModifierType::Sum, 1, 1, 0, BonusType::Consumable,
                                      IEIcon::None, 1);
        }
        ConsumableAudioContainer::Instance()->GetAudio(item);
    };
    // Three effects give two sounds: Armor and MaxArmor share "ItemArmor", which is played once.
    EXPECT_THAT(HeardDuring(player, apply), ElementsAre("ItemArmor", "ItemBoost"));
}

class FightSoundTest : public BattleSoundFixture {
protected:
    // Overrides no option, whereas BattleSoundTest turns the bots off and shortens the battle.
    FightSoundTest() : BattleSoundFixture("{}") {}
};

TEST_F(FightSoundTest, AFightLiesAboveTheMusicAndNeverClips) {
    // Taken before the pilot gets the controls, so it holds the battle without the player's own
    // fight.
    const Recording calm = Record(2);
    player.beforeFrame = playtest::Pilot();
    const auto hasFired = [] {
        // Looks at the newest start only. The gain limit keeps a faint, distant machine gun from
        // counting as the fight.
        return Audio::Starts().back().clip.starts_with("ShotMachinegun") && Audio::Starts().back().gain > 0.15f;
    };
    stage.Await(
        "the fight", [&] { return player.In(hasFired); }, 90);
    const Recording fight = Record(4);
    // -1 dB is about 89 percent of full scale, so no sample may go beyond roughly 29200 of 32768.
    EXPECT_LT(fight.Peak(), -1);
    EXPECT_GT(fight.Level(), calm.Level() + 4);
}

TEST_F(FightSoundTest, StepsShotsHitsDeathsAndBonusesAreHeard) {
    player.beforeFrame = playtest::Pilot();
    std::set<std::string> missed{"Step", "Shot", "Hit", "RobotDeath"};
    const auto listen = [&] {
        for (const Audio::Started& sound : Audio::Starts()) {
            // Kinds are matched by the beginning of the clip's name and struck off once heard. A
            // start with gain 0 does not count.
            std::erase_if(missed, [&](const auto& kind) { return sound.gain > 0 && sound.clip.starts_with(kind); });
        }
        return missed.empty();
    };
    for (int second = 0; second < 90 && !player.In(listen); ++second) stage.RunFor(1);
    EXPECT_THAT(missed, IsEmpty());
    player.In([&] { Dispatcher::Send(EventId::ItemTaken, EventInfo_III(static_cast<int>(BonusType::Boost), 0, me)); });
    // No frame passes after the event, so the newest start is still the one that it caused.
    EXPECT_EQ(player.In(Audio::Starts).back().clip, "Bonus");
}

TEST_F(FightSoundTest, NothingIsHeardWithBothSlidersAtZero) {
    player.In([] {
        BattleSettings::Instance()->musicVolumeScrollbar->SetValue(0);
        BattleSettings::Instance()->soundVolumeScrollbar->SetValue(0);
    });
    player.beforeFrame = playtest::Pilot();
    EXPECT_THAT(Record(20).samples, Each(AllOf(Ge(-1), Le(1)))); // the library's dither
    EXPECT_THAT(Loops(player), IsEmpty());
    for (const auto* source : player.Game().FindAll<AudioSource>()) {
        // The gates' too, which may not have opened. The music is stopped.
        if (!source->Object().Get<MusicBox>()) EXPECT_EQ(source->volume, 0) << source->Object().name;
    }
}

using MapSoundTest = HeardGameFixture;

TEST_F(MapSoundTest, EachMapHasItsOwnAir) {
    for (const auto& [map, air] : {std::pair("canyon", "CanyonWind"), std::pair("chelyabinsk", "TownWind"),
                                   std::pair("farm", "FarmWind"), std::pair("port", "PortSurf")}) {
        Player& player = AddInBattle({}, fmt::format("scnb_zgm_{}", map));
        stage.RunFor(1);
        EXPECT_THAT(Loops(player), Contains(air));
        // Ends this game before the next map's begins, so only one runs at a time.
        player.Kill();
    }
}

} // namespace
