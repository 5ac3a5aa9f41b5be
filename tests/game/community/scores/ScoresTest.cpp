/*
 * Checks the box of leaderboards, the replay that shows a climb, and the pages for weekly prizes.
 * A test changes the standing at the server, or hands JSON straight to the controller, then
 * reloads the hangar or switches the board and reads the rows. The replay compares an earlier
 * visit with the present one, so a climb needs a visit before the points are given and a reload
 * after them. Staged faults delay or break single requests in order to hit a certain moment, and
 * errors provoked on purpose are passed to ExcuseErrors.
 */
#include "app/playtest/Rivals.h"
#include "engine/storage/Prefs.h"
#include "game/boot/Loading.h"
#include "game/community/CommunityFixture.h"
#include "game/community/scores/FriendsManager.h"
#include "game/community/scores/FriendsScoresPage.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItemClan.h"
#include "game/community/scores/ScoresItemPlayer.h"
#include "game/community/scores/animation/ScoresAnimationController.h"
#include "game/community/scores/animation/ScoresAnimationManager.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/net/server/HttpManager.h"
#include "game/rewards/tournament/WeeklyAwardsInfo.h"
#include "game/shop/VIPManager.h"
#include "game/social/NetworkScripts.h"
#include "server/Clans.h"
#include "server/GameServer.h"

