/*
 * Rents patterns and decals and checks the offer, the price and what the robot on show wears.
 * Tapping an item previews it, and btnBuy rents it or puts a paid one back on; leaving the page
 * returns the model to what is really worn. The box tells the state: Rent or RentSale for an
 * offer, Renting for the item worn, Rented for one that is paid but not worn. Rents last 24 hours,
 * which the tests cross by skipping time or by one very long frame.
 */
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/shop/bodykits/DecalPanel.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/vehicles/ShopsFixture.h"
#include "game/vehicles/cosmetics/BodykitController.h"

using namespace engine;
using namespace game;

namespace {

using BodyKitShopTest = ShopsFixture;

TEST_F(BodyKitShopTest, APreviewGoesWithThePageAndARentStays) {
    Enter("btnPattern");
    // The reference is kept while pages come and go, so the same model must stay in the hangar
    // throughout.
    const BodykitController& look = *Model().BodykitController;
    Tap("btnBack");
    EXPECT_EQ(look.CurrentCamoId(), 0);

    for (const char* item : {"btnPattern", "btnBodykit_3"}) Tap(item);
    EXPECT_EQ(Box(), ActionBoxType::RentSale);
    Tap("btnBuy");
    EXPECT_EQ(Box(), ActionBoxType::Renting);
    EXPECT_EQ(StoredSilver(), 1'000'000 - 720);
    Tap("btnBodykit_2");
    EXPECT_EQ(look.CurrentCamoId(), 2);
    // Kit 2 was merely looked at, so the model goes back to the rented 3 and not to bare paint.
    Tap("btnBack");
    EXPECT_EQ(look.CurrentCamoId(), 3);
}

TEST_F(BodyKitShopTest, ARentedKitIsInstalledAgainForNothing) {
    Enter("btnDecal");
    // Rents decal 1, then decal 2, and returns to 1, which is paid for but no longer worn.
    for (const char* item : {"btnBuy", "btnBodykit_2", "btnBuy", "btnBodykit_1"}) Tap(item);
    EXPECT_EQ(Box(), ActionBoxType::Rented);
    Tap("btnBuy");
    EXPECT_EQ(Upgrades()->DecalId(), 1);
    // 600 is the price of both rents together; putting decal 1 on again added nothing.
    EXPECT_EQ(StoredSilver(), 1'000'000 - 600);
}

TEST_F(BodyKitShopTest, TheSlotBeforeABattleNamesWhatEachDecalGives) {
    using enum VehicleInfo::VehicleParameter;
    player = &AddInHangar();
    // The loop walks over the shop's own container while its page is opened and left, so Selectors
    // must not change meanwhile.
    for (const auto& [id, cell] : player->In(DecalShop::Instance)->Selectors) {
        SCOPED_TRACE(id);
        Tap("btnDecal");
        player->In([decal = id] { DecalShop::Instance()->SelectItem(decal); });
        for (const char* item : {"btnBuy", "btnBack", "InventoryCell_0"}) Tap(item);

        const auto& slot = dynamic_cast<const DecalPanel&>(*player->In(ConsumablesPage::Instance)->decalPanel);
        // The slot has two layouts. A decal with both gains shows them in param2 and param3 under
        // one common object; a decal with a single gain shows its icon and param1. A gain without
        // an active icon counts as 0.
        const auto shown = [&](const SceneObject& icon, const Ui2dTextMesh& ofTwo) {
            return slot.all->IsActive() ? ofTwo.text : icon.IsActive() ? slot.param1->text : "0";
        };
        VehicleInfo::Parameters gains = cell->GetData<BodykitData>()->Gains();
        // Gains are fractions and the slot shows whole percents: 0.05 reads as 5.
        EXPECT_EQ(shown(*slot.armor, *slot.param2), fmt::format("{:.0f}", gains[Armor] * 100));
        EXPECT_EQ(shown(*slot.speed, *slot.param3), fmt::format("{:.0f}", gains[Speed] * 100));
        player->Press(Key::Escape);
    }
}

TEST_F(BodyKitShopTest, ARefusalIsShownAndTheButtonWorksAgain) {
    Enter("btnDecal");
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::ErrorCode, .path = "/shop/buyDecal", .error = 3000});
    Tap("btnBuy");
    // The error code also reaches the log, where it is expected.
    ExcuseErrors("3000");
    EXPECT_THAT(player->Message(), testing::HasSubstr("enough money"));
    stage.Server().Misbehave({});
    for (const char* item : {"btnOk", "btnBuy"}) Tap(item);
    EXPECT_EQ(Box(), ActionBoxType::Renting);
}

