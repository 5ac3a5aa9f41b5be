#pragma once
#include "engine/core/PerApp.h"
#include "game/shop/inventory/InventoryBase.h"

namespace game {

/// The slots for repair kits, boosts, mines and shields.
class ConsumablesInventoryPanel : public InventoryBase {
public:
    /// The consumable in each slot, or -1. Empty until a panel has been filled in this run.
    static inline engine::PerApp<std::vector<int>> inventoryList;
    static Counts GetBattleInventoryDic() { return CountsOf(*inventoryList); }

    BOOST_DESCRIBE_CLASS(ConsumablesInventoryPanel, (InventoryBase), (), (), ())

protected:
    std::vector<int>& SharedList() const override { return *inventoryList; }
    const std::vector<int>& ProfileList() const override;
    bool IsMyItem(int id) const override;
    int GetCapacity() const override;
};

} // namespace game
