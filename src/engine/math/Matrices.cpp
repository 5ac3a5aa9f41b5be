/*
 * Builds and inverts the matrices that place objects and cameras. Rotations pass through
 * Normalized, so a zero quaternion counts as no rotation, and a matrix with a determinant near 0
 * is inverted axis by axis instead of by glm.
 */
#include "engine/math/Matrices.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {
namespace {

/// For axes that stand across each other, some of them of no length.
Matrix4 InverseOfFlat(const Matrix4& matrix) {
    glm::mat3 rows(0);
    for (int i = 0; i < 3; i++) {
        Vector3 axis(matrix[i]);
        float square = glm::dot(axis, axis);
        // Axes across each other invert one by one: (2, 0, 0) becomes the row (0.5, 0, 0). A flat
        // one keeps its row of 0 instead of dividing by 0.
        if (square > 1e-20f) rows[i] = axis / square;
    }
    glm::mat3 turned = glm::transpose(rows);
    Matrix4 result(turned);
    result[3] = Vector4(-(turned * Vector3(matrix[3])), 1);
    return result;
}

} // namespace

Matrix4 Matrix(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    Matrix4 result = glm::mat4_cast(Normalized(rotation));
    // Scaling the columns after the turn acts like scaling the point before it.
    for (int i = 0; i < 3; i++) result[i] *= scale[i];
    result[3] = Vector4(position, 1);
    return result;
}

Matrix4 Inverse(const Matrix4& matrix) {
    return std::abs(glm::determinant(matrix)) < 1e-30f ? InverseOfFlat(matrix) : glm::inverse(matrix);
}

Vector3 TransformPoint(const Matrix4& matrix, const Vector3& point) { return Vector3(matrix * Vector4(point, 1)); }
Vector3 TransformVector(const Matrix4& matrix, const Vector3& vector) { return Vector3(matrix * Vector4(vector, 0)); }

Matrix4 ViewMatrix(const Vector3& position, const Quaternion& rotation) {
    Quaternion inverse = Inverse(rotation);
    // The inverse has to move first and turn afterwards; Matrix turns first, so the move is turned
    // as well.
    return Matrix(inverse * -position, inverse);
}

Matrix4 Perspective(float verticalDegrees, float aspect, float near, float far) {
    return glm::perspectiveLH_NO(glm::radians(verticalDegrees), aspect, near, far);
}

Matrix4 Orthographic(float halfHeight, float aspect, float near, float far) {
    float halfWidth = halfHeight * aspect;
    return glm::orthoLH_NO(-halfWidth, halfWidth, -halfHeight, halfHeight, near, far);
}

} // namespace engine
