#pragma once
#include <string_view>

#include "game/vehicles/ground/parts/VehicleEffectsControllerZL.h"

namespace game {

/// Adds lamps: tail lamps that flare while the driver brakes or reverses and, on dark maps, beams that end at an
/// obstacle and are the brighter the nearer it is.
class VehicleEffectsControllerZR : public VehicleEffectsControllerZL {
public:
    static constexpr float MIN_TAIL_ALPHA_MILTIPLIER = 0.2f;
    static constexpr float MAX_TAIL_ALPHA_MILTIPLIER = 1;
    static constexpr float MIN_HEAD_ALPHA_MILTIPLIER = 1;
    static constexpr float MAX_HEAD_ALPHA_MILTIPLIER = 2.5f;
    static constexpr float TAIL_ALPHA_SMOOTHING = 2; ///< a second
    static constexpr std::string_view COLOR_PROPERTY_KEY = "_TintColor";

    engine::Ref<engine::ParticleSystem> headlampVolumeLeft = engine::needed;
    engine::Ref<engine::ParticleSystem> headlampVolumeRight = engine::needed;
    engine::Ref<engine::ParticleSystem> headlampVolumeTurret;
    engine::Ref<engine::ParticleSystem> tailLampsLeft = engine::needed;
    engine::Ref<engine::ParticleSystem> tailLampsRight = engine::needed;

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(VehicleEffectsControllerZR, (VehicleEffectsControllerZL),
                         (headlampVolumeLeft, headlampVolumeRight, headlampVolumeTurret, tailLampsLeft, tailLampsRight),
                         (), ())

private:
    struct HeadLamp {
        engine::Ref<engine::ParticleSystem> volume;
        float lastAlphaKeyTime = 0; ///< share of its length at which the beam ends
    };

    void SetHeadLamp();
    void UpdateTailLamps();
    void UpdateHeadLamps();
    void UpdateHeadLamp(HeadLamp& lamp) const;

    std::vector<HeadLamp> headLamps;
    bool headLampEnabled = false;
    float currentAlphaMultiplier = 0;
    engine::Color tailLampSourceColor{};
    engine::Color headLampStartSourceColor{};
};

} // namespace game
