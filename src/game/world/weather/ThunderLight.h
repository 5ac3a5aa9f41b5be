#pragma once
#include "engine/core/Component.h"

namespace engine {
class Light;
class ParticleSystem;
} // namespace engine

namespace game {

/// Lets the light on its object flash at a steady interval.
class ThunderLight : public engine::Component {
public:
    float maxIntensity = 3.5f;
    float interval = 14.97f;                            ///< seconds between two flashes
    float duration = 0.1f;                              ///< seconds
    engine::Ref<engine::ParticleSystem> particleSystem; ///< whose `ParticleSystemEvents` launch it; none: its own start

    /// Begins the wait for the next flash anew.
    void SetLightningTime();

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(ThunderLight, (engine::Component),
                         (maxIntensity, interval, duration, particleSystem, SetLightningTime), (), ())

private:
    void OnParticlesStarted(engine::ParticleSystem* started);
    void Launch();
    void Lightning();
    void RestoreLight();

    engine::Ref<engine::Light> light;
    bool isLightningSet = false; ///< waits for the next flash
    bool isLaunched = false;
    float initialIntensity = 0;
    double nextLightningTime = 0;
};

} // namespace game
