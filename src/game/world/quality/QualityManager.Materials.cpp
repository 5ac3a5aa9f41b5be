/*
 * Swaps the materials of renderers for the variants of another quality, as coroutines that wait
 * for bundle loads and frames. The public passes go through MaterialsSetting, which picks either
 * the MaterialSwitcher components below the object or the renaming of materials by suffix;
 * ChangeMaterialsInScene goes straight to the renaming. Renderers are handled one after another,
 * each with its loads finished before the next begins. Objects can vanish during any wait, so
 * references are tested again after it.
 */
#include "game/world/quality/QualityManager.h"

#include "engine/core/App.h"
#include "engine/render/MeshRenderer.h"
#include "game/battle/net/TankData.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/world/quality/MaterialSwitcher.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* MATERIALS_BUNDLE = "materials";

/// None when there is no other variant to be had.
Task<Asset<Material>> MaterialLoading(Asset<Material> sharedMaterial, std::string materialName) {
    // Only the part after the last slash is compared; without a slash, rfind gives npos, and
    // adding 1 wraps to 0, so the whole name counts.
    if (sharedMaterial->name == materialName.substr(materialName.rfind('/') + 1)) co_return nullptr;
    const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<Material>(MATERIALS_BUNDLE, materialName));
    co_yield Until(load);
    if (!load.Result())
        Log::Error("Material '{}' doesn't loaded! Current material: '{}'.", materialName, sharedMaterial->name);
    co_return load.Result();
}

// Works in two steps: load a variant for each slot that needs one, then write all the slots back
// at once. If nothing could be loaded, the renderer is not touched.
Task<> ChangeMaterials(Ref<MeshRenderer> renderer, MaterialQualityLevel qualityLevel) {
    if (!renderer) co_return;
    const std::string suffix(QualityManager::GetMaterialQualitySuffix(qualityLevel));
    const Renderer::MaterialList before = renderer->SharedMaterials();
    std::map<std::string, Asset<Material>> variants; // by their names
    for (std::size_t slot = 0; slot < before.size(); ++slot) {
        const Asset<Material> material = before[slot];
        if (!material || !QualityManager::CheckMaterialNeedsReplacement(material->name, suffix)) continue;
        const std::string name = QualityManager::GetMaterialClearName(material->name, suffix);
        const auto load = StartTask(MaterialLoading(material, name));
        co_yield Until(load);
        // A failed load leaves no entry, so the slots with that name keep their present material
        // in the second step.
        if (load.Result()) variants[name] = load.Result();
    }
    // The renderer may have been destroyed while the loads were awaited.
    if (!renderer || variants.empty()) co_return;

    // Read anew: an effect's material may have come or gone during the loads.
    Renderer::MaterialList materials = renderer->SharedMaterials();
    for (Asset<Material>& material : materials) {
        // Animated materials stay in their slots, even where a variant of theirs was loaded above.
        if (!material || material->isAnimated) continue;
        if (!QualityManager::CheckMaterialNeedsReplacement(material->name, suffix)) continue;
        const auto variant = variants.find(QualityManager::GetMaterialClearName(material->name, suffix));
        if (variant != variants.end()) material = variant->second;
    }
    renderer->SetSharedMaterials(std::move(materials));
}

/// A budget of 0 waits for no frame.
Task<> ChangeAllMaterials(std::vector<Ref<MeshRenderer>> renderers, MaterialQualityLevel qualityLevel,
                          CancellationSource cts, std::size_t rendererChangesPerFrame) {
    // The parameters are taken by value because the coroutine outlives the call that made it.
    // Cancelling is noticed between renderers, so one already begun is finished.
    for (std::size_t i = 0; i < renderers.size() && !cts.IsCancelled(); ++i) {
        // The wait also comes before the first renderer: with a budget of 10 and 25 renderers, it
        // falls before numbers 0, 10 and 20.
        if (rendererChangesPerFrame > 0 && i % rendererChangesPerFrame == 0) co_yield NextFrame;
        const auto change = StartTask(ChangeMaterials(renderers[i], qualityLevel));
        co_yield Until(change);
    }
}

