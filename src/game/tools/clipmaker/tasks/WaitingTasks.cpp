/*
 * Sets how long the waits last: by the camera's animation, or by the start and end events of
 * another task.
 */
#include "game/tools/clipmaker/tasks/WaitingTasks.h"

#include "game/tools/clipmaker/tasks/TaskAdapter.h"

namespace game {

void TaskWaitCameraCM::StartExecution() {
    TaskWaitCM::StartExecution();
    timer.secondsWait = camera ? static_cast<float>(camera->DurationAnimation()) : 0;
}

TaskWaitCommandCM::TaskWaitCommandCM(TaskParts parts, TaskAdapter* watched)
    : TaskBaseCM(std::move(parts)), taskAdapter(watched) {}

void TaskWaitCommandCM::StartExecution() {
    TaskBaseCM::StartExecution();
    *complete = !taskAdapter || !taskAdapter->IsInitTask();
    // The listeners stay for later runs, so they are added only once.
    if (*complete || std::exchange(subscribe, true)) return;
    using enum BotGroupAI::TaskEvent;
    // The lambdas hold the shared mark, not this task.
    taskAdapter->Task()->Subscribe(StartExecution, [mark = complete](ITaskAI&) { *mark = false; });
    taskAdapter->Task()->Subscribe(EndExecution, [mark = complete](ITaskAI&) { *mark = true; });
}

} // namespace game
