/*
 * Keeps the material slots of a renderer and enters it in the list that Rendering walks while it
 * is enabled. isOwn runs beside materials by index, so a setter here has to update both.
 * SharedMaterials hands out the slots as they are, while Materials first replaces shared ones by
 * copies.
 */
#include "engine/render/Renderer.h"

#include "engine/render/Rendering.h"

namespace engine {

Bounds Renderer::WorldBounds() { return LocalBounds().Transformed(Object().ToWorld()); }

bool Renderer::IsVisible() const { return HomeApp().Use<Rendering>().HasSeen(*this); }

void Renderer::SetSharedMaterials(MaterialList list) {
    materials = std::move(list);
    isOwn.clear();
}

const Renderer::MaterialList& Renderer::Materials() {
    isOwn.resize(materials.size());
    for (std::size_t i = 0; i < materials.size(); ++i) {
        // Slots that are already own, empty or animated stay as they are, so a second call makes
        // no new copies.
        if (isOwn[i] || !materials[i] || materials[i]->isAnimated) continue;
        materials[i] = materials[i]->Copy();
        materials[i]->name += " (Instance)";
        isOwn[i] = true;
    }
    return materials;
}

void Renderer::SetMaterials(MaterialList list) {
    materials = std::move(list);
    isOwn.assign(materials.size(), true);
}

Asset<Material> Renderer::SharedMaterial() const { return materials.empty() ? nullptr : materials[0]; }

void Renderer::SetSharedMaterial(const Asset<engine::Material>& material) {
    if (materials.empty()) materials.emplace_back();
    materials[0] = material;
    if (!isOwn.empty()) isOwn[0] = false;
}

// Materials has to run first because it may replace slot 0 by a copy, which is then read.
Asset<Material> Renderer::Material() { return Materials().empty() ? nullptr : materials[0]; }

void Renderer::SetMaterial(const Asset<engine::Material>& material) {
    if (materials.empty()) materials.emplace_back();
    materials[0] = material;
    isOwn.resize(materials.size());
    isOwn[0] = true;
}

void Renderer::OnEnabled() {
    auto& scene = HomeApp().Use<Rendering>();
    scene.renderers.push_back(this);
    enabledAfterFrame = scene.drawnFrame;
}
void Renderer::OnDisabled() { std::erase(HomeApp().Use<Rendering>().renderers, this); }

} // namespace engine
