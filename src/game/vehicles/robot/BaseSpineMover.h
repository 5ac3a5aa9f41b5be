#pragma once
#include "engine/core/SceneObject.h"

namespace game {

/// Turns a robot's upper body, one frame at a time. Angles are in degrees, positive to the right.
class BaseSpineMover : public engine::Component {
public:
    /// The shorter way, and never beyond.
    virtual void RotationToValue(float targetRotationValue) = 0;
    /// Gives the angle turned.
    virtual float RotateOnProcentOfMaxRotationSpeed(float coeff) = 0;
    /// The present heading counts as 0.
    virtual void ResetRotation() = 0;
    virtual void SetRotationSpeed(float newRotationSpeed) = 0;
};

} // namespace game
