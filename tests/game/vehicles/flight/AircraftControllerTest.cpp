/*
 * Flies aeroplanes in simulated battles and checks steering, banking, the map's edge, targeting,
 * missiles, mines, damage and death, often on a second client as well. A test usually lets players
 * join, places them with Put or LineUp, holds keys and runs the stage before it reads the result.
 * Own is a player's plane in his own game and Copy is how another sees it. Planes keep flying by
 * themselves, so positions and waiting times belong together. The last test needs no battle and
 * calls the lead calculation directly.
 */
#include "game/vehicles/flight/AircraftController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Angles.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Quality.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/Notifier.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/flight/FlightFixture.h"
#include "game/vehicles/flight/parts/VehicleEffectsControllerZEM.h"
#include "game/weapons/consumables/Landmine.h"
#include "game/weapons/siblings/SACLOSMissile.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class Aeroplanes : public FlightFixture<AircraftController> {
protected:
    Aeroplanes() : FlightFixture("aeroplane") {}

    // Turns an angle from 0 to 360 into a signed one, so that 350 reads as -10 and a bank can be
    // compared on both sides.
    static float Roll(const SceneObject& object) { return DeltaAngle(0, object.LocalAngles().z); }
};

TEST_F(Aeroplanes, ReachFullSpeedAtAThirdOfItASecondAndWidenTheView) {
    Player& pilot = JoinAtDesk();
    const AircraftController& plane = Own(pilot);
    Put(pilot, {0, HEIGHT, -300});
    stage.RunFor(1);
    EXPECT_NEAR(PositionOf(pilot).z, -300 + plane.minSpeed, 1);
    EXPECT_EQ(pilot.In(Camera::Main)->fieldOfView, 60);

    // At 15 per second, three seconds reach 45 even from a standstill, so the starting speed does
    // not matter.
    Hold(pilot, "Left Shift", 3);
    EXPECT_FLOAT_EQ(plane.acceleration, 15);
    EXPECT_FLOAT_EQ(plane.CurrentSpeed(), 45);
    EXPECT_NEAR(plane.Rb()->Velocity().z, 45, 0.5f);
    EXPECT_EQ(pilot.In(Camera::Main)->fieldOfView, 72);
    EXPECT_NEAR(glm::distance(pilot.In(Camera::Main)->Object().Position(), PositionOf(pilot)), 13, 1.5f);
}

TEST_F(Aeroplanes, BankIntoATurnThatTheirCopyFollowsWithinTwoMetres) {
    Player& pilot = JoinAtDesk();
    Player& viewer = JoinAtDesk();
    Put(viewer, {300, HEIGHT, -300});
    Put(pilot, {0, HEIGHT, 0});
    stage.RunFor(0.5);
    // The keys stay down after the three seconds of measuring, so the checks below still see the
    // plane in its turn.
    Down(pilot, {"D", "Left Shift"});
    EXPECT_LT(WorstLagOfCopy(pilot, viewer, 3), 2);

    const AircraftController& plane = Own(pilot);
    EXPECT_NEAR(plane.Rb()->AngularVelocity().y, 1, 0.03f);
    // The visible ship leans inside its parent, hence the local angle. The height must hold all
    // the same.
    EXPECT_NEAR(Roll(*plane.shipTransform), -plane.maxInclineAngle, 1.5f);
    EXPECT_NEAR(PositionOf(pilot).y, HEIGHT, 0.5f);
    EXPECT_NEAR(Copy(pilot, viewer).CurrentSpeed(), plane.CurrentSpeed(), 3);
}

