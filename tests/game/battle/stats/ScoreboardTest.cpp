/*
 * Plays whole battles through the real screens and compares the scoreboard, the results page and
 * the wallet with what the fight should have produced. Most tests open with Begin, which puts Ann
 * and Bob on opposite sides, then make kills with Hit and wait for a state of the table with
 * AwaitTable. Figures are read through Player::In, as the table, the profile and the battle are
 * reached by static calls that answer for one player's game. The gold in that game and the gold in
 * the stored profile are separate readings, so tests about money often check both.
 */
#include "ScoresFixture.h"
#include "engine/text/Culture.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/StatTableRow.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/core/events/Dispatcher.h"
#include "game/input/Input.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace {

using namespace engine;
using namespace game;
using testing::_;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using TableState = StatTable::TableState;

// Inherits the constructor with its defaults of a 300 second battle and a 4 second respawn.
// Derived fixtures pass other times where the end of a battle or a quick return matters.
class ScoreboardTest : public ScoresFixture {
protected:
    using ScoresFixture::ScoresFixture;

    // Returns with the table already up and the respawn countdown running, so a test has less than
    // the full respawn time left for what it does next.
    void KillAnn() {
        Hit(Bob(), Ann(), DEADLY);
        AwaitTable(Ann(), TableState::AfterDeath);
    }
    // Escape toggles the table, so it is pressed only when the table is hidden. Pressed after a
    // death it would close the table that holds the exit button.
    void LeaveWithAnn() {
        if (!Ann().In(StatTable::OnScreen)) Ann().Press(Key::Escape);
        Ann().Tap("btnExit");
        Ann().AwaitHangar();
    }
};

TEST_F(ScoreboardTest, BackOpensAndClosesTheTableOfBothTeams) {
    Begin();
    Hit(Ann(), Bob(), DEADLY);
    EXPECT_THAT(Read(Ann(), "TeamScores"), ElementsAre(testing::Ne("0"), "0"));
    Ann().Press(Key::Escape);
    AwaitTable(Ann(), TableState::Quit);
    // The cells are place, name, score, kills and deaths. Each team is numbered by itself, which
    // is why both Ann and Bob have place 1.
    EXPECT_THAT(Read(Ann(), "OwnRow"), ElementsAre("1", "Ann", testing::Ne("0"), "1", "0"));
    EXPECT_THAT(Read(Ann(), "OtherRow"), ElementsAre("1", "Bob", "0", "0", "1"));
    // The table is open at this point, so the first press has to close it, the second to open it
    // and the third to close it again.
    for (const bool isShown : {false, true, false}) {
        Ann().Press(Key::Escape);
        EXPECT_EQ(Ann().In(StatTable::OnScreen), isShown);
    }
}

TEST_F(ScoreboardTest, TheOwnRowHasTheLastPlaceWhenMoreAreAhead) {
    Begin(false);
    Ann().In([] {
        PlayerStats entries = BattleController::GameStat();
        // The id doubles as the score, so Bot905 leads and all five bots are ahead of Ann, who has
        // 0.
        for (const int id : {901, 902, 903, 904, 905}) {
            entries[id] =
                std::make_shared<PlayerStat>(id, 0, 1, fmt::format("Bot{}", id), "de", false, -id, "Iron Wolves Gang");
            entries[id]->score = id;
        }
        StatTable::Show(entries, BattleController::MyPlayerId(), TableState::Quit);
    });
    EXPECT_THAT(Read(Ann(), "OtherRow"), ElementsAre("1", "Bot905", " [Iron Wolves Gang]", "905", "0", "0"));
    // Five bots are ahead, yet Ann is shown as number 4: the room is set up for four players, and
    // her row takes the last of the four lines instead of dropping out.
    EXPECT_THAT(Read(Ann(), "OwnRow"), ElementsAre("4", "Ann", "0", "0", "0"));
    // The fourth line has index 3, and lines are 37 units apart going down, hence -111.
    EXPECT_EQ(Ann().In([&] { return Ann().Game().Find("OwnRow")->LocalPosition().y; }), -3 * 37);
}

