#pragma once
#include "engine/content/Describe.h"

namespace game {

/// On the body of the lessons' arrow: tips it about the screen's width, so that the camera sees its face wherever it
/// points. It then points down at what is ahead, and up at what is behind.
class ArrowTilt : public engine::Component {
public:
    float degrees = 0;

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(ArrowTilt, (engine::Component), (degrees), (), ())
};

} // namespace game
