/*
 * Checks how battle events are gathered into batches, sent again until they are answered, and
 * closed by an end that decides the battle's result. Each test scripts the answers to
 * /battle/start and /battle/events, moves time on with RunFor, and compares the batches sent and
 * the callbacks told. Reading the batches empties the record of requests, so each check covers
 * only what was sent since the last one. The exact times matter: they are chosen to fall just
 * before or after a batch, a retry or a delayed answer.
 */
#include "game/net/server/BattleServer.h"

#include "engine/http/Web.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/data/options/GameData.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

class BattleServerTest : public GameFixture {
protected:
    // Defaults for a battle that goes well, with id 5. A test replaces them by scripting the same
    // path again, which affects only requests sent afterwards.
    BattleServerTest() {
        ChooseServer();
        AnswerStart(R"({"status": 1, "battleId": 5, "options": {"BonusDispatcher": {"bonusesInRoom": 9}}})");
        Answer(R"({"status": 1, "result": {"place": 2}, "stats": {"silverBase": 30}})");
    }

    static void AnswerStart(const char* body) {
        Web::Script().Answer("/battle/start", ScriptedAnswer{.body = body, .delay = 0.1});
    }
    /// To all batches from now on.
    static void Answer(const char* body, double delay = 0.1) {
        Web::Script().Answer("/battle/events", ScriptedAnswer{.body = body, .delay = delay});
    }
    // Half a second outlasts the usual answer delay of 0.1, so the battle is normally open on
    // return. With a slower answer or an end still owed, the start is still pending.
    void Start() {
        server.PrepareToBattle();
        server.StartBattle({}, Told("start"));
        app.RunFor(0.5);
    }
    void End() { server.EndBattle("FailureDisconnect", Told("end")); }
    // Notes name and outcome in order, so the tests also see callbacks that come twice or not at
    // all.
    Callback<bool> Told(std::string name) {
        return With(&server, [this, name](bool success) { told.push_back(name + (success ? " yes" : " no")); });
    }
    /// What was sent in each batch since the last question: "5: kill end".
    std::vector<std::string> Batches() {
        std::vector<std::string> batches;
        // Takes the requests and leaves an empty list behind. Other paths, such as /battle/start,
        // are thrown away with it.
        for (const WebRequest& request : std::exchange(Web::Script().requests, {})) {
            if (request.Path() != "/battle/events") continue;
            const Form form = Form::Read(request.body);
            std::string batch = *form.Find("battleId") + ":";
            for (const auto& [name, text] : form.Fields()) {
                if (name != "events[]") continue;
                // Overwritten by each event, so afterwards it holds the last event of the newest
                // batch.
                lastEvent = Json(text);
                // Cuts the eight characters of "/battle/", leaving for example "death".
                batch += " " + lastEvent["path"].AsText().substr(8);
            }
            batches.push_back(batch);
        }
        return batches;
    }

    BattleServer& server = BattleServer::Instance();
    std::vector<std::string> told;
    Value lastEvent;
};

TEST_F(BattleServerTest, EventsGoInBatchesAndTheEndAtOnce) {
    Start();
    EXPECT_EQ(server.options.bonusDispatcher.bonusesInRoom, 9);
    server.StartTimer(3);
    // A second StartTimer adds no second begin event, as the batch below shows.
    server.StartTimer(4);
    server.Death(7);
    // Events wait for about 20 seconds: nothing has gone after 19, and one batch has gone after
    // 20.5.
    app.RunFor(19);
    EXPECT_TRUE(Batches().empty());
    app.RunFor(1.5);
    EXPECT_THAT(Batches(), ElementsAre("5: begin death"));

    server.Death(8);
    (*BattleStatisticsManager::BattleStats)["Shoots"] = 6;
    End();
    EXPECT_TRUE(BattleServer::IsWaitingForBattleEnd());
    // One frame is enough, because the end does not wait for the interval and takes the pending
    // death with it.
    app.Frame();
    EXPECT_THAT(Batches(), ElementsAre("5: death end"));
    EXPECT_EQ(lastEvent["disconnectCause"].AsText(), "FailureDisconnect");
    EXPECT_EQ(lastEvent["stats"]["shoots"].AsInt(), 6);
    // The blank at the end belongs to the key.
    EXPECT_TRUE(lastEvent["stats"].AsTable().contains("clientArmor "));
    // Ids count from 0 through the whole battle, not per batch: begin 0, death 1, death 2, end 3.
    EXPECT_EQ(lastEvent["eventId"].AsInt(), 3);
    app.RunFor(1);
    EXPECT_FALSE(BattleServer::IsWaitingForBattleEnd());
    EXPECT_EQ(server.result.place, 2);
    // The place comes from "result" and the silver from "stats"; both end up in the one result
    // object.
    EXPECT_EQ(server.result.silverBase, 30);
    EXPECT_THAT(told, ElementsAre("start yes", "end yes"));
}