Task<> MaterialsSwitching(std::vector<Ref<MaterialSwitcher>> materialSwitchers, CancellationSource cts) {
    for (std::size_t i = 0; i < materialSwitchers.size(); ++i) {
        // The settings are read at each step, so a level changed midway reaches the switchers
        // still to come.
        if (materialSwitchers[i]) materialSwitchers[i]->Switch(Settings::GraphicsLevel());
        if (cts.IsCancelled()) co_return;
        co_yield NextFrame;
    }
}

/// Switchers and name endings are never mixed in one pass.
TaskHandle<> MaterialsSetting(const Ref<SceneObject>& obj, GraphicsLevel graphicsLevel, const CancellationSource& cts,
                              std::size_t rendererChangesPerFrame) {
    // An empty handle means that there was no pass to start.
    if (!obj) return {};
    const auto switchers = obj->GetAllBelow<MaterialSwitcher>();
    if (!switchers.empty()) return StartTask(MaterialsSwitching({switchers.begin(), switchers.end()}, cts));
    // Without switchers, only these two games go on to replace materials by name.
    if (!GameFacts::IsGame(Game::Lumisk | Game::Gathmor)) return {};

    const auto renderers = obj->GetAllBelow<MeshRenderer>(true);
    // Medium quality and below take "_min"; only levels above it take "_max".
    const auto variant = graphicsLevel > GraphicsLevel::mediumQuality ? MaterialQualityLevel::mobile_max
                                                                      : MaterialQualityLevel::mobile_default;
    return StartTask(ChangeAllMaterials({renderers.begin(), renderers.end()}, variant, cts, rendererChangesPerFrame));
}

void RefreshCamo(const Ref<SceneObject>& obj) {
    auto* bodykit = obj ? obj->GetBelow<BodykitController>() : nullptr;
    if (!bodykit) return;
    bodykit->RefreshDefaultMaterials();
    bodykit->RefreshCurrentMaterials();
}

} // namespace

Task<> QualityManager::ObjectMaterialsChanging(Ref<SceneObject> obj, CancellationSource cts) {
    const auto pass = MaterialsSetting(obj, Settings::GraphicsLevel(), cts, RENDERER_CHANGES_PER_FRAME_LEVEL_OBJECT);
    co_yield Until(pass);
}

Task<> QualityManager::HangarVehicleMaterialsChanging(Ref<SceneObject> obj, GraphicsLevel graphicsLevel,
                                                      CancellationSource cts, bool refreshCamo) {
    // With a budget of 0 the pass adds no frame waits of its own, though it still waits for loads.
    const auto pass = MaterialsSetting(obj, graphicsLevel, cts, 0);
    co_yield Until(pass);
    // The camouflage is refreshed after the swap, so that it starts from the new materials. This
    // also happens after a cancelled pass, as that ends normally.
    if (refreshCamo) RefreshCamo(obj);
}

Task<> QualityManager::BattleVehicleMaterialsChanging(Ref<VehicleController> vehicle, GraphicsLevel graphicsLevel,
                                                      CancellationSource cts) {
    if (!vehicle) co_return;
    const auto pass =
        MaterialsSetting(&vehicle->Object(), graphicsLevel, cts, RENDERER_CHANGES_PER_FRAME_VEHICLE_BATTLE);
    co_yield Until(pass);
    co_yield NextFrame;
    // The vehicle may have gone during the pass or the extra frame, and its player id is read only
    // if it is still there.
    if (vehicle) Dispatcher::Send(EventId::BattleVehicleMaterialsChanged, EventInfo_I(vehicle->data->playerId));
}

// Not a coroutine itself: the renderers are gathered at the call, and those created later are not
// included. The cancellation source is made here, so the caller has no hand on it.
Task<> QualityManager::ChangeMaterialsInScene(MaterialQualityLevel qualityLevel) {
    const auto renderers = App::Current().FindAll<MeshRenderer>();
    return ChangeAllMaterials({renderers.begin(), renderers.end()}, qualityLevel, CancellationSource(), 0);
}

} // namespace game
