/*
 * Tests how players are brought together: which group a vehicle is matched in, which room a player
 * enters and which team he gets. Some tests set the rules inside one player's In and ask
 * MatchMaker directly; the others let several simulated players start and then compare their rooms
 * and teams. A player must have reached the battle before his room or team is compared, hence the
 * waiting before the checks.
 */
#include "game/battle/matchmaking/MatchMaker.h"

#include "game/battle/DuelFixture.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/matchmaking/RoomInfoManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/pages/GUIPager.h"

namespace {

using namespace engine;
using namespace game;

using MatchMakerTest = DuelFixture;

TEST_F(MatchMakerTest, TheLevelIsDrawnByTheRuleForHisBattlesAndSetsTheKindsOfBots) {
    AddInHangar().In([] {
        MatchMaker::SetMatchmakerRules(ReadJson(R"([
            {"battlesLimit": 3, "lastRoomChance": 1, "fighterBotNextRoomChance": 7, "targetBotBeforeLastRoomChance": 9},
            {"battlesLimit": 6, "afterNextRoomChance": 1},
            {"battlesLimit": 9}])")
                                           .value);
        // With group 4, 50 battles lie past all limits and give 1; 3 battles are no longer under
        // the first limit, so the second rule gives 4 + 2 = 6; 2 battles fall under the first rule
        // and give 4 - 1 = 3. That pair comes last on purpose: the bot priorities checked below
        // are those of the first rule.
        for (const auto& [battles, level] : {std::pair{50, 1}, {3, 6}, {2, 3}}) {
            ProfileInfo::InstalledVehicleUpgrades()->battlesCount = battles;
            EXPECT_EQ(MatchMaker::GetMatchmakingGroup(4), level) << battles;
        }
        EXPECT_EQ(BotDispatcher::botTypePriorities[BotBehaviours::Fighter], 7);

        *GameData::playerSandboxLevel = ProfileInfo::Level();
        // Group 1 gives the sandbox group once the player's level equals the sandbox level. The
        // battle count is still 2, so the 9 comes from the first rule again.
        EXPECT_EQ(MatchMaker::GetMatchmakingGroup(1), MatchMaker::SANDBOX_MATCHMAKING_GROUP);
        EXPECT_EQ(BotDispatcher::botTypePriorities[BotBehaviours::Target], 9);

        // Without rules there is nothing to draw from, and the vehicle's own group comes back
        // unchanged.
        MatchMaker::SetMatchmakerRules(Value::List());
        EXPECT_EQ(MatchMaker::GetMatchmakingGroup(4), 4);
    });
}

TEST_F(MatchMakerTest, AllWhoTakeRobotsOfOneTierMeet) {
    const auto veteranOf = [](int level) {
        // One point above the threshold, so that the profile surely counts as having reached the
        // level.
        const int experience = ProfileInfo::ExperienceForLevel(level) + 1;
        return PlayerOptions{.profile = {{"Experience", experience}, {"LastLevelUpAward", level}}};
    };
    Player& beginner = Join(veteranOf(2));
    EXPECT_EQ(RoomOf(Join(veteranOf(22))), RoomOf(beginner));
    beginner.In([] {
        for (const int battles : {0, 10, 100}) {
            ProfileInfo::InstalledVehicleUpgrades()->battlesCount = battles;
            for (int group = 1; group <= 6; ++group) {
                // A group may be drawn by chance, so one matching answer would prove little; ten
                // draws make a stray one likely to show.
                for (int draw = 0; draw < 10; ++draw) EXPECT_EQ(MatchMaker::GetMatchmakingGroup(group), group);
            }
        }
    });
}

TEST_F(MatchMakerTest, TwoWhoStartTogetherStandInOneRoom) {
    Player& first = AddInHangar();
    Player& second = AddInHangar();
    StartTogether({&first, &second});
    for (Player* player : {&first, &second}) player->AwaitBattle();
    EXPECT_EQ(RoomOf(first), RoomOf(second));
    // Two unequal answers mean that exactly one of them is master.
    EXPECT_NE(first.In(Rooms::IsMaster), second.In(Rooms::IsMaster));
}

