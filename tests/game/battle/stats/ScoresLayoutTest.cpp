/*
 * Fills the scoreboard and the results page with very long names and large figures and has the
 * layout fixture check that they fit. Each test gives CheckEverywhere a callback that puts the
 * screen into the state to be measured. The scoreboard is shown directly from invented entries,
 * while the results page gets its figures from the battle server's result and a newly loaded
 * hangar. The callbacks repeat their whole setup, since texts depend on the language in force when
 * they are written.
 */
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/AfterBattleIncomeFrame.h"
#include "game/battle/stats/AfterBattleStatistic.h"
#include "game/battle/stats/StatTable.h"
#include "game/boot/Loading.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/BattleServer.h"
#include "support/LayoutFixture.h"

namespace {

using namespace engine;
using namespace game;

class ScoresLayoutTest : public LayoutFixture {
protected:
    // No bots join the invented players, and the long inactivity and respawn times keep the game
    // from changing the screen while it is measured.
    ScoresLayoutTest()
        : LayoutFixture(R"({"BotSettings": {"isBotsEnabled": false},
                            "GameData": {"maxInactivityTime": 1000, "respawnTime": 60}})") {}

    /// A full room of the widest names and figures.
    static PlayerStats FullRoom() {
        // Starts from the real entries, because the table also needs the player's own.
        PlayerStats entries = BattleController::GameStat();
        // Counting from 1 leaves one place for the player. In a team battle the entries alternate:
        // with a limit of 10, ids 901, 903 and so on go to team 1 and 902, 904 and so on to team
        // 0. A deathmatch has everybody in team 0.
        for (int i = 1; i < *GameData::maxPlayers; ++i) {
            const int id = 900 + i, team = BattleController::IsTeamMode() ? i % 2 : 0;
            entries[id] = std::make_shared<PlayerStat>(id, team, 60, "WWWWWWWWWWWWWW", "de", true, -id, "WWWWWWWWWWWW");
            entries[id]->score = 88'888;
            entries[id]->kills = entries[id]->deaths = 88;
        }
        return entries;
    }

    void CheckScoreboard(Player& player, StatTable::TableState state) {
        CheckEverywhere(player, NameOf(state), [state] {
            StatTable::Show(FullRoom(), BattleController::MyPlayerId(), state);
            // Written once in a battle, in which the language does not change.
            StatTable::Instance()->lblHeader->SetText(Localizer::GetText(GameData::GameModeLocalizationKey()));
            // Makes sure that the wanted state is the one being measured, not one the table
            // changed to by itself.
            EXPECT_EQ(StatTable::State(), state);
        });
    }
};

TEST_F(ScoresLayoutTest, EachStateOfTheScoreboardFits) {
    using enum StatTable::TableState;
    Player& player = AddInBattle();
    for (const auto state : {Quit, AfterDeath, BattleEnd, ExitWaiting}) CheckScoreboard(player, state);
}

TEST_F(ScoresLayoutTest, TheScoreboardOfADeathmatchFits) {
    // The same check without teams, where FullRoom puts everybody into a single list.
    CheckScoreboard(AddInBattle({}, "scnb_zgm_factory", false), StatTable::TableState::Quit);
}

TEST_F(ScoresLayoutTest, TheResultsPageOfAnIdlePlayerFits) {
    Player& player = AddInHangar();
    // No result has been set, so this covers the page with its empty figures.
    CheckEverywhere(player, "Empty results", [] { AfterBattleStatistic::Instance()->Show(); });
}

TEST_F(ScoresLayoutTest, TheResultsPageFits) {
    Player& player = AddInHangar();
    // A function and not a stored pointer: the hangar is loaded anew in the callback, and the page
    // has to be looked up again afterwards.
    const auto page = [] { return AfterBattleStatistic::Instance(); };
    CheckEverywhere(player, "Results", [&] {
        const auto language = Localizer::Language();
        *ProfileInfo::languageIndex = static_cast<int>(language); // each hangar takes it from the stored profile
        // The language must be in the stored profile before the next hangar reads it. Without the
        // second that follows, the hangar could come up in the previous one.
        ProfileInfo::SaveToServer();
        stage.RunFor(1);
        Http::BattleResult& result = BattleServer::Instance().result;
        result.isProperBattleEnd = result.isEnoughPlayers = true;
        result.place = 10;
        result.award = Price::Gold(8'888);
        result.gold = result.fuel = result.frags = result.deaths = result.hits = result.shoots = 8'888;
        result.silverBase = result.silverVIP = result.experienceBase = result.experienceVIP = result.givenDamage =
            888'888;
        result.mileage = 88'888;
        // The award for a place is shown after a deathmatch, and the check of winnerReward below
        // relies on it.
        GameData::SetMode(GameMode::Deathmatch);

        Loading::GotoLoadingScene(); // a hangar fills the page only once
        // The player is still in the old hangar right after the call. Without this wait
        // AwaitHangar could return at once and the old page would be measured.
        stage.Await("the hangar's end", [&] { return !player.IsInHangar(); });
        player.AwaitHangar();
        ASSERT_EQ(player.Page(), "AfterBattleScreen");
        ASSERT_EQ(Localizer::Language(), language);
        ASSERT_TRUE(page()->winnerReward->IsActive());

        // These parts depend on offers that the test does not have, so they are switched on by
        // hand and given long texts.
        page()->btnGetDoubleRewardForAdsViewing->SetActive(true);
        page()->objectsWhenYouVipOffer->SetActive(true);
        const AfterBattleIncomeFrame& offer = *page()->vipIncomeFrame;
        offer.lblValue->SetText("30 " + Localizer::GetText("lblSMOTVipTimer"));
        offer.lblBenefitText->SetText(Localizer::GetText("lblBenefit"));
        offer.lblBenefit->SetText("888%");
        offer.lblOffsetTime->SetText("88:88:88");
        for (const auto& price : {offer.lblPrice, offer.lblOldPrice}) price->SetText("RUB 8,888.88");
    });
    // The page keeps the large figures from the check above, and only the line with the outcome is
    // exchanged.
    for (const char* outcome : {"lblNotEndBattle", "lblNotEnoughPlayers", "lblTeamWin", "lblTeamLoose"}) {
        CheckEverywhere(player, outcome, [&] { page()->lblBattleResult->SetText(Localizer::GetText(outcome)); });
    }
}

} // namespace
