/*
 * Plays the contest for a stake of gold that passes from hand to hand and is paid to its holder
 * when his own battle ends. Players stake, the leader is killed and drops the stake as a bonus
 * item, and whoever picks it up leads. Battles end on each player's own clock, so tests prolong
 * some players to choose who finishes first. Others cut lines, delay messages or remove players at
 * awkward moments, and check that the gold is paid once and that the stake is not lost.
 */
#include "game/battle/flow/GoldRush.h"

#include "engine/rooms/NetworkView.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/DuelFixture.h"
#include "game/battle/bots/BotBattleFixture.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/net/server/BattleServer.h"

namespace {

using namespace engine;
using namespace game;

class GoldRushTest : public DuelFixture {
protected:
    // Five seconds is the least time for the gold rush. Prolongation by purchase is off, so the
    // clocks change just where a test or the gold rush itself changes them.
    GoldRushTest() : DuelFixture(R"("battleDuration": 40, "goldRushMinTime": 5, "isProlongTimeEnabled": false,)") {}

    static std::vector<Ref<BonusItem>> Stakes(Player& viewer) {
        auto bonuses = Bonuses(viewer);
        std::erase_if(bonuses, [](const auto& bonus) { return bonus->bonusType != BonusType::GoldRush; });
        return bonuses;
    }
    void Stake(Player& player, int gold) {
        player.In([&] { GoldRush::PlayerStake(gold); });
        // Gives the stake time to reach the other clients before they are asked about it.
        stage.RunFor(0.3);
    }
    // Passes the stake on: the leader dies and drops it, and the attacker is moved onto it.
    // Waiting for the respawn shows that it stays where it fell, and leaves both alive for the
    // next exchange. A failed ASSERT returns from this helper alone, hence the
    // ASSERT_NO_FATAL_FAILURE around its calls.
    void KillAndTakeTheStake(Player& attacker, Player& leader) {
        Hit(attacker, leader, DEADLY);
        ASSERT_EQ(Stakes(attacker).size(), 1u);
        const Vector3 place = Stakes(attacker).front()->Object().Position();
        AwaitRespawn(leader);
        ASSERT_EQ(Stakes(attacker).size(), 1u);
        MoveTo(attacker, place);
        ASSERT_EQ(leader.In(GoldRush::Leader), Id(attacker));
    }
    // Waits for the player's own battle to end, with a limit of 45 seconds that covers the 40 of a
    // full battle. It returns 0 for someone who finished without the stake.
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
    // 30 and 40 add up to 70, but of the next 50 only 20 are taken, because the total stops at 90.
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
    // Staked when the master already holds it, so 40 + 4 = 44 is due to him.
    Stake(second, 4);

    EXPECT_EQ(GoldWon(master), 44) << "with what was staked after his pick-up";
    EXPECT_EQ(second.In(GoldRush::TotalStake), 0);
    EXPECT_THAT(Stakes(second), testing::IsEmpty());
    EXPECT_EQ(GoldWon(second), 0);
}

TEST_F(GoldRushTest, NobodySeesMoreThanTheWeekStillPaysHim) {
    Player& winner = Join();
    Player& other = Join();
    // The week allows 90 in all: the first 60 are paid in full, and of the second 60 only 30 are
    // left. Just the winner's own display is cut, while the other still sees 60.
    for (const int award : {60, 30}) {
        Stake(other, 60);
        ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(winner, other));
        EXPECT_EQ(winner.In([] { return TopPanelValues::Instance()->goldRushAward->text; }), std::to_string(award));
        EXPECT_EQ(other.In(GoldRush::Award), 60);
        EXPECT_EQ(GoldWon(winner), award);
        for (Player* player : {&winner, &other}) {
            stage.Await("the table", [&] { return player->Find("btnEnd").has_value(); });
            player->Tap("btnEnd");
            player->AwaitHangar();
            player->GoToMainMenu();
            player->ChooseBattle("scnb_zgm_factory");
        }
        for (Player* player : {&winner, &other}) player->AwaitBattle();
        stage.RunFor(1.5);
    }
}

TEST_F(GoldRushTest, ALeaderWhoNeverPickedItUpLeavesItBehind) {
    Player& master = Join();
    Player& second = Join();
    Stake(master, 10);
    // Free time can't go beyond the battle's length, so some must pass before the master can gain
    // any. After 5 seconds he is raised from about 35 to 40 and outlasts the second player.
    stage.RunFor(5);
    master.In([] { BattleController::ProlongGameForFree(40); });
    EXPECT_EQ(GoldWon(second), 0);
    ASSERT_EQ(Stakes(master).size(), 1u);
    EXPECT_EQ(Stakes(master).front()->info.amount, 10);
    EXPECT_EQ(master.In(GoldRush::Leader), 0);
}