namespace {

using namespace engine;
using namespace game;
using namespace game::Brimvale::Scores::Animation;
using namespace playtest;
using testing::ElementsAre;
using testing::HasSubstr;

// Adds ways to change the standing without the player's own doing: MoveToClan works at the server,
// Receive in the box of the running game.
class Leaderboards : public CommunityFixture {
protected:
    // Unlike AddInHangar alone, this returns only when the boards have arrived, so they can be
    // read at once.
    Player& AddAtBoards(PlayerOptions options = {}) {
        Player& player = AddInHangar(std::move(options));
        AwaitBoards(stage, player);
        return player;
    }
    /// From the top, as they stand now.
    static std::vector<int> Places(const ScoresPage& page) {
        // The map sorts the rows by height, the highest first. Two rows at the same height share
        // one entry, so overlapping rows show up as a missing place.
        std::map<float, int, std::greater<>> byHeight;
        for (const auto& [id, row] : page.PageItems()) byHeight[row->Object().LocalPosition().y] = row->Place();
        std::vector<int> places;
        for (const auto& [height, place] : byHeight) places.push_back(place);
        return places;
    }
    /// Takes him out of his clan and into one of the rivals', whose commander has the account after its number. 0:
    /// none.
    void MoveToClan(Player& player, int clan) {
        const int own = AccountOf(player);
        stage.Server().ActFor(own, [&](server::Call& call) {
            // He leaves his old clan first, and only if he has one, before he applies to the next.
            if (server::ClanOf(call.database, own)) server::Clans(call).Leave();
            if (clan != 0) server::Clans(call).Apply(clan);
        });
        if (clan == 0) return;
        // With account 1 and clan 3 the commander is account 4. He approves the first request in
        // the list, and at(0) throws if the application did not arrive.
        stage.Server().ActFor(own + clan, [&](server::Call& call) {
            server::Clans(call).Approve(server::Clans(call).RequestsTo(clan).at(0).id);
        });
    }
    /// On the board that is shown.
    static std::vector<int> MarkedClans(Player& player) {
        std::vector<int> marked;
        for (const auto& [id, row] : PageIn(Box(player).scrollableArea).PageItems()) {
            // The cast throws on a row that is no clan's, so a board of clans must be shown.
            const auto& mark = *dynamic_cast<ScoresItemClan&>(*row).clanStateVisualizer;
            if (mark.clanState == ClanVisualState::Self) marked.push_back(id);
        }
        return marked;
    }
    // Hands the text to the controller as if the server had sent it. The work runs as a task, so
    // the stage must go on for a moment before the rows can be read.
    void Receive(Player& player, const char* stats) {
        player.In([&] { StartTask(Box(player).ScoresReceived(ReadJson(stats).value)); });
        stage.RunFor(0.3);
    }
};

TEST_F(Leaderboards, OpenAtTheOwnRowAndEachKeepsItsScrollPlace) {
    Player& player = AddInHangar();
    MeetRivals(stage, player);
    ScoresController& box = Box(player);
    EXPECT_EQ(box.MyPlace(), 13);
    // The own row must lie within the visible part without any scrolling by the player.
    const SceneObject& own = PageIn(box.scrollableArea).HighlightedItem()->Object();
    EXPECT_FALSE(Ui2dScrollArea::IsClippedAt(own, own.Position()));

    // Moves the list away from the own row, so that the place to be kept differs from the one at
    // which a board opens.
    player.Swipe({170, 400}, {170, 250});
    const float swiped = box.scrollableArea->Value();
    EXPECT_LT(swiped, PageIn(box.scrollableArea).HighlightedItem()->ScrollPosition());
    // Two steps are enough to get from the world to the friends, because areas without a board are
    // passed over.
    player.TapEach({"Areas/btnNext", "Areas/btnNext"});
    EXPECT_EQ(box.topSwitcher->CurrentPanel().key, "friends") << "no country, region or city";
    EXPECT_FALSE(player.Find("btnTournament"));
    player.TapEach({"Areas/btnPrevious", "Areas/btnPrevious"});
    // The way back must restore the swiped position and not return to the own row.
    EXPECT_FLOAT_EQ(box.scrollableArea->Value(), swiped);
}

TEST_F(Leaderboards, StartClosedForANewcomerRememberBeingOpenedAndYieldToMessages) {
    Player& player = AddAtBoards({.profile = {{"Experience", 3000}}});
    EXPECT_FALSE(player.Find("Areas/btnNext"));
    player.Tap("btnScores");
    // Written out before the restart, since the next start has to read from Prefs that the box was
    // opened.
    player.In(Prefs::Flush);
    player.Restart();
    player.AwaitHangar();
    AwaitBoards(stage, player);
    EXPECT_TRUE(player.Find("Areas/btnNext"));

    // Adding 99 fails, which brings up a message; the box has to hide its button until that is
    // closed.
    player.In([] { FriendsManager::AddToFriends(99); });
    stage.RunFor(0.3);
    EXPECT_EQ(player.Message(), "Failed to add friend");
    EXPECT_FALSE(player.Find("btnScores"));
    player.Tap("btnOk");
    EXPECT_TRUE(player.Find("btnScores"));
    // The failed request also leaves an error with this text in the log, which is expected here.
    ExcuseErrors("1000");
}

TEST_F(Leaderboards, AFaultyBoardSpoilsNoOtherAndNamesAreOnlyText) {
    Player& player = AddAtBoards();
    // A number in place of a table, for the month and the city, and clans without a list stand
    // beside one sound board, which must come through unharmed.
    Receive(player, R"({"month": 5, "week": {"city": 7, "clans": {}, "world": {"leaderBoard": [
        {"id": 7, "nickName": "^CFF0000FFRed{0}", "countryCode": "RU"}, {"id": 1, "countryCode": "UNKNOWN"}]}}})");
    EXPECT_EQ(ExcuseErrors("Data is null"), 1u);
    EXPECT_EQ(ExcuseErrors("Can't get leaderboard for week - clans"), 1u);
    ShowBoard(player, "world", "week");
    const ScoresPage& page = PageIn(Box(player).scrollableArea);
    // Neither entry brings a place, so the rows are numbered by their position in the list.
    EXPECT_THAT(Places(page), ElementsAre(1, 2));
    const auto& stranger = dynamic_cast<ScoresItemPlayer&>(*page.PageItems().entry_at(0).second);
    // The stranger's name begins with a caret and a C, as a code does. In the label another code
    // of eight characters stands between that caret and the rest, so his own is broken up and its
    // letters stay readable; the {0} is not filled in either.
    EXPECT_THAT(stranger.nameLabel->text, testing::ContainsRegex(R"(\. \^\^C.{8}CFF0000FFRed\{0\}$)"))
        << "no code of his";
    // The server's "RU" is turned into lower case for the sprite.
    EXPECT_EQ(stranger.sprFlag->SpriteName(), "ru");
}

