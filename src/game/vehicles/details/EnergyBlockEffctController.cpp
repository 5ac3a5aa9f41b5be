/*
 * Turns losses of armour into a flare on the second material of the listed renderers. When the
 * vehicle joins the battle, Init scales the three flare strengths by the count of blue blocks and
 * collects the mounted ones. Health events then set needParam, which OnFrame lets fade while param
 * glides after it. Before Init the strengths are zero, so no hit shows.
 */
#include "game/vehicles/details/EnergyBlockEffctController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/cosmetics/EnergyBlocksKits.h"

namespace game {

using namespace engine;

namespace {

bool IsBlue(Bodykits::EnergyBlockType type) {
    return type == Bodykits::EnergyBlockType::SmallBlue || type == Bodykits::EnergyBlockType::BigBlue;
}

/// The second material, as a copy that no other vehicle gets.
Material& FlareOf(Renderer& renderer) {
    // The flag doubles as the mark of a copy already made; without it every frame would make
    // another.
    if (!renderer.SharedMaterials()[1]->isAnimated) {
        // The list is changed as a copy and handed back whole. The caller has to make sure that
        // there is a second material.
        Renderer::MaterialList materials = renderer.SharedMaterials();
        materials[1] = materials[1]->Copy();
        materials[1]->isAnimated = true;
        renderer.SetSharedMaterials(std::move(materials));
    }
    return *renderer.SharedMaterials()[1];
}

} // namespace

void EnergyBlockEffctController::OnCreated() {
    Dispatcher::Subscribe(EventId::TankHealthChanged, On<&EnergyBlockEffctController::OnTankHealthChanged>(this));
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&EnergyBlockEffctController::OnTankJoinedBattle>(this));
}

void EnergyBlockEffctController::OnDestroyed() {
    Dispatcher::Unsubscribe(EventId::TankHealthChanged, On<&EnergyBlockEffctController::OnTankHealthChanged>(this));
    Dispatcher::Unsubscribe(EventId::TankJoinedBattle, On<&EnergyBlockEffctController::OnTankJoinedBattle>(this));
}

void EnergyBlockEffctController::OnEditorValidate() {
    if (!vehicle) vehicle = Object().GetAbove<VehicleController>();
    if (!vehicle || !meshRenderersForFinding.empty()) return;
    const auto all = vehicle->Object().GetAllBelow<MeshRenderer>();
    meshRenderersForFinding.assign(all.begin(), all.end());
}

bool EnergyBlockEffctController::IsOwn(int playerId) {
    // Looked up on demand, for a vehicle that the template doesn't give. Without its data there is
    // no player id to compare yet.
    if (!vehicle) vehicle = Object().GetAbove<VehicleController>();
    return vehicle && vehicle->data && vehicle->PlayerId() == playerId;
}

void EnergyBlockEffctController::OnTankJoinedBattle(EventId, const EventInfo* info) {
    if (IsOwn(As<EventInfo_I>(info).int1)) Init();
}

void EnergyBlockEffctController::Init() {
    const EnergyBlockEffectSettings& settings = *energyBlockEffectSettings;
    // Indexed by the number of blue blocks, 0 to 3. With one block and the default settings the
    // factor is 0.75, so the low strength is 0.225 and the ceiling 0.6; with none all strengths
    // are 0.
    const float factors[] = {0, settings.OneBlockCoeff, settings.TwoBlocksCoeff, settings.ThreeBlocksCoeff};
    const float factor = factors[CountArmorBlockQuantity()];
    paramLowFrameWithCoeff = settings.ParamLowFrame * factor;
    paramMiddleFrameWithCoeff = settings.ParamMiddleFrame * factor;
    paramHiFrameWithCoeff = settings.ParamHiFrame * factor;
    if (factor > 0) TakeInMountedBlocks();
}

void EnergyBlockEffctController::TakeInMountedBlocks() {
    for (const Ref<SceneObject>& point : vehicle->BodykitController()->BlockPoints()) {
        if (!point) continue;
        for (MeshRenderer* block : point->GetAllBelow<MeshRenderer>()) {
            // A block with one material can't flare, and would only cause the error in
            // ApplyParametr.
            if (block->SharedMaterials().size() > 1) meshRenderersForFinding.emplace_back(block);
        }
    }
}

int EnergyBlockEffctController::CountArmorBlockQuantity() const {
    const BodykitController* bodykit = vehicle->BodykitController();
    if (!bodykit || !bodykit->BlocksKitContainer) return 0;
    const auto kit = bodykit->BlocksKitContainer->GetBlocksKitByDecalId(vehicle->data->decalId);
    // The centre counts for one and the sides together for two, so the sum runs from 0 to 3 and
    // fits the table in Init.
    return kit ? (IsBlue(kit->blockInCenter) ? 1 : 0) + (IsBlue(kit->blocksOnSides) ? 2 : 0) : 0;
}

void EnergyBlockEffctController::OnTankHealthChanged(EventId, const EventInfo* info) {
    if (!IsOwn(As<EventInfo_II>(info).int1)) return;
    const float health = Ratio(static_cast<float>(vehicle->Armor()), static_cast<float>(vehicle->MaxArmor()));
    // The exchange stores the new fraction and yields the old one, so a loss is positive. From 0.9
    // to 0.7 the drop is 0.2, which by default lies between the boundaries of 0.1 and 0.25 and
    // picks the middle strength.
    const float drop = std::exchange(lastApplyedHpPercent, health) - health;
    if (drop == 0) return;
    if (drop < 0) {
        // Armour was gained, by repair or a new life, so the flare dies down.
        needParam = 0;
    } else if (drop < energyBlockEffectSettings->FirstBoundaryDamagePercent) {
        // Small hits add up, and OnFrame caps the sum at the high strength; bigger hits set the
        // target outright.
        needParam += paramLowFrameWithCoeff;
    } else if (drop < energyBlockEffectSettings->SecondBoundaryDamagePercent) {
        needParam = paramMiddleFrameWithCoeff;
    } else {
        needParam = paramHiFrameWithCoeff;
    }
}

void EnergyBlockEffctController::OnFrame() {
    const EnergyBlockEffectSettings& settings = *energyBlockEffectSettings;
    // The target falls steadily: from 0.8 at the default 0.5 a second it is out after 1.6 seconds.
    needParam = std::clamp(needParam - settings.ParamExtinctionForSecond * Time::Delta(), 0.0f, paramHiFrameWithCoeff);
    // refForSmooth carries the speed of the change from one frame to the next, so nothing else may
    // write to it.
    param = SmoothDamp(param, needParam, refForSmooth, settings.ParamChangingTime, Time::Delta());
    ApplyParametr();
}

void EnergyBlockEffctController::ApplyParametr() {
    for (Ref<MeshRenderer>& renderer : meshRenderersForFinding) {
        // Empty when the renderer is gone, or was dropped below for want of a second material.
        if (!renderer) continue;
        if (renderer->SharedMaterials().size() > 1) {
            FlareOf(*renderer).SetFloat(energyBlockEffectSettings->ParamName, param);
        } else {
            Log::Error("{} has no second material for the flare of the energy blocks", renderer->Object().name);
            renderer = nullptr; // once is enough
        }
    }
}

} // namespace game
