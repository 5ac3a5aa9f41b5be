/*
 * Changes clans through the web page or directly on the server and checks what the running games
 * make of it. Ann founds a clan in the constructor, and both she and Bob have their chats open. A
 * post goes to the page that is open in Ann's browser, so OpenOwnClan comes before each one. Other
 * players learn of a change with a later reply, which is why tests let the stage run for POLL.
 */
#include "game/community/ClansManager.h"
#include "game/community/CommunityFixture.h"
#include "game/data/profile/ProfileInfo.h"
#include "rules/Levels.h"
#include "server/Clans.h"

namespace {

using namespace game;
using testing::ElementsAre;

/// Clans change on the web pages while the games run.
class ClanChangesTest : public CommunityFixture {
protected:
    // Ann is already in the chat here, since members are initialised before the constructor's body
    // runs.
    ClanChangesTest(std::string_view options = "{}") : CommunityFixture(options) { FoundClan(ann, "Iron Wolves"); }

    static std::string ClanName(Player& player) {
        // An empty name stands for no clan.
        return player.In([] { return ProfileInfo::Clan() ? ProfileInfo::Clan()->Name : ""; });
    }
    void OpenOwnClan() {
        ann.In([] { ClansManager::Instance()->OpenClansWebPage(); });
    }
    int Account(Player& player) {
        return player.In([] { return *ProfileInfo::profileId; });
    }

    Player& ann = AddInChat("Ann");
    Player& bob = AddInChat("Bob");
};

TEST_F(ClanChangesTest, WhoIsTakenInOrRemovedOnThePageHearsOfItInTheChat) {
    ApplyToFirstClan(bob);
    stage.RunFor(POLL);
    EXPECT_TRUE(ann.Find("btnApprove"));
    OpenOwnClan();
    PostInBrowser(ann, {{"approve", "1"}});
    stage.RunFor(POLL);
    EXPECT_FALSE(ann.Find("btnApprove"));
    EXPECT_EQ(ClanName(bob), "Iron Wolves");
    EXPECT_EQ(bob.Message(), "");

    OpenOwnClan();
    PostInBrowser(ann, {{"remove", std::to_string(Account(bob))}});
    // Bob's game has not yet heard of his removal, so he writes to the clan and the refusal tells
    // him. The next poll must not tell him a second time.
    bob.Say("Anybody here?");
    EXPECT_EQ(Answer(bob, "btnOk"), "You are in no clan.");
    stage.RunFor(POLL);
    EXPECT_EQ(bob.Message(), "");
    EXPECT_EQ(ClanName(bob), "");
}

TEST_F(ClanChangesTest, TheOpenChatStaysAtTheClansPageAndOthersCanBeChosenAtOnce) {
    const auto leave = [this] {
        OpenOwnClan();
        PostInBrowser(ann, {{"leave", "1"}});
    };
    bob.Tap("Row/Country");
    bob.Say("Hello");
    leave();
    EXPECT_TRUE(ann.Find("btnClans"));
    // No time passes after leaving: the other rooms must be usable at once.
    ann.Tap("Row/Country");
    EXPECT_THAT(Lines(ann), ElementsAre("Bob: Hello"));

    // The clan's messages fail to load, yet founding must still switch to the clan's page, and the
    // other rooms must keep working.
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::BadGateway, .path = "/chat/getClanMessages"});
    FoundClan(ann, "Steel Wolves");
    EXPECT_EQ(ChatOf(ann).CurrentChatPage()->room, ChatRoom::Clan);
    EXPECT_FALSE(ann.Find("btnClans"));
    ann.Tap("Row/Country");
    EXPECT_THAT(Lines(ann), ElementsAre("Bob: Hello"));
    leave();
    EXPECT_THAT(Lines(ann), ElementsAre("Bob: Hello"));
    // The staged fault leaves errors that the test has to excuse. Finding at least one also proves
    // that the fault took place.
    EXPECT_GT(ExcuseErrors("Can't load chat data") + ExcuseErrors("Result text"), 0u);
}

TEST_F(ClanChangesTest, WhoIsTooLowForAClansTabReadsTheCountrysPageAfterIt) {
    Player& cid = AddInChat("Cid", {{"Experience", rules::ExperienceForLevel(rules::ACCOUNT_MANAGEMENT_MIN_LEVEL)}});
    const auto act = [&](const std::function<void(server::Clans&)>& deed) {
        stage.Server().ActFor(Account(cid), [&](server::Call& call) {
            server::Clans clans(call);
            deed(clans);
        });
        stage.RunFor(POLL);
    };
    // His line goes to the country's room, the page he has to return to when the clan's tab goes.
    cid.Say("Hello");
    act([](server::Clans& clans) { clans.Found("Young Wolves", "", "star"); });
    cid.Tap("Row/Clan");
    act([](server::Clans& clans) { clans.Leave(); });
    EXPECT_EQ(Answer(cid, "btnOk"), "You are in no clan.");
    EXPECT_THAT(Lines(cid), ElementsAre("Cid: Hello"));
}