TEST_F(Leaderboards, ACountrysBoardBearsItsNameAndPrizesAndAnUnknownRegionHasNone) {
    // Holds back the server's real boards for 60 seconds, so that they cannot replace the ones
    // received below.
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::Late, .path = "/statistics/setScore", .seconds = 60});
    Player& player = AddInHangar();
    Receive(player,
            R"({"week": {"world": {"leaderBoard": [{"id": 1}]}, "region": {"name": "UNKNOWN", "leaderBoard": []},
        "country": {"name": "New Zealand", "leaderBoard": [{"id": 7, "countryCode": "nz"}, {"id": 1, "place": 6}]}}})");
    ScoresController& box = Box(player);
    EXPECT_EQ(box.topSwitcher->CurrentPanel().key, "country") << "he leads the world";
    const auto& stranger = dynamic_cast<ScoresItemPlayer&>(*PageIn(box.scrollableArea).PageItems().entry_at(0).second);
    // Rows on a country's board show no flag, even when a countryCode is given.
    EXPECT_FALSE(stranger.sprFlag->Object().IsActive());
    EXPECT_EQ(box.topSwitcher->advancedPanel.label->Object().Get<Ui2dTextMesh>()->text, "Country: New Zealand");

    player.Tap("btnTournament");
    const WeeklyAwardsInfo& prizes = *player.In(WeeklyAwardsInfo::Instance);
    EXPECT_EQ(prizes.regionLabel->text, "New Zealand");
    EXPECT_EQ(prizes.awardsForPlaces.at(0).awardAmount->text, "20");
    // From the country the next step leads to the friends: the region called UNKNOWN gets no
    // panel.
    player.TapEach({"btnOk", "Areas/btnNext"});
    EXPECT_EQ(box.topSwitcher->CurrentPanel().key, "friends");
}

TEST_F(Leaderboards, AreAskedForAgainAfterAPauseWhileTheHangarIsThere) {
    // The first request stays without an answer, so that the clan is founded while the boards are
    // still missing.
    server::StagedFault fault{.kind = server::StagedFault::Kind::Silent, .path = "/statistics/setScore"};
    stage.Server().Misbehave(fault);
    Player& player = AddInChat("Ann");
    // From here on a request is refused at once, which can be counted in the log.
    fault.kind = server::StagedFault::Kind::BadGateway;
    stage.Server().Misbehave(fault);
    // Counts anew at each call, so the checks below compare running totals and not single events.
    const auto failures = [&] { return player.Game().log.Count("Can't send score to our server"); };
    FoundClan(player, "Iron Wolves");
    stage.RunFor(30);
    EXPECT_EQ(failures(), 3) << "and none more for the new clan";
    // An empty fault lets the server answer normally again; the next try then succeeds and adds no
    // failure.
    stage.Server().Misbehave({});
    AwaitBoards(stage, player);
    EXPECT_EQ(failures(), 3);

    stage.Server().Misbehave(fault);
    player.TapEach({"Window/btnBack", "btnStatistics", "btnClans"});
    // Leaving the clan makes the game ask for new boards, which raises the total from 3 to 4.
    PostInBrowser(player, {{"leave", "1"}});
    EXPECT_EQ(failures(), 4);
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    // Eleven seconds in battle bring no fifth failure, as the repeated asking ends with the
    // hangar.
    stage.RunFor(11);
    EXPECT_EQ(failures(), 4);
}

TEST_F(Leaderboards, MarkTheClanAfterABattleHoweverLateTheGameHearsOfIt) {
    Player& player = AddInHangar();
    MeetRivals(stage, player);
    using Kind = server::StagedFault::Kind;
    for (const double delay : {0.0, 0.6, 3.0}) { // before, while and after the boards are built
        // The order covers joining a clan, changing to another and being in none; each round
        // starts from what the last one left.
        for (const int clan : {3, 1, 0}) {
            SCOPED_TRACE(fmt::format("clan {} after {} s", clan, delay));
            MoveToClan(player, clan);
            // The answer to a save tells the game of its clan, so this delay decides how late the
            // news comes.
            stage.Server().Misbehave({.kind = Kind::Late, .path = "/player/save", .seconds = delay});
            player.In([] {
                *VIPManager::IsHangarReloadRequired = true;
                Loading::GotoLoadingScene();
            });
            // The old hangar has to be gone first, or AwaitHangar would return at once.
            stage.Await("the hangar's end", [&] { return !player.IsInHangar(); });
            player.AwaitHangar();
            stage.Await("the first boards", [&] { return Box(player).IsScoresReceived; });
            stage.Server().Misbehave({.kind = Kind::Late, .path = "/statistics/friends", .seconds = 3});
            // Longer than both delays: with a save 3 s late this is 8 s, so the marks are read
            // after the last answer.
            stage.RunFor(delay + 5);
            EXPECT_EQ(player.Page(), "MainMenu") << "another clan's place is no climb";
            // This notice may or may not be open by now, depending on the delay; any other text
            // would be a failure.
            if (!player.Message().empty()) EXPECT_EQ(Answer(player, "btnOk"), "You are in no clan.");
            for (const char* time : {"week", "allTime"}) {
                ShowBoard(player, "clans", time);
                // Exactly the own clan is marked, and without a clan none is, even though the rows
                // of former clans are still there.
                EXPECT_EQ(MarkedClans(player), clan == 0 ? std::vector<int>() : std::vector{clan}) << time;
            }
        }
    }
}