TEST_F(ScoreboardTest, EachPurchaseAfterADeathIsChargedOnce) {
    Begin();
    KillAnn();
    // The attack bonus is tapped twice and must be paid for once. Hastening comes last because it
    // ends the wait and closes the table with the other buttons on it.
    for (const char* button : {"btnBuyBonusAttack", "btnBuyBonusAttack", "btnBuyBonusReload", "btnHasten"})
        Ann().Tap(button);
    Ann().In([] { StatTable::Instance()->OnHasten(); }); // a second tap that came too late
    // Three different purchases cost 1, 2 and 1, so 20 becomes 16. The repeated tap and the late
    // call of OnHasten add nothing.
    constexpr int LEFT = GOLD - 1 - 2 - 1;
    EXPECT_EQ(Ann().In(ProfileInfo::Gold), LEFT);
    EXPECT_FALSE(Ann().In(StatTable::OnScreen));

    stage.RunFor(2.5);
    KillAnn();
    EXPECT_THAT(Read(Ann(), "btnBuyBonusAttack"), Contains("4"));
    EXPECT_THAT(Read(Ann(), "btnBuyBonusReload"), Contains("4"));
    LeaveWithAnn();
    // Nothing was bought after the second death, so the stored profile and the running game must
    // agree on the 16 left by the first.
    EXPECT_EQ(Ann().StoredProfile()["Gold"].AsInt(), LEFT);
    EXPECT_EQ(Ann().In(ProfileInfo::Gold), LEFT);
}

/// Also when VIP ends during the battle: his game goes on showing it as free.
TEST_F(ScoreboardTest, AVipRespawnsAtOnceByAKeyAndForFree) {
    // Ten seconds leave time to join while VIP is still valid. The wait below then passes its end
    // before the death, so the free offer is tested with an expired date.
    const UnixSecond end = stage.UnixTime() + 10;
    Join({.profile = {{"Gold", GOLD}, {"VipExpiration", end}}, .isAtDesk = true});
    stage.Await("the end of VIP", [&] { return stage.UnixTime() > end; });
    // Ann is alone in this battle, so the hit that kills her is her own.
    Hit(Ann(), Ann(), DEADLY);
    AwaitTable(Ann(), TableState::AfterDeath);
    EXPECT_THAT(Read(Ann(), "btnHasten"), ElementsAre("Go now", "Free"));
    Ann().Press(Key::Return);
    EXPECT_TRUE(Vehicle(Ann()).IsAvailable());
    LeaveWithAnn();
    EXPECT_EQ(Ann().StoredProfile()["Gold"].AsInt(), GOLD);
}

TEST_F(ScoreboardTest, ACancelledExitGoesBackToTheRunningRespawnCountdown) {
    Begin();
    KillAnn();
    stage.RunFor(1);
    Ann().Tap("btnExit");
    AwaitTable(Ann(), TableState::ExitWaiting);
    Ann().Tap("btnCancel");
    AwaitTable(Ann(), TableState::AfterDeath, 0.1);
    // The respawn countdown from 4 went on beneath the exit countdown. A restarted one would show
    // more than 2 here.
    EXPECT_THAT(Read(Ann(), "Counter"), ElementsAre("2"));
    // Long enough for the rest of the respawn time, and for a cancelled exit that was still
    // running to show itself by taking Ann out of the battle.
    stage.RunFor(6);
    EXPECT_TRUE(Ann().IsInBattle());
    EXPECT_FALSE(Ann().In(StatTable::OnScreen));
}

TEST_F(ScoreboardTest, ACancelledExitDoesNotBringBackWhoLeftMeanwhile) {
    Begin();
    KillAnn();
    Ann().Tap("btnExit");
    Bob().In([] { BattleController::ExitToHangar(true); });
    // The row has to vanish while the exit countdown is shown. Only then does the cancel prove
    // that the table is not restored from an older list.
    stage.Await(
        "Bob's row to go", [&] { return Read(Ann(), "OtherRow").empty(); }, 2);
    Ann().Tap("btnCancel");
    AwaitTable(Ann(), TableState::AfterDeath, 0.1);
    EXPECT_THAT(Read(Ann(), "OtherRow"), testing::IsEmpty());
}

