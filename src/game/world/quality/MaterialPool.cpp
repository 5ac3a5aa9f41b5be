/*
 * Replaces equal materials on different vehicles by one shared material. An event about a vehicle
 * starts a task that first collects its materials into the pool under keys made of name, model and
 * camouflage, then gives each renderer the pooled ones, and at last reports that it is done. The
 * work is spread over frames, so vehicles and renderers can vanish in between and are checked
 * again after each wait.
 */
#include "game/world/quality/MaterialPool.h"

#include "engine/render/MeshRenderer.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// An effect's material belongs to its one vehicle.
bool MayBePooled(const Asset<Material>& material) { return material && !material->isAnimated; }

} // namespace

void MaterialPool::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::BattleCamouflageDrawn, On<&MaterialPool::OnBattleCamouflageDrawn>(this));
    Dispatcher::Subscribe(EventId::BattleVehicleMaterialsChanged,
                          On<&MaterialPool::OnBattleVehicleMaterialsChanged>(this));
}

void MaterialPool::OnBattleCamouflageDrawn(EventId /*id*/, const EventInfo* info) {
    VehicleController* vehicle = BattleController::FindVehicle(As<EventInfo_II>(info).int1);
    if (vehicle) StartTask(BattleVehicleMaterialsPoolingAsync(vehicle));
}

void MaterialPool::OnBattleVehicleMaterialsChanged(EventId /*id*/, const EventInfo* info) {
    VehicleController* vehicle = BattleController::FindVehicle(As<EventInfo_I>(info).int1);
    // A vehicle with a camouflage is left to the other event, which comes when that is drawn. For
    // the rest the task only sends its closing event.
    if (vehicle && !vehicle->HasCamouflage()) StartTask(BattleVehicleMaterialsPoolingAsync(vehicle));
}

Task<> MaterialPool::BattleVehicleMaterialsPoolingAsync(Ref<VehicleController> vehicleController) {
    if (vehicleController->HasCamouflage()) {
        const auto found = vehicleController->Object().GetAllBelow<MeshRenderer>(true);
        // Held as references, not bare pointers, because a renderer may be destroyed while the
        // tasks wait.
        const Renderers renderers(found.begin(), found.end());
        const auto collection =
            StartTask(Collect(renderers, vehicleController->id, vehicleController->data->patternId));
        // Collecting has to end first: it gives the materials the names by which Replace looks
        // them up.
        co_yield Until(collection);
        const auto replacement = StartTask(Replace(renderers));
        co_yield Until(replacement);
    }
    // The vehicle may have gone during the waits above.
    if (!vehicleController) co_return;
    Dispatcher::Send(EventId::BattleVehicleMaterialsPooled, EventInfo_I(vehicleController->data->playerId));
}

Task<> MaterialPool::Collect(Renderers renderers, int vehicleId, int camoId) {
    const std::string modelId = fmt::format("vehicleId: {}", vehicleId);
    const std::string camouflageId = fmt::format("{}, camoId: {}", modelId, camoId);
    int count = 0;
    for (std::size_t i = 0; i < renderers.size(); ++i) {
        // Both conditions are tested anew for each slot, as the renderer may have vanished or its
        // list shrunk during a wait.
        for (std::size_t slot = 0; renderers[i] && slot < renderers[i]->Materials().size(); ++slot) {
            const Material material = renderers[i]->Materials()[slot];
            if (!MayBePooled(material)) continue;
            // Only a material with a mask depends on the camouflage. For vehicle 7 with camouflage
            // 3, "hull" becomes "hull (shared) (vehicleId: 7, camoId: 3)"; without the mask the
            // camoId is left out, and all camouflages of the model share it.
            AddUnique(material, material->HasProperty("_MaskTex") ? camouflageId : modelId);
            if (++count % MATERIALS_PER_FRAME == 0) co_yield NextFrame;
        }
    }
}

// A renderer is never left half done over a frame, in which an effect could change its list.
Task<> MaterialPool::Replace(Renderers renderers) {
    int count = 0;
    for (std::size_t i = 0; i < renderers.size(); ++i) {
        if (!renderers[i]) continue;
        Renderer::MaterialList shared = renderers[i]->Materials();
        for (Material& material : shared) {
            if (!MayBePooled(material)) continue;
            material = Get(material);
            ++count;
        }
        renderers[i]->SetMaterials(std::move(shared));
        // The count carries over between renderers: 45 materials wait for two frames and leave 5
        // for the next one.
        for (; count >= MATERIALS_PER_FRAME; count -= MATERIALS_PER_FRAME) co_yield NextFrame;
    }
}

void MaterialPool::Add(const Material& material) {
    Keep(material, fmt::format("{} {}", material->name, SHARED_SUFFIX));
}

void MaterialPool::AddUnique(const Material& material, std::string_view id) {
    // Only the material that enters the pool is marked; a later one of the same key is about to be
    // replaced.
    if (Keep(material, fmt::format("{} {} ({})", material->name, SHARED_SUFFIX, id))) material->isInstanced = true;
}

bool MaterialPool::Keep(const Material& material, const std::string& key) {
    if (!HasInstance()) return false;
    // The name changes even when the key is taken, because by it Get finds the first material. One
    // that already bears the suffix keeps its name, so that suffixes don't pile up.
    if (material->name.find(SHARED_SUFFIX) == std::string::npos) material->name = key;
    return Instance()->materials.emplace(key, material).second;
}

MaterialPool::Material MaterialPool::Get(const Material& material) {
    if (!HasInstance()) return material;
    const auto pooled = Instance()->materials.find(material->name);
    return pooled == Instance()->materials.end() ? material : pooled->second;
}

} // namespace game
