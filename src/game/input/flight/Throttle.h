#pragma once
#include "engine/core/Component.h"

namespace game {

/// Holds which of two step buttons is pressed.
class Throttle : public engine::Component {
public:
    static inline engine::PerApp<float> AccelerationValue{0}; ///< -1, 0 or 1

    static void OnLowerThrottle() { *AccelerationValue = -1; }
    static void OnHigherThrottle() { *AccelerationValue = 1; }
    static void OnThrottleBtnRelease() { *AccelerationValue = 0; }

    BOOST_DESCRIBE_CLASS(Throttle, (engine::Component), (OnLowerThrottle, OnHigherThrottle, OnThrottleBtnRelease), (),
                         ())
};

} // namespace game