TEST_F(ScoreboardTest, ARespawnDoesNotHideTheCountdownToTheExit) {
    Begin();
    KillAnn();
    // Half of the 4 seconds pass first, so the respawn falls into the exit countdown. The cancel
    // button must outlive it.
    stage.RunFor(2);
    Ann().Tap("btnExit");
    AwaitRespawn(Ann());
    EXPECT_TRUE(Ann().Find("btnCancel"));
}

TEST_F(ScoreboardTest, ABattleThatWasLeftAddsItsFiguresButDoesNotCount) {
    Begin();
    const int battles = Ann().In(BattleStatisticsManager::BattlesCount);
    // The kill gives damage, frags and experience something to add. Otherwise the totals below
    // could be 0 even if they were recorded properly.
    Hit(Ann(), Bob(), DEADLY);
    LeaveWithAnn();
    EXPECT_EQ(Ann().Page(), "AfterBattleScreen");
    EXPECT_THAT(Read(Ann(), "Outcome"), ElementsAre("The battle was not fought to its end"));
    EXPECT_EQ(Ann().In(BattleStatisticsManager::BattlesCount), battles);
    for (const char* figure : {"TotalGivenDemage", "TotalFrags", "TotalEarnedExperience", "TotalPlayedTime"})
        EXPECT_GT(Ann().In([&] { return BattleStatisticsManager::OverallStat(figure); }), 0) << figure;
}

class ReturnToABattleTest : public ScoreboardTest {
protected:
    // 35 seconds let Ann finish, go through the menu and come back before Cid's own battle ends.
    // The respawn of 1 second keeps the second kill of Bob from waiting long.
    ReturnToABattleTest() : ScoreboardTest(35, 1) {}
};

/// Ann has a kill before Cid comes, one in his time, and one more in her next battle.
TEST_F(ReturnToABattleTest, TheLastTableHasEverybodyOnceWithWhatHeDidInTheOwnTime) {
    Begin(false);
    Hit(Ann(), Bob(), DEADLY);
    // Taken after exactly one kill, so it is the score of a single kill and can be multiplied
    // below.
    const int worth = Vehicle(Ann()).Statistics()->score;
    Player& cid = Join({.profile = {{"NickName", "Cid"}}}, false);
    Hit(Ann(), Bob(), DEADLY);
    AwaitTable(Ann(), TableState::BattleEnd);
    Ann().Tap("btnEnd");
    Ann().AwaitHangar();
    Ann().GoToMainMenu();
    Ann().ChooseBattle("scnb_zgm_factory", false);
    Ann().AwaitBattle();
    stage.RunFor(1);
    Hit(Ann(), cid, DEADLY);

    AwaitTable(cid, TableState::BattleEnd);
    // Ann made three kills, but the one before Cid came is left out: his table has 2 kills and
    // twice the worth of one.
    EXPECT_THAT(Read(cid, "OtherRow"), ElementsAre("1", "Ann", std::to_string(2 * worth), "2", "0"));
    const auto rows = cid.In([] { return StatTable::Instance()->Object().GetAllBelow<StatTableRow>(); });
    // Ann was in the room twice, and her second visit must continue her row instead of adding
    // another.
    EXPECT_EQ(std::ranges::count(rows, "Ann", &StatTableRow::PlayerName), 1);
}

class BattleEndTest : public ScoreboardTest {
protected:
    static constexpr int BATTLE = 16; ///< seconds
    BattleEndTest() : ScoreboardTest(BATTLE) {}

    void Finish(Player& player) {
        AwaitTable(player, TableState::BattleEnd);
        player.Tap("btnEnd");
        player.AwaitHangar();
    }
};

