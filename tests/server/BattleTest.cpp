/*
 * Checks what a battle pays, costs and stores when its events are reported honestly, excessively,
 * twice, late or not at all. The fixture opens a battle before each test body, and Start keeps its
 * number in id, which Report attaches to the events it sends. A test usually picks a profile with
 * StartWith, moves the clock in now, reports events and compares the reply or the stored profile
 * with a sum written out in numbers. The order counts: rewards are limited by the time since the
 * start, and a further Start makes later reports speak of the new battle.
 */
#include <gmock/gmock.h>

#include "server/ServerFixture.h"
#include "server/boards/Tournament.h"
#include "server/economy/NewDay.h"

using engine::Form;
using engine::Value;

namespace {

class BattleTest : public ServerFixture {
protected:
    BattleTest() {
        Begin();
        const Value start = Start();
        EXPECT_EQ(start["options"]["BonusDispatcher"]["bonusesInRoom"].AsInt(), 5);
        EXPECT_GE(start["bots"]["names"].Size(), 10);
    }

    // Overwrites id with the battle that the reply names, so a test that must speak of an earlier
    // battle has to copy id first.
    Value Start(const char* json = R"({"tank": {"tankId": 1}})") {
        Value reply = Ask("/battle/start", With({{"timestamp", "1"}, {"json", json}}));
        id = reply["battleId"].AsInt();
        return reply;
    }
    void StartWith(const Value::Table& profile) {
        BeginWith(profile);
        Start();
    }
    /// With more of everything than any battle holds.
    Value Boast() {
        // Each amount is far above its limit, so the reply shows the limits themselves. After a
        // full battle the gold is 60 picked up plus 90 of stake, 150 in all; with no time gone by
        // it is 12.
        return Report({R"({"experience": 9000000, "path": "/battle/kill", "eventId": 0})",
                       R"({"item": "Gold", "amount": 1000, "path": "/battle/takeItem", "eventId": 1})",
                       R"({"item": "GoldRush", "amount": 1000, "isWon": true, "path": "/battle/takeItem",
                           "eventId": 2})",
                       R"({"item": "Silver", "amount": 9000000, "path": "/battle/takeItem", "eventId": 3})",
                       R"({"place": 1, "isProperBattleEnd": 1, "isEnoughPlayers": true, "path": "/battle/end",
                           "stats": {"givenDamage": 9000000}, "eventId": 4})"});
    }

    // Sends the events in the given order as repeated fields of one request. The list holds bare
    // pointers, so a string built with fmt::format must live until the call returns.
    Value Report(std::initializer_list<const char*> events) {
        Form form = With({{"timestamp", "1"}, {"battleId", std::to_string(id)}});
        for (const char* event : events) form.Add("events[]", event);
        return Ask("/battle/events", form);
    }

    int id = 0;
};

constexpr int DURATION = 300;
// The shared events have distinct numbers, 0 to 3 and 9, so they can be combined within one
// battle. This one names neither a place nor a proper end.
constexpr const char* LEAVE = R"({"path": "/battle/end", "eventId": 9})";
constexpr const char* KILL = R"({"victimId": 2, "experience": 125, "path": "/battle/kill", "eventId": 0})";
constexpr const char* GOLD = R"({"item": "Gold", "amount": 1000000, "path": "/battle/takeItem", "eventId": 1})";
constexpr const char* BONUS =
    R"({"type": "Attack", "price": {"currency": "Gold", "value": "1"}, "path": "/battle/buyBonus", "eventId": 2})";
constexpr const char* END = R"({"place": 1, "isProperBattleEnd": 1, "isEnoughPlayers": true, "path": "/battle/end",
    "stats": {"odometer": 12.5, "shoots": 9, "givenDamage": 400}, "eventId": 3})";

