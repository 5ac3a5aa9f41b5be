/*
 * Two placing helpers: one shifts a set of meshes as a block, the other casts a ray and puts its
 * object on the point it hits.
 */
#include "game/tools/editor/PlacingTools.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"

namespace game {

using namespace engine;

void Centerer::AlignObjects() {
    center = {};
    if (renderers.empty()) return;
    Bounds all = renderers.front()->WorldBounds();
    for (const Ref<MeshRenderer>& renderer : renderers) all.Encapsulate(renderer->WorldBounds());
    center = {all.center.x, all.center.y, Object().Position().z};
    // `center` took its z from the object, so the move has none: an object at (5, 0, 2) and a box
    // middle of (3, 1, 7) give (2, -1, 0).
    const Vector3 way = Object().Position() - center;
    for (const Ref<MeshRenderer>& renderer : renderers) renderer->Object().Translate(way, Transform::Axes::World);
}

void ToCollider::MoveToColliderDown() {
    if (const auto hit = Physics::RayCast(Object().Position(), -Object().Up(), 1000, TerrainLayer)) {
        Object().SetPosition(hit->point);
    }
}

} // namespace game
