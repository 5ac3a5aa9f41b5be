#pragma once

namespace engine {

/// One step of a critically damped spring, shared by the `SmoothDamp` of numbers and of vectors.
template <class V, class Dot>
V SpringStep(const V& from, const V& to, V& velocity, float time, float dt, Dot dot) {
    if (dt <= 0) return from;
    if (time < 0.0001f) {
        velocity = V{};
        return to;
    }
    float omega = 2 / time;
    float x = omega * dt;
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    V offset = from - to;
    V pull = (velocity + offset * omega) * dt;
    V result = to + (offset + pull) * decay;
    if (dot(to - from, result - to) > 0) {
        velocity = V{};
        return to;
    }
    velocity = (velocity - pull * omega) * decay;
    return result;
}

} // namespace engine
