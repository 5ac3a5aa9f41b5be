/*
 * Merges many placed meshes into one, so that parts with the same material end up in one submesh.
 * Each `SmartMeshData` holds as many materials as its mesh has submeshes, which lets the merge
 * walk both by one index. It sorts the submeshes into groups by material, combines each group,
 * then combines the results.
 */
#include "game/world/billboards/SmartCombineUtilities.h"

#include "engine/core/Log.h"

namespace game {

using namespace engine;

SmartMeshData::SmartMeshData(Asset<Mesh> mesh, MaterialList materials, const Matrix4& transform)
    : mesh(std::move(mesh)), transform(transform), materials(std::move(materials)) {
    // The parameters have been moved from, so `this->` is needed to reach the fields.
    this->mesh->Build();
    if (this->materials.size() == this->mesh->submeshes.size()) return;
    Log::Warning("SmartMeshData has incorrect number of materials. Resizing to match submesh count");
    // Surplus materials are cut off and missing ones become empty slots.
    this->materials.resize(this->mesh->submeshes.size());
}

SmartMeshData::SmartMeshData(Asset<Mesh> mesh, MaterialList materials, const Vector3& position,
                             const Quaternion& rotation, const Vector3& scale)
    : SmartMeshData(std::move(mesh), std::move(materials), Matrix(position, rotation, scale)) {}

void SmartCombineUtilities::SmartSubmeshData::CombineSubmeshes() {
    if (!mesh) mesh = std::make_shared<Mesh>();
    mesh->Combine(combineInstances);
}

SmartMeshData::MaterialList SmartCombineUtilities::CombineMeshesSmart(Mesh& mesh,
                                                                      std::span<const SmartMeshData> meshData) {
    SmartMeshData::MaterialList materials;
    std::vector<SmartSubmeshData> groups;
    for (const SmartMeshData& data : meshData) {
        for (std::size_t submesh = 0; submesh < data.Materials().size(); ++submesh) {
            const Asset<Material>& material = data.Materials()[submesh];
            const std::size_t group = std::find(materials.begin(), materials.end(), material) - materials.begin();
            // Both lists grow together, so a material not found yields the index of the group
            // about to be added.
            if (group == groups.size()) {
                materials.push_back(material);
                groups.emplace_back();
            }
            groups[group].combineInstances.push_back({data.mesh.Get(), int(submesh), data.transform});
        }
    }
    std::vector<Mesh::Part> parts;
    for (SmartSubmeshData& group : groups) {
        group.CombineSubmeshes();
        // The parts point to meshes that `groups` owns, so it must outlive the last combine.
        parts.push_back({group.mesh.Get()});
    }
    mesh.Combine(parts, false);
    return materials;
}

} // namespace game
