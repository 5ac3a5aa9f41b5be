/*
 * Measures the main and the small frame from their corner objects and builds the areas that aiming
 * asks about. The corners are seen through the interface's camera and the targets through the
 * battle camera; both become shares of the screen, which makes them comparable.
 */
#include "game/weapons/aiming/AreaInCameraScreenForAimingWrapper.h"

#include "engine/render/Camera.h"
#include "game/battle/camera/BattleCamera.h"

namespace game {

using namespace engine;

// Not at its creation: the anchors of the screen and the battle camera may come later in the scene.
void AreaInCameraScreenForAimingWrapper::OnStarted() {
    const auto measure = [&](const SceneObject& bottomLeft, const SceneObject& bottomRight,
                             const SceneObject& topLeft) {
        const auto onScreen = [&](const SceneObject& corner) {
            return AreaInCameraScreenForAimingBase::PosInScreenSpace(*camForInterfaceCheck, corner.Position());
        };
        // The lower corners give left, right and bottom; only the top needs the third corner.
        return AreaInCameraScreenForAimingRect::Boundaries{onScreen(bottomLeft).x, onScreen(bottomRight).x,
                                                           onScreen(bottomLeft).y, onScreen(topLeft).y};
    };
    const BattleCamera* battleCamera = BattleCamera::Instance();
    // Without a battle camera the areas still exist, but they contain nothing.
    area = std::make_unique<AreaInCameraScreenForAimingRect>(
        measure(*bottomLeftFramePoint, *bottomRightFramePoint, *topLeftFramePoint),
        measure(*smallBottomLeftFramePoint, *smallBottomRightFramePoint, *smallTopLeftFramePoint),
        battleCamera ? battleCamera->Object().GetBelow<Camera>() : nullptr);
}

} // namespace game