TEST_F(BattleTest, PaysByItsOwnRules) {
    const Value rules = server::ReadSettings(contentFolder + "/battle.json")["rewards"];
    // The rates come from the content folder, so changing them there needs no change here. 400 is
    // the givenDamage of END; 120 silver for the kill and 800 for the place are added.
    const auto forDamage = [&](const char* kind) { return rules[kind]["perDamage"].AsDouble() * 400; };
    const int silver = static_cast<int>(forDamage("silver") + 120 + 800);
    const Value killed = Report({KILL});
    EXPECT_EQ(killed, Value(Value::Table{{"status", 1}, {"time", static_cast<int>(now)}}));
    now += DURATION;
    const Value reply = Report({GOLD, BONUS, END});
    const Value& stats = reply["stats"];
    EXPECT_EQ(reply["result"]["place"].AsInt(), 1);
    EXPECT_EQ(stats["silverBase"].AsInt(), silver);
    // The cast comes before the doubling: a fraction is dropped first and the whole number is then
    // doubled, so 330.5 would give 660 and not 661.
    EXPECT_EQ(stats["experienceBase"].AsInt(), 2 * static_cast<int>(forDamage("experience") + 125 + 200))
        << "the first battle of the day counts twice";
    EXPECT_EQ(stats["silverVIP"].AsInt(), silver * 12 / 10);
    EXPECT_EQ(stats["gold"].AsInt(), 60) << "the most that a battle can hold";
    EXPECT_EQ(stats["frags"].AsInt(), 1);
    EXPECT_EQ(stats["shoots"].AsInt(), 9);
    EXPECT_EQ(stats["mileage"].AsDouble(), 12.5);
    const Value& changes = reply["profileChanges"];
    EXPECT_EQ(changes["Silver"].AsInt(), 5000 + silver);
    // He owned 50, paid 1 for the bonus and picked up 60; the last 3 come on top of what stats
    // counts as gold.
    EXPECT_EQ(changes["Gold"].AsInt(), 50 - 1 + 60 + 3);
    EXPECT_EQ(changes["DoubleExpTanks"].Size(), 0);

    // The reply was lost, and all comes again.
    for (int time = 0; time < 2; ++time) {
        // The same event numbers sent again must bring the same answer and pay nothing more. The
        // first round asks the running server, the second one that was restarted, so the answer
        // has to come from stored data and not from memory.
        const Value again = Report({GOLD, BONUS, END});
        EXPECT_EQ(again["stats"], stats);
        EXPECT_EQ(Unnumbered(again["profileChanges"]), Unnumbered(changes));
        Restart();
    }
    EXPECT_EQ(StoredProfile()["Tanks"]["1"]["battlesCount"].AsInt(), 1);
}

TEST_F(BattleTest, TheEndTellsWhatIsLeftOfTheConsumablesAlsoWhenAnEarlierReplyWasLost) {
    constexpr const char* REPAIR = R"({"consumableId": 1, "path": "/battle/useConsumable", "eventId": 0})";
    StartWith({{"Consumables", Value::Table{{"1", Value::Table{{"id", 1}, {"count", 3}}}}}});
    Report({REPAIR});
    // One of 3 repairs is used, and the repeated event 0 must not take another: 2 are left, not 1.
    // The count has to be in this reply although an earlier report changed it.
    EXPECT_EQ(Report({REPAIR, LEAVE})["profileChanges"]["Consumables"]["1"]["count"].AsInt(), 2);
}

TEST_F(BattleTest, KillsAndPickUpsShareOneLimitOfExperience) {
    now += DURATION;
    const Value reply = Report({R"({"experience": 1000000, "path": "/battle/kill", "eventId": 0})",
                                R"({"item": "Experience", "amount": 125, "path": "/battle/takeItem", "eventId": 1})",
                                R"({"path": "/battle/end", "eventId": 2})"});
    // The kill alone claims more than the limit. Had the pick-up a limit of its own, its 125 would
    // show on top of the 60000.
    EXPECT_EQ(reply["stats"]["experienceBase"].AsInt(), 60000);
}

TEST_F(BattleTest, RefusesAnotherBattle) {
    id += 1;
    EXPECT_EQ(Report({END})["error"].AsInt(), 1000);
}

