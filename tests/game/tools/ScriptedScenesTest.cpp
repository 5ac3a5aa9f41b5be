/*
 * Plays scripted clips inside a whole running game and checks what they leave behind: the order of
 * the tasks, the robots' places, turns and layers, and the lines in the log. Except for the first
 * test and the one about bindings, a test asks OwnPath for a fresh clip or takes the unit straight
 * from its spawner, then hangs points and task adapters on the path. Tasks advance while the stage
 * runs, so results are read after RunFor, RunUntil or Frame. Error lines that a test provokes on
 * purpose are claimed with ExcuseErrors, whose count is compared with the expected one.
 */
#include "app/playtest/ClipRun.h"
#include "engine/navigation/NavGround.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/VirtualCamera.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/tools/clipmaker/ClipMakerBotAI.h"
#include "game/tools/clipmaker/ClipManager.h"
#include "game/tools/clipmaker/FantomTarget.h"
#include "game/tools/clipmaker/PointActions.h"
#include "game/tools/clipmaker/PointsManager.h"
#include "game/tools/clipmaker/SceneClip.h"
#include "game/tools/clipmaker/SpawnZGM.h"
#include "game/tools/clipmaker/group/TaskNothingDefault.h"
#include "game/tools/clipmaker/tasks/CommonCM.h"
#include "game/tools/clipmaker/tasks/TaskAdapterKinds.h"
#include "game/vehicles/VehicleController.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

class ScriptedScenesTest : public WholeGameFixture {
protected:
    // The result of Find is dereferenced at once, so the name must belong to an object that exists
    // at that moment. After OwnPath this no longer holds for "Approach" and "Duel".
    SceneObject& Named(const char* name) { return *player.Game().Find(name); }
    VehicleController& Robot(const char* spawner) { return *Named(spawner).Get<SpawnZGM>()->Unit(); }

    /// The only path of a new clip, for the scout; the shipped clips go.
    PointsManager& OwnPath() {
        // Both shipped clips have to go before the new one starts, or they would give the scout
        // orders of their own during the test.
        Destroy(Named("Approach"));
        Destroy(Named("Duel"));
        clip = &player.Game().Create("Clip").Add<SceneClip>();
        auto& path = player.Game().Create("Path", &clip->Object()).Add<PointsManager>();
        path.Target = &Named("ScoutSpawner");
        // Playing begins while the path is still empty. Callers add their points before they run
        // the next frame, so the tasks are in place when the clip takes its first step.
        clip->StartPlay();
        return path;
    }
    // Hangs the adapter on a new child of the point, so the order of the calls is the order in
    // which the point's tasks stand. The returned reference lets the caller fill in the fields
    // before a frame is run.
    template <class Adapter>
    Adapter& AddTask(PointActions& point) {
        return player.Game().Create("Task", &point.Object()).Add<Adapter>();
    }
    // The position is the middle of the block and the size its full extent: a centre at height 11
    // with a size of 2 puts the top at 12.
    SceneObject& AddBlock(const Vector3& center, const Vector3& size) {
        SceneObject& block = player.Game().Create("Block");
        block.SetLayer(Layers::Terrain);
        block.SetPosition(center);
        block.Add<BoxCollider>().SetSize(size);
        return block;
    }
    // Both directions are flattened onto the ground first, so neither a tilt of the part nor the
    // height of the place adds to the angle. A part at the origin that faces +z is 45 degrees off
    // a place at (40, 0, 40).
    static float DegreesOff(const SceneObject& part, const Vector3& facing, const Vector3& place) {
        return Angle(ProjectOnPlane(facing, UP), ProjectOnPlane(place - part.Position(), UP));
    }

    // Members are initialised in the order of their declaration, so the player must stay above the
    // scope that is made from his game.
    Player& player = playtest::StartInClipMode(stage);
    App::Scope scope{player.Game()};
    SceneClip* clip = nullptr;
};

