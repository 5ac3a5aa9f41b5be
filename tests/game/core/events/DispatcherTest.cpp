/*
 * Drives the event bus, first inside one app and then between three clients in a room. In the
 * single-app tests Ear components note their names as events reach them, so the list from Send
 * shows who was called and in what order. In the room tests each client has its own dispatcher,
 * but all subscriptions lead into one fixture, which notes event ids by client and sender ids in
 * one set. Messages between clients need the match to settle before the results are read.
 */
#include "game/core/events/Dispatcher.h"

#include "game/core/events/NetworkEventAdapter.h"
#include "game/data/options/GameData.h"
#include "support/GameFixture.h"
#include "support/Match.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using Target = Dispatcher::EventTargetType;

namespace {

constexpr EventId EVENT = EventId::TankKilled;

/// Writes its name down, then does what it was told.
struct Ear : Component {
    void Hear(EventId, const EventInfo* info) {
        heard->push_back(Object().name);
        if (doNext) doNext(info);
    }
    std::vector<std::string>* heard = nullptr;
    std::function<void(const EventInfo*)> doNext;
};

class DispatcherTest : public GameFixture {
protected:
    Ear& Add(const char* name, int order = Dispatcher::NORMAL_PRIORITY) {
        Ear& ear = app.Create(name).Add<Ear>();
        ear.heard = &heard;
        Dispatcher::Subscribe(EVENT, On<&Ear::Hear>(&ear), order);
        return ear;
    }
    // Clears the list first, so the result holds this delivery alone.
    std::vector<std::string> Send(const EventInfo& info = EventInfo_III()) {
        heard.clear();
        Dispatcher::Send(EVENT, info);
        return heard;
    }

    std::vector<std::string> heard;
};

} // namespace

TEST_F(DispatcherTest, ByPriorityThenInOrder) {
    Add("late", 4);
    Ear& normal = Add("normal");
    Add("first", 0);
    Add("normal too");
    EXPECT_THAT(Send(), ElementsAre("first", "normal", "normal too", "late"));

    // Both orders lie just outside the accepted range of 0 to 4. They are refused with a log line
    // and add no subscription.
    for (const int order : {-1, 5}) Dispatcher::Subscribe(EVENT, On<&Ear::Hear>(&normal), order);
    EXPECT_EQ(app.log.Count("Dispatcher: incorrect subscribe priority"), 2);
    Dispatcher::Subscribe(EVENT, On<&Ear::Hear>(&normal));
    // Subscribing the same handler twice is allowed: it is called twice, the second time behind
    // those that came before.
    EXPECT_THAT(Send(), ElementsAre("first", "normal", "normal too", "normal", "late"));
    Dispatcher::Unsubscribe(EVENT, On<&Ear::Hear>(&normal));
    // One Unsubscribe removes one subscription, the earliest, so the handler is still called at
    // its later place.
    EXPECT_THAT(Send(), ElementsAre("first", "normal too", "normal", "late"));
    DestroyNow(normal.Object());
    // Destroying the object ends its remaining subscription without an Unsubscribe.
    EXPECT_THAT(Send(), ElementsAre("first", "normal too", "late"));
}

TEST_F(DispatcherTest, ChangesDuringADelivery) {
    Ear& once = Add("once");
    Ear& adds = Add("adds");
    Ear& removed = Add("removed");
    once.doNext = [&](const EventInfo*) {
        Dispatcher::Unsubscribe(EVENT, On<&Ear::Hear>(&once));
        Dispatcher::Unsubscribe(EVENT, On<&Ear::Hear>(&removed));
    };
    adds.doNext = [&](const EventInfo*) {
        adds.doNext = nullptr;
        Add("added");
    };
    // Changes take effect within the running delivery: "removed" is dropped before its turn,
    // "added" is still reached, and "adds" is not skipped although the entry before it has gone.
    EXPECT_THAT(Send(), ElementsAre("once", "adds", "added"));
    EXPECT_THAT(Send(), ElementsAre("adds", "added"));
}

TEST_F(DispatcherTest, FailuresAndCancelling) {
    // The payload sent below is an EventInfo_III, so this cast throws. The dispatcher logs the
    // exception and goes on with the next handler.
    Add("fails").doNext = [](const EventInfo* info) { (void)As<EventInfo_S>(info); };
    Add("cancels").doNext = [](const EventInfo* info) { info->CancelForNextPriority(); };
    Add("same priority");
    Add("late", 4);
    const EventInfo_III info;
    // Despite the name CancelForNextPriority, the handlers left in the same priority are not
    // called either.
    EXPECT_THAT(Send(info), ElementsAre("fails", "cancels"));
    // The mark stays on the info object, so sending it again stops after the first handler.
    EXPECT_THAT(Send(info), ElementsAre("fails")) << "once cancelled, always cancelled";
    EXPECT_EQ(app.log.Count("Dispatcher event exception (TankKilled)"), 2);
}

TEST_F(DispatcherTest, APayloadThatReceiversDoNotExpectIsAnError) {
    const auto errorsOf = [&](const auto&... sent) {
        // Counting before and after isolates the lines of this one send, since the log keeps
        // growing through the test.
        const auto before = app.log.Count("was sent with another payload");
        Dispatcher::Send(sent...);
        return app.log.Count("was sent with another payload") - before;
    };
    Value::List hit{1, 50, 2, 0, 1, Vector3(0)};
    EXPECT_EQ(errorsOf(EventId::ShellHit, EventInfo_U(hit)), 0);
    hit.emplace_back(12);
    EXPECT_EQ(errorsOf(EventId::ShellHit, EventInfo_U(hit)), 0) << "the distance may be missing";
    // Swapping puts the vector where a number belongs: the length is still right, but the types no
    // longer match.
    std::swap(hit[4], hit[5]);
    EXPECT_EQ(errorsOf(EventId::ShellHit, EventInfo_U(hit)), 1);
    EXPECT_EQ(errorsOf(EventId::ShellHit, EventInfo_U({1, 50})), 1);
    EXPECT_EQ(errorsOf(EventId::TankKilled, EventInfo_II()), 1);
    EXPECT_EQ(errorsOf(EventId::TankKilled), 1);
    // An event without data may be sent with no payload or with an empty one.
    EXPECT_EQ(errorsOf(EventId::TimerTick) + errorsOf(EventId::TimerTick, EventInfo_SimpleEvent()), 0);
    EXPECT_EQ(errorsOf(EventId::ShowNextPage, EventInfo_S()), 1) << "nobody sends it";
}

