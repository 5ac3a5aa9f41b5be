/*
 * Opens the page of each shop under test, selects chosen items one after another and has
 * CheckEverywhere judge the layout for each, with a purchase in between where the page changes
 * once something is bought.
 */
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/shop/modules/ModuleShop.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "support/LayoutFixture.h"

using namespace engine;
using namespace game;

namespace {

class ShopsLayoutTest : public LayoutFixture {
protected:
    void CheckItems(Shop& shop, std::initializer_list<int> ids) {
        player.In([&] { GUIPager::SetActivePage(shop.GuiPageName()); });
        for (const int id : ids) {
            // The selection is handed over as an action, so CheckEverywhere decides when it runs;
            // the label, page name and id, tells which item failed.
            CheckEverywhere(player, fmt::format("{} {}", shop.GuiPageName(), id), [&] { shop.SelectItem(id); });
        }
    }
    void Buy() {
        player.Tap("btnBuy");
        stage.RunFor(0.3);
    }

    Player& player = AddInHangar();
};

TEST_F(ShopsLayoutTest, TheVehicleShopFits) { CheckItems(*player.In(VehicleShop::Instance), {1, 4, 8, 9, 12, 21}); }

TEST_F(ShopsLayoutTest, TheArmoryFits) {
    Shop& armory = *player.In(ModuleShop::Instance);
    CheckItems(armory, {2, 3, 4, 5});
    Buy();
    CheckItems(armory, {1, 5});
}

TEST_F(ShopsLayoutTest, TheBodykitShopsFit) {
    Shop& patterns = *player.In(PatternShop::Instance);
    CheckItems(patterns, {3, 5, 4});
    // Buys the item selected last, so 4 has to end the list above to be the one checked again
    // below.
    Buy();
    CheckItems(patterns, {4});
    CheckItems(*player.In(DecalShop::Instance), {1});
}

} // namespace