TEST_F(BattleTest, PaysNoPlaceToWhoLeaves) {
    now += DURATION;
    // Place 1 is claimed without a proper end, so it earns no silver. The second event is not JSON
    // at all and must not spoil the reply to the first.
    const Value reply =
        Report({R"({"place": 1, "isProperBattleEnd": 0, "path": "/battle/end", "eventId": 0})", "broken"});
    EXPECT_EQ(reply["stats"]["silverBase"].AsInt(), 0);
    EXPECT_FALSE(reply["result"].AsTable().contains("award"));
}

TEST_F(BattleTest, AFasterRespawnIsFreeOnlyForBeginners) {
    Restart(engine::ReadJson(R"({"GameData": {"playerSandboxLevel": 6}})").value);
    for (const auto& [experience, gold] : {std::pair{0, 50}, {1'000'000, 49}}) {
        StartWith({{"Experience", experience}});
        const Value reply = Report({R"({"path": "/battle/buyHastenRespawn", "eventId": 0})", LEAVE});
        EXPECT_EQ(reply["profileChanges"]["Gold"].AsInt(), gold) << experience;
    }
}

TEST_F(BattleTest, AFasterRespawnCostsWhatItCostAtTheStart) {
    StartWith({{"Experience", 1'000'000}});
    // The price goes up to 5 while the battle is running. The 1 gold that held at its start is
    // taken, leaving 49 and not 45.
    Restart(engine::ReadJson(R"({"GameData": {"hastenPrice": 5}})").value);
    Report({R"({"path": "/battle/buyHastenRespawn", "eventId": 0})"});
    EXPECT_EQ(Stored("Gold").AsInt(), 49);
}

TEST_F(BattleTest, ABattleIsAsLongAsItWasAtItsStart) {
    // The fixture's battle began under 300 seconds and ends properly after them, though the server
    // now says 400. The one started afterwards is 100 seconds short after the same wait.
    Restart(engine::ReadJson(R"({"GameData": {"battleDuration": 400}})").value);
    now += DURATION;
    EXPECT_TRUE(Report({END})["result"]["isProperBattleEnd"].AsBool());
    EXPECT_EQ(Start()["options"]["battleDuration"].AsInt(), 400);
    now += DURATION;
    EXPECT_FALSE(Report({END})["result"]["isProperBattleEnd"].AsBool());
}

TEST_F(BattleTest, BattlesThatTakeNoTimePayNothing) {
    const Value first = Boast();
    EXPECT_EQ(first["stats"]["gold"].AsInt(), 60 / 5) << "the head start, without stake or award";
    EXPECT_FALSE(first["result"]["isProperBattleEnd"].AsBool());
    // Each round starts a new battle and claims everything again without moving the clock. The
    // totals must stay those of the first, or quick restarts would collect the head start
    // repeatedly.
    for (int battle = 0; battle < 5; ++battle) {
        Start();
        const Value again = Boast();
        for (const char* key : {"Gold", "Silver", "Experience"})
            EXPECT_EQ(again["profileChanges"][key], first["profileChanges"][key]) << key;
    }
}

TEST_F(BattleTest, WaitingIsWorthNoMoreThanTheBattleWithItsProlongations) {
    now += server::DAY;
    EXPECT_EQ(Boast()["stats"]["gold"].AsInt(), 60 + 90);
    Start();
    now += server::DAY;
    // One prolongation adds 180 seconds, so the limit is 60 * 480 / 300 = 96 gold, however long
    // the wait was.
    const Value reply = Report({R"({"path": "/battle/buyProlongation", "eventId": 0})", GOLD, LEAVE});
    EXPECT_EQ(reply["stats"]["gold"].AsInt(), 60 * (DURATION + 180) / DURATION);
}

TEST_F(BattleTest, AWeekPaysForNoMoreThanOneFullStake) {
    std::vector<int> shown;
    const auto win = [&](int stake) {
        shown.push_back(Start()["options"]["mostStake"].AsInt());
        now += DURATION;
        const std::string won = fmt::format(
            R"({{"item": "GoldRush", "amount": {}, "isWon": true, "path": "/battle/takeItem", "eventId": 0}})", stake);
        return Report({won.c_str(), END})["stats"]["gold"].AsInt();
    };
    // A braced list is evaluated from left to right, so the battles are played in this order. The
    // week's 90 shrink to 60, then 10, then 0: the third stake of 30 gets just the 10 that are
    // left.
    const int paid[] = {win(30), win(50), win(30), win(30)};
    EXPECT_THAT(paid, testing::ElementsAre(30, 50, 10, 0));
    now = server::EndOfWeek(Now()).Whole();
    EXPECT_EQ(win(90), 90);
    EXPECT_THAT(shown, testing::ElementsAre(90, 60, 10, 0, 90));
}

