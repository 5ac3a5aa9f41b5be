/*
 * Applies the camera shifts first, skipping empty entries, and the obstacle mover after them.
 */
#include "game/battle/camera/CameraMoversLateTickCaller.h"

namespace game {

void CameraMoversLateTickCaller::OnLateFrame() {
    for (const auto& shift : shiftsBasedOnVelocity) {
        if (shift) shift->CustomLateTick();
    }
    obstacleMove->CustomLateTick();
}

} // namespace game
