#pragma once
#include "engine/content/Describe.h"
#include "engine/math/Vectors.h"

namespace game {

/// On the body of the lessons' arrow, which shows the player's robot the way as on a map that leans towards him: up is
/// ahead, down is behind, whatever the height of the goal.
class ArrowTilt : public engine::Component {
public:
    float degrees = 0;
    engine::Vector3 goal{};

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(ArrowTilt, (engine::Component), (degrees), (), ())
};

} // namespace game
