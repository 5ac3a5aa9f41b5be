/*
 * Turns pairs of old and new speeds into engine and rotation states and sends an event when a
 * state changes. A caller may pass both speeds, or just the new one, and then the last one is
 * remembered here. `Init` must come first, because the events carry the player number of the
 * vehicle it stores.
 */
#include "game/vehicles/ground/VehicleStateDispatcher.h"

#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {
bool IsAtRest(float oldSpeed, float newSpeed) {
    return std::abs(oldSpeed) < 0.000001f && std::abs(newSpeed) < 0.000001f;
}
/// Away from 0 on the positive side; mirrored arguments ask for the negative one.
bool Gains(float oldSpeed, float newSpeed) { return oldSpeed >= 0 && newSpeed > oldSpeed; }
} // namespace

void VehicleStateDispatcher::Init(VehicleController& vehicle) {
    vehicleController = &vehicle;
    // No registered speed leads to `None`, so the first state found after this is sent even if it
    // equals the one before.
    lastEngineState = EngineState::None;
    lastRotationState = VehicleRotationState::None;
}

void VehicleStateDispatcher::RegisterMovement(float speed) {
    RegisterMovement(std::exchange(lastSpeed, speed), speed, DEFAULT_THRESHOLD);
}

void VehicleStateDispatcher::RegisterRotation(float speed) {
    RegisterRotation(std::exchange(lastRotationSpeed, speed), speed);
}

void VehicleStateDispatcher::RegisterMovement(float oldSpeed, float newSpeed, float step) {
    if (IsAtRest(oldSpeed, newSpeed)) return SetEngineState(EngineState::Idle);
    // Steady means that the gap closes within one step. From 0.99 to 1 with a step of 0.03 is
    // `Movement`, from 0.5 to 1 is `ForwardAcceleration`.
    const bool isSteady = std::abs(newSpeed - oldSpeed) < step;
    if (Gains(oldSpeed, newSpeed)) {
        SetEngineState(isSteady ? EngineState::Movement : EngineState::ForwardAcceleration);
    } else if (Gains(-oldSpeed, -newSpeed)) {
        SetEngineState(isSteady ? EngineState::ReverseMovement : EngineState::BackwardAcceleration);
    } else if (!isSteady && Gains(newSpeed, oldSpeed)) {
        // Here the speed falls towards 0 without crossing it, as from 0.8 to 0. A speed that
        // holds, such as 1 and 1, fits no branch, and the last state stays.
        SetEngineState(EngineState::ForwardBrake);
    } else if (!isSteady && Gains(-newSpeed, -oldSpeed)) {
        SetEngineState(EngineState::BackwardBrake);
    }
}

// There is no state for easing off: from 0.5 to 0 the last one stays, and `Idle` comes once both
// values are practically 0.
void VehicleStateDispatcher::RegisterRotation(float oldSpeed, float newSpeed) {
    if (IsAtRest(oldSpeed, newSpeed)) {
        SetRotationState(VehicleRotationState::Idle);
    } else if (Gains(oldSpeed, newSpeed)) {
        SetRotationState(VehicleRotationState::Right);
    } else if (Gains(-oldSpeed, -newSpeed)) {
        SetRotationState(VehicleRotationState::Left);
    }
}

void VehicleStateDispatcher::SetEngineState(EngineState state) {
    // Registering happens again and again while driving; storing and comparing in one go lets an
    // event out on a change alone.
    if (std::exchange(lastEngineState, state) == state) return;
    Dispatcher::Send(EventId::EngineStateChanged, EventInfo_II(vehicleController->PlayerId(), static_cast<int>(state)));
}

void VehicleStateDispatcher::SetRotationState(VehicleRotationState state) {
    if (std::exchange(lastRotationState, state) == state) return;
    Dispatcher::Send(EventId::VehicleRotationStateChanged,
                     EventInfo_II(vehicleController->PlayerId(), static_cast<int>(state)));
}

} // namespace game
