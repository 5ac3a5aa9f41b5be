/*
 * Picks the setting with the highest minimum that the level still reaches and gives its material
 * to the object's mesh.
 */
#include "game/world/quality/MaterialSwitcher.h"

#include "engine/core/SceneObject.h"
#include "engine/render/MeshRenderer.h"

namespace game {

using namespace engine;

void MaterialSwitcher::Apply(const std::vector<Setting>& settings, GraphicsLevel graphicsLevel, SceneObject& object) {
    const Setting* best = nullptr;
    for (const Setting& setting : settings) {
        if (setting.minGraphicsLevel > graphicsLevel) continue;
        // With minimums 0, 1 and 3, level 2 picks 1.
        if (!best || setting.minGraphicsLevel > best->minGraphicsLevel) best = &setting;
    }
    auto* meshRenderer = object.Get<MeshRenderer>();
    if (best && meshRenderer) meshRenderer->SetSharedMaterial(best->material);
}

} // namespace game
