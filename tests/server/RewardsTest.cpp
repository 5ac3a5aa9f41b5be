/*
 * Plays through the rewards a player can claim, such as the daily bonus, the wheel, tasks, offers
 * and gifts, and checks that each is paid when it is due and not twice. A test sets up an account
 * with BeginWith, moves the clock by hand or with ComeBackAfter, claims through Ask or Accepts,
 * and reads the outcome with Stored, straight from the server's account. Changed options count
 * only for the server made by Restart, so they are set before the claims that need them. The fixed
 * seed makes the wheel's sectors the same in each run.
 */
#include "server/ServerClock.h"
#include "server/ServerFixture.h"
#include "server/economy/NewDay.h"

using engine::Value;
using server::DAY;

namespace {

class RewardsTest : public ServerFixture {
protected:
    // Hides the fixture's method of this name, so the tests here start with both tutorials
    // completed, whatever the caller gave for that key.
    void BeginWith(Value::Table profile) {
        profile["CompletedTutorials"] = Value::Table{{"goToBattle", true}, {"buyVehicle", true}};
        ServerFixture::BeginWith(profile);
    }
    // Needs a BeginWith before it, which sets own. The new session matters as much as the clock,
    // because the tests expect the day's changes after it.
    void ComeBackAfter(int days) {
        now += days * DAY;
        Begin(own.device);
    }
    // What ExpectPaidOnce compares before and after a claim. A prize that changes something else,
    // such as VipExpiration, would not show here and would look unpaid.
    Value Holdings() { return Value::List{Stored("Gold"), Stored("Silver"), Stored("Consumables"), Stored("Tanks")}; }
    bool Accepts(const std::string& path, const engine::Form& form = {}) {
        return Ask(path, form)["status"].AsInt() == 1;
    }

    Value options; ///< laid over the server's

