#pragma once
#include "engine/math/Rotations.h"

namespace engine {

using Matrix4 = glm::mat4;

/// Scales, then turns, then moves.
Matrix4 Matrix(const Vector3& position, const Quaternion& rotation, const Vector3& scale = Vector3(1));
/// Of a matrix that flattens an axis (a scale of 0), the inverse gives 0 along it.
Matrix4 Inverse(const Matrix4& matrix);

Vector3 TransformPoint(const Matrix4& matrix, const Vector3& point);
Vector3 TransformVector(const Matrix4& matrix, const Vector3& vector); ///< without the matrix's position

// For cameras: into view space (x right, y up, z forward from the eye), and from there into OpenGL's clip space.
Matrix4 ViewMatrix(const Vector3& position, const Quaternion& rotation);
Matrix4 Perspective(float verticalDegrees, float aspect, float near, float far);
Matrix4 Orthographic(float halfHeight, float aspect, float near, float far);

} // namespace engine
