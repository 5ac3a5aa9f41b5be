/*
 * Makes, combines and measures rotations. Quaternions pass through Normalized before glm
 * multiplies, blends or converts them: it makes the zero quaternion no rotation and gives the unit
 * length that glm's formulas expect. FromEuler and FromTo build on Turn, and the angle between two
 * rotations is read off the product that leads from one to the other.
 */
#include "engine/math/Rotations.h"

#include <cmath>

#include "engine/math/Scalars.h"

namespace engine {
namespace {

float Degrees(double radians) { return static_cast<float>(glm::degrees(radians)); }

/// In double precision, so that quarter and half turns come out clean.
Quaternion Turn(double radians, const Vector3& unitAxis) {
    float sine = static_cast<float>(std::sin(radians / 2));
    return {static_cast<float>(std::cos(radians / 2)), unitAxis * sine};
}

} // namespace

Quaternion Normalized(const Quaternion& q) {
    const float square = glm::dot(q, q);
    if (square == 1) return q; // most are, and the root is dear
    return square == 0 ? NO_ROTATION : q / std::sqrt(square);
}

Quaternion Inverse(const Quaternion& q) { return glm::conjugate(Normalized(q)); }

Quaternion Product(const Quaternion& a, const Quaternion& b) { return Normalized(a) * Normalized(b); }

Quaternion FromEuler(const Vector3& degrees) {
    return AngleAxis(degrees.y, UP) * AngleAxis(degrees.x, RIGHT) * AngleAxis(degrees.z, FORWARD);
}
Quaternion FromEuler(float x, float y, float z) { return FromEuler(Vector3(x, y, z)); }

Vector3 ToEuler(const Quaternion& rotation) {
    glm::dquat q(Normalized(rotation));
    glm::dmat3 m = glm::mat3_cast(glm::normalize(q)); // m[column][row]
    // Column 2 is where z points, so this is the length of its level part: 0 when it looks
    // straight up or down.
    double cosPitch = std::hypot(m[2][0], m[2][2]);
    double pitch = std::atan2(-m[2][1], cosPitch);
    double yaw, roll = 0;
    if (cosPitch > 1e-4) {
        yaw = std::atan2(m[2][0], m[2][2]);
        roll = std::atan2(m[0][1], m[1][1]);
    } else { // yaw and roll turn about the same line
        yaw = std::atan2(-m[0][2], m[0][0]);
    }
    // atan2 gives -180 to 180; Repeat makes 270 of -90.
    return {Repeat(Degrees(pitch), 360), Repeat(Degrees(yaw), 360), Repeat(Degrees(roll), 360)};
}

AngleAndAxis ToAngleAxis(const Quaternion& q) {
    Vector3 axis(q.x, q.y, q.z);
    float length = glm::length(axis);
    if (length == 0) return {0, RIGHT};
    // q and -q are the same turn, and the sign of w picks the shorter reading: w = -0.5 in a unit
    // quaternion gives 120 degrees about the reversed axis, not 240. atan2 needs only the ratio,
    // so q may have another length.
    return {Degrees(2 * std::atan2(length, std::abs(q.w))), axis * (Sign(q.w) / length)};
}

Quaternion AngleAxis(float degrees, const Vector3& axis) {
    Vector3 direction = Normalized(axis);
    return direction == Vector3{} ? NO_ROTATION : Turn(glm::radians(double{degrees}), direction);
}

Quaternion LookRotation(const Vector3& forward, const Vector3& up) {
    Vector3 z = Normalized(forward);
    if (z == Vector3{}) return NO_ROTATION;
    Vector3 x = Normalized(glm::cross(Normalized(up), z));
    // Here `up` is zero or lies along `forward`, so it fixes no x axis.
    if (x == Vector3{}) return FromTo(FORWARD, forward);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quaternion FromTo(const Vector3& a, const Vector3& b) {
    Vector3 from = Normalized(a), to = Normalized(b);
    if (from == Vector3{} || to == Vector3{}) return NO_ROTATION;
    Vector3 axis = glm::cross(from, to);
    float sine = glm::length(axis), cosine = glm::dot(from, to);
    if (cosine < 0 && sine < 1e-5f) { // opposite: any axis across them serves
        // A direction along x has no cross product with RIGHT, so UP takes over below.
        axis = glm::cross(from, RIGHT);
        return AngleAxis(180, glm::length(axis) > 0.1f ? axis : glm::cross(from, UP));
    }
    return sine == 0 ? NO_ROTATION : Turn(std::atan2(sine, cosine), axis / sine);
}

float Angle(const Quaternion& a, const Quaternion& b) { return ToAngleAxis(Product(Inverse(a), b)).angle; }

bool NearlyEqual(const Quaternion& a, const Quaternion& b) {
    // The dot product is the cosine of half the angle between the two, so the limit is about 0.16
    // degrees.
    return std::abs(glm::dot(Normalized(a), Normalized(b))) > 1 - 1e-6f;
}

Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t) {
    return Normalized(glm::slerp(Normalized(from), Normalized(to), Clamp01(t)));
}

Quaternion Nlerp(const Quaternion& from, const Quaternion& to, float t) {
    Quaternion a = Normalized(from), b = Normalized(to);
    t = Clamp01(t);
    // Flipping b when the dot product is negative takes the shorter way; Sign gives 1 for 0, so b
    // does not drop out.
    return Normalized(a * (1 - t) + b * (t * Sign(glm::dot(a, b))));
}

Quaternion RotateTowards(const Quaternion& from, const Quaternion& to, float maxDegrees) {
    float angle = Angle(from, to);
    // With 30 of 90 degrees t is 1/3. A negative maxDegrees clamps to a t of 0 and stays at
    // `from`.
    return angle <= maxDegrees ? Normalized(to) : Slerp(from, to, maxDegrees / angle);
}

} // namespace engine
