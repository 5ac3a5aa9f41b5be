#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// A shield of particles on every part of its vehicle: one effect while it holds, another as it runs out.
class ShieldEffectZEM : public engine::Component {
public:
    void Play();
    /// So that the end effect is over when `duration` seconds are.
    void SetEndEffectDelay(float duration);
    void OnDisabled() override { SetActive(false); }

    engine::Template<engine::ParticleSystem> startEffectTemplate;
    engine::Template<engine::ParticleSystem> endEffectTemplate;

    BOOST_DESCRIBE_CLASS(ShieldEffectZEM, (engine::Component), (startEffectTemplate, endEffectTemplate), (), ())

private:
    using Effects = std::vector<engine::Ref<engine::ParticleSystem>>;

    void Build(Effects& effects, const engine::Template<engine::ParticleSystem>& effect) const;
    void SetActive(bool value);
    void PlayEndEffect();

    Effects startEffects;
    Effects endEffects;
    bool isActive = false;
};

} // namespace game