TEST_F(Leaderboards, RowMenusEndAFriendshipAndApplyToAClan) {
    Player& player = AddInHangar();
    MeetRivals(stage, player);
    ShowBoard(player, "friends");
    const FriendsScoresPage& friends = *Box(player).friendsScores;
    // The menu at the own row gives information but cannot offer friendship with oneself.
    TapRow(player, AccountOf(player));
    EXPECT_TRUE(player.Find("PlayerInfo/Button"));
    EXPECT_FALSE(player.Find("AddRemoveFriends/Button"));
    player.Press(engine::Key::Escape);
    EXPECT_FALSE(player.Find("PlayerInfo/Button"));
    EXPECT_EQ(player.Page(), "MainMenu") << "nor is he asked whether he quits";

    // The rivals' accounts follow the player's own; the ASSERT makes sure that this one is a
    // friend before the friendship is ended.
    const int other = AccountOf(player) + 5;
    ASSERT_TRUE(friends.CheckIfAlreadyFriends(other));
    TapRow(player, other);
    player.Tap("AddRemoveFriends/Button");
    stage.RunFor(0.5);
    EXPECT_FALSE(friends.CheckIfAlreadyFriends(other));
    // With the row gone the scroll area must shrink to the length of the page, or one could scroll
    // past its end.
    EXPECT_EQ(Box(player).scrollableArea->ContentLength(), friends.ContentLength());

    ShowBoard(player, "clans", "week");
    player.TapEach({"ClanRow", "ClanJoin/Button", "btnYes"});
    stage.RunFor(0.3);
    EXPECT_THAT(player.Message(), HasSubstr("Scrap Kings has your request"));
}

TEST_F(Leaderboards, ANetworksFriendJoinsTheBoardThoughTheNetworkNamesHimLate) {
    const int other = stage.Server().CreateAccount({}).id;
    stage.Server().ActFor(other, [](server::Call& call) {
        // Ties the account to number 8 of the network; the list of friends prepared below names
        // the same number.
        call.database.Run("INSERT INTO socialLinks VALUES (?, 'facebook', '8')", {call.account.id});
    });
    // The script is set in prepare, so that it is in place before the game first asks the network
    // for friends.
    Player& player = AddAtBoards({.prepare = [] {
        FACEBOOK.LogInAt(FACEBOOK.start);
        // The answer takes 5 seconds: the friend is still missing in the first check and must be
        // on the board within the 7 seconds after it.
        Ports::SetScript(FACEBOOK.port, "/me/friends",
                         {.delay = 5, .result = ReadJson(R"({"data": [{"id": "8"}]})").value});
    }});
    const auto isOnBoard = [&] { return Box(player).friendsScores->CheckIfAlreadyFriends(other); };
    EXPECT_FALSE(isOnBoard());
    ASSERT_TRUE(stage.RunUntil(isOnBoard, 7));
    stage.RunFor(0.1);
    ShowBoard(player, "friends");
    TapRow(player, other);
    EXPECT_TRUE(player.Find("PlayerInfo/Button"));
    // The menu has no button to end this friendship, since it comes from the network.
    EXPECT_FALSE(player.Find("AddRemoveFriends/Button"));
}

TEST_F(Leaderboards, AskOnceAtATimeForTheEndOfTheNextTournament) {
    Player& player = AddAtBoards();
    // Takes the known end out of the game, which must then ask for it, and keeps the old value for
    // the comparison at the end.
    const UnixSecond end = player.In([] { return std::exchange(*GameData::weeklyTournamentEndTime, {}); });
    const auto requests = [&] { return player.In([] { return *Http::Manager::requestNum; }); };
    const int before = requests();
    // The answer takes 3 of the 5 seconds. In that time the value is still missing in each frame,
    // yet the total of requests may grow by one only.
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::Late, .path = "/tournament/info", .seconds = 3});
    stage.RunFor(5);
    EXPECT_EQ(requests(), before + 1);
    EXPECT_EQ(player.In([] { return *GameData::weeklyTournamentEndTime; }), end);
}

