#pragma once
#include "engine/scenery/Terrain.h"
#include "game/world/scatter/GPUInstancing.h"

namespace game {

/// Runs the scatter stages of its object over the terrain of its map while that loads, where there is a display: the
/// `PointCloud`, then the `Replicator`, or the `GPUReplicator` for the `GPUInstancing`. So plants follow every change
/// to a level, and nobody downloads their places.
class Planting : public engine::Component {
public:
    engine::Terrain::Habitat habitat;

    /// Leaves the shared random stream as it was.
    void Plant(const engine::Terrain& terrain);

    void OnStarted() override;
    /// Lower qualities draw fewer.
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Planting, (engine::Component), (habitat), (), ())

private:
    engine::Ref<GPUInstancing> drawing;
};

} // namespace game
