/*
 * Projects a point above the target through the main camera and stretches the result, 0 to 1
 * across the view, over the extents of the interface camera. The label keeps its own depth.
 */
#include "app/ground/NameTag.h"

#include "engine/render/Camera.h"

using namespace engine;

namespace ground {

void NameTag::OnLateFrame() {
    const Camera* scene = Camera::Main();
    if (!scene || !target) return;
    const Vector3 seen = scene->WorldToViewport(target->Position() + UP * height);
    const Ui2dCamera::Extents screen = camera->ScreenExtents();
    Object().SetPosition({screen.xMin + seen.x * (screen.xMax - screen.xMin),
                          screen.yMin + seen.y * (screen.yMax - screen.yMin), Object().Position().z});
}

} // namespace ground
