/*
 * Tests what becomes of players whose connection breaks, whose game is closed or whose room
 * disappears while they are in battle or on their way to it. A test cuts a line or leaves the room
 * at a chosen moment, lets the stage run until a state is reached, and then checks who is in which
 * room, with which team, score and armor. Whoever stays in the room is asked about the kept
 * places, since the one who is gone cannot see them. Several tests depend on a narrow moment,
 * which they reach by slowing the network or freezing a player.
 */
#include "game/battle/net/BattleConnectManager.h"

#include "game/battle/DuelFixture.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/localization/Localizer.h"

namespace {

using namespace engine;
using namespace game;

class BattleConnectManagerTest : public DuelFixture {
protected:
    BattleConnectManagerTest() : DuelFixture(R"("reconnectTimeout": 12,)") {}

    // The text is looked up in the player's own game, so the comparison holds whatever language
    // that game uses. The message must still be on screen when this is called or appear later.
    void AwaitMessage(Player& player, const char* key) {
        const std::string text = player.In([&] { return Localizer::GetText(key); });
        stage.Await(key, [&] { return player.Message() == text; });
    }
    // Reads the count as the viewer's game has it, so the viewer must be in the room himself.
    static int Reserved(Player& viewer) { return RoomProperty(viewer, RoomKey::RESERVED_COUNT).AsInt(); }
};

TEST_F(BattleConnectManagerTest, APlayerWhoLostHisLineComesBackToHisPlaceWithHisScore) {
    Player& master = Join();
    Player& player = Join();
    Hit(player, master, DEADLY);
    AwaitRespawn(master);
    // Leaves the player with less than full armor, so that a vehicle made anew on his return would
    // be noticed.
    Hit(master, player, 100);
    const Vector3 place = Vehicle(player).Object().Position();
    // A copy, because the vehicle that holds this data does not outlast the broken connection.
    const TankData data = *Vehicle(player).data;
    const int score = Vehicle(player).Statistics()->score;

    player.CutLine();
    AwaitMessage(player, "NetworkReconnect");
    const int timeLeft = player.In(BattleController::TimeRemaining);
    stage.Await("a kept place", [&] { return Reserved(master) == 1; });
    player.AwaitBattle();
    stage.RunFor(0.5);

    EXPECT_EQ(player.Message(), "");
    EXPECT_EQ(Reserved(master), 0);
    EXPECT_NEAR(player.In(BattleController::TimeRemaining), timeLeft, 1) << "his clock stood still";
    // His return has to look the same from both sides: in the master's game, which stayed in the
    // room, and in his own, which had to build everything again.
    for (Player* viewer : {&master, &player}) {
        const VehicleController& seen = Seen(*viewer, Id(player));
        EXPECT_LT(glm::distance(seen.Object().Position(), place), 1);
        EXPECT_EQ(seen.data->teamId, data.teamId);
        EXPECT_EQ(seen.Armor(), data.armor);
        EXPECT_EQ(seen.Statistics()->score, score);
    }
    // The same points count for the enemy in the master's game and for the own team in the
    // player's game.
    EXPECT_EQ(master.In(ScoreCounter::EnemyTeamScore), score);
    EXPECT_EQ(player.In(ScoreCounter::FriendTeamScore), score);
}

TEST_F(BattleConnectManagerTest, ASecondLossBeforeTheVehicleIsBackIsMendedToo) {
    Join();
    Player& player = Join();
    player.In(Rooms::Disconnect);
    // Waits for the room and not for the battle, so the second loss falls in the gap where he is a
    // member without a vehicle.
    stage.Await("the room", [&] { return player.In(Rooms::InRoom); });
    player.In(Rooms::Disconnect);
    player.AwaitBattle();
    EXPECT_EQ(player.Message(), "");
}

TEST_F(BattleConnectManagerTest, ARoomThatEndsWhileAPlayerComesBackToItLeadsHimToTheHangar) {
    Player& master = Join();
    Player& player = Join();
    player.In(Rooms::Disconnect);
    // The delay stretches the time between request and answer, so that the Joining state can be
    // caught. It is taken away again before the master leaves, and the room ends while the request
    // is under way.
    stage.network.conditions.delay = 0.1;
    stage.Await("his request", [&] { return player.In(Rooms::State) == RoomState::Joining; });
    stage.network.conditions.delay = 0;
    master.In(Rooms::Disconnect);
    player.AwaitHangar();
    AwaitMessage(player, "NoRoomForReconnect");
    EXPECT_TRUE(player.Game().log.Has("The room can't be joined (NotFound)"));
}

TEST_F(BattleConnectManagerTest, WhoComesBackToAnotherRoomTakesNobodyWithHisOldIdForHimself) {
    Player& first = Join();
    Player& second = Join();
    Hit(first, second, DEADLY);
    AwaitRespawn(second);
    const int score = Vehicle(first).Statistics()->score;
    const int oldId = Id(first);
    for (Player* player : {&first, &second}) player->In(Rooms::Disconnect); // which ends their room
    // Holding the first back lets the second open the new room and receive the id that the first
    // had in the old one. The ASSERT further down makes sure that this really happened, since the
    // test means nothing without it.
    first.isFrozen = true;
    AwaitMessage(second, "NetworkReconnect");
    second.AwaitBattle();
    first.isFrozen = false;
    AwaitMessage(first, "NetworkReconnect");
    first.AwaitBattle();
    stage.RunFor(0.5);

    ASSERT_EQ(Id(second), oldId);
    // Under his old id the first must now find the other player and not take that vehicle for his
    // own.
    EXPECT_EQ(Seen(first, oldId).Statistics()->playerName, Vehicle(second).data->playerName);
    EXPECT_EQ(first.In(ScoreCounter::FriendTeamScore), score);
    EXPECT_EQ(second.In(ScoreCounter::EnemyTeamScore), score) << "his points came with him";
}

using LinesLostTogetherTest = DuelFixture;

TEST_F(LinesLostTogetherTest, LeadBackIntoOneRoom) {
    Player& first = Join();
    Player& second = Join();
    // Gives both a fixed time instead of waiting for each, so that being in battle and in the same
    // room is checked at one and the same moment.
    const auto expectThemTogether = [&](const std::string& what) {
        stage.RunFor(28);
        for (Player* player : {&first, &second}) EXPECT_TRUE(player->IsInBattle()) << what << player->Whereabouts();
        EXPECT_EQ(RoomOf(first), RoomOf(second)) << what;
    };
    // The room misses a silent player after 10 seconds, and 2.5 later he is back: maybe to a master who is gone
    // himself.
    for (const int seconds : {0, 4, 9, 11}) {
        // The role may have changed hands in the round before, so the master is looked up again.
        // The other one's line is cut first.
        Player& master = first.In(Rooms::IsMaster) ? first : second;
        (&master == &first ? second : first).CutLine();
        // With 0, 4 and 9 the room still counts the other as present when the master's line
        // breaks; with 11 it has already missed him.
        stage.RunFor(seconds);
        master.CutLine();
        expectThemTogether(fmt::format("the master's line broke {} s later: ", seconds));
    }
    stage.network.server.Stop();
    expectThemTogether("the server was stopped and started again: ");
}

/// He asks twice in vain for his team, once in each return.
TEST_F(LinesLostTogetherTest, LeadBackIntoTheRoomEachTimeThatItsHostHasJustFallenSilent) {
    for (int place = 0; place < 4; ++place) Join();
    Player& player = stage[3];
    const std::string room = RoomOf(player);
    // When player 0 is gone, player 1 is expected to be the master, which the ASSERT confirms
    // before he is stopped in turn. In both rounds the request is already on its way, so the
    // returning player enters a room whose host does not answer.
    for (const int host : {0, 1}) {
        player.In(Rooms::Disconnect);
        stage.Await("his request", [&] { return player.In(Rooms::State) == RoomState::Joining; });
        ASSERT_TRUE(stage[host].In(Rooms::IsMaster));
        stage[host].Kill();
        player.AwaitBattle();
        EXPECT_EQ(RoomOf(player), room);
    }
}

// Starts each test with three players in a room for four, so one place is free. The fixture is
// ready before the members are made, and they join in the order of their declaration. The longer
// reconnectTimeout lets a kept place outlast the waiting in the tests.
class SmallRoomTest : public DuelFixture {
protected:
    SmallRoomTest() : DuelFixture(R"("reconnectTimeout": 45, "maxPlayers": 4,)") {}

