#pragma once
#include "engine/core/Component.h"

namespace engine {
class Light;
} // namespace engine

namespace game {

/// Lets the range of the light on its object swell and shrink.
class PulsingRangeLight : public engine::Component {
public:
    float minRange = 0; ///< metres
    float maxRange = 0;
    float speed = 1; ///< metres a second

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(PulsingRangeLight, (engine::Component), (minRange, maxRange, speed), (), ())

private:
    engine::Ref<engine::Light> light;
};

} // namespace game
