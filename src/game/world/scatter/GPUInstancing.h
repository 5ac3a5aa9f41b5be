#pragma once
#include <optional>

#include "engine/render/CullingGroup.h"
#include "engine/render/Gizmos.h"
#include "game/world/scatter/SOInstancesBatches.h"

namespace game {

/// How far and how densely scattered things are drawn. A zoomed view sees farther and fewer of them.
struct SOInstancesParams {
    int countInstances = 1000;        ///< at most, of one batch
    engine::Vector2 fovRange{10, 60}; ///< degrees: zoomed and normal
    float distance = 100;
    float distanceZoom = 300;
    float distanceFade = 100; ///< metres before the distance in which batches thin out to a tenth
    float density = 1;
    float densityZoom = 0.25f;

    BOOST_DESCRIBE_CLASS(SOInstancesParams, (),
                         (countInstances, fovRange, distance, distanceZoom, distanceFade, density, densityZoom), (), ())
};

/// Draws the batches that the camera sees, in each frame. Changes to them count from the next `Init`.
class GPUInstancing : public engine::Component, public engine::HasGizmos {
public:
    engine::Asset<SOInstancesParams> instParams;
    engine::Asset<SOInstancesBatches> instances;
    float density = 1;
    bool showCells = true;

    float distance = 100; ///< of this frame

    void Init();
    void Clear();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(GPUInstancing, (engine::Component), (instParams, instances, density, showCells), (), ())

private:
    void SetCulling();
    void CameraUpdate(engine::Camera& camera);
    /// Between the two by the camera's field of view.
    float ByZoom(float normal, float zoomed) const;
    void TellDistances(const engine::Asset<engine::Material>& material) const;
    void DrawInstances(std::size_t number);

    std::optional<engine::CullingGroup> culling; ///< a sphere for each batch
    std::vector<engine::Material::Table<std::vector<engine::Vector4>>> matProps;
    engine::Ref<engine::Camera> currentCamera;
};

} // namespace game
