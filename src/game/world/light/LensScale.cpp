/*
 * Finds the flare on creation and the battle camera on demand, then sets the flare's brightness
 * each frame.
 */
#include "game/world/light/LensScale.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Scalars.h"
#include "engine/render/Flare.h"
#include "game/battle/camera/BattleCamera.h"

namespace game {

using namespace engine;

void LensScale::OnCreated() { lens = Object().Get<Flare>(); }

SceneObject* LensScale::CameraTransform() {
    if (!cameraTransform && BattleCamera::HasInstance()) cameraTransform = &BattleCamera::Instance()->Object();
    return cameraTransform.Get();
}

void LensScale::ChangeScale() {
    const SceneObject* camera = CameraTransform();
    if (!camera || !lens) return;
    const float distance = glm::distance(camera->Position(), Object().Position());
    // With the defaults, 35 of 70 metres gives the midpoint of 0.4 and 0.085, about 0.24. A
    // maxDistance of zero or less skips the division and gives farSize.
    lens->brightness = Lerp(nearSize, farSize, maxDistance > 0 ? distance / maxDistance : 1);
}

} // namespace game
