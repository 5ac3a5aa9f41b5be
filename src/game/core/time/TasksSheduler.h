#pragma once
#include <deque>
#include <memory>

#include "engine/core/Component.h"

namespace game::Sheduler {

/// One piece of work for a `TasksSheduler`.
class Task : public std::enable_shared_from_this<Task> {
public:
    virtual ~Task() = default;
    virtual engine::Routine Run() = 0;
};

/// Runs tasks in the order in which they came, a limited number at a time.
class TasksSheduler : public engine::Component {
public:
    static TasksSheduler& Create(engine::SceneObject& sceneObject);

    void Shedule(std::shared_ptr<Task> task);
    int ActiveTasks() const { return activeTasks; }

    int maxParallelTasks = 1;

    BOOST_DESCRIBE_CLASS(TasksSheduler, (engine::Component), (maxParallelTasks), (), ())

private:
    /// Starts one task at most.
    void CheckForStart();
    engine::Task<> RunTask(std::shared_ptr<Task> task);

    std::deque<std::shared_ptr<Task>> m_queue;
    int activeTasks = 0;
};

} // namespace game::Sheduler
