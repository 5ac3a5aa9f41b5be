#pragma once
#include "game/tools/clipmaker/group/TaskTimer.h"
#include "game/tools/clipmaker/tasks/TaskBaseCM.h"

namespace game {

class TaskAdapter;

/// Also the base of all tasks that last for a time.
class TaskWaitCM : public TaskBaseCM {
public:
    TaskWaitCM(TaskParts parts, float seconds) : TaskBaseCM(std::move(parts)), timer{seconds} {}

    bool IsComplete() const override { return timer.IsOver(); }
    std::uint8_t PercentComplete() const override { return timer.Percent(); }
    void Reset() override { timer.Reset(); }

protected:
    void ExecutionBase(const Situation&) override { timer.Step(); }

    BotGroupAI::TaskTimer timer;
};

/// Without a camera it is done at once.
class TaskWaitCameraCM : public TaskWaitCM {
public:
    explicit TaskWaitCameraCM(TaskParts parts) : TaskWaitCM(std::move(parts), 0) {}

protected:
    void StartExecution() override;
};

/// Only an end after its own start counts. With no task to watch it is done at once.
class TaskWaitCommandCM : public TaskBaseCM {
public:
    TaskWaitCommandCM(TaskParts parts, TaskAdapter* watched);

    bool IsComplete() const override { return *complete; }
    void Reset() override { *complete = false; }

protected:
    void StartExecution() override;
    void ExecutionBase(const Situation&) override {}

private:
    engine::Ref<TaskAdapter> taskAdapter;
    std::shared_ptr<bool> complete = std::make_shared<bool>(); ///< shared with the watched task, which may live longer
    bool subscribe = false;                                    ///< it listens already
};

} // namespace game
