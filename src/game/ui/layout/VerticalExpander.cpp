/*
 * Follows the lower edge of the interface camera and moves the bottom of mainLayout to it, leaving
 * room for a bar. VerticalAlign can also be called directly, without waiting for the camera to
 * change.
 */
#include "game/ui/layout/VerticalExpander.h"

#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/ui/InterfaceCamera.h"

namespace game {

using namespace engine;

void VerticalExpander::OnLateFrame() {
    const Ui2dCamera* camera = CurSceneUi2dGuiCamera();
    // Compared in whole units, so a shift within one unit doesn't reshape the layout each frame.
    if (!camera || Truncate(camera->ScreenExtents().yMin) == lastCamHeight) return;
    lastCamHeight = Truncate(camera->ScreenExtents().yMin);
    VerticalAlign();
}

void VerticalExpander::VerticalAlign() {
    const Ui2dCamera* camera = CurSceneUi2dGuiCamera();
    if (!camera) return;
    float offset = manualBottomOffset;
    if (offset == 0 && bottomSpriteRenderer) offset = bottomSpriteRenderer->WorldBounds().Size().y;
    const float bottom = camera->ScreenExtents().yMin + offset;
    // With the screen's edge at -320, a bar of 40 and the layout's bottom at -200, the change is
    // -280 + 200 = -80.
    mainLayout->Reshape(Vector3(0, bottom - mainLayout->MinBounds().y, 0), Vector3(0));
    for (const auto& sprite : spritesToExpand) {
        if (sprite) sprite->dimensions.y = static_cast<float>(Nearest(sprite->dimensions.y));
    }
}

} // namespace game
