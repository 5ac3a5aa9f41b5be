/*
 * Adds a material to the registry unless it is there already, so repeated calls are harmless.
 */
#include "game/world/quality/MaterialManager.h"

namespace game {

using namespace engine;

void MaterialManager::RegisterMaterial(const Asset<Material>& material) {
    if (std::ranges::find(*materialsRegistry, material) == materialsRegistry->end())
        materialsRegistry->push_back(material);
}

} // namespace game
