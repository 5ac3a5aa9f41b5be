/*
 * The frame around a scripted task: its start switches on the camera, if there is one, and its end
 * lets the paths it holds play.
 */
#include "game/tools/clipmaker/tasks/TaskBaseCM.h"

#include "game/battle/bots/vehicles/RobotBotController.h"
#include "game/tools/clipmaker/PointsManager.h"

namespace game {

TaskBaseCM::TaskBaseCM(TaskParts parts)
    : UnitTaskAI(parts.executor, &CommonCM::Settings),
      camera(std::move(parts.camera)),
      managers(std::move(parts.managers)) {}

void TaskBaseCM::StartExecution() {
    UnitTaskAI::StartExecution();
    if (camera) camera->SetActivity(true);
}

void TaskBaseCM::EndExecution() {
    UnitTaskAI::EndExecution();
    for (const engine::Ref<PointsManager>& path : managers) {
        // References that have become empty are skipped, and the other paths are still released.
        if (path) path->SetAllowedPlay(true);
    }
}

RobotBotController* TaskBaseCM::FindRobot() const {
    // Both a missing executor and a vehicle of another kind end as null.
    auto* robot = executor ? dynamic_cast<RobotBotController*>(&executor->ThisVehicle()) : nullptr;
    if (!robot) engine::Log::Error("Некорректно задан исполнитель. Он равен null");
    return robot;
}

} // namespace game
