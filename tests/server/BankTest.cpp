/*
 * Sells products, kits and fuel through the server and checks that payments are credited exactly
 * once and on the right terms. A test purchase is merely noted when it is reported, and a later
 * request of the same player credits it, so tests read the profile after the sale. Each test
 * begins with an account whose profile it chooses, and the fixture's clock decides which offers
 * and VIP times are still valid. The last tests repeat numbered requests, whose kept replies
 * protect against acting twice.
 */
#include "server/NumberedRequest.h"
#include "server/ServerFixture.h"

using namespace engine;

namespace {

constexpr int INVALID = static_cast<int>(server::ServerError::InvalidParameters);
constexpr int NO_MONEY = static_cast<int>(server::ServerError::NotEnoughMoney);

class BankServerTest : public ServerFixture {
protected:
    BankServerTest() {
        allowsTestPurchases = true;
        // The option is applied at a start, so the server has to be started again.
        Restart();
    }

    /// The error; 0 when the server has accepted it.
    int Sell(const std::string& product, const std::string& transaction, const std::string& shown = "") {
        Form form = With({{"transactionId", transaction}, {"productId", "brimvale." + product}});
        // Left out when empty, so that the server also meets reports without this field.
        if (!shown.empty()) form.Add("shown", shown);
        return Ask("/store/testPurchase", form)["error"].AsInt();
    }
    // Starting a battle costs fuel, which leaves room in the tank for a purchase.
    void BurnFuel() { Ask("/battle/start", With({{"timestamp", "1"}, {"json", R"({"tank": {"tankId": 1}})"}})); }
    Value BuyFuel(int number) { return Ask("/shop/buyFullFuel", With({{"requestNum", std::to_string(number)}})); }
};

TEST_F(BankServerTest, TheNextSaveCreditsEachTransactionOnce) {
    BeginWith({{"Gold", 0}});
    EXPECT_EQ(Sell("gold_2", "a"), 0);
    EXPECT_EQ(Sell("gold_2", "a"), 0);
    // Reporting a purchase doesn't change the profile yet.
    EXPECT_EQ(Stored("Gold").AsInt(), 0);
    EXPECT_EQ(Sell("gold_2", "b"), 0);
    // Noted but not yet credited purchases must survive a restart. Two different transactions then
    // give 2 * 350 = 700, although "a" was reported twice.
    Restart();
    EXPECT_EQ(Save("{}")["profileChanges"]["Gold"].AsInt(), 700);

    // A transaction that was already credited is still accepted, so the game can stop reporting
    // it, but it gives nothing more.
    EXPECT_EQ(Sell("gold_2", "a"), 0);
    EXPECT_TRUE(Save("{}")["profileChanges"].IsNone());
    EXPECT_EQ(Stored("Gold").AsInt(), 700);
}

TEST_F(BankServerTest, RefusesPurchasesThatCannotBe) {
    BeginWith({});
    ASSERT_EQ(Sell("gold_1", "of another player"), 0);
    // A new account, which then tries to use the first one's transaction.
    BeginWith({{"Gold", 0}});
    // The product names serve as transactions here. The rows below reuse "silver_1" for a
    // different product and try to buy the robot again.
    for (const char* product : {"silver_1", "21_robot"}) ASSERT_EQ(Sell(product, product), 0);
    const struct {
        const char* why;
        const char* product;
        std::string transaction;
    } rows[] = {
        {"unknown product", "platinum", "t"},
        {"no transaction", "gold_1", ""},
        {"endless transaction", "gold_1", std::string(200, 't')},
        {"another player's", "gold_1", "of another player"},
        {"a transaction of something else", "gold_4", "silver_1"},
        {"a robot again", "21_robot", "t"},
        {"the same in an offer", "21_robot_offer", "t"},
    };
    for (const auto& row : rows) EXPECT_EQ(Sell(row.product, row.transaction), INVALID) << row.why;
    // Back to the default of the options, under which even a proper test purchase is refused.
    allowsTestPurchases = server::ServerOptions().allowsTestPurchases;
    Restart();
    EXPECT_EQ(Sell("gold_1", "t"), INVALID) << "by default";
    EXPECT_EQ(StoredProfile()["Gold"].AsInt(), 0);
}

TEST_F(BankServerTest, OffersGiveMoreUnlessTheLimitIsReached) {
    for (const bool isReached : {false, true}) {
        BeginWith(
            {{"Silver", 0}, {"IsSilverDiscountLimitReached", isReached}, {"IsVipDiscountLimitReached", isReached}});
        // The account's id keeps the names apart: a transaction from the first round would belong
        // to another player in the second.
        Sell("silver_2", fmt::format("s{}", own.id));
        Sell("vip_30", fmt::format("v{}", own.id));
        const Value profile = StoredProfile();
        EXPECT_EQ(profile["Silver"].AsInt(), isReached ? 50'000 : 60'000);
        EXPECT_EQ(profile["VipExpiration"].AsInt64(), now + (isReached ? 30 : 33) * server::DAY);
    }
}

TEST_F(BankServerTest, WhatIsPaidIsDeliveredAsItWasShownHoweverLateItIsReported) {
    // The offer ends in a day and each row lets 30 days pass before it reports, so what was shown
    // has to count, not what is on offer now.
    Restart(Value::Table{{"DiscountOfferItems", Value::Table{{"endTime", now + server::DAY}}}});
    const struct {
        const char* product;
        const char* shown;
        int silver, gold, vipDays;
        // Rows without a robot of their own check number 1, which these accounts have anyway.
        int robot = 1;
    } rows[] = {{"silver_2", "60000", 60'000, 0, 0}, {"silver_2", "50000", 50'000, 0, 0},
                {"silver_2", "", 50'000, 0, 0}, // an older game doesn't say
                {"vip_30", "33", 0, 0, 33},          {"vip_30", "30", 0, 0, 30},
                {"gold_kit", "", 0, 100, 0},         {"vip_kit", "", 0, 0, 30},
                {"vehicle_kit", "", 0, 0, 0, 3},     {"21_robot_offer", "", 0, 100, 0, 21},
                {"starter_pack", "", 20'000, 150, 3}};
    for (const auto& row : rows) {
        SCOPED_TRACE(fmt::format("{} {}", row.product, row.shown));
        BeginWith({{"Silver", 0}, {"Gold", 0}});
        now += 30 * server::DAY;
        // A robot can be bought once only, so its rows stop after one purchase.
        for (int time = 1; time <= (row.robot == 1 ? 2 : 1); ++time) { // paid twice, delivered twice
            ASSERT_EQ(Sell(row.product, fmt::format("{}-{}", own.id, time), row.shown), 0);
            const Value profile = StoredProfile();
            EXPECT_EQ(profile["Silver"].AsInt(), row.silver * time);
            EXPECT_EQ(profile["Gold"].AsInt(), row.gold * time);
            EXPECT_EQ(profile["VipExpiration"].AsInt64(),
                      row.vipDays == 0 ? 0 : now + row.vipDays * time * server::DAY);
            EXPECT_TRUE(profile["Tanks"][std::to_string(row.robot)].IsTable());
        }
    }
}

TEST_F(BankServerTest, APurchaseThatAnEarlierServerHasNotedIsStillCredited) {
    BeginWith({{"Silver", 0}});
    ASSERT_EQ(Sell("silver_1", "a"), 0);
    // Without stored goods the server has to work out the contents from the product itself.
    server->ActFor(own.id, [](server::Call& call) { call.database.Run("UPDATE purchases SET goods = NULL"); });
    EXPECT_EQ(StoredProfile()["Silver"].AsInt(), 15'000);
}

TEST_F(BankServerTest, VipTimeAddsUpAndItsTankEndsWithIt) {
    BeginWith({{"VipExpiration", now + 100}});
    Sell("vip_3", "a");
    // The new days are added to the 100 seconds that were left instead of starting from now.
    EXPECT_EQ(StoredProfile()["VipExpiration"].AsInt64(), now + 100 + 3 * server::DAY);
    EXPECT_EQ(Stored("MaxFuel").AsInt(), 12);
    // Four days exceed the three bought and the 100 seconds, so the larger tank of 12 goes back to
    // 10.
    now += 4 * server::DAY;
    EXPECT_EQ(StoredProfile()["MaxFuel"].AsInt(), 10);
}

TEST_F(BankServerTest, KitsGiveWhatTheyShowAndAreNotOfferedAgain) {
    BeginWith({{"Gold", 0}});
    for (const char* kit : {"gold_kit", "vehicle_kit", "vip_kit"}) ASSERT_EQ(Sell(kit, kit), 0);
    const Value profile = StoredProfile();
    EXPECT_EQ(profile["Gold"].AsInt(), 100);
    EXPECT_EQ(profile["VipExpiration"].AsInt64(), now + 30 * server::DAY);
    EXPECT_EQ(profile["Tanks"]["3"]["camouflageId"].AsInt(), 5);
    EXPECT_EQ(profile["Tanks"]["3"]["ownedDecals"][0]["id"].AsInt(), 3);

    // Two days more than the kit pays for, so the award has to stop at 30 days of 20 gold.
    for (int day = 0; day < 32; ++day) {
        now += server::DAY;
        Begin(own.device);
    }
    EXPECT_EQ(Stored("GoldKitAwardVal").AsInt(), 30 * 20);
    EXPECT_EQ(Stored("Kits")["Newbie"].Size(), 0u);
}

TEST_F(BankServerTest, AKitIsWithdrawnFromTheOwnerOfItsRobot) {
    BeginWith({{"Silver", 1'000'000}, {"Experience", 1'000'000}});
    // Buying the robot for silver leaves two kits on offer, and the sale of the third is refused.
    EXPECT_EQ(Ask("/shop/buyTank", With({{"tankId", "3"}}))["profileChanges"]["Kits"]["Newbie"].Size(), 2u);
    EXPECT_EQ(Sell("vehicle_kit", "a"), INVALID);
}

TEST_F(BankServerTest, ARobotThatIsPaidForIsNotSoldForSilverToo) {
    BeginWith({{"Silver", 1'000'000}, {"Experience", 1'000'000}});
    // The kit is paid for but not credited yet when the shop request arrives. That request has to
    // take it into account, or the robot would be charged a second time.
    ASSERT_EQ(Sell("vehicle_kit", "a"), 0);
    EXPECT_EQ(Ask("/shop/buyTank", With({{"tankId", "3"}}))["profileChanges"]["Silver"].AsInt(), 1'000'000);
}

TEST_F(BankServerTest, SellsAFullTankToThoseWhoNeedItAndCanPay) {
    const struct {
        int gold;
        double fuel;
        std::int64_t vipUntil;
        int error;
        int goldAfter;
        double fuelAfter;
    } rows[] = {
        {3, 0.5, 0, 0, 0, 10}, {9, 10, now + 60, 0, 6, 12}, {2, 0.5, 0, NO_MONEY, 2, 0.5}, {9, 10, 0, 0, 9, 10}};
    for (const auto& row : rows) {
        BeginWith(
            {{"Gold", row.gold}, {"Fuel", row.fuel}, {"LastVisit", ToClock(Now())}, {"VipExpiration", row.vipUntil}});
        EXPECT_EQ(BuyFuel(1)["error"].AsInt(), row.error);
        EXPECT_EQ(Stored("Gold").AsInt(), row.goldAfter);
        EXPECT_EQ(Stored("Fuel").AsDouble(), row.fuelAfter);
    }
}

TEST_F(BankServerTest, ARepeatedRequestIsAnsweredAsBeforeAndActsOnce) {
    BeginWith({{"Gold", 0}, {"Fuel", 10}});
    BurnFuel();
    EXPECT_EQ(BuyFuel(1)["error"].AsInt(), NO_MONEY);
    // The money arrives without a numbered request. Number 1 still gets its first answer, although
    // the purchase could now be paid.
    server->ActFor(own.id, [](server::Call& call) { call.Change("Gold", 9); });
    EXPECT_EQ(BuyFuel(1)["error"].AsInt(), NO_MONEY) << "also a refusal";
    const Value first = BuyFuel(2);
    // Fuel is burnt again, so that a repeat which really bought would be possible and would show
    // in the gold.
    BurnFuel();
    Restart();
    EXPECT_EQ(WriteJson(BuyFuel(2)), WriteJson(first));
    EXPECT_EQ(Ask("/player/rateGame", With({{"requestNum", "2"}}))["error"].AsInt(), INVALID) << "for something else";
    // This number is just high enough to push the reply to number 2 out.
    Ask("/player/eula/accept", With({{"requestNum", std::to_string(2 + server::NumberedRequest::REPLIES_KEPT)}}));
    // Once the reply is gone the server can't tell whether it has acted, so it refuses rather than
    // buy again.
    EXPECT_EQ(BuyFuel(2)["error"].AsInt(), INVALID) << "its reply is no longer kept";
    // Of 9 gold one purchase took 3, however often it was sent.
    EXPECT_EQ(Stored("Gold").AsInt(), 6);

    Begin(own.device);
    BurnFuel();
    // The same number now counts as a new request and takes another 3 from the 6.
    EXPECT_EQ(BuyFuel(2)["profileChanges"]["Gold"].AsInt(), 3) << "a new session counts anew";
}

TEST_F(BankServerTest, ARepeatedRequestForTheProfileBringsItAsItStands) {
    BeginWith({{"Gold", 9}, {"Fuel", 10}});
    const auto load = [&] {
        return Ask("/player/save",
                   With({{"data", "{}"}, {"timestamp", "1"}, {"lastTimestamp", "0"}, {"requestNum", "1"}}));
    };
    const Value first = load();
    // Nothing has changed in between, so both replies are the same text.
    EXPECT_EQ(WriteJson(load()), WriteJson(first));
    BurnFuel();
    BuyFuel(2);
    // Repeating request 1 shows 9 - 3 = 6 gold, so a profile is read afresh and not taken from a
    // kept reply, which would set the game back.
    EXPECT_EQ(load()["profile"]["data"]["Gold"].AsInt(), 6);
}

} // namespace
