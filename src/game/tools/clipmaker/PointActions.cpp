/*
 * Plays the tasks of one place on a path, one after another, and draws its marker. SetExecutor
 * hands the path's target to the task adapters; from then on a Play call works on the adapter at
 * indexTask and moves the index on once that adapter is complete. The point is complete when its
 * last adapter is done, and StartFromBeginning rewinds tasks, index and flag for another pass.
 * Adapters are looked up afresh on each call, so no list of them is kept here.
 */
#include "game/tools/clipmaker/PointActions.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "game/tools/clipmaker/PointsManager.h"
#include "game/tools/clipmaker/tasks/CommonCM.h"
#include "game/tools/clipmaker/tasks/TaskAdapter.h"

namespace game {

using namespace engine;

std::vector<TaskAdapter*> PointActions::Tasks() const { return Object().GetAllBelow<TaskAdapter>(); }
Vector3 PointActions::Position() const { return Object().Position(); }
bool PointActions::IsExistsGO() const { return !Object().IsGone(); }
void PointActions::SetParent(SceneObject* parent) { Object().SetParent(parent); }

bool PointActions::SetExecutor(const PointsManager& manager) {
    if (!manager.Belongs(this)) {
        Log::Error("Попытка установить исполнителя который не назначен исполнителем данной точки");
        return false;
    }
    executor = manager.Target;
    for (TaskAdapter* adapter : Tasks()) adapter->InitializeTask(executor.Get());
    return true;
}

void PointActions::StartFromBeginning() {
    for (const TaskAdapter* adapter : Tasks()) {
        if (auto* task = adapter->Task()) task->Reset();
    }
    indexTask = 0;
    complete = false;
}

std::int16_t PointActions::Play() {
    const std::vector<TaskAdapter*> adapters = Tasks();
    if (adapters.empty()) return 100;
    // The clamp keeps the index in range if adapters have gone since the last call: index 3 with
    // two left picks adapter 1.
    const TaskAdapter& adapter = *adapters[std::min(indexTask, adapters.size() - 1)];
    // An adapter without a task is passed over, though that still uses up this call.
    if (adapter.IsInitTask()) {
        adapter.Task()->Execution(&CommonCM::Situation());
        if (!adapter.IsComplete()) return PercentPlay();
    }
    if (&adapter == adapters.back()) {
        complete = true;
    } else {
        ++indexTask;
    }
    return PercentPlay();
}

std::int16_t PointActions::PercentPlay() const {
    return AveragePercent(Tasks(), [](const TaskAdapter& adapter) {
        return adapter.IsInitTask() ? adapter.Task()->PercentComplete() : 0;
    });
}

bool PointActions::SetSettings(const PointsManager& manager) {
    if (!manager.Belongs(this)) {
        Log::Error(
            "Попытка установить настройки для точки с действиями от группы точек к которым данная точка не "
            "принадлжеит");
        return false;
    }
    settings.SizeGizmos = manager.SizeGizmos();
    settings.ColorSphere = manager.ColorSphere();
    settings.ColorLine = manager.ColorLine();
    return true;
}

void PointActions::SetHidden(bool value) {
    hidden = value;
    for (TaskAdapter* adapter : Tasks()) adapter->SetIconVisibility(!value);
}

void PointActions::DrawGizmos(Gizmos& gizmos, bool isSelected) {
    if (hidden) return;
    FaceCamera();
    gizmos.color = isSelected ? settings.ColorSphereSelect : settings.ColorSphere;
    gizmos.Sphere(Position(), settings.SizeGizmos);
    gizmos.color = isSelected ? settings.ColorLineSelect : settings.ColorLine;
    if (NextPoint) gizmos.Line(Position(), NextPoint->Position());
}

void PointActions::FaceCamera() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const Vector3 eye = camera->Object().Position();
    // A tenth of the distance, held between 2 and maxScaler: with a maxScaler of 10, a camera 5
    // away gives 2, 50 gives 5 and 300 gives 10.
    const float scaler = std::min(std::max(glm::distance(eye, Position()) / 10, 2.0f), maxScaler);
    Object().LookAt(eye);
    Object().SetLocalScale(Vector3(scaler));
    const std::vector<TaskAdapter*> adapters = Tasks();
    // Centres the row of icons: three adapters take the places 1, 0 and -1, so a sizeIcon of 0.5
    // puts them at x = 0.5, 0 and -0.5.
    float place = (static_cast<float>(adapters.size()) - 1) / 2;
    for (TaskAdapter* adapter : adapters) {
        // Dividing by scaler cancels the scale just given to the point, so this gap does not grow
        // with distance.
        adapter->SetPosition({sizeIcon * place, settings.SizeGizmos + 0.5f / scaler, 0});
        place -= 1;
    }
}

} // namespace game
