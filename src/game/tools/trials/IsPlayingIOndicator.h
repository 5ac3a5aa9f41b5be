#pragma once
#include "engine/core/Component.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Shows whether an effect plays on under load: the key A spreads a long computation over frames, D does it in one.
class IsPlayingIOndicator : public engine::Component {
public:
    engine::Ref<engine::ParticleSystem> ParticleSystemForIndication = engine::needed;
    engine::Ref<engine::SceneObject> IndicatorObj = engine::needed; ///< active while it plays
    int Param = 1000;                                               ///< the `circles` of the keys

    engine::Task<> Async(int circles);
    void NoAsync(int circles);
    /// One unit of the load: `circles` times `circles` sines.
    float HardWork(int circles);

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(IsPlayingIOndicator, (engine::Component), (ParticleSystemForIndication, IndicatorObj, Param),
                         (), ())

private:
    static constexpr int UNITS_OF_WORK = 100;

    float lastResult = 0; ///< kept, or the compiler would drop the work
};

} // namespace game
