/*
 * Hands the helicopter's acceleration progress to the listed rotors each physics step; OnCreated
 * must have found the controller on the same object before, as Receive uses it directly.
 */
#include "game/vehicles/flight/parts/HelicopterAnimationController.h"

#include "game/vehicles/flight/HelicopterController.h"
#include "game/vehicles/flight/parts/Rotor.h"

namespace game {

using namespace engine;

void HelicopterAnimationController::OnCreated() { helicopterController = Object().Get<HelicopterController>(); }

void HelicopterAnimationController::Receive() { SpinRotors(helicopterController->AccelerationProgress()); }

void HelicopterAnimationController::SpinRotors(float value) {
    for (const Ref<Rotor>& rotor : rotors) rotor->Rotate(value);
}

} // namespace game
