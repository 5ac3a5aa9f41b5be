#include "game/data/catalogue/ConsumableInfo.h"
#include "game/hangar/settings/Settings.h"
#include "game/shop/vehicles/ShopsFixture.h"

using namespace engine;
using namespace game;

namespace {

struct Purchase {
    const char* name;
    std::vector<std::string> way; ///< from the main menu
    const char* button;
    int silver; ///< what it costs
    int gold;
    bool (*isOwned)(); ///< as the game shows it
};

VehicleUpgrades& Robot() { return *ProfileInfo::InstalledVehicleUpgrades(); }
int Pieces(int id) { return ConsumableInfo::GetInfo(id)->Count(); }

// clang-format off
const Purchase PURCHASES[] = {
    {"robot",        {"btnShopWindow", "btnVehicle_2"},          "btnBuy",                     3500, 0,    [] { return ProfileInfo::vehicleUpgrades->contains(2); }},
    {"module",       {"btnArmory"},                              "btnBuy",                     600,  0,    [] { return Robot().awaitedModule == ModuleType::Cannon; }},
    {"delivery",     {"btnArmory", "btnBuy"},                    "btnDeliver",                 0,    1,    [] { return Robot().GetModuleLevel(ModuleType::Cannon) == 1; }},
    {"camouflage",   {"btnPattern"},                             "btnBuy",                     400,  0,    [] { return Robot().CamouflageId() == 1; }},
    {"decal",        {"btnDecal"},                               "btnBuy",                     300,  0,    [] { return Robot().DecalId() == 1; }},
    {"pack",         {"InventoryCell_2"},                        "ConsumableCard_3/btnBuy",    500,  0,    [] { return Pieces(3) == 5; }},
    {"super weapon", {"InventoryCell_2", "tabSuperWeapons"},     "SuperWeaponCard_101/btnBuy", 0,    25,   [] { return Pieces(101) == 1; }},
    {"kit",          {"InventoryCell_2", "tabKits", "KitCard_1/btnConsumableKitInfo"}, "btnBuy", 2500, 0,  [] { return Pieces(2) == 2 + 10; }},
    {"fuel",         {"btnFuel"},                                "btnBuy",                     0,    3,    [] { return ProfileInfo::Fuel() == 10; }},
    {"store's gold", {"btnBank"},                                "brimvale.gold_1",            0,    -100, [] { return ProfileInfo::Gold() > 5000; }},
};
// clang-format on

class LostRepliesTest : public ShopsFixture {
protected:
    /// The server carries the purchase out, and its reply breaks off on the way.
    void BuyUnheard(const Purchase& purchase) {
        if (player) player->Kill();
        player = &AddInHangar({.profile = {{"Fuel", 1}, {"LastVisit", server::GameClock(stage.UnixTime())}}});
        for (const std::string& item : purchase.way) Tap(item);
        before = player->StoredProfile();
        stage.Server().Misbehave({server::Misbehaviour::Kind::CutJson});
        Tap(purchase.button);
        stage.Server().Misbehave({});
        ExcuseErrors("JSON parse error");
        ASSERT_FALSE(player->In(purchase.isOwned));
        if (!player->Message().empty()) Tap("btnOk");
    }
    void ExpectOwnedFor(const Purchase& purchase, int otherGold = 0) {
        const Value after = player->StoredProfile();
        EXPECT_EQ(before["Silver"].AsInt() - after["Silver"].AsInt(), purchase.silver);
        EXPECT_EQ(before["Gold"].AsInt() - after["Gold"].AsInt(), purchase.gold + otherGold);
        EXPECT_TRUE(player->In(purchase.isOwned));
        EXPECT_EQ(player->DifferenceToAccount(), "");
    }

    Value before;
};

TEST_F(LostRepliesTest, ASecondTapBringsThePurchaseAndCostsNothing) {
    for (const Purchase& purchase : PURCHASES) {
        SCOPED_TRACE(purchase.name);
        BuyUnheard(purchase);
        Tap(purchase.button);
        ExpectOwnedFor(purchase);
    }
}

TEST_F(LostRepliesTest, AnotherPurchaseBringsTheUnheardOneAlong) {
    constexpr int NAME_PRICE = 10;
    for (const Purchase& purchase : PURCHASES) {
        SCOPED_TRACE(purchase.name);
        BuyUnheard(purchase);
        player->In([] { Settings::Instance()->SetNickName("Ada", {}); });
        if (purchase.gold < 0) player->In([] { ProfileInfo::SaveToServer(); }); // which alone credits the store's sales
        stage.RunFor(0.3);
        ExpectOwnedFor(purchase, NAME_PRICE);
    }
}

TEST_F(LostRepliesTest, WhoHasSeenHisPackCanBuyAnother) {
    const Purchase& pack = *std::ranges::find(PURCHASES, std::string_view("pack"), &Purchase::name);
    BuyUnheard(pack);
    for (int tap = 0; tap < 2; ++tap) Tap(pack.button);
    EXPECT_EQ(player->In([] { return Pieces(3); }), 10);
}

} // namespace
