/*
 * Moves the torque by one limited step per call, so the speed of the response depends on how often
 * SetAcceleration is called.
 */
#include "game/vehicles/ground/parts/EngineController.h"

#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"

namespace game {

using namespace engine;

void EngineController::SetAcceleration(float value) {
    requiredTorque = value;
    // By default 0.0125 a step under demand, and 0.0125 / 8 = 0.0015625 without.
    torque = MoveTowards(torque, value,
                         IsAccelerating() ? accelerationRatio : Ratio(accelerationRatio, idleSpeedMultiplier));
}

bool EngineController::IsAccelerating() const { return std::abs(requiredTorque) >= 0.000001f; }
// While the torque still has the opposite sign to the demand, the quotient is negative and clamps
// to 0.
float EngineController::AccelerationProgress() const { return IsAccelerating() ? Clamp01(torque / requiredTorque) : 0; }

} // namespace game
