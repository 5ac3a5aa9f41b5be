/*
 * Measures, projects and turns vectors, with a plain result for those of no length: an angle or
 * projection of 0. Turning borrows its axis from the quaternions of Rotations.
 */
#include "engine/math/Vectors.h"

#include <cmath>

#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"

namespace engine {

float Angle(const Vector2& a, const Vector2& b) { return Angle(Vector3(a, 0), Vector3(b, 0)); }

float Angle(const Vector3& a, const Vector3& b) {
    // In double precision: the arc cosine loses small angles otherwise.
    glm::dvec3 from(a), to(b);
    double lengths = std::sqrt(glm::dot(from, from) * glm::dot(to, to));
    if (lengths == 0) return 0;
    return static_cast<float>(glm::degrees(std::acos(std::clamp(glm::dot(from, to) / lengths, -1.0, 1.0))));
}

float SignedAngle(const Vector3& a, const Vector3& b, const Vector3& axis) {
    // The cross product points along `axis` for a positive turn. Where it is 0, as for opposite
    // vectors, the angle stays positive.
    return Angle(a, b) * Sign(glm::dot(axis, glm::cross(a, b)));
}

Vector3 Project(const Vector3& v, const Vector3& direction) {
    float square = glm::dot(direction, direction);
    // Dividing by the square lets `direction` have another length than 1.
    return square == 0 ? Vector3{} : direction * (glm::dot(v, direction) / square);
}

Vector3 ProjectOnPlane(const Vector3& v, const Vector3& normal) { return v - Project(v, normal); }

Vector3 RotateTowards(const Vector3& v, const Vector3& target, float maxDegrees) {
    float angle = Angle(v, target);
    // A zero vector reads as an angle of 0 too and ends here.
    if (angle == 0) return v;
    if (angle <= maxDegrees) return Normalized(target) * glm::length(v);
    return AngleAxis(maxDegrees, ToAngleAxis(FromTo(v, target)).axis) * v;
}

} // namespace engine
