/*
 * Lists sample purchases for tests to loop over, with the taps that lead to each and what it
 * costs, and offers a fixture that makes them and measures the payment. GoTo brings a new player
 * to the purchase and keeps his profile; after the taps, ExpectPaid compares the stored profile
 * with it. The prices in the table have to match the options that the server runs with.
 */
#pragma once
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/shop/vehicles/ShopsFixture.h"

/// One of each kind that a player can make in the hangar.
struct Purchase {
    const char* name;
    // May contain a purchase itself: the way to the delivery buys the module first. GoTo keeps the
    // profile after the way, so that is not counted.
    std::vector<std::string> way; ///< from the main menu
    // The first one is also where tests look for the shown price.
    std::vector<std::string> buttons;
    int silver; ///< what it costs
    // Negative where gold is gained, as with the store's -100. Tests take the sign as the mark of
    // a purchase in the store.
    int gold;
    // A plain function pointer, so its lambda can capture nothing. It reads static game data and
    // has to run within player->In.
    bool (*isOwned)(); ///< as the game shows it
};

inline game::VehicleUpgrades& Robot() { return *game::ProfileInfo::InstalledVehicleUpgrades(); }
inline int Pieces(int id) { return game::ConsumableInfo::GetInfo(id)->Count(); }

// clang-format off
inline const Purchase PURCHASES[] = {
    {"robot",        {"btnShopWindow", "btnVehicle_2"},          {"btnBuy"},                     3500, 0,    [] { return game::ProfileInfo::vehicleUpgrades->contains(2); }},
    {"module",       {"btnArmory"},                              {"btnBuy"},                     600,  0,    [] { return Robot().awaitedModule == game::ModuleType::Cannon; }},
    {"delivery",     {"btnArmory", "btnBuy"},                    {"btnDeliver"},                 0,    1,    [] { return Robot().GetModuleLevel(game::ModuleType::Cannon) == 1; }},
    {"camouflage",   {"btnPattern"},                             {"btnBuy"},                     400,  0,    [] { return Robot().CamouflageId() == 1; }},
    {"decal",        {"btnDecal"},                               {"btnBuy"},                     300,  0,    [] { return Robot().DecalId() == 1; }},
    {"pack",         {"InventoryCell_2"},                        {"ConsumableCard_3/btnBuy"},    500,  0,    [] { return Pieces(3) == 5; }},
    {"super weapon", {"InventoryCell_2", "tabSuperWeapons"},     {"SuperWeaponCard_101/btnBuy"}, 0,    25,   [] { return Pieces(101) == 1; }},
    {"kit",          {"InventoryCell_2", "tabKits", "KitCard_1/btnConsumableKitInfo"}, {"btnBuy"}, 1200, 0,  [] { return Pieces(2) == 2 + 10; }},
    {"fuel",         {"btnFuel"},                                {"btnBuy"},                     0,    3,    [] { return game::ProfileInfo::Fuel() == 10; }},
    {"store's gold", {"btnBank"},                                {"brimvale.gold_1", "btnYes"},  0,    -100, [] { return game::ProfileInfo::Gold() > 5000; }},
};
// clang-format on

class PurchasesFixture : public ShopsFixture {
protected:
    using ShopsFixture::ShopsFixture;

    void TapEach(const std::vector<std::string>& items) {
        for (const std::string& item : items) Tap(item);
    }
    /// A new player, with little fuel, stands before the purchase.
    void GoTo(const Purchase& purchase) {
        if (player) player->Kill();
        // One unit of fuel leaves room in the tank, so that fuel can be bought up to 10.
        player = &AddInHangar({.profile = {{"Fuel", 1}, {"LastVisit", ToClock(stage.UnixTime())}}});
        TapEach(purchase.way);
        before = player->StoredProfile();
    }
    // Positive amounts were spent, negative ones gained. Both are measured from `before`, so a
    // second call without a new GoTo counts everything since then.
    void ExpectPaid(int silver, int gold) {
        const engine::Value after = player->StoredProfile();
        EXPECT_EQ(before["Silver"].AsInt() - after["Silver"].AsInt(), silver);
        EXPECT_EQ(before["Gold"].AsInt() - after["Gold"].AsInt(), gold);
        // An empty text means that the game and the server's account hold the same.
        EXPECT_EQ(player->DifferenceToAccount(), "");
    }

    engine::Value before; ///< his profile
};