    /// Also with a crash of the server in between.
    void ExpectPaidOnce(const std::string& path, const engine::Form& form = {}) {
        const Value before = Holdings();
        EXPECT_TRUE(Accepts(path, form)) << path;
        const Value paid = Holdings();
        EXPECT_NE(paid, before) << path;
        // The options must be passed again, since Restart without them goes back to the shipped
        // ones and the claim might no longer exist. The token stays in the fixture, so the same
        // session repeats the claim.
        Restart(options);
        const Value again = Ask(path, form);
        EXPECT_EQ(engine::WriteJson(Holdings()), engine::WriteJson(paid)) << path;
        // A player whose first reply was lost learns his gold from the repetition, even though it
        // pays nothing.
        EXPECT_EQ(again["profileChanges"]["Gold"].AsInt(), Stored("Gold").AsInt()) << path;
    }
};

TEST_F(RewardsTest, EachClaimIsPaidOnceAndItsRepetitionTellsTheOutcome) {
    options = engine::ReadJson(R"({"BrimvaleOffer": {"games": {"polvrek": {"enabled": true}}}})").value;
    Restart(options);
    BeginWith({{"Experience", 600}, {"GoldKit", Value::Table{{"dailyReward", 20}, {"days", 2}}}});
    ExpectPaidOnce("/player/getDailyBattleBonus");
    ExpectPaidOnce("/player/getLevelUpAward");
    ExpectPaidOnce("/player/getNewbieGoldKitReward");
    ASSERT_TRUE(Accepts("/gamble/wheel/roll"));
    ExpectPaidOnce("/gamble/wheel/reward");
    // An installation counts only after a click on the same game, and a click needs a game that is
    // on offer. The click after the payment is accepted but leaves the status at installed, so it
    // can't open a second payment.
    EXPECT_FALSE(Accepts("/brimvale/offers/install/polvrek"));
    EXPECT_FALSE(Accepts("/brimvale/offers/click/nothing"));
    ASSERT_TRUE(Accepts("/brimvale/offers/click/polvrek"));
    ExpectPaidOnce("/brimvale/offers/install/polvrek");
    ASSERT_TRUE(Accepts("/brimvale/offers/click/polvrek"));
    EXPECT_EQ(Stored("BrimvaleOffers")["polvrek"]["status"].AsText(), "installed");
}

TEST_F(RewardsTest, MissedDaysShortenTheLadderUntilItBeginsAnew) {
    BeginWith({});
    // Leaving the bonus of the second visit untaken makes missed 1 and keeps day at 2. Coming back
    // three days after the next one skips two more days, so missed is 3. With three missed, day 4
    // is the last, and the visit after it starts at day 1 with nothing missed. So does the one
    // after 30 days away.
    const struct {
        int daysLater, day, missed;
        bool takes;
    } visits[] = {{0, 1, 0, true}, {1, 2, 0, false}, {1, 2, 1, true}, {3, 3, 3, true},
                  {1, 4, 3, true}, {1, 1, 0, true},  {30, 1, 0, true}};
    for (const auto& [daysLater, day, missed, takes] : visits) {
        ComeBackAfter(daysLater);
        EXPECT_EQ(Stored("DailyBattleBonus")["day"].AsInt(), day);
        EXPECT_EQ(Stored("DailyBattleBonus")["missed"].AsInt(), missed);
        if (takes) Ask("/player/getDailyBattleBonus");
    }
}

TEST_F(RewardsTest, TheWheelKeepsItsSectorItsPauseAndItsNumberOfSpins) {
    BeginWith({});
    for (int left = 2; left >= 0; --left) {
        const Value rolled = Ask("/gamble/wheel/roll")["profileChanges"]["WheelOfFortune"];
        EXPECT_EQ(rolled["attempts"].AsInt(), left);
        // A roll that hasn't been claimed is answered with the same sector and uses up no attempt,
        // so nobody can roll until he likes the prize.
        EXPECT_EQ(Ask("/gamble/wheel/roll")["profileChanges"]["WheelOfFortune"], rolled);
        Ask("/gamble/wheel/reward");
        // Right after a claim the pause refuses the roll; 600 seconds later it is over. The
        // refusal after the loop is therefore due to the three spins being used up.
        EXPECT_FALSE(Accepts("/gamble/wheel/roll"));
        now += 600;
    }
    EXPECT_FALSE(Accepts("/gamble/wheel/roll"));
    ComeBackAfter(1);
    EXPECT_TRUE(Accepts("/gamble/wheel/roll"));
}

TEST_F(RewardsTest, TheWheelsSectorsRepeatWithTheSeed) {
    // Twenty attempts are just enough for two rounds of ten spins. The pause is set to 0 because
    // the clock stands still during them.
    BeginWith({{"NextDayServerTime", now + 100}, {"WheelOfFortune", Value::Table{{"attempts", 20}}}});
    const auto spinTenTimes = [&] {
        Restart(Value::Table{{"WheelOfFortune", Value::Table{{"pause", 0}}}});
        std::vector<int> sectors;
        while (sectors.size() < 10) {
            sectors.push_back(Ask("/gamble/wheel/roll")["profileChanges"]["WheelOfFortune"]["sector"].AsInt());
            Ask("/gamble/wheel/reward");
        }
        return sectors;
    };
    const std::vector<int> first = spinTenTimes();
    // The sectors must differ among themselves, or the comparison of the two rounds would also
    // pass with a wheel that is stuck.
    EXPECT_LT(std::ranges::min(first), std::ranges::max(first));
    EXPECT_EQ(spinTenTimes(), first);
}

TEST_F(RewardsTest, WhoDeclinesThreeTimesIsNotAskedForARatingAgain) {
    BeginWith({});
    for (const bool isLast : {false, false, true})
        EXPECT_EQ(Ask("/player/rateGameCancel")["profileChanges"]["RatedForBonus"].AsBool(), isLast);
}

TEST_F(RewardsTest, EachTaskCountsItsOwnDeeds) {
    // clang-format off
    const std::pair<const char*, int> counts[] = {
        {"EarnFuel", 1}, {"EarnReloadSpeedBooster", 2}, {"EarnSpeedBooster", 3}, {"EarnAttackBooster", 4},
        {"EarnHeal", 5}, {"EarnMine", 6}, {"EarnSilver", 70 + 3 * 120}, {"EarnExperience", 80},
        {"Move", 12 + 30}, {"Shoot", 9 + 2}, {"Hit", 7}, {"Die", 1}, {"Kill", 3}, {"Revenge", 1},
        {"Play", 3}, {"PlayDeathmatch", 1}, {"PlayTeam", 2}, {"PlayShotless", 2}, {"PlayMoveless", 2},
        {"PlayNeverDie", 2}, {"Win", 1}, {"Prolong", 1}, {"UseConsumable", 1},
        {"BuyFuel", 1}, {"BuyModule", 1}, {"BuyCamouflage", 1}, {"BuyDecal", 1}};
    // clang-format on
    Value::List tasks;
    // The amount lies far above all the counts, so no task is completed on the way. The tasks keep
    // the order of counts, which is why slot serves as the index of both at the end.
    for (const auto& [action, count] : counts) tasks.push_back(Value::Table{{"action", action}, {"amount", 9999}});
    BeginWith({{"NextDayServerTime", now + DAY},
               {"Silver", 100'000},
               {"Experience", 9000},
               {"Fuel", 5},
               {"LastVisit", ToClock(Now())},
               {"DoubleExpTanks", Value::List()},
               {"DailyTasks", Value::Table{{"expirationTime", server::NextDay(Now())}, {"tasks", tasks}}}});
    // Plays one battle: starts it, lets 300 seconds pass and sends its events in a single request,
    // numbered from 0 in the order given.
    const auto fight = [&](const char* events) {
        const Value start = Ask("/battle/start", With({{"timestamp", "1"}, {"json", R"({"tank": {"tankId": 1}})"}}));
        now += 300;
        engine::Form form = With({{"timestamp", "1"}, {"battleId", std::to_string(start["battleId"].AsInt())}});
        const Value list = engine::ReadJson(events).value;
        int number = 0;
        for (Value event : list.AsList()) {
            event.EditTable()["eventId"] = number++;
            form.Add("events[]", engine::WriteJson(event));
        }
        EXPECT_TRUE(Accepts("/battle/events", form));
    };
    // Player 8 kills first, so the first kill of 8 is the one Revenge; the kill of 9 and the
    // second of 8 are not. The odometer's 12.5 counts as 12.
    fight(R"([
        {"path": "/battle/takeItem", "item": "Fuel", "amount": 1},
        {"path": "/battle/takeItem", "item": "Reload", "amount": 2},
        {"path": "/battle/takeItem", "item": "Boost", "amount": 3},
        {"path": "/battle/takeItem", "item": "Attack", "amount": 4},
        {"path": "/battle/takeItem", "item": "Health", "amount": 5},
        {"path": "/battle/takeItem", "item": "Landmine", "amount": 6},
        {"path": "/battle/takeItem", "item": "Silver", "amount": 70},
        {"path": "/battle/death", "killerId": 8},
        {"path": "/battle/kill", "victimId": 9, "experience": 80},
        {"path": "/battle/kill", "victimId": 8},
        {"path": "/battle/kill", "victimId": 8},
        {"path": "/battle/useConsumable", "consumableId": 1},
        {"path": "/battle/buyProlongation"},
        {"path": "/battle/end", "isProperBattleEnd": 1, "place": 2,
         "stats": {"odometer": 12.5, "shoots": 9, "hits": 7}}])");
    // In a team battle the score decides: 5 to 4 is the one Win in spite of place 3, while 4 to 4
    // in the next battle is none in spite of place 1. Both lack stats, so they count as shotless
    // and moveless.
    fight(R"([{"path": "/battle/end", "isProperBattleEnd": 1, "place": 3, "myTeamScore": 5, "enemyTeamScore": 4}])");
    fight(R"([{"path": "/battle/end", "isProperBattleEnd": 1, "place": 1, "myTeamScore": 4, "enemyTeamScore": 4}])");
    // A battle without a proper end still adds its 30 to Move and its 2 to Shoot, but it counts
    // neither for Play nor for Win.
    fight(R"([{"path": "/battle/end", "isProperBattleEnd": 0, "place": 1, "stats": {"odometer": 30, "shoots": 2}}])");
    const engine::Form goods = With({{"tankId", "1"}, {"module", "Armor"}, {"camouflageId", "1"}, {"decalId", "1"}});
    for (const char* path : {"/shop/buyFullFuel", "/shop/buyModule", "/shop/buyCamouflage", "/shop/buyDecal"}) {
        EXPECT_TRUE(Accepts(path, goods)) << path;
        Ask(path, goods); // a repetition buys nothing
    }
    const Value done = Stored("DailyTasks")["tasks"];
    for (std::size_t slot = 0; slot < std::size(counts); ++slot)
        EXPECT_EQ(done[slot]["progress"].AsInt(), counts[slot].second) << counts[slot].first;
}

TEST_F(RewardsTest, ATaskIsPaidOnlyWhenItIsDoneAndOnItsDay) {
    const auto task = [&](int progress) {
        return Value::Table{{"amount", 2},
                            {"progress", progress},
                            {"expirationTime", now + 100},
                            {"reward", Value::Table{{"base", Value::Table{{"value", 7}}}}}};
    };
    // Slots 0 and 2 are done with 2 of 2, and slot 1 has only 1 of 2. Slot 3 lies just behind the
    // end of the list.
    BeginWith({{"NextDayServerTime", now + 100},
               {"DailyTasks",
                Value::Table{
                    {"expirationTime", now + 100}, {"value", 5}, {"tasks", Value::List{task(2), task(1), task(2)}}}}});
    const std::string path = "/dailyTasks/receive/reward";
    ExpectPaidOnce(path, With({{"slot", "0"}}));
    for (const char* slot : {"1", "3", "-1"}) EXPECT_FALSE(Accepts(path, With({{"slot", slot}}))) << slot;
    EXPECT_FALSE(Accepts(path));
    // The clock now stands exactly at expirationTime, which is already too late, although slot 2
    // is done and unpaid.
    now += 100;
    EXPECT_FALSE(Accepts(path, With({{"slot", "2"}})));
}

TEST_F(RewardsTest, AnOfferThatIsBoughtIsMadeNoMore) {
    // The fixture's constructor has already made a server without test purchases, so the flag
    // needs a Restart to take effect.
    allowsTestPurchases = true;
    Restart();
    BeginWith({});
    EXPECT_EQ(Stored("Kits")["Base"]["itemId"].AsText(), "brimvale.starter_pack");
    EXPECT_TRUE(Accepts("/store/testPurchase", With({{"transactionId", "a"}, {"productId", "brimvale.starter_pack"}})));
    EXPECT_TRUE(Stored("Kits")["Base"].IsNone());
    EXPECT_EQ(StoredProfile()["Gold"].AsInt(), 50 + 150);
    ComeBackAfter(3);
    now += 100;
    // The duration sent to the game is the time that is left, here two days less the 100 seconds
    // since the session began.
    EXPECT_EQ(StoredProfile()["Kits"]["Base"]["duration"].AsInt(), 2 * DAY - 100);
}

TEST_F(RewardsTest, GiftsOfAllTypesArePaidAndWhatCantBeGivenCountsAsTaken) {
    // Fractions are rounded, 7.5 to 8 and 1.5 to 2, but for consumable 101 the amount is a time in
    // hours: 1.5 * 3600 = 5400 seconds. The rows with an empty path are gifts that can't be given:
    // an unknown type, a missing description or an unknown id.
    const struct {
        const char* gift;
        std::vector<const char*> changed; ///< where in the profile
        std::int64_t to;
    } rows[] = {
        {R"("type": "money", "money": {"value": "7.5", "currency": "Gold"})", {"Gold"}, 50 + 8},
        {R"("type": "consumable", "consumable": {"id": 3, "amount": 1.5})", {"Consumables", "3", "count"}, 2},
        {R"("type": "consumable", "consumable": {"id": 101, "amount": 1.5})",
         {"Consumables", "101", "deathTime"},
         ToClock(Now()).Whole() + 5400},
        {R"("type": "cam", "camouflage": {"id": 3, "lifetime": 60})", {"Tanks", "1", "camouflageId"}, 3},
        {R"("type": "Decal", "decal": {"id": 2, "lifetime": 60})", {"Tanks", "1", "decalId"}, 2},
        {R"("type": "vip", "vip": {"lifetime": 60})", {"VipExpiration"}, now + 60},
        {R"("type": "consumableKit", "consumableKit": {"id": 1})", {"Consumables", "1", "count"}, 5},
        {R"("type": "hat")", {}, 0},
        {R"("type": "vip")", {}, 0},
        {R"("type": "decal", "decal": {"id": 999, "lifetime": 60})", {}, 0},
        {R"("type": "consumableKit", "consumableKit": {"id": 999})", {}, 0},
    };
    app.log.keepsLines = true;
    for (const auto& row : rows) {
        SCOPED_TRACE(row.gift);
        // The log goes on growing from row to row, so only the difference to these counts belongs
        // to the present gift.
        const int named = app.log.Count("nobody can be given"), lost = app.log.Count("can't be given");
        Restart(engine::ReadJson(fmt::format(R"({{"DailyBattleBonus": {{"days": [{{"day": 1, {0}}}]}},
                                                 "WheelOfFortune": {{"sectors": [{{"sector": 1, {0}}}]}}}})",
                                             row.gift))
                    .value);
        BeginWith({{"Consumables", Value::Table()}, {"WheelOfFortune", Value::Table()}});
        EXPECT_TRUE(Accepts("/player/getDailyBattleBonus"));
        EXPECT_FALSE(Stored("DailyBattleBonus")["isAvailable"].AsBool());
        Value changed = row.changed.empty() ? Value() : Stored(row.changed[0]);
        // Goes down one key at a time. With an empty path changed stays an empty value, which has
        // to read as 0.
        for (std::size_t i = 1; i < row.changed.size(); ++i) changed = Value(changed[row.changed[i]]);
        EXPECT_EQ(changed.AsInt64(), row.to);
        // A gift that can't be given is named twice, once for the day and once for the sector it
        // stands in. It is lost only once so far, since the wheel has not been claimed yet.
        EXPECT_EQ(app.log.Count("nobody can be given") - named, row.changed.empty() ? 2 : 0);
        EXPECT_EQ(app.log.Count("can't be given") - lost, row.changed.empty() ? 1 : 0);
        ASSERT_TRUE(Accepts("/gamble/wheel/roll"));
        EXPECT_TRUE(Accepts("/gamble/wheel/reward"));
        // The sector goes back to 0 even if the gift could not be given, so the roll is used up
        // and the player isn't stuck with it.
        EXPECT_EQ(Stored("WheelOfFortune")["sector"].AsInt(), 0);
    }
}

} // namespace
