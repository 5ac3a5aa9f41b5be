/*
 * Orders modules for a robot and checks when they arrive, on the model, in the bars and in the
 * account. A purchase starts a delivery that ends by time, by payment or by a video, and a second
 * one cannot start before that. ModuleShopTest shortens the deliveries to seconds, so the waits in
 * its tests are chosen to fall before or after 6 and 12 seconds. Several tests shift the clock or
 * stop the game during a delivery. The last test uses the shipped times instead.
 */
#include "game/shop/modules/ModuleShop.h"

#include "engine/ports/AdNetwork.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "game/data/options/GameData.h"
#include "game/shop/modules/Module.h"
#include "game/shop/vehicles/DeltaBarsModule.h"
#include "game/shop/vehicles/ShopsFixture.h"
#include "game/ui/indicators/DeltaProgressBar.h"

using namespace engine;
using namespace game;

namespace {

class ModuleShopTest : public ShopsFixture {
protected:
    /// The first level takes 6 seconds, the second 12.
    ModuleShopTest() : ShopsFixture(QuickDeliveries()) {}

    // Static because the base class needs the result before this object exists.
    static std::string QuickDeliveries() {
        Value modules =
            server::ReadSettings(ProjectFolder() + "/content/server/options.json")["options"]["TanksData"]["modules"];
        // The times are in minutes: 0.1 * 60 = 6 seconds and 0.2 * 60 = 12. They stand in the
        // first entry, and the tests of both Armor and Cannon count on them.
        modules.EditList()[0].EditTable()["inventionTime"] = Value::List{0.1, 0.2};
        return WriteJson(Value::Table{{"TanksData", Value::Table{{"modules", modules}}}});
    }
    int Level(ModuleType type) { return Upgrades()->GetModuleLevel(type); }
    // Adds the gain of the given level alone, since each gain already includes the lower levels.
    // With a base of 100 and gains of 10 and 25, level 2 gives 125 and not 135. The level must
    // exist among the upgrades.
    float ArmorOfBadger(int level) {
        const VehicleInfo& badger = *player->In(ProfileInfo::InstalledVehicleInfo);
        return badger.BaseParameter(VehicleInfo::VehicleParameter::Armor) +
               badger.FindUpgrade(ModuleType::Armor, level)->primaryGain;
    }
};

TEST_F(ModuleShopTest, AModuleArrivesByTimeOnTheModelAndInTheBars) {
    Enter("btnArmory");
    Tap("btnModule_Armor");
    // This part appears with level 2, so it stays hidden through both deliveries.
    SceneObject& plate = *Model().Object().FindBelow("Part_armour_01_A");
    const Asset<Material> plain = plate.Get<Renderer>()->SharedMaterial();
    for (const int level : {1, 2}) { // each part of the model stands for two
        Tap("btnBuy");
        EXPECT_FALSE(plate.IsActive());
        EXPECT_TRUE(player->Find("btnDeliver"));
        // Waits 8 and then 14 seconds, 2 more than each delivery takes.
        stage.RunFor(level * 6 + 2);
        EXPECT_EQ(Level(ModuleType::Armor), level);
        EXPECT_TRUE(player->Find("btnBuy"));
        EXPECT_EQ(player->In(DeltaBarsModule::Instance)->armorBar->PrimaryValue, ArmorOfBadger(level));
    }
    EXPECT_TRUE(plate.IsActive());
    EXPECT_TRUE(plate.Get<Renderer>()->SharedMaterial()->HasProperty("_Outline"));
    const auto glow = [&] { return plate.Get<Renderer>()->SharedMaterial()->GetColor("_OutlineColor").a; };
    const float before = glow();
    EXPECT_TRUE(stage.RunUntil([&] { return glow() != before; }, 1)) << "it pulses";
    Tap("btnBack");
    // The glow belongs to the shop. On leaving, the part must have the very material it had
    // before, or it would shine in the hangar.
    EXPECT_EQ(plate.Get<Renderer>()->SharedMaterial(), plain);
}

TEST_F(ModuleShopTest, ASecondModuleMustWaitForTheFirst) {
    Enter("btnArmory");
    for (const char* item : {"btnBuy", "btnModule_Engine", "btnBuy"}) Tap(item);
    EXPECT_THAT(player->Message(), testing::HasSubstr("on its way"));
    Tap("btnOk");
    // After the refusal, the shop turns from the engine back to the module that is being
    // delivered.
    EXPECT_EQ(player->In(ModuleShop::Instance)->ModuleInViewType(), ModuleType::Cannon);
    // Only the cannon was paid for.
    EXPECT_EQ(StoredSilver(), 1'000'000 - 600);
}

TEST_F(ModuleShopTest, TheTimeOfAModuleThatCameEarlyDoesNotBringTheNext) {
    Enter("btnArmory");
    for (const char* item : {"btnBuy", "btnDeliver", "btnBuy"}) Tap(item);
    // The 6 seconds of the first level run out here although it was delivered at once. They must
    // not complete the second, which needs 12 and arrives within the 14 seconds in total.
    stage.RunFor(8);
    EXPECT_EQ(Level(ModuleType::Cannon), 1);
    stage.RunFor(6);
    EXPECT_EQ(Level(ModuleType::Cannon), 2);
}

TEST_F(ModuleShopTest, AVideoBringsOneLevelAndItsTimeNoOther) {
    Enter("btnArmory", {.prepare = [] {
              // The script reports a loaded video, without which the free delivery could not be
              // tested.
              Ports::SetScript(AdNetwork::PORT, "CacheRewardedVideo", {.result = Value::List{"Cached"}});
          }});
    for (const char* item : {"btnBuy", "btnDeliverFree"}) Tap(item);
    ASSERT_TRUE(stage.RunUntil([&] { return Level(ModuleType::Cannon) == 1; }, 3));
    Tap("btnBuy");
    // Seven seconds are past the first level's time and short of the second's. A leftover timer
    // would raise the level in the game or in the account.
    stage.RunFor(7);
    EXPECT_EQ(Level(ModuleType::Cannon), 1);
    EXPECT_EQ(player->StoredProfile()["Tanks"]["1"]["moduleLevels"]["Cannon"].AsInt(), 1);
}

TEST_F(ModuleShopTest, AModuleArrivesWhileTheGameIsOff) {
    Enter("btnArmory");
    Tap("btnBuy");
    player->Kill();
    // A minute is far more than the 6 seconds, so the module must be there as soon as the hangar
    // opens.
    stage.Skip(60);
    player->Restart();
    player->AwaitHangar();
    EXPECT_EQ(Level(ModuleType::Cannon), 1);
    EXPECT_EQ(Upgrades()->awaitedModule, ModuleType::None);
}

/// A game keeps the time that the server told it at the start. When that is wrong, no module comes and none is sold.
TEST_F(ModuleShopTest, AClockThatJumpsHarmsNobody) {
    for (const bool isRestarted : {false, true}) {
        for (const int jump : {-3600, 3600}) {
            SCOPED_TRACE(fmt::format("{} s{}", jump, isRestarted ? ", server restarted" : ""));
            Enter("btnArmory");
            Tap("btnBuy");
            // The clock moves by an hour while the first module is on its way, which makes its end
            // lie far ahead or long past for the server.
            stage.Skip(jump);
            if (isRestarted) stage.RestartServer();
            Tap("btnDeliver");
            EXPECT_EQ(player->Message(), "");
            EXPECT_EQ(Level(ModuleType::Cannon), 1);
            Tap("btnBuy");
            // The second level needs 12 seconds, whatever the jump was.
            stage.RunFor(14);
            EXPECT_EQ(Level(ModuleType::Cannon), 2);
            Tap("btnBuy");
            EXPECT_EQ(player->StoredProfile()["Tanks"]["1"]["moduleLevels"]["Cannon"].AsInt(), 2);
            // The third purchase must be on its way in the account, not merely in the game, and
            // both must agree on the whole profile.
            EXPECT_EQ(player->StoredProfile()["Tanks"]["1"]["awaitedModule"].AsText(), "Cannon");
            EXPECT_EQ(player->DifferenceToAccount(), "");
            // The next round enters with a new player, so this game is ended first.
            player->Kill();
        }
    }
}

/// The reply that tells of the jump brings the module's new time, too.
TEST_F(ModuleShopTest, AModuleOnItsWayArrivesByTheClockThatWasSetBack) {
    Enter("btnArmory");
    Tap("btnBuy");
    stage.Skip(-3600);
    stage.RestartServer();
    // The save is made for its reply, which brings the server's new time to the game.
    player->In([] { ProfileInfo::SaveToServer(); });
    // Four seconds are less than the delivery takes and eight are more. A game that kept the old
    // end would be an hour off.
    stage.RunFor(4);
    EXPECT_EQ(Level(ModuleType::Cannon), 0);
    stage.RunFor(4);
    EXPECT_EQ(Level(ModuleType::Cannon), 1);
    Tap("btnBuy");
    EXPECT_EQ(player->Message(), "");
    EXPECT_EQ(player->DifferenceToAccount(), "");
}

TEST_F(ModuleShopTest, TheNameOfAPartTellsItsTypeAndStep) {
    Enter("btnArmory");
    const Module part = Module::Parse(*Model().Object().FindBelow("Part_recharge_01_C"));
    // The word in the name need not match the type: recharge stands for Reloader. The last letter
    // gives the step, so C becomes 3.
    EXPECT_EQ(part.type, ModuleType::Reloader);
    EXPECT_EQ(part.id, 3);
}

using ShippedModulesTest = ShopsFixture;

TEST_F(ShippedModulesTest, WaitingMakesNoDeliveryDearer) {
    AddInHangar().In([] {
        int before = 0;
        // Half minutes are exact in a float, so the steps add up without error and the longest
        // time is reached.
        for (float minutes = 0.5f; minutes <= GameData::moduleInventionTimes->back(); minutes += 0.5f) {
            const int price = GameData::GetQuickDeliveryPrice(minutes);
            // The price may stay equal or rise with the minutes left, so it can never rise while a
            // player waits.
            EXPECT_GE(price, before) << minutes;
            before = price;
        }
    });
}

} // namespace
