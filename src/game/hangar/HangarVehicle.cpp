/*
 * Shows one vehicle's model in the hangar and dresses it. Enabling loads the template from a
 * bundle, instantiates it as a child and hands it to `Dress`, which applies default materials,
 * then camouflage, decal and quality materials if the vehicle is owned. Loading takes several
 * frames, so the counter `loads` tells each task whether it is still wanted: every new load and
 * every disabling raises it, and a task whose number is old stops.
 */
#include "game/hangar/HangarVehicle.h"

#include "engine/content/Content.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/HangarVehicleCamParams.h"
#include "game/hangar/settings/Settings.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/world/quality/QualityManager.h"

namespace game {

using namespace engine;

// Null when the catalogue has no vehicle with this `Id`.
std::shared_ptr<VehicleInfo> HangarVehicle::Info() const {
    const auto found = GameData::vehicleInfos->find(Id);
    return found == GameData::vehicleInfos->end() ? nullptr : found->second;
}

void HangarVehicle::OnEnabled() {
    if (Id <= 0) return;
    StartTask(LoadGeometry());
    Dispatcher::Subscribe(EventId::QualityLevelChanged, On<&HangarVehicle::OnQualityLevelChanged>(this));
}

// Tests `Id` just as `OnEnabled` does, so the subscription is undone only if `Id` stays the same
// while enabled. Raising `loads` drops a load still under way: load 1, disabled at 2 and enabled
// again as 3, finds 1 unequal to 3 when it finishes.
void HangarVehicle::OnDisabled() {
    if (Id <= 0) return;
    ++loads;
    TransformExtensions::DestroyChildren(Object());
    Dispatcher::Unsubscribe(EventId::QualityLevelChanged, On<&HangarVehicle::OnQualityLevelChanged>(this));
}

Task<> HangarVehicle::LoadGeometry() {
    constexpr const char* BUNDLE = "vehicleshangar";
    if (!HangarController::HasInstance())
        co_return Log::Error("HangarController.Instance is null!!! exit LoadGeometry()");
    const int load = ++loads;
    const bool isComingSoon = Info()->IsComingSoon();
    const std::string name = isComingSoon ? COMING_SOON_NAME : Info()->TemplateNameHangar();
    const auto loading = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>(BUNDLE, name));
    co_yield Until(loading);
    // The shops select their first kit right after the first vehicle, and the model must not show that as a preview.
    co_yield NextFrame;
    Object().SetPosition(Vector3(0));
    if (!loading.Result()) co_return Log::Error("The bundle {} has no template {}", BUNDLE, name);
    // Checked before the model is instantiated, or an outdated one would stand beside the current
    // one.
    if (load != loads) {
        const auto inView = VehicleShop::VehicleInViewInfo();
        co_return Log::Info("The loaded geometry {} is ignored: {} is in view", name,
                            inView ? inView->TemplateNameHangar() : "none");
    }

    SceneObject& model = Content::Instantiate(*loading.Result(), &Object());
    BodykitController = model.Get<game::BodykitController>();
    // The placeholder for a coming vehicle brings no camera parameters, so `CamParamsLoaded` is
    // not raised for it.
    if (!isComingSoon) {
        CamParams = model.GetBelow<HangarVehicleCamParams>();
        CamParamsLoaded.Raise(CamParams.Get());
    }
    StartTask(Dress(load));
}

Task<> HangarVehicle::Dress(int load) {
    if (BodykitController) {
        BodykitController->VehicleId = Id;
        BodykitController->RefreshDefaultMaterials();
        const auto mounting = StartTask(BodykitController->SpecialObjectsLoading());
        co_yield Until(mounting);
    }
    // A vehicle that is not owned keeps its default look and sends no
    // `HangarVehicleGeometryLoaded`.
    if (load != loads || !Info()->IsPurchased()) co_return;
    if (BodykitController) {
        const std::shared_ptr<VehicleUpgrades> upgrades = ProfileInfo::vehicleUpgrades[Id];
        BodykitController->DrawCamouflage(upgrades->CamouflageId());
        BodykitController->DrawDecal(upgrades->DecalId());
    }
    const auto change = StartTask(ChangeMaterials());
    co_yield Until(change);
    // Checked once more, because the vehicle may have been switched while the materials were
    // changing.
    if (load == loads) Dispatcher::Send(EventId::HangarVehicleGeometryLoaded, EventInfo_I(Id));
}

// Cancels the change in progress first, so that two of them do not work on the same model;
// `materialsChange` is emptied and passed on for the new one.
Task<> HangarVehicle::ChangeMaterials() {
    std::exchange(materialsChange, {}).Cancel();
    return QualityManager::HangarVehicleMaterialsChanging(&Object(), Settings::GraphicsLevel(), materialsChange, true);
}

} // namespace game
