/*
 * Turns a mesh and its materials into entries of the draw list. Both renderers go through
 * `AddMesh` and differ in the matrix: the object's own, or that of the root bone, which also
 * places the world bounds.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/core/SceneObject.h"
#include "engine/render/DrawList.h"
#include "engine/render/ShaderPasses.h"

namespace engine {
namespace {

void AddMesh(DrawList& list, const Asset<Mesh>& mesh, const Renderer::MaterialList& materials, const Matrix4& matrix) {
    if (!mesh) return;
    // At least one, so that a mesh without submeshes is still handed over, as submesh 0.
    const int count = std::max(1, int(mesh->submeshes.size()));
    for (int i = 0; i < std::max(count, int(materials.size())); ++i) {
        const Asset<Material> material = i < int(materials.size()) ? materials[i] : nullptr;
        if (material && !ShaderPasses::IsEnabled(*material, ShaderPasses::ALWAYS)) continue;
        // With 2 submeshes and 3 materials, the third is drawn over submesh 1. An empty slot still
        // draws its submesh, without a material; an empty slot beyond the submeshes adds nothing.
        if (i < count || material) list.meshes.push_back({mesh, std::min(i, count - 1), material, matrix});
    }
}

} // namespace

void MeshRenderer::Draw(DrawList& list) { AddMesh(list, mesh, SharedMaterials(), Object().ToWorld()); }

const Matrix4& SkinnedMeshRenderer::PlaceOfMesh() const { return rootBone ? rootBone->ToWorld() : Object().ToWorld(); }
Bounds SkinnedMeshRenderer::WorldBounds() { return LocalBounds().Transformed(PlaceOfMesh()); }
void SkinnedMeshRenderer::Draw(DrawList& list) { AddMesh(list, mesh, SharedMaterials(), PlaceOfMesh()); }

} // namespace engine
