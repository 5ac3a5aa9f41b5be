/*
 * Scripted tasks that order the executor about: change its layer, walk, fire or respawn. A start
 * gives the one-time orders, the step repeats the lasting ones, and the end halts what still
 * moves. Starts call their base first, which also switches on the task's camera, and the timed
 * tasks rely on the base's timer.
 */
#include "game/tools/clipmaker/tasks/ActingTasks.h"

#include "engine/math/Rotations.h"
#include "engine/navigation/NavObstacle.h"
#include "game/battle/bots/vehicles/RobotBotController.h"

namespace game {

using namespace engine;

void TaskChangeLayerCM::ExecutionBase(const Situation&) {
    executor->ThisVehicle().SetOwnLayer(layer);
    Log::Error("Установили слой: {}", layer);
    changedLayer = true;
}

// --- Forward

void TaskForwardCM::StartExecution() {
    TaskWaitCM::StartExecution();
    executor->SetState(executor->NormalState, false);
}

void TaskForwardCM::ExecutionBase(const Situation& situation) {
    executor->Move(1, 0);
    // The base's step advances the timer, without which the walk would not end.
    TaskWaitCM::ExecutionBase(situation);
}

void TaskForwardCM::EndExecution() {
    TaskWaitCM::EndExecution();
    executor->SetSpeed(0);
}

// --- Move

bool TaskMoveCM::IsComplete() const {
    return executor && glm::length(ProjectOnPlane(point - executor->Position(), UP)) < distanceExecute;
}

void TaskMoveCM::StartExecution() {
    constexpr float GROUND_SEARCH_RADIUS = 4; // metres
    TaskBaseCM::StartExecution();
    const auto ground = Navigation::NearestPoint(point, GROUND_SEARCH_RADIUS);
    // The height comes from the navigation ground, or from the executor when none is found within
    // the radius: a point at height 5 with ground at 3.2 gives a target at 3.2.
    executor->PositionToMove = {point.x, ground.value_or(executor->Position()).y, point.z};
    executor->Start(SearchPath());
}

// Spreads over two frames, with the vehicle's own obstacle off so that it does not stand in the
// way of its own path.
Routine TaskMoveCM::SearchPath() {
    const Ref<NavObstacle> obstacle = executor->ThisVehicle().SelfObstacle;
    if (obstacle) obstacle->SetEnabled(false);
    co_yield NextFrame;
    if (obstacle) obstacle->SetEnabled(false); // the search of a task that was done at once has just put it back
    findPath = executor->FindPath();
    if (obstacle) obstacle->SetEnabled(true);
}

void TaskMoveCM::ExecutionBase(const Situation&) {
    // No order to move is given until the search has found a path.
    if (findPath) executor->Move(true);
}

void TaskMoveCM::EndExecution() {
    TaskBaseCM::EndExecution();
    executor->Stop();
    executor->ThisVehicle().NeedDirectionByBotAI = {};
    findPath = false;
}

// --- Shot

void TaskShotCM::Reset() {
    TaskWaitCM::Reset();
    isShotComplete = false;
}

void TaskShotCM::StartExecution() {
    TaskWaitCM::StartExecution();
    executor->SetTarget(nullptr);
    executor->ThisVehicle().Aiming(); // shells fly to the last aimed point, and nothing else aims in a scripted scene
    executor->ThisVehicle().PrimaryFire();
    // Keeps IsComplete false until the shot, whatever the timer says.
    isShotComplete = true;
}

// --- Teleport

TaskTeleportCM::TaskTeleportCM(TaskParts parts, float distanceExecute, const Vector3& point, const Vector3& lookAt)
    : TaskWaitCM(std::move(parts), TIME_WAIT),
      point(point),
      lookAt(lookAt),
      distanceExecute(distanceExecute),
      robotController(FindRobot()) {}

bool TaskTeleportCM::IsComplete() const {
    // Without a robot it is done at once. Unlike in TaskMoveCM, height counts in this distance.
    return !robotController || (glm::distance(robotController->Object().Position(), point) < distanceExecute &&
                                timer.secondsElapsed > TIME_WAIT);
}

void TaskTeleportCM::StartExecution() {
    TaskWaitCM::StartExecution();
    // Flattened, so that a higher or lower lookAt does not tilt the robot.
    if (robotController) robotController->Respawn(point, LookRotation(ProjectOnPlane(lookAt - point, UP)), true);
}

} // namespace game
