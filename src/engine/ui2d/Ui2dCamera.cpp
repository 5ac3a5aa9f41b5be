/*
 * Fits an orthographic camera to a fixed width, deriving the visible height from the aspect ratio
 * again every frame.
 */
#include "engine/ui2d/Ui2dCamera.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"

namespace engine {

void Ui2dCamera::OnCreated() {
    // Must come first, since `OnFrame` below already uses `camera`.
    camera = &Object().GetOrAdd<Camera>();
    camera->isOrthographic = true;
    Object().SetPosition({NATIVE_SIZE * 0.5f, Object().Position().z});
    OnFrame();
}

void Ui2dCamera::OnFrame() {
    const Extents extents = ScreenExtents();
    camera->orthographicSize = (extents.yMax - extents.yMin) * 0.5f;
}

Ui2dCamera::Extents Ui2dCamera::ExtentsOf(const Camera& camera) {
    const Vector2 middle = NATIVE_SIZE * 0.5f;
    const float aspect = camera.Aspect();
    // At 4:3 this is 640 / 1.333 = 480, so y runs from -120 to 840.
    const float halfHeight = aspect > 0 ? middle.x / aspect : middle.y;
    return {0, middle.y - halfHeight, NATIVE_SIZE.x, middle.y + halfHeight};
}

} // namespace engine