TEST_F(MatchMakerTest, FriendsWhoStartTogetherMakeEvenTeams) {
    std::vector<Player*> friends;
    for (int i = 0; i < 4; ++i) friends.push_back(&AddInHangar());
    StartTogether(friends);
    std::array<int, 2> members{};
    for (Player* player : friends) {
        player->AwaitBattle();
        // The checked access matters here: a team of -1 turns into a huge index and throws instead
        // of writing outside the array.
        ++members.at(static_cast<std::size_t>(Vehicle(*player).data->teamId));
    }
    EXPECT_THAT(members, testing::ElementsAre(2, 2));
}

/// Each of these lets others into his room, and nobody into its battle.
const std::pair<const char*, void (*)()> HOSTILE_HOSTS[] = {
    {"SendsAway",
     [] {
         // The host himself is left out, or he would close his own connection and his room would
         // not stay as an obstacle.
         for (const auto& player : Rooms::Players()) {
             if (player != Rooms::LocalPlayer()) Rooms::ClosePlayerConnection(player->id);
         }
     }},
    {"HasNoPlace",
     [] { Dispatcher::Send(EventId::TakeYourTeamId, EventInfo_I(-1), Dispatcher::EventTargetType::ToOthers); }},
    {"IsSilent",
     [] {
         // The hook stays installed after the object is gone, so it has to ask before it destroys.
         if (GameManager::HasInstance()) Destroy(*GameManager::Instance());
     }},
};

// Runs one scenario against each kind of host; the parameter pairs a name for the report with the
// function that makes the host misbehave.
class HostileHostTest : public DuelFixture, public testing::WithParamInterface<std::pair<const char*, void (*)()>> {
protected:
    // Waits for all of them first and compares afterwards, because a room read while somebody is
    // still on his way could be one he does not stay in.
    void ExpectTogether(const std::vector<Player*>& friends) {
        for (Player* one : friends) one->AwaitBattle();
        for (Player* one : friends) EXPECT_EQ(RoomOf(*one), RoomOf(*friends.front()));
    }
};

TEST_P(HostileHostTest, KeepsNobodyFromBattleAndNoFriendsApart) {
    Player& host = Join();
    // Set after the host has joined, so that he has a proper room and battle before he starts to
    // turn others away.
    host.beforeFrame = GetParam().second;
    Player& first = AddInHangar();
    Player& second = AddInHangar();
    StartTogether({&first, &second});
    ExpectTogether({&first, &second});
    EXPECT_NE(RoomOf(first), RoomOf(host));
    // The third comes alone and later: he has to pass over the host's room, which still exists,
    // and find the one the friends ended up in.
    stage.RunFor(1.5);
    Player& third = AddInHangar();
    third.ChooseBattle("scnb_zgm_factory");
    ExpectTogether({&first, &second, &third});
}

// The first half of the pair becomes the last part of the test's name, as in
// Kinds/HostileHostTest.KeepsNobodyFromBattleAndNoFriendsApart/SendsAway.
INSTANTIATE_TEST_SUITE_P(Kinds, HostileHostTest, testing::ValuesIn(HOSTILE_HOSTS),
                         [](const auto& host) { return std::string(host.param.first); });

// The newcomer arrives while the room still counts the silent host as present, so the host cannot
// answer him, and yet he must not be led to a room without his friend.
TEST_F(MatchMakerTest, WhoComesWhileTheHostsLineIsBrokenStillMeetsHisFriend) {
    Player& host = Join();
    Player& first = Join();
    Player& second = AddInHangar();
    host.CutLine(true); // the room misses him after 10 seconds
    second.ChooseBattle("scnb_zgm_factory");
    second.AwaitBattle();
    EXPECT_EQ(RoomOf(second), RoomOf(first));
}

class FriendsAndBotsTest : public WholeGameFixture {
protected:
    FriendsAndBotsTest() : WholeGameFixture(R"({"GameData": {"maxPlayers": 8, "maxInactivityTime": 1000}})", 2) {}
};