TEST_F(BattleTest, WhatIsBoughtWithinABattleIsChargedWhateverPriceTheRequestNames) {
    StartWith({{"Gold", 4}});
    Form form = With({{"timestamp", "1"}, {"battleId", std::to_string(id)}, {"events[]", BONUS}});
    form.Add("price", R"({"currency": "gold", "value": 0})");
    EXPECT_EQ(Ask("/battle/events", form)["profileChanges"]["Gold"].AsInt(), 3);
}

TEST_F(BattleTest, AProlongationThatNobodyCouldPayIsWorthNothing) {
    StartWith({{"Gold", 4}}); // enough for the first
    now += server::DAY;
    // The first prolongation takes all 4 gold. The second comes before the pick-up and finds
    // nothing to pay with, so it adds no time: the limit is 96 gold and not 60 * 660 / 300 = 132.
    const Value reply = Report(
        {R"({"path": "/battle/buyProlongation", "eventId": 0})", R"({"path": "/battle/buyProlongation", "eventId": 1})",
         R"({"item": "Gold", "amount": 1000, "path": "/battle/takeItem", "eventId": 2})", LEAVE});
    EXPECT_EQ(reply["stats"]["gold"].AsInt(), 60 * (DURATION + 180) / DURATION);
}

TEST_F(BattleTest, AClockThatWasAheadCostsNobodyHisDays) {
    // What follows is stored with dates a month ahead. When the clock returns, the next start of
    // the game must bring these dates near again, or the player would wait out the month for fuel,
    // module and bonus.
    now += 30 * server::DAY;
    StartWith({{"Fuel", 1}, {"CompletedTutorials", Value::Table{{"goToBattle", true}, {"buyVehicle", true}}}});
    Boast();
    Ask("/player/getDailyBattleBonus");
    Ask("/shop/buyModule", With({{"tankId", "1"}, {"module", "Armor"}})); // takes a minute
    now -= 30 * server::DAY;
    Begin(own.device);
    EXPECT_EQ(Stored("Tanks")["1"]["moduleReadyTime"].AsInt64(), ToClock(Now()).Whole() + 60);
    EXPECT_LT(Stored("LastSpecialOffer")["nextAt"].AsInt64(), now + 30 * server::DAY);
    const Value kits = Stored("Kits")["Newbie"];
    for (const auto& [id, kit] : kits.AsTable()) EXPECT_LT(kit["availableFrom"].AsInt64(), now);
    EXPECT_EQ(Stored("NextDayServerTime").AsInt64(), server::NextDay(Now()).Whole());
    EXPECT_TRUE(Stored("DailyBattleBonus")["isAvailable"].AsBool());
    now += 3600;
    EXPECT_EQ(Start()["status"].AsInt(), 1) << "fuel has come back";
    now += DURATION;
    EXPECT_EQ(Boast()["stats"]["gold"].AsInt(), 60 + 90);
}

TEST_F(BattleTest, AClockThatIsSetBackDuringABattleTakesNoReward) {
    for (const int seconds : {DURATION / 2, 3600}) {
        Start();
        // The kill is reported after 290 seconds. The clock then lands 150 seconds after the start
        // in the first round and 3300 before it in the second, yet the time already seen counts,
        // so the gold stays at the full 60.
        now += DURATION - 10;
        Report({KILL});
        now += 10 - seconds;
        const Value reply = Report({GOLD, END});
        EXPECT_EQ(reply["stats"]["gold"].AsInt(), 60) << seconds;
        EXPECT_GE(reply["stats"]["silverBase"].AsInt(), 120 + 800) << "for the kill and the place";
    }
}

