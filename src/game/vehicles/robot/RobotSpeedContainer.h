#pragma once
#include <boost/describe/class.hpp>

namespace game {

/// How fast the walk clip of one robot carries it, in metres a second.
struct RobotSpeedContainer {
    int RobotId = 0;
    float MinAnimationSpeed = 0; ///< with the clip at 100 %
    float MaxAnimationSpeed = 0; ///< at 200 %

    BOOST_DESCRIBE_CLASS(RobotSpeedContainer, (), (RobotId, MinAnimationSpeed, MaxAnimationSpeed), (), ())
};

} // namespace game