TEST_F(Leaderboards, AClimbPassesEachRowOnItsWayAlsoInLongFrames) {
    Player& player = AddInHangar();
    MeetRivals(stage, player);
    GiveExperience(stage, AccountOf(player), 2600); // from 13 to 8
    ReloadHangar(stage, player);
    AwaitPage(stage, player, "ScoresAnimation");
    const ScoresPage& page = PageIn(Replay(player).scrollableArea);
    // The replay opens with the old standing: the first ten places, then the own row at 13 without
    // the two between.
    EXPECT_THAT(Places(page), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 13));
    player.Tap("btnOk");
    // A tap on OK during the climb does not close the page.
    EXPECT_EQ(player.Page(), "ScoresAnimation");

    stage.Await(
        "the first contact", [&] { return page.HighlightedItem()->Place() == 10; }, 2.5);
    // Eight frames of 0.3 s make 2.4 s in coarse steps, so that one frame can carry the row past
    // another; none may be left out of the count.
    for (int frame = 0; frame < 8; ++frame) stage.Frame(0.3);
    AwaitEndOfReplay(player);
    // The row has moved from the end to place 8 and those it passed have each gone down by one, so
    // the places run without a gap.
    EXPECT_THAT(Places(page), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11));
    EXPECT_EQ(page.HighlightedItem()->Place(), 8);
    // The 2600 points given above are part of this total; the row must end at the full sum and not
    // at a value on the way.
    EXPECT_EQ(dynamic_cast<ICanHazScore*>(page.HighlightedItem())->Score(), 3600);
    CheckEverywhere(player, "a climb");
    player.Tap("btnOk");

    ReloadHangar(stage, player);
    stage.RunFor(1);
    // The climb has been shown and the place has not changed since, so the next visit brings no
    // replay.
    EXPECT_EQ(player.Page(), "MainMenu") << "the same place again";
}

TEST_F(Leaderboards, ALastRowCountsToItsNewPlace) {
    Player& player = AddAtBoards();
    const int rival = stage.Server().CreateAccount({}).id;
    GiveExperience(stage, rival, 10);
    // This visit lets the game learn its old place, second behind the rival's 10 points. Without
    // it there would be nothing to climb from.
    ReloadHangar(stage, player);
    stage.Skip(7 * server::DAY); // on a new week's board he is alone
    GiveExperience(stage, AccountOf(player), 30);
    ReloadHangar(stage, player);
    AwaitPage(stage, player, "ScoresAnimation");
    auto& row = dynamic_cast<ScoredItem&>(*PageIn(Replay(player).scrollableArea).HighlightedItem());
    EXPECT_EQ(row.Place(), 2);
    stage.RunFor(4.5);
    // Halfway through the count from 0 to 30 the row shows about 15; the tolerance of 2 allows for
    // the length of frames.
    EXPECT_NEAR(*row.Score(), 15, 2);
    AwaitEndOfReplay(player);
    EXPECT_EQ(row.Place(), 1);
    EXPECT_EQ(row.Score(), 30);
    // The row must be back at its normal size when the replay ends.
    EXPECT_FLOAT_EQ(row.Object().LocalScale().x, 1);
}

TEST_F(Leaderboards, TheHigherPlaceOfAnotherClanIsNoClimb) {
    Player& player = AddInHangar();
    MeetRivals(stage, player);
    for (const int clan : {3, 1}) { // they stand in that order
        // The change from clan 3 to clan 1 puts him in a clan that stands elsewhere on the board;
        // the difference between two clans must not be taken for his own progress.
        MoveToClan(player, clan);
        for (int visits = 0; visits < 2; ++visits) { // the first one tells the game of his clan
            ReloadHangar(stage, player);
            stage.RunFor(1);
            EXPECT_EQ(player.Page(), "MainMenu") << clan;
        }
        EXPECT_EQ(player.In(ProfileInfo::Clan)->Id, clan);
    }
}

