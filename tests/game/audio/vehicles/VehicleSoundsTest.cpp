/*
 * Puts one vehicle of each kind into a battle without bots and checks which clips start, which
 * loops sound, and at what volume or pitch. The base fixture adds the player and lets two seconds
 * pass; the derived ones only choose the kind of vehicle. Tests press keys or send events inside
 * the player's game, let the stage run, and then read the audio sources on his own vehicle by clip
 * name. A held key stays down after the call, so what follows it still sees the vehicle driving,
 * turning or firing.
 */
#include "engine/math/Rotations.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "game/audio/HeardGameFixture.h"
#include "game/audio/vehicles/EngineSound.h"
#include "game/audio/vehicles/SoundControllerSpaceship.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/flight/SpaceshipController.h"

namespace {

using namespace engine;
using namespace game;
using testing::Contains;
using testing::Not;

class VehicleSounds : public HeardGameFixture {
protected:
    explicit VehicleSounds(std::string kind)
        : HeardGameFixture(R"({"BotSettings": {"isBotsEnabled": false}})", 1, std::move(kind)),
          player(AddInBattle({.isAtDesk = true})) {
        stage.RunFor(2);
    }

    VehicleController& Own() { return *player.In(BattleController::MyVehicle); }
    // Goes through all sources of the player's game but takes only one that sits on the very
    // object of his own vehicle, so the same clip elsewhere is passed over. The clip is tested for
    // null before its name is read. When nothing fits it throws, which ends the test with the
    // clip's name.
    AudioSource& Source(std::string_view clip) {
        for (AudioSource* source : player.Game().FindAll<AudioSource>()) {
            if (&source->Object() == &Own().Object() && source->clip && source->clip->name == clip) return *source;
        }
        throw std::runtime_error(fmt::format("No source of {}", clip));
    }
    // Divides the player's sound setting out again, so that expectations do not depend on it: at a
    // setting of 0.5, a source at 0.6 counts as 1.2. It needs a setting above zero.
    float VolumeOf(std::string_view clip) { return Source(clip).volume / player.In(Settings::SoundVolume); }
    /// The clips that begin meanwhile. The key stays down.
    Names Hold(Key key, double seconds) {
        player.Play(Script().KeyDown(key));
        return HeardDuring(player, [&] { stage.RunFor(seconds); });
    }
    void Release(Key key, double seconds) {
        player.Play(Script().KeyUp(key));
        stage.RunFor(seconds);
    }
    void Die() {
        // The own id stands for both parties of the kill. Only the event is sent; the armor is not
        // touched here.
        player.In([&] { Dispatcher::Send(EventId::TankKilled, EventInfo_III(Own().PlayerId(), Own().PlayerId(), 0)); });
    }

