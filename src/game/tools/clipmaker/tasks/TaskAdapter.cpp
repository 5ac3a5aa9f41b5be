/*
 * Turns what an author has set on a scene object into a runnable task. InitializeTask finds the
 * vehicle through ConvertExecutor, gathers the camera and the paths, and hands them to MakeTask,
 * which the concrete kinds supply. The adapter then keeps the task and notes its first start. The
 * remaining methods place the adapter and draw its icon.
 */
#include "game/tools/clipmaker/tasks/TaskAdapter.h"

#include "engine/content/Resources.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/render/VirtualCamera.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextureSprite.h"
#include "game/tools/clipmaker/PointsManager.h"
#include "game/tools/clipmaker/SpawnZGM.h"
#include "game/tools/clipmaker/tasks/TaskBaseCM.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void TaskAdapter::InitializeTask(SceneObject* executorObject) {
    const VehicleController* executor = ConvertExecutor(executorObject);
    if (!executor) return;
    task = MakeTask({dynamic_cast<ClipMakerBotAI*>(executor->BotAI()), CameraAdapter(), EndManagers()});
    // Nothing here clears the flag, so it stays true when the task ends or runs again.
    task->Subscribe(BotGroupAI::TaskEvent::StartExecution, [this](BotGroupAI::ITaskAI&) { hasStarted = true; });
}

// Callers that may come before InitializeTask ask IsInitTask first, as this logs an error and
// returns null.
BotGroupAI::ITaskAI* TaskAdapter::Task() const {
    if (!task) Log::Error("Попытка получить не инициализированную задачу {}", GetName());
    return task.get();
}

VehicleController* TaskAdapter::ConvertExecutor(SceneObject* executorObject) const {
    return executorObject ? executorObject->Get<VehicleController>() : nullptr;
}

// Takes a spawner only: an object that is itself a vehicle is refused, and the vehicle comes from
// the spawner's unit.
VehicleController* TaskAdapterZGM::ConvertExecutor(SceneObject* executorObject) const {
    if (!executorObject || executorObject->Get<VehicleController>()) return nullptr;
    const auto* spawner = executorObject->Get<SpawnZGM>();
    return spawner ? spawner->Unit() : nullptr;
}

std::unique_ptr<ICameraAdapter> TaskAdapter::CameraAdapter() const {
    // With a null adapter the task starts without a cut.
    if (!Camera) return nullptr;
    if (auto* real = Camera->Get<engine::Camera>()) return std::make_unique<SimpleCamera>(real);
    if (auto* rigged = Camera->Get<VirtualCamera>()) return std::make_unique<CameraRigVirtualCameraAdapter>(rigged);
    return nullptr;
}

std::vector<Ref<PointsManager>> TaskAdapter::EndManagers() const {
    std::vector<Ref<PointsManager>> paths;
    for (const Ref<SceneObject>& holder : endManagers) {
        auto* path = holder ? holder->Get<PointsManager>() : nullptr;
        // One bad entry drops the whole list: of three holders with the second empty, no path is
        // released, not two.
        if (!path) return {};
        paths.emplace_back(path);
    }
    return paths;
}

void TaskAdapter::Reset() {
    AddIcon();
    Object().SetLocalScale(Vector3(1));
}

void TaskAdapter::AddIcon() {
    constexpr float ICON_PIXELS_PER_UNIT = 128;   // an icon is half a unit wide
    // GetOrAdd lets this run again on the same object without piling up sprites.
    Object().GetOrAdd<Ui2dSprite>().scale.x = -1; // its point faces the camera, which so sees it from behind
    auto& icon = Object().GetOrAdd<Ui2dTextureSprite>();
    // By this scale a picture 64 pixels wide covers 64 / 128 = 0.5 units.
    icon.pixelsPerUnit = ICON_PIXELS_PER_UNIT;
    icon.SetTexture(Resources::Load<Texture>("TaskIcons/" + Icon()));
}

void TaskAdapter::SetIconVisibility(bool shown) {
    if (auto* sprite = Object().Get<Ui2dSprite>()) sprite->SetEnabled(shown);
}

Vector3 TaskAdapter::Position() const { return Object().LocalPosition(); }
void TaskAdapter::SetPosition(const Vector3& value) { Object().SetLocalPosition(value); }
// The adapter normally hangs below its point, so the parent's place counts; without a parent its
// own does.
Vector3 TaskAdapter::PointPosition() const { return (Object().Parent() ? *Object().Parent() : Object()).Position(); }

} // namespace game
