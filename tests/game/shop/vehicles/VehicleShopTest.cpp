/*
 * Plays through the vehicle shop as a customer would: looking at vehicles, buying them, leaving
 * and coming back. The tests compare three views that have to agree, namely the action box, the
 * model in the hangar and the silver the server has stored. Several stage a late or lost reply to
 * /shop/buyTank, where the game and the server know different things for a while. The last group
 * starts the server with an altered vehicle list to reach announced, hidden and VIP vehicles.
 */
#include "engine/ui2d/Ui2dSprite.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/UserVehicle.h"
#include "game/hangar/HangarController.h"
#include "game/shop/vehicles/DeltaBarsModule.h"
#include "game/shop/vehicles/ShopsFixture.h"
#include "game/ui/indicators/DeltaProgressBar.h"
#include "game/ui/prices/SaleSticker.h"

using namespace engine;
using namespace game;

namespace {

using VehicleShopTest = ShopsFixture;

TEST_F(VehicleShopTest, EachVehicleGetsItsBoxAndItsModel) {
    // The experience is just past the threshold of level 7, which leaves 2 and 4 for sale but 5
    // out of reach.
    Enter("btnShopWindow", {.profile = {{"Experience", ProfileInfo::ExperienceForLevel(7) + 1}}});
    using enum ActionBoxType;
    for (const auto& [vehicle, box] :
         {std::pair(2, Buy), {4, Sale}, {5, Inaccessible}, {21, BuyForReal}, {1, Installed}}) {
        Select(vehicle);
        EXPECT_EQ(Box(), box) << vehicle;
        // Exactly one child means that the model of the vehicle before has gone and the new one
        // has arrived.
        EXPECT_EQ(Model().Object().ChildCount(), 1) << vehicle;
    }
}

TEST_F(VehicleShopTest, AModelThatIsSelectedAgainWhileItLoadsComesOnce) {
    Enter("btnShopWindow");
    player->In([] {
        // No stage time passes between the three selections, so 2 is asked for again before its
        // first load had time to finish. Two children would mean that both loads were attached.
        for (const int vehicle : {2, 3, 2}) VehicleShop::Instance()->SelectItem(vehicle);
    });
    stage.RunFor(0.5);
    EXPECT_EQ(Model().Object().ChildCount(), 1);
}

TEST_F(VehicleShopTest, LeavingShowsTheInstalledVehicleAndReturningTheLastViewed) {
    Enter("btnShopWindow");
    Tap("btnVehicle_3");
    const DeltaProgressBar& armor = *player->In(DeltaBarsModule::Instance)->armorBar;
    // Base armor plus the gain of the upgrade at that level. Where FindUpgrade yields nothing, the
    // gain counts as 0.
    const auto armorOf = [&](int vehicle, int level) {
        return player->In([&] {
            const VehicleInfo& info = *GameData::vehicleInfos->find(vehicle)->second;
            const auto* upgrade = info.FindUpgrade(ModuleType::Armor, level);
            return info.BaseParameter(VehicleInfo::VehicleParameter::Armor) + (upgrade ? upgrade->primaryGain : 0);
        });
    };
    // The primary value belongs to the installed vehicle 1, the secondary one to vehicle 3 in
    // view.
    EXPECT_EQ(armor.PrimaryValue, armorOf(1, 0));
    EXPECT_EQ(armor.SecondaryValue, armorOf(3, 0));
    EXPECT_EQ(armor.PrimaryMax(), armorOf(2, 10)) << "the best of group 1, fully upgraded";
    Tap("btnBack");
    EXPECT_EQ(Model().Id, 1);
    Tap("btnShopWindow");
    EXPECT_EQ(Model().Id, 3);
}

TEST_F(VehicleShopTest, ALateReplyInstallsTheBoughtVehicleAndNotTheOneInView) {
    Enter("btnShopWindow");
    // Only the purchase is held back, by 2 seconds, so vehicle 3 is already in view when the reply
    // for vehicle 2 comes.
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::Late, .path = "/shop/buyTank", .seconds = 2});
    // Goes to the player directly, because the fixture's Tap would add 0.3 seconds after each
    // item. The second and third tap on btnBuy fall into the wait and must not buy anything.
    for (const char* item : {"btnVehicle_2", "btnBuy", "btnBuy", "btnVehicle_3", "btnBuy"}) player->Tap(item);
    stage.RunFor(3);
    EXPECT_EQ(player->In(ProfileInfo::InstalledVehicle), 2);
    // One price of 3,500 has gone, which leaves 996,500 in spite of three taps on btnBuy.
    EXPECT_EQ(StoredSilver(), 1'000'000 - 3'500);
    EXPECT_EQ(Box(), ActionBoxType::Buy);
}

