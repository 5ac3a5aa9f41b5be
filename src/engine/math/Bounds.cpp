/*
 * Measures and combines boxes held as center and half size, going through the lowest and highest
 * corners where boxes grow.
 */
#include "engine/math/Bounds.h"

namespace engine {

Bounds Bounds::Between(const Vector3& min, const Vector3& max) { return {(min + max) * 0.5f, (max - min) * 0.5f}; }

void Bounds::Encapsulate(const Vector3& point) { *this = Between(glm::min(Min(), point), glm::max(Max(), point)); }

void Bounds::Encapsulate(const Bounds& other) {
    *this = Between(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
}

bool Bounds::Contains(const Vector3& point) const {
    return glm::all(glm::lessThanEqual(glm::abs(point - center), extents));
}

bool Bounds::Intersects(const Bounds& other) const {
    // Boxes meet when their centers are no further apart on each axis than both half sizes
    // together.
    return glm::all(glm::lessThanEqual(glm::abs(other.center - center), extents + other.extents));
}

Vector3 Bounds::ClosestPoint(const Vector3& point) const { return glm::min(glm::max(point, Min()), Max()); }

float Bounds::SqrDistance(const Vector3& point) const {
    Vector3 gap = point - ClosestPoint(point);
    return glm::dot(gap, gap);
}

Bounds Bounds::Transformed(const Matrix4& matrix) const {
    Vector3 reach{};
    // Absolute values keep turned axes from cancelling out: after a turn by 45 degrees, half sizes
    // of 1 reach 0.707 + 0.707, about 1.414.
    for (int i = 0; i < 3; i++) reach += glm::abs(Vector3(matrix[i])) * extents[i];
    return {TransformPoint(matrix, center), reach};
}

} // namespace engine
