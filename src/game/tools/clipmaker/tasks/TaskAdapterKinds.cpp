/*
 * Builds the matching task for each kind of adapter. The values that the author has set are read
 * when MakeTask runs, so a later change to an adapter's fields does not reach a task already made.
 * The parts are moved along, since they own the camera adapter and cannot be copied.
 */
#include "game/tools/clipmaker/tasks/TaskAdapterKinds.h"

#include "game/battle/bots/BotSettings.h"
#include "game/tools/clipmaker/tasks/ActingTasks.h"
#include "game/tools/clipmaker/tasks/TurningTasks.h"
#include "game/tools/clipmaker/tasks/WaitingTasks.h"

namespace game {

TaskAdapter::MadeTask TaskAdapterChangeLayer::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskChangeLayerCM>(std::move(parts), layer.GetValue());
}

TaskAdapter::MadeTask TaskAdapterForward::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskForwardCM>(std::move(parts), seconds);
}

TaskAdapter::MadeTask TaskAdapterMove::MakeTask(TaskParts parts) const {
    // The target is the point's place in the world at this moment; the task does not follow the
    // point if it moves later.
    return std::make_shared<TaskMoveCM>(std::move(parts), clearWaypointSqrDistance, PointPosition());
}

void TaskAdapterLookingAt::Reset() {
    TaskAdapterZGM::Reset();
    // Two units to the side of the point, so that a new adapter has a direction to face from the
    // start.
    LookAt = PointPosition() + engine::RIGHT * 2.0f;
}

TaskAdapter::MadeTask TaskAdapterRotateBody::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskRotateBodyCM>(std::move(parts), LookAt, rightSideRotation);
}

TaskAdapter::MadeTask TaskAdapterRotateLeg::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskRotateLegCM>(std::move(parts), LookAt, isRightSideRotation);
}

TaskAdapter::MadeTask TaskAdapterRotateRobot::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskRotateRobotCM>(std::move(parts), LookAt, isRightSideRotation);
}

TaskAdapter::MadeTask TaskAdapterShot::MakeTask(TaskParts parts) const {
    // The time becomes the length of the wait that the shot task inherits.
    return std::make_shared<TaskShotCM>(std::move(parts), timeShot);
}

TaskAdapter::MadeTask TaskAdapterTeleport::MakeTask(TaskParts parts) const {
    // The kind has no reach of its own to set, unlike TaskAdapterMove, so the common bot settings
    // give it.
    const float reach = BotSettings::Loaded().clearWaypointSqrDistance;
    return std::make_shared<TaskTeleportCM>(std::move(parts), reach, PointPosition(), LookAt);
}

TaskAdapter::MadeTask TaskAdapterWait::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskWaitCM>(std::move(parts), seconds);
}

TaskAdapter::MadeTask TaskAdapterWaitCamera::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskWaitCameraCM>(std::move(parts));
}

TaskAdapter* TaskAdapterWaitCommand::WaitTaskAdapter() const {
    // Null for an empty reference or an object without an adapter; the waiting task then ends at
    // once.
    return goTaskWait ? goTaskWait->Get<TaskAdapter>() : nullptr;
}

TaskAdapter::MadeTask TaskAdapterWaitCommand::MakeTask(TaskParts parts) const {
    return std::make_shared<TaskWaitCommandCM>(std::move(parts), WaitTaskAdapter());
}

} // namespace game