TEST_F(Aeroplanes, LayMinesThatFloatUprightAndHitWhoFliesIntoThem) {
    constexpr int MINE = 7;
    const Value::Table stock{{"id", MINE}, {"count", 1}, {"deathTime", 0}};
    Player& layer = Join({.profile = {{"Consumables", Value::Table{{std::to_string(MINE), stock}}},
                                      {"ConsumableInventoryPanelItems", Value::List{MINE}}}},
                         false);
    stage.RunFor(5);
    // The layer is pitched and rolled, so the mine can only be upright if it does not take over
    // his attitude.
    Put(layer, {0, HEIGHT, 0}, {20, 0, 60});
    ASSERT_TRUE(layer.In([&] { return Own(layer).UseConsumable(MINE); }));
    stage.RunFor(3);
    Put(layer, {300, HEIGHT, 300});

    // He joins when the mine is already lying there, so his game has to be told of it afterwards.
    Player& later = JoinAtDesk();
    const auto mines = Active<Landmine>(later);
    ASSERT_EQ(mines.size(), 1u);
    const SceneObject& mine = mines[0]->Object();
    EXPECT_LT(glm::distance(mine.Position(), Vector3(0, HEIGHT, 0)), 1);
    EXPECT_GT(mine.Up().y, 0.99f);
    const auto* clips = mine.Get<ClipPlayer>();
    EXPECT_TRUE(clips && clips->IsPlaying());

    // 30 short of the mine and heading for it; two seconds are enough to get there.
    Put(later, {0, HEIGHT, -30});
    stage.RunFor(2);
    EXPECT_EQ(Own(later).MaxArmor() - Own(later).Armor(), 600);
    EXPECT_TRUE(Active<Landmine>(layer).empty());
}

TEST_F(Aeroplanes, LevelTheirWingsOnlyNearTheHorizon) {
    Player& pilot = JoinAtDesk();
    for (const auto& [climb, rollAfter] : {std::pair(30.f, 0.f), {60.f, 40.f}}) {
        // A negative pitch raises the nose. At 30 degrees of climb the roll of 40 must vanish
        // within 1.2 seconds, at 60 degrees it must stay.
        Put(pilot, {0, HEIGHT, 0}, {-climb, 0, 40});
        stage.RunFor(1.2);
        EXPECT_NEAR(Roll(Own(pilot).Object()), rollAfter, 1) << climb;
    }
}

TEST_F(Aeroplanes, AreWarnedAtTheEdgeAndTurnedBackBeyondIt) {
    Player& pilot = JoinAtDesk();
    const auto isWarned = [&] { return pilot.In(Notifier::Instance)->outOfMapNotify->Object().IsActive(); };
    Put(pilot, {20, HEIGHT, 340});
    EXPECT_TRUE(stage.RunUntil(isWarned, 3));
    // Below -0.85 the plane heads back within about 32 degrees of straight. The warning has to be
    // gone at the same moment.
    EXPECT_TRUE(stage.RunUntil([&] { return Own(pilot).Object().Forward().z < -0.85f && !isWarned(); }, 10));
}

TEST_F(Aeroplanes, AreNotWarnedWhileTheyAreDead) {
    Player& killer = JoinAtDesk();
    Player& victim = JoinAtDesk();
    Put(victim, {20, HEIGHT, 330});
    Hit(killer, victim, DEADLY);
    const SceneObject& warning = victim.In(Notifier::Instance)->outOfMapNotify->Object();
    EXPECT_FALSE(stage.RunUntil([&] { return warning.IsActive(); }, 4));
    // Shows that the body did travel outwards from 330; otherwise the missing warning would prove
    // nothing.
    EXPECT_GT(PositionOf(victim).z, 350);
}

TEST_F(Aeroplanes, BounceOffTheGround) {
    Player& pilot = JoinAtDesk();
    Put(pilot, {0, 60, 0}, {70, 0, 0});
    // Looks at every frame, because a plane that dips through the ground and comes out again would
    // look fine at the end.
    for (int i = 0; i < 250; ++i) {
        stage.Frame();
        ASSERT_GT(PositionOf(pilot).y, -3);
    }
    EXPECT_TRUE(Own(pilot).IsAvailable());
}

