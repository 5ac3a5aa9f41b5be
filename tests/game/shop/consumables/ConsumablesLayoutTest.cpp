/*
 * Walks through the consumables page and its windows and has CheckEverywhere examine the layout at
 * each stop, passing a label that names the place.
 */
#include "support/LayoutFixture.h"

using namespace engine;

namespace {

using ConsumablesLayoutTest = LayoutFixture;

TEST_F(ConsumablesLayoutTest, TabsAndKitDetails) {
    Player& player = AddInHangar();
    CheckEverywhere(player, "the slots on the main menu");
    player.ChooseMap("scnb_zgm_factory");
    CheckEverywhere(player, "consumables");
    player.TapEach({"tabSuperWeapons", "SuperWeaponCard_101/btnBuy", "SuperWeaponCard_102/btnBuy"});
    CheckEverywhere(player, "super weapons");
    player.Tap("tabKits");
    CheckEverywhere(player, "kits");
    player.Tap("KitCard_2/btnConsumableKitInfo");
    CheckEverywhere(player, "a kit's details");
}

TEST_F(ConsumablesLayoutTest, TheWindowsFit) {
    // With empty slots, btnToBattle opens the reminder window instead of leaving, so it can be
    // checked like the two info windows.
    Player& player = AddInHangar({.profile = {{"ConsumableInventoryPanelItems", Value::List{}}}});
    player.ChooseMap("scnb_zgm_factory");
    player.Tap("tabSuperWeapons");
    for (const char* opener : {"SuperWeaponCard_105/btnInfo", "SuperWeaponCard_103/btnInfo", "btnToBattle"}) {
        player.Tap(opener);
        // The callback closes and reopens the window, then insists that one is there, so that a
        // layout is not passed with nothing open.
        CheckEverywhere(player, opener, [&] {
            player.Press(Key::Escape);
            player.Tap(opener);
            EXPECT_TRUE(player.Game().Find("Window"));
        });
        player.Press(Key::Escape);
    }
}

} // namespace