TEST_F(BattleServerTest, ALostAnswerHoldsBackNeitherLaterEventsNorTheEnd) {
    Start();
    server.Death(7);
    // An empty answer after 60 seconds, later than the rest of the test needs, plays the lost one.
    Answer("", 60);
    app.RunFor(21);
    server.Death(8);
    app.RunFor(22);
    // The unanswered death goes out again together with the new one.
    EXPECT_THAT(Batches(), ElementsAre("5: death", "5: death death"));
    End();
    app.RunFor(1);
    // Scripted after the first batch with the end has left, so that one stays silent and the next
    // try brings the result.
    Answer(R"({"status": 1, "result": {"place": 3}})");
    app.RunFor(5);
    EXPECT_THAT(Batches(), ElementsAre("5: death death end", "5: death death end"));
    EXPECT_EQ(server.result.place, 3);
    EXPECT_THAT(told, ElementsAre("start yes", "end yes"));
}

TEST_F(BattleServerTest, SlowAnswersCountWhenTheyCome) {
    Start();
    server.Death(7);
    // The first batch leaves at about 20 seconds, so its answer comes at about 27, after the end
    // was sent at 21.
    Answer(R"({"status": 1})", 7);
    app.RunFor(21);
    Answer(R"({"status": 1, "result": {"place": 3}})", 11);
    End();
    app.RunFor(10);
    EXPECT_TRUE(BattleServer::IsWaitingForBattleEnd()) << "an earlier batch's answer is not the result";
    app.RunFor(1.5);
    // The answer to the first batch confirms its death while the end is being retried, so the last
    // try carries the end alone. The result comes with the answer to the first batch that held the
    // end, 11 seconds after it was sent.
    EXPECT_THAT(Batches(), ElementsAre("5: death", "5: death end", "5: death end", "5: end"));
    EXPECT_EQ(server.result.place, 3);
    app.RunFor(30); // until the other tries are answered, too
    EXPECT_THAT(Batches(), testing::IsEmpty());
    EXPECT_THAT(told, ElementsAre("start yes", "end yes"));
}

TEST_F(BattleServerTest, FailedEndsCostTheNextBattleNothing) {
    Start();
    Answer(R"({"status": 0})");
    End();
    app.RunFor(15);
    // A status of 0 is an answer but not a success: the end is tried four times before the
    // callback gets "no".
    EXPECT_THAT(Batches(), ElementsAre("5: end", "5: end", "5: end", "5: end"));
    EXPECT_THAT(told, ElementsAre("start yes", "end no"));
    EXPECT_TRUE(app.log.Has("Battle result load failed!"));

    Start();
    End();
    // Lets some tries of the second battle fail first. It can still succeed only because its tries
    // are counted afresh.
    app.RunFor(5);
    Answer(R"({"status": 1})");
    app.RunFor(5);
    EXPECT_THAT(told, ElementsAre("start yes", "end no", "start yes", "end yes")) << "with all its tries";
}

TEST_F(BattleServerTest, AnEndThatWasGivenUpIsSentOnUntilItArrivesBeforeTheNextBattle) {
    // The given-up end must arrive both when the player stays out of battle and when the next
    // battle is started at once.
    for (const bool beginsNext : {false, true}) {
        Start();
        Answer("no reply");
        End();
        app.RunFor(9);
        EXPECT_FALSE(BattleServer::IsWaitingForBattleEnd());
        // Called only to discard the failed tries, so that the later check sees just the batch
        // that arrives.
        Batches();
        Answer(R"({"status": 1, "result": {"place": 2}})");
        if (beginsNext) Start();
        app.RunFor(25);
        EXPECT_THAT(Batches(), ElementsAre("5: end"));
        // The late result is kept if no battle follows, but must not show up as the result of a
        // battle that has begun since.
        EXPECT_EQ(server.result.place == 2, !beginsNext);
    }
    // Each end was told once, as "no"; its late arrival tells nothing more.
    EXPECT_THAT(told, ElementsAre("start yes", "end no", "start yes", "end no", "start yes"));
}