TEST_F(Aeroplanes, CaptureWhatIsWithinTwentyDegreesAndTheRadarsRange) {
    Player& hunter = JoinAtDesk();
    Player& prey = JoinAtDesk();
    for (const auto& [degrees, distance, isCaptured] :
         {std::tuple(25.f, 120.f, false), {15, 120, true}, {0, 330, false}}) {
        // The tangent turns the angle into an offset: 25 degrees at 120 are about 56 to the side,
        // 15 degrees about 32. The third case is dead ahead and fails by distance alone.
        LineUp(hunter, prey, distance, distance * std::tan(degrees * RADIANS_PER_DEGREE));
        EXPECT_EQ(Own(hunter).TargetAimed(), isCaptured) << degrees;
        EXPECT_EQ(Copy(prey, hunter).IsMarked(), isCaptured) << degrees;
    }
}

TEST_F(Aeroplanes, ShootTheirTargetByThemselvesAndLaunchOneMissileForEachLock) {
    Player& hunter = JoinAtDesk();
    Player& prey = JoinAtDesk();
    // 20 aside at 100 is about 11 degrees off the nose, so straight shots would miss and hits show
    // that the guns aim themselves.
    LineUp(hunter, prey, 100, 20);
    Down(hunter, {"Space"});
    EXPECT_TRUE(stage.RunUntil([&] { return !Active<Shell>(prey).empty(); }, 0.5));

    stage.RunFor(1.5);
    const int lost = Own(prey).MaxArmor() - Own(prey).Armor();
    EXPECT_GT(lost, 150);
    // The loss must be a whole number of equal hits, which holds only if no hit varies by chance.
    EXPECT_EQ(lost % HitOf(hunter, &VehicleController::Attack), 0);
    // Space is still held. Without attack the shells do no damage, so what is lost from here on
    // comes from the missile.
    hunter.In([&] { Own(hunter).SetAttack(0); });

    // A lock takes 4 seconds and the progress runs from 0 to 1: at 0.4 there are 2.4 seconds left.
    // The checks lie 0.1 seconds before the launch and 0.3 after it.
    const double lockLeft = 4 * (1 - Own(hunter).MissileAimProgress);
    stage.RunFor(lockLeft - 0.1);
    EXPECT_TRUE(Active<SACLOSMissile>(hunter).empty());
    const int before = Own(prey).Armor();
    stage.RunFor(0.4);
    EXPECT_EQ(Active<SACLOSMissile>(hunter).size(), 1);
    EXPECT_EQ(Active<SACLOSMissile>(prey).size(), 1);
    EXPECT_LT(Own(hunter).MissileAimProgress, 0.1f);

    // Ends about 2.8 seconds into the next lock, too early for a second missile, so exactly one
    // hit is counted.
    stage.RunFor(2.5);
    EXPECT_EQ(before - Own(prey).Armor(), HitOf(hunter, &VehicleController::RocketAttack));
    EXPECT_TRUE(Active<SACLOSMissile>(prey).empty());
}

TEST_F(Aeroplanes, BurnAsTheyAreHurtAndGoDownAsAWreck) {
    Player& killer = JoinAtDesk();
    Player& victim = JoinAtDesk();
    victim.In([] { Quality::SetLevel(2); });
    LineUp(killer, victim, 0, 100);
    const auto& effects = *Own(victim).Object().Get<VehicleEffectsControllerZEM>();
    const EventLog& log = Listen(victim, {EventId::DeathAnimationDone});

    const int whole = Own(victim).MaxArmor();
    // Worked out from the armour he has now, so that exactly half is left whatever he lost before.
    Hit(killer, victim, Own(victim).Armor() - whole / 2); // he may have been shot at on his way
    EXPECT_TRUE(effects.fireEffect->IsActive() && !effects.smokeEffect->IsActive());
    EXPECT_EQ(effects.fireEffect->Get<ParticleSystem>()->startColor, Color(0.5f, 0.235f, 0, 1));
    // Down to about 40 percent: fire alone burns at half, and smoke joins it only below that.
    Hit(killer, victim, whole / 10);
    EXPECT_TRUE(effects.smokeEffect->IsActive());

    Hit(killer, victim, DEADLY);
    stage.RunFor(1.6); // of a clip of 2.4 s
    EXPECT_EQ(Active<CrashTransformVehicle>(killer).size(), 1);
    EXPECT_TRUE(effects.fireEffect->IsActive());
    EXPECT_LT(PositionOf(victim).y, HEIGHT - 10);
    EXPECT_TRUE(log.heard.empty());
    // The wreck goes and the event comes between 1.6 and 2 seconds, before the clip would have
    // played to its end.
    stage.RunFor(0.4);
    EXPECT_TRUE(Active<CrashTransformVehicle>(killer).empty());
    EXPECT_EQ(log.heard.size(), 1);

    AwaitRespawn(victim);
    EXPECT_FALSE(effects.fireEffect->IsActive());
    // The same fire object must hang on the plane again after the respawn, or the next life would
    // have none.
    EXPECT_TRUE(effects.fireEffect->IsBelow(Own(victim).Object()));
}

