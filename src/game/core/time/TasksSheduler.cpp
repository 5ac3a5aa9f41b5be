#include "game/core/time/TasksSheduler.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"

namespace game::Sheduler {

TasksSheduler& TasksSheduler::Create(engine::SceneObject& sceneObject) { return sceneObject.Add<TasksSheduler>(); }

void TasksSheduler::Shedule(std::shared_ptr<Task> task) {
    m_queue.push_back(std::move(task));
    CheckForStart();
}

void TasksSheduler::CheckForStart() {
    if (m_queue.empty() || activeTasks >= maxParallelTasks) return;
    const std::shared_ptr<Task> task = std::move(m_queue.front());
    m_queue.pop_front();
    StartTask(RunTask(task));
}

/// No routine, since it must free the place also when the task's own routine was ended with its object switched off.
engine::Task<> TasksSheduler::RunTask(std::shared_ptr<Task> task) {
    ++activeTasks;
    engine::RoutineHandle work;
    try {
        work = Start(task->Run());
    } catch (...) {
        engine::LogCaught("TasksSheduler");
    }
    try {
        co_yield engine::Until(work);
    } catch (...) { // logged where it happened
    }
    --activeTasks;
    CheckForStart();
}

} // namespace game::Sheduler
