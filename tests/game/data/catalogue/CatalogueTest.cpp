/*
 * Loads a small catalogue of vehicles, modules and body kits through the same call that reads the
 * server's options, and checks what the game derives from it: locks, prices, discounts, vehicle
 * parameters, rents and texts. The fixture registers an upgrade record for vehicle 1 in the
 * profile and installs that vehicle. Tests edit this record and then ask the catalogue, the
 * profile or a freshly built vehicle for the result. Entries with missing or odd members are
 * loaded as well, to pin down what is kept, skipped or logged.
 */
#include "game/data/catalogue/BodykitData.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/catalogue/Entity.h"
#include "game/data/catalogue/GunShellInfo.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/catalogue/ModuleData.h"
#include "game/data/catalogue/PatternEntity.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/UserVehicle.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using Parameter = VehicleInfo::VehicleParameter;

namespace {

/// Two vehicles, all modules, a camouflage and a decal, with vehicle 1 installed.
class CatalogueTest : public GameFixture {
protected:
    CatalogueTest() {
        app.RunFor(2); // the clock counts as loaded from its first second on
        // Some entries are odd on purpose: vehicle 9 has an unknown type and shares position 5
        // with vehicle 1, the engine module has the unknown type "wheel", and the armor module has
        // no price ratio.
        Load(R"(
            "tanks": [
                {"id": 1, "tankName": "Badger", "position": 5, "tankGroup": 2, "baseArmor": 100, "baseDamage": 10,
                 "armorUpgrades": [{"primaryGain": 7}, {"primaryGain": 20}]},
                {"id": 7, "tankName": "Heron", "position": 1, "tankType": "heavy", "availabilityLevel": 2},
                {"id": 9, "position": 5, "tankType": "submarine"}],
            "modules": [{
                "speedupPrices": [5, 20, 50], "inventionTime": [10, 60, 240],
                "cannonInfo": {"type": "cannon", "primaryParameter": "damage", "priceRatio": 1.5, "prices": [100, 200, 400]},
                "reloaderInfo": {"type": "Reloader", "priceRatio": 0.33, "prices": [100]},
                "armorInfo": {"type": "Armor", "primaryParameter": "Armor", "prices": [100]},
                "engineInfo": {"type": "wheel"}, "tracksInfo": {"type": "Tracks"}}],
            "patterns": [{"id": 11, "lifetime": 24, "armorGain": 0.05, "damageGain": 0.1,
                          "pricesToGroups": [{"value": 3, "currency": "gold"}, {"value": 900}]}],
            "decals": [{"id": 2, "lifetime": 2, "speedGain": 0.125, "rofGain": 0.005}])");
        // The profile and the tests share this one record, so a change made through the pointer is
        // what the game sees.
        owned = std::make_shared<VehicleUpgrades>(1);
        ProfileInfo::vehicleUpgrades->insert_or_assign(1, owned);
        ProfileInfo::SetInstalledVehicle(1);
    }

    // Wraps the given members of TanksData in a document with the other sections that the loader
    // insists on. The text in others stands directly before "TanksData", so it has to end with a
    // comma unless it is empty. Returns whether the load succeeded.
    bool Load(const std::string& tanksData, const std::string& others = "") {
        JsonPrefs options(R"({"GameData": {}, "SocialSettings": {}, "BotSettings": {}, "MatchmakerSettings":
            {"rules": []}, "TournamentAwards": {}, "Chat": {}, "ProfileInfo": {}, "Maps": [], "ClanSettings": {},
            "DonateCatalog": [], )" +
                          others + R"("TanksData": {)" + tanksData + "}}");
        return GameData::LoadServerOptions(options);
    }
    /// With this many percent off for an hour.
    static std::shared_ptr<DiscountInfo> Discount(int percent, double seconds = 3600) {
        // The end is counted from the corrected clock of the game, so the discount lasts the given
        // seconds whatever the real date is.
        const double end = GameData::CorrectedCurrentTimeStamp().seconds + seconds;
        return std::make_shared<DiscountInfo>(JsonPrefs(Value::Table{{"discount", percent}, {"endTime", end}}));
    }
    // Builds a new vehicle on each call, from the upgrades as they stand at that moment.
    static UserVehicle Vehicle() { return UserVehicle(1, owned, UsualWeaponTypes::None); }

