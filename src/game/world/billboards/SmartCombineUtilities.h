#pragma once
#include <span>

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace game {

/// A placed mesh with one material for each of its submeshes.
class SmartMeshData {
public:
    using MaterialList = engine::Renderer::MaterialList;

    SmartMeshData(engine::Asset<engine::Mesh> mesh, MaterialList materials,
                  const engine::Matrix4& transform = glm::mat4(1));
    SmartMeshData(engine::Asset<engine::Mesh> mesh, MaterialList materials, const engine::Vector3& position,
                  const engine::Quaternion& rotation = engine::NO_ROTATION, const engine::Vector3& scale = {1, 1, 1});

    const MaterialList& Materials() const { return materials; }

    engine::Asset<engine::Mesh> mesh;
    engine::Matrix4 transform;

private:
    MaterialList materials;
};

struct SmartCombineUtilities {
    /// All submeshes of one material.
    struct SmartSubmeshData {
        engine::Asset<engine::Mesh> mesh;
        std::vector<engine::Mesh::Part> combineInstances;

        void CombineSubmeshes();
    };

    /// Fills `mesh` with one submesh for each material, and gives those in their order. Empty slots count as one.
    static SmartMeshData::MaterialList CombineMeshesSmart(engine::Mesh& mesh, std::span<const SmartMeshData> meshData);
};

} // namespace game
