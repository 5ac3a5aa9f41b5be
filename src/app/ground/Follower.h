#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"

namespace ground {

/// Moves along with another object, a little behind it.
class Follower : public engine::Component {
public:
    engine::Ref<engine::SceneObject> target = engine::needed;
    float delay = 0.25f; ///< seconds

    void OnStarted() override { distance = Object().Position() - target->Position(); }
    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(Follower, (Component), (target, delay), (), ())

private:
    engine::Vector3 distance{0};
    engine::Vector3 velocity{0};
};

} // namespace ground
