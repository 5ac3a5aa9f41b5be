/*
 * Answers on demand whether a ball touches the camera's frustum and which distance band it falls
 * in; nothing is cached.
 */
#include "engine/render/CullingGroup.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Frustum.h"

namespace engine {

bool CullingGroup::IsVisible(std::size_t sphere) const {
    if (!targetCamera || sphere >= spheres.size()) return false;
    const Frustum frustum(targetCamera->Projection() * targetCamera->ToView());
    return frustum.Touches(spheres[sphere].center, spheres[sphere].radius);
}

int CullingGroup::Band(std::size_t sphere) const {
    if (sphere >= spheres.size() || (!referencePoint && !targetCamera)) return int(distanceBands.size());
    const Vector3 from = (referencePoint ? *referencePoint : targetCamera->Object()).Position();
    const float distance = glm::distance(from, spheres[sphere].center) - spheres[sphere].radius;
    // The binary search needs ascending bands. With ends 10 and 20, distance 10 gives 0, 10.5
    // gives 1 and 25 gives 2.
    return int(std::ranges::lower_bound(distanceBands, distance) - distanceBands.begin());
}

} // namespace engine
