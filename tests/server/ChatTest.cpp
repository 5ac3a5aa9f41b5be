/*
 * Checks the country chat with its limits, bans and blacklists, and the card that players see of
 * one another. Say posts a line as one member, and Heard polls the room as another and turns the
 * reply into "nickname: text", so a test mostly compares what one wrote with what another hears.
 * Limits, bans and activity hang on the fixture's `now`, which the tests move by hand.
 */
#include "CommunityFixture.h"

namespace {

using engine::Value;
using testing::ElementsAre;
using testing::IsEmpty;

class ChatServerTest : public CommunityFixture {
protected:
    Value Say(const Member& member, const std::string& text) {
        return As(member, "/chat/setMessage", {{"room", "country"}, {"message", text}});
    }
    std::vector<std::string> Heard(const Member& member, const std::string& lastId = "0") {
        const Value reply = As(member, "/chat/getMessages", {{"country", lastId}});
        std::vector<std::string> lines;
        for (const Value& each : reply["messages"]["country"]["messages"].AsList())
            lines.push_back(each["nickName"].AsText() + ": " + each["message"].AsText());
        return lines;
    }
    int Try(const Member& member, const char* path, const Member& target) {
        return As(member, path, {{"playerId", target.id}})["status"].AsInt();
    }

    Member ann = Enter("Ann"), bob = Enter("Bob");
};

TEST_F(ChatServerTest, APollBringsWhatIsNewOfTheLastHundredLines) {
    // Ten seconds pass between the lines, because faster writing is held back, as the next test
    // shows. The ids run from 1, so each id equals its text, and of 102 lines the first two fall
    // out.
    for (int i = 1; i <= 102; ++i, now += 10) Say(ann, std::to_string(i));
    EXPECT_EQ(Heard(bob).size(), 100U);
    EXPECT_THAT(Heard(bob, "100"), ElementsAre("Ann: 101", "Ann: 102"));
}

TEST_F(ChatServerTest, OnePlayerCannotPushTheOthersOut) {
    Say(bob, "Hello");
    for (int i = 0; i < 200; ++i) Say(ann, "Buy!");
    // Bob's one line and eight of Ann's 200, since the rest of a burst in the same second is not
    // kept.
    EXPECT_EQ(Heard(bob).size(), 9U);
    now += 30;
    EXPECT_EQ(Say(ann, "Sorry")["status"].AsInt(), 1);
    // Ann's earlier lines now lie a day in the future, and that must not keep her silent until the
    // clock has caught up.
    now -= server::DAY; // the clock was ahead
    EXPECT_EQ(Say(ann, "Good morning")["status"].AsInt(), 1);
}

TEST_F(ChatServerTest, APollWritesNothing) {
    Found(ann, "Wolves");
    Say(ann, "Hello");
    const engine::Folder data(folder);
    // SQLite in WAL mode writes to the -wal file first, so a change might show in either of the
    // two files.
    const auto files = [&] { return data.Read("server.db").value() + data.Read("server.db-wal").value(); };
    const std::string before = files();
    EXPECT_EQ(As(ann, "/chat/getMessages", {{"requestNum", "1"}})["status"].AsInt(), 1);
    EXPECT_EQ(As(ann, "/chat/getClanMessages", {{"requestNum", "2"}})["status"].AsInt(), 1);
    EXPECT_TRUE(files() == before);
}

TEST_F(ChatServerTest, ALineIsOnlyText) {
    for (const std::string& refused :
         {std::string(), std::string(10'000, 'x'), std::string("a\nb"), std::string("\xC3("),
          std::string("\xE2\x80\xAE"
                      "txet")}) {
        EXPECT_EQ(Say(ann, refused)["error"].AsInt(), 1003) << refused.substr(0, 20);
    }
    // Quotes, placeholders, colour codes, markup and Cyrillic must all come back byte for byte.
    const std::string odd = "'); DROP TABLE accounts; -- {0} %s ^CFF0000FF <b> привет";
    Say(ann, odd);
    EXPECT_THAT(Heard(bob), ElementsAre("Ann: " + odd));
}

TEST_F(ChatServerTest, WritingAndComplainingNeedTheirLevels) {
    const Member beginner = Enter("Cid", {{"Experience", 0}});
    EXPECT_EQ(Say(beginner, "Hello")["status"].AsInt(), 0);
    EXPECT_EQ(Try(beginner, "/player/chatComplaint", ann), 0);
    EXPECT_EQ(Try(bob, "/player/chatComplaint", ann), 1);
    // Bob's level is enough, as the line above shows, so it is the target that is refused.
    EXPECT_EQ(Try(bob, "/player/chatComplaint", bob), 0);
}

TEST_F(ChatServerTest, OnlyAHigherRankBansAndTheBanEnds) {
    // Both have privilege 1, so an equal rank is seen to be too low for a ban.
    const Member moderator = Enter("Mod", {{"PlayerPrivilege", 1}}), colleague = Enter("Col", {{"PlayerPrivilege", 1}});
    EXPECT_EQ(Try(bob, "/player/chatBan", ann), 0);
    EXPECT_EQ(Try(moderator, "/player/chatBan", colleague), 0);
    EXPECT_EQ(Try(moderator, "/player/chatBan", ann), 1);
    // The reply names the second at which the ban ends. At exactly that second Ann is heard again,
    // so the end itself is no longer banned.
    EXPECT_EQ(Say(ann, "Unheard")["ban"].AsInt64(), now + 3600);
    now += 3600;
    EXPECT_TRUE(Say(ann, "Back")["ban"].IsNone());
    EXPECT_THAT(Heard(bob), ElementsAre("Ann: Back"));
}

TEST_F(ChatServerTest, ABlacklistedPlayerIsUnheardOnlyByWhoListedHim) {
    EXPECT_EQ(Try(bob, "/chat/blacklist/add", ann), 1);
    Say(ann, "Hello");
    EXPECT_THAT(Heard(bob), IsEmpty());
    EXPECT_THAT(Heard(ann), ElementsAre("Ann: Hello"));
}

TEST_F(ChatServerTest, ACardShowsFiguresAndNothingPrivate) {
    // The statistics are JSON text inside the profile. TotalHits holds text where a number
    // belongs, and that text must not get onto the card.
    const Member cid = Enter("Cid", {{"Email", "cid@example.org"},
                                     {"OverallBattleStatisticsJson", R"({"TotalFrags":7,"TotalHits":"<b>"})"}});
    const Value card = As(ann, "/player/info", {{"playerId", cid.id}})["player"];
    EXPECT_EQ(card["battleStats"]["totalFrags"].AsInt(), 7);
    EXPECT_EQ(engine::WriteJson(card["tanks"]), "[1]");
    EXPECT_THAT(engine::WriteJson(card), testing::Not(testing::ContainsRegex("example|<b>|Gold")));
    // This is 2^32 + 1, which would become player 1 if it were cut to 32 bits.
    EXPECT_EQ(As(ann, "/player/info", {{"playerId", "4294967297"}})["status"].AsInt(), 0);
}

TEST_F(ChatServerTest, WhoAsksForAnythingIsActive) {
    now += 600;
    Heard(bob);
    EXPECT_EQ(As(ann, "/player/info", {{"playerId", bob.id}})["player"]["lastActiveTime"].AsInt64(), now);
}

} // namespace
