#pragma once
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace game {

/// The replicas of one prototype in one cell, in a random order.
struct InstancesBatch {
    engine::Asset<engine::Mesh> mesh;
    engine::Asset<engine::Material> material;
    int layer = 0;
    engine::Bounds bound;
    std::vector<engine::Matrix4> matrices;
    std::vector<engine::Vector4> colors; ///< red, green, blue and the x scale
};

/// All that `GPUInstancing` draws, and how. A `GPUReplicator` fills in the batches.
struct SOInstancesBatches {
    bool overrideMesh = false;
    engine::Asset<engine::Mesh> mesh;
    bool overrideMaterial = false;
    engine::Asset<engine::Material> material;
    bool overrideLayer = false;
    int layer = 0;
    float distanceMultiplier = 1;
    bool setColors = true;
    // Whatever the zoom.
    bool lockDistance = false;
    bool lockDensity = false;
    bool shadowCasting = true;
    bool recieveShadow = true;
    std::vector<InstancesBatch> batches;

    int BatchesCount() const { return int(batches.size()); }
    int ReplicasCount() const {
        int count = 0;
        for (const InstancesBatch& batch : batches) count += int(batch.matrices.size());
        return count;
    }

    BOOST_DESCRIBE_CLASS(SOInstancesBatches, (),
                         (overrideMesh, mesh, overrideMaterial, material, overrideLayer, layer, distanceMultiplier,
                          setColors, lockDistance, lockDensity, shadowCasting, recieveShadow),
                         (), ())
};

} // namespace game
