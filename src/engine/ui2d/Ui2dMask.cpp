/*
 * Raises the sorting orders of the renderers below an object while enabled, and remembers both the
 * renderers and the amount, so that exactly this is taken back even if `lift` or the hierarchy
 * changes meanwhile.
 */
#include "engine/ui2d/Ui2dMask.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"

namespace engine {

void Ui2dMask::OnEnabled() {
    SceneObject* top = lifted ? lifted.Get() : Object().Parent();
    if (!top) return;
    usedLift = lift;
    for (Renderer* renderer : top->GetAllBelow<Renderer>(true)) {
        renderer->sortingOrder += usedLift;
        renderers.emplace_back(renderer);
    }
}

void Ui2dMask::OnDisabled() {
    for (const Ref<Renderer>& renderer : renderers) {
        if (renderer) renderer->sortingOrder -= usedLift;
    }
    renderers.clear();
}

} // namespace engine
