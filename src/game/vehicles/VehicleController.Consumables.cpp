/*
 * Builds the vehicle's battle consumables from the catalogue and uses them by id, by panel slot or
 * by effect. The ways of use meet in UseConsumable, which fails quietly for an id the vehicle
 * doesn't carry.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/core/Log.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"
#include "game/weapons/consumables/BattleConsumable.h"

namespace game {

using namespace engine;

void VehicleController::InitConsumables(const OrderedMap<int, int>& consumableDict) {
    for (const auto& [consumableId, amount] : consumableDict) {
        const auto info = GameData::consumableInfos->find(consumableId);
        if (info == GameData::consumableInfos->end()) {
            // One unknown id doesn't keep the others from being set up.
            Log::Error("[VehicleController] The consumable {} is not in the catalogue", consumableId);
        } else {
            consumables[consumableId] = std::make_shared<BattleConsumable>(*this, info->second);
            if (IsMain()) consumables[consumableId]->TakeKeptReload();
        }
    }
}

BattleConsumable* VehicleController::GetConsumable(int consumableId) const {
    const auto found = consumables.find(consumableId);
    // The map keeps ownership; callers must expect null.
    return found == consumables.end() ? nullptr : found->second.get();
}

BattleConsumable* VehicleController::SuperWeaponBC() const {
    return SuperWeaponInfo ? GetConsumable(SuperWeaponInfo->id) : nullptr;
}

bool VehicleController::UseConsumable(int consumableId) {
    BattleConsumable* consumable = GetConsumable(consumableId);
    return consumable && consumable->Use();
}

bool VehicleController::UseConsumableByIndex(int index) {
    return UseSlotted(*ConsumablesInventoryPanel::inventoryList, index);
}

bool VehicleController::UseSuperWeaponByIndex(int index) {
    return UseSlotted(*SuperWeaponsInventoryPanel::inventoryList, index);
}

bool VehicleController::UseSlotted(const std::vector<int>& slots, int index) {
    // Slots hold ids: with {7, 12}, index 1 uses consumable 12, while -1 and 2 give false without
    // reading the list.
    return index >= 0 && index < std::ssize(slots) && UseConsumable(slots[index]);
}

void VehicleController::UseConsumableByType(ConsumableEffectType type) {
    // Takes the first entry of this type, even if another one has more left.
    const auto found = std::ranges::find(consumables, type, [](const auto& entry) { return entry.second->Type; });
    if (found == consumables.end()) return;
    if (type == ConsumableEffectType::MoveSpeed && found->second->Amount() < 1) {
        // With none left, the request clears the flag instead of trying to use it.
        HasSpeedConsumable = false;
    } else {
        UseConsumable(found->first);
    }
}

Vector3 VehicleController::GetConsumableInstantiatePosition(const std::string& /*templateName*/) const {
    // The same place for every template: the vehicle's own position.
    return Object().Position();
}

} // namespace game
