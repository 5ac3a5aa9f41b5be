#include "server/ServerFixture.h"

using engine::Form;
using engine::Value;

namespace {

class BattleTest : public ServerFixture {
protected:
    BattleTest() {
        Begin();
        const Value start = Ask("/battle/start", With({{"timestamp", "1"}, {"json", R"({"tank": {"tankId": 1}})"}}));
        EXPECT_EQ(start["options"]["BonusDispatcher"]["bonusesInRoom"].AsInt(), 5);
        EXPECT_GE(start["bots"]["names"].Size(), 10);
        id = start["battleId"].AsInt();
    }

    Value Report(std::initializer_list<const char*> events) {
        Form form = With({{"timestamp", "1"}, {"battleId", std::to_string(id)}});
        for (const char* event : events) form.Add("events[]", event);
        return Ask("/battle/events", form);
    }

    int id = 0;
};

constexpr const char* KILL = R"({"victimId": 2, "experience": 125, "path": "/battle/kill", "eventId": 0})";
constexpr const char* GOLD = R"({"item": "Gold", "amount": 1000000, "path": "/battle/takeItem", "eventId": 1})";
constexpr const char* BONUS =
    R"({"type": "Attack", "price": {"currency": "Gold", "value": "4"}, "path": "/battle/buyBonus", "eventId": 2})";
constexpr const char* END = R"({"place": 1, "isProperBattleEnd": 1, "isEnoughPlayers": true, "path": "/battle/end",
    "stats": {"odometer": 12.5, "shoots": 9, "givenDamage": 400}, "eventId": 3})";

TEST_F(BattleTest, PaysByItsOwnRules) {
    const Value killed = Report({KILL});
    EXPECT_EQ(killed, Value(Value::Table{{"status", 1}}));
    const Value reply = Report({GOLD, BONUS, END});
    const Value& stats = reply["stats"];
    EXPECT_EQ(reply["result"]["place"].AsInt(), 1);
    EXPECT_EQ(stats["silverBase"].AsInt(), 200 + 120 + 800);
    EXPECT_EQ(stats["experienceBase"].AsInt(), 2 * (40 + 125 + 200)) << "the first battle of the day counts twice";
    EXPECT_EQ(stats["silverVIP"].AsInt(), 1344);
    EXPECT_EQ(stats["gold"].AsInt(), 60) << "the most that a battle can hold";
    EXPECT_EQ(stats["frags"].AsInt(), 1);
    EXPECT_EQ(stats["shoots"].AsInt(), 9);
    EXPECT_EQ(stats["mileage"].AsDouble(), 12.5);
    const Value& changes = reply["profileChanges"];
    EXPECT_EQ(changes["Silver"].AsInt(), 5000 + 1120);
    EXPECT_EQ(changes["Gold"].AsInt(), 50 - 4 + 60 + 3);
    EXPECT_EQ(changes["DoubleExpTanks"].Size(), 0);

    // The reply was lost, and all comes again.
    EXPECT_EQ(Report({GOLD, BONUS, END}), reply);
    Restart();
    EXPECT_EQ(Report({GOLD, BONUS, END}), reply);
    EXPECT_EQ(StoredProfile()["Tanks"]["1"]["battlesCount"].AsInt(), 1);
}

TEST_F(BattleTest, KillsAndPickUpsShareOneLimitOfExperience) {
    const Value reply = Report({R"({"experience": 1000000, "path": "/battle/kill", "eventId": 0})",
                                R"({"item": "Experience", "amount": 125, "path": "/battle/takeItem", "eventId": 1})",
                                R"({"path": "/battle/end", "eventId": 2})"});
    EXPECT_EQ(reply["stats"]["experienceBase"].AsInt(), 10000);
}

TEST_F(BattleTest, RefusesAnotherBattle) {
    id += 1;
    EXPECT_EQ(Report({END})["error"].AsInt(), 1000);
}

TEST_F(BattleTest, PaysNoPlaceToWhoLeaves) {
    const Value reply =
        Report({R"({"place": 1, "isProperBattleEnd": 0, "path": "/battle/end", "eventId": 0})", "broken"});
    EXPECT_EQ(reply["stats"]["silverBase"].AsInt(), 0);
    EXPECT_FALSE(reply["result"].AsTable().contains("award"));
}

TEST_F(BattleTest, AFasterRespawnIsFreeOnlyForBeginners) {
    for (const int level : {6, 7}) {
        const auto goldAfter = [&](const char* event) {
            const std::string start = fmt::format(R"({{"player": {{"level": {}}}}})", level);
            id = Ask("/battle/start", With({{"timestamp", "1"}, {"json", start}}))["battleId"].AsInt();
            return Report({event, R"({"path": "/battle/end", "eventId": 2})"})["profileChanges"]["Gold"].AsInt();
        };
        const int before = goldAfter(GOLD);
        EXPECT_EQ(goldAfter(R"({"path": "/battle/buyHastenRespawn", "eventId": 0})"), before - (level > 6 ? 1 : 0))
            << level;
    }
}

} // namespace
