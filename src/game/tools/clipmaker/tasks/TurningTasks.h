#pragma once
#include "game/tools/clipmaker/tasks/TaskBaseCM.h"

namespace game {

/// Turns legs, upper body or both to the chosen side, however long that way is, until they face a point. A task for the
/// upper body of what is no walking robot is done at once.
class TurningTaskCM : public TaskBaseCM {
public:
    static constexpr float FACING_ANGLE = 2; ///< degrees

    bool IsComplete() const override { return legs.isDone && body.isDone; }
    void Reset() override;

protected:
    enum class Turns { Legs, Body, Both };

    TurningTaskCM(TaskParts parts, Turns turns, const engine::Vector3& point, bool throughRightSide);

    void StartExecution() override;
    void ExecutionBase(const Situation&) override;

private:
    struct Progress {
        bool isDone = false;
        float degreesLeft = 0; ///< at the last look; negative when the point lay on the other side

        void Update(float degrees);
    };

    void Measure();
    float DegreesLeft(const engine::SceneObject& part, const engine::Vector3& facing) const;

    Turns turns;
    engine::Vector3 point;
    bool throughRightSide;
    engine::Ref<RobotBotController> robot; ///< only where the upper body turns
    Progress legs;
    Progress body;
};

class TaskRotateBodyCM : public TurningTaskCM {
public:
    TaskRotateBodyCM(TaskParts parts, const engine::Vector3& point, bool rightSideRotation)
        : TurningTaskCM(std::move(parts), Turns::Body, point, rightSideRotation) {}
};

class TaskRotateLegCM : public TurningTaskCM {
public:
    TaskRotateLegCM(TaskParts parts, const engine::Vector3& point, bool throughRightSide)
        : TurningTaskCM(std::move(parts), Turns::Legs, point, throughRightSide) {}
};

class TaskRotateRobotCM : public TurningTaskCM {
public:
    TaskRotateRobotCM(TaskParts parts, const engine::Vector3& point, bool throughRightSide)
        : TurningTaskCM(std::move(parts), Turns::Both, point, throughRightSide) {}
};

} // namespace game
