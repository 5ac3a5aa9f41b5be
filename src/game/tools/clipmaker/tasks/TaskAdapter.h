#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "game/tools/clipmaker/group/UnitTaskAI.h"

namespace game {

class ICameraAdapter;
class PointsManager;
class VehicleController;
struct TaskParts;

/// One thing that is done at the point above it, as its author has set it. It makes its task when the path starts.
class TaskAdapter : public engine::Component {
public:
    engine::Ref<engine::SceneObject> Camera;                   ///< films from the task's start on
    std::vector<engine::Ref<engine::SceneObject>> endManagers; ///< paths that its end releases

    virtual std::string GetName() const = 0;
    /// Its picture among the resources "TaskIcons/".
    virtual std::string Icon() const = 0;
    /// Where an editor's menu offers it.
    std::string ContextMenuPath() const { return "ClipMaker/Действия.ZGM/" + GetName(); }

    /// Makes no task when the object gives no executor.
    void InitializeTask(engine::SceneObject* executorObject);
    bool IsInitTask() const { return task != nullptr; }
    /// Null, with an error line, before it is made.
    BotGroupAI::ITaskAI* Task() const;
    bool HasStarted() const { return hasStarted; } ///< its task, at least once
    bool IsComplete() const { return task && task->IsComplete(); }

    /// A real camera wins over a virtual one on the same object; null when it has neither.
    std::unique_ptr<ICameraAdapter> CameraAdapter() const;
    /// Empty when any of the objects is missing or holds no path.
    std::vector<engine::Ref<PointsManager>> EndManagers() const;

    // --- For its author
    /// What a new adapter gets: its icon and its defaults.
    virtual void Reset();
    void AddIcon();
    void SetIconVisibility(bool shown);
    /// Below its point.
    glm::vec3 Position() const;
    void SetPosition(const glm::vec3& value);

    void OnStarted() override { SetIconVisibility(false); }

    BOOST_DESCRIBE_CLASS(TaskAdapter, (engine::Component), (Camera, endManagers), (), ())

protected:
    using MadeTask = std::shared_ptr<BotGroupAI::ITaskAI>;

    virtual VehicleController* ConvertExecutor(engine::SceneObject* executorObject) const;
    virtual MadeTask MakeTask(TaskParts parts) const = 0;
    /// In the world.
    glm::vec3 PointPosition() const;

private:
    MadeTask task;
    bool hasStarted = false;
};

/// For walking robots: the executor is the vehicle of a spawner.
class TaskAdapterZGM : public TaskAdapter {
public:
    std::string GetName() const override { return {}; }

    BOOST_DESCRIBE_CLASS(TaskAdapterZGM, (TaskAdapter), (), (), ())

protected:
    VehicleController* ConvertExecutor(engine::SceneObject* executorObject) const override;
};

} // namespace game
