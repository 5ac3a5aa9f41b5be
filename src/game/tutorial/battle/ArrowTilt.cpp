#include "game/tutorial/battle/ArrowTilt.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"

namespace game {

using namespace engine;

void ArrowTilt::OnLateFrame() {
    const SceneObject& arrow = *Object().Parent();
    const Quaternion camera = arrow.Parent()->Rotation();
    const Vector3 way = Inverse(camera) * arrow.Forward();
    Object().SetRotation(camera * AngleAxis(-degrees, RIGHT) * LookRotation({way.x, 0, way.z}));
}

} // namespace game
