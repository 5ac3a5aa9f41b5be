/*
 * Adds the components and settings of the scatter to the type registry of the engine in a single
 * call.
 */
#include "engine/content/Describe.h"
#include "game/world/scatter/GPUInstancing.h"
#include "game/world/scatter/GPUReplicator.h"
#include "game/world/scatter/Planting.h"
#include "game/world/scatter/Replicator.h"

namespace game {

void RegisterScatter(engine::Types& types) {
    types.Add<GPUInstancing, GPUReplicator, Planting, PointCloud, Replicator, SOInstancesBatches, SOInstancesParams>();
}

} // namespace game
