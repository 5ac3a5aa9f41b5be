#include "game/tutorial/battle/ArrowTilt.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"

namespace game {

using namespace engine;

void ArrowTilt::OnLateFrame() {
    const SceneObject& arrow = *Object().Parent();
    const SceneObject& camera = *arrow.Parent();
    Object().SetRotation(AngleAxis(degrees, camera.Right()) * arrow.Rotation());
}

} // namespace game
