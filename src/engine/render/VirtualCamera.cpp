/*
 * Chooses the virtual camera in force and copies its view to the real camera on the brain's object
 * in each late frame.
 */
#include "engine/render/VirtualCamera.h"

#include "engine/core/App.h"
#include "engine/render/Camera.h"

namespace engine {

VirtualCamera* CameraBrain::InForce() {
    if (*solo && (*solo)->IsRunning()) return (*solo).Get();
    VirtualCamera* best = nullptr;
    for (VirtualCamera* camera : App::Current().FindAll<VirtualCamera>()) {
        // Strictly greater, so among equals the first one found stays.
        if (camera->IsRunning() && (!best || camera->priority > best->priority)) best = camera;
    }
    return best;
}

void CameraBrain::OnLateFrame() {
    const VirtualCamera* source = InForce();
    auto* camera = Object().Get<Camera>();
    if (!source || !camera) return;
    camera->fieldOfView = source->fieldOfView;
    Object().SetPosition(source->Object().Position());
    Object().SetRotation(source->Object().Rotation());
    // Comes last, since it needs the new position and replaces the copied rotation.
    if (source->lookAt) Object().LookAt(source->lookAt->Position());
}

} // namespace engine
