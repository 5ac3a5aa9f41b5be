/*
 * Picks the particle templates of a robot's step by vehicle class and map. FindEffectsForMap
 * stores the current map; the getters then search the special list for it and otherwise use the
 * library's own effects.
 */
#include "game/vehicles/details/StepVisualEffectsLibrary.h"

#include <algorithm>

#include "game/battle/flow/GameManager.h"

namespace game {

using namespace engine;

bool StepVisualEffectsLibrary::FindEffectsForMap() {
    foundEffectMap = GameManager::CurrentMap();
    return SpecialEffects() != nullptr;
}

const StepVisualEffects* StepVisualEffectsLibrary::SpecialEffects() const {
    // Before FindEffectsForMap has run, the optional is empty and equals no map, so the general
    // effects apply.
    const auto found = std::ranges::find_if(specialSptepEffectsForMaps,
                                            [&](const auto& special) { return special.Map == foundEffectMap; });
    return found == specialSptepEffectsForMaps.end() ? nullptr : &*found;
}

auto StepVisualEffectsLibrary::EffectsFor(VehicleClass vehClass) const -> std::pair<Effect, Effect> {
    const StepVisualEffects* special = SpecialEffects();
    const StepVisualEffects& effects = special ? *special : *this;
    switch (vehClass) {
        case VehicleClass::Small: return {effects.SmallStep, effects.SmallAfterStep};
        case VehicleClass::Medium: return {effects.MediumStep, effects.MediumAfterStep};
        case VehicleClass::Big: return {effects.BigStep, effects.BigAfterStep};
        case VehicleClass::Fighter: return {effects.FighterStep, effects.FighterAfterStep};
        // A class without a case gets two default templates.
        default: return {};
    }
}

} // namespace game
