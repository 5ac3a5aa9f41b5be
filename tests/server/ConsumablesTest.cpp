/*
 * Buys packs, rented weapons and kits as the fixture's own player and checks what is paid, what is
 * given and what is refused. A test sets the purse with BeginWith, asks the shop, and compares the
 * profileChanges in the reply or the profile that the server has stored. Repeated requests are
 * told apart by their number and by the list of those whose replies the game has missed.
 */
#include <gmock/gmock.h>

#include "engine/http/Signature.h"
#include "engine/value/Json.h"
#include "server/ServerFixture.h"

using engine::Value;
using server::DAY;

namespace {

class ConsumablesServerTest : public ServerFixture {
protected:
    Value Buy(const char* id) { return Ask("/shop/buyConsumable", With({{"consumableId", id}})); }
    std::int64_t SecondsLeft(const char* id) {
        // The profile keeps the moment at which a rental ends, not its length, so the time left is
        // reckoned from the fixture's clock.
        return StoredProfile()["Consumables"][id]["deathTime"].AsInt64() - ToClock(Now()).Whole();
    }
};

TEST_F(ConsumablesServerTest, APackIsPaidAndAddedToTheStock) {
    BeginWith({{"Silver", 800}});
    const Value changes = Buy("1")["profileChanges"];
    EXPECT_EQ(changes["Silver"], Value(0));
    EXPECT_EQ(changes["Consumables"]["1"]["count"].AsInt(), 3 + 5);
    // The reply brings the whole stock and not just the pack that was bought, so it must equal
    // what is stored.
    EXPECT_EQ(WriteJson(StoredProfile()["Consumables"]), WriteJson(changes["Consumables"]));
}

TEST_F(ConsumablesServerTest, ASuperWeaponIsRentedOnTopOfTheTimeThatIsLeft) {
    BeginWith({{"Gold", 100}});
    Buy("101");
    now += 3600;
    Buy("101");
    // After an hour DAY - 3600 seconds were left, and the second rental adds a DAY to them.
    EXPECT_EQ(SecondsLeft("101"), 2 * DAY - 3600);
    now += 5 * DAY;
    Buy("101");
    // The rental ran out days ago. The new one counts from now, as adding to the old end would
    // give a time that is already past.
    EXPECT_EQ(SecondsLeft("101"), DAY);
}

TEST_F(ConsumablesServerTest, AKitCostsItsDiscountedPriceAndGivesAllItsItems) {
    BeginWith({{"Gold", 27}});
    const Value changes = Ask("/shop/buyKit", With({{"kitId", "2"}}))["profileChanges"];
    EXPECT_EQ(changes["Gold"], Value(0));
    EXPECT_EQ(changes["Consumables"]["4"]["count"].AsInt(), 10);
    EXPECT_EQ(changes["Consumables"]["5"]["count"].AsInt(), 10);
    EXPECT_EQ(SecondsLeft("101"), DAY);
}

TEST_F(ConsumablesServerTest, APackThatIsAskedForAgainAfterAMissedReplyIsSoldOnce) {
    const struct {
        const char* what;
        // Pack 3 costs 500 and pack 1 costs 800. In "another pack between" request 3 repeats the
        // first one, so 500 + 800 = 1300 are spent. In "never arrived" the server has not seen
        // request 1 and has to sell. In "overtaken" request 1 comes after its own repetition and
        // must not be sold again. A list that cannot be read counts as empty, so both requests are
        // paid.
        std::vector<std::array<const char*, 3>> requests; ///< number, missed ones, consumable
        int silverSpent;
    } rows[] = {
        {"heard, and bought again", {{"1", "", "3"}, {"2", "", "3"}}, 1000},
        {"missed twice", {{"1", "", "3"}, {"2", "[1]", "3"}, {"3", "[1,2]", "3"}}, 500},
        {"never arrived", {{"2", "[1]", "3"}}, 500},
        {"overtaken by its repetition", {{"2", "[1]", "3"}, {"1", "", "3"}}, 500},
        {"another pack between", {{"1", "", "3"}, {"2", "[1]", "1"}, {"3", "[1,2]", "3"}}, 1300},
        {"no list", {{"1", "", "3"}, {"2", "{\"1\": [", "3"}}, 1000},
    };
    for (const auto& row : rows) {
        // The purse is filled anew for each row, so that the sums do not run into one another.
        BeginWith({{"Silver", 5000}});
        for (const auto& [number, missed, id] : row.requests)
            Ask("/shop/buyConsumable", With({{"consumableId", id}, {"requestNum", number}, {"missed", missed}}));
        EXPECT_EQ(Stored("Silver").AsInt(), 5000 - row.silverSpent) << row.what;
    }
}

TEST_F(ConsumablesServerTest, AMissedRefusalDoesNotCountAsAPurchase) {
    BeginWith({{"Silver", 0}});
    Ask("/shop/buyConsumable", With({{"consumableId", "3"}, {"requestNum", "1"}}));
    // Request 1 failed for want of silver. Now that there is enough, its repetition must be
    // carried out and not be taken for a purchase already made.
    server->ActFor(own.id, [](server::Call& call) { call.Change("Silver", 500); });
    Ask("/shop/buyConsumable", With({{"consumableId", "3"}, {"requestNum", "2"}, {"missed", "[1]"}}));
    EXPECT_EQ(Stored("Consumables")["3"]["count"].AsInt(), 5);
}

TEST_F(ConsumablesServerTest, ARefusalChangesNothing) {
    // Each entry has one reason to be refused: 101 against a purse of 100, gold that the player
    // lacks, VIP, hidden, or a level too high. The first item of kit 6 is in order and the second
    // does not exist, so nothing of the kit may be given or paid.
    const Value changed = engine::ReadJson(R"({"TanksData": {
        "consumables": [
            {"id": 1, "price": {"value": 101, "currency": "silver"}},
            {"id": 2, "price": {"value": 1, "currency": "silver"}, "isVip": true},
            {"id": 3, "price": {"value": 1, "currency": "silver"}, "isHidden": true},
            {"id": 4, "price": {"value": 1, "currency": "gold"}}],
        "kits": [
            {"id": 1, "price": {"value": 101, "currency": "silver"}},
            {"id": 3, "price": {"value": 1, "currency": "silver"}, "isVip": true},
            {"id": 4, "price": {"value": 1, "currency": "silver"}, "isHidden": true},
            {"id": 5, "price": {"value": 1, "currency": "silver"}, "availabilityLevel": 9},
            {"id": 6, "price": {"value": 1, "currency": "silver"},
             "items": [{"consumable": {"id": 1, "amount": 1}}, {"consumable": {"id": 99, "amount": 1}}]}]}})")
                              .value;
    Restart(changed);
    BeginWith({{"Silver", 100}, {"Gold", 0}});
    const std::string before = WriteJson(StoredProfile());
    const struct {
        const char* path;
        const char* field;
        // 3000 stands for too little money and 1000 for what this player cannot buy or what is no
        // known id. Kit 6 alone gives 1002.
        std::vector<std::pair<const char*, int>> errorById;
    } paths[] = {
        {"/shop/buyConsumable",
         "consumableId",
         {{"1", 3000}, {"2", 1000}, {"3", 1000}, {"4", 3000}, {"99", 1000}, {"x", 1000}}},
        {"/shop/buyKit", "kitId", {{"1", 3000}, {"3", 1000}, {"4", 1000}, {"5", 1000}, {"6", 1002}, {"-1", 1000}}},
    };
    for (const auto& [path, field, errorById] : paths) {
        EXPECT_EQ(Ask(path)["error"].AsInt(), 1000) << path;
        for (const auto& [id, error] : errorById) {
            EXPECT_EQ(Ask(path, With({{field, id}}))["error"].AsInt(), error) << path << " " << id;
        }
    }
    EXPECT_EQ(WriteJson(StoredProfile()), before);
}

} // namespace
