/*
 * Follows a profile document from the server through LoadProfile, partial updates through
 * ApplyProfileChanges, and the way back through PrepareForSave. Tests build the JSON with
 * Document, pass it on with Load or Change, then look at the ProfileInfo fields, the events and
 * the log. A full load needs all the members in Data and is refused without them, while a change
 * may hold a single member. Kits and offers are looked up in the product catalogue, so that must
 * be filled before a load.
 */
#include "engine/storage/Prefs.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/SessionsCounter.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/HangarController.h"
#include "game/rewards/SpecialMarketOfferData.h"
#include "game/shop/BankKits.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/social/SocialSettings.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

class ProfileStorageTest : public GameFixture {
protected:
    // A component counting its calls, to watch OnLastInviteChanged, which is a callback list and
    // not one of the events Heard reports.
    struct Listener : Component {
        void OnInvite() { ++invites; }
        int invites = 0;
    };

    ProfileStorageTest() {
        // Lets the app start up first, and only then fixes the server's time, so that the tests
        // begin from a known moment.
        app.RunFor(2);
        *GameData::ServerTime = Date::FromUnix(1e9);
        // The ids that the kits test refers to. The price of 2 is what the offer's old price is
        // worked out from.
        for (const char* id : {"brimvale.gold_kit", "brimvale.vip_kit", "brimvale.21_robot_offer"}) {
            const Value product = Value::Table{{"id", id}, {"isActive", true}, {"costForPlayer", 2}};
            GameData::productCatalog->insert_or_assign(id, std::make_shared<BrimvaleProduct>(JsonPrefs(product)));
        }
    }

    /// What the server keeps, at least.
    static Value Data() {
        return Json(R"({"Gold": 7, "Silver": 8, "NickName": "Ann", "Experience": 1000, "Fuel": 3.5, "MaxFuel": 10,
                        "LastVisit": 5, "CurrentTank": 1, "Tanks": {"1": {"tankId": 1}, "2": {"tankId": 2}}})");
    }
    /// `Data` with other members, or without one where the JSON is empty.
    static Value Document(std::initializer_list<std::pair<const char*, const char*>> changes = {}) {
        // Changes are applied in order to a fresh copy, so a later pair with the same key wins.
        // The values are JSON text, so a string needs its own quotes; an empty text removes the
        // member, and a null pointer isn't allowed.
        Value data = Data();
        for (const auto& [key, json] : changes) {
            if (*json) {
                data.EditTable()[key] = Json(json);
            } else {
                data.EditTable().erase(key);
            }
        }
        return Value::Table{{"data", data}, {"timestamp", 99}, {"playerId", 42}};
    }
    static bool Load(std::initializer_list<std::pair<const char*, const char*>> changes = {}) {
        return ProfileInfo::LoadProfile(Document(changes));
    }
    static void Change(const char* json) { ProfileInfo::ApplyProfileChanges(Json(json)); }
};

TEST_F(ProfileStorageTest, ANewPlayerStartsWithTheDefaults) {
    // Stored before the load, which picks the device id up from here.
    Prefs::SetText("GUID_Europe", "device");
    const auto load = StartTask(ProfileInfo::Load());
    app.RunUntil([&] { return load.IsDone(); }, 1);
    EXPECT_EQ(ProfileInfo::AppGuid(), "device");
    EXPECT_EQ(ProfileInfo::Silver(), 5000);
    EXPECT_EQ(ProfileInfo::Fuel(), 10);
    EXPECT_EQ(ProfileInfo::InstalledVehicle(), 1);
    EXPECT_TRUE(ProfileInfo::IsBattleTutorial());

    const Value saved = Json(ProfileInfo::PrepareForSave());
    std::string keys;
    for (const auto& [key, value] : saved.AsTable()) keys += key + " ";
    // The order of the members is compared too. Experience, nickname and vehicles are not among
    // them, so a save doesn't send these back.
    EXPECT_EQ(
        keys,
        "Gold Silver Fuel MaxFuel DoubleExpTanks CompletedTutorials InitialAcceleration "
        "OverallBattleStatisticsJson LaunchesCount TutorialIndex Achievements ConsumableInventoryPanelItems "
        "SuperWeaponsInventoryPanelItems Invert SliderControl FireOnDoubleTap HideMyFlag PushForDailyBonus "
        "PushForUpgrade PushForFuel VoiceDisabled AvatarOption ControlOption AutoAimingType LanguageIndex GameMode "
        "LastMapId LastSessionVipStatus ");
    EXPECT_EQ(saved["CompletedTutorials"].Size(), 7u);
    // The statistics are JSON text inside the JSON and need a second parse. The fallback of -1
    // tells a missing count from a real 0.
    EXPECT_EQ(Json(saved["OverallBattleStatisticsJson"].AsText())["BattlesCount"].AsInt(-1), 0);
}

