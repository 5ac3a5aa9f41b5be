/*
 * Two ways for a value to drive a particle system: one switches it on at a threshold and below,
 * the other sets the size of new particles.
 */
#include "game/vehicles/details/ParametrApplyers.h"

#include "engine/math/Scalars.h"

namespace game {

using namespace engine;

void ParametrApplyerForParticleEffectAndSettingsContainer::ApplyParametrToEffect(float parametrValue) {
    ParticleSystem& effect = *effectAndSettingsContainer.Effect;
    const bool isWanted = parametrValue <= effectAndSettingsContainer.LowThresholdInPercent;
    // Acts only on a change, so repeated low values don't restart a running effect.
    if (isWanted == effect.IsPlaying()) return;
    if (isWanted) return effect.Play();
    effect.Stop();
    // Stopping ends the emission; particles already out would otherwise live on.
    effect.Clear();
}

void ParametrApplyerForParticleEffectAndAdvancedSettingsContainer::ApplyParametrToEffect(float parametrValue) {
    const auto& settings = effectAndSettingsContainer;
    // Value to fraction here, fraction to size in SetNewStartSize: with a frame of 0.5 to 1 and
    // sizes 0 to 2, the value 0.5 gives 0.75 and then 1.5.
    SetNewStartSize(
        Lerp(settings.AdvancedSettingsReactFrameLowValue, settings.AdvancedSettingsReactFrameHiValue, parametrValue));
}

void ParametrApplyerForParticleEffectAndAdvancedSettingsContainer::SetNewStartSize(float fraction) const {
    const auto& settings = effectAndSettingsContainer;
    settings.Effect->startSize = Lerp(settings.StartSizeForLowValue, settings.StartSizeForHiValue, fraction);
}

} // namespace game
