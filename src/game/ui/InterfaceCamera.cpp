/*
 * Finds the interface camera by asking the hangar, then the battle, then the loading scene; the
 * second function takes the engine camera from that result.
 */
#include "game/ui/InterfaceCamera.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/boot/Loading.h"
#include "game/hangar/HangarController.h"

namespace game {

engine::Ui2dCamera* CurSceneUi2dGuiCamera() {
    HangarController* hangar = HangarController::Instance();
    // A hangar without a camera doesn't end the search, whereas an existing battle does, even if
    // its camera is null.
    if (hangar && hangar->Ui2dGuiCamera()) return hangar->Ui2dGuiCamera();
    if (const BattleGUI* battle = BattleGUI::Instance()) return battle->Ui2dGuiCamera();
    return Loading::Instance() ? Loading::Instance()->Ui2dGuiCamera() : nullptr;
}

engine::Camera* CurSceneGuiCamera() {
    const engine::Ui2dCamera* camera = CurSceneUi2dGuiCamera();
    return camera ? &camera->EngineCamera() : nullptr;
}

} // namespace game
