/*
 * Checks what the server stores of a player and what a client may change in it: sessions, saves,
 * accounts on a second device, names, one-time bonuses, and the bounds on stored replies and log
 * lines. Requests go through Ask, which signs them, or straight to Answer where the sender's
 * address matters. Begin opens a session and leaves its token in the fixture, and later requests
 * carry it. StoredProfile reads a result back by sending a save that is out of date on purpose,
 * since such a save is answered with the stored profile.
 */
#include "server/NumberedRequest.h"
#include "server/ServerFixture.h"

using engine::Value;

namespace {

class ProfileTest : public ServerFixture {};

TEST_F(ProfileTest, StartsAPlayerAndKnowsHimAgain) {
    const Value first = Begin();
    EXPECT_EQ(first["status"].AsInt(), 1);
    EXPECT_EQ(first["playerId"].AsInt(), 1);
    EXPECT_EQ(first["time"].AsInt64(), now);
    for (const char* section : {"GameData", "SocialSettings", "BotSettings", "TanksData", "MatchmakerSettings",
                                "TournamentAwards", "Chat", "ProfileInfo", "Maps", "ClanSettings", "DonateCatalog"})
        EXPECT_TRUE(first["options"].AsTable().contains(section)) << section;
    // The clock starts on Friday at 8:00 UTC, 64 hours before Monday: 1'800'000'000 + 64 * 3600 =
    // 1'800'230'400.
    EXPECT_EQ(first["options"]["TournamentAwards"]["endTime"].AsInt64(), 1'800'230'400); // Monday, 0:00 UTC

    const std::string device = first["device"].AsText();
    Restart();
    // StoredProfile still sends the token from before the restart, so the session itself must have
    // been stored, not just the account.
    EXPECT_EQ(StoredProfile()["NickName"].AsText(), "Player1") << "the session goes on";
    EXPECT_EQ(Begin(device)["playerId"].AsInt(), 1);
    EXPECT_EQ(Begin("unknown")["playerId"].AsInt(), 2);
}

TEST_F(ProfileTest, TakesSettingsButNoMoneyFromASave) {
    Begin();
    // Gold, Silver, Fuel and Tanks are dropped without an error, and Invert keeps its old value
    // because a text stands where a flag belongs. The other keys of the same save are still taken.
    const char* data = R"({"Gold": 99999, "Silver": 1, "Fuel": 500, "LaunchesCount": 4, "Invert": "yes",
                           "CompletedTutorials": {"goToBattle": true}, "Tanks": {}})";
    EXPECT_EQ(Save(data), Value(Value::Table{{"status", 1}, {"time", static_cast<int>(now)}}));

    const Value profile = StoredProfile();
    EXPECT_EQ(profile["Gold"].AsInt(), 50);
    EXPECT_EQ(profile["Silver"].AsInt(), 5000);
    EXPECT_EQ(profile["Fuel"].AsDouble(), 10);
    EXPECT_EQ(profile["Tanks"].Size(), 1);
    EXPECT_EQ(profile["LaunchesCount"].AsInt(), 4);
    EXPECT_EQ(profile["Invert"], Value(false));
    EXPECT_TRUE(profile["CompletedTutorials"]["goToBattle"].AsBool());
}

TEST_F(ProfileTest, ASaveOnAnOutdatedProfileIsAnsweredWithTheStoredOne) {
    Begin();
    // The save claims to build on time stamp 1000, which isn't the stored one, so nothing is
    // written and the whole stored profile comes back. Save, below, looks up the right stamp
    // first.
    const Value reply =
        Ask("/player/save", With({{"data", R"({"LastMapId": 3})"}, {"timestamp", "77"}, {"lastTimestamp", "1000"}}));
    EXPECT_EQ(reply["profile"]["data"]["LastMapId"], Value(0));
    Save(R"({"LastMapId": 3})");
    EXPECT_EQ(StoredProfile()["LastMapId"].AsInt(), 3);
    EXPECT_EQ(StoredProfile()["Fuel"].AsInt(), 10) << "an absent key keeps its value";
}

