/*
 * Cuts six planes out of a clip matrix and tests boxes and spheres against them; a shape is
 * refused as soon as it lies wholly outside one plane.
 */
#include "engine/render/Frustum.h"

namespace engine {

Frustum::Frustum(const Matrix4& toClip) {
    const Matrix4 rows = glm::transpose(toClip);
    // Inside is where -w <= x, y, z <= w.
    for (int axis = 0; axis < 3; ++axis) {
        // Each plane holds its normal in xyz and its offset in w, and gives 0 or more on the inner
        // side. The normals are not of unit length.
        planes[axis * 2] = rows[3] + rows[axis];
        planes[axis * 2 + 1] = rows[3] - rows[axis];
    }
}

bool Frustum::Touches(const Bounds& box) const { return TouchesSwept(box, Vector3(0)); }

bool Frustum::TouchesSwept(const Bounds& box, const Vector3& move) const {
    return std::all_of(planes.begin(), planes.end(), [&](const Vector4& plane) {
        const Vector3 normal(plane);
        // How far the box extends along the normal. A move towards the inner side adds to it; one
        // away adds nothing, because the start of the way counts too.
        const float reach = glm::dot(glm::abs(normal), box.extents) + std::max(glm::dot(normal, move), 0.0f);
        return glm::dot(normal, box.center) + reach + plane.w >= 0;
    });
}

bool Frustum::Touches(const Vector3& center, float radius) const {
    return std::all_of(planes.begin(), planes.end(), [&](const Vector4& plane) {
        const Vector3 normal(plane);
        // The radius is scaled by the length of the normal, as the other two terms are.
        return glm::dot(normal, center) + radius * glm::length(normal) + plane.w >= 0;
    });
}

} // namespace engine
