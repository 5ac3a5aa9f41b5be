/*
 * Supplies what InventoryBase needs for ordinary consumables: the profile's list, the capacity,
 * and a test that refuses super weapons and unknown ids, so that each request reaches the right
 * kind of panel.
 */
#include "game/shop/inventory/ConsumablesInventoryPanel.h"

#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

const std::vector<int>& ConsumablesInventoryPanel::ProfileList() const {
    return *ProfileInfo::consumableInventoryPanelItems;
}

bool ConsumablesInventoryPanel::IsMyItem(int id) const {
    const auto info = ConsumableInfo::GetInfo(id);
    return info && !info->isSuperWeapon;
}

int ConsumablesInventoryPanel::GetCapacity() const { return GameData::CONSUMABLES_INVENTORY_CAPACITY; }

} // namespace game
