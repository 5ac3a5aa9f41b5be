/*
 * Ties parts of a vehicle's model to module levels and highlights them. `Parse` reads a part's
 * type and step from its object's name, and `Level` turns the step into the level that
 * `CheckOwnship` compares with the player's own. The outline works by swapping the renderer's
 * shared material, with both materials cached in the part after the first use.
 */
#include "game/shop/modules/Module.h"

#include <cctype>
#include <sstream>
#include "engine/math/Numbers.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/render/Shader.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"

namespace game {

using namespace engine;

Module Module::Parse(SceneObject& object) {
    constexpr std::pair<std::string_view, ModuleType> WORDS[] = {
        {"armour", ModuleType::Armor}, {"armor", ModuleType::Armor},       {"engine", ModuleType::Engine},
        {"gun", ModuleType::Cannon},   {"recharge", ModuleType::Reloader}, {"shield", ModuleType::Tracks},
    };
    std::string words[4];
    std::istringstream name(object.name);
    // A name with fewer than four words leaves the remaining ones empty, so `type` or `id` then
    // keeps its default.
    for (std::string& word : words) std::getline(name, word, '_');

    Module part;
    part.sceneObject = &object;
    for (const auto& [word, type] : WORDS) {
        if (words[1] == word) part.type = type;
    }
    // The letter gives the step in either case: "B" or "b" becomes 'B' - 'A' + 1 = 2.
    if (!words[3].empty()) part.id = std::toupper(static_cast<unsigned char>(words[3].front())) - 'A' + 1;
    return part;
}

int Module::Level() const {
    const auto installed = ProfileInfo::InstalledVehicleInfo();
    const int highest = installed ? installed->ModuleUpgradesMaxLevel(type) : 0;
    // Spreads the steps evenly over the levels and rounds down: with a highest level of 12, step 3
    // gives 3 * 2.4 = 7.2, hence 7. Without an installed vehicle the result is 0.
    return Floor(static_cast<float>(id) * (static_cast<float>(highest) / VISUAL_MODULES_AMOUNT));
}

bool Module::CheckOwnship(int vehicleId) const {
    const auto owned = ProfileInfo::vehicleUpgrades->find(vehicleId);
    return owned != ProfileInfo::vehicleUpgrades->end() && owned->second->GetModuleLevel(type) >= Level();
}

void Module::SetOutline(bool enabled) {
    Renderer* renderer = sceneObject->Get<Renderer>();
    if (!renderer) return;
    if (enabled) {
        renderer->SetSharedMaterial(GetOutlineMaterial(*renderer));
    } else if (cachedOutlineMaterial && renderer->SharedMaterial() == cachedOutlineMaterial) {
        renderer->SetSharedMaterial(cachedDefaultMaterial);
    }
}

const Asset<Material>& Module::GetOutlineMaterial(const Renderer& renderer) {
    if (cachedOutlineMaterial) return cachedOutlineMaterial;
    // Must be read before `SetOutline` swaps the material, as this is what it later puts back.
    cachedDefaultMaterial = renderer.SharedMaterial();
    cachedOutlineMaterial = std::make_shared<Material>("Outline", Shader::Find(OUTLINE_SHADER));
    if (cachedDefaultMaterial) cachedOutlineMaterial->SetMainTexture(cachedDefaultMaterial->MainTexture());
    cachedOutlineMaterial->SetColor("_OutlineColor", OUTLINE_COLOR);
    cachedOutlineMaterial->SetFloat("_Outline", OUTLINE_WIDTH);
    return cachedOutlineMaterial;
}

void Module::SetOutlineAlpha(float value) const {
    if (cachedOutlineMaterial) cachedOutlineMaterial->SetColor("_OutlineColor", Color(Vector3(OUTLINE_COLOR), value));
}

} // namespace game