TEST_F(Leaderboards, ClimbsAreOrderedByPreferenceKindAndThePartGained) {
    Player& player = AddInHangar();
    MeetRivals(stage, player); // prefers the week's world
    // GetDeltasToShow is called directly here and not through In, so the player's game is made the
    // current one for the rest of the test.
    const App::Scope scope(player.Game());
    const Value boards = ReadJson(R"({"week": {"world": {"leaderBoard": [{"id": 1}]}}, "all": {
        "a": {"leaderBoard": [{"id": 1}, {"id": 2}]}, "b": {"leaderBoard": [{"id": 1}, {"id": 2}]},
        "c": {"leaderBoard": [{"id": 1}, {"id": 2}]}, "last": {"leaderBoard": [{"id": 2}, {"id": 1}]}}})")
                             .value;
    // Each entry holds time, area, old place and new place. From 10 to 8 is a fifth of the way,
    // from 20 to 18 only a tenth, so "b" comes before "c". "last" gains nine places of ten and
    // still follows both, for there the player, id 1, closes the board. "world" gains just one of
    // a hundred but is the preferred board.
    const ScoresAnimationManager::Deltas climbs{
        {"all", "last", {10}, {1}}, {"all", "a", {100}, {90}},  {"all", "b", {10}, {8}},
        {"all", "c", {20}, {18}},   {"all", "clans", {9}, {1}}, {"week", "world", {100}, {99}},
    };
    std::vector<std::string> order;
    for (const auto& climb : ScoresAnimationManager::GetDeltasToShow(climbs, boards, {})) order.push_back(climb.area);
    // "clans" has no board in the JSON and is not shown.
    EXPECT_THAT(order, ElementsAre("world", "b", "c", "last"));
}

TEST_F(Leaderboards, WonPrizesAreShownInTheOrderOfTheirAreasPastAFaultyOneHoweverTheLastWasLeft) {
    Player& player = AddAtBoards();
    player.In([] {
        *ProfileInfo::weeklyAwardsDict = ReadJson(R"({
            "country": [{"place": 0}, {"place": 7, "name": "Norway", "price": {"currency": "silver", "value": 9}}],
            "region": [{"place": 5, "name": "Europe", "price": {"currency": "silver", "value": 8}}],
            "clans": [{"place": 1, "price": {"currency": "gold", "value": 25}}],
            "world": [{"place": 2, "price": {"currency": "gold", "value": 300}}]})")
                                             .value.AsTable();
    });
    ReloadHangar(stage, player);
    AwaitPage(stage, player, "WeeklyAwards");
    EXPECT_EQ(ExcuseErrors("Cannot be zero or negative!"), 1u);
    // Reads the text from the window that is open at the moment of the call, so the same lambda
    // serves each page in turn.
    const auto shown = [&](const char* path) {
        return player.Game().Find("Window")->FindBelow(path)->Get<Ui2dTextMesh>()->text;
    };
    EXPECT_EQ(shown("Prize/Place"), "Place 2");
    EXPECT_FALSE(player.Find("btnShare")) << "there is no network to post on";
    player.Tap("btnOk");
    EXPECT_EQ(shown("Region"), "Norway");
    EXPECT_EQ(shown("Prize/Amount"), "9");
    CheckEverywhere(player, "a prize");
    // The pages are left in different ways, by OK, by Escape and by a reload of the hangar. After
    // each the next prize must follow, and the one just seen must not come back.
    player.Press(Key::Escape);
    AwaitPage(stage, player, "WeeklyAwards");
    EXPECT_EQ(shown("Region"), "Europe");
    ReloadHangar(stage, player);
    AwaitPage(stage, player, "WeeklyAwards");
    EXPECT_EQ(shown("Prize/Amount"), "25");
    player.Tap("btnOk");
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(Leaderboards, FitEveryLanguageAndScreen) {
    Player& player = AddInHangar();
    // Fills the boards with rivals, so that the layout is checked with rows in it and not with
    // empty lists.
    MeetRivals(stage, player);
    for (const char* area : {"friends", "clans", "world"}) {
        ShowBoard(player, area);
        CheckEverywhere(player, area);
    }
    // The prizes are no board in the box, so the check is given a call that opens their page.
    CheckEverywhere(player, "the prizes", [&] { Box(player).ShowWeeklyAwardsInfoPage(); });
    EXPECT_EQ(player.Page(), WeeklyAwardsInfo::PAGE);
}

} // namespace