    // Static because Vehicle() is static. The constructor replaces it, so no upgrades carry over
    // from one test to the next.
    static inline std::shared_ptr<VehicleUpgrades> owned;
};

} // namespace

TEST_F(CatalogueTest, AVehicleIsLockedByLevelUntilOwned) {
    std::vector<int> ids;
    for (const auto& item : GameData::GetShopItems(ShopItemType::Vehicle)) ids.push_back(item->Id());
    // The shop sorts by position, not by id: vehicle 7 stands at 1, and vehicles 1 and 9 share
    // position 5.
    EXPECT_THAT(ids, ElementsAre(7, 1, 9));

    const VehicleInfo& heron = *(*GameData::vehicleInfos)[7];
    EXPECT_EQ(heron.tankType, VehicleInfo::TankType::Heavy);
    // A type that is not known, here "submarine", falls back to Light.
    EXPECT_EQ((*GameData::vehicleInfos)[9]->tankType, VehicleInfo::TankType::Light);
    EXPECT_EQ(heron.HangarShopItemSprite(), "unit_07");
    EXPECT_EQ(heron.TemplateNameHangar(), "07_ZGM_hangar");
    EXPECT_EQ(heron.ModuleUpgradesMaxLevel(ModuleType::Cannon), 0);
    EXPECT_TRUE(heron.LockCondition());
    ProfileInfo::SetExperience(500); // exactly the level: neither locked nor above it
    EXPECT_FALSE(heron.LockCondition());
    EXPECT_FALSE(heron.IsAvailableByLevel());
    // The experience goes back to nothing, so that owning the vehicle is the only thing left that
    // can unlock it.
    ProfileInfo::SetExperience(0);
    ProfileInfo::vehicleUpgrades->insert_or_assign(7, std::make_shared<VehicleUpgrades>(7));
    EXPECT_FALSE(heron.LockCondition()) << "an owned vehicle is never locked";
}

TEST_F(CatalogueTest, AnEntrysFlagsAreOffUnlessSet) {
    const DecalData plain(View("{}"));
    EXPECT_FALSE(plain.IsHidden() || plain.IsForVip() || plain.IsComingSoon());
    const DecalData both(View(R"({"hidden": 0, "isHidden": true, "isVip": true})"));
    // With both keys present, "hidden" decides: its 0 outweighs the true of "isHidden".
    EXPECT_FALSE(both.IsHidden());
    EXPECT_TRUE(both.IsForVip());
    EXPECT_FALSE(both.VipCondition());
}

TEST_F(CatalogueTest, MissingAndBrokenLists) {
    // None of these lists can be used, yet the load as a whole succeeds: a broken catalogue list
    // costs a log line, while a missing section makes the load fail.
    EXPECT_TRUE(Load(R"("tanks": 5, "modules": [{"speedupPrices": [1]}], "consumables": [])"));
    for (const char* line : {"Invalid tanks info format in server data", "Invalid Module info format in server data",
                             "No patterns info presented in data received from server!",
                             "No decals info presented in data received from server!",
                             "No consumableKits info presented in data received from server!"}) {
        EXPECT_TRUE(app.log.Has(line)) << line;
    }
    EXPECT_EQ(GameData::vehicleInfos->size(), 3u) << "what was there stays";
    EXPECT_EQ(GameData::moduleInventionTimes->size(), 3u);
}

TEST_F(CatalogueTest, AVehiclesGroupIsNeverNegative) {
    // The smallest int is the hardest case, because subtracting one from it would overflow.
    EXPECT_EQ(VehicleInfo(JsonPrefs(Value(Value::Table{{"tankGroup", INT_MIN}}))).vehicleGroup, 0);
}

