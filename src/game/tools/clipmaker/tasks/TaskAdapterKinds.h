/*
 * Declares the kinds of action that an author can place in a scripted scene. Each holds its
 * settings as public fields, names itself and its icon for the editor, and makes its task in
 * MakeTask when the path starts. They share the spawner-based choice of executor from
 * TaskAdapterZGM, and those that need a place to face take it from TaskAdapterLookingAt.
 */
#pragma once
#include "game/tools/clipmaker/BotLayer.h"
#include "game/tools/clipmaker/tasks/TaskAdapter.h"

// The eleven things that a robot of a scripted scene can be told.
namespace game {

class TaskAdapterChangeLayer : public TaskAdapterZGM {
public:
    // Read through GetValue when the task is made.
    BotLayer layer;

    // Also the last part of the editor's menu path, so a change here changes the menu entry too.
    std::string GetName() const override { return "Сменить слой"; }
    // Appended to "TaskIcons/" to load the picture, so it must match a resource there.
    std::string Icon() const override { return "System"; }
    MadeTask MakeTask(TaskParts parts) const override;

    // Boost.Describe reports only the members named here; a new field stays invisible to
    // reflection until it joins the list.
    BOOST_DESCRIBE_CLASS(TaskAdapterChangeLayer, (TaskAdapterZGM), (layer), (), ())
};

class TaskAdapterForward : public TaskAdapterZGM {
public:
    // How long the walk lasts. The distance follows from the vehicle's speed.
    float seconds = 0;

    std::string GetName() const override { return "Вперед"; }
    std::string Icon() const override { return "Forward"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterForward, (TaskAdapterZGM), (seconds), (), ())
};

/// Walks to its point.
class TaskAdapterMove : public TaskAdapterZGM {
public:
    float clearWaypointSqrDistance = 2; ///< metres from the point at which it has arrived; not squared

    std::string GetName() const override { return "Двигаться"; }
    std::string Icon() const override { return "Move"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterMove, (TaskAdapterZGM), (clearWaypointSqrDistance), (), ())
};

/// Base of the kinds that end facing a place.
class TaskAdapterLookingAt : public TaskAdapterZGM {
public:
    glm::vec3 LookAt{}; ///< in the world

    // Runs the base's defaults first, then puts LookAt beside the point.
    void Reset() override;

    BOOST_DESCRIBE_CLASS(TaskAdapterLookingAt, (TaskAdapterZGM), (LookAt), (), ())
};

// Turns the upper body alone, so it needs a walking robot; for another vehicle the task is done at
// once.
class TaskAdapterRotateBody : public TaskAdapterLookingAt {
public:
    // True turns right even when left is shorter: a point 90 degrees to the left then takes a turn
    // of 270 degrees.
    bool rightSideRotation = false;

    std::string GetName() const override { return "Развернуть тело"; }
    std::string Icon() const override { return "RotateTower"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterRotateBody, (TaskAdapterLookingAt), (rightSideRotation), (), ())
};

// Turns the legs alone, through the executor's ordinary movement order, so it does not ask for a
// walking robot.
class TaskAdapterRotateLeg : public TaskAdapterLookingAt {
public:
    // The side to turn through, not the shorter way: false with a point 90 degrees to the right
    // means 270 degrees to the left.
    bool isRightSideRotation = false;

    std::string GetName() const override { return "Развернуть ноги"; }
    std::string Icon() const override { return "RotateLeg"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterRotateLeg, (TaskAdapterLookingAt), (isRightSideRotation), (), ())
};

// Turns legs and upper body in the same steps and is done when both face the place; either may
// finish first.
class TaskAdapterRotateRobot : public TaskAdapterLookingAt {
public:
    // One side for both parts.
    bool isRightSideRotation = false;

    std::string GetName() const override { return "Развернуться"; }
    std::string Icon() const override { return "RotateTank"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterRotateRobot, (TaskAdapterLookingAt), (isRightSideRotation), (), ())
};

// Fires when the task starts, then holds the path for the set time.
class TaskAdapterShot : public TaskAdapterZGM {
public:
    float timeShot = 0; ///< seconds to wait after it

    std::string GetName() const override { return "Выстрелить"; }
    std::string Icon() const override { return "Shot"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterShot, (TaskAdapterZGM), (timeShot), (), ())
};

/// Respawns at its point.
class TaskAdapterTeleport : public TaskAdapterLookingAt {
public:
    std::string GetName() const override { return "Телепорт"; }
    std::string Icon() const override { return "Teleport"; }
    // LookAt serves as the direction to face after the respawn.
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterTeleport, (TaskAdapterLookingAt), (), (), ())
};

class TaskAdapterWait : public TaskAdapterZGM {
public:
    // Handed to the task's timer as its whole length.
    float seconds = 0;

    std::string GetName() const override { return "Ждать (сек)"; }
    std::string Icon() const override { return "WaitSeconds"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterWait, (TaskAdapterZGM), (seconds), (), ())
};

/// Waits as long as the timeline of its camera lasts.
class TaskAdapterWaitCamera : public TaskAdapterZGM {
public:
    std::string GetName() const override { return "Ждать (камера)"; }
    std::string Icon() const override { return "WaitCamera"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterWaitCamera, (TaskAdapterZGM), (), (), ())
};

/// Waits for the next end of another task.
class TaskAdapterWaitCommand : public TaskAdapterZGM {
public:
    // The object that bears the other task's adapter. That adapter must have made its task before
    // this wait starts, or the wait is done at once.
    engine::Ref<engine::SceneObject> goTaskWait;

    // Looks the adapter up anew at each call; null when there is none.
    TaskAdapter* WaitTaskAdapter() const;
    std::string GetName() const override { return "Ждать (команда)"; }
    std::string Icon() const override { return "WaitCommand"; }
    MadeTask MakeTask(TaskParts parts) const override;

    BOOST_DESCRIBE_CLASS(TaskAdapterWaitCommand, (TaskAdapterZGM), (goTaskWait), (), ())
};

} // namespace game
