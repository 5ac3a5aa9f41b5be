#pragma once

namespace game {

/// As `EngineStateChanged` tells it.
enum class EngineState : int {
    None,
    Idle,
    ForwardAcceleration,
    BackwardAcceleration,
    Movement,
    ReverseMovement,
    ForwardBrake,
    BackwardBrake,
};

/// As `VehicleRotationStateChanged` tells it.
enum class VehicleRotationState : int { None, Idle, Left, Right };

} // namespace game
