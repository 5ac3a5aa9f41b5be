#pragma once
#include "game/world/scatter/ReplicatorBase.h"
#include "game/world/scatter/SOInstancesBatches.h"

namespace game {

/// Packs the replicas of a cloud into batches, one for each cell and prototype, in place of scene objects.
class GPUReplicator : public ReplicatorBase {
public:
    static constexpr int LARGEST_BATCH = 1000;

    engine::Ref<PointCloud> cloud;
    engine::Asset<engine::Texture> colormap;
    engine::Vector2 sizeMapRange{1}; ///< scales at black and white of the cloud's density map
    int minPerBatch = 10;            ///< smaller batches are dropped
    float cellSize = 50;
    engine::Asset<SOInstancesBatches> instances;
    engine::Asset<engine::Material> material; ///< of the preview

    bool batchExceeded = false;
    int maxReplicas = 0; ///< in one batch
    std::vector<ReplicaInst> repArray;

    void UpdateReplicas();
    /// Shuffled, so that the first of a batch are a fair sample of it.
    void SourcesModified();
    void VisibilityByColor();
    void SizeBySizemap();
    void ColormapTransfer();
    void SetBuffer();
    void ConvertToBatches();
    void ClearReplicas() { replicas.clear(); }
    void ClearClouds();

    static glm::ivec3 GetCellIndex(const engine::Vector3& position, const engine::Bounds& box,
                                   const engine::Vector3& cell);
    static int Flatten3DIndex(int x, int y, int z, int sizeY, int sizeZ) { return z + sizeZ * (y + x * sizeY); }
    static int Flatten4DIndex(int x, int y, int z, int w, int sizeY, int sizeZ, int sizeW) {
        return w + sizeW * Flatten3DIndex(x, y, z, sizeY, sizeZ);
    }

    void OnEnabled() override { SetBuffer(); }
    void OnDisabled() override;
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(GPUReplicator, (ReplicatorBase),
                         (cloud, colormap, sizeMapRange, minPerBatch, cellSize, instances, material), (), ())

private:
    engine::Vector3 StartScale(const Replica& replica) const override { return replica.scale; }
    std::vector<InstancesBatch> SortIntoCells() const;
};

} // namespace game
