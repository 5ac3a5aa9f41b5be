#pragma once
#include "game/tools/clipmaker/CameraAdapters.h"
#include "game/tools/clipmaker/ClipMakerBotAI.h"
#include "game/tools/clipmaker/tasks/CommonCM.h"

namespace game {

class PointsManager;
class RobotBotController;

/// What every scripted task is made from.
struct TaskParts {
    ClipMakerBotAI* executor = nullptr;
    std::unique_ptr<ICameraAdapter> camera; ///< may be none
    std::vector<engine::Ref<PointsManager>> managers;
};

/// A task of a scripted scene: its start cuts to its camera, its end releases its paths.
class TaskBaseCM : public BotGroupAI::UnitTaskAI<ClipMakerBotAI, SituationAI_CM> {
public:
    explicit TaskBaseCM(TaskParts parts);

    std::uint8_t PercentComplete() const override { return IsComplete() ? 100 : 0; }

protected:
    using Situation = BotGroupAI::SituationAI;

    void StartExecution() override;
    void EndExecution() override;
    /// The executor's vehicle; null, with an error line, when that is no walking robot.
    RobotBotController* FindRobot() const;

    std::unique_ptr<ICameraAdapter> camera;

private:
    std::vector<engine::Ref<PointsManager>> managers;
};

} // namespace game