/// Three players; the first one is master.
class BusInRoomTest : public testing::Test {
protected:
    // Runs once in each client, so each dispatcher gets a subscription for every event id. The
    // handler is the same fixture object for all, which is why OnEvent must find out whose
    // delivery it is in.
    BusInRoomTest() {
        match.InAll([&](int place) {
            match[place].Create("Dispatcher").Add<Dispatcher>();
            GameData::NetworkSerializersRegistration();
            for (const EventId id : ValuesOf<EventId>()) {
                Dispatcher::Subscribe(id, On<&BusInRoomTest::OnEvent>(this));
            }
        });
    }
    void OnEvent(EventId id, const EventInfo*) {
        for (int place = 0; place < match.Size(); ++place) {
            // The app that is current during the delivery is the one that received the event.
            if (&match[place] == &App::Current()) heard[place].insert(static_cast<int>(id));
        }
        senders.insert(Dispatcher::SenderId());
    }

    static void SendOn() { Dispatcher::Send(EventId::PlayerFled); }

    Match match{3};
    std::array<std::set<int>, 3> heard;
    std::set<int> senders;
};

TEST_F(BusInRoomTest, ReachesItsTarget) {
    struct Row {
        Target target;
        int specificId;
        const char* fromMaster; ///< who hears of it, by player id
        const char* fromSecond;
    };
    // Player ids are places plus one, so place 0 is player 1. ToMaster and ToSpecific also work
    // when the sender addresses itself.
    const Row rows[] = {
        {Target::ToNoone, 0, "", ""},      {Target::Local, 0, "1", "2"},      {Target::ToAll, 0, "123", "123"},
        {Target::ToOthers, 0, "23", "13"}, {Target::ToMaster, 0, "1", "1"},   {Target::ToSpecific, 1, "1", "1"},
        {Target::ToSpecific, 2, "2", "2"}, {Target::ToSpecific, 3, "3", "3"},
    };
    for (const Row& row : rows) {
        for (const int from : {0, 1}) {
            heard = {};
            match.In(from, [&] { Dispatcher::Send(EVENT, EventInfo_III(from + 1, 2, 3), row.target, row.specificId); });
            // Lets the messages arrive before the digits of those who heard are put together.
            match.Settle();
            std::string who;
            for (int place = 0; place < 3; ++place) who += heard[place].empty() ? "" : std::to_string(place + 1);
            EXPECT_EQ(who, from == 0 ? row.fromMaster : row.fromSecond)
                << NameOf(row.target) << " " << row.specificId << " from " << from + 1;
        }
    }
}

/// Whatever a player sends, others take only what may travel, from whom it may come.
TEST_F(BusInRoomTest, TakesOnlyWhatItsSenderMaySend) {
    const auto sendEverything = [&](int from) {
        heard = {};
        senders.clear();
        // Raises the room event directly instead of going through Dispatcher::Send, so it is the
        // receiving side that decides what to take.
        match.In(from, [] {
            for (const EventId id : ValuesOf<EventId>()) {
                const auto info = EventInfo::Make(static_cast<int>(id));
                // Some ids have no payload type; they travel with empty bytes.
                const auto bytes = info ? info->Serialize().value() : Value::Bytes();
                Rooms::Raise(Dispatcher::DISPATCHER_EVENT_CODE,
                             Value::Box(NetworkEventAdapter{static_cast<int>(id), bytes}));
            }
        });
        match.Settle();
    };
    // Not those in which a player must name himself, or the master a bot: these payloads name nobody.
    const std::set<int> anyPlayers{115, 1102};
    const std::set<int> masters{70,  111, 115, 201, 203, 206, 207,  213,  300,
                                500, 502, 503, 504, 600, 601, 1100, 1102, 1504};
    std::set<int> toMaster = anyPlayers;
    // Event 70 from a plain player is taken by the master alone.
    toMaster.insert(70);

    sendEverything(1);
    EXPECT_EQ(heard[0], toMaster);
    EXPECT_EQ(heard[2], anyPlayers);
    // A raised event does not come back to the client that raised it.
    EXPECT_TRUE(heard[1].empty());
    EXPECT_EQ(senders, std::set<int>{2});
    sendEverything(0);
    // A list of its own is needed here, as the master may send far more than a player.
    EXPECT_EQ(heard[1], masters);
}

TEST_F(BusInRoomTest, WhatAHandlerSendsOnComesFromThisClient) {
    // The fixture also hears PlayerFled, which SendOn sends from within the delivery of a remote
    // event.
    match.In(0, [] { Dispatcher::Subscribe(EventId::TankOutOfTime, On<&SendOn>()); });
    match.In(1, [] { Dispatcher::Send(EventId::TankOutOfTime, EventInfo_I(2), Target::ToMaster); });
    match.Settle();
    // 2 belongs to the event from the second player; the nested send must show 0, this client
    // itself, and not inherit the 2.
    EXPECT_EQ(senders, (std::set<int>{0, 2}));
}
