/*
 * Blends, steps and wraps single numbers. Clamp01 and Sign carry the edge cases for the others: a
 * t outside 0..1 stays at an end, and a difference of 0 counts as positive.
 */
#include "engine/math/Scalars.h"

#include <algorithm>
#include <cmath>

#include "engine/math/SpringStep.h"

namespace engine {

float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }

float Lerp(float from, float to, float t) { return from + (to - from) * Clamp01(t); }

float InverseLerp(float from, float to, float value) { return from == to ? 0 : Clamp01((value - from) / (to - from)); }

float SmoothStep(float from, float to, float t) {
    t = Clamp01(t);
    return Lerp(from, to, t * t * (3 - 2 * t));
}

float MoveTowards(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + Sign(to - from) * step;
}

float SmoothDamp(float from, float to, float& velocity, float time, float dt) {
    return SpringStep(from, to, velocity, time, dt, [](float a, float b) { return a * b; });
}

float Sign(float value) { return value < 0 ? -1 : 1; }
float SignOrZero(float value) { return value == 0 ? 0 : Sign(value); }

float Repeat(float value, float length) {
    if (!(length > 0)) return 0;
    float rest = std::fmod(value, length);
    // fmod keeps the sign of the value: -30 with a length of 360 becomes 330.
    if (rest < 0) rest += length;
    return rest < length ? rest + 0.0f : 0; // a tiny negative rest rounds up to the length itself
}

// With a length of 3, a value of 4 gives 3 - |4 - 3| = 2, on the way back.
float PingPong(float value, float length) { return length - std::abs(Repeat(value, 2 * length) - length); }

bool Approximately(float a, float b) {
    // The floor lets two zeros count as equal, as 0 < 0 would not.
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 1e-44f);
}

} // namespace engine
