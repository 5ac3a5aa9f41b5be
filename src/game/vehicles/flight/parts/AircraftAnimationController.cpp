/*
 * Passes the aeroplane's speed to the propellers below its object each physics step; for the main
 * aeroplane it also eases both stick values, hands them to the ailerons and shakes the body.
 * OnStarted has to run first, since it gathers the parts and the body position that the shaking
 * starts from.
 */
#include "game/vehicles/flight/parts/AircraftAnimationController.h"

#include "engine/math/Scalars.h"
#include "engine/random/Random.h"
#include "game/vehicles/flight/AircraftController.h"
#include "game/vehicles/flight/parts/Propeller.h"

namespace game {

using namespace engine;

namespace {

constexpr float SHAKING_RATIO = 0.000125f;          ///< metres for each metre a second
constexpr float STEERING_SMOOTHNESS_RATIO = 0.125f; ///< share of the way to the stick in one physics step

} // namespace

void AircraftAnimationController::OnStarted() {
    aircraftController = Object().Get<AircraftController>();
    for (Aileron* aileron : Object().GetAllBelow<Aileron>()) ailerons.emplace_back(aileron);
    for (Propeller* propeller : Object().GetAllBelow<Propeller>()) propellers.emplace_back(propeller);
    if (aircraftController && aircraftController->Body()) {
        initialBodyLocalPosition = aircraftController->Body()->LocalPosition();
    }
}

void AircraftAnimationController::Receive() {
    if (!aircraftController) return;
    const AircraftController& aircraft = *aircraftController;
    // Puts the body back at its rest position, or it would stay at the last random offset.
    // Propellers and flaps keep their pose.
    if (!aircraft.IsAvailable()) return RestoreValues();

    SpinPropeller(aircraft.IsMain() ? aircraft.TargetSpeed() : aircraft.CurrentSpeed());
    if (!aircraft.IsMain()) return;

    // Covers an eighth of what remains: from 0 towards 1 it gives 0.125, then about 0.234.
    currentVerticalTurnValue = Lerp(currentVerticalTurnValue, aircraft.YAxisControl(), STEERING_SMOOTHNESS_RATIO);
    currentHorizontalTurnValue = Lerp(currentHorizontalTurnValue, aircraft.XAxisControl(), STEERING_SMOOTHNESS_RATIO);
    TurnAilerons(Aileron::Steering::Horizontal, currentHorizontalTurnValue);
    TurnAilerons(Aileron::Steering::Vertical, currentVerticalTurnValue);
    // Measured from the stored position and not the current one, so the shaking can't wander off.
    // At a speed of 80 the offset is 0.01 metres.
    PlaceBody(Random::UnitVector() * aircraft.CurrentSpeed() * SHAKING_RATIO);
}

void AircraftAnimationController::SpinPropeller(float value) {
    for (const Ref<Propeller>& propeller : propellers) propeller->Rotate(value);
}

void AircraftAnimationController::TurnAilerons(Aileron::Steering steering, float value) {
    for (const Ref<Aileron>& aileron : ailerons) aileron->Turn(steering, value);
}

void AircraftAnimationController::RestoreValues() { PlaceBody({}); }

void AircraftAnimationController::PlaceBody(const Vector3& offset) {
    SceneObject* body = aircraftController ? aircraftController->Body() : nullptr;
    if (body) body->SetLocalPosition(initialBodyLocalPosition + offset);
}

} // namespace game
