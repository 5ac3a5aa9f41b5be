/*
 * Plays whole battles and hangar visits with simulated players and expects the verdict to hold no
 * complaints. Play sets up a stage from project folder, bundles, seed, options and kind, then runs
 * a plan on it. The sibling tests repeat a battle and a tour of the shops for each of the sibling
 * kinds.
 */
#include "app/playtest/BattleTrial.h"

#include "app/playtest/Kinds.h"
#include "app/playtest/Monkey.h"
#include "app/playtest/Soak.h"
#include "game/hangar/HangarVehicleCamParams.h"
#include "support/WholeGameFixture.h"

namespace {

using playtest::BattlePlan;

// The plan is taken by value, as each battle here must also bring at least one kill. The options
// shorten the battle to 60.
playtest::BattleVerdict Play(BattlePlan plan, std::uint64_t seed = 1, const std::string& kind = "") {
    playtest::Stage stage({ProjectFolder(), BundlesFolder(), seed,
                           engine::ReadJson(R"({"GameData": {"battleDuration": 60}})").value, kind});
    plan.leastKills = 1;
    return PlayBattle(stage, plan);
}

TEST(BattleTrialTest, TheSameSeedGivesTheSameGoodBattle) {
    const BattlePlan plan{.map = "scnb_zgm_farm", .isTeamMode = false};
    const playtest::BattleVerdict first = Play(plan);
    EXPECT_THAT(first.complaints, testing::IsEmpty());
    // Two separate stages with the same seed must write the same lines, not merely both end well.
    EXPECT_EQ(Play(plan).lines, first.lines);
}

TEST(BattleTrialTest, ABattleGoesOnOverABadNetworkWhenTheMasterIsCutOff) {
    const BattlePlan plan{.map = "scnb_zgm_port", .players = 3, .hasBadNetwork = true, .dropMaster = 15};
    EXPECT_THAT(Play(plan).complaints, testing::IsEmpty());
}

class SiblingTrialTest : public testing::TestWithParam<std::string> {};

TEST_P(SiblingTrialTest, TwoPlayersHaveAGoodBattle) {
    EXPECT_THAT(Play({.map = "scnb_zgm_farm", .players = 2}, 1, GetParam()).complaints, testing::IsEmpty());
}

TEST_P(SiblingTrialTest, TheHangarShowsNoRobotAndItsShopsOpen) {
    playtest::Stage stage({ProjectFolder(), BundlesFolder(), 1, {}, GetParam()});
    playtest::Player& player = stage.Add();
    player.AwaitHangar();
    for (const char* shop : {"btnShopWindow", "btnArmory", "btnPattern", "btnDecal"}) {
        player.Tap(shop);
        stage.RunFor(1);
        // Back to the menu after each shop, so that the next button can be tapped.
        player.GoToMainMenu();
    }
    const auto models = player.Game().FindAll<game::HangarVehicleCamParams>();
    // Stops the test here, since `front()` below needs an element.
    ASSERT_EQ(models.size(), 1);
    EXPECT_FALSE(models.front()->Object().FindBelow("Hips"));
    EXPECT_THAT(stage.errors, testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Kinds, SiblingTrialTest, testing::ValuesIn(playtest::SIBLING_KINDS), [](const auto& test) {
    std::string name = test.param;
    // GoogleTest allows no hyphens in the names of tests.
    std::erase(name, '-');
    return name;
});

TEST(BattleTrialTest, PlayersWhoLeaveAndComeBackArePaidWhatTheySee) {
    const playtest::BattleVerdict verdict = playtest::PlayRoughBattle({ProjectFolder(), BundlesFolder(), 1});
    EXPECT_THAT(verdict.complaints, testing::IsEmpty());
}

TEST(MonkeyTest, RandomPressesInTheHangarBreakNothing) {
    const playtest::BattleVerdict verdict = playtest::PlayMonkey({ProjectFolder(), BundlesFolder(), 1}, 120);
    EXPECT_THAT(verdict.complaints, testing::IsEmpty());
}

} // namespace
