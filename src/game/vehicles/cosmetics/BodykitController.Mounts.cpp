/*
 * Attaches extra objects to the model and switches its shield and super weapon mounts. Special
 * objects are loaded one after another from a bundle, in a task that waits for each load. Shield
 * and mounts are parts of the model that are found on first use and then kept. Showing the default
 * shield also records the materials again and repaints the camouflage.
 */
#include "game/vehicles/cosmetics/BodykitController.h"
#include "engine/content/Content.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/SpecialObjectsSettings.h"
#include "game/weapons/siblings/ShieldEffectZEM.h"

namespace game {

using namespace engine;

Task<> BodykitController::SpecialObjectsLoading() {
    constexpr const char* BUNDLE = "specialobjects";
    const auto settings =
        StartTask(AssetBundleManager::LoadGameAssetAsync<SpecialObjectsSettings>(BUNDLE, "SpecialObjectsSettings"));
    co_yield Until(settings);
    if (!settings.Result()) co_return;

    const std::vector<SpecialObject> objects = settings.Result()->GetObjectsByVehicleIdOrDefault(VehicleId);
    for (const SpecialObject& special : objects) {
        if (!special.IsEnabled()) continue;
        // The vehicle's template name goes in front of the asset's name only for objects that ask
        // for it, and only if the catalogue knows the vehicle.
        const std::string prefix =
            special.includeVehicleTemplateName && VehicleInfo() ? VehicleInfo()->TemplateName() : "";
        const auto load =
            StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>(BUNDLE, prefix + special.bundleName));
        co_yield Until(load);
        if (!load.Result()) co_return;

        SceneObject& attached = Content::Instantiate(*load.Result(), &Object());
        attached.name.insert(0, SpecialObject::SPECIAL_OBJECT_PREFIX);
        // Without a vehicle controller, body and turret are found by their paths in the model.
        SceneObject* parent = vehicleController
                                  ? special.GetParent(&Object(), vehicleController->Body(), vehicleController->Turret())
                                  : special.GetParent(&Object(), Object().Child("Body"), Object().Child("Body/Turret"));
        // The object was created under the model's root; keeping its world placement stops it from
        // jumping when it moves to its real parent. With no parent found it stays under the root.
        if (parent) attached.SetParent(parent, Keep::World);
        specialObjectTransforms.emplace_back(&attached);
    }
}

// Only a found shield is kept: after a miss the next call searches again, so callers must check
// for null.
SceneObject* BodykitController::Shield() {
    if (!shield) shield = Object().FindBelow(GameFacts::InterfaceShortName() + "_armor_shield");
    return shield.Get();
}

// This kind of shield has no use for the duration; ShowShieldZEM passes it to its effect.
void BodykitController::ShowShield(bool active, float /*duration*/) {
    if (Shield()) ShowShieldDefault(active);
}

void BodykitController::ShowShieldDefault(bool active) {
    if (Shield()) shield->SetActive(active);
    if (!active) return;
    const bool isMarked = vehicleController && vehicleController->IsMarked();
    // The mark is off while materials are recorded and repainted, and comes back afterwards only
    // if it was on before.
    if (isMarked) vehicleController->SetIsMarked(false);
    // Must precede the repaint, which goes through the shader list renewed here.
    RefreshDefaultMaterials();
    RefreshCurrentMaterials();
    if (isMarked) vehicleController->SetIsMarked(true);
}

void BodykitController::ShowShieldZEM(bool active, float duration) {
    if (!Shield()) return;
    shield->SetActive(active);
    auto* effect = shield->Get<ShieldEffectZEM>();
    // The shield itself shows on any vehicle, but the effect plays only on the main one and only
    // when switching on.
    if (!active || !effect || !vehicleController || !vehicleController->IsMain()) return;
    effect->SetEndEffectDelay(duration);
    effect->Play();
}

// The result is stored in the caller's field, so the path, such as
// "Body/Turret/Add-Weapons/ZR_GUN", is searched until it is found once.
SceneObject* BodykitController::Mount(Point& cache, std::string_view name) const {
    if (!cache) cache = Object().Child(fmt::format("Body/Turret/Add-Weapons/{}", name));
    return cache.Get();
}

// A null weapon counts as none. Mounts are only switched on here: one shown earlier is not hidden
// by a later call.
void BodykitController::ShowSuperWeapon(const ConsumableInfo* superWeapon) {
    SceneObject* mount = nullptr;
    switch (superWeapon ? superWeapon->SuperWeaponType() : SuperWeaponType::None) {
        case SuperWeaponType::MachineGun: mount = MachineGun(); break;
        case SuperWeaponType::AGS: mount = AGS(); break;
        case SuperWeaponType::ATGW: mount = ATGW(); break;
        default: break;
    }
    if (mount) mount->SetActive(true);
}

} // namespace game
