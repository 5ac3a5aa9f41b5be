/*
 * Gathers the left debug lines, the outlines of running colliders in the chosen layers and the
 * components' own markers into one Gizmos.
 */
#include "engine/markers/MarkerView.h"

#include "engine/core/App.h"
#include "engine/markers/DebugLines.h"
#include "engine/physics/Collider.h"

namespace engine {
namespace {

void Outline(Gizmos& gizmos, const Collider& collider) {
    gizmos.color = collider.IsTrigger() ? Colors::YELLOW : Colors::GREEN;
    const std::vector<Vector3> corners = collider.Surface();
    // Three corners make a triangle; an incomplete rest is skipped, so 7 corners give two.
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
        gizmos.Path({corners[i], corners[i + 1], corners[i + 2], corners[i]});
    }
}

} // namespace

Gizmos MarkerView::Collect() const {
    Gizmos gizmos;
    gizmos.strokes = DebugLines::Visible();
    for (const Collider* collider : HomeApp().FindAll<Collider>()) {
        if (collider->IsRunning() && physicsShapes.Has(collider->Object().Layer())) Outline(gizmos, *collider);
    }
    for (HasGizmos* component : HomeApp().FindAll<HasGizmos>()) {
        // Set anew for each component, because the one before may have changed both.
        gizmos.matrix = Matrix4(1);
        gizmos.color = Colors::WHITE;
        component->DrawGizmos(gizmos, dynamic_cast<Component&>(*component).Object().name == selected);
    }
    return gizmos;
}

} // namespace engine
