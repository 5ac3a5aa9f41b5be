#pragma once
#include "game/tools/clipmaker/tasks/WaitingTasks.h"

namespace game {

class TaskChangeLayerCM : public TaskBaseCM {
public:
    TaskChangeLayerCM(TaskParts parts, int layer) : TaskBaseCM(std::move(parts)), layer(layer) {}

    bool IsComplete() const override { return changedLayer; }
    void Reset() override { changedLayer = false; }

protected:
    void ExecutionBase(const Situation&) override;

private:
    int layer;
    bool changedLayer = false;
};

/// Walks straight ahead for a time.
class TaskForwardCM : public TaskWaitCM {
public:
    using TaskWaitCM::TaskWaitCM;

protected:
    void StartExecution() override;
    void ExecutionBase(const Situation& situation) override;
    void EndExecution() override;
};

/// Walks to a point round all obstacles. It stands, and is never done, where no path leads there.
class TaskMoveCM : public TaskBaseCM, public std::enable_shared_from_this<TaskMoveCM> {
public:
    /// The height plays no part in `distanceExecute`.
    TaskMoveCM(TaskParts parts, float distanceExecute, const engine::Vector3& point)
        : TaskBaseCM(std::move(parts)), point(point), distanceExecute(distanceExecute) {}

    bool IsComplete() const override;
    void Reset() override { findPath = false; }

protected:
    void StartExecution() override;
    void ExecutionBase(const Situation&) override;
    void EndExecution() override;

private:
    engine::Routine SearchPath();

    engine::Vector3 point;
    float distanceExecute;
    bool findPath = false; ///< one was found
};

/// Fires once, then waits.
class TaskShotCM : public TaskWaitCM {
public:
    using TaskWaitCM::TaskWaitCM;

    bool IsComplete() const override { return isShotComplete && timer.IsOver(); }
    std::uint8_t PercentComplete() const override { return IsComplete() ? 100 : 0; }
    void Reset() override;

protected:
    void StartExecution() override;

private:
    bool isShotComplete = false;
};

/// Respawns the robot at a point, with all its armour, and gives it time to appear.
class TaskTeleportCM : public TaskWaitCM {
public:
    static constexpr float TIME_WAIT = 0.8f; ///< seconds

    TaskTeleportCM(TaskParts parts, float distanceExecute, const engine::Vector3& point, const engine::Vector3& lookAt);

    bool IsComplete() const override;
    std::uint8_t PercentComplete() const override { return IsComplete() ? 100 : 0; }

protected:
    void StartExecution() override;

private:
    engine::Vector3 point;
    engine::Vector3 lookAt;
    float distanceExecute;
    engine::Ref<RobotBotController> robotController;
};

} // namespace game