TEST_F(ScriptedScenesTest, TheExamplePlaysItsTasksInOrder) {
    std::vector<std::string> tasks;
    for (const playtest::Cue& cue : playtest::PlayClips(stage, player)) tasks.push_back(cue.task);
    // A cue reads clip, robot, point, task. The two robots of a clip have paths of their own, yet
    // the list is one common order: the guard's Advance comes between the scout's two walks.
    EXPECT_THAT(tasks, testing::ElementsAre(
                           "Approach/Scout/Start/Appear", "Approach/Scout/Road/Walk", "Approach/Guard/Post/Advance",
                           "Approach/Scout/Crossing/Walk", "Duel/Scout/Crossing/Listen", "Duel/Guard/Stand/Cue",
                           "Duel/Scout/Crossing/Turn", "Duel/Scout/Crossing/FireLeft", "Duel/Scout/Crossing/FireRight",
                           "Duel/Guard/Stand/Answer", "Duel/Guard/Stand/Linger"));

    const VehicleController& scout = Robot("ScoutSpawner");
    const VehicleController& guard = Robot("GuardSpawner");
    EXPECT_EQ(std::pair(guard.id, guard.OwnLayer()), std::pair(7, 13));
    // Armour below the maximum on both sides shows that the shots of the duel hit, which the list
    // of tasks alone would not tell.
    EXPECT_LT(scout.Armor(), scout.MaxArmor());
    EXPECT_LT(guard.Armor(), guard.MaxArmor());
    EXPECT_EQ(Named("Subject").Position(), scout.Turret()->Position());
    EXPECT_FALSE(BattleGUI::Instance()->Object().IsActive());
    EXPECT_THAT(Camera::All(), testing::ElementsAre(Named("Rig").Get<Camera>()));
    EXPECT_LT(glm::distance(Named("Rig").Position(), Vector3(8, 14, -38)), 0.2f); // the end of the last timeline
}

TEST_F(ScriptedScenesTest, ARobotTeleportsAndTurnsTheChosenWayRound) {
    const Vector3 place(0, 0, 20);
    const Vector3 east(40, 0, 20);
    const Vector3 south(0, 0, -40);
    PointActions& point = OwnPath().AddPoint(place);
    // From (0, 0, 20) this looks along +z, which gives the turns that follow a known starting
    // direction.
    AddTask<TaskAdapterTeleport>(point).LookAt = {0, 0, 60};
    AddTask<TaskAdapterChangeLayer>(point).layer = {15};
    auto& body = AddTask<TaskAdapterRotateBody>(point);
    body.LookAt = east;
    AddTask<TaskAdapterRotateLeg>(point).LookAt = south;
    AddTask<TaskAdapterWaitCamera>(point);
    AddTask<TaskAdapterWaitCommand>(point);
    const VehicleController& scout = Robot("ScoutSpawner");

    // Long enough for the teleport to be done, but short of the start of the body's turn, which
    // the next lines check.
    stage.RunFor(0.7);
    EXPECT_LT(glm::distance(scout.Object().Position(), place), 1);
    EXPECT_FALSE(body.HasStarted());
    // The torso's facing is read from the turret's Up axis. From +z the short way to the east is
    // 90 degrees and keeps x at zero or above, so x below -0.9 can be reached only on the long way
    // of 270 degrees.
    ASSERT_TRUE(stage.RunUntil([&] { return scout.Turret()->Up().x < -0.9f; })); // to the east by way of the west
    ASSERT_TRUE(stage.RunUntil([&] { return body.IsComplete(); }));
    EXPECT_LT(DegreesOff(*scout.Turret(), scout.Turret()->Up(), east), 3);
    ASSERT_TRUE(stage.RunUntil([&] { return clip->Complete(); }, 1.5)); // quick legs don't miss their stop
    // The legs are measured by the Forward of the robot's own object, not by the turret, since
    // torso and legs turn separately.
    EXPECT_LT(DegreesOff(scout.Object(), scout.Object().Forward(), south), 10);
    EXPECT_EQ(scout.OwnLayer(), 15);
    // The change of layer is announced in the log too, so its line is claimed here although
    // nothing has failed.
    EXPECT_EQ(ExcuseErrors("Установили слой: 15"), 1u);
}

