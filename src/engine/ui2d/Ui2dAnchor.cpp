/*
 * Keeps an object at a chosen point of the camera's visible area. Each entry point ends in
 * `Place`, and repeating it every frame follows changes of the screen's shape.
 */
#include "engine/ui2d/Ui2dAnchor.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"

namespace engine {

void Ui2dAnchor::SetCamera(Camera* newCamera) {
    camera = newCamera;
    Place();
}

void Ui2dAnchor::OnEnabled() {
    // A camera that is already set wins over the one found above.
    if (!camera) {
        if (const auto* above = Object().GetAbove<Ui2dCamera>()) camera = above->Object().Get<Camera>();
    }
    Place();
}

void Ui2dAnchor::OnFrame() { Place(); }

void Ui2dAnchor::Place() {
    if (!camera) return;
    const Ui2dCamera::Extents screen = Ui2dCamera::ExtentsOf(*camera);
    const Vector2 fraction = FractionOf(anchor);
    const Vector2 place = glm::mix(Vector2(screen.xMin, screen.yMin), Vector2(screen.xMax, screen.yMax), fraction);
    const Vector3 now = Object().Position();
    // The position is written only when it differs, and the depth is kept.
    if (Vector2(now) != place) Object().SetPosition({place, now.z});
}

} // namespace engine
