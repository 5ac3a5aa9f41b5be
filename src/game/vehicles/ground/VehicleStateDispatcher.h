#pragma once
#include "engine/core/Ref.h"
#include "game/vehicles/ground/EngineState.h"

namespace game {

class VehicleController;

/// Reads engine and rotation states from the changes of a vehicle's drive and turn, and announces each new one. A value
/// that is held, or that jumps across 0, leaves the state as it is.
class VehicleStateDispatcher {
public:
    static constexpr float DEFAULT_THRESHOLD = 0.01f; ///< a smaller change of the drive counts as steady

    void Init(VehicleController& vehicle);

    // From the value of the last such call.
    void RegisterMovement(float speed);
    void RegisterRotation(float speed);

    void RegisterMovement(float oldSpeed, float newSpeed, float step);
    void RegisterRotation(float oldSpeed, float newSpeed);

private:
    void SetEngineState(EngineState state);
    void SetRotationState(VehicleRotationState state);

    engine::Ref<VehicleController> vehicleController;
    float lastSpeed = 0;
    float lastRotationSpeed = 0;
    EngineState lastEngineState = EngineState::None;
    VehicleRotationState lastRotationState = VehicleRotationState::None;
};

} // namespace game