TEST_F(BattleServerTest, AnEndThatIsAnsweredWhileTheNextMapLoadsLeavesNothingToThatBattle) {
    Start();
    Answer("no reply");
    End();
    app.RunFor(9);
    server.PrepareToBattle();
    Answer(R"({"status": 1, "result": {"place": 2}})");
    app.RunFor(3);
    // The answer that came during the preparation settles the debt without opening a battle.
    EXPECT_FALSE(server.IsResultOwed() || server.IsBattleOpen());

    server.StartBattle({}, Told("start"));
    app.RunFor(0.5);
    EXPECT_NE(server.result.place, 2);
    Answer("no reply");
    End();
    app.RunFor(5);
    // After 5 seconds of bad replies it is still trying, so the earlier failures were not counted
    // against this battle.
    EXPECT_TRUE(BattleServer::IsWaitingForBattleEnd()) << "with all its tries";
}

TEST_F(BattleServerTest, EventsStayWithTheirBattle) {
    AnswerStart(R"({"status": 0})");
    Start();
    // Belongs to a battle whose start was refused, so it must not turn up in the batch of battle
    // 6.
    server.Death(1);
    AnswerStart(R"({"status": 1, "battleId": 6})");
    Start();
    server.Death(2);
    server.StartTimer(1);
    // The batch leaves at about 20 seconds and is unanswered at 21, so the next battle starts
    // while it is still under way.
    Answer(R"({"status": 1})", 5);
    app.RunFor(21);
    EXPECT_THAT(Batches(), ElementsAre("6: death begin"));

    Start(); // while that batch is under way
    server.Death(3);
    app.RunFor(21);
    // Only the third death: the unanswered events of the battle before are not sent again,
    // although both battles have the id 6.
    EXPECT_THAT(Batches(), ElementsAre("6: death"));
}

TEST_F(BattleServerTest, WithoutABattleIdNothingWaits) {
    // The start succeeds but gives no id to send events under, so the end neither waits nor sends.
    AnswerStart(R"({"status": 1, "battleId": null})");
    Start();
    End();
    EXPECT_FALSE(BattleServer::IsWaitingForBattleEnd());
    app.RunFor(30);
    EXPECT_TRUE(Batches().empty());
}

TEST_F(BattleServerTest, WithoutAnAnswerToTheEndNoOtherBattleBegins) {
    Start();
    Answer("", 60);
    End();
    app.RunFor(10);
    EXPECT_TRUE(BattleServer::IsWaitingForBattleEnd());
    app.RunFor(5);
    EXPECT_FALSE(BattleServer::IsWaitingForBattleEnd());
    EXPECT_THAT(Batches(), ElementsAre("5: end", "5: end", "5: end"));
    Start();
    // The new start waits for the owed end, and fails when that stays unanswered too.
    app.RunFor(15);
    EXPECT_THAT(told, ElementsAre("start yes", "end no", "start no"));

    Start(); // and he goes home before the answer
    // Withdraws the waiting start without calling its callback, which is why told still has three
    // entries below.
    server.TakeBackStart();
    EXPECT_FALSE(BattleServer::IsWaitingForBattleEnd());
    Answer(R"({"status": 1})");
    Batches();
    // Longer than the 60 seconds of the silent answers, so the owed end gets through to the new
    // script.
    app.RunFor(90); // the silent tries are given up before
    EXPECT_THAT(Batches(), ElementsAre("5: end"));
    EXPECT_EQ(told.size(), 3);
    Start();
    EXPECT_THAT(Batches(), testing::IsEmpty());
    EXPECT_EQ(told.back(), "start yes");
}

TEST_F(BattleServerTest, AnEarlierBattleLeavesNothingToTheNext) {
    // Answered after 2 seconds, when the second battle has already begun with id 5.
    Web::Script().Answer("/battle/start", ScriptedAnswer{.body = R"({"status": 1, "battleId": 4})", .delay = 2});
    Start();
    AnswerStart(R"({"status": 1, "battleId": 5})");
    Start();
    app.RunFor(2);
    Answer(R"({"status": 1})", 5);
    End();
    app.RunFor(0.1);
    // The late id 4 did not replace 5, and told below has no second "start yes" for it.
    EXPECT_THAT(Batches(), ElementsAre("5: end"));

    // Preparing the next battle while the end is unanswered gives that end up and reports it as
    // "no".
    server.PrepareToBattle();
    EXPECT_FALSE(BattleServer::IsWaitingForBattleEnd());
    EXPECT_THAT(told, ElementsAre("start yes", "end no"));
}
