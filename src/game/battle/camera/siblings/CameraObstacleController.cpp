/*
 * Hides the renderers below the colliders within a radius of its object, and shows them again once
 * their collider is out of it. The colliders found in one frame are kept for the next, which
 * compares them with its own. A list of name parts can narrow down what is hidden.
 */
#include "game/battle/camera/siblings/CameraObstacleController.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"

namespace game {

using namespace engine;

namespace {

void ShowScenery(const Collider& collider, bool shown) {
    for (MeshRenderer* renderer : collider.Object().GetAllBelow<MeshRenderer>()) renderer->SetEnabled(shown);
}

} // namespace

bool CameraObstacleController::IsExcluded(const Collider& collider) const {
    const auto isInName = [&](const std::string& part) {
        return collider.Object().name.find(part) != std::string::npos;
    };
    return !hideOnlyNameContains.empty() && std::ranges::none_of(hideOnlyNameContains, isInName);
}

void CameraObstacleController::OnFrame() {
    std::vector<Collider*> near = Physics::OverlapSphere(Object().Position(), radius, ~0u);
    std::erase_if(near, [&](const Collider* collider) { return IsExcluded(*collider); });
    // Showing goes first: a renderer can lie below both a collider that has left and one still
    // near, and must then end up hidden.
    for (const Ref<Collider>& stored : storedColliders) {
        if (stored && std::ranges::find(near, stored.Get()) == near.end()) ShowScenery(*stored, true);
    }
    for (const Collider* collider : near) ShowScenery(*collider, false);
    storedColliders.assign(near.begin(), near.end());
}

} // namespace game
