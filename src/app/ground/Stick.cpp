/*
 * Turns the touch into a direction and sets the knob by it; once released, both are back in the
 * middle at once.
 */
#include "app/ground/Stick.h"

#include "engine/core/SceneObject.h"

using namespace engine;

namespace ground {

void Stick::OnFrame() {
    const Vector3 finger = uiItem->IsHeld() ? Object().PointToLocal(uiItem->TouchPoint()) : Vector3(0);
    direction = ClampLength(Vector2(finger) / radius, 1.0f);
    knob->SetLocalPosition({direction * radius, knob->LocalPosition().z});
}

} // namespace ground
