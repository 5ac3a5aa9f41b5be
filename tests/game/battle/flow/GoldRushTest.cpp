#include "game/battle/flow/GoldRush.h"

#include "game/battle/DuelFixture.h"
#include "game/net/server/BattleServer.h"

namespace {

using namespace engine;
using namespace game;

class GoldRushTest : public DuelFixture {
protected:
    GoldRushTest() : DuelFixture(R"("battleDuration": 40, "goldRushMinTime": 5, "isProlongTimeEnabled": false,)") {}

    static std::vector<Ref<BonusItem>> Stakes(Player& viewer) {
        auto bonuses = Bonuses(viewer);
        std::erase_if(bonuses, [](const auto& bonus) { return bonus->bonusType != BonusType::GoldRush; });
        return bonuses;
    }
    void Stake(Player& player, int gold) {
        player.In([&] { GoldRush::PlayerStake(gold); });
        stage.RunFor(0.3);
    }
    void KillAndTakeTheStake(Player& attacker, Player& leader) {
        Hit(attacker, leader, DEADLY);
        ASSERT_EQ(Stakes(attacker).size(), 1u);
        const Vector3 place = Stakes(attacker).front()->Object().Position();
        AwaitRespawn(leader);
        ASSERT_EQ(Stakes(attacker).size(), 1u);
        MoveTo(attacker, place);
        ASSERT_EQ(leader.In(GoldRush::Leader), Id(attacker));
    }
    int GoldWon(Player& player) {
        stage.Await(
            "the result", [&] { return player.In([] { return BattleServer::Instance().result.isProperBattleEnd; }); },
            45);
        return player.In([] { return BattleServer::Instance().result.gold; });
    }
};

TEST_F(GoldRushTest, StakesAddUpToTheLimitAndALateJoinerKnowsThem) {
    Player& master = Join();
    Stake(master, 5);
    EXPECT_EQ(master.In(GoldRush::TotalStake), 0) << "there is nobody to play against";

    Player& second = Join();
    for (const auto& [gold, total] : {std::pair{30, 30}, {40, 70}, {50, 90}}) {
        Stake(second, gold);
        EXPECT_EQ(second.In(GoldRush::TotalStake), total);
    }
    Player& late = Join();
    EXPECT_EQ(late.In(GoldRush::TotalStake), 90);
    EXPECT_EQ(late.In(GoldRush::Leader), Id(second)) << "the master never names himself";
}

TEST_F(GoldRushTest, ItPaysOnceToTheOneWhoHoldsItAtHisEnd) {
    Player& master = Join();
    Player& second = Join();
    Stake(master, 40);
    ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(master, second));
    ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(second, master));
    ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(master, second));
    Stake(second, 4);

    EXPECT_EQ(GoldWon(master), 44) << "with what was staked after his pick-up";
    EXPECT_EQ(second.In(GoldRush::TotalStake), 0);
    EXPECT_THAT(Stakes(second), testing::IsEmpty());
    EXPECT_EQ(GoldWon(second), 0);
}

TEST_F(GoldRushTest, ALeaderWhoNeverPickedItUpLeavesItBehind) {
    Player& master = Join();
    Player& second = Join();
    Stake(master, 10);
    stage.RunFor(5);
    master.In([] { BattleController::ProlongGameForFree(40); });
    EXPECT_EQ(GoldWon(second), 0);
    ASSERT_EQ(Stakes(master).size(), 1u);
    EXPECT_EQ(Stakes(master).front()->info.amount, 10);
    EXPECT_EQ(master.In(GoldRush::Leader), 0);
}

} // namespace
