/*
 * Converts between world, viewport and screen positions and builds the matrices for drawing.
 * Running cameras register themselves in the App's rendering service, and the static lookups read
 * that list. Screen positions go through viewport ones, and both directions share HalfHeight and
 * Aspect, which keeps them inverse to each other.
 */
#include "engine/render/Camera.h"

#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Tags.h"
#include "engine/render/Rendering.h"

namespace engine {
namespace {

engine::Rendering& Scene() { return App::Current().Use<engine::Rendering>(); }

} // namespace

float Camera::Aspect() const {
    if (ownAspect > 0) return ownAspect;
    // On a 1920 by 1080 screen, a viewport of half the width gives 960 / 1080, about 0.89. An
    // empty area gives 1, which avoids a division by zero.
    const Vector2 size = HomeApp().Use<Screen>().Size() * Vector2(viewport.width, viewport.height);
    return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

Camera* Camera::Main() {
    const auto& all = Scene().cameras;
    const auto found =
        std::find_if(all.begin(), all.end(), [](const Camera* one) { return one->Object().tag == Tags::MAIN_CAMERA; });
    return found == all.end() ? nullptr : *found;
}

std::vector<Camera*> Camera::All() {
    std::vector<Camera*> all = Scene().cameras;
    // Sorts a copy, so the service keeps its order; cameras of equal depth stay in the order in
    // which they were enabled.
    std::stable_sort(all.begin(), all.end(), [](const Camera* a, const Camera* b) { return a->depth < b->depth; });
    return all;
}

Camera* Camera::Rendering() { return Scene().camera; }
Event<Camera&>& Camera::OnBeforeCull() { return Scene().beforeCull; }
Event<Camera&>& Camera::OnBeforeRender() { return Scene().beforeRender; }
Event<Camera&>& Camera::OnAfterRender() { return Scene().afterRender; }

Matrix4 Camera::ToView() const { return ViewMatrix(Object().Position(), Object().Rotation()); }

Matrix4 Camera::Projection() const {
    if (isOrthographic) {
        return Orthographic(std::max(orthographicSize, 0.001f), Aspect(), nearPlane,
                            std::max(farPlane, nearPlane + 0.01f));
    }
    // Perspective needs a near plane above zero and a far plane beyond it: near 0.3 with far 0
    // yields a far plane of 0.303.
    const float near = std::max(nearPlane, 0.001f);
    return Perspective(std::clamp(fieldOfView, 0.1f, 179.0f), Aspect(), near, std::max(farPlane, near * 1.01f));
}

float Camera::HalfHeight(float metres) const {
    if (isOrthographic) return orthographicSize;
    const float half = std::tan(glm::radians(fieldOfView / 2));
    // In the plane of the eye everything is infinitely far to the side.
    return half * (std::abs(metres) < 1e-6f ? 1e-6f : metres);
}

// With an orthographic size of 5, a point 5 above the axis lands at y = 5 / 5 / 2 + 0.5 = 1, the
// upper edge.
Vector3 Camera::WorldToViewport(const Vector3& point) const {
    const Vector3 seen = TransformPoint(ToView(), point);
    const float half = HalfHeight(seen.z);
    return {Ratio(seen.x, half * Aspect()) / 2 + 0.5f, Ratio(seen.y, half) / 2 + 0.5f, seen.z};
}

Vector3 Camera::ViewportToWorld(const Vector3& point) const {
    const float half = HalfHeight(point.z);
    const Vector3 seen((point.x * 2 - 1) * half * Aspect(), (point.y * 2 - 1) * half, point.z);
    return Object().Position() + Object().Rotation() * seen;
}

Vector3 Camera::WorldToScreen(const Vector3& point) const {
    const Vector2 size = HomeApp().Use<Screen>().Size();
    const Vector3 at = WorldToViewport(point);
    // For a viewport with x and width 0.5 on a screen 800 wide, its middle is (0.5 + 0.5 * 0.5) *
    // 800 = 600.
    return {(viewport.x + at.x * viewport.width) * size.x, (viewport.y + at.y * viewport.height) * size.y, at.z};
}

Vector3 Camera::ScreenToWorld(const Vector3& point) const {
    const Vector2 size = HomeApp().Use<Screen>().Size();
    return ViewportToWorld({Ratio(Ratio(point.x, size.x) - viewport.x, viewport.width),
                            Ratio(Ratio(point.y, size.y) - viewport.y, viewport.height), point.z});
}

// The service's name is qualified because inside this class `Rendering` means the static method.
void Camera::OnEnabled() { HomeApp().Use<engine::Rendering>().cameras.push_back(this); }
void Camera::OnDisabled() { std::erase(HomeApp().Use<engine::Rendering>().cameras, this); }

} // namespace engine
