/*
 * Runs coroutines and timed calls of a component against an app whose clock the tests move by
 * hand, and compares the lines that they leave behind. The coroutines of Waiter append to one list
 * per app, and Take hands that list over and empties it, so an expectation covers just what was
 * told since the Take before it. Starting a routine already runs its first part; the later parts
 * need Frame or RunFor. Lines told between two frames therefore show in which step a wait ended.
 */
#include "support/AppFixture.h"

using namespace engine;

namespace {

using Told = std::vector<std::string>;

class Waiter : public Component {
public:
    static inline PerApp<Told> told;
    static void Tell(std::string what) { told->push_back(std::move(what)); }

    // The number is told before the wait, so Count(2) tells "count 1" inside Start, "count 2" one
    // frame later and "counted" in the frame after that.
    Routine Count(int times) {
        for (int i = 1; i <= times; ++i) {
            Tell(fmt::format("count {}", i));
            co_yield NextFrame;
        }
        Tell("counted");
    }
    Routine AllWaits() {
        co_yield Seconds(0.1);
        Tell(fmt::format("seconds {:.2f}", Time::Now()));
        co_yield NextPhysicsStep;
        Tell("step");
        co_yield EndOfFrame;
        Tell("end of frame");
        co_yield RealSeconds(1);
        Tell(fmt::format("real {:.2f}", Time::RealNow()));
    }
    Routine StopItself() {
        Tell("before");
        // Stopping takes effect at the next co_yield: the running part goes on to that point, so
        // "still inside" is told and "never" is not.
        StopRoutines();
        Tell("still inside");
        co_yield NextFrame;
        Tell("never");
    }
    Routine DestroyItself() {
        // This destruction is put off, which lets the routine reach the end of the frame.
        // DestroyNow then acts at once, yet the object's name can still be read until the routine
        // yields again.
        Destroy(Object());
        co_yield EndOfFrame;
        DestroyNow(Object());
        Tell("readable " + Object().name);
        co_yield NextFrame;
        Tell("never");
    }
    /// Pauses the inner routine while `isPaused`, and hands its waits on.
    Routine Controlled(Routine inner) {
        // Step runs the inner routine to its next wait and gives false once it has ended. The
        // pause is looked at after the handed-on wait is over, so it holds the inner routine
        // before its next part and not in the middle of a wait.
        while (inner.Step()) {
            co_yield inner.Pending();
            while (isPaused) co_yield NextFrame;
        }
        Tell("inner ended");
    }
    Routine Fails() {
        co_yield NextFrame;
        throw std::runtime_error("broken");
    }
    Routine WaitsForFailing() {
        const RoutineHandle inner = Start(Fails());
        // Until throws the exception of the inner routine at this point, so this routine fails
        // with it as well.
        co_yield Until(inner);
        Tell("never");
    }
    Routine CatchesFailing() {
        const RoutineHandle inner = Start(Fails());
        bool hasFailed = false;
        // The exception comes out of the co_yield itself, so the try block has to enclose the wait
        // and not the Start.
        try {
            co_yield Until(inner);
        } catch (const std::runtime_error& error) {
            hasFailed = true;
        }
        if (hasFailed) Tell("caught");
    }

    Task<int> Add(int a, int b) {
        co_yield Seconds(0.1);
        co_return a + b;
    }
    // The parameter lives in the coroutine's frame, so the use count of the pointer tells a test
    // whether that frame still exists.
    Task<> Sum([[maybe_unused]] std::shared_ptr<int> kept) {
        const TaskHandle<int> first = StartTask(Add(1, 2));
        co_yield Until(first);
        // The second addition needs the first result: 1 + 2 gives 3, then 3 + 4 gives 7, each
        // after 0.1 seconds.
        const TaskHandle<int> second = StartTask(Add(first.Result(), 4));
        co_yield Until(second);
        Tell(fmt::format("sum {} gone {}", second.Result(), IsGone()));
    }
    Task<> CleansUp([[maybe_unused]] std::shared_ptr<int> kept) {
        // Anyway lets this one wait end normally although the object is gone; the plain wait after
        // it ends the task.
        co_yield Anyway(Seconds(0.1));
        Tell(fmt::format("cleaned up, gone {}", IsGone()));
        co_yield NextFrame;
        Tell("never");
    }