    Player& first = Join();
    Player& second = Join();
    Player& third = Join();
};

TEST_F(SmallRoomTest, OfTwoWhoTakeTheLastPlaceBesideAKeptOneOneGoesIntoAnotherRoom) {
    third.CutLine(true);
    // Two present and one kept place make three of four, so the two newcomers compete for a single
    // place.
    stage.Await("a kept place", [&] { return RoomProperty(first, RoomKey::RESERVED_COUNT).AsInt() == 1; });
    Player& fourth = AddInHangar();
    Player& fifth = AddInHangar();
    StartTogether({&fourth, &fifth});
    stage.RunFor(12);
    for (Player* player : {&fourth, &fifth}) EXPECT_TRUE(player->IsInBattle()) << player->Whereabouts();
    // The two answers must differ, which means that exactly one of them got into the old room, no
    // matter which.
    EXPECT_NE(RoomOf(fourth) == RoomOf(first), RoomOf(fifth) == RoomOf(first));
    third.line->isDown = false;
    third.AwaitBattle();
    EXPECT_EQ(RoomOf(third), RoomOf(first));
}

/// Both are in the room already, and their robots are not.
TEST_F(SmallRoomTest, WhoTakesTheLastPlaceWhileAnotherComesBackToHisKeepsIt) {
    third.CutLine(true);
    stage.Await("a kept place", [&] { return RoomProperty(first, RoomKey::RESERVED_COUNT).AsInt() == 1; });
    Player& fourth = AddInHangar();
    fourth.ChooseBattle("scnb_zgm_factory");
    third.line->isDown = false;
    // Each is stopped as soon as he is in the room, so that both are members before either has a
    // vehicle. They then go on one after the other, the newcomer first, and he must not use up the
    // place of the one who returns.
    for (Player* player : {&fourth, &third}) {
        stage.Await("the room", [&] { return player->In(Rooms::InRoom); });
        player->isFrozen = true;
    }
    for (Player* player : {&fourth, &third}) {
        player->isFrozen = false;
        player->AwaitBattle();
    }
    for (Player* player : {&fourth, &third}) EXPECT_EQ(RoomOf(*player), RoomOf(first));
}

TEST_F(SmallRoomTest, WhoComesTooLateForTheLastPlaceGetsAnotherRoom) {
    Player& fourth = AddInHangar();
    Player& fifth = AddInHangar();
    StartTogether({&fourth, &fifth});
    for (Player* player : {&fourth, &fifth}) player->AwaitBattle();
    // Here nobody is missing: three players leave one place, and again exactly one of the two may
    // have it.
    EXPECT_NE(RoomOf(fourth) == RoomOf(first), RoomOf(fifth) == RoomOf(first));
}

TEST_F(BattleConnectManagerTest, WhoComesAsTheLastPlayerLeavesGetsARoomOfHisOwn) {
    Player& last = Join();
    Player& player = AddInHangar();
    player.ChooseBattle("scnb_zgm_factory");
    // The same narrow moment as for a returning player, but this one has no battle to go back to,
    // so the vanished room must lead him to a new battle and not to the hangar.
    stage.network.conditions.delay = 0.1;
    stage.Await("his request", [&] { return player.In(Rooms::State) == RoomState::Joining; });
    stage.network.conditions.delay = 0;
    last.In(Rooms::Disconnect);
    player.AwaitBattle();
    EXPECT_TRUE(player.Game().log.Has("The room can't be joined (NotFound)"));
}

TEST_F(BattleConnectManagerTest, WhoseGameIsClosedInMidBattleComesBackToHisTeam) {
    Player& master = Join();
    Player& player = Join();
    // The player goes first and the master second, so that the return is tested with the master
    // present and with the master himself being the one who was closed.
    for (Player* closed : {&player, &master}) {
        const int team = closed->In(BattleController::MyPlayerTeamId);
        closed->Restart(); // the room has not missed him yet
        closed->AwaitHangar();
        closed->GoToMainMenu();
        closed->ChooseBattle("scnb_zgm_factory");
        closed->AwaitBattle();
        stage.RunFor(1);
        EXPECT_EQ(RoomOf(master), RoomOf(player));
        EXPECT_EQ(closed->In(BattleController::MyPlayerTeamId), team);
        // Two vehicles on both sides show that the one he left behind is gone and does not stand
        // beside his new one.
        for (Player* viewer : {&master, &player})
            EXPECT_EQ(viewer->In([] { return BattleController::allVehicles->size(); }), 2u);
    }
}

TEST_F(BattleConnectManagerTest, ALineThatStaysDownLeadsToTheHangarAndFreesThePlace) {
    Player& master = Join();
    Player& player = Join();
    player.CutLine(true);
    stage.Await("a kept place", [&] { return Reserved(master) == 1; });
    AwaitMessage(player, "NTPConnectionError");
    stage.Await("the hangar", [&] { return player.IsInHangar(); });
    // The place has to be given up soon after he is back in the hangar, not merely at some later
    // time.
    stage.Await(
        "a free place", [&] { return Reserved(master) == 0; }, 3);
    // The entry is removed altogether when the last kept place is freed, and no empty list stays
    // behind.
    EXPECT_TRUE(RoomProperty(master, RoomKey::RESERVED_PLACES).IsNone());
}

TEST_F(BattleConnectManagerTest, ALonePlayerWhoLosesHisLineIsToldAndBroughtHome) {
    Player& player = Join();
    player.CutLine();
    // With nobody else in it, the room does not wait for him, so he gets this message and not the
    // one about reconnecting.
    AwaitMessage(player, "NetworkDisconnect");
    stage.Await("the hangar", [&] { return player.IsInHangar(); });
}

TEST_F(BattleConnectManagerTest, AServiceThatCannotBeReachedLeadsBackToTheHangar) {
    Player& player = AddInHangar();
    player.CutLine(true);
    player.ChooseBattle("scnb_zgm_factory");
    AwaitMessage(player, "NTPConnectionError");
    stage.Await("the hangar", [&] { return player.IsInHangar(); });
    EXPECT_EQ(ExcuseErrors("can't be reached"), 1u);
}

TEST_F(BattleConnectManagerTest, NoPlaceIsKeptForAMasterWhoLeavesInGoodOrder) {
    Player& master = Join();
    Player& next = Join();
    master.In([] { BattleController::ExitToHangar(true); });
    // The role must pass on quickly, and the count is read after that, when the new master has had
    // the chance to keep a place by mistake.
    stage.Await(
        "a new master", [&] { return next.In(Rooms::IsMaster); }, 1);
    EXPECT_EQ(Reserved(next), 0);
    master.AwaitHangar();
    EXPECT_EQ(master.Message(), "");
}

TEST_F(BattleConnectManagerTest, ALossWhileLeavingStillLeadsToTheHangar) {
    Player& master = Join();
    Player& player = Join();
    // The connection is lost in the same step in which leaving begins, so the loss must not be
    // taken for one that calls for a reconnect.
    player.In([] {
        BattleConnectManager::Instance()->ForcedDisconnect();
        Rooms::Disconnect();
    });
    stage.Await("the hangar", [&] { return player.IsInHangar(); });

    master.In([] {
        BattleController::ExitToHangar(false);
        Rooms::Disconnect();
    });
    stage.Await("the hangar of the last one", [&] { return master.IsInHangar(); });
}

TEST_F(BattleConnectManagerTest, APingThatStaysHighTakesAllOutButTheLastMaster) {
    Player& first = Join();
    stage.network.conditions.delay = 0.25;
    stage.RunFor(12);
    EXPECT_TRUE(first.IsInBattle()) << "nobody else could be master";
    // The ping is given time to recover, so that the second player joins on a good line and the
    // high ping starts for both at once.
    stage.network.conditions.delay = 0;
    stage.RunFor(5);
    Player& second = Join();
    stage.network.conditions.delay = 0.25;
    // Which of the two goes first is left open. The one who remains is then alone and, like the
    // lone player above, has to stay.
    stage.Await(
        "one in the hangar", [&] { return first.IsInHangar() || second.IsInHangar(); }, 60);
    AwaitMessage(first.IsInHangar() ? first : second, "PingTooHigh");
    stage.RunFor(12);
    EXPECT_TRUE(first.IsInBattle() || second.IsInBattle());
}

} // namespace
