/*
 * Plays a battle with one robot and checks where the main camera stands around it and what it sees
 * through. The fixture joins the battle and lets it run for half a second, so a test begins with a
 * settled camera. The tests then change something, such as a wall, a new place or the robot's
 * death, let the stage run and measure again. Most places are taken relative to the robot, so the
 * same expectations hold wherever it stands or faces.
 */
#include "game/battle/camera/BattleCamera.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "game/battle/bots/BotBattleFixture.h"
#include "game/battle/ui/BattleSettings.h"

using namespace engine;
using namespace game;

namespace {

class RobotCamera : public BotBattleFixture {
protected:
    RobotCamera() : BotBattleFixture(R"("maxBotCount": 1)"), player(AddInBattle({.isAtDesk = true})) {
        stage.RunFor(0.5);
    }
    /// For the robot as it stands.
    Vector3 CameraPlace() {
        return player.In(
            [] { return BattleController::MyVehicle()->Object().PointToLocal(Camera::Main()->Object().Position()); });
    }
    void ExpectBehindTheRobot() {
        EXPECT_NEAR(CameraPlace().x, 4.5f, 1); // over its right shoulder
        EXPECT_NEAR(CameraPlace().z, -13, 2);
        EXPECT_NEAR(CameraPlace().y, 8, 2);
    }

    Player& player;
};

TEST_F(RobotCamera, HangsBehindTheRobotAndInFrontOfAWall) {
    ExpectBehindTheRobot();
    player.In([&] {
        SceneObject& wall = player.Game().Create("wall");
        // The wall turns with the robot and is 2 thick around z = -7, so its near face lies at -6.
        // The camera, usually at about -13, has to come to half a unit before that face within a
        // single frame.
        wall.SetPosition(BattleController::MyVehicle()->Object().PointToWorld({0, 0, -7}));
        wall.SetRotation(BattleController::MyVehicle()->Object().Rotation());
        wall.Add<BoxCollider>().SetSize({30, 40, 2});
    });
    stage.Frame();
    EXPECT_NEAR(CameraPlace().z, -5.5f, 0.5f);
}

TEST_F(RobotCamera, SeesTheOwnRobotThroughWhatStandsBeforeIt) {
    const auto put = [&](float z) {
        return player.In([&] {
            const SceneObject& robot = BattleController::MyVehicle()->Object();
            SceneObject& crate = player.Game().Create("crate");
            crate.SetPosition(robot.PointToWorld({0, 2.5f, z}));
            crate.SetRotation(robot.Rotation());
            crate.Add<BoxCollider>().SetSize({6, 5, 1}); // too low for the camera to stop before it
            return &crate.Add<MeshRenderer>();
        });
    };
    // This crate stands between the camera and the robot, the next one beyond the robot, where it
    // hides nothing and must stay fully solid.
    MeshRenderer& behind = *put(-5);
    const MeshRenderer& ahead = *put(5);
    stage.RunFor(1);
    ExpectBehindTheRobot();
    EXPECT_LT(behind.opacity, 0.5f);
    EXPECT_EQ(ahead.opacity, 1);
    player.In([&] { behind.Object().Translate({0, 50, 0}); });
    stage.RunFor(1);
    EXPECT_EQ(behind.opacity, 1);
}

TEST_F(RobotCamera, LeavesTheLevelSolidWhereGroundIsInTheWay) {
    Player& miner = AddInBattle({}, "scnb_zgm_canyon");
    miner.In([] { BattleController::MyVehicle()->MakeRespawn({-54, 0.1f, -18}, {1, 0, 0, 0}, false); });
    stage.RunFor(1);
    EXPECT_EQ(miner.Game().Find("Mast1")->Get<MeshRenderer>()->opacity, 1);
}

// From outside it would look through the lines of light, or from within the backdrop.
TEST_F(RobotCamera, StaysInsideTheBorders) {
    constexpr float SOUTHERN_BORDER = -122;
    // Unturned, the robot looks along +z from z = -116, so a camera 13 behind it would be at -129,
    // well past the border.
    player.In([] { BattleController::MyVehicle()->MakeRespawn({40, 0.5f, SOUTHERN_BORDER + 6}, {1, 0, 0, 0}, false); });
    stage.RunFor(1);
    EXPECT_GT(player.In([] { return Camera::Main()->Object().Position().z; }), SOUTHERN_BORDER);
}

TEST_F(RobotCamera, LagsWhileTheRobotWalksAcrossTheView) {
    const auto aside = [&] {
        return player.In(
            [] { return Camera::Main()->Object().PointToLocal(BattleController::MyVehicle()->Object().Position()).x; });
    };
    player.In([] { BattleSettings::Instance()->camToTankDistanceScrollbar->SetValue(1); });
    const Vector3 openYard{-90, 0.5f, -87};
    player.In([&] { BattleController::MyVehicle()->MakeRespawn(openYard, {1, 0, 0, 0}, false); });
    stage.RunFor(1);
    // The camera hangs over one shoulder, so the robot is off the middle even at rest. Later
    // readings are compared with this value and not with zero.
    const float atRest = aside();
    player.Play(Script().KeyDown(Key::D).Wait(125).KeyUp(Key::D));
    stage.RunFor(2.4);
    EXPECT_GT(aside(), atRest + 0.2f);
    stage.RunFor(2);
    EXPECT_NEAR(aside(), atRest, 0.05f);
}

TEST_F(RobotCamera, GoesToItsStartWhenTheKillerLeavesAndIsBackAfterTheRespawn) {
    AwaitBots(player, 1);
    player.In([&] {
        Hit(*BattleController::MyVehicle(), Bots(player)[0]->PlayerId(), 1'000'000);
        BotDispatcher::Instance()->RemoveUnnecessaryBots(1);
    });
    stage.Frame();
    // The usual place is about 16 units away (4.5, 8 and 13 along the axes), so more than 20 shows
    // that the camera has let go of the robot.
    EXPECT_GT(glm::length(CameraPlace()), 20);
    stage.Await("the respawn", [&] { return player.In([] { return BattleController::MyVehicle()->IsAvailable(); }); });
    stage.RunFor(0.2);
    ExpectBehindTheRobot();
}

TEST_F(RobotCamera, OutlivesTheRobotThatALostConnectionTakesAway) {
    AddInBattle(); // keeps the room
    player.CutLine();
    // Without this wait AwaitBattle could be satisfied by the battle that is about to be lost.
    stage.Await("the loss", [&] { return !player.IsInBattle(); });
    player.AwaitBattle();
    stage.RunFor(0.5);
    ExpectBehindTheRobot();
}

} // namespace