TEST_F(CatalogueTest, QuickDeliveryPrice) {
    // The fixture's steps are 10, 60 and 240 minutes for 5, 20 and 50 gold, and the price is the
    // step's share. 10 minutes cost 10 / 10 * 5 = 5. 11 minutes fall into the next step, 11 / 60 *
    // 20 = 3.67, which gives 4, so a longer wait can be cheaper. 300 minutes go past the last
    // step: 300 / 240 * 50 = 62.5, expected as 62. No wait at all still costs 1.
    const std::pair<float, int> cases[] = {{0.f, 1}, {10.f, 5}, {11.f, 4}, {300.f, 62}};
    for (const auto& [minutes, price] : cases) EXPECT_EQ(GameData::GetQuickDeliveryPrice(minutes), price) << minutes;
}

TEST_F(CatalogueTest, ADiscountLowersThePriceUntilItEnds) {
    // 999 less 33 percent is 669.33 and gives 669. A discount of 130 percent would make the price
    // negative, so it stops at 0.
    const std::tuple<int, int, int> cases[] = {{1000, 15, 850}, {999, 33, 669}, {10, 100, 0}, {10, 130, 0}};
    for (const auto& [full, percent, price] : cases) {
        EXPECT_EQ(Discount(percent)->GetDiscountPrice(Price::Gold(full)), Price::Gold(price)) << full;
    }
    // With less than a whole second left, a discount is already over. One without an end time is
    // not active either.
    EXPECT_FALSE(Discount(10, 0.9)->IsActive());
    EXPECT_FALSE(DiscountInfo(View("{}")).IsActive());
    const auto ending = Discount(10, 3);
    // Right after creation there is no change to report. Once the 3 seconds are over, the discount
    // has gone from active to ended, and the same question is answered with yes.
    EXPECT_FALSE(ending->IsStateChanged());
    app.RunFor(4);
    EXPECT_TRUE(ending->IsStateChanged());
}

TEST_F(CatalogueTest, WhatThePlayerOwnsIsNoSale) {
    const auto offer = [](int id, int percent) {
        // Each list also holds an offer for id 99, which the loaded lists lack, so it must not
        // disturb the real one. Doubled braces are how fmt writes a single one.
        return fmt::format(R"([{{"id": {}, "discount": {}, "endTime": 9000000000}}, {{"id": 99}}])", id, percent);
    };
    const std::string offers = R"("DiscountOfferItems": {"TankOffers": )" + offer(7, 30) + R"(, "PatternOffers": )" +
                               offer(11, 20) + R"(, "KitOffers": )" + offer(4, 10) + "}, ";
    // Kit 4 stands there twice, and the load has to cope with that.
    ASSERT_TRUE(Load(R"("tanks": [{"id": 7}], "patterns": [{"id": 11}], "kits": [{"id": 4}, {"id": 4}])", offers));
    EXPECT_EQ(GameData::MaxVehicleDiscount(), 30);
    EXPECT_EQ(GameData::MaxPatternDiscount(), 20);
    EXPECT_EQ(GameData::MaxConsumableKitsDiscount(), 10);
    EXPECT_FALSE(GameData::IsDecalSaleGoing());
    // What the player owns is no sale to him.
    ProfileInfo::vehicleUpgrades->insert_or_assign(7, std::make_shared<VehicleUpgrades>(7));
    owned->SetCamouflageById(11);
    *GameData::isConsumableEnabled = false;
    // Each of the three offers is now ruled out for its own reason: vehicle 7 is owned, pattern 11
    // is owned, and kits do not count while consumables are switched off.
    EXPECT_FALSE(GameData::IsSaleGoing());
}

