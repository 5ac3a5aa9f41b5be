/*
 * Narrows the shared inventory panel to super weapons by supplying the list, the item test and the
 * capacity that the base class asks for.
 */
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"

#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

int SuperWeaponsInventoryPanel::GetFirstWeaponId() {
    const Counts weapons = GetSuperWeaponsInventoryDic();
    return weapons.empty() ? 0 : weapons.begin()->first;
}

const std::vector<int>& SuperWeaponsInventoryPanel::ProfileList() const {
    return *ProfileInfo::superWeaponsInventoryPanelItems;
}

bool SuperWeaponsInventoryPanel::IsMyItem(int id) const {
    const auto info = ConsumableInfo::GetInfo(id);
    return info && info->isSuperWeapon;
}

int SuperWeaponsInventoryPanel::GetCapacity() const { return GameData::CONSUMABLES_SUPER_WEAPON_INVENTORY_CAPACITY; }

// A live weapon first empties the panel, so it replaces the one before. An expired weapon with
// `status` true changes nothing, while with `status` false it is still passed on, so that it can
// be taken out.
void SuperWeaponsInventoryPanel::ChangeConsumableInventoryState(int contentId, bool status, int slot) {
    if (!IsMyItem(contentId)) return;
    const bool isAlive = ConsumableInfo::GetInfo(contentId)->IsAlive();
    if (isAlive) ClearPanel();
    if (isAlive || !status) SetContentToInventory(contentId, status, slot);
}

} // namespace game
