/*
 * Converts places in the world to shares of the screen and compares them with two frames. Both
 * tests rest on Excess, which tells how far a place lies outside a frame: a point may have none, a
 * vehicle's sphere less than its own radius on the screen. Without a camera both answer no.
 */
#include "game/weapons/aiming/AreaInCameraScreenForAiming.h"

#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Camera.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

Vector3 AreaInCameraScreenForAimingBase::PosInScreenSpace(const Camera& camera, const Vector3& position) {
    const Vector3 pixels = camera.WorldToScreen(position);
    // Shares make the result independent of resolution: pixel 480 of a width of 1920 gives 0.25.
    // The depth is passed on unchanged.
    return {Ratio(pixels.x, Screen::Width()), Ratio(pixels.y, Screen::Height()), pixels.z};
}

AreaInCameraScreenForAimingRect::Boundaries AreaInCameraScreenForAimingRect::DefineBoundarysByArea(
    AimingAreaInInterface area) const {
    switch (area) {
        case AimingAreaInInterface::MainVertical:
        case AimingAreaInInterface::Main: return mainFrame;
        case AimingAreaInInterface::SmallVertical:
        case AimingAreaInInterface::Small: return smallFrame;
        default: return {};
    }
}

Vector2 AreaInCameraScreenForAimingRect::Excess(const Vector3& onScreen, AimingAreaInInterface area) const {
    const Boundaries frame = DefineBoundarysByArea(area);
    const bool isBand = area == AimingAreaInInterface::MainVertical || area == AimingAreaInInterface::SmallVertical;
    // At most one difference per axis is positive. With a frame from 0.3 to 0.7, x = 0.75 gives
    // 0.05 and x = 0.5 gives 0. The vertical areas are bands without a lower or upper limit.
    return {std::max({frame.left - onScreen.x, onScreen.x - frame.right, 0.0f}),
            isBand ? 0 : std::max({frame.bottom - onScreen.y, onScreen.y - frame.top, 0.0f})};
}

bool AreaInCameraScreenForAimingRect::IsTargetInAimingFrame(VehicleController* targetVehicle,
                                                            AimingAreaInInterface area) const {
    const SphereCollider* sphere = targetVehicle ? targetVehicle->ColliderForEnemyAiming() : nullptr;
    if (!sphere || !CamForAiming) return false;
    const Vector3 center = sphere->Object().Position() + sphere->Center();
    const Vector3 onScreen = PosInScreenSpace(*CamForAiming, center);
    // Going sideways from the centre keeps the depth the same, so the distance between the two
    // results is the radius in widths of the screen alone.
    const Vector3 rim = PosInScreenSpace(*CamForAiming, center + CamForAiming->Object().Right() * sphere->Radius());
    // Radius and excess are compared in widths of the screen.
    const Vector2 excess = Excess(onScreen, area) * Vector2(1, Ratio(Screen::Height(), Screen::Width()));
    return glm::length(excess) < glm::distance(onScreen, rim);
}

bool AreaInCameraScreenForAimingRect::IsPointInAimingFrame(const Vector3& point, AimingAreaInInterface area) const {
    // None has to be refused first: its empty rectangle would still contain the screen's corner at
    // (0, 0).
    return area != AimingAreaInInterface::None && CamForAiming &&
           Excess(PosInScreenSpace(*CamForAiming, point), area) == Vector2(0);
}

} // namespace game