TEST_F(ProfileStorageTest, AWholeProfileIsTakenOverAndAnnounced) {
    Listen({EventId::NickNameChanged, EventId::PlayerLevelChanged, EventId::VehicleSelected,
            EventId::ProfileMoneyChange, EventId::ShopInfoLoadedFromServer});
    // The 1000 experience from Data lies between 915 and 1500, which makes level 3. LanguageIndex
    // 0 is not taken as it stands: the index ends up above 0.
    ASSERT_TRUE(Load({{"Achievements", R"({"a": {"b": 1}})"},
                      {"OverallBattleStatisticsJson", R"("{\"BattlesCount\": 3}")"},
                      {"LanguageIndex", "0"},
                      {"Ads", R"({"deliveryScreen": {"show": true, "timeToShow": 60}})"},
                      {"EULA", "true"}}));
    EXPECT_THAT(Heard(), ElementsAre("NickNameChanged", "PlayerLevelChanged", "VehicleSelected 1",
                                     "ProfileMoneyChange 7 8", "ShopInfoLoadedFromServer"));
    EXPECT_EQ(*ProfileInfo::profileId, 42);
    EXPECT_EQ(*ProfileInfo::lastProfileSaveTimestamp, 99);
    EXPECT_EQ(ProfileInfo::Fuel(), 3.5);
    EXPECT_EQ((*ProfileInfo::savedAchievements)["a"]["b"].AsInt(), 1);
    EXPECT_EQ(BattleStatisticsManager::BattlesCount(), 3);
    EXPECT_GT(*ProfileInfo::languageIndex, 0);
    EXPECT_EQ(*ProfileInfo::timeToShowBtnModuleDeliveryForAdsViewing, 60);
    EXPECT_TRUE(*ProfileInfo::EULA);
    // Absent from the document, so this one is on by default.
    EXPECT_TRUE(*ProfileInfo::isPushForFuel);

    // Level 3 with two vehicles has passed these.
    std::string done;
    // One digit for each step in the order of the enum, '1' where it counts as completed.
    for (const Tutorials step : ValuesOf<Tutorials>()) done += ProfileInfo::IsTutorialCompleted(step) ? '1' : '0';
    EXPECT_EQ(done, "1111001");
}

/// A damaged profile must not leave a mix of two accounts.
TEST_F(ProfileStorageTest, DamagedProfileChangesNothing) {
    ASSERT_TRUE(Load());
    const std::string before = ProfileInfo::PrepareForSave();
    Listen({EventId::NickNameChanged, EventId::ProfileMoneyChange});
    // One damage for each of the nine members in Data: missing, of the wrong type, empty or
    // negative.
    const std::pair<const char*, const char*> damages[] = {
        {"Gold", "-1"},   {"Silver", ""},    {"NickName", "\"\""}, {"Experience", "\"many\""},
        {"Fuel", "-0.5"}, {"MaxFuel", "[]"}, {"LastVisit", ""},    {"CurrentTank", "-2"},
        {"Tanks", "{}"}};
    for (const auto& [key, json] : damages) {
        // The damaged member comes last, so for "Gold" the -1 replaces the 500. The valid new gold
        // and name ahead of it would show up below if a load stored values before it had checked
        // them all.
        EXPECT_FALSE(Load({{"Gold", "500"}, {"NickName", "\"Bob\""}, {key, json}})) << key;
        EXPECT_TRUE(app.log.Has(fmt::format("Can't read {} value", key))) << key;
    }
    EXPECT_FALSE(ProfileInfo::LoadProfile({}));
    EXPECT_FALSE(ProfileInfo::LoadProfile(Json(R"({"data": {}, "timestamp": 1})")));
    EXPECT_EQ(ProfileInfo::PrepareForSave(), before);
    // Checked apart from the saved text, which holds no nickname.
    EXPECT_EQ(ProfileInfo::PlayerName(), "Ann");
    EXPECT_TRUE(Heard().empty());
}

TEST_F(ProfileStorageTest, FuelTankByVehicle) {
    // Vehicle 6 raises a tank of 10 to 12, and without it a tank of 12 falls back to 10. A smaller
    // tank of 9 is left alone, and the key "x", not being a number, adds no vehicle.
    const std::tuple<const char*, const char*, int> cases[] = {
        {"10", R"({"6": {}})", 12}, {"12", R"({"1": {}})", 10}, {"9", R"({"1": {}, "x": {}})", 9}};
    for (const auto& [maxFuel, tanks, expected] : cases) {
        ASSERT_TRUE(Load({{"MaxFuel", maxFuel}, {"Tanks", tanks}}));
        EXPECT_EQ(ProfileInfo::MaxFuel(), expected) << tanks;
        EXPECT_EQ(ProfileInfo::vehicleUpgrades->size(), 1u) << tanks;
    }
}

TEST_F(ProfileStorageTest, ListsAreReplaced) {
    // The second round would show doubled entries if a load added to the lists instead of
    // replacing them.
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(Load({{"SocialActivity", R"(["joined", "danced"])"},
                          {"BrimvaleOffers", R"({"a": {"status": "installed"}, "b": {"status": "lost"}, "c": 1})"},
                          {"DoubleExpTanks", "[1, 2]"},
                          {"ConsumableInventoryPanelItems", "[5, 7]"},
                          {"SuperWeaponsInventoryPanelItems", "[8, 9]"}}));
        EXPECT_THAT(*ProfileInfo::socialActivity, ElementsAre(SocialAction::joined));
        // Only "a" is left: "lost" is no known status, and "c" is not a table.
        EXPECT_EQ(ProfileInfo::brimvaleOffers->size(), 1u);
        EXPECT_THAT(*ProfileInfo::doubleExpVehicles, ElementsAre(1, 2));
        // This panel has three slots, with -1 for an empty one. The panel below has a single slot,
        // so the 9 is cut off.
        EXPECT_THAT(*ProfileInfo::consumableInventoryPanelItems, ElementsAre(5, 7, -1));
        EXPECT_THAT(*ProfileInfo::superWeaponsInventoryPanelItems, ElementsAre(8));
    }
    // A document without these lists empties them; nothing is kept from the load before.
    ASSERT_TRUE(Load());
    EXPECT_TRUE(ProfileInfo::socialActivity->empty());
    EXPECT_TRUE(ProfileInfo::doubleExpVehicles->empty());
}

