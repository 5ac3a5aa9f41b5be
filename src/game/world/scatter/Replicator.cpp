/*
 * Turns the points of clouds into replicas, decides which are visible and instantiates the chosen
 * prototype for those. All steps of `Replicate` work on the shared `replicas` list. The colour
 * tests can only switch a replica on and the slope test only off, so the slope has to come after
 * them. With both colour tests off, nothing becomes visible.
 */
#include "game/world/scatter/Replicator.h"

#include "engine/content/Content.h"

namespace game {

using namespace engine;

void Replicator::Replicate() {
    SourcesModified();
    VisibilityBySplatmap();
    VisibilityByColor();
    VisibilityBySlope();
    HiddenCount();
    DefinePrototypes();
    PlacingClones();
    needUpdate = false;
}

void Replicator::SourcesModified() {
    replicas.clear();
    // This order fixes the order of the replicas, and so which random numbers each of them gets.
    for (const auto* list : {&selfClouds, &clouds}) {
        for (const Ref<PointCloud>& cloud : *list) {
            if (cloud) PointToReplicas(*cloud);
        }
    }
}

void Replicator::VisibilityBySplatmap() {
    if (!splatmap || !splatColorBlending) return;
    for (Replica& replica : replicas) {
        // Replaces the colour from the cloud, so `VisibilityByColor` then tests that of the
        // splatmap.
        replica.color = ToolsHelper::TexelAt(*splatmap, replica.uv);
        replica.visibility |= ColorToMask(replica.color, splatColor, splatColorRange);
    }
}

void Replicator::VisibilityByColor() {
    if (!vertColorBlending) return;
    for (Replica& replica : replicas) replica.visibility |= ColorToMask(replica.color, vertColor, vertColorRange);
}

void Replicator::VisibilityBySlope() {
    for (Replica& replica : replicas) replica.visibility &= replica.normal.y >= slope;
}

void Replicator::PlacingClones() {
    DeleteClones();
    if (!placingTo) return;
    for (Replica& replica : replicas) {
        SceneObject* original = TemplateOf(replica);
        if (replica.visibility && original) replica.clone = &Content::Instantiate(*original, placingTo.Get());
    }
    // `UpdateClones` reads the offsets, rotations and scales that are drawn here, so it must come
    // second.
    Randomize();
    UpdateClones();
}

void Replicator::UpdateClones() {
    for (const Replica& replica : replicas) {
        if (!replica.clone) continue;
        replica.clone->SetPosition(replica.PositionPost());
        replica.clone->SetRotation(replica.rotationPost);
        replica.clone->SetLocalScale(replica.scale);
    }
}

void Replicator::DeleteClones() {
    for (Replica& replica : replicas) replica.clone = nullptr;
    DeleteChildren(placingTo.Get());
}

void Replicator::DeleteChildren(SceneObject* parent) {
    if (!parent) return;
    // A copy, since destroying a child may change the parent's own list during the walk.
    const std::vector<SceneObject*> children = parent->Children();
    std::for_each(children.rbegin(), children.rend(), [](SceneObject* child) { DestroyNow(*child); });
}

void Replicator::DrawGizmos(Gizmos& gizmos, bool isSelected) {
    if (!IsDrawn(showGizmos, isSelected)) return;
    for (const Replica& replica : replicas) {
        if (!replica.visibility) continue;
        gizmos.color = Color(Vector3(replica.color), 1);
        gizmos.matrix = replica.Placement();
        gizmos.WireBox(replica.bound);
        const Vector3 min = replica.bound.Min();
        const Vector3 max = replica.bound.Max();
        // Draws an arrow on top of the box that points along z: two barbs from the sides and a
        // shaft from the back.
        for (const Vector3& from : {Vector3(min.x, max.y, 0), Vector3(max.x, max.y, 0), Vector3(0, max.y, min.z)}) {
            gizmos.Line(from, {0, max.y, max.z});
        }
    }
}

} // namespace game