TEST_F(ClanChangesTest, TheOpenHangarsBoardsFollow) {
    const auto ownRow = [this] {
        // Both entries must exist, as the results of find are used unchecked. What is tested is
        // whether the row behind them is set.
        return Box(ann).HighlightedItemByAreaByTime().find("week")->second.find("clans")->second;
    };
    EXPECT_TRUE(ownRow());
    OpenOwnClan();
    PostInBrowser(ann, {{"leave", "1"}});
    EXPECT_FALSE(ownRow());
}

TEST_F(ClanChangesTest, ALateAnswerToARequestIsConfirmedOnce) {
    ApplyToFirstClan(bob);
    stage.RunFor(POLL);
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "/player/approveClanRequest", 0, 1.2 * POLL});
    // The first tap's answer takes 1.2 * POLL, so the second falls into the wait. After one POLL
    // nothing is confirmed yet; then a single message comes.
    ann.TapEach({"btnApprove", "btnApprove"});
    stage.RunFor(POLL); // the chat knows already that nobody waits
    EXPECT_EQ(ann.Message(), "");
    EXPECT_EQ(Answer(ann, "btnOk"), "Bob is in the clan now.");
    EXPECT_FALSE(ann.Find("btnApprove"));
    stage.RunFor(POLL);
    EXPECT_EQ(ann.Message(), "");
}

TEST_F(ClanChangesTest, WhoMissesTheReplyThatTellsOfItHearsOfItOnce) {
    const auto missTheNews = [this] {
        // At 12 seconds the answer comes later than the game is willing to wait, so the reply
        // carrying the news is lost. A following request has to bring it again.
        stage.Server().Misbehave({.kind = server::StagedFault::Kind::Late, .path = "/player/save", .seconds = 12});
        stage.RunFor(POLL);
        stage.Server().Misbehave({});
        stage.RunFor(10 + POLL); // his game gives the request up, and asks anew
    };
    ApplyToFirstClan(bob);
    OpenOwnClan();
    PostInBrowser(ann, {{"approve", "1"}});
    missTheNews();
    EXPECT_EQ(ClanName(bob), "Iron Wolves");

    OpenOwnClan();
    PostInBrowser(ann, {{"remove", std::to_string(Account(bob))}});
    missTheNews();
    EXPECT_EQ(ClanName(bob), "");
    EXPECT_EQ(Answer(bob, "btnOk"), "You are in no clan.");
    stage.RunFor(2 * POLL);
    EXPECT_EQ(bob.Message(), "");
}

TEST_F(ClanChangesTest, WhatTheTankHasRefilledStays) {
    // An empty tank and a last visit 8 hours ago make the game refill fuel by itself. The news of
    // the clan must not set that back to the stored value.
    Player& cid = AddInChat("Cid", {{"Fuel", 0}, {"LastVisit", rules::ToClock(stage.UnixTime()) - 8 * 60 * 60}});
    const double fuel = cid.In(ProfileInfo::Fuel);
    ASSERT_GT(fuel, 1);
    FoundClan(cid, "Lone Wolves");
    ASSERT_EQ(ClanName(cid), "Lone Wolves");
    EXPECT_NEAR(cid.In(ProfileInfo::Fuel), fuel, 0.1);
}

class FullClanTest : public ClanChangesTest {
protected:
    // Ann takes one of the two places and the first approval the other, so the second request is
    // refused and stays in the list.
    FullClanTest() : ClanChangesTest(R"({"ClanSettings": {"maxMembers": 2}})") {}
};

TEST_F(FullClanTest, AFullClanSaysSo) {
    Player& cid = AddInChat("Cid");
    for (Player* each : {&bob, &cid}) ApplyToFirstClan(*each);
    stage.RunFor(POLL);
    ann.Tap("btnApprove");
    Answer(ann, "btnOk");
    ann.Tap("btnApprove");
    EXPECT_EQ(Answer(ann, "btnOk"), "The clan is full.");
    EXPECT_TRUE(ann.Find("btnApprove"));
}

TEST_F(ClanChangesTest, ALineOfBlanksIsNotSent) {
    ann.Tap("Row/Country");
    ann.Say("   ");
    stage.RunFor(1);
    EXPECT_TRUE(Lines(ann).empty());
    // The game may answer blanks with a message or with silence; the test accepts both.
    if (!ann.Message().empty()) ann.Tap("btnOk");
}

} // namespace
