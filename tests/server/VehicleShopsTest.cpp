/*
 * Buys, installs and delivers vehicles, modules, camouflages and decals through the server's shop
 * addresses. A test starts a player with a chosen profile, posts form fields and compares the
 * error number or the profile changes of the reply, often also the profile that the server has
 * stored. Time passes only where a test adds seconds to `now`, so deliveries and rents end at
 * exact moments. Tests that need other prices or flags restart the server with changed options
 * before they start the player.
 */
#include <gtest/gtest.h>

#include "server/ServerFixture.h"

using namespace engine;

namespace {

constexpr int REFUSED = 1000, TOO_POOR = 3000, PRICE_CHANGED = 3001;
constexpr int LEVEL_20 = 511'500; ///< experience

class VehicleShopsTest : public ServerFixture {
protected:
    using Fields = std::vector<std::pair<std::string, std::string>>;

    // Entries of `more` replace those of the same name and add the others: {{"Gold", 0}} leaves
    // the silver and the experience as they are.
    void BeginRich(Value::Table more = {}) {
        Value::Table profile{{"Silver", 100'000}, {"Gold", 1000}, {"Experience", LEVEL_20}};
        for (const auto& [key, value] : more) profile[key] = value;
        BeginWith(profile);
    }
    Value Post(const std::string& path, const Fields& fields) {
        Form form;
        for (const auto& [name, value] : fields) form.Add(name, value);
        return Ask(path, form);
    }
    // Reads what the server has stored, not what a reply claims. The player must have begun, since
    // the account is used without a check.
    Value Kept() { return server->StoredAccount(own.id)->profile; }
    Value FirstVehicle() { return Kept()["Tanks"]["1"]; }
};

TEST_F(VehicleShopsTest, ARefusalChangesNothing) {
    // The number beyond an int is 2 - 2^32, which cut to 32 bits would be 2, a vehicle that
    // exists. The rows with a price send what the game showed: 3499 in silver, or 3500 in gold.
    // They end in PRICE_CHANGED although the purse is too small as well, so the price is compared
    // before the balance.
    const struct {
        const char* why;
        const char* path;
        Fields fields;
        int error;
    } REFUSALS[] = {
        // clang-format off
        {"unknown",        "/shop/buyTank",           {{"tankId", "19"}},                          REFUSED},
        {"no number",      "/shop/buyTank",           {{"tankId", "Heron"}},                       REFUSED},
        {"beyond an int",  "/shop/buyTank",           {{"tankId", "-4294967294"}},                 REFUSED},
        {"for real money", "/shop/buyTank",           {{"tankId", "21"}},                          REFUSED},
        {"level",          "/shop/buyTank",           {{"tankId", "3"}},                           REFUSED},
        {"silver",         "/shop/buyTank",           {{"tankId", "2"}},                           TOO_POOR},
        {"shown cheaper",  "/shop/buyTank",           {{"tankId", "2"}, {"price", R"({"value": "3499", "currency": "Silver"})"}}, PRICE_CHANGED},
        {"shown in gold",  "/shop/buyTank",           {{"tankId", "2"}, {"price", R"({"value": "3500", "currency": "Gold"})"}},   PRICE_CHANGED},
        {"not owned",      "/shop/installTank",       {{"tankId", "2"}},                           REFUSED},
        {"not owned",      "/shop/buyModule",         {{"tankId", "2"}, {"module", "Armor"}},      REFUSED},
        {"unknown",        "/shop/buyModule",         {{"tankId", "1"}, {"module", "None"}},       REFUSED},
        {"silver",         "/shop/buyModule",         {{"tankId", "1"}, {"module", "Armor"}},      TOO_POOR},
        {"not owned",      "/shop/deliverModule",     {{"tankId", "2"}},                           REFUSED},
        {"not owned",      "/shop/buyCamouflage",     {{"tankId", "2"}, {"camouflageId", "1"}},    REFUSED},
        {"unknown",        "/shop/buyCamouflage",     {{"tankId", "1"}, {"camouflageId", "99"}},   REFUSED},
        {"level",          "/shop/buyCamouflage",     {{"tankId", "1"}, {"camouflageId", "4"}},    REFUSED},
        {"gold",           "/shop/buyCamouflage",     {{"tankId", "1"}, {"camouflageId", "11"}},   TOO_POOR},
        {"not rented",     "/shop/installCamouflage", {{"tankId", "1"}, {"camouflageId", "1"}},    REFUSED},
        {"level",          "/shop/buyDecal",          {{"tankId", "1"}, {"decalId", "3"}},         REFUSED},
        {"silver",         "/shop/buyDecal",          {{"tankId", "1"}, {"decalId", "1"}},         TOO_POOR},
        {"not rented",     "/shop/installDecal",      {{"tankId", "1"}, {"decalId", "1"}},         REFUSED},
        {"not offered",    "/ads/watching/finished",  {{"screen", "delivery"}},                    REFUSED},
        // clang-format on
    };
    // One profile serves every row: it has too little silver and gold for the rows that end in
    // TOO_POOR, and too low a level for those marked so.
    BeginWith({{"Silver", 299}, {"Gold", 7}, {"Experience", 600}}); // level 2
    const Value before = Kept();
    for (const auto& [why, path, fields, error] : REFUSALS) {
        EXPECT_EQ(Post(path, fields)["error"].AsInt(), error) << path << ": " << why;
        // The whole profile is compared after each request, so a row can't pass on a changed state
        // to the next one.
        EXPECT_EQ(Kept(), before) << path << ": " << why;
    }
}

TEST_F(VehicleShopsTest, WhatIsHiddenOrOnlyAnnouncedIsNotSold) {
    const Value shipped =
        server::ReadSettings(ProjectFolder() + "/content/server/options.json")["options"]["TanksData"];
    for (const char* flag : {"hidden", "comingSoon"}) {
        // Each flag starts from a fresh copy; otherwise the second round would still carry the
        // flag of the first.
        Value catalogue = shipped;
        for (const char* list : {"tanks", "patterns", "decals"}) {
            for (Value& entry : catalogue.EditTable()[list].EditList()) entry.EditTable()[flag] = 1;
        }
        Restart(Value::Table{{"TanksData", catalogue}});
        // With this much money and experience, neither the balance nor the level explains a
        // refusal.
        BeginRich();
        EXPECT_EQ(Post("/shop/buyTank", {{"tankId", "2"}})["error"].AsInt(), REFUSED) << flag;
        EXPECT_EQ(Post("/shop/buyCamouflage", {{"tankId", "1"}, {"camouflageId", "1"}})["error"].AsInt(), REFUSED)
            << flag;
        EXPECT_EQ(Post("/shop/buyDecal", {{"tankId", "1"}, {"decalId", "1"}})["error"].AsInt(), REFUSED) << flag;
    }
}

TEST_F(VehicleShopsTest, WhatIsAskedForTwiceIsPaidOnce) {
    // The order of the rows matters: vehicle 4 has to be bought before its module, the module has
    // to be on its way before it can be delivered, and the camouflage is for the same vehicle. The
    // discounts are already in the prices: 55,000 less 15 % is 46,750, and 1800 less 20 % is 1440.
    const struct {
        const char* path;
        Fields fields;
        const char* balance;
        int price;
    } PURCHASES[] = {
        {"/shop/buyTank", {{"tankId", "4"}}, "Silver", 46'750}, // 15 % off
        {"/shop/buyModule", {{"tankId", "4"}, {"module", "Cannon"}}, "Silver", 600},
        {"/shop/deliverModule", {{"tankId", "4"}}, "Gold", 1},
        {"/shop/buyCamouflage", {{"tankId", "4"}, {"camouflageId", "3"}}, "Silver", 1440}, // of group 2, 20 % off
        {"/shop/buyDecal", {{"tankId", "1"}, {"decalId", "4"}}, "Gold", 3},
    };
    BeginRich();
    for (const auto& [path, fields, balance, price] : PURCHASES) {
        // Read anew for each row, because the rows before it have spent from the same purse.
        const int before = Kept()[balance].AsInt();
        const Value first = Unnumbered(Post(path, fields)["profileChanges"]);
        EXPECT_EQ(first[balance].AsInt(), before - price) << path;
        // The second request follows a restart and a new session of the same device, so a purchase
        // has to be recognised from what was stored. The reply must show the same balance as the
        // first one, not one lowered twice.
        Restart();
        Begin(own.device);
        EXPECT_EQ(Unnumbered(Post(path, fields)["profileChanges"]), first) << path;
    }
}

TEST_F(VehicleShopsTest, VipOpensItsVehiclesAtAnyLevelButItsKitsOnlyAtTheirs) {
    const Fields robot{{"tankId", "8"}}, tiger{{"tankId", "1"}, {"camouflageId", "5"}};
    Value robots = server::ReadSettings(contentFolder + "/options.json")["options"]["TanksData"]["tanks"];
    // Makes vehicle 8 the only one for VIPs, whatever the shipped options say of the others.
    for (Value& one : robots.EditList()) one.EditTable()["isVip"] = std::as_const(one)["id"].AsInt() == 8;
    Restart(Value::Table{{"TanksData", Value::Table{{"tanks", robots}}}});
    BeginRich();
    EXPECT_EQ(Post("/shop/buyTank", robot)["error"].AsInt(), REFUSED);
    EXPECT_EQ(Post("/shop/buyCamouflage", tiger)["error"].AsInt(), REFUSED);

    // VIP for one more minute and no experience at all: the vehicle that was refused at level 20
    // is now sold, while the camouflage is still refused.
    BeginRich({{"VipExpiration", now + 60}, {"Experience", 0}});
    EXPECT_EQ(Post("/shop/buyTank", robot)["status"].AsInt(), 1);
    EXPECT_EQ(Post("/shop/buyCamouflage", tiger)["error"].AsInt(), REFUSED);
}

TEST_F(VehicleShopsTest, AModuleThatHasArrivedUnseenIsNotPaidForAgain) {
    BeginRich();
    // The level says which step the game means to buy. Once level 1 is there, the same request
    // asks for something already paid for; without a level it would order the next step, as the
    // test of the highest level does.
    const Fields first{{"tankId", "1"}, {"module", "Armor"}, {"level", "1"}};
    const Value silver = Post("/shop/buyModule", first)["profileChanges"]["Silver"];
    now += 60;
    const Value again = Post("/shop/buyModule", first)["profileChanges"];
    EXPECT_EQ(again["Silver"], silver);
    EXPECT_EQ(again["Tanks"]["1"]["moduleLevels"]["Armor"].AsInt(), 1);
    // The reply also tells the game that nothing is on its way any more, which it could not know
    // while it still asked for level 1.
    EXPECT_EQ(again["Tanks"]["1"]["awaitedModule"].AsText(), "None");
}

TEST_F(VehicleShopsTest, OneModuleIsOnItsWayAtATimeUpToTheHighestLevel) {
    const Value options = server::ReadSettings(contentFolder + "/options.json")["options"]["TanksData"];
    // Indexed by the level the vehicle has before the purchase: entry 0 is the wait for level 1,
    // in minutes.
    const Value::List& minutesByLevel = options["modules"][0]["inventionTime"].AsList();
    const std::size_t highest = options["tanks"][0]["armorUpgrades"].Size();
    // The loop below takes one waiting time for each level, so a shorter list would be read past
    // its end.
    ASSERT_LE(highest, minutesByLevel.size());
    // Enough silver for every level, so that a refusal can't come from the price.
    BeginRich({{"Silver", 10'000'000}});
    const Fields armor{{"tankId", "1"}, {"module", "Armor"}};
    for (std::size_t level = 0; level < highest; ++level) {
        ASSERT_EQ(Post("/shop/buyModule", armor)["status"].AsInt(), 1);
        // Stops 10 seconds before the arrival, where another module must still be refused, and
        // then goes on to the exact moment. For a wait of 1 minute that is 50 seconds and then 10.
        now += minutesByLevel[level].AsInt() * 60 - 10;
        EXPECT_EQ(Post("/shop/buyModule", {{"tankId", "1"}, {"module", "Engine"}})["error"].AsInt(), REFUSED);
        now += 10;
    }
    // Nothing is on its way now, so this refusal comes from the highest level.
    EXPECT_EQ(Post("/shop/buyModule", armor)["error"].AsInt(), REFUSED);
    EXPECT_EQ(StoredProfile()["Tanks"]["1"]["moduleLevels"]["Armor"].AsInt(), highest);
}

TEST_F(VehicleShopsTest, ADeliveryAtOnceNeedsItsGold) {
    BeginRich({{"Gold", 0}});
    Post("/shop/buyModule", {{"tankId", "1"}, {"module", "Armor"}});
    EXPECT_EQ(Post("/shop/deliverModule", {{"tankId", "1"}})["error"].AsInt(), TOO_POOR);
    // The refused delivery must not lose the order: the module is still awaited.
    EXPECT_EQ(FirstVehicle()["awaitedModule"].AsText(), "Armor");
}

TEST_F(VehicleShopsTest, ADeliveryCostsNoMoreThanAGameShowsWhoseClockIsBehind) {
    Value modules = server::ReadSettings(contentFolder + "/options.json")["options"]["TanksData"]["modules"];
    // Armor begins at level 4 in this test, so the order is for the fifth level, whose price here
    // is 15.
    modules.EditList()[0].EditTable()["speedupPrices"] = Value::List{1, 2, 4, 8, 15, 25};
    Restart(Value::Table{{"TanksData", Value::Table{{"modules", modules}}}});
    BeginRich({{"Tanks", ReadJson(R"({"1": {"tankId": 1, "moduleLevels": {"Armor": 4}}})").value}});
    Post("/shop/buyModule", {{"tankId", "1"}, {"module", "Armor"}});
    // No time has passed since the order, so the whole wait is left. A game whose clock is behind
    // sees a little more time left, for which the price is lower, and the player is charged that
    // lower price.
    Post("/shop/deliverModule", {{"tankId", "1"}});
    EXPECT_EQ(Kept()["Gold"].AsInt(), 1000 - 13) << "two hours cost 15, a second more 13";
}

TEST_F(VehicleShopsTest, AVideoDeliversOnlyWhatIsNearlyThere) {
    BeginRich({{"Ads", ReadJson(R"({"deliveryScreen": {"show": true, "timeToShow": 30}})").value}});
    Post("/shop/buyModule", {{"tankId", "1"}, {"module", "Armor"}});
    const Fields video{{"screen", "delivery"}};
    // Just after the order more than the 30 seconds of timeToShow are left, so the video is not
    // accepted yet.
    EXPECT_EQ(Post("/ads/watching/finished", video)["error"].AsInt(), REFUSED);
    now += 30;
    EXPECT_TRUE(Post("/ads/watching/finished", video)["profileChanges"].IsNone()) << "the game raises its own level";
    // The module arrived with the first video, so there is nothing left for a second one to
    // deliver, and the level stays at 1.
    EXPECT_EQ(Post("/ads/watching/finished", video)["error"].AsInt(), REFUSED);
    EXPECT_EQ(FirstVehicle()["moduleLevels"]["Armor"].AsInt(), 1);
}

TEST_F(VehicleShopsTest, ARentEndsWithItsTime) {
    BeginRich();
    const Fields forest{{"tankId", "1"}, {"camouflageId", "1"}};
    Post("/shop/buyCamouflage", forest);
    Post("/shop/buyCamouflage", {{"tankId", "1"}, {"camouflageId", "3"}});
    // Puts on the first camouflage explicitly, so that the one in use is the one whose rent ends
    // first.
    Post("/shop/installCamouflage", forest);
    EXPECT_EQ(FirstVehicle()["camouflageId"].AsInt(), 1);

    now += server::DAY;
    EXPECT_EQ(Post("/shop/installCamouflage", forest)["error"].AsInt(), REFUSED);
    const Value vehicle = StoredProfile()["Tanks"]["1"];
    EXPECT_EQ(vehicle["camouflageId"].AsInt(), 0);
    // The other camouflage is rented for longer than a day and stays; only the ended one is
    // dropped, and 0 takes its place on the vehicle.
    EXPECT_EQ(vehicle["ownedCamouflages"].AsList().size(), 1u);
}

} // namespace