TEST_F(CatalogueTest, AModuleIsPricedByItsLevel) {
    const auto price = [](ModuleType type, int level) {
        return (*GameData::moduleInfos)[type]->GetPriceForLevel(level);
    };
    // The price of the level times the ratio: 200 * 1.5 = 300 for level 2. Level 9 takes the last
    // price, 400 * 1.5 = 600.
    EXPECT_EQ(price(ModuleType::Cannon, 2), Price::Silver(300));
    EXPECT_EQ(price(ModuleType::Cannon, 9), Price::Silver(600)) << "beyond the last level its price stays";
    EXPECT_EQ(price(ModuleType::Reloader, 1), Price::Silver(33));
    // Without a ratio in the document the price is multiplied by 0.
    EXPECT_EQ(price(ModuleType::Armor, 1), Price::Silver(0));
    // The unknown type "wheel" is logged and read as None, but the entry stays under the module
    // whose key it had.
    EXPECT_EQ((*GameData::moduleInfos)[ModuleType::Engine]->type, ModuleType::None);
    EXPECT_TRUE(app.log.Has("Can't parse value wheel"));
    owned->SetModuleLevel(ModuleType::Cannon, 1);
    // The cannon of the installed vehicle is at level 1, so the next upgrade is level 2.
    EXPECT_EQ((*GameData::moduleInfos)[ModuleType::Cannon]->GetPriceForNextUpgrade(), Price::Silver(300));
}

TEST_F(CatalogueTest, ModulesAndBodyKitsRaiseTheParameters) {
    EXPECT_EQ(Vehicle().Armor(), 100);
    owned->SetModuleLevel(ModuleType::Armor, 2);
    owned->SetCamouflageById(11);
    const UserVehicle vehicle = Vehicle();
    // 100 + 20 + 5. The gain of level 2 stands alone and is not added to the 7 of level 1, and the
    // 5 percent of the camouflage are taken from the base of 100, not from 120.
    EXPECT_FLOAT_EQ(vehicle.Armor(), 125);
    EXPECT_FLOAT_EQ(vehicle.Damage(), 11);
    EXPECT_EQ(vehicle.GetParameters(ModuleType::Armor, 2), vehicle.GetRealParameters(true, true, false));
    // A module preview leaves the camouflage out: 100 + 7, without the further 5.
    EXPECT_FLOAT_EQ(vehicle.GetParameters(ModuleType::Armor, 1)[Parameter::Armor], 107);
    // The tried body kit takes the place of the installed one. The catalogue has no pattern 99, so
    // only the module's 20 is left on top of the base.
    EXPECT_FLOAT_EQ(vehicle.GetParametersWithBodykit(99, ShopItemType::Pattern)[Parameter::Armor], 120);
    owned->SetModuleLevel(ModuleType::Armor, 9); // more than the vehicle has
    // A level for which the vehicle has no upgrade adds nothing, so just the base and the
    // camouflage remain.
    EXPECT_FLOAT_EQ(Vehicle().Armor(), 105);
    // Vehicles with the same id are equal even when their upgrades and weapon types differ.
    EXPECT_EQ(vehicle, UserVehicle(1, nullptr, UsualWeaponTypes::Machinegun));
}

// An id that the catalogue lacks, here together with null upgrades, gives zeros and empty tables
// instead of an exception.
TEST_F(CatalogueTest, VehicleOutsideTheCatalogue) {
    const UserVehicle unknown(99, nullptr, UsualWeaponTypes::None);
    EXPECT_EQ(unknown.Armor(), 0);
    EXPECT_TRUE(unknown.GetParameters(ModuleType::Armor, 2).empty());
    EXPECT_TRUE(unknown.GetParametersWithBodykit(11, ShopItemType::Pattern).empty());
}

TEST_F(CatalogueTest, ADiscountLowersTheRentOfEveryGroup) {
    PatternData& camo = *(*GameData::patternInfos)[11];
    EXPECT_EQ(camo.GetDiscountedPriceForGroup(0), Price::Gold(3));
    camo.SetDiscount(Discount(50));
    // Without a currency in the document the price is in silver. The discount changes the amount
    // and keeps the currency.
    EXPECT_EQ(camo.GetPriceForGroup(1), Price::Silver(900));
    EXPECT_EQ(camo.GetDiscountedPriceForGroup(1), Price::Silver(450));
    // Installed vehicle 1 has "tankGroup" 2 in the document, which is index 1 in the list of
    // prices.
    EXPECT_EQ(camo.DiscountedPriceWithCurrentVehicle(), Price::Silver(450));
}

