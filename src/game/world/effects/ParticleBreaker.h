#pragma once
#include "engine/core/Component.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Switches the emission of its object's particle system off and on for ever.
class ParticleBreaker : public engine::Component {
public:
    float workTime = 0;       ///< seconds
    float silenceTime = 0;    ///< seconds
    float randomizeRatio = 1; ///< each phase lasts between this part and all of its time

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ParticleBreaker, (engine::Component), (workTime, silenceTime, randomizeRatio), (), ())

private:
    engine::Routine Breaking(engine::Ref<engine::ParticleSystem> particles);
};

} // namespace game
