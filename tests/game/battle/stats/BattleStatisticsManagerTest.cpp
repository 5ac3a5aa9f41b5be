/*
 * Sends battle events to the statistics and checks which counters they move, then how a battle's
 * counters are folded into the lifetime table. The statistics component listens to the Dispatcher,
 * while its tables are reached statically, so TakeCounted reads and clears them between cases. The
 * last test covers the order of players in the table.
 */
#include "engine/value/Json.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/battle/stats/StatTable.h"
#include "game/data/BonusType.h"
#include "game/data/catalogue/GunShellInfo.h"
#include "support/GameFixture.h"

namespace {

using namespace engine;
using namespace game;
using Statistics = BattleStatisticsManager;

class BattleStatisticsManagerTest : public GameFixture {
protected:
    using Counted = std::map<std::string, int>;
    using Shell = GunShellInfo::ShellType;

    // The component must exist before a test sends its first event, or nobody would count it.
    BattleStatisticsManagerTest() { app.Create("Statistics").Add<Statistics>(); }

    /// The counters that are not 0; they begin anew.
    static Counted TakeCounted() {
        Counted counted;
        for (const auto& [key, count] : *Statistics::BattleStats) {
            if (count != 0) counted[key] = count;
        }
        // Cleared after the copy is made, so the next case in a loop starts from zero.
        Statistics::ResetBattleStats();
        return counted;
    }

