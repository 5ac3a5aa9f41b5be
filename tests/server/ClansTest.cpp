/*
 * Takes a clan through founding, requests, approval, removal and its end, checks the pages that a
 * browser gets, and follows a password reset through its letters. Ann founds clan 1 before each of
 * the clan tests. What the game asks goes through As and is judged by error numbers, with 0 for
 * success, while Browse is judged by HTTP codes, with 303 for a change that was taken. Requests
 * are numbered from 1 in the order they are made, so tests name them directly.
 */
#include "CommunityFixture.h"

namespace {

using engine::Value;
using testing::HasSubstr;
using testing::Not;

constexpr const char* MY_CLAN = "/public/profile/myClan";

class ClansTest : public CommunityFixture {
protected:
    // The members below are initialised before this body runs, so Ann has entered already. Her
    // clan is the first and gets the id 1 that Apply asks for.
    ClansTest() { Found(ann, "Волки"); }

    int Apply(const Member& member) { return As(member, "/player/addClanRequest", {{"clanId", "1"}})["error"].AsInt(); }
    int Approve(const Member& member, const char* request) {
        return As(member, "/player/approveClanRequest", {{"requestId", request}})["error"].AsInt();
    }
    Value SaveAs(const Member& member, const char* data) {
        // The save names the timestamp that the server holds at this moment as its predecessor, so
        // several saves in a row each follow on from the last one.
        const std::string last = std::to_string(server->StoredAccount(std::stoi(member.id))->timestamp);
        return As(member, "/player/save", {{"data", data}, {"timestamp", "77"}, {"lastTimestamp", last}});
    }