TEST_F(BattleTest, WhoLeavesEarlyKeepsWhatHeWasShown) {
    now += 10;
    const Value reply = Report({R"({"experience": 1300, "path": "/battle/kill", "eventId": 0})",
                                R"({"item": "Silver", "amount": 6000, "path": "/battle/takeItem", "eventId": 1})",
                                R"({"item": "Fuel", "amount": 0, "path": "/battle/takeItem", "eventId": 2})", LEAVE});
    EXPECT_EQ(reply["stats"]["experienceBase"].AsInt(), 1300);
    EXPECT_EQ(reply["stats"]["silverBase"].AsInt(), 6000 + 120);
    EXPECT_EQ(reply["profileChanges"]["Fuel"].AsDouble(), 10);
}

TEST_F(BattleTest, WhoseGameWasClosedInABattleIsPaidOnceAsIfHeHadLeft) {
    constexpr const char* PICK_UP = R"({"item": "Silver", "amount": 700, "path": "/battle/takeItem", "eventId": 1,
        "stats": {"givenDamage": 1000, "shoots": 9}})";
    constexpr const char* LEFT =
        R"({"path": "/battle/end", "eventId": 2, "stats": {"givenDamage": 1000, "shoots": 9}})";
    // The three ways out must pay the same. The clock moves before next runs, so the second case
    // ends before the battle began and the third after VipExpiration. The events came at 100 of
    // those 200 seconds, so the VIP rate holds.
    const struct {
        const char* name;
        int seconds;
        std::function<void()> next;
    } cases[] = {
        {"he left", 0, [&] { Report({LEFT}); }},
        {"his next battle, the clock was set back", -3600, [&] { Start(); }},
        {"the next start of his game, he is VIP no more", 3600, [&] { Begin(own.device); }},
    };
    Restart(engine::ReadJson(R"({"DailyTasks": {"groups": [[{"action": "Shoot", "amount": 20}]]}})").value);
    for (const auto& [name, seconds, next] : cases) {
        StartWith({{"Silver", 1000}, {"Experience", 2000}, {"VipExpiration", now + 200}});
        now += 100;
        Report({KILL, PICK_UP});
        now += seconds;
        next();
        // Looks after the way out, after another Begin and after another Start, and finds the same
        // sums. Silver is 1000 + (700 + 120 + 280) * 12 / 10 = 2320, where 280 is for the damage.
        // Shots stay at 9 although the first case sends them twice, because stats are totals so
        // far and not additions.
        for (int time = 0; time < 3; ++time) {
            EXPECT_EQ(Stored("Silver").AsInt(), 1000 + (700 + 120 + 280) * 12 / 10) << name;
            EXPECT_EQ(Stored("Experience").AsInt(), 2000 + (125 + 50) * 12 / 10) << name;
            EXPECT_EQ(Stored("DailyTasks")["tasks"][0]["progress"].AsInt(), 9) << name;
            EXPECT_EQ(Stored("Tanks")["1"]["battlesCount"].AsInt(), 1) << name;
            time == 0 ? Begin(own.device) : Start();
        }
    }
}

TEST_F(BattleTest, AnEndThatHisNextStartStillOwesIsPaidAsItWasFoughtFor) {
    StartWith({{"Silver", 1000}, {"VipExpiration", now + DURATION + 60}});
    // Kept because the Start further down replaces id, while the last Begin must still name this
    // battle.
    const int battle = id;
    now += 86400; // he is VIP no more
    // The second argument names the battle whose end this game still has to report. The server
    // therefore does not close it, and the silver stays 1000 until END arrives, which is then paid
    // at the VIP rate.
    Begin(own.device, battle);
    EXPECT_EQ(Stored("Silver").AsInt(), 1000);
    const Value paid = Report({KILL, END});
    EXPECT_TRUE(paid["result"]["isProperBattleEnd"].AsBool());
    EXPECT_EQ(Stored("Silver").AsInt(), 1000 + paid["stats"]["silverVIP"].AsInt());

    Start();
    now += 100;
    Report({KILL});
    // Names the older battle, which has been paid. The running one is closed here and brings 120
    // for its kill, without the VIP fifth, which has run out.
    Begin(own.device, battle); // of which that game has not heard the answer
    EXPECT_EQ(Stored("Silver").AsInt(), 1000 + paid["stats"]["silverVIP"].AsInt() + 120);
}

