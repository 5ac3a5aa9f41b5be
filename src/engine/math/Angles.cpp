/*
 * Compares and blends angles by way of DeltaAngle, the signed shorter turn.
 */
#include "engine/math/Angles.h"

#include <cmath>

#include "engine/math/Scalars.h"

namespace engine {

float DeltaAngle(float from, float to) {
    // From 350 to 10 the difference of -340 wraps to 20; from 10 to 350 it is 340, which becomes
    // -20.
    float delta = Repeat(to - from, 360);
    return delta > 180 ? delta - 360 : delta;
}

float LerpAngle(float from, float to, float t) { return from + DeltaAngle(from, to) * Clamp01(t); }

float MoveTowardsAngle(float from, float to, float step) {
    float delta = DeltaAngle(from, to);
    return std::abs(delta) <= step ? to : from + Sign(delta) * step;
}

} // namespace engine