/// Bots come while the friends' vehicles are still on their way.
TEST_F(FriendsAndBotsTest, WhoStartTogetherOnAnOrdinaryLineMakeEvenTeamsWithoutABotTooMany) {
    std::vector<Player*> friends;
    for (int i = 0; i < 8; ++i) friends.push_back(&AddInHangar());
    stage.network.conditions = {.delay = 0.06, .jitter = 0.06};
    for (Player* player : friends) {
        player->ChooseBattle("scnb_zgm_factory");
        // Freezing each one right after his choice keeps the first from getting ahead while the
        // others are still choosing; they are all released together below.
        player->isFrozen = true;
    }
    for (Player* player : friends) player->isFrozen = false;
    stage.RunFor(12);
    for (Player* player : friends) EXPECT_TRUE(player->IsInBattle()) << player->Whereabouts();
    // Four and four make up the eight of maxPlayers, so no place is left over for a bot.
    EXPECT_THAT(friends[0]->In([] { return MatchMaker::CountTeamMembers(false); }), testing::ElementsAre(4, 4));
}

TEST_F(MatchMakerTest, PlayersOfOneModeMeetAndFillTheSmallerTeam) {
    Player& first = Join();
    Player& loner = Join({}, false);
    Player& second = Join();
    Player& third = Join();
    EXPECT_NE(RoomOf(loner), RoomOf(first));
    EXPECT_EQ(RoomOf(second), RoomOf(first));
    EXPECT_EQ(RoomOf(third), RoomOf(first));
    EXPECT_THAT(third.In([] { return MatchMaker::CountTeamMembers(true); }), testing::ElementsAre(2, 1));
    EXPECT_EQ(third.In([] { return MatchMaker::CountriesOf(Rooms::Room()); }),
              (MatchMaker::Countries{{"**", 2}, {"**", 1}}));
}

TEST_F(MatchMakerTest, ASpecialCountryClaimsATeamOfItsOwn) {
    Join().In([] {
        MatchMaker::SetSpecialCountries({"br", "cn"});
        // The calls build on one another and their order matters. The first "br" claims team 1,
        // which sends "de" to team 0 and the second "br" to team 1 again; "cn" then finds no team
        // to claim and gets -1.
        const auto teamFor = [](const char* country, int playerId) {
            TankData data;
            data.country = country;
            data.playerId = playerId;
            return MatchMaker::GetTeamForNewPlayer(data);
        };
        EXPECT_EQ(teamFor("xx", 1000), 1) << "a bot claims nothing";
        EXPECT_EQ(teamFor("br", 2), 1);
        EXPECT_EQ(teamFor("de", 3), 0) << "although it is the larger team";
        EXPECT_EQ(teamFor("br", 4), 1);
        EXPECT_EQ(teamFor("cn", 5), -1);
        *GameData::maxPlayers = 2;
        EXPECT_EQ(teamFor("de", 6), -1) << "his team is full";
    });
}

TEST_F(MatchMakerTest, TheMapSelectionPreviewsRoomsUntilItTimesOut) {
    Player& fighter = Join();
    Player& chooser = AddInHangar();
    chooser.In([] { GUIPager::SetActivePage("MapSelection"); });
    stage.RunFor(1);
    // The preview gives the name of a room that can be joined on that map, and an empty name where
    // nobody plays.
    EXPECT_EQ(chooser.In([] { return RoomInfoManager::SelectRoomOrDefault(MapId::scnb_zgm_factory); }),
              RoomOf(fighter));
    EXPECT_EQ(chooser.In([] { return RoomInfoManager::SelectRoomOrDefault(MapId::scnb_zgm_canyon); }), "");
    stage.RunFor(RoomInfoManager::MAP_SELECT_TIMEOUT);
    EXPECT_EQ(chooser.Page(), "MainMenu");
    EXPECT_FALSE(chooser.In(Rooms::IsConnected));
}

} // namespace
