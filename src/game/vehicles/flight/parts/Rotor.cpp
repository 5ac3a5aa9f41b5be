/*
 * Turns the rotor about one of its object's own axes, at a fixed idle rate or at one that follows
 * a given value; both ways end in Spin.
 */
#include "game/vehicles/flight/parts/Rotor.h"

#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/math/Vectors.h"

namespace game {

using namespace engine;

void Rotor::OnFrame() {
    if (idleSpinning) Rotate();
}

void Rotor::Rotate() { Spin(MIN_SPIN_SPEED * IDLE_SPIN_RATIO); }

// A value of 0.5 gives 792 degrees a second, before spinRatio.
void Rotor::Rotate(float value) { Spin(Lerp(MIN_SPIN_SPEED, MAX_SPIN_SPEED, value)); }

void Rotor::Spin(float degreesPerSecond) {
    const float angle = degreesPerSecond * spinRatio * Time::StepDelta();
    Object().RotateAround(Object().Position(), GetAxisVector(turnOver), inverseSpinning ? -angle : angle);
}

Vector3 Rotor::GetAxisVector(TurnAxis axis) const {
    if (axis == TurnAxis::Y) return Object().Up();
    return axis == TurnAxis::Z ? Object().Forward() : Object().Right();
}

} // namespace game
