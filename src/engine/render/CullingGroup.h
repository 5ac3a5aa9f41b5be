#pragma once
#include <vector>

#include "engine/render/Camera.h"

namespace engine {

/// Tells for each of many balls whether a camera sees it and how far away it is, without a scene object for any.
class CullingGroup {
public:
    struct Sphere {
        Vector3 center{};
        float radius = 0;
    };

    std::vector<Sphere> spheres;
    Ref<Camera> targetCamera;
    Ref<SceneObject> referencePoint;  ///< from which distances count; the camera when none
    std::vector<float> distanceBands; ///< where each ends, nearest first

    /// Whatever its distance. False without a camera.
    bool IsVisible(std::size_t sphere) const;
    /// Of its near side; the count of bands beyond the last one.
    int Band(std::size_t sphere) const;
};

} // namespace engine
