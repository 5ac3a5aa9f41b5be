/*
 * Flies spaceships in simulated battles and checks what their owner and the other players see of
 * them. A respawn puts them in place at their lowest speed, and they fly on from there without a
 * key, so the length of each run decides where they are. Some manoeuvres are started directly in
 * the owner's game instead of by a key.
 */
#include "game/vehicles/flight/SpaceshipController.h"

#include "engine/render/Flare.h"
#include "engine/render/ParticleSystem.h"
#include "game/battle/camera/siblings/FlightCameraController.h"
#include "game/vehicles/flight/FlightFixture.h"
#include "game/vehicles/flight/parts/MovingPart.h"

using namespace engine;
using namespace game;

namespace {

class Spaceships : public FlightFixture<SpaceshipController> {
protected:
    Spaceships() : FlightFixture("spaceship") {}
};

TEST_F(Spaceships, ShowTheirSpeedInJetsAndWingsAndTheirCopyFollowsWithinTwoMetres) {
    Player& pilot = JoinAtDesk();
    Player& viewer = JoinAtDesk();
    // Side by side and 200 m apart, so that they do not meet.
    LineUp(pilot, viewer, 0, -200);
    const SceneObject& ship = Own(pilot).Object();
    const ParticleSystem& jet = *ship.FindBelow("JetL")->Get<ParticleSystem>();
    // The lowest speed is 12 of 40, which gives 0.3 * 12 / 40 = 0.09; full speed gives the whole
    // 0.3.
    EXPECT_FLOAT_EQ(jet.startColor.a, 0.3f * 12 / 40);

    Down(pilot, {"Left Shift", "D", "S"});
    EXPECT_LT(WorstLagOfCopy(pilot, viewer, 4), 2);
    EXPECT_FLOAT_EQ(jet.startColor.a, 0.3f);
    for (Player* player : {&pilot, &viewer}) {
        const MovingPart& wing = *Copy(pilot, *player).Object().GetBelow<MovingPart>();
        EXPECT_LT(Angle(wing.mesh->LocalRotation(), wing.to->LocalRotation()), 1);
    }
}

TEST_F(Spaceships, KeepTheirRollUntilTheyAreStabilized) {
    Player& pilot = JoinAtDesk();
    SpaceshipController& ship = Own(pilot);
    Put(pilot, {0, HEIGHT, 0}, {0, 0, 90});
    stage.RunFor(1);
    EXPECT_NEAR(ship.Object().Angles().z, 90, 0.1f);

    // Started twice, it must still turn at one pace: 60 degrees a second leave 30 of the 90 after
    // a second, while two turns at once would be level by then.
    for (int press = 0; press < 2; ++press) pilot.In([&] { ship.Start(ship.Stabilization()); });
    stage.RunFor(1);
    EXPECT_NEAR(ship.Object().Angles().z, 30, 3);
    stage.RunFor(0.6);
    EXPECT_GT(ship.Object().Up().y, 0.9999f);
}

TEST_F(Spaceships, TurnAwayFromAWallWhenAskedAndNeverPassIt) {
    Player& pilot = JoinAtDesk();
    BuildWall(pilot, 40);
    Put(pilot, {0, HEIGHT, 0}, {0, 10, 0});
    // At 12 metres a second the 40 m to the wall would be behind it in under four seconds.
    stage.RunFor(4);
    EXPECT_LT(PositionOf(pilot).z, 40);

    Put(pilot, {0, HEIGHT, 0}, {0, 10, 0});
    stage.Frame();
    pilot.In([&] { Own(pilot).GetAroundObstacle(); });
    stage.RunFor(1.2);
    // A sine of 0.95 is a heading of about 72 degrees, up from 10, so it flies nearly along the
    // wall.
    EXPECT_GT(Own(pilot).Object().Forward().x, 0.95f);
}

TEST_F(Spaceships, GetAwayByEachSteeringKeyWithTheirNoseAtAWallAndTheirBellyOnTheGround) {
    Player& pilot = JoinAtDesk();
    BuildWall(pilot, 40);
    pilot.In([&] {
        SceneObject& ground = pilot.Game().Create("Ground");
        ground.SetLayer(Layers::Terrain);
        // The top of the ground is 20 m below the starting height.
        ground.SetPosition({0, HEIGHT - 25, 0});
        ground.Add<BoxCollider>().SetSize({400, 10, 400});
    });
    for (const char* key : {"A", "D", "W", "S"}) {
        // Pitched down by 30 degrees, it runs into the corner of wall and ground before the key is
        // tried.
        Put(pilot, {0, HEIGHT, 0}, {30, 0, 0});
        stage.RunFor(8);
        const Vector3 corner = PositionOf(pilot);
        Down(pilot, {key});
        stage.RunFor(6);
        // Down leaves the key pressed, so without this the next one would be tried together with
        // it.
        pilot.Play(Script().KeyUp(FindKey(key)));
        EXPECT_GT(glm::distance(PositionOf(pilot), corner), 10) << key;
    }
}

TEST_F(Spaceships, LendTheirCameraToTheKillerUntilTheRespawn) {
    Player& killer = JoinAtDesk();
    Player& victim = JoinAtDesk();
    LineUp(killer, victim, 0, 100);
    FlightCameraController& camera = *victim.In(FlightCameraController::FlightCamInstance);
    Hit(killer, victim, DEADLY);
    victim.In([&] { camera.SwitchToKiller(); });
    stage.RunFor(0.2);
    // The camera lives in the victim's game, so it must be at the killer's copy there.
    EXPECT_LT(glm::distance(camera.Object().Position(), Copy(killer, victim).Object().Position()), 1);
    AwaitRespawn(victim);
    EXPECT_LT(glm::distance(camera.Object().Position(), PositionOf(victim)), 1);
}

TEST_F(Spaceships, AimFireUntilTheGunIsHotAndAllClientsSeeIt) {
    Player& hunter = JoinAtDesk();
    Player& prey = JoinAtDesk();
    LineUp(hunter, prey, 80, 6);
    EXPECT_TRUE(Own(hunter).TargetAimed());
    const EventLog& log = Listen(hunter, {EventId::WeaponOverheated});
    const EventLog& seen = Listen(prey, {EventId::StartBurstFire});
    Down(hunter, {"Space"});
    EXPECT_TRUE(stage.RunUntil([&] { return !log.heard.empty(); }, 15));
    EXPECT_GT(Own(hunter).WeaponReloadingProgress(), 0.9f);
    // Counted in the prey's game, as the bursts must reach the other clients.
    EXPECT_GT(seen.heard.size(), 10);
    EXPECT_LT(Own(prey).Armor(), 400);
}

TEST_F(Spaceships, BreakUpAndComeBackWithAFlash) {
    Player& killer = JoinAtDesk();
    Player& victim = JoinAtDesk();
    const EventLog& log = Listen(victim, {EventId::DeathAnimationDone});
    Hit(killer, victim, DEADLY);
    EXPECT_EQ(Active<CrashTransformVehicle>(killer).size(), 1);
    EXPECT_TRUE(log.heard.empty());

    AwaitRespawn(victim);
    EXPECT_EQ(log.heard.size(), 1);
    EXPECT_TRUE(Active<CrashTransformVehicle>(killer).empty());
    const Flare& lens = *Own(victim).spawnLens;
    EXPECT_TRUE(lens.Object().IsActive() && lens.brightness == 0.5f);
    stage.RunFor(0.8);
    // The flash starts at 0.5, has between 0.14 and 0.36 left after 0.8 s and is switched off
    // after a full second.
    EXPECT_NEAR(lens.brightness, 0.25f, 0.11f);
    stage.RunFor(0.2);
    EXPECT_FALSE(lens.Object().IsActive());
}

} // namespace
