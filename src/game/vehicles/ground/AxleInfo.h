#pragma once
#include <boost/describe/class.hpp>

#include "engine/content/Template.h"
#include "engine/core/Ref.h"

namespace game {

class WheelZR;

/// Two wheels of a `TankControllerZR`, and how they drive.
struct AxleInfo {
    engine::Ref<WheelZR> leftWheel = engine::needed;
    engine::Ref<WheelZR> rightWheel = engine::needed;
    bool motor = false;
    bool steering = false;
    float steerQualifier = 1; ///< factor on the vehicle's steering angle
    bool limitVisualAngle = false;
    float maxVisualAngle = 90;     ///< degrees that the visible wheels steer, when limited
    float suspensionHeight = 0.3f; ///< metres of travel
    float forwardGrip = 2;
    float sideGrip = 1.5f;

    BOOST_DESCRIBE_CLASS(AxleInfo, (),
                         (leftWheel, rightWheel, motor, steering, steerQualifier, limitVisualAngle, maxVisualAngle,
                          suspensionHeight, forwardGrip, sideGrip),
                         (), ())
};

} // namespace game
