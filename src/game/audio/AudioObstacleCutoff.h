#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"

namespace engine {
class AudioSource;
class LowPass;
} // namespace engine

namespace game {

/// Muffles the source of its object while scenery stands between it and the camera.
class AudioObstacleCutoff : public engine::Component {
public:
    static constexpr float INITIAL_FREQUENCY = 21'990;      ///< Hz, with nothing between
    static constexpr double INSTANT_CUTOFF_CLIP_LENGTH = 4; ///< seconds; a shorter clip has no time to glide

    float speed = 1.5f;        ///< of the whole range in a second
    float minFrequency = 4186; ///< Hz, behind an obstacle

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(AudioObstacleCutoff, (engine::Component), (speed, minFrequency), (), ())

private:
    engine::Ref<engine::AudioSource> source;
    engine::Ref<engine::LowPass> filter;
    engine::LayerMask layerMask;
};

} // namespace game