TEST_F(Aeroplanes, TakeDamageWithoutLuckAndHalfOfItAsNewcomers) {
    Player& pilot = JoinAtDesk();
    // Each attack gives one exact number, although the call asks for a critical hit. Half of 36 is
    // 18 for a newcomer; 1 is not rounded down to nothing, yet 0 stays 0.
    for (const auto& [attack, isNewbie, damage] :
         {std::tuple(50, false, 36), {50, true, 18}, {1, false, 1}, {0, false, 0}}) {
        Own(pilot).data->newbie = isNewbie;
        const int dealt = attack;
        EXPECT_EQ(pilot.In([&] { return Own(pilot).CalcDamage(dealt, true); }), damage);
    }
}

TEST_F(Aeroplanes, SteerByTheTiltOfTheDeviceBeyondADeadZone) {
    struct Case {
        Vector3 gravity;
        bool isInverted;
        Vector2 sticks;
    };
    const Vector3 level{0, -1, 0};
    const Vector3 tipped = FromEuler(45.5f, 0, 0) * level;
    Player& pilot = JoinAtDesk();
    // A slight sideways tilt of 0.1 gives nothing. Inverting turns only the second axis round: the
    // sideways 0.5 keeps its sign, the tipped one changes it.
    for (const Case& each : {Case{{0.1f, -1, 0}, false, {0, 0}}, Case{{0.5f, -1, 0}, true, {0.5f, 0}},
                             Case{tipped, false, {0, 0.5f}}, Case{tipped, true, {0, -0.5f}}}) {
        pilot.Play(Script().Add({DeviceEvent::Kind::Tilt, 0, each.gravity}));
        // The tilt has to arrive through the input before the controls are read.
        stage.RunFor(0.1);
        pilot.In([&] {
            *ProfileInfo::controlOption = ControlOption::gyroscope;
            *ProfileInfo::initialAcceleration = level;
            *ProfileInfo::isInvert = each.isInverted;
            EXPECT_EQ(Vector2(Own(pilot).XAxisControl(), Own(pilot).YAxisControl()), each.sticks);
        });
    }
}

using Interception = AppFixture;

TEST_F(Interception, LeadsATargetOrSaysWhyItCannot) {
    const auto shot = [](const Vector3& velocity) {
        return AircraftController::CalculateShotDirection({0, 0, 100}, velocity, {}, 50);
    };
    // The shell must match the target's 30 sideways, which leaves the root of 2500 - 900, or 40,
    // to go forward.
    EXPECT_EQ(shot({30, 0, 0}), Vector3(30, 0, 40));
    EXPECT_EQ(shot({0, 0, -80}), Vector3(0, 0, 50));
    // 60 sideways is more than the shell's 50, so no direction works. The zero vector means
    // failure, and the log tells the reason.
    EXPECT_EQ(shot({60, 0, 0}), Vector3(0));
    EXPECT_TRUE(app.log.Has("Shell isn't fast enough!"));
    // A target that flees at the shell's own speed keeps its distance for ever, which is reported
    // apart from the case above.
    EXPECT_EQ(shot({0, 0, 50}), Vector3(0));
    EXPECT_TRUE(app.log.Has("Shell can't reach the target!"));
}

} // namespace