TEST_F(ProfileTest, ASaveMayBuildOnOneThatWasNeverAnswered) {
    Begin();
    Save(R"({"LastMapId": 3})"); // its time stamp is 77
    // The stored stamp is 77 but lastTimestamp says 5, so by itself this save is outdated. It is
    // taken only if unanswered, a JSON list of the saves whose replies never arrived, contains the
    // stored 77.
    const auto save = [&](const char* unanswered) {
        return Ask("/player/save", With({{"data", R"({"LastMapId": 4})"},
                                         {"timestamp", "78"},
                                         {"lastTimestamp", "5"},
                                         {"unanswered", unanswered}}));
    };
    // A list without 77, a bare number and broken JSON all fail to help. The accepted save has to
    // come after these, because it replaces the one stamped 77.
    for (const char* other : {"", "[6]", "77", "{"}) EXPECT_TRUE(save(other)["profile"].IsTable()) << other;
    EXPECT_FALSE(save("[6,77]")["profile"].IsTable());
    EXPECT_EQ(StoredProfile()["LastMapId"].AsInt(), 4);
}

TEST_F(ProfileTest, ASaveWithTooDeepTooLongOrTooManyValuesChangesNothing) {
    Begin();
    const std::string deep = std::string(55, '[') + std::string(55, ']'), wide = '"' + std::string(70'000, 'x') + '"',
                      many = fmt::format("[{}]", fmt::join(std::vector<int>(2000), ","));
    for (const std::string& value : {deep, wide, many}) {
        // LaunchesCount is acceptable in itself and stands first. That it is still 0 at the end
        // shows that a save is refused as a whole.
        const std::string data = fmt::format(R"({{"LaunchesCount": 9, "Achievements": {{"a": {}}}}})", value);
        EXPECT_EQ(Save(data)["error"].AsInt(), 1000);
    }
    const std::string half(20'000, 'x'); // each would do alone
    // Two texts of 20'000 characters under different keys are refused together, so the bound
    // covers the whole save and not just a single value.
    EXPECT_EQ(
        Save(fmt::format(R"({{"Achievements": {{"a": "{0}"}}, "OverallBattleStatisticsJson": "{0}"}})", half))["error"]
            .AsInt(),
        1000);
    EXPECT_EQ(StoredProfile()["LaunchesCount"].AsInt(), 0);
}

TEST_F(ProfileTest, SocialActionsArePaidOnce) {
    Begin();
    for (const char* action : {"activated", "joined", "shared", "bookmarked", "invited"})
        Ask("/player/socialActivity", With({{"action", action}}));
    EXPECT_EQ(StoredProfile()["Gold"].AsInt(), 50) << "as shipped, no network is connected";
    Restart(engine::ReadJson(R"({"GameData": {"socialActivationReward": {"value": 7, "currency": "gold"},
                                              "bonusForSocialActivity": {"enabled": true}}})")
                .value);
    Begin();
    EXPECT_EQ(Ask("/player/socialActivity", With({{"action", "Joined"}}))["error"].AsInt(), 1000);
    // The numbers are the gold after each step. The first activated brings 7 (50 to 57) and the
    // first invited 50 (57 to 107); the repetitions and the other actions add nothing.
    const std::pair<const char*, int> steps[] = {{"activated", 57},  {"activated", 57}, {"joined", 57},  {"shared", 57},
                                                 {"bookmarked", 57}, {"invited", 107},  {"invited", 107}};
    for (const auto& [action, gold] : steps) {
        Ask("/player/socialActivity", With({{"action", action}}));
        EXPECT_EQ(StoredProfile()["Gold"].AsInt(), gold) << action;
    }
}

