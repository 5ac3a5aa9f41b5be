/*
 * Plays helicopters through keys, respawns and hits in simulated battles, after one check of the
 * bare control curve. Each player runs a game of his own, so a test acts in one game and looks at
 * the owner's vehicle there or at its copy in another. Simulated time moves on as the stage runs,
 * which makes the order of placing, pressing keys and waiting a part of each test. Event logs are
 * opened before the act that they are to record.
 */
#include "game/vehicles/flight/HelicopterController.h"

#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Quality.h"
#include "game/battle/camera/siblings/FlightCameraController.h"
#include "game/vehicles/flight/FlightFixture.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/siblings/IRCM.h"
#include "game/weapons/siblings/SACLOSMissile.h"

using namespace engine;
using namespace game;

namespace {

TEST(HelicopterAxes, DieDownEightTimesSlowerThanTheyBuildUpOrReverse) {
    // The base step is 0.2 * 0.015 = 0.003, the way from 0.5 down to 0.497. Pushing on or against
    // takes eight of them, 0.024. A stick at -0.2 with the value at -0.5 asks for less on the same
    // side, so the value dies down; 0.99 + 0.024 stops at 1.
    for (const auto& [from, stick, to] : {std::tuple(0.5f, 0.f, 0.497f),
                                          {0.5f, 1, 0.524f},
                                          {0.5f, -1, 0.476f},
                                          {-0.5f, -0.2f, -0.497f},
                                          {0.99f, 1, 1}}) {
        EXPECT_FLOAT_EQ(HelicopterController::Accelerate(from, stick, 0.2f, 0.015f), to) << from << " to " << stick;
    }
}

class Helicopters : public FlightFixture<HelicopterController> {
protected:
    Helicopters() : FlightFixture("helicopter") {}
};

TEST_F(Helicopters, HoverAndFlyAtTheirSharesOfFullSpeedWithACopyWithinOneAndAHalfMetres) {
    Player& pilot = JoinAtDesk();
    Player& viewer = JoinAtDesk();
    Put(pilot, {0, HEIGHT, 0});
    stage.RunFor(2);
    EXPECT_LT(glm::distance(PositionOf(pilot), {0, HEIGHT, 0}), 0.1f);

    Down(pilot, {"W", "E", "Up"});
    // The three seconds of flight happen inside this call, so the checks below see the helicopter
    // at full speed with its keys still down.
    EXPECT_LT(WorstLagOfCopy(pilot, viewer, 3), 1.5f);
    const HelicopterController& helicopter = Own(pilot);
    EXPECT_FLOAT_EQ(helicopter.CurrentSpeed(), 28);
    // Of the full 28 the climb gets 0.55, which is 15.4 metres a second, and the ways forward and
    // sideways 0.7 each, 19.6.
    EXPECT_NEAR(helicopter.Rb()->Velocity().y, 0.55f * 28, 0.1f);
    const Vector3 local = pilot.In([&] { return helicopter.LocalVelocity(); });
    EXPECT_NEAR(local.x, 0.7f * 28, 2);
    EXPECT_NEAR(local.z, 0.7f * 28, 2);
    // Nose down for the way forward, and banked to the right for the way sideways.
    EXPECT_LT(helicopter.Object().Forward().y, -0.2f);
    EXPECT_GT(helicopter.Object().Up().x, 0.2f);
    EXPECT_LT(glm::distance(pilot.In(Camera::Main)->Object().Position(), helicopter.forCam->Position()), 2);
}

TEST_F(Helicopters, TurnTowardsTheStickAtRestAndBackwards) {
    Player& pilot = JoinAtDesk();
    Put(pilot, {0, HEIGHT, 0});
    Hold(pilot, "D", 1);
    // It yaws without any speed; 0.7 below is the sine of about 44 degrees.
    EXPECT_EQ(Own(pilot).CurrentSpeed(), 0);
    EXPECT_GT(Own(pilot).Object().Forward().x, 0.7f);

    Put(pilot, {0, HEIGHT, 0});
    Down(pilot, {"D", "S"});
    stage.RunFor(1);
    EXPECT_GT(Own(pilot).Object().Forward().x, 0.7f);
}

TEST_F(Helicopters, StopTenMetresShortOfWallsAndCeiling) {
    Player& pilot = JoinAtDesk();
    // 20 m and 15 m short of where it must come to rest, so that it gets there well within the
    // four seconds.
    Put(pilot, {0, 175, 320});
    Down(pilot, {"W", "Up"});
    stage.RunFor(4);
    EXPECT_NEAR(PositionOf(pilot).z, 340, 1);
    EXPECT_NEAR(PositionOf(pilot).y, 190, 1);
}

TEST_F(Helicopters, HaveTheirCameraInFrontOfAWallWithTheUsualViewAlsoAfterARespawn) {
    Player& pilot = JoinAtDesk();
    const Camera& camera = *pilot.In(Camera::Main);
    const float usualView = camera.fieldOfView;
    BuildWall(pilot, 8);
    // Turned by 180 degrees, it has the wall 8 m behind it, where its camera hangs. The camera
    // must stop a metre before the face.
    Put(pilot, {0, HEIGHT, 0}, {0, 180, 0});
    stage.RunFor(1);
    EXPECT_NEAR(camera.Object().Position().z, 7, 0.1f);
    EXPECT_NEAR(camera.fieldOfView, usualView, 15);
}

TEST_F(Helicopters, JoltTheirCameraOnlyBrieflyWhenHit) {
    Player& pilot = JoinAtDesk();
    FlightCameraController& camera = *pilot.In(FlightCameraController::FlightCamInstance);
    const Vector3 rest = Own(pilot).forCam->LocalPosition();
    pilot.In([&] { camera.DamageShake({0, 0, 1}); });
    float farthest = 0;
    // The condition also gathers the farthest offset, as it is asked again while the stage runs.
    const auto isOver = [&] {
        farthest = std::max(farthest, glm::distance(Own(pilot).forCam->LocalPosition(), rest));
        return !camera.IsDamageShaking;
    };
    EXPECT_TRUE(stage.RunUntil(isOver, 1.5));
    EXPECT_NEAR(farthest, 0.5f, 0.2f);
}

TEST_F(Helicopters, FireGunAndMissileAndTheirTargetIsWarnedAndMayDropFlares) {
    Player& hunter = JoinAtDesk();
    Player& prey = JoinAtDesk();
    LineUp(hunter, prey, 150, 40);
    const EventLog& log = Listen(prey, {EventId::MissileThreat, EventId::IRCMLaunched});
    // Without a threat one press drops nothing. The log is already open, so a flare here would
    // spoil the list at the end too.
    Hold(prey, "X", 0.3);
    EXPECT_TRUE(Active<IRCM>(prey).empty());

    Hold(hunter, "Space", 0.7);
    EXPECT_TRUE(Own(prey).IsTargetOfSACLOS());
    EXPECT_TRUE(prey.In(FlightCameraController::FlightCamInstance)->IsDamageShaking);
    Hold(prey, "X", 0.3);
    // Looked for in the hunter's game, so the flare must have reached the other client.
    ASSERT_EQ(Active<IRCM>(hunter).size(), 1);

    stage.RunFor(2);
    EXPECT_NEAR(Active<IRCM>(hunter).front()->Object().Position().y, HEIGHT - 41, 4);
    // The missile hits in spite of the flare. The exact sum also rules out a fourth shot.
    const int threeShots = 3 * HitOf(hunter, &VehicleController::Attack);
    EXPECT_EQ(Own(prey).MaxArmor() - Own(prey).Armor(), threeShots + HitOf(hunter, &VehicleController::RocketAttack));
    EXPECT_FALSE(Own(prey).IsTargetOfSACLOS());
    // The second MissileThreat tells that the threat is over.
    EXPECT_THAT(log.heard, testing::ElementsAre(EventId::MissileThreat, EventId::IRCMLaunched, EventId::MissileThreat));
}

TEST_F(Helicopters, AreNotWarnedOfAMissileThatWasLostWithTheLine) {
    Player& hunter = JoinAtDesk();
    Player& prey = JoinAtDesk();
    LineUp(hunter, prey, 150, 40);
    const EventLog& log = Listen(prey, {EventId::MissileThreat, EventId::IRCMLaunchRequired});
    stage.Await("a threat", [&] {
        // The launch is part of the condition, so it is tried again until the prey knows of the
        // missile.
        hunter.In([&] { Own(hunter).UseSecondaryWeapon(GunShellInfo::ShellType::Missile_SACLOS); });
        return Own(prey).IsTargetOfSACLOS();
    });
    prey.In(Rooms::Disconnect);
    // The old vehicle must be gone first, or the wait for the battle could end in the one that he
    // is just leaving.
    stage.Await("the loss", [&] { return !prey.In(BattleController::MyVehicle); });
    prey.AwaitBattle();
    // Both events come twice, once as the threat begins and once as it ends.
    EXPECT_THAT(log.heard, testing::ElementsAre(EventId::MissileThreat, EventId::IRCMLaunchRequired,
                                                EventId::IRCMLaunchRequired, EventId::MissileThreat));
}

TEST_F(Helicopters, MissilesEndAtTheirTargetForOnlookersAndFlyOnWhenItDies) {
    Player& hunter = JoinAtDesk();
    Player& prey = JoinAtDesk();
    Player& onlooker = JoinAtDesk();
    const auto launch = [&] {
        hunter.In([&] { Own(hunter).UseSecondaryWeapon(GunShellInfo::ShellType::Missile_SACLOS); });
        stage.RunFor(0.3);
    };
    Put(onlooker, {200, HEIGHT, -300});
    LineUp(hunter, prey, 150);
    launch();
    EXPECT_EQ(Active<SACLOSMissile>(onlooker).size(), 1);
    stage.RunFor(2);
    EXPECT_TRUE(Active<SACLOSMissile>(onlooker).empty());

    hunter.In([&] { Own(hunter).GetWeapon(GunShellInfo::ShellType::Missile_SACLOS)->InstantReload(); });
    stage.Frame();
    launch();
    // The target dies 0.3 s after the launch, with the missile on its way.
    Hit(onlooker, prey, DEADLY);
    stage.RunFor(2);
    ASSERT_EQ(Active<SACLOSMissile>(hunter).size(), 1);
    // The prey was at z = -150, so the missile has flown at least 30 m past its place.
    EXPECT_GT(Active<SACLOSMissile>(hunter).front()->Object().Position().z, -120);
}

TEST_F(Helicopters, StirUpWaterTheMoreTheLowerTheyFly) {
    Player& pilot = AddInHangar({.isAtDesk = true});
    pilot.In([] { Quality::SetLevel(2); });
    pilot.ChooseBattle("scnb_zgm_port", false);
    pilot.AwaitBattle();
    stage.RunFor(1);
    const SceneObject& rings = *Ref(Own(pilot).Object().FindBelow("Rings"));
    EXPECT_FALSE(rings.IsActive());

    constexpr float SEA_LEVEL = -1.8f;
    // That is y = 15.7, the height at which the rings have an alpha of 0.5.
    Put(pilot, {300, SEA_LEVEL + 17.5f, 0});
    stage.RunFor(0.2);
    EXPECT_TRUE(rings.IsActive());
    EXPECT_NEAR(rings.Get<ParticleSystem>()->startColor.a, 0.5f, 0.01f);
}

TEST_F(Helicopters, DropFlaresWithoutAThreatOnThreeQuickPresses) {
    Player& pilot = JoinAtDesk();
    for (int press = 1; press <= 3; ++press) {
        // Press and pause take 0.16 s together, so the third press begins 0.32 s after the first.
        Hold(pilot, "X", 0.08);
        stage.RunFor(0.08);
        EXPECT_EQ(Active<IRCM>(pilot).size(), press == 3 ? 1 : 0) << press;
    }
}

TEST_F(Helicopters, ExplodeAtOnceWhenAKnownEnemyKillsThem) {
    Player& killer = JoinAtDesk();
    Player& victim = JoinAtDesk();
    // Both events are listened for, so the list also proves that no crash was announced.
    const EventLog& log = Listen(killer, {EventId::TankKilled, EventId::HelicopterKilled});
    Hit(killer, victim, DEADLY);
    EXPECT_THAT(log.heard, testing::ElementsAre(EventId::TankKilled));
    EXPECT_TRUE(Own(victim).IsExploded());
}

TEST_F(Helicopters, CrashWhenTheirKillerIsUnknownAndDieOnceOnTheGround) {
    Player& viewer = JoinAtDesk();
    Player& victim = JoinAtDesk();
    Put(victim, {0, 60, 0});
    const EventLog& log = Listen(viewer, {EventId::TankKilled, EventId::HelicopterKilled});
    // Nobody has the id 77, so no killer is found and the helicopter crashes instead of exploding
    // in the air.
    const DamageMessage strayHit{.victimId = Id(victim), .damage = DEADLY, .attackerId = 77};
    victim.In([&] { strayHit.SendAtOnce(Own(victim)); });
    // He pulls up, but must sink from 60 to below 55 all the same.
    Down(victim, {"Up"});
    stage.RunFor(1);
    EXPECT_TRUE(viewer.In([&] { return Copy(victim, viewer).IsCrashing(); }));
    EXPECT_LT(PositionOf(victim).y, 55);

    EXPECT_TRUE(stage.RunUntil([&] { return Own(victim).IsExploded(); }, 4));
    AwaitRespawn(victim);
    // The crash is told first and the death on the ground second, each of them once although the
    // vehicle was hit and then struck the ground.
    EXPECT_THAT(log.heard, testing::ElementsAre(EventId::HelicopterKilled, EventId::TankKilled));
    EXPECT_EQ(Own(victim).Statistics()->deaths, 1);
    EXPECT_FALSE(Own(victim).Rb()->hasGravity);
    // The error about the unknown attacker is expected, exactly once.
    EXPECT_EQ(ExcuseErrors("Attacker 77 not found in all helicopters."), 1);
}

} // namespace