TEST_F(CatalogueTest, InstallingABodyKitRentsIt) {
    const PatternData& camo = *(*GameData::patternInfos)[11];
    EXPECT_EQ(camo.GetPrice(), Price::Silver(900));
    EXPECT_EQ(camo.BodykitData::GetPrice(7), Price::Silver(900));
    EXPECT_EQ(camo.Progress(), 0);
    // 0.125 is shown as 12 percent and 0.005 as 0 percent. A gain that is set gets its line even
    // when it is shown as zero, while gains that are not set get none.
    EXPECT_THAT((*GameData::decalInfos)[2]->GetBonusesText(), testing::MatchesRegex("\\+12% .*\n\\+0% .*"));
    EXPECT_EQ(PatternData(View("{}")).GetBonusesText(), "");

    owned->SetCamouflageById(11);
    // The rent has just begun, so nearly its whole lifetime is left.
    EXPECT_NEAR(camo.Progress(), 1, 1e-4);
    owned->SetCamouflageById(99);
    EXPECT_EQ(owned->CamouflageId(), 11) << "one that the catalogue lacks changes nothing";
    // Zero takes the camouflage off the vehicle. The rent itself goes on, as the last line of this
    // test shows.
    owned->SetCamouflageById(0);
    EXPECT_EQ(owned->CamouflageId(), 0);
    owned->SetDecalById(2);
    app.RunFor(1);
    (*GameData::decalInfos)[2]->SetDiscount(Discount(50));
    // The decal has no price in the catalogue, so half of it is still nothing.
    EXPECT_EQ((*GameData::decalInfos)[2]->DiscountedPrice(), Price::Gold(0));

    ProfileInfo::RemoveExpiredBodykits();
    // One second into its lifetime the decal is not expired and stays on.
    EXPECT_EQ(owned->DecalId(), 2);
    // The rented decal is replaced by one whose time is already over, so the next cleaning has to
    // take it off the vehicle.
    owned->ownedDecals = {{2, std::make_shared<PurchasedDecal>(2, 0)}};
    ProfileInfo::RemoveExpiredBodykits();
    EXPECT_EQ(owned->DecalId(), 0);
    EXPECT_TRUE(owned->ownedCamouflages.contains(11));
}

TEST_F(CatalogueTest, VehicleUpgradesTravelAsJson) {
    owned->SetModuleLevel(ModuleType::Cannon, 2);
    owned->SetCamouflageById(11);
    owned->awaitedModule = ModuleType::Engine;
    owned->moduleReadyTime = GameData::CurrentTimeStamp() + 90;
    const Value written = owned->ToDictionary();
    // Goes through text and back, and compares the written forms, so a member lost on either way
    // shows up as a difference.
    EXPECT_EQ(Value(VehicleUpgrades::FromDictionary(Json(WriteJson(written)))->ToDictionary()), written);

    const auto read =
        VehicleUpgrades::FromDictionary(Json(R"({"awaitedModule": "cannon", "camouflageId": 3, "moduleReadyTime": 5e-7,
                 "ownedDecals": [{"id": 3, "lifetime": 24}],
                 "moduleLevels": {"cannon": 2, "wheel": 1, "armor": 2147483647, "reloader": -2147483648}})"));
    // The ready time of 5e-7 seconds reads as zero, and with no time to wait for, no module is
    // awaited.
    EXPECT_EQ(read->awaitedModule, ModuleType::None);
    EXPECT_EQ(read->CamouflageId(), 0);
    EXPECT_EQ(read->ModuleReadyTime(), UnixSecond());
    // The owned decal comes without an end of its rent, so it counts as expired.
    EXPECT_TRUE(read->ownedDecals[3]->IsDead());
    // The unknown module is dropped with a log line, and so are the levels at both ends of the int
    // range, without one being clamped to a usable level.
    EXPECT_EQ(read->moduleLevels, (VehicleUpgrades::Levels{{ModuleType::Cannon, 2}}));
    EXPECT_EQ(app.log.Count("Can't parse module level: wheel - 1"), 1);
}

