/*
 * Checks the rankings of players and clans and the gold paid for them. Most tests make accounts
 * with Add, raise their experience through Gain, start one account's game with Begin or Load, and
 * compare the boards or the stored gold. Account numbers count up from 1 in the order of the Add
 * calls, and several tests rely on that. Experience given to Add counts for all time but not for
 * the week, while Gain counts for both. Weekly prizes appear when a player starts his game after
 * the week has ended.
 */
#include <gmock/gmock.h>

#include <random>

#include "server/Clans.h"
#include "server/ServerFixture.h"
#include "server/boards/Leaderboards.h"
#include "server/boards/Tournament.h"

namespace {

using engine::Value;
using server::Standings;
using testing::ElementsAre;

class Boards : public ServerFixture {
protected:
    server::Account Add(int experience, Value::Table profile = {}) {
        profile["Experience"] = experience;
        return server->CreateAccount(profile);
    }
    void Gain(int account, int amount) {
        server->ActFor(account, [&](server::Call& call) {
            call.Change("Experience", call.Profile("Experience").AsInt() + amount);
        });
    }
    // Sends a false name and score on purpose; the boards must show the stored ones. It asks as
    // the account begun last.
    Value Stats() { return Ask("/statistics/setScore", With({{"nickName", "Cheat"}, {"score", "999999"}}))["stats"]; }
    static std::vector<int> Column(const Value& rows, const char* key) {
        std::vector<int> column;
        for (const Value& row : rows.AsList()) column.push_back(row[key].AsInt());
        return column;
    }
    /// Gold for a place in a week's ranking of "world", "country", "region" or "clans"; the tenth has the last entry.
    int Prize(const char* area, std::size_t place) const {
        const Value options = server::ReadSettings(contentFolder + "/options.json")["options"];
        const Value::List& prizes = options["TournamentAwards"][area].AsList();
        // Places count from 1. Place 10 in a list of, say, 6 entries takes the sixth; place 0 or
        // an empty list would make at throw.
        return prizes.at(std::min(place, prizes.size()) - 1)["price"]["value"].AsInt();
    }
    /// What he finds when he starts his game.
    Value Load(const server::Account& account) {
        Begin(account.device);
        return StoredProfile();
    }
};

TEST_F(Boards, PlacesAgreeWithASortedListThroughChangesAndTies) {
    server::Database database(folder + "/standings.db");
    const server::Database::Transaction transaction(database);
    Standings standings(database, Standings::ALL_TIME, Standings::Of::Players);
    std::mt19937 random(1);
    std::map<int, int> scores;
    for (int change = 0; change < 600; ++change) {
        // Up to 200 numbers with gaps of 37, from 1 to 7364, set about three times each on
        // average, so scores are also moved and not only added. The seed is fixed, so a failure
        // can be repeated.
        const int id = static_cast<int>(random() % 200 * 37 + 1);
        const int choices[] = {
            0, 5, 64, INT32_MAX, static_cast<int>(random() % 100'000), static_cast<int>(random() / 2)};
        standings.SetScore(id, scores[id] = choices[random() % std::size(choices)]);
    }
    for (const auto& own : scores) {
        // Counts who stands ahead: a higher score, or the same positive score with a lower number.
        // Players with 0 are not ordered among themselves and share the place behind the last
        // positive score.
        const auto ahead = std::ranges::count_if(scores, [&](const auto& other) {
            return other.second > own.second ||
                   (own.second > 0 && other.second == own.second && other.first < own.first);
        });
        ASSERT_EQ(standings.Around(own.first, 0).front().place, ahead + 1) << own.first;
    }
}

TEST_F(Boards, ShowTheFirstTenAndThePlayerAmongHisNeighboursByStoredExperience) {
    for (int i = 0; i < 30; ++i) Add(3000 - i * 100);
    const server::Account own = Add(1050, {{"NickName", "Honest"}, {"HideMyFlag", true}});
    Begin(own.device);
    Gain(2, 70);
    const Value stats = Stats();

    const Value& allTime = stats["allTime"]["world"]["leaderBoard"];
    // Twenty accounts, from 3000 down to 1100, stand above his 1050, so he is 21st. Three
    // neighbours on each side give 18 to 24, and after the first ten rows his own is at index 13.
    EXPECT_THAT(Column(allTime, "place"), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 18, 19, 20, 21, 22, 23, 24));
    const Value& row = allTime.AsList().at(13);
    EXPECT_EQ(row["nickName"], "Honest");
    EXPECT_EQ(row["score"].AsInt(), 1050);
    EXPECT_TRUE(row["countryCode"].IsNone());
    EXPECT_THAT(Column(stats["week"]["world"]["leaderBoard"], "score"), ElementsAre(70, 0));
    EXPECT_TRUE(stats["week"]["country"].IsNone()) << "this server does not know where it is";

    // At this moment the new week begins, so the 70 are gone from its board and he stands there
    // alone.
    now = Ask("/tournament/info")["endTime"].AsInt64();
    EXPECT_THAT(Column(Stats()["week"]["world"]["leaderBoard"], "id"), ElementsAre(own.id));
}

TEST_F(Boards, FriendsAreAddedOnceAndNeverOneselfOrNobody) {
    const server::Account own = Add(200);
    const server::Account other = Add(300);
    Begin(own.device);
    const auto change = [&](const char* path, const std::string& id) { return Ask(path, With({{"playerId", id}})); };
    // His own number, one that nobody has, and text that is no number.
    for (const std::string wrong : {"1", "99", "x' OR 1=1"})
        EXPECT_EQ(change("/player/addFriend", wrong)["error"].AsInt(), 1000) << wrong;
    change("/player/addFriend", "2");
    const Value board = change("/player/addFriend", "2")["stats"];
    EXPECT_THAT(Column(board, "id"), ElementsAre(other.id, own.id));
    EXPECT_THAT(Column(board, "place"), ElementsAre(1, 2));
    EXPECT_TRUE(Ask("/player/info", With({{"playerId", "2"}}))["player"]["isFriend"].AsBool());
    EXPECT_THAT(Column(change("/player/removeFriend", "2")["stats"], "id"), ElementsAre(own.id));
}

TEST_F(Boards, FriendsOfTheSameSocialNetworkAreOnTheBoard) {
    for (const auto& [network, uid] : {std::pair("vkontakte", "77"), std::pair("facebook", "88")}) {
        Begin(Add(500).device);
        Ask("/statistics/friends", With({{network, uid}}));
    }
    Begin(Add(100).device);
    // 88 is known only as a facebook number, so asking for vkontakte must not find account 2, and
    // the {} is passed over.
    const Value board =
        Ask("/statistics/friends", With({{"social", "vkontakte"}, {"friends", R"(["77", "88", {}])"}}))["stats"];
    EXPECT_THAT(Column(board, "id"), ElementsAre(1, 3));
    EXPECT_EQ(board.AsList().at(0)["vkontakte"], "77");
}

TEST_F(Boards, TheWeeksFirstTenArePaidOnceWheneverTheyReturn) {
    std::vector<server::Account> players;
    for (int i = 0; i < 11; ++i) {
        players.push_back(Add(0, {{"Gold", 0}}));
        Gain(players.back().id, 1000 - i);
    }
    EXPECT_EQ(Load(players[0])["Gold"].AsInt(), 0) << "the week is not over";

    now += 7 * server::DAY;
    Gain(players[1].id, 5); // wins the next week
    // The award is shown again as long as the game has not saved, but its gold is paid once. After
    // the Save below, weeklyAwards is gone.
    for (const char* reply : {"lost", "heard"}) {
        const Value profile = Load(players[0]);
        EXPECT_EQ(profile["Gold"].AsInt(), Prize("world", 1)) << reply;
        EXPECT_THAT(Column(profile["weeklyAwards"]["world"], "place"), ElementsAre(1)) << reply;
    }
    Save("{}");

    Restart();
    now += 30 * server::DAY;
    const Value again = Load(players[0]);
    EXPECT_EQ(again["Gold"].AsInt(), Prize("world", 1));
    EXPECT_TRUE(again["weeklyAwards"].IsNone());
    // Two weeks are paid together: second place in the first, and first place in the one where he
    // gained 5.
    EXPECT_EQ(Load(players[1])["Gold"].AsInt(), Prize("world", 2) + Prize("world", 1));
    EXPECT_EQ(Load(players[9])["Gold"].AsInt(), Prize("world", 10));
    EXPECT_EQ(Load(players[10])["Gold"].AsInt(), 0);
}

TEST_F(Boards, ABannedPlayerStandsOnNoBoardAndTakesNobodysPrize) {
    // The declarations run from left to right, giving numbers 1, 2 and 3. Gains of 10, 20 and 30
    // keep lateCheat ahead of own in the week as well as for all time.
    const auto own = Add(100, {{"Gold", 0}}), cheat = Add(100'000), lateCheat = Add(200);
    const auto ban = [&](int id) { server->ActFor(id, [](server::Call& call) { call.account.isBanned = true; }); };
    server->ActFor(cheat.id, [](server::Call& call) { server::Clans(call).Found("Anvils", "", "star"); });
    for (const auto& player : {own, cheat, lateCheat}) Gain(player.id, 10 * player.id);
    Begin(own.device);
    const engine::Form befriend = With({{"playerId", std::to_string(cheat.id)}});
    Ask("/player/addFriend", befriend);

    ban(cheat.id);
    const Value stats = Stats();
    for (const char* span : {"week", "allTime"}) {
        EXPECT_THAT(Column(stats[span]["world"]["leaderBoard"], "id"), ElementsAre(lateCheat.id, own.id)) << span;
        EXPECT_THAT(Column(stats[span]["world"]["leaderBoard"], "place"), ElementsAre(1, 2)) << span;
    }
    // The clan's one member is banned, so no clan is left on the board.
    EXPECT_THAT(Column(stats["allTime"]["clans"]["leaderBoard"], "score"), ElementsAre());
    EXPECT_THAT(Column(Ask("/statistics/friends")["stats"], "id"), ElementsAre(own.id));
    EXPECT_EQ(Ask("/player/addFriend", befriend)["error"].AsInt(), 1000);

    ban(lateCheat.id);
    now += 7 * server::DAY;
    EXPECT_THAT(Column(Load(own)["weeklyAwards"]["world"], "place"), ElementsAre(1));
}

TEST_F(Boards, AServerThatKnowsItsPlaceRanksAndPaysInCountryAndRegion) {
    server::ServerContent content(ProjectFolder() + "/content/server", {});
    content.options.EditTable()["location"] =
        Value::Table{{"country_code", "no"}, {"country_name", "Norway"}, {"region_name", "Troms"}};
    const int own = Add(0, {{"Gold", 0}}).id;
    Gain(own, 10);
    Value stats, awards;
    server->ActFor(own, [&](server::Call& elsewhere) {
        // A second call over the same database and account, but with content that knows a
        // location. Moving its now a week ahead makes the awards fall due without touching the
        // fixture's clock.
        server::Call call{content, elsewhere.database, elsewhere.accounts, elsewhere.account, elsewhere.form, Now()};
        stats = server::Leaderboards(call);
        call.now = call.now + 7 * server::DAY;
        server::PayWeeklyAwards(call);
        awards = call.Profile("weeklyAwards");
    });
    for (const auto& [area, name] : {std::pair("country", "Norway"), std::pair("region", "Troms")}) {
        EXPECT_EQ(stats["week"][area]["name"], name);
        EXPECT_THAT(Column(stats["week"][area]["leaderBoard"], "id"), ElementsAre(own));
        EXPECT_EQ(awards[area].AsList().at(0)["name"], name);
    }
    EXPECT_EQ(server->StoredAccount(own)->profile["Gold"].AsInt(),
              Prize("world", 1) + Prize("country", 1) + Prize("region", 1));
}

TEST_F(Boards, AClanScoresWithItsMembersAndWinsForThoseWhoWereThere) {
    const auto commander = Add(100'000, {{"Gold", 0}}), member = Add(50'000, {{"Gold", 0}});
    const auto latecomer = Add(20'000, {{"Gold", 0}});
    const auto join = [&](int account) {
        server->ActFor(account, [](server::Call& call) { server::Clans(call).Apply(1); });
        server->ActFor(commander.id, [](server::Call& call) {
            // Takes the first request in the list, so applicants must join one at a time, and the
            // clan, number 1, must be founded before join is used.
            server::Clans(call).Approve(server::Clans(call).RequestsTo(1).at(0).id);
        });
    };
    server->ActFor(commander.id, [](server::Call& call) { server::Clans(call).Found("Anvils", "", "star"); });
    join(member.id);
    Gain(commander.id, 40);
    Begin(latecomer.device);
    EXPECT_THAT(Column(Stats()["allTime"]["clans"]["leaderBoard"], "score"), ElementsAre(150'040));
    EXPECT_THAT(Column(Stats()["week"]["clans"]["leaderBoard"], "score"), ElementsAre(40));

    now += 7 * server::DAY;
    join(latecomer.id);
    // He joined after the week was over and gets nothing, while the member is paid though the
    // commander gained the whole 40.
    EXPECT_EQ(Load(latecomer)["Gold"].AsInt(), 0);
    EXPECT_EQ(Load(member)["Gold"].AsInt(), Prize("clans", 1));
    server->ActFor(member.id, [](server::Call& call) { server::Clans(call).Leave(); });
    // 150040 less the 50000 of the member who left, plus the 20000 of the latecomer.
    EXPECT_THAT(Column(Stats()["allTime"]["clans"]["leaderBoard"], "score"), ElementsAre(120'040));
}

} // namespace
