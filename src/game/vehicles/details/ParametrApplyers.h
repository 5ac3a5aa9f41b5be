#pragma once
#include "engine/render/ParticleSystem.h"

namespace game {

/// Makes one particle system follow a value from 0 to 1.
class IParametrApplyerForEffect {
public:
    virtual ~IParametrApplyerForEffect() = default;
    virtual void ApplyParametrToEffect(float parametrValue) = 0;
    /// Removes the particles that are out.
    virtual void Clear() = 0;
};

struct ParticleEffectAndSettingsContainer {
    engine::Ref<engine::ParticleSystem> Effect = engine::needed;
    float LowThresholdInPercent = 0; ///< from 0 to 1, like the value

    BOOST_DESCRIBE_CLASS(ParticleEffectAndSettingsContainer, (), (Effect, LowThresholdInPercent), (), ())
};

struct ParticleEffectAndAdvancedSettingsContainer {
    engine::Ref<engine::ParticleSystem> Effect = engine::needed;
    // The part of the way from the low size to the high one over which the value runs.
    float AdvancedSettingsReactFrameLowValue = 0;
    float AdvancedSettingsReactFrameHiValue = 1;
    float StartSizeForLowValue = 0;
    float StartSizeForHiValue = 1;

    BOOST_DESCRIBE_CLASS(ParticleEffectAndAdvancedSettingsContainer, (),
                         (Effect, AdvancedSettingsReactFrameLowValue, AdvancedSettingsReactFrameHiValue,
                          StartSizeForLowValue, StartSizeForHiValue),
                         (), ())
};

/// The effect runs at its threshold and below.
class ParametrApplyerForParticleEffectAndSettingsContainer : public IParametrApplyerForEffect {
public:
    explicit ParametrApplyerForParticleEffectAndSettingsContainer(const ParticleEffectAndSettingsContainer& container)
        : effectAndSettingsContainer(container) {}

    void ApplyParametrToEffect(float parametrValue) override;
    void Clear() override { effectAndSettingsContainer.Effect->Clear(); }

private:
    ParticleEffectAndSettingsContainer effectAndSettingsContainer;
};

/// The size of the particles follows the value.
class ParametrApplyerForParticleEffectAndAdvancedSettingsContainer : public IParametrApplyerForEffect {
public:
    explicit ParametrApplyerForParticleEffectAndAdvancedSettingsContainer(
        const ParticleEffectAndAdvancedSettingsContainer& container)
        : effectAndSettingsContainer(container) {}

    void ApplyParametrToEffect(float parametrValue) override;
    void Clear() override { effectAndSettingsContainer.Effect->Clear(); }

private:
    void SetNewStartSize(float fraction) const;

    ParticleEffectAndAdvancedSettingsContainer effectAndSettingsContainer;
};

} // namespace game
