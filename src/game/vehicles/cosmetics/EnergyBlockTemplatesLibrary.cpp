/*
 * Looks up the one template listed for an energy block type. Zero matches or several count as a
 * setup mistake: it is logged and an empty template is returned.
 */
#include "game/vehicles/cosmetics/EnergyBlockTemplatesLibrary.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace game {

using namespace engine;

Template<SceneObject> EnergyBlockTemplatesLibrary::GetTemplateByType(Bodykits::EnergyBlockType type) const {
    constexpr auto TYPE = &EnergyBlockTemplateContainer::BlockType;
    // Counts before finding, so a type listed twice is reported, not silently settled by list
    // order.
    const auto count = std::ranges::count(energyBlockTemplateContainers, type, TYPE);
    if (count == 1) return std::ranges::find(energyBlockTemplateContainers, type, TYPE)->BlockTemplate;
    Log::Error("Energy block type {} has {} templates instead of one", NameOf(type), count);
    return {};
}

} // namespace game
