/*
 * Checks which consumables and super weapons a player may slot and what a battle then receives. A
 * hangar player with a fixed profile is created for each test; requests and events go through the
 * dispatcher and the static panels of his game, and the tests read the resulting slots, where -1
 * is an empty one.
 */
#include "engine/content/Content.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using testing::Pair;

namespace {

/// The player owns ten repair kits (1), a patch (2), mines (7), two super weapons and an expired one (103).
class Inventory : public WholeGameFixture {
protected:
    static Value::Table Owned() {
        Value::Table owned;
        for (const auto& [id, count] : {std::pair{1, 10}, {2, 1}, {7, 2}, {101, 1}, {102, 1}, {103, 1}}) {
            // A deathTime of 1 lies long in the past, which makes 103 expired although one is
            // owned.
            owned[std::to_string(id)] =
                Value::Table{{"id", id}, {"count", count}, {"deathTime", id == 103 ? 1 : 2'000'000'000}};
        }
        return owned;
    }
    static SceneObject& MakeBar() {
        return Content::Instantiate(Content::Load<SceneObject>("gathmor/hangar/Inventory"));
    }

    Player& player = AddInHangar({.profile = {{"Consumables", Owned()},
                                              {"ConsumableInventoryPanelItems", Value::List{1, -1, 7}},
                                              {"SuperWeaponsInventoryPanelItems", Value::List{101}}}});
    // The order of these members matters: the player's game must exist before the scope makes it
    // current, and it must be current before the list of slots is looked up.
    const App::Scope scope{player.Game()};
    const std::vector<int>& slots = *ConsumablesInventoryPanel::inventoryList;
};

TEST_F(Inventory, ABattleGetsWhatIsSlottedUpToItsLimit) {
    EXPECT_THAT(slots, ElementsAre(1, -1, 7));
    // A battle gets the smaller of what is owned and what the item allows: the ten repair kits are
    // cut to maxInBattle, while both mines go in. The empty slot adds no entry.
    EXPECT_THAT(ConsumablesInventoryPanel::GetBattleInventoryDic(),
                ElementsAre(Pair(1, ConsumableInfo::GetInfo(1)->maxInBattle), Pair(7, 2)));
    EXPECT_EQ(SuperWeaponsInventoryPanel::GetFirstWeaponId(), 101);
}

TEST_F(Inventory, OnlyAnOwnedItemGoesIntoAFreeSlot) {
    InventoryBase::RequestChange(3, true);    // not owned
    InventoryBase::RequestChange(1, true);    // in a slot already
    InventoryBase::RequestChange(2, true, 2); // that slot is taken
    EXPECT_THAT(slots, ElementsAre(1, -1, 7));
    InventoryBase::RequestChange(1, false);
    // Slot 0 has just been freed, so the purchase of item 2 fills it, ahead of the other empty
    // slot.
    Dispatcher::Send(EventId::ConsumableBought, EventInfo_I(2));
    EXPECT_THAT(slots, ElementsAre(2, -1, 7));
    ProfileInfo::consumableInventory->erase(7);
    // Reloading the profile clears the slot of an item that is no longer owned.
    Dispatcher::Send(EventId::ProfileInfoLoadedFromServer);
    EXPECT_THAT(slots, ElementsAre(2, -1, -1));
}

TEST_F(Inventory, ALiveSuperWeaponReplacesTheOldOneAndAnExpiredOneDoesNot) {
    InventoryBase::RequestChange(102, true);
    // The refusal must leave 102 in place and not empty the slot.
    InventoryBase::RequestChange(103, true);
    EXPECT_EQ(SuperWeaponsInventoryPanel::GetFirstWeaponId(), 102);
}

TEST_F(Inventory, APanelWithoutCellsLeavesTheChoiceAlone) {
    // With the bar in the scene its panels also hear the request, yet item 2 must land in the free
    // slot and the others must stay.
    MakeBar();
    InventoryBase::RequestChange(2, true);
    EXPECT_THAT(slots, ElementsAre(1, 2, 7));
}

} // namespace
