/*
 * Turns a point cloud into replicas, and these into the batches that GPUInstancing draws.
 * UpdateReplicas fills and adjusts the replicas step by step and ends with the preview buffer;
 * ConvertToBatches is a separate call that sorts the result into cells, so it has to come
 * afterwards. All steps work on the shared list of replicas, and hidden ones stay in it but reach
 * neither the preview nor the batches.
 */
#include "game/world/scatter/GPUReplicator.h"

#include "engine/core/Log.h"
#include "game/core/collections/ListExtensionMethods.h"

namespace game {

using namespace engine;

namespace {

void AddToBatch(InstancesBatch& batch, const Replica& replica, const SceneObject& original) {
    // The first replica sets mesh, material and layer for the whole batch; the batch index
    // includes the prototype number, so replicas of different prototypes do not meet here.
    if (batch.matrices.empty()) {
        if (const auto* shown = original.GetBelow<MeshRenderer>()) batch.mesh = shown->mesh;
        if (const auto* renderer = original.GetBelow<Renderer>()) batch.material = renderer->SharedMaterial();
        batch.layer = original.Layer();
    }
    // The fourth number carries the replica's scale along x, next to its colour.
    batch.colors.emplace_back(Vector3(replica.color), replica.scale.x);
    batch.matrices.push_back(replica.Placement());
}

} // namespace

// The order matters: visibility is judged by the replica's first colour, before ColormapTransfer
// replaces it.
void GPUReplicator::UpdateReplicas() {
    if (!cloud) return;
    SourcesModified();
    VisibilityByColor();
    SizeBySizemap();
    ColormapTransfer();
    HiddenCount();
    DefinePrototypes();
    Randomize();
    SetBuffer();
    needUpdate = false;
}

void GPUReplicator::SourcesModified() {
    replicas.clear();
    if (cloud) PointToReplicas(*cloud);
    ListExtensionMethods::Shuffle(replicas);
}

void GPUReplicator::VisibilityByColor() {
    for (Replica& replica : replicas) {
        // This can only switch a replica on, not hide one that is already visible. Without
        // blending by vertex colour, all become visible.
        replica.visibility |= !vertColorBlending || ColorToMask(replica.color, vertColor, vertColorRange);
    }
}

void GPUReplicator::SizeBySizemap() {
    if (!cloud || !cloud->densityMap) return;
    for (Replica& replica : replicas) {
        // The weights add up to 1, so white gives 1 and black 0.
        const float grey =
            glm::dot(Vector3(ToolsHelper::TexelAt(*cloud->densityMap, replica.uv)), Vector3(0.299f, 0.587f, 0.114f));
        replica.scale = Vector3(ToolsHelper::Remap01(grey, sizeMapRange.x, sizeMapRange.y));
    }
}

void GPUReplicator::ColormapTransfer() {
    if (!colormap) return;
    for (Replica& replica : replicas) replica.color = ToolsHelper::TexelAt(*colormap, replica.uv);
}

void GPUReplicator::SetBuffer() {
    repArray.clear();
    for (const Replica& replica : replicas) {
        if (replica.visibility) repArray.push_back({replica.position, replica.normal});
    }
    BindPointBuffer(material, repArray);
}

void GPUReplicator::ConvertToBatches() {
    if (!instances) return;
    instances->batches = SortIntoCells();
    std::erase_if(instances->batches,
                  [&](const InstancesBatch& batch) { return int(batch.matrices.size()) < minPerBatch; });
    maxReplicas = 0;
    for (InstancesBatch& batch : instances->batches) {
        // The box shrinks from the whole area to the batch's own positions. They are placement
        // points without the size of the mesh, and the box is then widened by 5 percent. An empty
        // batch, kept only if minPerBatch is 0 or less, has no first matrix to start from.
        if (!batch.matrices.empty()) batch.bound = {Vector3(batch.matrices[0][3])};
        for (const Matrix4& matrix : batch.matrices) batch.bound.Encapsulate(Vector3(matrix[3]));
        batch.bound.extents *= 1.05f;
        maxReplicas = std::max(maxReplicas, int(batch.matrices.size()));
    }
    // Only a flag is raised; a batch that is too large is not split.
    batchExceeded = maxReplicas > LARGEST_BATCH;
}

std::vector<InstancesBatch> GPUReplicator::SortIntoCells() const {
    if (replicas.empty()) return {};
    Bounds box{replicas[0].PositionPost()};
    for (const Replica& replica : replicas) box.Encapsulate(replica.PositionPost());
    // Widening keeps points on the upper faces inside the last cell. A side of 200 becomes 202,
    // which at a cell size of 50 makes 4 cells of 50.5; the farthest point lies 201 from the edge
    // and falls in cell 3. Unwidened, 200 / 50 would give 4, one too many.
    box.extents *= 1.01f;
    glm::ivec3 cells;
    // At least one cell along each axis, so a flat cloud still gets batches.
    for (int axis = 0; axis < 3; ++axis) cells[axis] = std::max(Nearest(Ratio(box.Size()[axis], cellSize)), 1);

    std::vector<InstancesBatch> batches(prototypes.size() * cells.x * cells.y * cells.z);
    for (InstancesBatch& batch : batches) batch.bound = box;
    int errors = 0;
    for (const Replica& replica : replicas) {
        if (!replica.visibility) continue;
        const glm::ivec3 cell = GetCellIndex(replica.PositionPost(), box, box.Size() / Vector3(cells));
        // With 4, 1 and 4 cells and 2 prototypes, cell (1, 0, 2) and prototype 1 give 2 + 4 * 1 =
        // 6, then 1 + 2 * 6 = 13 of 32.
        const int index =
            Flatten4DIndex(cell.x, cell.y, cell.z, replica.numPrototype, cells.y, cells.z, int(prototypes.size()));
        const SceneObject* original = TemplateOf(replica);
        if (original && index >= 0 && index < int(batches.size())) {
            AddToBatch(batches[index], replica, *original);
        } else {
            // A replica without a template or with an index out of range is left out and counted,
            // for one message at the end.
            ++errors;
        }
    }
    if (errors > 0) Log::Error("{} errors in batching", errors);
    return batches;
}

glm::ivec3 GPUReplicator::GetCellIndex(const Vector3& position, const Bounds& box, const Vector3& cell) {
    const auto along = [&](int axis) { return Floor(Ratio(position[axis] - box.Min()[axis], cell[axis])); };
    return {along(0), along(1), along(2)};
}

void GPUReplicator::ClearClouds() {
    if (cloud) cloud->ClearPoints();
}

void GPUReplicator::OnDisabled() {
    // Only the preview is emptied; the replicas stay, and OnEnabled rebuilds the buffer from them.
    repArray.clear();
    BindPointBuffer(material, repArray);
}

void GPUReplicator::DrawGizmos(Gizmos& gizmos, bool isSelected) {
    if (IsDrawn(showGizmos, isSelected)) DrawPoints(gizmos, repArray);
}

} // namespace game
