/*
 * Follows one player from battle to shops and back, to check that earned silver buys equipment,
 * that the equipment takes effect in battle, and that both outlast a restart. A second test takes
 * the server away at the end of a battle and expects one payment. EnterBattle and ReturnToMainMenu
 * alternate: the second needs a running battle and leaves the player at the menu, where the next
 * round of shopping starts.
 */
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/options/GameData.h"
#include "game/shop/vehicles/ShopsFixture.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/consumables/BattleConsumable.h"

using namespace engine;
using namespace game;

namespace {

class ShoppingJourney : public ShopsFixture {
protected:
    // The robot, two levels of armor, camouflage, decal and a pack: 6570 silver. The journey
    // starts with 6569, so without earnings from the battle it cannot be completed.
    static constexpr int PRICE_OF_ALL = 3'500 + (550 + 1'320) + 400 + 300 + 500;

    // A short battle, because these tests wait for whole battles to end.
    ShoppingJourney() : ShopsFixture(R"({"GameData": {"battleDuration": 8}})") {}

    void TapAll(std::initializer_list<const char*> items) {
        for (const char* item : items) Tap(item);
    }
    void EnterBattle() {
        player->ChooseBattle("scnb_zgm_factory");
        player->AwaitBattle();
    }
    void ReturnToMainMenu() {
        stage.Await("the battle's end", [&] { return player->Find("btnEnd").has_value(); });
        Tap("btnEnd");
        player->AwaitHangar();
        stage.RunFor(1);
        Tap("btnOk");
    }
    // Static, so that it can be handed to player->In as it is.
    static void ExpectAllThatWasBought() {
        VehicleController& robot = *BattleController::MyVehicle();
        EXPECT_EQ(robot.VehicleId(), 2);
        const auto heron = robot.VehicleInfo();
        const float armor = heron->BaseParameter(VehicleInfo::VehicleParameter::Armor);
        // Base armor, plus the gain of the second upgrade, plus the pattern's share of the base.
        // The sum is cut to a whole number once, at the end; rounding the parts could differ by
        // one.
        EXPECT_EQ(robot.data->maxArmor, static_cast<int>(armor + heron->FindUpgrade(ModuleType::Armor, 2)->primaryGain +
                                                         armor * GameData::patternInfos->find(1)->second->Armor()));
        EXPECT_EQ(robot.data->patternId, 1);
        EXPECT_EQ(robot.data->decalId, 2);
        EXPECT_TRUE(robot.Object().FindBelow("Part_armour_01_A")->IsActive());
        EXPECT_FALSE(robot.Object().FindBelow("Part_armour_01_B")->IsActive());
        EXPECT_NE(robot.GetConsumable(3), nullptr);
    }
};

TEST_F(ShoppingJourney, WhatABattleEarnsBuysWhatFightsInTheNextAndOutlastsARestart) {
    player = &AddInHangar({.profile = {{"Silver", PRICE_OF_ALL - 1}, {"Gold", 0}}});
    EnterBattle();
    ReturnToMainMenu();
    const int earned = StoredSilver();
    ASSERT_GE(earned, PRICE_OF_ALL);
    ASSERT_EQ(player->In(ProfileInfo::Gold), 0);

    TapAll({"btnShopWindow", "btnVehicle_2", "btnBuy", "btnBack"});
    TapAll({"btnArmory", "btnModule_Armor", "btnBuy", "btnDeliver"});
    // There is no gold yet, so the delivery leads to the bank instead of finishing the module.
    ASSERT_EQ(player->Page(), "Bank") << "a quick delivery costs gold";
    TapAll({"brimvale.gold_1", "btnYes"});
    stage.Await("the gold", [&] { return player->In(ProfileInfo::Gold) > 0; });
    // Noted before the deliveries, which are paid from it later.
    const int gold = player->In(ProfileInfo::Gold);
    player->Press(Key::Escape);
    // Delivers the first level, then buys and delivers the second: two deliveries at one gold
    // each, the (1 + 1) checked after the restart.
    TapAll({"btnModule_Armor", "btnDeliver", "btnBuy", "btnDeliver", "btnBack"});
    TapAll({"btnPattern", "btnBuy", "btnBack", "btnDecal", "btnBodykit_2", "btnBuy", "btnBack"});
    TapAll({"InventoryCell_2", "ConsumableCard_3/btnBuy"});
    player->Press(Key::Escape);
    EXPECT_EQ(StoredSilver(), earned - PRICE_OF_ALL);

    EnterBattle();
    player->In(ExpectAllThatWasBought);
    ReturnToMainMenu();
    const int silver = StoredSilver();

    player->Restart();
    player->AwaitHangar();
    EXPECT_EQ(player->In(ProfileInfo::Silver), silver);
    EXPECT_EQ(player->In(ProfileInfo::Gold), gold - (1 + 1));
    EnterBattle();
    player->In(ExpectAllThatWasBought);
}

TEST_F(ShoppingJourney, ABattleIsPaidOnceThoughTheServerIsAwayAtItsEnd) {
    using Kind = server::StagedFault::Kind;
    for (const Kind fault : {Kind::BadGateway, Kind::CutJson}) { // it hears nothing; it is not heard
        SCOPED_TRACE(NameOf(fault));
        player = &AddInHangar({.profile = {{"Silver", 0}}});
        EnterBattle();
        // Just the report of the battle is hit; other requests still get through.
        stage.Server().Misbehave({.kind = fault, .path = "/battle/events"});
        // ExcuseErrors gives the number of matching errors, so it serves as the condition that
        // ends the wait.
        stage.Await(
            "the game to give up", [&] { return ExcuseErrors("Battle result load failed!") > 0; }, 30);
        Tap("btnOk");
        ReturnToMainMenu();
        stage.Server().Misbehave({});
        // Time for the report to be sent again. The battle must count once, also when the server
        // had heard it the first time.
        stage.RunFor(3);
        EXPECT_EQ(player->StoredProfile()["Tanks"]["1"]["battlesCount"].AsInt(), 1);
        EXPECT_GT(StoredSilver(), 0);
        EXPECT_EQ(player->DifferenceToAccount(), "");
        player->Kill();
    }
}

} // namespace
