/*
 * Gives plants meshes whose vertex colours carry bending data. Enabling looks up the object's mesh
 * in the shared list, adds a prepared copy if there is none, and counts the object as a user;
 * disabling undoes this. `AdjustMesh` stands apart: it changes the mesh itself and leaves the list
 * alone.
 */
#include "game/world/billboards/Foliage.h"

#include "engine/core/SceneObject.h"

namespace game {

using namespace engine;

std::shared_ptr<Mesh> Foliage::ModifiedMesh(Mesh& mesh) {
    mesh.Build();
    auto copy = std::make_shared<Mesh>(mesh);
    copy->name = mesh.name + "_Modified";
    copy->colors.resize(mesh.vertices.size(), Colors::WHITE);
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        copy->colors[i].g = i < mesh.uvs[2].size() ? mesh.uvs[2][i].x : 0;
        copy->colors[i].b = mesh.vertices[i].y;
    }
    // The third uv now lives in green, so only the first is kept.
    copy->uvs = {mesh.uvs[0]};
    return copy;
}

Mesh& Foliage::CalculateBendFactor(Mesh& mesh) {
    mesh.Build();
    mesh.colors.resize(mesh.vertices.size(), Colors::WHITE);
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        const Vector3& vertex = mesh.vertices[i];
        // A height of 2 gives 2 * 0.2 = 0.4; below the origin the result is 0.
        mesh.colors[i].b = vertex.y * std::max(0.1f * vertex.y, 0.0f);
        mesh.colors[i].a = glm::length(vertex);
    }
    mesh.Apply();
    return mesh;
}

void Foliage::AdjustMesh() {
    const auto* renderer = Object().Get<MeshRenderer>();
    if (renderer && renderer->mesh) CalculateBendFactor(*renderer->mesh);
}

void Foliage::OnEnabled() {
    auto* renderer = Object().Get<MeshRenderer>();
    if (!renderer || !renderer->mesh) return;
    std::vector<Stored>& all = *storedMeshes;
    // The copy of a living plant has the prepared mesh already.
    auto stored = std::ranges::find_if(
        all, [&](const Stored& one) { return one.source == renderer->mesh || one.copy == renderer->mesh; });
    if (stored == all.end()) stored = all.insert(all.end(), {renderer->mesh, ModifiedMesh(*renderer->mesh), 0});
    ++stored->users;
    renderer->mesh = used = stored->copy;
}

void Foliage::OnDisabled() {
    std::vector<Stored>& all = *storedMeshes;
    // Clearing `used` makes a second call, or one for an object that never got a copy, match no
    // entry.
    const auto stored = std::ranges::find(all, std::exchange(used, nullptr), &Stored::copy);
    if (stored == all.end()) return;
    auto* renderer = Object().Get<MeshRenderer>();
    // A mesh set by others in the meantime stays.
    if (renderer && renderer->mesh == stored->copy) renderer->mesh = stored->source;
    if (--stored->users == 0) all.erase(stored);
}

} // namespace game
