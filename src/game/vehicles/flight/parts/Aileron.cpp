/*
 * Turns a stick value into a tilt from the rest rotation taken in OnStarted, so repeated calls
 * never add up; at 0.5 the arcsine gives 30 degrees, which the ratio reduces to about 11.7.
 */
#include "game/vehicles/flight/parts/Aileron.h"

#include "engine/math/Angles.h"
#include "engine/math/Vectors.h"

namespace game {

using namespace engine;

void Aileron::Turn(Steering stick, float value) {
    constexpr float STEERING_RATIO = 35.f / 90;
    constexpr float SMALLEST_CHANGE = 0.01f;
    if (stick != steering) return;
    if (reverseTurning) value = -value;
    if (std::abs(value - storedTurningValue) < SMALLEST_CHANGE) return;

    storedTurningValue = value;
    const float angle = std::asin(std::clamp(value, -1.f, 1.f)) * DEGREES_PER_RADIAN * STEERING_RATIO;
    Object().SetLocalRotation(defaultLocalRotation * AngleAxis(angle, turnOverY ? UP : RIGHT));
}

} // namespace game
