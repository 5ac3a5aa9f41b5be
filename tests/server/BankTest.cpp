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
        Restart();
    }

    /// The error; 0 when the server has accepted it.
    int Sell(const std::string& product, const std::string& transaction) {
        return Ask("/store/testPurchase",
                   With({{"transactionId", transaction}, {"productId", "brimvale." + product}}))["error"]
            .AsInt();
    }
    void BurnFuel() { Ask("/battle/start", With({{"timestamp", "1"}, {"json", R"({"tank": {"tankId": 1}})"}})); }
    Value BuyFuel(int number) { return Ask("/shop/buyFullFuel", With({{"requestNum", std::to_string(number)}})); }
};

TEST_F(BankServerTest, TheNextSaveCreditsEachTransactionOnce) {
    BeginWith({{"Gold", 0}});
    EXPECT_EQ(Sell("gold_2", "a"), 0);
    EXPECT_EQ(Sell("gold_2", "a"), 0);
    EXPECT_EQ(Sell("gold_2", "b"), 0);
    EXPECT_EQ(Stored("Gold").AsInt(), 0);
    Restart();
    EXPECT_EQ(Save("{}")["profileChanges"]["Gold"].AsInt(), 700);

    EXPECT_EQ(Sell("gold_2", "a"), 0);
    EXPECT_TRUE(Save("{}")["profileChanges"].IsNone());
    EXPECT_EQ(Stored("Gold").AsInt(), 700);
}

TEST_F(BankServerTest, RefusesPurchasesThatCannotBe) {
    BeginWith({});
    ASSERT_EQ(Sell("gold_1", "of another player"), 0);
    BeginWith({{"Gold", 0}});
    for (const char* product : {"silver_1", "21_robot", "vip_kit"}) ASSERT_EQ(Sell(product, product), 0);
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
        {"a kit again", "vip_kit", "t"},
    };
    for (const auto& row : rows) EXPECT_EQ(Sell(row.product, row.transaction), INVALID) << row.why;
    now += 4 * server::DAY;
    EXPECT_EQ(Sell("gold_kit", "t"), INVALID) << "its offer is over";
    allowsTestPurchases = server::ServerOptions().allowsTestPurchases;
    Restart();
    EXPECT_EQ(Sell("gold_1", "t"), INVALID) << "by default";
    EXPECT_EQ(StoredProfile()["Gold"].AsInt(), 0);
}

TEST_F(BankServerTest, OffersGiveMoreUnlessTheLimitIsReached) {
    for (const bool isReached : {false, true}) {
        BeginWith(
            {{"Silver", 0}, {"IsSilverDiscountLimitReached", isReached}, {"IsVipDiscountLimitReached", isReached}});
        Sell("silver_2", fmt::format("s{}", own.id));
        Sell("vip_30", fmt::format("v{}", own.id));
        const Value profile = StoredProfile();
        EXPECT_EQ(profile["Silver"].AsInt(), isReached ? 50'000 : 60'000);
        EXPECT_EQ(profile["VipExpiration"].AsInt64(), now + (isReached ? 30 : 33) * server::DAY);
    }
}

TEST_F(BankServerTest, VipTimeAddsUpAndItsTankEndsWithIt) {
    BeginWith({{"VipExpiration", now + 100}});
    Sell("vip_3", "a");
    EXPECT_EQ(StoredProfile()["VipExpiration"].AsInt64(), now + 100 + 3 * server::DAY);
    EXPECT_EQ(Stored("MaxFuel").AsInt(), 12);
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

    for (int day = 0; day < 32; ++day) {
        now += server::DAY;
        Begin(own.device);
    }
    EXPECT_EQ(Stored("GoldKitAwardVal").AsInt(), 30 * 20);
    EXPECT_EQ(Stored("Kits")["Newbie"].Size(), 0u);
}

TEST_F(BankServerTest, AKitIsWithdrawnFromTheOwnerOfItsRobot) {
    BeginWith({{"Silver", 1'000'000}, {"Experience", 1'000'000}});
    ASSERT_EQ(Ask("/shop/buyTank", With({{"tankId", "3"}}))["status"].AsInt(), 1);
    EXPECT_EQ(Sell("vehicle_kit", "a"), INVALID);
    EXPECT_EQ(Save("{}")["profileChanges"]["Kits"]["Newbie"].Size(), 2u);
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
        BeginWith({{"Gold", row.gold},
                   {"Fuel", row.fuel},
                   {"LastVisit", server::GameClock(now)},
                   {"VipExpiration", row.vipUntil}});
        EXPECT_EQ(BuyFuel(1)["error"].AsInt(), row.error);
        EXPECT_EQ(Stored("Gold").AsInt(), row.goldAfter);
        EXPECT_EQ(Stored("Fuel").AsDouble(), row.fuelAfter);
    }
}

TEST_F(BankServerTest, ARepeatedRequestIsAnsweredAsBeforeAndActsOnce) {
    BeginWith({{"Gold", 0}, {"Fuel", 10}});
    BurnFuel();
    EXPECT_EQ(BuyFuel(1)["error"].AsInt(), NO_MONEY);
    server->ActFor(own.id, [](server::Call& call) { call.Change("Gold", 9); });
    EXPECT_EQ(BuyFuel(1)["error"].AsInt(), NO_MONEY) << "also a refusal";
    const Value first = BuyFuel(2);
    BurnFuel();
    Restart();
    EXPECT_EQ(WriteJson(BuyFuel(2)), WriteJson(first));
    EXPECT_EQ(Ask("/player/rateGame", With({{"requestNum", "2"}}))["error"].AsInt(), INVALID) << "for something else";
    Ask("/player/eula/accept", With({{"requestNum", std::to_string(2 + server::NumberedRequest::REPLIES_KEPT)}}));
    EXPECT_EQ(BuyFuel(2)["error"].AsInt(), INVALID) << "its reply is no longer kept";
    EXPECT_EQ(Stored("Gold").AsInt(), 6);

    Begin(own.device);
    EXPECT_EQ(BuyFuel(2)["profileChanges"]["Gold"].AsInt(), 3) << "a new session counts anew";
}

} // namespace