TEST_F(BattleTest, WhatIsDoneInABattleCountsForTheTasksOfItsDay) {
    constexpr const char* REPAIR = R"({"consumableId": 1, "path": "/battle/useConsumable", "eventId": 0,
        "stats": {"shoots": 9}})";
    constexpr const char* SHOTS = R"({"isProperBattleEnd": 1, "path": "/battle/end", "eventId": 1,
        "stats": {"shoots": 9}})";
    Restart(engine::ReadJson(R"({"DailyTasks": {"groups": [[{"action": "Shoot", "amount": 20}],
                                                            [{"action": "UseConsumable", "amount": 20}]]}})")
                .value);
    // The battle starts 150 seconds before midnight. A repair counts for the day on which it was
    // reported, the shots for the day on which the battle ends. So a report at -60 with an end at
    // 200 gives 9 shots and no repair, and a game closed after its report at -60 gives the new day
    // nothing, as the battle ended with that report.
    const struct {
        const char* name;
        int reported, ended; ///< seconds after midnight
        std::function<void()> end;
        int shots, repairs;
    } cases[] = {
        {"the whole battle over midnight", 60, 200, [&] { Report({SHOTS}); }, 9, 1},
        {"used before", -60, 200, [&] { Report({SHOTS}); }, 9, 0},
        {"the end comes after the day's first save", 60, 200, [&] { StoredProfile(), Report({SHOTS}); }, 9, 1},
        {"the game was closed after midnight", 60, 3600, [&] { Begin(own.device); }, 9, 1},
        {"the game was closed before", -60, 3600, [&] { Begin(own.device); }, 0, 0},
    };
    for (const auto& [name, reported, ended, end, shots, repairs] : cases) {
        const std::int64_t midnight = server::NextDay(Now()).Whole();
        now = midnight - 150;
        StartWith({{"Consumables", Value::Table{{"1", Value::Table{{"id", 1}, {"count", 3}}}}}});
        now = midnight + reported;
        Report({REPAIR});
        now = midnight + ended;
        end();
        for (int visit = 0; visit < 2; ++visit) {
            const Value tasks = StoredProfile()["DailyTasks"]["tasks"];
            EXPECT_EQ(tasks[0]["progress"].AsInt(), shots) << name;
            EXPECT_EQ(tasks[1]["progress"].AsInt(), repairs) << name;
            EXPECT_EQ(Stored("DoubleExpTanks").Size(), 1) << name << ": the new day's";
        }
    }
}

TEST_F(BattleTest, ABattleThatNeverTookPlaceCostsNoFuel) {
    StartWith({});
    ASSERT_EQ(Stored("Fuel").AsInt(), 9);
    Begin(own.device);
    EXPECT_EQ(Stored("Fuel").AsInt(), 10);
}

TEST_F(BattleTest, AStartThatHisGameNeverHeardOfIsTakenBackOnceAndPaysNothing) {
    const auto accept = [&](const char* number) {
        return Ask("/player/eula/accept", With({{"requestNum", number}, {"missed", "[1]"}}))["profileChanges"];
    };
    BeginWith({});
    id = Ask("/battle/start",
             With({{"timestamp", "1"}, {"json", R"({"tank": {"tankId": 1}})"}, {"requestNum", "1"}}))["battleId"]
             .AsInt();
    ASSERT_EQ(Stored("Fuel").AsInt(), 9);
    // Both requests name start 1 as unanswered. The first takes the battle back and returns its
    // fuel; the second must find nothing more to take back.
    for (const char* number : {"2", "3"}) EXPECT_EQ(accept(number)["Fuel"].AsInt(), 10);
    const Value silver = Stored("Silver");
    now += 100;
    Boast();
    EXPECT_EQ(Stored("Silver"), silver);
}

