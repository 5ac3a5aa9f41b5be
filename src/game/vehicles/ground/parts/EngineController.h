#pragma once
#include "engine/core/Component.h"

namespace game {

/// A car's engine: a torque, counted in the metres a second that it is good for, creeps towards the demand.
class EngineController : public engine::Component {
public:
    float accelerationRatio = 0.0125f; ///< change of the torque in a physics step
    float idleSpeedMultiplier = 8;     ///< divides that while nothing is demanded

    /// Takes the demand and moves the torque by one step.
    void SetAcceleration(float value);
    void Stop() { requiredTorque = torque = 0; }

    float RequiredTorque() const { return requiredTorque; }
    float Torque() const { return torque; }
    bool IsAccelerating() const;
    bool IsChangingDirection() const { return IsAccelerating() && (requiredTorque > 0) != (torque > 0); }
    float AccelerationProgress() const; ///< 0 to 1

    BOOST_DESCRIBE_CLASS(EngineController, (engine::Component), (accelerationRatio, idleSpeedMultiplier), (), ())

private:
    float requiredTorque = 0;
    float torque = 0;
};

} // namespace game