TEST_F(CatalogueTest, AModuleIsAwaitedUntilItsTime) {
    owned->awaitedModule = ModuleType::Cannon;
    owned->moduleReadyTime = GameData::CurrentTimeStamp() + 300;
    EXPECT_NEAR(owned->AwaitedModuleDeliveryProgress(), 0.5, 1e-3); // 5 of 10 minutes
    EXPECT_TRUE(owned->IsWaitingForNeededModule(ModuleType::Cannon));
    EXPECT_EQ(owned->GetQuickDeliveryPrice(), Price::Gold(3));
    // Once the ready time has passed, nothing is awaited any more and there is nothing left to pay
    // for.
    owned->moduleReadyTime = GameData::CurrentTimeStamp() - 1;
    EXPECT_FALSE(owned->IsWaitingForAnyModule());
    EXPECT_EQ(owned->GetQuickDeliveryPrice(), Price::Gold(0));
}

TEST_F(CatalogueTest, AConsumableIsReadAsFarAsItGoes) {
    // Holds the keys that the reader asks for, so no parsing error is logged. The test later cuts
    // one out to see the difference.
    const char* const full = R"({"id": 5, "position": 1, "name": "Repair", "isHidden": false, "isVip": true,
        "price": {"value": 3, "currency": "Gold"}, "countToBuy": 1, "maxInBattle": 2, "firstDelay": 1, "reloadTime": 9,
        "duration": 4, "icon": "repair", "target": "Friend", "lifetime": 0, "isSuperWeapon": false,
        "effects": [{"parameter": "Armor", "modifier": "Sum", "value": 0.995}],
        "item": {"enabled": true, "modifier": "Sum", "value": 15}})";
    ConsumableInfo repair(Json(full).AsTable());
    EXPECT_FALSE(app.log.Has("Hangar consumable parsing errors!!!"));
    EXPECT_TRUE(repair.IsHealthKit() && repair.IsExtinguisher());
    // The effect names no duration of its own and takes the 4 seconds of the consumable.
    EXPECT_EQ(repair.effects[0].Duration(), 4);
    // "Sum" adds the item's 15 to the base damage of 10 of the installed vehicle.
    EXPECT_EQ(repair.CalcPower(), 25) << "without rocket damage the gun's counts";
    EXPECT_EQ(repair.LocalizedDescription(), "Repair");
    EXPECT_EQ(repair.GetIcon(true), "repair_square");
    // A value outside the enumeration must give no power instead of the last result.
    repair.powerModifier = static_cast<VehicleEffect::ModifierType>(7);
    EXPECT_EQ(repair.CalcPower(), 0);

    Value cut = Json(full);
    cut.EditTable().erase("reloadTime");
    // One missing key is reported with the id of the entry, but what could be read is kept.
    EXPECT_EQ(ConsumableInfo(cut.AsTable()).maxInBattle, 2);
    EXPECT_TRUE(app.log.Has("Hangar consumable parsing errors!!! consumable id = 5"));

    // The match is case-sensitive, so "missile" is no super weapon while "Missile" is one.
    const std::pair<const char*, SuperWeaponType> templates[] = {{"", SuperWeaponType::None},
                                                                 {"HeavyDrone", SuperWeaponType::Drone},
                                                                 {"Missile", SuperWeaponType::ATGW},
                                                                 {"missile", SuperWeaponType::None},
                                                                 {"GrenadeLauncher", SuperWeaponType::AGS}};
    for (const auto& [name, type] : templates) {
        repair.templateName = name;
        EXPECT_EQ(repair.SuperWeaponType(), type) << name;
    }
}

/// The time that is left counts anew with each use.
TEST_F(CatalogueTest, RemainingEffectOfEachUse) {
    ConsumableInfo boost(Json(R"({"id": 1, "duration": 4})").AsTable());
    // The second round would fail if the start of the first use were kept, as its 4 seconds are
    // long over by then.
    for (int use = 0; use < 2; ++use) {
        boost.SetActiveNow(true);
        EXPECT_NEAR(boost.Remain(), 4, 0.01);
        app.RunFor(3);
        EXPECT_NEAR(boost.Remain(), 1, 0.1);
        app.RunFor(3);
        // Six seconds after the start the rest is 0, not -2.
        EXPECT_EQ(boost.Remain(), 0);
        boost.SetActiveNow(false);
    }
}