TEST_F(BattleTest, AStartThatArrivesAfterItsGameHasGivenItUpBeginsNoBattle) {
    BeginWith({});
    // Request 2 arrives first and says that 1 was given up. The start numbered 1 comes later and
    // must burn no fuel for a battle that nobody plays.
    Ask("/chat/getMessages", With({{"requestNum", "2"}, {"missed", "[1]"}}));
    Ask("/battle/start", With({{"timestamp", "1"}, {"json", R"({"tank": {"tankId": 1}})"}, {"requestNum", "1"}}));
    EXPECT_EQ(Stored("Fuel").AsInt(), 10);
}

TEST_F(BattleTest, AReportOfAnySizeLeavesTheAccountSmall) {
    StartWith({});
    // Doubled braces are how fmt writes a single one; the lone pair takes the 100000 letters.
    const std::string event = fmt::format(R"({{"victimId": 2, "path": "/battle/kill", "eventId": 0,
        "stats": {{"givenDamage": 1000, "name": "{}"}}}})",
                                          std::string(100'000, 'x'));
    Report({event.c_str()});
    EXPECT_LT(WriteJson(server->StoredAccount(own.id)->battle).size(), 2000);
}

TEST_F(BattleTest, AStartWhoseReplyWasLostTakesNothingFromTheNext) {
    Start();
    now += 10;
    const Value reply =
        Report({R"({"item": "Silver", "amount": 6000, "path": "/battle/takeItem", "eventId": 1})", LEAVE});
    EXPECT_EQ(reply["stats"]["silverBase"].AsInt(), 6000);
}

TEST_F(BattleTest, PurchasesCostTheServersPriceAsFarAsTheGoldGoes) {
    // Prolongations cost 4, then 8, and the bonus 1, whatever the events name. With 5 + 10 gold 2
    // are left. With 5 + 1 the first leaves 2, and the second takes those although it costs 8, so
    // the result is 0.
    const struct { int owned, pickedUp, left; } rows[] = {{50, 1, 51 - 4 - 8 - 1}, {5, 1, 0}, {5, 10, 2}};
    for (const auto& row : rows) {
        StartWith({{"Gold", row.owned}});
        const std::string pickUp =
            fmt::format(R"({{"item": "Gold", "amount": {}, "path": "/battle/takeItem", "eventId": 0}})", row.pickedUp);
        const Value reply = Report(
            {pickUp.c_str(),
             R"({"price": {"currency": "Gold", "value": "0"}, "path": "/battle/buyProlongation", "eventId": 1})",
             R"({"path": "/battle/buyProlongation", "eventId": 2})",
             R"({"price": {"currency": "Silver", "value": "1"}, "path": "/battle/buyBonus", "eventId": 3})", LEAVE});
        EXPECT_EQ(reply["profileChanges"]["Gold"].AsInt(), row.left) << row.owned << " + " << row.pickedUp;
    }
}

TEST_F(BattleTest, RefusesAVehicleThatIsNotOwned) {
    EXPECT_EQ(Start(R"({"tank": {"tankId": 6}})")["error"].AsInt(), 1000);
}

TEST_F(BattleTest, BurnsFuelThatOnlyTimeBringsBack) {
    Restart(
        engine::ReadJson(R"({"Maps": [{"mapId": 115, "fuelRequired": 2}, {"mapId": 1000, "fuelRequired": 1}]})").value);
    Begin(devices[token]);
    const char* canyon = R"({"tank": {"tankId": 1}, "mapId": 115, "fuel": 2})";
    for (const int left : {8, 6, 4, 2, 0}) { // the fixture's battle never took place, and costs nothing
        EXPECT_EQ(Start(canyon)["profileChanges"]["Fuel"].AsDouble(-1), left);
        Report({LEAVE});
    }
    // Fuel reported by the game counts in neither direction: 10 does not fill the empty tank, and
    // the 0 saved below does not undo the refill of 900 seconds.
    EXPECT_EQ(Save(R"({"Fuel": 10})")["profileChanges"]["Fuel"].AsDouble(-1), 0);
    EXPECT_EQ(Start(R"({"tank": {"tankId": 1}, "fuel": 0})")["error"].AsInt(), 1000);
    now += 900;
    Save(R"({"Fuel": 0})"); // of a game that has not counted the refill yet
    EXPECT_EQ(Start()["status"].AsInt(), 1);
}

} // namespace