TEST_F(GoldRushTest, WhoLeavesWithItLeavesItWhereHeStood) {
    const auto quit = [](Player& player) { player.In([] { BattleController::ExitToHangar(true); }); };
    const auto loseLine = [](Player& player) { player.CutLine(true); };
    Player& master = Join();
    Player& second = Join();
    Player& third = Join();
    Player& heir = Join();
    Stake(master, 10);

    // Watched through the heir, who stays to the end. The place is noted before the leader goes,
    // because his robot may be gone afterwards.
    const auto expectDrop = [&](Player& leader, const std::function<void(Player&)>& leave) {
        ASSERT_EQ(heir.In(GoldRush::Leader), Id(leader));
        const Vector3 place = Vehicle(leader).Object().Position();
        leave(leader);
        stage.Await("the stake", [&] { return !Stakes(heir).empty(); });
        ASSERT_EQ(Stakes(heir).size(), 1u);
        EXPECT_LT(glm::distance(Stakes(heir).front()->Object().Position(), place), 3);
        EXPECT_EQ(heir.In(GoldRush::Leader), 0);
    };
    const auto takeIt = [&](Player& taker) { MoveTo(taker, Stakes(heir).front()->Object().Position()); };
    ASSERT_NO_FATAL_FAILURE(expectDrop(second, loseLine));
    takeIt(third);
    ASSERT_NO_FATAL_FAILURE(expectDrop(third, quit));
    takeIt(master);
    ASSERT_NO_FATAL_FAILURE(expectDrop(master, loseLine)) << "seen to by the next master";
}

TEST_F(GoldRushTest, WhatNobodyHoldsAnyMoreGetsANewLeader) {
    Player& master = Join();
    Player& leader = Join();
    Player& third = Join();
    Player& fourth = Join();
    Stake(master, 10);
    leader.CutLine(true);
    stage.RunFor(1);
    master.CutLine(true); // he is still master when the room misses the leader
    // With the leader and the old master gone, the third player is master and never names himself,
    // which leaves the fourth.
    stage.Await("a new leader", [&] { return fourth.In(GoldRush::Leader) == Id(fourth); });

    Hit(third, fourth, DEADLY);
    ASSERT_EQ(Stakes(third).size(), 1u);
    // Noted while the item still lies there, since the event below names it by its network id.
    const int stake = Stakes(third).front()->Object().Get<NetworkView>()->Id();
    AwaitRespawn(fourth);
    const int taker = Id(fourth);
    fourth.CutLine(true); // the master sees his robot run on, and touch it
    third.In([&] {
        Dispatcher::Send(EventId::TryingTakeItem, EventInfo_II(stake, taker), Dispatcher::EventTargetType::ToAll);
    });
    stage.RunFor(0.5);
    ASSERT_THAT(Stakes(third), testing::IsEmpty());
    // It vanished into the hands of a player who is no longer there, and has to come back once the
    // room misses him.
    stage.Await("the stake", [&] { return !Stakes(third).empty(); });
}

TEST_F(GoldRushTest, ItPaysOnceAlsoWhenMoreIsStakedInTheMomentOfTheWin) {
    Player& master = Join();
    Player& holder = Join();
    Player& heir = Join();
    Stake(master, 10);
    // These two gain time so that the holder's battle ends first, while they are still there to
    // stake and to pick up.
    for (Player* lasting : {&master, &heir}) lasting->In([] { BattleController::ProlongGameForFree(40); });
    ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(heir, holder));
    ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(holder, heir));
    // With this delay the holder's end and the master's new stake cross on the way.
    stage.network.conditions.delay = 0.05;
    stage.Await(
        "his end", [&] { return holder.In(GoldRush::TotalStake) == 0; }, 45);
    master.In([] { GoldRush::PlayerStake(8); }); // he has not heard of it yet
    stage.Await("the stake", [&] { return !Stakes(heir).empty(); });
    MoveTo(heir, Stakes(heir).front()->Object().Position());
    // The late stake undoes the holder's win, and the whole 10 + 8 = 18 goes to the one who picks
    // it up.
    EXPECT_EQ(GoldWon(holder), 0);
    EXPECT_EQ(GoldWon(heir), 18);
}

