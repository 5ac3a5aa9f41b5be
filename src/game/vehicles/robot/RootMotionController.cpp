/*
 * Copies two flags into the animator once a call: root motion is on while both IsMine and NeedMove
 * are true, and without an animator nothing happens.
 */
#include "game/vehicles/robot/RootMotionController.h"

#include "engine/animation/Animator.h"

namespace game {

using namespace engine;

RootMotionController::RootMotionController(Animator* animatorForControl) : animatorForControl(animatorForControl) {}

void RootMotionController::UpdateValue() {
    if (animatorForControl) animatorForControl->applyRootMotion = IsMine && NeedMove;
}

} // namespace game