TEST_F(ProfileStorageTest, BrokenConsumablesAreLeftOut) {
    // "b" lacks its count and time, "c" is not a table and "d" repeats id 1. That makes three log
    // lines, and the first entry for id 1 keeps its count of 2.
    Change(R"({"Consumables": {"a": {"id": 1, "count": 2, "deathTime": 9}, "b": {"id": 2}, "c": 5,
                               "d": {"id": 1, "count": 7, "deathTime": 9}, "e": {"id": 3, "count": 4, "deathTime": 9}}})");
    EXPECT_EQ(ProfileInfo::consumableInventory->size(), 2u);
    EXPECT_EQ((*ProfileInfo::consumableInventory)[1]->count, 2);
    EXPECT_TRUE(ProfileInfo::HaveConsumable(3));
    EXPECT_EQ(app.log.Count("Error while parsing inventory data"), 3);
}

TEST_F(ProfileStorageTest, KitsAndTheOfferNeedAnActiveProduct) {
    // Of the newbie kits only the gold one is complete and has a product. The lower-case "newbie"
    // is not taken for the same type.
    const char* const kits = R"({
        "Base": {"itemId": "brimvale.21_robot_offer", "name": "n", "duration": 3600, "profit": 250, "tankId": 21},
        "Newbie": {"brimvale.gold_kit": {"needToShow": true, "availableFrom": 1, "availableTo": 2, "displayedAmount": 3,
                                         "dailyReward": 4, "duration": 5},
                   "brimvale.vip_kit": {"needToShow": true}, "brimvale.vehicle_kit": {}},
        "newbie": {"brimvale.gold_kit": {}}})";
    ASSERT_TRUE(Load({{"Kits", kits}}));
    ASSERT_EQ(ProfileInfo::bankKits->size(), 1u);
    const auto& newbie = (*ProfileInfo::bankKits)[BankKits::Type::Newbie];
    ASSERT_EQ(newbie.size(), 1u);
    // The page's name is the product id without its "brimvale." prefix, followed by "_details".
    EXPECT_EQ(newbie.begin()->second->Page(), "gold_kit_details");

    const auto& offer = *ProfileInfo::SpecialMarketOfferData;
    ASSERT_TRUE(offer);
    EXPECT_EQ(offer->KeyName(), "Robot21");
    // The price of 2 taken at a profit of 250 percent: 2 * 250 / 100 = 5.
    EXPECT_EQ(offer->OldPrice(), 5);
    EXPECT_EQ(offer->ItemsData().size(), 1u);
    app.RunFor(10);
    // The duration counts down with the app's time: 3600 - 10 = 3590.
    EXPECT_NEAR(offer->Duration(), 3590, 1);

    // Without "Kits" the bank kits go but the running offer stays, and a null "Base" leaves it
    // alone as well. Only a "Base" naming an unknown product ends it.
    ASSERT_TRUE(Load());
    EXPECT_TRUE(ProfileInfo::bankKits->empty());
    EXPECT_TRUE(ProfileInfo::HaveActualSpecialMarketOffer());
    ASSERT_TRUE(Load({{"Kits", R"({"Base": null})"}}));
    EXPECT_TRUE(ProfileInfo::HaveActualSpecialMarketOffer());
    ASSERT_TRUE(Load({{"Kits", R"({"Base": {"itemId": "unknown"}})"}}));
    EXPECT_FALSE(ProfileInfo::HaveActualSpecialMarketOffer());
    EXPECT_TRUE(app.log.Has("unknown product 'unknown'"));
}