TEST_F(ProfileTest, BringsAnAccountToAnotherDevice) {
    const std::string device = Begin()["device"].AsText();
    EXPECT_EQ(Ask("/player/registration/register", With({{"email", "a b"}}))["error"].AsInt(), 1000);
    EXPECT_EQ(Ask("/player/registration/register", With({{"email", "me@example.com"}}))["status"].AsInt(), 1);
    // The password is the ten characters after the letter's last space, so the wording of the
    // letter matters here. Without a letter, npos + 1 wraps to 0 and the password is empty: the
    // checks below fail, but substr doesn't throw.
    const std::string letter = engine::Folder(folder).Read("letters/1.txt").value_or("");
    const std::string password = letter.substr(letter.rfind(' ') + 1, 10);

    Begin();
    EXPECT_EQ(Ask("/player/registration/register", With({{"email", "ME@example.com"}}))["error"].AsInt(), 1005);
    EXPECT_EQ(Ask("/player/login", With({{"email", "me@example.com"}, {"password", "guess"}}))["status"].AsInt(), 0);
    const Value login = Ask("/player/login", With({{"email", "me@example.com"}, {"password", password}}));
    EXPECT_NE(login["device"].AsText(), device);
    EXPECT_EQ(login["profile"]["playerId"].AsInt(), 1);
    // The token is still the one from the second Begin, so the login must have moved that running
    // session to account 1.
    EXPECT_EQ(StoredProfile()["NickName"].AsText(), "Player1");
    EXPECT_EQ(server->StoredAccount(1)->password.find(password), std::string::npos);
    EXPECT_EQ(Begin(login["device"].AsText())["playerId"].AsInt(), 1);
}

TEST_F(ProfileTest, ANameMustBeVisible) {
    Begin();
    // The later entries are a no-break space with an em space, the Hangul filler and a zero-width
    // joiner. They show nothing on the screen, yet a check for plain spaces would let them pass.
    for (const char* blank : {"", "   ", "\u00A0\u2003", "\u3164", "\u200D "})
        EXPECT_EQ(Ask("/player/changeNickName", With({{"nick", blank}}))["error"].AsInt(), 1001) << blank;
    EXPECT_EQ(Ask("/player/changeNickName", With({{"nick", " A b "}}))["profileChanges"]["NickName"].AsText(), "A b");
}

TEST_F(ProfileTest, WhoNeverHeardThatHisNameWasTakenCorrectsItForNothingButNotForEver) {
    Begin();
    const int gold = StoredProfile()["Gold"].AsInt();
    // paid is the sum so far. A first name is free and a later one costs 10, unless missed lists
    // the previous change, whose reply was lost. After the paid request 3, the corrections 4 to 6
    // are free, but the fourth in a row, request 7, costs 10 again (10 to 20).
    const struct {
        const char *number, *missed, *name;
        int paid;
    } requests[] = {{"1", "", "An", 0},       {"2", "[1]", "Anna", 0},  {"3", "", "Annabel", 10},
                    {"4", "[3]", "Bel", 10},  {"5", "[4]", "Bell", 10}, {"6", "[5]", "Belle", 10},
                    {"7", "[6]", "Ella", 20}, {"8", "[7]", "El", 20}};
    for (const auto& [number, missed, name, paid] : requests) {
        Ask("/player/changeNickName", With({{"nick", name}, {"requestNum", number}, {"missed", missed}}));
        EXPECT_EQ(StoredProfile()["NickName"].AsText(), name);
        EXPECT_EQ(StoredProfile()["Gold"].AsInt(), gold - paid) << name;
    }
}

TEST_F(ProfileTest, RepliesToPlayersWhoNeverCameBackAreForgotten) {
    Begin();
    const auto inDatabase = [&](const char* sql) {
        engine::Value result;
        server->ActFor(1, [&](server::Call& call) {
            if (const auto rows = call.database.Run(sql); !rows.empty()) result = rows[0][0];
        });
        return result.AsInt();
    };
    // Adds one reply for each player from 2 to 250'000. The comparison below can hold only while
    // REPLIES_OF_ALL is no greater than the number of rows in the table.
    inDatabase(R"(WITH RECURSIVE players (id) AS (SELECT 2 UNION ALL SELECT id + 1 FROM players WHERE id < 250000)
                  INSERT INTO replies SELECT id, 1, id, '', '{}' FROM players)");
    Ask("/player/rateGame", With({{"requestNum", "1"}}));
    EXPECT_EQ(inDatabase("SELECT COUNT(*) FROM replies"), server::NumberedRequest::REPLIES_OF_ALL);
}

