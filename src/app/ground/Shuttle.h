#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"

namespace ground {

/// Drives to and fro between its place and another one.
class Shuttle : public engine::Component {
public:
    engine::Vector3 way{0}; ///< to the other place
    float duration = 8;     ///< seconds for both directions

    void OnCreated() override { start = Object().Position(); }
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Shuttle, (Component), (way, duration), (), ())

private:
    engine::Vector3 start{0};
};

} // namespace ground
