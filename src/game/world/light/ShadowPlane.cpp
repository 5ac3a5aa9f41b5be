/*
 * Lays its object on the ground found below the parent, anew in each frame. At its start it
 * destroys that object unless the quality level is low enough or the hangar forces the plane.
 */
#include "game/world/light/ShadowPlane.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"
#include "engine/physics/Physics.h"
#include "engine/render/Quality.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/HangarController.h"

namespace game {

using namespace engine;

bool ShadowPlane::IsRequired() {
    const bool isForced = GameFacts::IsHangarScene() && HangarController::HasInstance() &&
                          HangarController::Instance()->forceShadowPlaneShow;
    return isForced || Quality::Level() <= SHADOW_PLANE_MAX_QUALITY_LEVEL;
}

void ShadowPlane::OnStarted() {
    if (!IsRequired()) Destroy(Object());
}

void ShadowPlane::OnFrame() {
    constexpr float DEEPEST_GROUND = 10; // metres
    const SceneObject* parent = Object().Parent();
    if (!parent) return;
    // The line starts one step above the parent, so ground level with the parent's own position is
    // still hit.
    const auto ground =
        Physics::LineCast(parent->Position() + UP, parent->Position() - UP * DEEPEST_GROUND, ShadowLayer);
    if (!ground) return;
    Object().SetPosition(ground->point + UP * correctHeight);
    // Beyond the limit only the height follows the ground, and the last rotation stays.
    if (Angle(parent->Up(), ground->normal) > MAX_ANGLE) return;
    // The tilt comes from the ground, the heading from the parent.
    Object().SetRotation(Product(FromTo(UP, ground->normal), FromEuler(0, parent->Angles().y, 0)));
}

} // namespace game
