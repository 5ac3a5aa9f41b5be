#pragma once
#include <memory>
#include <vector>

#include "game/vehicles/details/ParametrApplyers.h"

namespace game {

/// A group of particle systems that all follow one value from 0 to 1.
class ReactOnParametrEffectsBase : public engine::Component {
public:
    virtual void SetActualParametrValue(float newParametrValue) = 0;
    virtual void Clear() = 0;
};

/// Each one is switched by a threshold.
class ReactOnParametrEffectsStandart : public ReactOnParametrEffectsBase {
public:
    std::vector<ParticleEffectAndSettingsContainer> effectsAndSettingsContainer;

    void OnCreated() override;
    void SetActualParametrValue(float newParametrValue) override;
    void Clear() override;

    BOOST_DESCRIBE_CLASS(ReactOnParametrEffectsStandart, (engine::Component), (effectsAndSettingsContainer), (), ())

protected:
    std::vector<std::shared_ptr<IParametrApplyerForEffect>> ParametrApplyers;
};

/// Some also change their size.
class ReactOnParametrEffectsAdvanced : public ReactOnParametrEffectsStandart {
public:
    std::vector<ParticleEffectAndAdvancedSettingsContainer> effectsAndAdvancedSettingsContainer;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ReactOnParametrEffectsAdvanced, (ReactOnParametrEffectsStandart),
                         (effectsAndAdvancedSettingsContainer), (), ())
};

} // namespace game
