#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"
#include "engine/value/Enum.h"

namespace game {

/// A flap or rudder that follows one of an aeroplane's sticks.
class Aileron : public engine::Component {
public:
    ENUM_IN_CLASS(Steering, int, Horizontal = 0, Vertical = 1)

    Steering steering = Steering::Horizontal;
    bool reverseTurning = false;
    bool turnOverY = false; ///< else about its x axis

    /// To 35 degrees at a `value` of 1 or more. Nothing for the other stick.
    void Turn(Steering stick, float value);

    void OnStarted() override { defaultLocalRotation = Object().LocalRotation(); }

    BOOST_DESCRIBE_CLASS(Aileron, (engine::Component), (steering, reverseTurning, turnOverY), (), ())

private:
    float storedTurningValue = 0;
    engine::Quaternion defaultLocalRotation = engine::NO_ROTATION;
};

} // namespace game
