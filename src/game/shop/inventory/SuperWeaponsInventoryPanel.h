#pragma once
#include "engine/core/PerApp.h"
#include "game/shop/inventory/InventoryBase.h"

namespace game {

/// The slot for a super weapon, which is rented for a time: a new one replaces the old, an expired one is not taken.
class SuperWeaponsInventoryPanel : public InventoryBase {
public:
    /// The super weapon in each slot, or -1. Empty until a panel has been filled in this run.
    static inline engine::PerApp<std::vector<int>> inventoryList;
    static Counts GetSuperWeaponsInventoryDic() { return CountsOf(*inventoryList); }
    static int GetFirstWeaponId(); ///< 0 for none

    BOOST_DESCRIBE_CLASS(SuperWeaponsInventoryPanel, (InventoryBase), (), (), ())

protected:
    std::vector<int>& SharedList() const override { return *inventoryList; }
    const std::vector<int>& ProfileList() const override;
    bool IsMyItem(int id) const override;
    int GetCapacity() const override;
    void ChangeConsumableInventoryState(int contentId, bool status, int slot) override;
};

} // namespace game