    Member ann = Enter("Ann"), bob = Enter("Bob"), cid = Enter("Cid");
};

TEST_F(ClansTest, FoundingIsRefusedWithItsReason) {
    EXPECT_THAT(Found(ann, "Second").body, HasSubstr("in a clan already"));
    EXPECT_THAT(Found(Enter("Low", {{"Experience", 0}}), "Low ones").body, HasSubstr("open from level 4"));
    // Names are compared without regard to case, in Cyrillic too, so this one meets Ann's. The
    // form comes back unfolded with the reason.
    EXPECT_THAT(Found(bob, "вОЛКИ").body, testing::AllOf(HasSubstr("exists already"), HasSubstr("<details open>")));
    EXPECT_THAT(Found(bob, "Foxes", std::string(61, 'x')).body, HasSubstr("A slogan is"));
    // Too long, broken UTF-8, a space in front, or characters that leave nothing to see: each gets
    // the same refusal.
    for (const std::string& name : {std::string(".."), std::string(10'000, 'x'), std::string(" Fox"),
                                    std::string("Fox\xFF"), std::string("⠀⠀⠀"), std::string("\uFE0F\u034F\u3164")})
        EXPECT_THAT(Found(bob, name).body, HasSubstr("visible characters"));
    EXPECT_EQ(Found(bob, "Foxes").code, 303);
    EXPECT_EQ(Found(bob, "Foxes").code, 303) << "the second click of a double one";
}

TEST_F(ClansTest, ASearchShowsFullClansLast) {
    // With room for two, Ann and Bob fill the clan. The restart keeps the stored clan and changes
    // only the settings.
    Restart(engine::ReadJson(R"({"ClanSettings": {"maxMembers": 2}})").value);
    Apply(bob);
    Approve(ann, "1");
    Found(cid, "Foxes");
    const std::string page = Browse(Enter("Dan"), "/public/profile/searchClans").body;
    EXPECT_LT(page.find("Foxes"), page.find("Волки"));
}

TEST_F(ClansTest, OnlyItsCommanderSeesAndAnswersARequest) {
    EXPECT_EQ(Apply(bob), 0);
    // Asking again is answered like the first time but adds nothing, so Ann sees one request.
    EXPECT_EQ(Apply(bob), 0);
    EXPECT_EQ(As(ann, "/chat/getClanMessages")["requests"].AsList().size(), 1U);
    EXPECT_EQ(Approve(bob, "1"), 4002);
    EXPECT_EQ(Approve(ann, "1"), 0);
    EXPECT_EQ(Apply(bob), 5007);

    EXPECT_EQ(Apply(cid), 0);
    // Bob is a member by now, but the list of requests is left out for all but the commander.
    EXPECT_TRUE(As(bob, "/chat/getClanMessages")["requests"].IsNone());
    EXPECT_EQ(Approve(bob, "2"), 5008);
    const Member rival = Enter("Dan");
    Found(rival, "Foxes");
    // Dan commands a clan, but request 2 was made to another one, so for him it does not exist.
    EXPECT_EQ(Approve(rival, "2"), 1000);
}

TEST_F(ClansTest, AFullClanTakesNobody) {
    Restart(engine::ReadJson(R"({"ClanSettings": {"maxMembers": 2}})").value);
    Apply(bob);
    Apply(cid);
    EXPECT_EQ(Approve(ann, "1"), 0);
    // Cid's request was accepted while there was still room, so the limit has to be checked again
    // at approval. Dan, who asks later, is turned away at once.
    EXPECT_EQ(Approve(ann, "2"), 5004);
    EXPECT_EQ(Apply(Enter("Dan")), 5004);
}

TEST_F(ClansTest, TheRoomIsForMembersAndTheCommanderLeavesLast) {
    Apply(bob);
    Approve(ann, "1");
    As(ann, "/chat/setClanMessage", {{"message", "Secret"}});
    EXPECT_EQ(As(bob, "/chat/getClanMessages")["messages"].AsList().size(), 1U);
    // Cid is no member and tries to reach the clan's room through the address of the public chat.
    EXPECT_THAT(engine::WriteJson(As(cid, "/chat/getMessages", {{"clan", "0"}})), Not(HasSubstr("Secret")));
    EXPECT_THAT(Browse(bob, MY_CLAN, {{"remove", ann.id}}).body, HasSubstr("commander can do this"));
    EXPECT_THAT(Browse(ann, MY_CLAN, {{"remove", cid.id}}).body, HasSubstr("not in the clan"));
    // The commander cannot leave while Bob is still a member. Once he is removed, the same request
    // succeeds.
    EXPECT_EQ(Browse(ann, MY_CLAN, {{"leave", "1"}}).code, 400);

    EXPECT_EQ(Browse(ann, MY_CLAN, {{"remove", bob.id}}).code, 303);
    EXPECT_EQ(As(bob, "/chat/getClanMessages")["error"].AsInt(), 4002);
    // An open request does not make Cid a member, so Ann still counts as the last one and may
    // leave. The clan ends with her, and Bob's next request finds no clan 1.
    Apply(cid);
    EXPECT_EQ(Browse(ann, MY_CLAN, {{"leave", "1"}}).code, 303);
    EXPECT_EQ(Apply(bob), 1000);
    server->ActFor(std::stoi(ann.id), [](server::Call& call) {
        EXPECT_TRUE(call.database.Run("SELECT 1 FROM chatMessages").empty()) << "its lines go with the clan";
    });
}

TEST_F(ClansTest, TheSaveAfterAChangeOfClanIsKeptAndAnsweredWithTheProfile) {
    // Founding the clan changed the profile on the server behind the game's back. The save is
    // still taken, and its reply brings the merged profile: the server's clan and the game's
    // LastMapId.
    const Value profile = SaveAs(ann, R"({"LastMapId": 3})")["profile"]["data"];
    EXPECT_EQ(profile["ClanInfo"]["name"].AsText(), "Волки");
    EXPECT_EQ(profile["LastMapId"].AsInt(), 3);
    // The game has the new clan now, so the next save gets no profile back. Leaving the clan
    // brings the profile along once more, with an empty ClanInfo.
    EXPECT_TRUE(SaveAs(ann, "{}")["profile"].IsNone());
    Browse(ann, MY_CLAN, {{"leave", "1"}});
    EXPECT_EQ(engine::WriteJson(SaveAs(ann, "{}")["profile"]["data"]["ClanInfo"]), "{}");
}

TEST_F(ClansTest, PagesShowPlayersTextsOnlyAsTextAndKeepTheTokenPrivate) {
    // The name looks like a placeholder of a page template. It must appear as it stands and not be
    // filled in with the reader's token.
    const Member eve = Enter("<i>{{token}}");
    Found(eve, "<i>a/b?\"+ %", "'><i>");
    // The clan's name in percent encoding: "/" becomes %2F, or it would split the path, and "?"
    // becomes %3F, or it would begin the query.
    const std::string address = "/public/profile/searchClans/%3Ci%3Ea%2Fb%3F%22%2B%20%25";
    EXPECT_THAT(Browse(bob, "/public/profile/searchClans").body, HasSubstr(address + "?token="));
    EXPECT_THAT(Browse(bob, address).body, HasSubstr("&#60;i&#62;{{token}}"));
    // The c_str() gives all elements of the list one type, as the others are literals. Each is
    // turned into a string for the loop.
    for (const std::string path :
         {address.c_str(), "/public/profile/searchClans", "/public/profile/searchClans/%22%3E%3Ci%3E", MY_CLAN,
          "/public/profile/", "/public/profile/contribution", "/public/profile/feedback", "/public/resetPassword/"}) {
        server::HttpAnswer page = Browse(eve, path);
        EXPECT_EQ(page.code, 200) << path;
        EXPECT_THAT(page.body, Not(HasSubstr("<i>"))) << path;
        EXPECT_EQ(page.headers["Referrer-Policy"], "no-referrer");
        EXPECT_EQ(page.headers["Cache-Control"], "no-store");
        EXPECT_THAT(page.headers["Content-Security-Policy"], testing::StartsWith("default-src 'none'"));
        EXPECT_EQ(Browse({"", "guessed"}, path).code, 403) << path;
    }
}

TEST_F(ClansTest, AnAddressAloneChangesNothing) {
    // This is a GET, as the first field is false, with the leaving in its query. Ann is alone in
    // her clan and could leave by a post, so only the method stands in the way.
    server->Answer({false, MY_CLAN, "", "", "leave=1&token=" + ann.token});
    EXPECT_THAT(Browse(ann, MY_CLAN).body, HasSubstr("Волки"));
}

using PasswordResetTest = CommunityFixture;

TEST_F(PasswordResetTest, TheOldPasswordHoldsUntilTheMailedOneIsUsed) {
    engine::Folder letters(folder + "/letters");
    const std::string first = "1.txt", renewed = "1-new-password.txt";
    const auto mailed = [&](const std::string& letter) {
        const std::string text = letters.Read(letter).value_or("no letter with a password");
        // The password is the ten characters before the letter's last one: in a letter of 50
        // characters, positions 39 to 48. The fallback text is long enough for the same cut, so a
        // missing letter gives a wrong password and not an exception.
        return text.substr(text.size() - 11, 10);
    };
    // Whoever asks gets 303, whether or not a new letter is written, so a test has to look into
    // the folder to see what happened.
    const auto ask = [&] {
        EXPECT_EQ(Browse(Enter("Stranger"), "/public/resetPassword/", {{"email", "a@b"}}).code, 303);
        return mailed(renewed);
    };
    const auto logsIn = [&](const std::string& password) {
        return As(Enter("Guest"), "/player/login", {{"email", "a@b"}, {"password", password}})["status"].AsInt() == 1;
    };
    const Member owner = Enter("Ann");
    As(owner, "/player/registration/register", {{"email", "a@b"}});
    const std::string old = mailed(first), waiting = ask();
    EXPECT_EQ(mailed(first), old) << "nobody has sent it yet";
    // The second asking starts the two weeks anew. The waiting password is therefore still good on
    // day 26, which is 13 days after that asking.
    now += server::DAY * 13;
    EXPECT_EQ(ask(), waiting) << "or it would be worth nothing by the time it is read";
    now += server::DAY * 13;
    EXPECT_TRUE(logsIn(old));
    EXPECT_TRUE(logsIn(waiting));
    // Both passwords worked until now. The login with the new one made it the only one.
    EXPECT_FALSE(logsIn(old));

    const std::string lost = ask();
    // A letter that is gone from the folder counts as sent. From then on its password is not
    // repeated.
    letters.Delete(renewed);
    now += server::DAY * 3 / 4;
    ask();
    EXPECT_FALSE(letters.Exists(renewed)) << "it may still be read";
    // Three quarters of a day were too early for another letter. With this quarter a full day has
    // passed, and a new password is written.
    now += server::DAY / 4;
    const std::string late = ask();
    EXPECT_NE(late, lost);
    // Now 14 days have passed since `lost` was asked for, but only 13 since `late`.
    now += server::DAY * 13;
    EXPECT_FALSE(logsIn(lost)) << "its two weeks are over";
    letters.Delete(renewed);
    const std::string last = ask();
    EXPECT_NE(last, late);
    // Asking alone has not touched the password in use. Of the two that were mailed, the login
    // with `late` makes it the valid one and ends `last`.
    EXPECT_TRUE(logsIn(waiting));
    EXPECT_TRUE(logsIn(late)) << "it was sent only now";
    EXPECT_FALSE(logsIn(last));
}

} // namespace
