/*
 * Takes the own object's item at creation when none was set, and warns if a needed one is missing.
 */
#include "engine/ui2d/Ui2dItemControl.h"

#include "engine/core/SceneObject.h"

namespace engine {

void Ui2dItemControl::OnCreated() {
    if (!uiItem) uiItem = Object().Get<Ui2dItem>();
    if (!uiItem && NeedsItem()) Log::Warning("'{}' has no item that could be clicked", Object().name);
}

} // namespace engine
