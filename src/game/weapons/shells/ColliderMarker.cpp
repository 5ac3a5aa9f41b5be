/*
 * Finds out what a collider is made of and keeps the answer by collider id. The bake walks the
 * material groups of the scene and stores marks for the colliders below them; others are worked
 * out when first asked about. A stored mark is not replaced, so the bake belongs before the first
 * question.
 */
#include "game/weapons/shells/ColliderMarker.h"

#include "engine/core/App.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/ColliderMaterialTypeInfo.h"

namespace game {

using namespace engine;

ColliderMark ColliderMarker::GetMarkByCollider(const Collider& collider) {
    const auto [known, isNew] = objectsBase.try_emplace(collider.Id());
    if (isNew) known->second = DefineColliderMarkInfo(collider, collider.Object().Get<ColliderMaterialTypeInfo>());
    return known->second;
}

ColliderMark ColliderMarker::DefineColliderMarkInfo(const Collider& col, const ColliderMaterialTypeInfo* colliderInfo) {
    ColliderMark mark;
    if (col.Object().Root().Get<VehicleController>()) {
        mark = {ColliderMark::OwnerType::GameVehicle, ColliderMark::MaterialType::Metal};
    }
    // Later rules override earlier ones, but only the material: a vehicle part marked as wood is
    // still owned by a vehicle.
    if (col.Object().Layer() == Layers::Terrain) mark.ColliderMaterial = ColliderMark::MaterialType::Ground;
    if (colliderInfo) mark.ColliderMaterial = colliderInfo->GetMaterialType();
    return mark;
}

void ColliderMarker::FindAndBakeObjectGroups() {
    for (auto* group : App::Current().FindAll<ColliderMaterialTypeInfoBakeGroup>()) BakeGroup(*group);
}

void ColliderMarker::BakeGroup(ColliderMaterialTypeInfoBakeGroup& group) {
    if (group.WasProcessed) return;
    const SceneObject& top = group.Object();
    // Inner groups first, so that theirs is the material that stays.
    for (auto* inner : top.GetAllBelow<ColliderMaterialTypeInfoBakeGroup>()) {
        if (&inner->Object() != &top) BakeGroup(*inner);
    }
    for (const Collider* collider : top.GetAllBelow<Collider>()) {
        // A group is itself a material info, so the one on the top object must not count as the
        // collider's own.
        const bool hasOwnMaterial = &collider->Object() != &top && collider->Object().Get<ColliderMaterialTypeInfo>();
        if (hasOwnMaterial || group.IsColliderIgnored(*collider)) continue;
        // Keeps an existing entry, which is what lets inner groups win.
        objectsBase.try_emplace(collider->Id(), DefineColliderMarkInfo(*collider, &group));
    }
    group.WasProcessed = true;
}

} // namespace game