TEST_F(ProfileStorageTest, ChangesAndTheirNotices) {
    ASSERT_TRUE(Load());
    Listen({EventId::ProfileMoneyChange, EventId::ShopInfoLoadedFromServer, EventId::FuelUpdated,
            EventId::FriendInviteSuccess});
    // The cases run on one profile, so the 9 gold from the first shows up in the later events. An
    // unreadable balance is still announced, with its old amounts.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"({"Gold": 9})", {"ProfileMoneyChange 9 8"}},
        {R"({"Gold": "none", "Silver": null})", {"ProfileMoneyChange 9 8"}}, // unreadable: the balance stays
        {R"({"WheelOfFortune": {"attempts": 2}, "DaysInARow": 3, "unknown": 1})", {}},
        {R"({"Fuel": 2.9})", {"FuelUpdated 2", "ProfileMoneyChange 9 8"}},
        {R"({"IsVipDiscountLimitReached": true})", {"ProfileMoneyChange 9 8"}},
        {R"({"DoubleExpTanks": []})", {"ProfileMoneyChange 9 8", "ShopInfoLoadedFromServer"}},
        {R"({"Tanks": {}})", {"ProfileMoneyChange 9 8", "ShopInfoLoadedFromServer"}},
        {R"({"IsFuelForInviteAvailable": false})", {}},
    };
    for (const auto& [json, events] : cases) {
        Change(json);
        EXPECT_EQ(Heard(), events) << json;
    }
    // An empty "Tanks" makes a full load fail, but as a change it leaves both vehicles in place.
    EXPECT_EQ(ProfileInfo::vehicleUpgrades->size(), 2u);
    EXPECT_EQ(*ProfileInfo::daysInARow, 3);
    EXPECT_TRUE(*ProfileInfo::IsVIPDiscountLimitReached);

    auto& listener = app.Create("Page").Add<Listener>();
    SocialSettings::OnLastInviteChanged->Add(On<&Listener::OnInvite>(&listener));
    Change(R"({"IsFuelForInviteAvailable": true})");
    Change(R"({"IsFuelForInviteAvailable": false})");
    // The callback runs for both flips of the flag, while the event is sent for only one of them.
    EXPECT_EQ(listener.invites, 2);
    EXPECT_THAT(Heard(), ElementsAre("FriendInviteSuccess"));
}