TEST_F(CatalogueTest, KitsShellsAndMaps) {
    const ConsumableKitInfo kit(View(R"({"id": 1, "icon": "k", "items": [{"type": "money"}]})"));
    EXPECT_EQ(kit.icon, "k");
    // The item is incomplete and an error is logged, yet the kit keeps its icon and its item.
    EXPECT_EQ(kit.items.size(), 1u);
    EXPECT_EQ(app.log.Count("ConsumableKitInfo parsing errors!!!"), 1);

    using Shell = GunShellInfo::ShellType;
    // Shell types without an entry of their own get a substitute: the landmine the first shell,
    // the SACLOS missile the medium one.
    EXPECT_EQ(GunShellInfo::GetShellInfoForType(Shell::Landmine).shellTemplateName, "Shell_1");
    EXPECT_EQ(GunShellInfo::GetShellInfoForType(Shell::Missile_SACLOS).type, Shell::Missile_Med);

    // "mapLevel" is missing here, so "tutorMap" is not read although it is present.
    const MapInfo map(Json(R"({"mapId": 111, "isEnabled": true, "tutorMap": true})").AsTable(), 4);
    EXPECT_TRUE(map.isEnabled);
    EXPECT_FALSE(map.isTutorialMap) << "reading stops at the first missing key";
    EXPECT_TRUE(app.log.Has("Hangar maps parsing errors!!!"));
}

TEST_F(CatalogueTest, APriceShowsAHeapOfItsSize) {
    const std::tuple<Price, const char*> heaps[] = {
        {Price::Silver(-1), "gold_0"},      {Price::Silver(1000), "silver_0"}, {Price::Silver(1001), "silver_1"},
        {Price::Silver(90000), "silver_5"}, {Price::Gold(5), "gold_0"},        {Price::Gold(6), "gold_1"},
        {Price::Gold(26), "gold_5"}};
    for (const auto& [price, sprite] : heaps) EXPECT_EQ(price.GetBankSpriteByPriceRange(), sprite);
}

TEST_F(CatalogueTest, PricesTravelAsJson) {
    // The currency is read in any case, and the amount may be a string, which is also how it is
    // written.
    EXPECT_EQ(Price::FromDictionary(Json(R"({"currency": "GOLD", "value": "15"})")), Price::Gold(15));
    EXPECT_EQ(Price::FromDictionary({}), Price::Silver(0));
    EXPECT_EQ(WriteJson(Price::Gold(120).ToDictionary()), R"({"currency":"Gold","value":"120"})");
}

TEST_F(CatalogueTest, APatternsIdComesFromItsName) {
    // The number after the last underscore is the id. For a unique pattern it is multiplied by
    // 1000 and the leading number is added: 3 * 1000 + 5 = 3005, while the server knows it as
    // 3000. A name without an underscore has no id.
    const std::tuple<const char*, bool, std::optional<int>, std::optional<int>> cases[] = {
        {"pattern_12", false, 12, 12},
        {"5_tiger_3", true, 3005, 3000},
        {"tiger", false, {}, {}},
        {"tiger3", true, {}, {}}};
    for (const auto& [name, isUnique, parsed, server] : cases) {
        PatternEntity entity;
        entity.name = name;
        entity.IsUniquePattern = isUnique;
        EXPECT_EQ(entity.ParsedId(), parsed) << name;
        EXPECT_EQ(entity.ServerId(), server) << name;
    }
}

TEST_F(CatalogueTest, ACamouflageIdBelowOneRentsNothing) {
    // The catalogue does contain a pattern 0, so a plain lookup would find it and rent it.
    ASSERT_TRUE(Load(R"("patterns": [{"id": 0}, {"id": 11}])"));
    for (const int none : {0, -1}) {
        owned->SetCamouflageById(11);
        owned->SetCamouflageById(none);
        EXPECT_EQ(owned->CamouflageId(), 0);
        // Pattern 11 remains the single rent in both rounds.
        EXPECT_EQ(owned->ownedCamouflages.size(), 1u);
    }
}