TEST_F(VehicleShopTest, AfterALostReplyTheNextTapCostsNothing) {
    Enter("btnShopWindow");
    Select(4);
    // Holds only around this tap: the server takes the order and the money, but the game never
    // hears of it.
    player->losesReplies = true;
    Tap("btnBuy");
    player->losesReplies = false;
    const HangarController& hangar = *player->In(HangarController::Instance);
    // The request has to be given up before the shop can be used again, hence the long limit of
    // 90. ASSERT stops here, as the taps below would prove nothing during the wait.
    ASSERT_TRUE(stage.RunUntil([&] { return !hangar.isWaitingForSaving; }, 90));
    ExcuseErrors("/shop/buyTank");
    // The sticker is still there, so the game still takes vehicle 4 for unsold.
    EXPECT_TRUE(player->In([] { return VehicleShop::CellOf(4)->saleSticker->sprSaleSticker->IsActive(); }));

    Tap("btnOk"); // he was told
    Tap("btnBuy");
    EXPECT_EQ(Box(), ActionBoxType::Installed);
    // Two taps, one price: 1,000,000 - 46,750 = 953,250, both in the store and, by the next line,
    // in the game.
    EXPECT_EQ(StoredSilver(), 1'000'000 - 46'750);
    EXPECT_EQ(player->In(ProfileInfo::Silver), StoredSilver());
}

TEST_F(VehicleShopTest, AGameKilledBeforeTheReplyFindsWhatItPaidFor) {
    Enter("btnShopWindow");
    Tap("btnVehicle_2");
    player->losesReplies = true;
    Tap("btnBuy");
    player->Kill();
    player->losesReplies = false;
    // The server starts anew as well, so the purchase has to come from what it stored and not from
    // its memory.
    stage.RestartServer();
    player->Restart();
    player->AwaitHangar();
    Tap("btnShopWindow");
    Tap("btnVehicle_2");
    // Install and not Buy: the vehicle is owned, though the game died before it could put it in
    // use.
    EXPECT_EQ(Box(), ActionBoxType::Install);
    EXPECT_EQ(player->In(ProfileInfo::Silver), 1'000'000 - 3'500);
}

TEST_F(VehicleShopTest, TooLittleMoneyLeadsToTheBank) {
    // One silver less than the 3,500 that vehicle 2 costs.
    Enter("btnShopWindow", {.profile = {{"Silver", 3'499}}});
    Tap("btnVehicle_2");
    Tap("btnBuy");
    EXPECT_EQ(player->Page(), "Bank");
    EXPECT_EQ(StoredSilver(), 3'499);
}

class SpecialVehiclesTest : public ShopsFixture {
protected:
    static constexpr int ANNOUNCED = 2, HIDDEN = 3, HIDDEN_BUT_OWNED = 1, FOR_VIP = 8;

    SpecialVehiclesTest() : ShopsFixture(Options()) {}

    // Takes the game's own vehicle list, marks the four vehicles and returns the whole list as
    // server options. It is static because it runs as an argument of the base constructor, before
    // there is an object.
    static std::string Options() {
        Value tanks =
            server::ReadSettings(ProjectFolder() + "/content/server/options.json")["options"]["TanksData"]["tanks"];
        for (Value& tank : tanks.EditList()) {
            const int id = std::as_const(tank)["id"].AsInt();
            if (id == ANNOUNCED) tank.EditTable()["comingSoon"] = 1;
            if (id == HIDDEN || id == HIDDEN_BUT_OWNED) tank.EditTable()["hidden"] = 1;
            if (id == FOR_VIP) tank.EditTable()["isVip"] = true;
        }
        return WriteJson(Value::Table{{"TanksData", Value::Table{{"tanks", tanks}}}});
    }
};

TEST_F(SpecialVehiclesTest, AVehicleForVipPlayersOffersVipAtAnyLevel) {
    Enter("btnShopWindow", {.profile = {{"Experience", 0}}});
    Select(FOR_VIP);
    Tap("btnBuy");
    EXPECT_THAT(player->Message(), testing::HasSubstr("VIP"));
    // The tap brings an offer only; the 5,000 gold is untouched until the player agrees.
    EXPECT_EQ(player->StoredProfile()["Gold"].AsInt(), 5000);
}

TEST_F(SpecialVehiclesTest, AnAnnouncedOneShowsNothingOfItselfAndAHiddenOneOnlyToItsOwner) {
    Enter("btnShopWindow");
    EXPECT_FALSE(player->In([] { return VehicleShop::ContainsItem(HIDDEN); }));
    const auto hasPicture = [&](int id) {
        return player->In([&] { return VehicleShop::CellOf(id)->sprImage->Object().IsActive(); });
    };
    const SceneObject& bars = player->In(DeltaBarsModule::Instance)->Object();

    Select(ANNOUNCED);
    EXPECT_EQ(Box(), ActionBoxType::ComingSoon);
    EXPECT_EQ(Model().Object().ChildCount(), 1);
    EXPECT_FALSE(Model().CamParams);
    EXPECT_FALSE(hasPicture(ANNOUNCED));
    EXPECT_FALSE(bars.IsActive());

    // Carries the same hidden mark as vehicle 3, but the player owns it, and that alone brings
    // back its picture and the bars.
    Select(HIDDEN_BUT_OWNED);
    EXPECT_EQ(Box(), ActionBoxType::Installed);
    EXPECT_TRUE(hasPicture(HIDDEN_BUT_OWNED));
    EXPECT_TRUE(bars.IsActive());
}

} // namespace