TEST_F(ScriptedScenesTest, ARobotWalksToPointsOnRaisedGround) {
    // The block's top lies at 11 + 1 = 12, the height of the first two points.
    AddBlock({0, 11, 0}, {40, 2, 60}).Add<NavGround>();
    PointsManager& path = OwnPath();
    AddTask<TaskAdapterTeleport>(path.AddPoint({0, 12, -10})).LookAt = {0, 12, 60};
    AddTask<TaskAdapterMove>(path.AddPoint({0, 12, -4}));
    AddTask<TaskAdapterMove>(path.AddPoint({0, 20, 2})); // high in the air
    ASSERT_TRUE(stage.RunUntil([&] { return clip->Complete(); }, 8));
    // The last point hangs 8 above the ground, and the robot is expected on the ground below it.
    // The allowance of 2.1 lets it stop a little short, but is too small for a robot still at the
    // previous point, 6 away.
    EXPECT_LT(glm::distance(Robot("ScoutSpawner").Object().Position(), Vector3(0, 12, 2)), 2.1f);
}

TEST_F(ScriptedScenesTest, ARobotWalksOnFromAPointWhereItStoodAlready) {
    PointsManager& path = OwnPath();
    AddTask<TaskAdapterWait>(path.AddPoint(Vector3(0))).seconds = 0.5f;
    AddTask<TaskAdapterMove>(path.AddPoint({0, 0, -30}));
    AddTask<TaskAdapterMove>(path.AddPoint({0, 0, -24}));
    // Forty frames of 0.1 s give the clip at most 4 s. Frames this long make the walk cope with
    // more than one step between two frames.
    for (int frame = 0; frame < 40 && !clip->Complete(); ++frame) stage.Frame(0.1); // several steps in each
    EXPECT_TRUE(clip->Complete());
}

TEST_F(ScriptedScenesTest, AFantomStandsStillUnderFire) {
    SceneObject& fantom = AddBlock({0, 5, -15}, {20, 10, 1});
    fantom.Add<FantomTarget>();
    PointActions& point = OwnPath().AddPoint(Vector3(0));
    AddTask<TaskAdapterWait>(point).seconds = 0.5f;
    AddTask<TaskAdapterShot>(point).timeShot = 1;
    ASSERT_TRUE(stage.RunUntil([&] { return clip->Complete(); }, 2));
    // The comparison is exact, so the slightest push from the shots would fail it.
    EXPECT_EQ(fantom.Position(), Vector3(0, 5, -15));
    Destroy(fantom);
    // No expectation follows; the frames are run so that the game goes on for a moment without the
    // fantom.
    stage.RunFor(0.1);
}

TEST_F(ScriptedScenesTest, FaultyBindingsAreLoggedAndTheOthersMade) {
    VehicleController& guard = Robot("GuardSpawner");
    auto& spawner = player.Game().Create("Spawner").Add<SpawnZGM>();
    SceneObject& stray = player.Game().Create("Stray", &spawner.Object());
    SceneObject& rider = player.Game().Create("Rider", &spawner.Object());
    SceneObject& muzzle = player.Game().Create("Muzzle", &spawner.Object());
    rider.SetLocalPosition({1, 2, 3});
    // The first binding names a method that the spawner does not support and the second has no
    // object. Both are logged and passed over, and the two behind them must still take effect.
    spawner.bindings = {{&stray, "ToTail"}, {nullptr, "BodyCustom"}, {&rider, ""}, {&muzzle, "ToCannonEnd"}};
    stage.RunFor(0.1);
    ASSERT_TRUE(spawner.AttachVehicle(guard.PlayerId()));
    // The guard is moved after the binding, so the places checked below belong to objects that
    // went along with it.
    guard.Respawn({30, 0, 0}, guard.Object().Rotation(), true);
    stage.RunFor(0.1);

    EXPECT_EQ(ExcuseErrors("Компонент спавна SpawnZGM не поддерживает метод привязки ToTail."), 1u);
    EXPECT_EQ(ExcuseErrors("У спавнера не указана точка"), 1u);
    EXPECT_EQ(stray.Parent(), &spawner.Object());
    // The rider changes its parent but keeps its local position, so (1, 2, 3) now counts from the
    // guard's body.
    EXPECT_EQ(std::pair(rider.Parent(), rider.LocalPosition()), std::pair(guard.Body(), Vector3(1, 2, 3)));
    EXPECT_EQ(muzzle.Position(), guard.CannonEnd()->Position());
}