TEST_F(BattleEndTest, TheWinnerAndTheLoserSeeWhatTheServerPaid) {
    Begin();
    const int silverBefore = Ann().StoredProfile()["Silver"].AsInt();
    // Two hits of 100 and 4,900 make 5,000 damage, so the results page can tell hits (2) from
    // kills (1).
    Hit(Ann(), Bob(), 100);
    Hit(Ann(), Bob(), 4'900);
    AwaitTable(Ann(), TableState::BattleEnd);
    EXPECT_THAT(Read(Ann(), "OwnRow"), ElementsAre("1", "Ann", _, "1", "0"));
    EXPECT_THAT(Read(Ann(), "OtherRow"), ElementsAre("1", "Bob", "0", "0", "1"));
    // Both tables are checked before anybody leaves. The cup belongs to the winner's table alone.
    for (const auto& [player, outcome] : {std::pair(&Ann(), "Victory!"), std::pair(&Bob(), "Defeat")}) {
        AwaitTable(*player, TableState::BattleEnd);
        EXPECT_THAT(Read(*player, "Outcome"), ElementsAre(outcome));
        EXPECT_EQ(player->Game().Find("Cup") != nullptr, player == &Ann());
    }
    Finish(Ann());

    EXPECT_THAT(Read(Ann(), "Outcome"), ElementsAre("Victory!"));
    EXPECT_THAT(Read(Ann(), "Figures"), ElementsAre("Your battle", "Kills", "1", "Hits", "2", "Damage dealt", "5,000"));
    // The income is compared with the change in the stored profile, not with a fixed sum, so the
    // page must show what was really credited.
    EXPECT_THAT(Read(Ann(), "Income"),
                Contains(Culture::Invariant().Number(Ann().StoredProfile()["Silver"].AsInt() - silverBefore)));
    EXPECT_EQ(Ann().StoredProfile()["Gold"].AsInt(), GOLD + 3);

    Finish(Bob());
    EXPECT_THAT(Read(Bob(), "Outcome"), ElementsAre("Defeat"));
    EXPECT_EQ(Bob().StoredProfile()["Gold"].AsInt(), GOLD);
}

/// The robot of one more bot or player may be ready only in the frame after the end.
TEST_F(BattleEndTest, TheLastTableStaysAsItIsWhenSomebodyStillComes) {
    Begin();
    // AwaitTable would let another 0.1 seconds pass. Waiting for the state alone sends the event
    // as soon as the end is seen.
    stage.Await("Bob's last table", [&] { return Bob().In(StatTable::State) == TableState::BattleEnd; });
    Bob().In([] { Dispatcher::Send(EventId::TankJoinedBattle, EventInfo_I(BattleController::MyPlayerId())); });
    stage.RunFor(0.1);
    EXPECT_THAT(Read(Bob(), "OtherRow"), Contains("Ann"));
}

TEST_F(BattleEndTest, NothingIsSoldForALifeThatWillNotCome) {
    Begin();
    // With 3 seconds left and a respawn time of 4, Ann cannot return before the end, so the bonus
    // must not take her gold.
    stage.Await("the last seconds", [&] { return Ann().In(BattleController::TimeRemaining) == 3; });
    KillAnn();
    Ann().Tap("btnBuyBonusAttack");
    EXPECT_EQ(Ann().In(ProfileInfo::Gold), GOLD);
    stage.Await("the end", [&] { return Ann().In(BattleController::IsBattleFinished); });
    // Calls the handler directly, past the state of its button, to show that it refuses by itself
    // once the battle is finished.
    Ann().In([] { StatTable::Instance()->OnHasten(); });
    EXPECT_EQ(Ann().In(ProfileInfo::Gold), GOLD);
}

TEST_F(BattleEndTest, TheLastSecondsSellNoReturnUnlessTheBattleIsProlonged) {
    Begin();
    stage.Await("the last seconds", [&] { return Ann().In(BattleController::TimeRemaining) == 4; });
    KillAnn();
    stage.Await("the last second", [&] { return Ann().In(BattleController::TimeRemaining) == 1; });
    // The first round runs in the last second: both taps cost nothing and Ann stays dead. The 60
    // seconds added at its end make the same taps valid, so the second round takes 2 gold and
    // returns her at once.
    for (const int spent : {0, 2}) {
        for (const char* button : {"btnBuyBonusAttack", "btnHasten"}) Ann().Tap(button);
        EXPECT_EQ(Ann().In(ProfileInfo::Gold), GOLD - spent);
        EXPECT_EQ(Vehicle(Ann()).IsAvailable(), spent > 0);
        Ann().In([] { BattleController::ProlongGameForFree(60); });
        stage.RunFor(0.1);
    }
}

TEST_F(BattleEndTest, AnOfferThatHasClosedStaysClosedUntilTheNextLife) {
    Begin();
    // About 7.8 of the 16 seconds are left, more than the respawn time, so Ann does return and the
    // loop below ends.
    stage.Await("the last seconds", [&] { return BATTLE - Ann().In(BattleController::TimeInBattleNetwork) < 7.8; });
    KillAnn();
    // Looks at the button in every frame until the respawn. Once it has been seen inactive, seeing
    // it active again fails the test.
    for (bool isClosed = false; !Vehicle(Ann()).IsAvailable(); stage.Frame()) {
        const bool isOffered = Ann().In([] { return StatTable::Instance()->btnBuyBonusAttack->Activated(); });
        ASSERT_FALSE(isClosed && isOffered);
        isClosed = !isOffered;
    }
}

TEST_F(BattleEndTest, AServerThatFallsSilentHoldsNobody) {
    Begin();
    stage.Await("the last second", [&] { return Ann().In(BattleController::TimeRemaining) == 0; });
    // Replies are lost only from here on, so the battle itself runs normally and just its result
    // fails to arrive.
    Ann().losesReplies = true;
    AwaitTable(Ann(), TableState::BattleEnd);
    Ann().Tap("btnEnd");
    stage.Await(
        "the hangar", [&] { return Ann().IsInHangar(); }, 16);
    // The failed request must be reported once.
    EXPECT_EQ(ExcuseErrors("Battle result load failed!"), 1u);
}

TEST_F(BattleEndTest, LifetimeStatisticsSurviveARestart) {
    Begin(false);
    const int battles = Ann().In(BattleStatisticsManager::BattlesCount);
    Hit(Ann(), Bob(), DEADLY);
    Finish(Ann());
    EXPECT_THAT(Read(Ann(), "Banner"), IsSupersetOf({"Award for place 1", "3"}));
    stage.RunFor(1);

    Ann().Restart();
    Ann().AwaitHangar();
    // The counts are read after the restart, so they cannot come from the memory of the game that
    // played the battle.
    EXPECT_EQ(Ann().In(BattleStatisticsManager::BattlesCount), battles + 1);
    EXPECT_EQ(Ann().In([] { return BattleStatisticsManager::OverallStat("TotalFrags"); }), 1);
}

TEST_F(BattleEndTest, AProlongationCostsThePriceOnItsButton) {
    Join({.profile = {{"Gold", GOLD}}});
    Finish(Ann()); // the first battle of a day gives double experience, and is not prolonged
    Ann().Tap("Window/btnOk");
    Ann().ChooseBattle("scnb_zgm_factory");
    Ann().AwaitBattle();
    stage.Await("the offer", [&] { return Ann().In(TopPanelValues::CriticalTime); });
    EXPECT_THAT(Read(Ann(), "btnProlongGame"), ElementsAre("Fight 3 min longer", "4"));
    // A touch that begins on a button and is dragged off belongs to the button. It moves 200 units
    // along y and then 90 along x, and must not turn the turret. It is released away from the
    // button, so that nothing is pressed before the real tap.
    for (const Vector2& button : Ann().FindAll()) {
        Ann().Play(Script()
                       .TouchDown(button)
                       .Wait()
                       .TouchMove(button + Vector2(0, 200))
                       .Wait()
                       .TouchMove(button + Vector2(90, 200)));
        stage.RunFor(0.1);
        EXPECT_EQ(Ann().In([] { return Brimvale::Input::GetAxis("Turret Rotation"); }), 0)
            << button.x << " " << button.y;
        Ann().Play(Script().TouchUp(button + Vector2(90, 200)));
        stage.RunFor(0.1);
    }
    Ann().Tap("btnProlongGame");
    EXPECT_FALSE(Ann().Find("btnProlongGame"));
    // Less than ten seconds were left, so three more minutes give a time from 03:00 to 03:09.
    EXPECT_THAT(Ann().In(TopPanelValues::Timer), testing::StartsWith("03:0"));
    EXPECT_THAT(Read(Ann(), "Gold"), ElementsAre("16"));
    LeaveWithAnn();
    // The stored gold must have fallen by the 4 on the button, the same 16 that the label showed.
    EXPECT_EQ(Ann().StoredProfile()["Gold"].AsInt(), GOLD - 4);
}

} // namespace
