/*
 * Turns the legs, the upper body or both towards a point, step by step. Each step gives the
 * turning orders and then measures the angles left, which decide when a part is done.
 */
#include "game/tools/clipmaker/tasks/TurningTasks.h"

#include "game/battle/bots/vehicles/RobotBotController.h"

namespace game {

using namespace engine;

TurningTaskCM::TurningTaskCM(TaskParts parts, Turns turns, const Vector3& point, bool throughRightSide)
    : TaskBaseCM(std::move(parts)),
      turns(turns),
      point(point),
      throughRightSide(throughRightSide),
      robot(turns == Turns::Legs ? nullptr : FindRobot()) {}

void TurningTaskCM::Reset() { legs = body = {}; }

void TurningTaskCM::StartExecution() {
    TaskBaseCM::StartExecution();
    // Parts that are not to turn count as done from the start.
    legs.isDone = turns == Turns::Body || (turns == Turns::Both && !robot);
    body.isDone = !robot;
    // A part that already faces the point is done before it gets an order.
    Measure();
}

void TurningTaskCM::ExecutionBase(const Situation&) {
    if (!legs.isDone) executor->Move(0, throughRightSide ? 1 : -1);
    if (!body.isDone) robot->RotationClipMaker(throughRightSide);
    Measure();
}

void TurningTaskCM::Measure() {
    // The turret's up axis is the one that points where it faces.
    if (!body.isDone) body.Update(DegreesLeft(*robot->Turret(), robot->Turret()->Up()));
    if (legs.isDone) return;
    legs.Update(DegreesLeft(executor->Object(), executor->Object().Forward()));
    // Reached once per turn, as finished legs return above.
    if (legs.isDone) executor->SetRotation(0);
}

float TurningTaskCM::DegreesLeft(const SceneObject& part, const Vector3& facing) const {
    const float toTheRight = SignedAngle(ProjectOnPlane(facing, UP), ProjectOnPlane(point - part.Position(), UP), UP);
    return throughRightSide ? toTheRight : -toTheRight;
}

void TurningTaskCM::Progress::Update(float degrees) {
    // Quick legs turn by more than the facing angle in one step, and would go round and round.
    const bool hasPassed = degreesLeft > 0 && degrees < 0 && degrees > -90;
    // From 5 to -3 degrees counts as passed; from 179 to -179 does not, as the point then lies
    // behind.
    isDone = std::abs(degrees) <= FACING_ANGLE || hasPassed;
    degreesLeft = degrees;
}

} // namespace game
