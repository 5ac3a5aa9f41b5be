/*
 * Opens the bank's tabs, its kit pages and the fuel window in turn and has the layout fixture
 * check each of them.
 */
#include "game/data/profile/ProfileInfo.h"
#include "support/LayoutFixture.h"

namespace {

class BankLayoutTest : public LayoutFixture {
protected:
    BankLayoutTest() : LayoutFixture(R"({"GameData": {"fuelForInvite": 10}})") {}
};

TEST_F(BankLayoutTest, TabsKitsAndFuel) {
    Player& player = AddInHangar({.profile = {{"Kits", engine::Value::Table()}}});
    player.Tap("btnBank");
    for (const std::string tab : {"Gold", "Silver", "Kits"}) {
        player.Tap("Tabs/" + tab);
        CheckEverywhere(player, tab);
    }
    for (const std::string kit : {"gold_kit", "vehicle_kit", "vip_kit"}) {
        player.Tap("brimvale." + kit);
        CheckEverywhere(player, kit);
        // The next round taps another kit's card, which needs the page of this one closed.
        player.Tap("btnBack");
    }
    player.Tap("Tabs/Vip");
    CheckEverywhere(player, "Vip");
    player.In([] { game::ProfileInfo::SetFuel(0); });
    // The tap is handed to CheckEverywhere as a step, not made beforehand.
    CheckEverywhere(player, "Fuel", [&] { player.Tap("btnFuel"); });
    EXPECT_TRUE(player.Find("btnInvite"));
}

} // namespace
