#include "app/playtest/BattleTrial.h"

#include "support/WholeGameFixture.h"

namespace {

using playtest::BattlePlan;

playtest::BattleVerdict Play(BattlePlan plan, std::uint64_t seed = 1) {
    playtest::Stage stage(
        {ProjectFolder(), BundlesFolder(), seed, engine::ReadJson(R"({"GameData": {"battleDuration": 60}})").value});
    plan.leastKills = 1;
    return PlayBattle(stage, plan);
}

TEST(BattleTrialTest, TheSameSeedGivesTheSameGoodBattle) {
    const BattlePlan plan{.map = "scnb_zgm_farm", .isTeamMode = false};
    const playtest::BattleVerdict first = Play(plan);
    EXPECT_THAT(first.complaints, testing::IsEmpty());
    EXPECT_EQ(Play(plan).lines, first.lines);
}

TEST(BattleTrialTest, ABattleGoesOnOverABadNetworkWhenTheMasterIsCutOff) {
    const BattlePlan plan{.map = "scnb_zgm_port", .players = 3, .hasBadNetwork = true, .dropMaster = 15};
    EXPECT_THAT(Play(plan).complaints, testing::IsEmpty());
}

} // namespace