TEST_F(GoldRushTest, WhoWantsToLeaveAsTheBattleEndsIsPaidAlsoWhenTheMasterIsSilent) {
    // He leaves once shortly before his end and once just after it. The master is cut off both
    // times, so no answer of his can be waited for.
    for (const bool hasEnded : {false, true}) {
        Player& master = Join();
        Player& holder = Join();
        Stake(master, 10);
        master.In([] { BattleController::ProlongGameForFree(40); });
        ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(master, holder));
        ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(holder, master));
        stage.Await(
            "his last seconds", [&] { return holder.In(BattleController::TimeRemaining) < 2; }, 45);
        master.CutLine(true);
        if (hasEnded) stage.Await("his end", [&] { return holder.In(BattleController::IsBattleFinished); });
        holder.TapEach({"btnScoreboard", "btnExit"});
        EXPECT_EQ(GoldWon(holder), 10) << hasEnded;
        // Both games are closed so that the next round starts with new players.
        master.Kill();
        holder.Kill();
    }
}

/// What he held when his line broke, and what he still holds in his own eyes, is another's by then.
TEST_F(GoldRushTest, ItPaysOnceAlsoWhenTheLineOfItsHolderBreaks) {
    for (const bool comesBack : {true, false}) {
        Player& master = Join();
        Player& holder = Join();
        Player& heir = Join();
        Stake(master, 10);
        // The others must still be playing when the room gives up the holder and drops the stake.
        for (Player* lasting : {&master, &heir}) {
            lasting->In([] { BattleController::ProlongGameForFree(40); });
        }
        ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(heir, holder));
        ASSERT_NO_FATAL_FAILURE(KillAndTakeTheStake(holder, heir));

        // In the first round he loses the room early and comes back to it. In the second his line
        // breaks within his last three seconds, so his battle ends while he still believes that he
        // holds the stake.
        if (comesBack) {
            holder.In(Rooms::Disconnect);
        } else {
            stage.Await(
                "his last seconds", [&] { return holder.In(BattleController::TimeRemaining) < 3; }, 40);
            holder.CutLine();
        }
        stage.Await(
            "the stake", [&] { return !Stakes(heir).empty(); }, 20);
        MoveTo(heir, Stakes(heir).front()->Object().Position());
        if (comesBack) holder.AwaitBattle();
        EXPECT_EQ(GoldWon(holder), 0) << comesBack;
        EXPECT_EQ(GoldWon(heir), 10) << comesBack;
        // The amount doesn't matter here: this waits for the master's battle to end before the
        // next round begins.
        GoldWon(master);
    }
}

TEST_F(GoldRushTest, WhoDiesAsHeTouchesItStandsUpWithFullArmourAndHoldsIt) {
    Player& master = Join();
    Player& second = Join();
    Stake(master, 10);
    Hit(master, second, DEADLY);
    ASSERT_EQ(Stakes(master).size(), 1u);
    // The master dies before his touch is dealt with. It still counts, so he leads when he stands
    // up, and his armour must be full as after any respawn.
    Hit(second, master, DEADLY);
    master.In([] { // his touch had already been on its way
        BonusItem& stake = *BonusDispatcher::Instance()->BonusItems().at(0);
        Dispatcher::Send(EventId::TryingTakeItem,
                         EventInfo_II(stake.Object().Get<NetworkView>()->Id(), BattleController::MyPlayerId()));
    });
    stage.RunFor(0.1);
    EXPECT_FALSE(Vehicle(master).IsAvailable());
    AwaitRespawn(master);
    EXPECT_EQ(Vehicle(master).Armor(), Vehicle(master).MaxArmor());
    EXPECT_EQ(second.In(GoldRush::Leader), Id(master));
}

class BotsWithTheStake : public BotBattleFixture {
protected:
    BotsWithTheStake() : BotBattleFixture(R"("minBotCount": 2, "maxBotCount": 2)") {}
};

TEST_F(BotsWithTheStake, GiveNobodyTimeAndLeaveItBehind) {
    Player& master = AddMaster(2);
    master.In([] { GoldRush::PlayerStake(10); });
    stage.RunFor(5);
    const int timeLeft = master.In(BattleController::TimeRemaining);
    master.In([&] {
        *GameData::goldRushMinTime = 1'000;
        Bots(master)[0]->TakeBonus(BonusType::GoldRush, 10); // as when it touches the stake
    });
    stage.RunFor(1);
    EXPECT_NEAR(master.In(BattleController::TimeRemaining), timeLeft - 1, 1);
    ASSERT_EQ(master.In(GoldRush::Leader), Bots(master)[0]->PlayerId());
    EXPECT_FALSE(master.In(GoldRush::AwardPermission));

    // A bot that is removed must drop the stake as a leaving player does, and exactly one item may
    // appear.
    master.In([&] { BotDispatcher::Instance()->RemoveBot(Bots(master)[0]->PlayerId()); });
    stage.RunFor(0.5);
    EXPECT_EQ(std::ranges::count(master.In([] { return BonusDispatcher::Instance()->BonusItems(); }),
                                 BonusType::GoldRush, [](const auto& bonus) { return bonus->bonusType; }),
              1);
}

} // namespace
