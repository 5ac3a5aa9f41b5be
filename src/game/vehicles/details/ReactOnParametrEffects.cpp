/*
 * Passes one value on to a list of appliers, one for each effect container. OnCreated fills that
 * list, so a value set before it runs reaches no effect.
 */
#include "game/vehicles/details/ReactOnParametrEffects.h"

namespace game {

using namespace engine;

void ReactOnParametrEffectsStandart::OnCreated() {
    for (const auto& container : effectsAndSettingsContainer)
        ParametrApplyers.push_back(std::make_shared<ParametrApplyerForParticleEffectAndSettingsContainer>(container));
}

void ReactOnParametrEffectsStandart::SetActualParametrValue(float newParametrValue) {
    for (const auto& applyer : ParametrApplyers) applyer->ApplyParametrToEffect(newParametrValue);
}

void ReactOnParametrEffectsStandart::Clear() {
    for (const auto& applyer : ParametrApplyers) applyer->Clear();
}

void ReactOnParametrEffectsAdvanced::OnCreated() {
    // The base call puts the threshold appliers into the same list, so the inherited
    // SetActualParametrValue and Clear serve both kinds.
    ReactOnParametrEffectsStandart::OnCreated();
    for (const auto& container : effectsAndAdvancedSettingsContainer)
        ParametrApplyers.push_back(
            std::make_shared<ParametrApplyerForParticleEffectAndAdvancedSettingsContainer>(container));
}

} // namespace game