TEST_F(ProfileTest, WhoStartsHisGameAgainAndAgainFillsNoLog) {
    const std::string body = "SystemInfo=";
    const std::string signature = engine::SignRequest("key", body);
    int lines = 0;
    app.log.Add([&](engine::LogLevel, std::string_view) { ++lines; });
    // Ask passes no address, so Answer is called directly. 300 starts from one address must leave
    // some trace, but less than one line for every two starts.
    for (int i = 0; i < 300; ++i) server->Answer({true, "/options/load", body, signature, "", "192.0.2.7"});
    EXPECT_GT(lines, 0);
    EXPECT_LT(lines, 150);
}

TEST_F(ProfileTest, AReportIsOneShortLineOfTheLogAndComesRarely) {
    Begin();
    engine::Form form = With({{"location", "a"}, {"action", "b"}, {"timestamp", "1"}, {"token", token}});
    for (int field = 0; field < 100; ++field)
        form.Add(std::string(500, 'n') + std::to_string(field), std::string(2000, 'v'));
    for (int field = 0; field < 100; ++field) form.Add(std::to_string(field), std::string(2000, 'v'));
    std::size_t logged = 0;
    app.log.Add([&](engine::LogLevel, std::string_view line) { logged += line.size(); });
    const auto report = [&](const char* address) {
        logged = 0;
        server->Answer({true, "/player/log", form.Body(), engine::SignRequest("key", form.Body()), "", address});
        return logged;
    };
    EXPECT_LT(report("192.0.2.7"), 9000u);
    EXPECT_GT(logged, 0u);
    // After 51 reports this address writes nothing more, while the next one still does: the limit
    // is kept for each address.
    for (int i = 0; i < 50; ++i) report("192.0.2.7");
    EXPECT_EQ(logged, 0u);
    EXPECT_GT(report("192.0.2.8"), 0u);
}

TEST_F(ProfileTest, NamesInvitationsAndRatings) {
    Restart(engine::ReadJson(R"({"GameData": {"fuelForInvite": 10}})").value);
    Begin();
    EXPECT_EQ(Ask("/player/changeNickName", With({{"nick", "Fifteen letters"}}))["error"].AsInt(), 1001);
    // The first change of name is free, so the reply doesn't mention Gold. The second costs 10 of
    // the 50, and asking again for the name he already has costs nothing.
    EXPECT_FALSE(Ask("/player/changeNickName", With({{"nick", "Ada"}}))["profileChanges"].AsTable().contains("Gold"));
    EXPECT_EQ(Ask("/player/changeNickName", With({{"nick", "Eve"}}))["profileChanges"]["Gold"].AsInt(), 40);
    EXPECT_EQ(Ask("/player/changeNickName", With({{"nick", "Eve"}}))["profileChanges"]["Gold"].AsInt(), 40)
        << "paid once";
    EXPECT_EQ(Ask("/player/rateGame")["profileChanges"]["Silver"].AsInt(), 10000);
    EXPECT_FALSE(Ask("/player/rateGame")["profileChanges"].AsTable().contains("Silver")) << "paid once";
    EXPECT_EQ(Ask("/shop/fuelForInvite")["status"].AsInt(), 1);
    EXPECT_EQ(Ask("/shop/fuelForInvite")["status"].AsInt(), 0) << "once a day";
    now += 86400;
    Begin(Begin()["device"].AsText());
    EXPECT_EQ(Ask("/shop/fuelForInvite")["status"].AsInt(), 1);
}

} // namespace
