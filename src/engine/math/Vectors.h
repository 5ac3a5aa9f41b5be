#pragma once
#include <algorithm>
#include <glm/glm.hpp>

#include "engine/math/SpringStep.h"

namespace engine {

// Metres; x right, y up, z forward, left-handed. `+ - *`, `glm::dot`, `glm::cross` and `glm::length` are used as they
// are; everything else comes from here, since glm's own functions leave edge cases undefined.

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;

inline constexpr Vector3 RIGHT{1, 0, 0};
inline constexpr Vector3 UP{0, 1, 0};
inline constexpr Vector3 FORWARD{0, 0, 1};

/// Zero for a vector that is too short to have a direction (0.00001).
template <int N>
glm::vec<N, float> Normalized(const glm::vec<N, float>& v) {
    float length = glm::length(v);
    return length < 0.00001f ? glm::vec<N, float>{} : v / length;
}

template <int N>
glm::vec<N, float> ClampLength(const glm::vec<N, float>& v, float longest) {
    float length = glm::length(v);
    return length > longest ? v * (longest / length) : v;
}

/// `t` is clamped to 0..1.
template <int N>
glm::vec<N, float> Lerp(const glm::vec<N, float>& from, const glm::vec<N, float>& to, float t) {
    return from + (to - from) * std::clamp(t, 0.0f, 1.0f);
}

/// Arrives exactly and never goes beyond; a negative step leads away.
template <int N>
glm::vec<N, float> MoveTowards(const glm::vec<N, float>& from, const glm::vec<N, float>& to, float step) {
    float distance = glm::distance(from, to);
    return distance == 0 || distance <= step ? to : from + (to - from) * (step / distance);
}

/// See the `SmoothDamp` of numbers.
template <int N>
glm::vec<N, float> SmoothDamp(const glm::vec<N, float>& from, const glm::vec<N, float>& to,
                              glm::vec<N, float>& velocity, float time, float dt) {
    return SpringStep(from, to, velocity, time, dt, [](const auto& a, const auto& b) { return glm::dot(a, b); });
}

/// Less than 0.00001 apart.
template <int N>
bool NearlyEqual(const glm::vec<N, float>& a, const glm::vec<N, float>& b) {
    return glm::dot(a - b, a - b) < 1e-10f;
}

/// Degrees from 0 to 180; 0 when one of them is zero.
float Angle(const Vector2& a, const Vector2& b);
float Angle(const Vector3& a, const Vector3& b);
/// The same with a sign: positive when a positive turn about `axis` leads from a to b.
float SignedAngle(const Vector3& a, const Vector3& b, const Vector3& axis);

/// The part of `v` along `direction`; zero when that is zero.
Vector3 Project(const Vector3& v, const Vector3& direction);
/// The part of `v` across `normal`; all of it when that is zero.
Vector3 ProjectOnPlane(const Vector3& v, const Vector3& normal);

/// Turns `v` towards the direction of `target`, never beyond; keeps its length.
Vector3 RotateTowards(const Vector3& v, const Vector3& target, float maxDegrees);

} // namespace engine
