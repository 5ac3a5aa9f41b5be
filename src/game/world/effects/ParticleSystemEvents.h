#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/PerApp.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Tells everybody that the effect on its object has started: a thunder light flashes on it.
class ParticleSystemEvents : public engine::Component {
public:
    /// Null for an object without a particle system.
    static inline engine::PerApp<engine::Event<engine::ParticleSystem*>> Started;

    void OnCreated() override;
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(ParticleSystemEvents, (engine::Component), (), (), ())

private:
    engine::Ref<engine::ParticleSystem> particleSystem;
};

} // namespace game
