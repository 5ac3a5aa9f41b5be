/*
 * Checks a timer that runs callbacks booked for a given Unix second. Each test books named
 * actions, moves time forward by whole frames and compares the order in which the names were
 * recorded. A frame may jump over several seconds, so catching up, failures and changes made
 * during a run are covered too.
 */
#include "game/core/time/BrimvaleTimer.h"

#include "support/GameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

class BrimvaleTimerTest : public GameFixture {
protected:
    struct Action : Component {
        void Run() {
            // Recorded before doNext, so an action that throws still shows up in the list.
            ran->push_back(Object().name);
            if (doNext) doNext();
        }
        std::vector<std::string>* ran = nullptr;
        std::function<void()> doNext;
    };

    BrimvaleTimerTest() {
        app.Create("ticker").Add<BrimvaleTimer>();
        Tick(0);
    }
    /// One frame, at whose end this many seconds have passed since the first tick.
    void Tick(int second) { app.Frame(10 + second - Time::RealNow()); }
    Action& Add(const char* name) {
        Action& action = app.Create(name).Add<Action>();
        action.ran = &ran;
        return action;
    }
    static void Book(Action& action, std::int64_t second) {
        BrimvaleTimer::Subscribe(UnixSecond(START + second), On<&Action::Run>(&action));
    }
    // Hands over the names and empties the list, so each check sees only what ran since the last
    // one.
    std::vector<std::string> Ran() { return std::exchange(ran, {}); }

    // Its last two digits are the same 10 that Tick adds, which keeps second 0 of the tests on
    // START.
    static constexpr std::int64_t START =
        31'536'010; ///< Unix seconds, as the clock shows them before the server has set it
    std::vector<std::string> ran;
};

TEST_F(BrimvaleTimerTest, MissedSecondsRunOldestFirst) {
    Action& a = Add("a");
    Action& b = Add("b");
    Book(b, 3);
    Book(a, 3);
    Book(a, 1);
    Book(b, 5);
    Book(b, 6);
    // The same action for the same second is dropped with a log line, so "b" runs once at 6.
    Book(b, 6);
    EXPECT_TRUE(app.log.Has("Ignore second subscribe to Timer!"));
    Listen({EventId::TimerTick});
    Tick(5);
    // Seconds 1, 3 and 5 are caught up in one frame. Within second 3, "b" comes first because it
    // was booked first.
    EXPECT_THAT(Ran(), ElementsAre("a", "b", "a", "b"));
    // One event per frame, not one for each second caught up.
    EXPECT_THAT(Heard(), ElementsAre("TimerTick"));
    Tick(6);
    EXPECT_THAT(Ran(), ElementsAre("b"));
}

TEST_F(BrimvaleTimerTest, ASecondJustPassedRunsAtOnceAndAnOlderOneIsRefused) {
    Action& a = Add("a");
    Tick(10);
    Book(a, 10);
    Book(a, 9);
    EXPECT_THAT(Ran(), ElementsAre("a", "a")) << "at once";
    // At second 10, bookings for 10 and 9 still run at once, but 8 is refused.
    Book(a, 8);
    EXPECT_TRUE(app.log.Has(fmt::format("Can't Subscribe on passed time {}!", START + 8)));
    Tick(11);
    EXPECT_TRUE(Ran().empty());
}

TEST_F(BrimvaleTimerTest, OneFailureCostsNobodyElse) {
    Action& bad = Add("bad");
    Action& good = Add("good");
    bad.doNext = [] { throw std::runtime_error("always"); };
    Book(bad, 1);
    Book(good, 1);
    Book(good, 2);
    Tick(2);
    EXPECT_THAT(Ran(), ElementsAre("bad", "good", "good"));
    Tick(3);
    EXPECT_TRUE(Ran().empty()) << "the second does not come back";
}

TEST_F(BrimvaleTimerTest, ChangesWhileASecondRuns) {
    Action& a = Add("a");
    Action& b = Add("b");
    for (const int second : {1, 2}) {
        Book(a, second);
        Book(b, second);
    }
    a.doNext = [&] {
        a.doNext = nullptr;
        // Without a second, this drops all bookings of "b", including the one for second 2.
        BrimvaleTimer::Unsubscribe(On<&Action::Run>(&b));
        Book(b, 3);
    };
    Tick(1);
    EXPECT_THAT(Ran(), ElementsAre("a", "b")) << "this pass goes on as it began";
    Tick(3);
    // Second 2 brings only "a", and second 3 the new booking of "b".
    EXPECT_THAT(Ran(), ElementsAre("a", "b"));
    Book(a, 4);
    BrimvaleTimer::Unsubscribe(UnixSecond(START + 4), On<&Action::Run>(&a));
    Tick(4);
    EXPECT_TRUE(Ran().empty());
}