    bool isPaused = false;
};

void Timed() { Waiter::Tell("timed"); }
void FailingTick() {
    // Told before the throw, so that a failed call still leaves a trace.
    Waiter::Tell(fmt::format("{:.1f}", Time::Now()));
    throw std::runtime_error("tick");
}

class Waiting : public AppFixture {
protected:
    static Told Take() { return std::exchange(*Waiter::told, {}); }
    SceneObject& object = app.Create("object");
    Waiter& waiter = object.Add<Waiter>();
};

TEST_F(Waiting, ARoutineRunsItsFirstPartAtOnceAndEndsWithAnInactiveObject) {
    const RoutineHandle handle = waiter.Start(waiter.Count(9));
    EXPECT_EQ(Take(), Told{"count 1"});
    app.Frame();
    app.Frame();
    EXPECT_EQ(Take(), (Told{"count 2", "count 3"}));
    waiter.Every(0.02, 0.02, On<&Timed>());
    // Deactivation ends the routine but not the timed call, which still comes in the next frame.
    object.SetActive(false);
    EXPECT_TRUE(handle.IsDone());
    app.Frame();
    EXPECT_EQ(Take(), Told{"timed"});
    // On an inactive object not even the first part runs: the handle is done at once and nothing
    // is told.
    EXPECT_TRUE(waiter.Start(waiter.Count(1)).IsDone());
    EXPECT_EQ(Take(), Told{});
    EXPECT_TRUE(app.log.Has("was not started"));
}

TEST_F(Waiting, EachWaitEndsInItsStep) {
    waiter.Start(waiter.AllWaits());
    app.RunFor(0.2);
    EXPECT_EQ(Take(), (Told{"seconds 0.10", "step", "end of frame"}));
    // The real wait begins near 0.1 and needs a second, so 0.2 is too early. The pause moves the
    // real clock alone: 0.2 + 1 + a frame of 0.02 gives 1.22.
    app.Pause(1);
    app.Frame();
    EXPECT_EQ(Take(), Told{"real 1.22"});
}

TEST_F(Waiting, ARoutineMayStopOrDestroyItself) {
    EXPECT_TRUE(waiter.Start(waiter.StopItself()).IsDone());
    EXPECT_EQ(Take(), (Told{"before", "still inside"}));
    waiter.Start(waiter.DestroyItself());
    app.Frame();
    app.Frame();
    EXPECT_EQ(Take(), (Told{"readable object"}));
}

TEST_F(Waiting, AWrapperPausesAndHandsWaitsOn) {
    waiter.Start(waiter.Controlled(waiter.Count(2)));
    waiter.isPaused = true;
    app.RunFor(1);
    EXPECT_EQ(Take(), Told{"count 1"});
    waiter.isPaused = false;
    app.RunFor(1);
    EXPECT_EQ(Take(), (Told{"count 2", "counted", "inner ended"}));
}

TEST_F(Waiting, AFailureIsLoggedOnceAndThrownAtTheUntil) {
    const RoutineHandle outer = waiter.Start(waiter.WaitsForFailing());
    app.RunFor(0.1);
    EXPECT_TRUE(outer.HasFailed());
    // Inner and outer routine both fail with this exception, but it is logged a single time.
    EXPECT_EQ(app.log.Count("broken"), 1);
    waiter.Start(waiter.CatchesFailing());
    app.RunFor(0.1);
    EXPECT_EQ(Take(), Told{"caught"});
}

TEST_F(Waiting, ATaskGoesOnWithAnInactiveObjectAndEndsWithADestroyedOne) {
    const auto kept = std::make_shared<int>();
    object.SetActive(false);
    StartTask(waiter.Sum(kept));
    // One owner is this test, the other the waiting coroutine.
    EXPECT_EQ(kept.use_count(), 2);
    app.RunFor(0.3);
    EXPECT_EQ(Take(), Told{"sum 7 gone false"});
    EXPECT_EQ(kept.use_count(), 1);

    StartTask(waiter.Sum(kept));
    StartTask(waiter.CleansUp(kept));
    // Both tasks are in their first wait here. Sum ends without a word, while CleansUp still gets
    // past its Anyway, and both give up their pointer.
    Destroy(object);
    app.RunFor(0.3);
    EXPECT_EQ(Take(), Told{"cleaned up, gone true"});
    EXPECT_EQ(kept.use_count(), 1);
}

TEST_F(Waiting, TimedCallsSkipWhatWasMissedAndSurviveTheirFailure) {
    waiter.Every(0.1, 0.1, On<&FailingTick>());
    // The due times 0.1, 0.2 and 0.3 pass in one frame and make one call. The next is due at 0.4,
    // so 0.37 brings none and 0.40 brings one.
    app.Frame(0.35);
    app.Frame(0.02);
    app.Frame(0.03);
    EXPECT_EQ(Take(), (Told{"0.3", "0.4"}));
    EXPECT_TRUE(waiter.IsTimed(On<&FailingTick>()));
    waiter.CancelTimed(On<&FailingTick>());
    app.RunFor(1);
    EXPECT_EQ(Take(), Told{});
}

} // namespace
