#pragma once
#include "engine/core/Component.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Drops on the lens: most when the camera looks along the world's z, from where the rain comes.
class FFX_RainInTheCamera : public engine::Component {
public:
    engine::Ref<engine::ParticleSystem> drops = engine::needed;
    engine::Ref<engine::ParticleSystem> drippingDrops = engine::needed;
    int maxDrops = 100; ///< a second
    int minDrops = 5;
    int maxDrippingDrops = 5; ///< at a time
    int minDrippingDrops = 1;

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(FFX_RainInTheCamera, (engine::Component),
                         (drops, drippingDrops, maxDrops, minDrops, maxDrippingDrops, minDrippingDrops), (), ())

private:
    // For the next frame.
    int amountDrops = 0;
    int amountDrippingDrops = 0;
};

} // namespace game
