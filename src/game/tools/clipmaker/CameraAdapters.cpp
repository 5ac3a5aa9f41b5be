/*
 * Gives real and virtual cameras one way to be switched on and off. Each adapter looks up the
 * timeline on its camera's object once, when it is built, and plays it when the camera is switched
 * on. A missing camera makes the switch do nothing, and a missing timeline is skipped.
 */
#include "game/tools/clipmaker/CameraAdapters.h"

#include "engine/animation/TimelinePlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/VirtualCamera.h"

namespace game {

using namespace engine;

SimpleCamera::SimpleCamera(Camera* camera)
    : camera(camera), playableDirector(camera ? camera->Object().Get<TimelinePlayer>() : nullptr) {}

bool SimpleCamera::Activity() const { return camera && camera->IsEnabled(); }
double SimpleCamera::DurationAnimation() const { return playableDirector ? playableDirector->Duration() : 0; }

void SimpleCamera::SetActivity(bool value) {
    // The camera that is rendering is left alone: a request to switch it off has no effect, and a
    // request to switch it on does not play its timeline again.
    if (!camera || camera.Get() == Camera::Rendering()) return;
    if (!value) return camera->SetEnabled(false);
    // This camera goes off with the others and is then the only one switched on.
    for (Camera* other : Camera::All()) other->SetEnabled(false);
    camera->SetEnabled(true);
    if (playableDirector) playableDirector->Play();
}

CameraRigVirtualCameraAdapter::CameraRigVirtualCameraAdapter(VirtualCamera* camera)
    : camera(camera), playableDirector(camera ? camera->Object().Get<TimelinePlayer>() : nullptr) {}

bool CameraRigVirtualCameraAdapter::Activity() const { return camera && camera->IsEnabled(); }

double CameraRigVirtualCameraAdapter::DurationAnimation() const {
    return playableDirector ? playableDirector->Duration() : 0;
}

void CameraRigVirtualCameraAdapter::SetActivity(bool value) {
    if (!camera) return;
    camera->SetEnabled(value);
    if (!value) return;
    CameraBrain::Solo(camera.Get());
    if (playableDirector) playableDirector->Play();
}

} // namespace game
