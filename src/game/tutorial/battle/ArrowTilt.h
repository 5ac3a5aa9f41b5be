#pragma once
#include "engine/content/Describe.h"

namespace game {

/// On the body of the lessons' arrow, which shows the way as on a map that leans towards the player: up is ahead, down
/// is behind, whatever the height of what it points at.
class ArrowTilt : public engine::Component {
public:
    float degrees = 0;

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(ArrowTilt, (engine::Component), (degrees), (), ())
};

} // namespace game
