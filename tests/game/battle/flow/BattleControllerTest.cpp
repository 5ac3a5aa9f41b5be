/*
 * Plays whole battles between scripted players and checks their bookkeeping: kills, scores,
 * revenge, bonuses, effects, pay, leaving and bought time. A test acts in a player's game through
 * In or by pressing his buttons, lets the stage run so that the others hear of it, and then
 * compares what several clients hold. Seen reads a robot as a given viewer has it, which is how
 * differences between clients come to light. The prolongation tests use a much shorter battle, so
 * that its last seconds come soon.
 */
#include "app/playtest/Newcomer.h"
#include "game/battle/DuelFixture.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"

namespace {

using namespace engine;
using namespace game;

class FirstBattleTest : public WholeGameFixture {
protected:
    // A battle of 20 seconds ends within the 25 that the test waits for it.
    FirstBattleTest() : WholeGameFixture(R"({"GameData": {"battleDuration": 20}})") {}
};

TEST_F(FirstBattleTest, ANewPlayerFightsBotsIsPaidAndGoesOnFromTheHangar) {
    Player& player = stage.Add({.isVeteran = false});
    playtest::Newcomer(stage, player).GoOnTo(playtest::FirstSteps::firstBattle);
    // Taken after the first steps, so that the silver compared below differs by the pay of this
    // battle alone.
    const Value before = player.StoredProfile();
    EXPECT_FALSE(player.In(Rooms::IsOffline));
    stage.Await("bots", [&] { return player.In([] { return BattleController::allVehicles->size() > 3; }); });
    stage.Await(
        "the end", [&] { return player.In(StatTable::State) == StatTable::TableState::BattleEnd; }, 25);
    EXPECT_TRUE(player.In(BattleController::BattleAccomplished));
    stage.RunFor(1);
    player.In([] { StatTable::Instance()->OnEndClick(); });
    player.AwaitHangar();

    const Http::BattleResult result = player.In([] { return BattleServer::Instance().result; });
    EXPECT_TRUE(result.isProperBattleEnd);
    // The pay is checked along its whole way: the server's result against the stored profile, then
    // the stored profile against what the client shows.
    EXPECT_EQ(player.StoredProfile()["Silver"].AsInt(), before["Silver"].AsInt() + result.silverBase);
    EXPECT_EQ(player.In(ProfileInfo::Silver), player.StoredProfile()["Silver"].AsInt());
    EXPECT_NEAR(player.In(ProfileInfo::Fuel), 9 + result.fuel, 0.1);

    stage.RunFor(1);
    // Up to three pages may lie over the main menu after a battle. The bound keeps a page that
    // does not close from holding the test here for ever.
    for (int page = 0; page < 3 && player.Page() != "MainMenu"; ++page) player.Press(Key::Escape);
    player.ChooseBattle("scnb_zgm_factory", false);
    player.AwaitBattle();
}

class BattleControllerTest : public DuelFixture {
protected:
    // The row is read from the viewer's own copy, so one robot can be compared across clients. The
    // order is kills, deaths, score.
    static std::array<int, 3> Counters(Player& viewer, int id) {
        const PlayerStat& row = *Seen(viewer, id).Statistics();
        return {row.kills, row.deaths, row.score};
    }
};

TEST_F(BattleControllerTest, AKillIsBookedAlikeOnAllClientsAndCallsForRevenge) {
    Player& first = Join();
    Player& second = Join();
    ASSERT_NE(Vehicle(first).data->teamId, Vehicle(second).data->teamId);
    const int worth =
        first.In([&] { return BonusDispatcher::ExperienceBonusAmount(Seen(first, Id(second)), Vehicle(first), true); });
    // With a worth of zero the score checks below would pass even if nothing had been booked.
    ASSERT_GT(worth, 0);

    Hit(first, second, DEADLY);
    for (Player* viewer : {&first, &second}) {
        EXPECT_THAT(Counters(*viewer, Id(first)), testing::ElementsAre(1, 0, worth));
        EXPECT_THAT(Counters(*viewer, Id(second)), testing::ElementsAre(0, 1, 0));
    }
    // The two are on different teams, so the same points are the friends' score for one and the
    // enemies' for the other.
    EXPECT_EQ(first.In(ScoreCounter::FriendTeamScore), worth);
    EXPECT_EQ(second.In(ScoreCounter::EnemyTeamScore), worth);
    EXPECT_EQ(second.In(BattleController::LastOffender), Id(first));

    // He has to stand again before he can strike back. Killing the one who killed him settles the
    // revenge and sets the offender back to 0.
    AwaitRespawn(second);
    Hit(second, first, DEADLY);
    EXPECT_EQ(second.In(BattleController::LastOffender), 0);
}

TEST_F(BattleControllerTest, ADeathWithoutAnEnemyCountsNoKill) {
    Player& player = Join();
    int deaths = 0;
    for (const int attacker : {Id(player), 77}) { // himself, and one who has left
        player.In([&] {
            // Sent as a bare message because attacker 77 has no player in the room who could
            // strike the blow.
            DamageMessage{.victimId = Id(player), .damage = DEADLY, .attackerId = attacker}.SendAtOnce(Vehicle(player));
        });
        EXPECT_FALSE(Vehicle(player).IsAvailable());
        // The deaths go on to 1 and then 2, which shows that both are counted while kills and
        // score stay at zero.
        EXPECT_THAT(Counters(player, Id(player)), testing::ElementsAre(0, ++deaths, 0));
        EXPECT_EQ(player.In(BattleController::LastOffender), 0);
        AwaitRespawn(player);
    }
}

TEST_F(BattleControllerTest, BonusesBoughtAfterADeathWorkInTheNextLife) {
    Player& player = Join();
    // A copy, so that the comparison after the respawn is with the values from before the bonuses.
    const TankData before = *Vehicle(player).data;
    Hit(player, player, DEADLY);
    player.In([] {
        BattleController::RememberBonus(BonusType::Reload, 1);
        BattleController::RememberBonus(BonusType::Attack, 2);
    });
    AwaitRespawn(player);
    EXPECT_FLOAT_EQ(Vehicle(player).ROF(), before.rof * 2);
    EXPECT_EQ(Vehicle(player).Attack(), before.attack * 3 / 2);
}

TEST_F(BattleControllerTest, ALateJoinerSeesHealthAndScoresAsTheyAre) {
    Player& first = Join();
    Player& second = Join();
    Hit(first, second, DEADLY);
    AwaitRespawn(second);
    Hit(second, first, 123);

    Player& late = Join();
    // The damage was done before he joined, so he can't have seen the hit and must have been told
    // of the armour that is left.
    EXPECT_EQ(Seen(late, Id(first)).Armor(), Vehicle(first).MaxArmor() - 123);
    EXPECT_EQ(Counters(late, Id(first)), Counters(first, Id(first)));
    ASSERT_EQ(Vehicle(late).data->teamId, Vehicle(first).data->teamId);
    EXPECT_EQ(late.In(ScoreCounter::FriendTeamScore), 0) << "his battle begins with him";
    // The late joiner starts from zero while his team already has points, so the two are compared
    // by what they gain from here on.
    const int before = first.In(ScoreCounter::FriendTeamScore);
    Hit(first, second, DEADLY);
    EXPECT_EQ(late.In(ScoreCounter::FriendTeamScore), first.In(ScoreCounter::FriendTeamScore) - before);
}

TEST_F(BattleControllerTest, AnEffectThatIsProlongedEndsAlsoForWhoCameMeanwhile) {
    Player& first = Join();
    const float rateOfFire = Vehicle(first).ROF();
    const auto boost = [&](float seconds) {
        first.In([&] {
            Vehicle(first).ApplyEffect(VehicleEffect(-1, VehicleEffect::ParameterType::RoF,
                                                     VehicleEffect::ModifierType::Product, 2, seconds, 0,
                                                     BonusType::Reload, IEIcon::Bonus_ROF, -1));
        });
        stage.RunFor(0.2);
    };
    boost(30);
    Player& late = Join();
    // The second boost takes the place of the first: there is one effect, and the rate of fire is
    // doubled, not multiplied by four. Its 5 seconds count from now and replace what was left of
    // the 30, so after 6 seconds it is over for both viewers.
    boost(5);
    EXPECT_EQ(Seen(late, Id(first)).Effects().size(), 1u);
    EXPECT_EQ(Seen(late, Id(first)).ROF(), rateOfFire * 2);
    stage.RunFor(6);
    for (Player* viewer : {&first, &late}) {
        EXPECT_THAT(Seen(*viewer, Id(first)).Effects(), testing::IsEmpty());
        EXPECT_EQ(Seen(*viewer, Id(first)).ROF(), rateOfFire);
    }
}

TEST_F(BattleControllerTest, ALeaverIsPaidHisKillAndHisTeamKeepsItWhenHeStartsAnew) {
    Player& master = Join();
    Player& player = Join();
    Hit(player, master, DEADLY);
    const int worth = Vehicle(player).Statistics()->score;
    const int before = player.StoredProfile()["Experience"].AsInt();
    player.In([] { StatTable::Instance()->OnExitToHangarClick(); });
    player.AwaitHangar();
    stage.RunFor(1);
    // At least the kill's worth, since a battle may pay experience for other things too.
    EXPECT_GE(player.StoredProfile()["Experience"].AsInt(), before + worth);

    for (int page = 0; page < 3 && player.Page() != "MainMenu"; ++page) player.Press(Key::Escape);
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    AwaitRespawn(master);
    Hit(player, master, DEADLY);
    Join(); // makes everybody sum anew
    // One worth is from before he left and one from after his return. The first would be missing
    // if the team's score were summed from the present players' rows alone.
    EXPECT_EQ(master.In(ScoreCounter::EnemyTeamScore), 2 * worth);
}

TEST_F(BattleControllerTest, ANameMayHoldCommas) {
    Player& player = Join();
    // The flag is what follows the last comma, and the commas before it belong to the name.
    player.In([] { Rooms::SetPlayerProperties({{PlayerKey::SETTINGS, "Veni, vidi, True"}}); });
    EXPECT_EQ(Vehicle(player).Statistics()->playerName, "Veni, vidi");
    EXPECT_TRUE(Vehicle(player).data->hideMyFlag);
}

TEST_F(BattleControllerTest, APauseEndsTheBattleOnceAndWithoutAPlaceKept) {
    Player& first = Join();
    Player& second = Join();
    // The first pause ends his battle. The second comes when it is already over and must change
    // nothing.
    for (int pause = 0; pause < 2; ++pause) {
        second.In([&] { second.Game().Pause(0.1); });
        stage.RunFor(1);
    }
    EXPECT_EQ(second.In(StatTable::State), StatTable::TableState::BattleEnd);
    EXPECT_FALSE(second.In(BattleController::BattleAccomplished));
    EXPECT_EQ(first.In([] { return BattleController::allVehicles->size(); }), 1u);
    // A place kept for him would go on counting in the room although he can't come back to this
    // battle.
    EXPECT_EQ(RoomProperty(first, RoomKey::RESERVED_COUNT).AsInt(), 0);
}

TEST_F(BattleControllerTest, AStartThatTheServerDoesNotAnswerLeadsHomeWithAWord) {
    Player& player = AddInHangar();
    player.ChooseMap("scnb_zgm_factory");
    // Set after the map is chosen, so that it is the start of the battle that goes unanswered.
    player.losesReplies = true;
    player.Tap("btnToBattle");
    // This button does not show in all cases, so it is pressed just when it is there.
    if (player.Find("btnBattle")) player.Tap("btnBattle");
    const std::string text = player.In([] { return Localizer::GetText("NTPConnectionError"); });
    stage.Await(
        "a word", [&] { return player.Message() == text; }, 30);
    // Replies are let through again before the way home, and the message must still be on show
    // when he gets there.
    player.losesReplies = false;
    player.AwaitHangar();
    EXPECT_EQ(player.Message(), text);
    EXPECT_EQ(player.Page(), "MainMenu");
    EXPECT_EQ(ExcuseErrors("So long connect to battle"), 1u);
}

class ProlongationTest : public DuelFixture {
protected:
    // The offer comes when less than 6 seconds are left, and a purchase adds 5.
    ProlongationTest() : DuelFixture(R"("battleDuration": 10, "prolongTimeShow": 6, "prolongTimeAddition": 5,)") {}
};

TEST_F(ProlongationTest, ItIsOfferedNearTheEndAndCostsTwiceAsMuchEachTime) {
    Player& player = Join();
    player.In([] { ProfileInfo::doubleExpVehicles->clear(); }); // the day's first battle is never prolonged
    EXPECT_FALSE(player.In(TopPanelValues::CriticalTime));
    for (const int price : {4, 8}) {
        stage.Await("the offer", [&] { return player.In(TopPanelValues::CriticalTime); });
        // The first whole second below 6 is 5, and the 5 that are bought bring it back to the full
        // 10.
        EXPECT_EQ(player.In(BattleController::TimeRemaining), 5);
        EXPECT_EQ(player.In(BattleController::CurrentProlongPrice), price);
        // Asking to leave takes the offer away, and cancelling brings it back as long as there is
        // time to buy.
        player.In([] { StatTable::Instance()->OnExitToHangarClick(); });
        stage.Frame();
        EXPECT_FALSE(player.In(TopPanelValues::CriticalTime));
        player.In([] { StatTable::Instance()->QuitCancel(); });
        stage.Frame();
        EXPECT_TRUE(player.In(TopPanelValues::CriticalTime)) << "he has changed his mind";
        player.In(BattleController::ProlongGameForMoney);
        EXPECT_EQ(player.In(BattleController::TimeRemaining), 10);
    }
    // About one second is left. That is below the 6 of the offer, yet it has already been
    // withdrawn, and cancelling the exit must not bring it back.
    stage.RunFor(9);
    EXPECT_FALSE(player.In(TopPanelValues::CriticalTime)) << "too late to buy";
    player.In([] { StatTable::Instance()->OnExitToHangarClick(); });
    stage.Frame();
    player.In([] { StatTable::Instance()->QuitCancel(); });
    stage.Frame();
    EXPECT_FALSE(player.In(TopPanelValues::CriticalTime)) << "nor is it offered for a moment";
    player.In([] { BattleController::ProlongGameForFree(30); });
    EXPECT_EQ(player.In(BattleController::TimeRemaining), 10) << "free time ends at the battle's length";
}

TEST_F(ProlongationTest, WhoIsLeavingGoesAlsoWhenTheLastSecondIsProlonged) {
    Player& player = Join();
    stage.Await("the last second", [&] { return player.In(BattleController::TimeRemaining) < 1; });
    player.TapEach({"btnScoreboard", "btnExit"});
    // The time goes up again after he has chosen to leave. He must still be gone within two
    // seconds and not be held until the new end.
    player.In([] { BattleController::ProlongGameForFree(30); });
    stage.RunFor(2);
    EXPECT_FALSE(player.IsInBattle());
}

} // namespace