TEST_F(ScriptedScenesTest, ALoopedPathGoesOnAfterItsClipIsComplete) {
    PointsManager& path = OwnPath();
    path.LoopPlay = true;
    auto& wait = AddTask<TaskAdapterWait>(path.AddPoint(Vector3(0)));
    wait.seconds = 0.5f;
    stage.RunFor(0.3);
    EXPECT_FALSE(clip->Complete());
    // At 0.8 s the first round of 0.5 s is over and the second is about 0.3 s old. That is why the
    // clip is complete and no longer playing while the wait is at work again, with a percentage
    // strictly between 0 and 100.
    stage.RunFor(0.5);
    EXPECT_TRUE(clip->Complete());
    EXPECT_FALSE(clip->Playing());
    EXPECT_TRUE(wait.Task()->IsInWork());
    EXPECT_THAT(path.PercentPlay(), testing::AllOf(testing::Gt(0), testing::Lt(100)));
}

TEST_F(ScriptedScenesTest, WhatIsAuthoredWronglyIsPassedOver) {
    PointsManager& path = OwnPath();
    path.Target = &Robot("ScoutSpawner").Object(); // a vehicle in place of its spawner
    auto& wait = AddTask<TaskAdapterWait>(path.AddPoint(Vector3(0)));
    wait.seconds = 100;
    // Neither the path that the wait itself belongs to nor an empty entry counts as a manager to
    // end.
    wait.endManagers = {&path.Object(), nullptr};
    EXPECT_THAT(wait.EndManagers(), testing::IsEmpty());
    stage.RunFor(0.1);
    // The wait would take 100 s, so a clip that is complete after 0.1 s has passed it over. Its
    // task was never made, as the next line shows.
    EXPECT_TRUE(clip->Complete());
    EXPECT_EQ(wait.Task(), nullptr);
    EXPECT_EQ(ExcuseErrors("не инициализированную задачу Ждать (сек)"), 1u);

    auto& off = player.Game().Create("Off").Add<SceneClip>();
    auto& last = player.Game().Create("Last").Add<SceneClip>();
    off.SetUserAllowedPlay(false);
    // The clips stand in the order clip, off, last. The one that is not allowed to play is stepped
    // over in both directions.
    EXPECT_EQ(ClipManager::GetNextScene(clip), &last);
    EXPECT_EQ(ClipManager::GetPrevScene(&last), clip);
}

TEST_F(ScriptedScenesTest, AGroupTaskTellsItsStartAndEndButNeverStartsWithoutSettings) {
    using namespace BotGroupAI;
    auto* unit = Robot("ScoutSpawner").Object().Get<ClipMakerBotAI>();
    std::string heard;
    // The task is taken by value, so each run subscribes to a fresh copy and counts from zero. The
    // text is shared between the runs and has to be cleared.
    const auto run = [&](TaskNothingDefault task, int steps) {
        heard.clear();
        task.Subscribe(TaskEvent::StartExecution, [&](ITaskAI&) { heard += "start "; });
        task.Subscribe(TaskEvent::EndExecution, [&](ITaskAI&) { heard += "end "; });
        for (int step = 0; step < steps; ++step) task.Execution(&CommonCM::Situation());
        return heard + std::to_string(task.PercentComplete());
    };
    // Two executions make 50 percent of 0.08 s, so one counts for 0.02 s, and the four of the next
    // line reach the end exactly.
    EXPECT_EQ(run({unit, &CommonCM::Settings, 0.08f}, 2), "start 50");
    EXPECT_EQ(run({unit, &CommonCM::Settings, 0.08f}, 4), "start end 100");
    // A task of no length starts and ends within a single execution, and its percentage stays 0
    // instead of coming from a division by zero.
    EXPECT_EQ(run({unit, &CommonCM::Settings, 0}, 1), "start end 0");
    // Without settings neither event is sent, not even for a task of no length, and the refusal is
    // logged once for the one execution.
    EXPECT_EQ(run({unit, nullptr, 0}, 1), "0");
    EXPECT_EQ(ExcuseErrors("Не заданы настройки ботов"), 1u);
}

} // namespace