    Player& player;
};

struct TrackedTankSounds : VehicleSounds {
    TrackedTankSounds() : VehicleSounds("tank-zl") {}
};
struct PlainTankSounds : VehicleSounds {
    PlainTankSounds() : VehicleSounds("tank") {}
};
struct WheeledTankSounds : VehicleSounds {
    WheeledTankSounds() : VehicleSounds("tank-zr") {}
};
struct HelicopterSounds : VehicleSounds {
    HelicopterSounds() : VehicleSounds("helicopter") {}
};
struct SpaceshipSounds : VehicleSounds {
    SpaceshipSounds() : VehicleSounds("spaceship") {}
};

TEST_F(TrackedTankSounds, ItIdlesRevsRattlesAndIdlesAgain) {
    EXPECT_THAT(Loops(player), Contains("TankIdle"));
    EXPECT_THAT(Hold(Key::W, 2), testing::IsSupersetOf({"TankRevving", "TankTracks"}));
    EXPECT_THAT(Loops(player), Not(Contains("TankIdle")));
    Release(Key::W, 4);
    EXPECT_THAT(Loops(player), testing::AllOf(Contains("TankIdle"), Not(Contains("TankTracks"))));
    // The fade has lowered the volume by now. Were it left there after the loop stopped, the next
    // start would be too quiet.
    EXPECT_FLOAT_EQ(VolumeOf("TankTracks"), 1.2f) << "ready for the next start";
}

TEST_F(TrackedTankSounds, TracksThatAreDyingAwayComeBackWithoutANewStart) {
    EXPECT_THAT(Hold(Key::A, 1), Contains("TankTracks"));
    EXPECT_NEAR(Source("TankTracks").pitch, 1.1, 0.001);
    Release(Key::A, 0.8);
    // Asserted, because the rest means something only while the tracks are still fading: 0.8
    // seconds must have taken them below 0.9, yet not to their end.
    ASSERT_LT(VolumeOf("TankTracks"), 0.9);
    // Only clips that begin are reported here. Together with the loop in the next check this shows
    // that the old playback went on and was merely turned up.
    EXPECT_THAT(Hold(Key::A, 1.5), Not(Contains("TankTracks")));
    EXPECT_THAT(Loops(player), Contains("TankTracks"));
    EXPECT_GE(VolumeOf("TankTracks"), 1);
}

TEST_F(TrackedTankSounds, TheTurretHumsWhileItTurnsAndTheGunIsHeardReloading) {
    Hold(Key::Q, 0.5);
    EXPECT_THAT(Loops(player), Contains("TurretMotor"));
    Release(Key::Q, 1);
    EXPECT_THAT(Loops(player), Not(Contains("TurretMotor")));
    EXPECT_THAT(Hold(Key::Space, 4), Contains("ReloadBreech"));
}

TEST_F(PlainTankSounds, ItsOneLoopRisesWithTheSpeedAndEndsWithTheTank) {
    // Read before the key goes down, since the same clip serves at rest and in motion and only its
    // volume tells them apart.
    const float idle = VolumeOf("TankTracks");
    Hold(Key::W, 1);
    EXPECT_THAT(Loops(player), Contains("TankTracks"));
    EXPECT_GT(VolumeOf("TankTracks"), idle + 0.3);
    Die();
    EXPECT_THAT(Loops(player), Not(Contains("TankTracks")));
}

TEST_F(WheeledTankSounds, EachEngineSpeedHasItsBands) {
    struct Case {
        float pitch;
        std::array<float, 5> volumes;
    };
    EngineSound& sound = *Own().Object().Get<EngineSound>();
    // A low pitch sounds the first band alone and a high one the fifth alone. At 1.05 the third is
    // at full volume while the fourth already joins in at 0.0724.
    for (const Case& each : {Case{0.2f, {1, 0, 0, 0, 0}}, {1.05f, {0, 0, 1, 0.0724f, 0}}, {1.8f, {0, 0, 0, 0, 1}}}) {
        // Pitch and update go together in one call, and the stage does not run before the volumes
        // are read; otherwise the driving code could set another pitch in between.
        player.In([&] {
            sound.SetPitch(each.pitch);
            sound.OnFrame();
        });
        for (std::size_t band = 0; band < each.volumes.size(); ++band)
            EXPECT_NEAR(VolumeOf(fmt::format("Diesel{}", band + 1)), each.volumes[band], 0.001) << each.pitch;
    }
}

TEST_F(WheeledTankSounds, TheEngineClimbsUnderThrottleAndRestsFromDeathToRespawn) {
    EXPECT_THAT(Loops(player), Contains("Diesel1"));
    Hold(Key::W, 2);
    // Which of the higher bands sounds after two seconds is left open; it only must not be the
    // lowest.
    EXPECT_THAT(Loops(player), testing::AllOf(Not(Contains("Diesel1")), Contains(testing::StartsWith("Diesel"))));
    Die();
    EXPECT_FALSE(Source("Diesel1").IsPlaying());
    player.In([&] { Own().MakeRespawn(true); });
    stage.RunFor(0.5);
    EXPECT_TRUE(Source("Diesel1").IsPlaying());
}

TEST_F(HelicopterSounds, GunAndWarningFollowTheVolumeAndEndWithTheHelicopter) {
    const auto warn = [&] { player.In([] { Dispatcher::Send(EventId::MissileThreat, EventInfo_B(true)); }); };
    warn();
    Hold(Key::Space, 0.5);
    EXPECT_THAT(Loops(player), testing::IsSupersetOf({"ChainGun", "ThreatTone"}));
    player.In([] { BattleSettings::Instance()->soundVolumeScrollbar->SetValue(0); });
    // At volume zero these two may still play, but nothing else. An empty list passes as well.
    EXPECT_THAT(Loops(player), testing::IsSubsetOf({"Advance", "Siege"}));
    player.In([] { BattleSettings::Instance()->soundVolumeScrollbar->SetValue(0.5f); });
    // The fire key is still down and the warning is not sent again, so both loops have to come
    // back by themselves.
    EXPECT_THAT(Loops(player), testing::IsSupersetOf({"ChainGun", "ThreatTone"}));
    player.In([&] { Own().SetIsAvailable(false); });
    EXPECT_THAT(Loops(player), testing::AllOf(Not(Contains("ChainGun")), Not(Contains("ThreatTone"))));
}

TEST_F(SpaceshipSounds, TheHumRisesWithTheSpeedAndEndsWithTheShip) {
    const float slow = Source("IonDrive").pitch;
    Hold(Key::LeftShift, 4);
    EXPECT_THAT(Loops(player), Contains("IonDrive"));
    EXPECT_GT(Source("IonDrive").pitch, slow + 0.4);
    Die();
    EXPECT_THAT(Loops(player), Not(Contains("IonDrive")));
}

TEST_F(SpaceshipSounds, ADiveIntoTheGroundKnocksAndScrapes) {
    // The ship starts 30 up and looks almost straight down, with a little forward in it, so that
    // it strikes the ground and also slides along it.
    player.In([&] { Own().MakeRespawn({0, 30, 0}, LookRotation({0, -1, 0.3f}), true); });
    EXPECT_THAT(HeardDuring(player, [&] { stage.RunFor(4); }),
                testing::AllOf(Contains("CollisionRock"), Contains(testing::StartsWith("Scraping"))));
}

} // namespace
