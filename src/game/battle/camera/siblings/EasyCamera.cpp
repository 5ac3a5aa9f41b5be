/*
 * Copies the world pose, field of view and kind of projection of another camera once per call, so
 * it has to be called again to follow later changes.
 */
#include "game/battle/camera/siblings/EasyCamera.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"

namespace game {

using namespace engine;

void EasyCamera::Set(const Camera& sourceCamera) {
    Camera* camera = Object().Get<Camera>();
    if (!camera) return Log::Error("{} doesn't contain Camera component!", Object().name);
    Object().SetPosition(sourceCamera.Object().Position());
    Object().SetRotation(sourceCamera.Object().Rotation());
    camera->fieldOfView = sourceCamera.fieldOfView;
    camera->isOrthographic = sourceCamera.isOrthographic;
}

} // namespace game