TEST_F(BodyKitShopTest, ARentThatEndsBeforeThePlayersEyesIsOfferedAgain) {
    Enter("btnDecal");
    Tap("btnBuy");
    player->Kill();
    // Ten seconds of the rent are left, some of which the start of the game uses up.
    stage.Skip(24 * 60 * 60 - 10);
    player->Restart();
    player->AwaitHangar();
    Tap("btnDecal");
    ASSERT_EQ(Box(), ActionBoxType::Renting);
    stage.RunFor(10);
    EXPECT_EQ(Box(), ActionBoxType::Rent);
}

TEST_F(BodyKitShopTest, ARentEndsAlsoInAGameThatStaysOpen) {
    Enter("btnPattern");
    for (const char* item : {"btnBuy", "btnBack"}) Tap(item);
    EXPECT_EQ(Model().BodykitController->CurrentCamoId(), 1);
    // A single frame takes the whole day, so the end of the rent cannot be met exactly; the second
    // after it gives the game time to notice.
    stage.Frame(24 * 60 * 60);
    stage.RunFor(1);
    EXPECT_EQ(Upgrades()->CamouflageId(), 0);
    EXPECT_EQ(Model().BodykitController->CurrentCamoId(), 0);
}

TEST_F(BodyKitShopTest, ARentThatEndsPaintsNoOtherRobotThatIsLookedAt) {
    Enter("btnDecal");
    for (const char* item : {"btnBuy", "btnBack"}) Tap(item);
    // The pattern is rented an hour after the decal. When 23 more hours have passed, the decal's
    // 24 are over and the pattern still has one to go.
    stage.Frame(60 * 60);
    for (const char* item : {"btnPattern", "btnBuy", "btnBack", "btnShopWindow", "btnVehicle_3"}) Tap(item);
    stage.Frame(23 * 60 * 60);
    stage.RunFor(1);
    ASSERT_EQ(Upgrades()->DecalId(), 0);
    ASSERT_EQ(Upgrades()->CamouflageId(), 1);
    // The end of the decal makes the game dress the model again, but robot 3 is on show. It must
    // not get the pattern of the robot that rented it.
    EXPECT_EQ(Model().BodykitController->CurrentCamoId(), 0);
}

TEST_F(BodyKitShopTest, WhatARobotKitBringsIsWornAlsoBelowItsLevel) {
    const Value::Table newcomer{{"Experience", 0}, {"LastLevelUpAward", 1}, {"Kits", Value::Table()}};
    Enter("btnBank", {.profile = newcomer});
    for (const char* item : {"Tabs/Kits", "brimvale.vehicle_kit", "btnBuy", "btnYes"}) Tap(item);
    player->GoToMainMenu();
    for (const char* item : {"btnShopWindow", "btnVehicle_3", "btnBuy", "btnBack"}) Tap(item);
    // Puts another item on first, so that the one from the kit is paid but not worn, and then
    // changes back to it. The kit brought pattern 5 and decal 3.
    const auto wearAgain = [&](const char* button, auto instance, int paid) {
        SCOPED_TRACE(button);
        const auto select = [&](int id) {
            player->In([&] { instance()->SelectItem(id); });
            stage.RunFor(0.3);
        };
        Tap(button);
        select(1);
        Tap("btnBuy");
        select(paid);
        EXPECT_EQ(Box(), ActionBoxType::Rented);
        Tap("btnBuy");
        EXPECT_EQ(Box(), ActionBoxType::Renting);
        player->GoToMainMenu();
    };
    wearAgain("btnPattern", PatternShop::Instance, 5);
    wearAgain("btnDecal", DecalShop::Instance, 3);
}

} // namespace
