/*
 * Gives the renderers below its object their own copies of the materials they share, and hands out
 * the list of these copies. The copies are made at the first request, so the renderers keep the
 * shared materials until then.
 */
#include "game/world/quality/MaterialsContainer.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Tags.h"
#include "engine/render/Renderer.h"

namespace game {

using namespace engine;

const MaterialsContainer::List& MaterialsContainer::Materials() {
    // An empty list counts as not yet filled, so an object without materials is searched again at
    // each call.
    if (processMaterials.empty()) Init();
    return processMaterials;
}

MaterialsContainer::List MaterialsContainer::GetMaterials(const Asset<Shader>& shader) {
    // This is a copy of the list, so the filter leaves the container's own untouched.
    List found = Materials();
    std::erase_if(found, [&](const Asset<Material>& material) { return material->shader != shader; });
    return found;
}

void MaterialsContainer::Init() {
    List sharedMaterials;
    std::map<const Material*, std::vector<Renderer*>> renderersBySharedMaterials;
    for (Renderer* renderer : Object().GetAllBelow<Renderer>(true)) {
        if (renderer->Object().tag == Tags::IGNORE_MATERIAL) continue;
        for (const Asset<Material>& material : renderer->SharedMaterials()) {
            if (!material) continue;
            std::vector<Renderer*>& users = renderersBySharedMaterials[material.Get()];
            // The list keeps the order in which materials are first met; the map is ordered by
            // address.
            if (users.empty()) sharedMaterials.push_back(material);
            users.push_back(renderer);
        }
    }
    for (const Asset<Material>& material : sharedMaterials) {
        // A material used by three renderers is copied once, and that copy goes to all three.
        processMaterials.push_back(material->Copy());
        for (Renderer* renderer : renderersBySharedMaterials[material.Get()])
            renderer->SetMaterial(processMaterials.back());
    }
}

} // namespace game
