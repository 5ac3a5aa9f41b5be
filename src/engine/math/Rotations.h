#pragma once
#include <glm/gtc/quaternion.hpp>

#include "engine/math/Vectors.h"

namespace engine {

// The zero quaternion means "no rotation": several fields start with it. Every function here takes it so, and so does
// `q * vector`. glm's own `q * r` does not: use `Product` where one of them may be zero.

using Quaternion = glm::quat; ///< its constructor takes w first

inline constexpr Quaternion NO_ROTATION{1, 0, 0, 0};

Quaternion Normalized(const Quaternion& q);
Quaternion Inverse(const Quaternion& q);
/// Turns by b, then by a.
Quaternion Product(const Quaternion& a, const Quaternion& b);

/// Degrees: rolls about z, then pitches about x, then yaws about y.
Quaternion FromEuler(const Vector3& degrees);
Quaternion FromEuler(float x, float y, float z);
/// Each in [0, 360). Straight up or down the roll reads 0 and the yaw carries the rest.
Vector3 ToEuler(const Quaternion& q);

struct AngleAndAxis {
    float angle; ///< degrees, 0 to 180
    Vector3 axis;
};
AngleAndAxis ToAngleAxis(const Quaternion& q); ///< no rotation gives the x axis
Quaternion AngleAxis(float degrees, const Vector3& axis);

/// Turns z to `forward` and y as near to `up` as that allows. A zero `forward` gives no rotation.
Quaternion LookRotation(const Vector3& forward, const Vector3& up = UP);
/// The shortest turn that leads from the direction of a to that of b.
Quaternion FromTo(const Vector3& a, const Vector3& b);

float Angle(const Quaternion& a, const Quaternion& b); ///< degrees, 0 to 180
bool NearlyEqual(const Quaternion& a, const Quaternion& b);

// The shorter way, with `t` clamped to 0..1.
Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t);
Quaternion Nlerp(const Quaternion& from, const Quaternion& to, float t); ///< cheaper, not quite even in speed
Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float maxDegrees);

} // namespace engine