    const int me = BattleController::MyPlayerId();
    const int other = 7;
};

TEST_F(BattleStatisticsManagerTest, CountsShotsAndHitsByTheKindOfShell) {
    // The damage event carries 50 damage, 2 hits and a distance of 9. The distance is added once
    // per event, not once per hit, so 9 is expected and not 18.
    const std::pair<Shell, Counted> cases[] = {
        {Shell::Usual, {{"Shoots", 1}, {"Hits", 2}, {"GivenDamage", 50}}},
        {Shell::SplashUsual, {{"Shoots", 1}, {"Hits_AOE", 2}, {"GivenDamage_AOE", 50}, {"AOE_AllHitsDistance", 9}}},
        {Shell::Landmine, {{"Hits_Landmine", 2}, {"GivenDamage_Landmine", 50}, {"LandMine_AllHitsDistance", 9}}},
        {Shell::Grenade_AGS, {{"Shoots_AGS", 1}, {"Hits_AGS", 2}, {"GivenDamage_AGS", 50}}},
        {Shell::IRCM, {{"Shoots_IRCM", 1}}},
        {Shell::Missile_Med, {}},
        {static_cast<Shell>(77), {}},
    };
    for (const auto& [shell, counted] : cases) {
        Dispatcher::Send(EventId::MyTankShots, EventInfo_I(static_cast<int>(shell)));
        Dispatcher::Send(EventId::TankTakesDamage, EventInfo_U({other, 50, me, shell, 2, Vector3(), 9}));
        // Damage the player takes himself must add nothing, so the expected figures come from the
        // shot and the first damage event alone.
        Dispatcher::Send(EventId::TankTakesDamage, EventInfo_U({me, 50, other, shell, 2, Vector3(), 9}));
        EXPECT_EQ(TakeCounted(), counted) << NameOf(shell);
    }
}

TEST_F(BattleStatisticsManagerTest, NoEventAddsACounter) {
    // Runs past the known kinds at both ends. A counter made under a new name would raise the
    // sizes checked below.
    for (int kind = -1; kind <= 200; ++kind) {
        Dispatcher::Send(EventId::MyTankShots, EventInfo_I(kind));
        Dispatcher::Send(EventId::TankTakesDamage, EventInfo_U({other, 50, me, kind, 2, Vector3(), 9}));
        Dispatcher::Send(EventId::ItemTaken, EventInfo_III(kind, 1, me));
    }
    Statistics::CalcOverallBattleStatistics();
    EXPECT_EQ(Statistics::BattleStats->size(), 67u);
    EXPECT_EQ(Statistics::OverallBattleStats->size(), 38u);
}

TEST_F(BattleStatisticsManagerTest, CountsItemsByNumberAndMoneyByAmount) {
    // Three units of fuel are one item, so EarnedFuel is 1. Gold is counted from GoldAcquired
    // alone; if the item counted too, the 5 would become more.
    Dispatcher::Send(EventId::ItemTaken, EventInfo_III(static_cast<int>(BonusType::Fuel), 3, me));
    Dispatcher::Send(EventId::ItemTaken, EventInfo_III(static_cast<int>(BonusType::Health), 1, other));
    Dispatcher::Send(EventId::ItemTaken, EventInfo_III(static_cast<int>(BonusType::Gold), 5, me));
    Dispatcher::Send(EventId::GoldAcquired, EventInfo_I(5));
    Dispatcher::Send(EventId::SilverAcquired, EventInfo_I(80));
    EXPECT_EQ(TakeCounted(), (Counted{{"EarnedFuel", 1}, {"EarnedGold", 5}, {"EarnedSilver", 80}}));
}

TEST_F(BattleStatisticsManagerTest, EvenASelfKillEndsARunOfKills) {
    // The victim comes first and the killer second. Three kills, a self kill and two more give
    // runs of 3 and 2, of which 3 is kept; without the break it would be 5 or 6.
    for (const int victim : {other, other, other, me, other, other})
        Dispatcher::Send(EventId::TankKilled, EventInfo_III(victim, me));
    EXPECT_EQ(TakeCounted(), (Counted{{"MaxKillsInARowPerBattle", 3}}));
}

TEST_F(BattleStatisticsManagerTest, ABrokenOffBattleGetsItsPlaceCode) {
    Dispatcher::Send(EventId::TroubleDisconnect);
    EXPECT_EQ(*StatTable::MyVehicleRank, 100);
    Dispatcher::Send(EventId::PlayerFled);
    EXPECT_EQ(*StatTable::MyVehicleRank, 99);
}

TEST_F(BattleStatisticsManagerTest, ANewBattleForgetsThatTheLastHadEnoughPlayers) {
    // The old component is destroyed before the flag is set, so only the start of the next one can
    // clear it.
    DestroyNow(Statistics::Instance()->Object());
    *StatTable::IsEnoughPlayers = true;
    app.Create("Next").Add<Statistics>();
    EXPECT_FALSE(*StatTable::IsEnoughPlayers);
}

TEST_F(BattleStatisticsManagerTest, LifetimeAccuracyRoundsHalvesToEven) {
    // 1 of 8 is 12.5 and goes down to the even 12, 3 of 8 is 37.5 and goes up to 38. No shots give
    // 0 instead of a division by zero.
    const std::array<int, 3> cases[] = {{3, 2, 67}, {8, 1, 12}, {8, 3, 38}, {0, 5, 0}};
    for (const auto& [shoots, hits, percent] : cases) EXPECT_EQ(Statistics::CalcOverallAccuracy(shoots, hits), percent);
}

TEST_F(BattleStatisticsManagerTest, FoldsABattleIntoAStoredTableThatLacksKeys) {
    ASSERT_TRUE(
        Statistics::SetOverallBattleStatsDictionary(R"({"Unknown": 4, "TotalShoots": 5, "TotalFrags": 2147483647})"));
    for (const auto& [key, count] :
         Counted{{"Shoots", 3}, {"Hits", 2}, {"GivenDamage", 90}, {"Frags", 1}, {"MaxKillsInARowPerBattle", 4}}) {
        Statistics::BattleStats[key] = count;
    }
    Statistics::CalcOverallBattleStatistics();

    // A stored key that the game does not know stays, and stays first.
    EXPECT_EQ(Statistics::OverallBattleStats->entry_at(0), (std::pair<std::string, int>{"Unknown", 4}));
    // 5 stored shots and 3 new ones make 8; with 2 hits that is 25 percent.
    EXPECT_EQ(Statistics::OverallStat("OverralAccuracy"), 25);
    EXPECT_EQ(Statistics::OverallStat("TotalGivenDemage"), 90);
    // The stored kills are already the largest int, so one more wraps round to the smallest
    // instead of stopping there.
    EXPECT_EQ(Statistics::OverallStat("TotalFrags"), INT_MIN);
    EXPECT_EQ(Statistics::OverallStat("MaxKillsInARow"), 4);
    EXPECT_EQ(Statistics::BattlesCount(), 0) << "it did not end regularly";
}

TEST(SortByPlace, GoesByTeamScoreKillsAndFewestDeaths) {
    PlayerStatList entries;
    const std::array<int, 4> rows[] = {{1, 90, 9, 0}, {0, 10, 1, 2}, {0, 10, 1, 1},
                                       {0, 10, 2, 5}, {0, 20, 0, 9}, {0, 10, 1, 1}};
    for (const auto& [team, score, kills, deaths] : rows) {
        // The id is the row's index, taken from the size before the entry is added.
        auto& entry = *entries.emplace_back(
            std::make_shared<PlayerStat>(static_cast<int>(entries.size()), team, 1, "", "", false, 0, ""));
        std::tie(entry.score, entry.kills, entry.deaths) = std::tie(score, kills, deaths);
    }
    SortByPlace(entries, true);
    std::vector<int> ids;
    for (const auto& entry : entries) ids.push_back(entry->playerId);
    // Row 0 is last despite its 90 points, since the team goes first. Row 4 leads by score and row
    // 3 by kills; rows 2 and 5 are equal and keep their order, ahead of row 1 with its 2 deaths.
    EXPECT_THAT(ids, testing::ElementsAre(4, 3, 2, 5, 1, 0));
}

} // namespace