TEST_F(ProfileStorageTest, RefuelsByTheTimeAway) {
    ASSERT_TRUE(Load({{"Fuel", "1"}}));
    *GameData::refuellingTime = 100;
    // One unit of fuel takes 100 seconds, so 200 seconds away add 2 to the 1 in the tank. The
    // doubled braces are fmt's way of writing a plain one.
    const std::string lastVisit = fmt::format(R"({{"LastVisit": {}}})", GameData::CurrentTimeStamp().seconds - 200);
    Change(lastVisit.c_str());
    EXPECT_EQ(ProfileInfo::Fuel(), 1) << "only in the hangar";
    *GameData::ServerDataReceived = true;
    app.Create("Hangar").Add<HangarController>();
    Change(lastVisit.c_str());
    EXPECT_NEAR(ProfileInfo::Fuel(), 3, 0.01);
    *GameData::refuellingTime = 0;
    // With a refuelling time of 0 nothing is added, though the visit is as long ago as before.
    Change(lastVisit.c_str());
    EXPECT_NEAR(ProfileInfo::Fuel(), 3, 0.01) << "a server without refuelling";
}

TEST_F(ProfileStorageTest, SessionsAreCountedByTheDay) {
    constexpr double DAY = 86400;
    // Last day, sessions stored and sessions expected. Day 400 since 1970 is 400 - 365 = 35. The
    // same day adds one, an earlier day starts again at 1, and a stored day ahead of the clock
    // counts on as if it were today.
    const std::tuple<int, int, int> cases[] = {{0, 0, 1}, {35, 1, 2}, {34, 5, 1}, {36, 5, 6}}; // 35 days since 1971
    for (const auto& [lastDay, sessions, expected] : cases) {
        // A fresh App for each case, as a session is registered only once within a run.
        App run;
        App::Scope inside(run);
        *GameData::ServerTime = Date::FromUnix(400 * DAY + 5);
        // A last day of 0 stands for a first launch, with nothing stored at all.
        if (lastDay > 0) {
            Prefs::SetInt("LastSessionDay", lastDay);
            Prefs::SetInt("DailySessions", sessions);
        }
        SessionsCounter::RegisterNewSession();
        SessionsCounter::RegisterNewSession(); // an error line alone
        EXPECT_EQ(SessionsCounter::DailySessions(), expected) << lastDay;
        // The day is written back in every case, so the 36 ahead of the clock is corrected to 35.
        EXPECT_EQ(Prefs::Int("LastSessionDay"), 35);
    }
}
