#pragma once
#include "engine/animation/Animator.h"

namespace ground {

/// A figure that walks by its animation: whoever steers it only says where to.
class Walker : public engine::Component {
public:
    float turnSpeed = 360; ///< degrees a second
    float haste = 1;       ///< speed of its steps

    /// The way it goes from now on; zero: it stands.
    void Go(const engine::Vector3& newDirection) { direction = newDirection; }

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Walker, (Component), (turnSpeed, haste), (), ())

private:
    engine::Vector3 direction{0};
};

} // namespace ground
