/*
 * Exercises routines that are run by a component, by a controller, by a runner that survives a
 * scene change, and by a queue with limited places. Worker counts its steps and Job notes its
 * number when it starts, so a test sees how far each has come after a given span of app time. A
 * routine runs up to its first yield as soon as it is started, which is why many counts are
 * checked before a frame has passed.
 */
#include <gmock/gmock.h>

#include "game/core/scene/ComponentExtensions.h"
#include "game/core/time/RoutineController.h"
#include "game/core/time/RoutineHelper.h"
#include "game/core/time/TasksSheduler.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;
using ::testing::ElementsAre;

namespace {

struct Worker : Component {
    // Never ends by itself: a step at once, then one after each wait of 2 seconds, so 3 seconds
    // give two steps.
    Routine Count() {
        while (true) {
            ++steps;
            co_yield Seconds(2);
        }
    }
    Routine Once() {
        ++steps;
        co_return;
    }
    Routine Wreck() {
        ++steps;
        // The exception does not leave TryExecute. The controller logs it and drops the routine at
        // the yield below, so the second increment is not reached.
        controller->TryExecute([] { throw std::runtime_error("no way"); });
        co_yield NextFrame;
        ++steps;
    }

    int steps = 0;
    std::shared_ptr<RoutineController> controller;
};

// Holds its place in the queue for the given seconds and can then fail. The list of started jobs
// is held by reference and must outlive the job.
struct Job : Sheduler::Task {
    Job(int number, double seconds, std::vector<int>& started, bool fails = false)
        : number(number), seconds(seconds), started(started), fails(fails) {}
    Routine Run() override {
        started.push_back(number);
        co_yield Seconds(seconds);
        if (fails) throw std::runtime_error("broken job");
    }

    int number;
    double seconds;
    std::vector<int>& started;
    bool fails;
};

} // namespace

class RoutinesTest : public AppFixture {
protected:
    Worker& worker = app.Create("worker").Add<Worker>();
};

TEST_F(RoutinesTest, PauseHoldsAfterTheWaitAndStopEnds) {
    const RoutineHandle handle = StartRoutineEx(worker, worker.Count(), worker.controller);
    EXPECT_EQ(worker.steps, 1);
    worker.controller->Pause();
    // Five seconds are more than the wait of 2, so only the pause holds the second step back.
    app.RunFor(5);
    EXPECT_EQ(worker.steps, 1);
    worker.controller->Resume();
    app.Frame();
    EXPECT_EQ(worker.steps, 2) << "the wait was over long ago";

    worker.controller->Pause();
    app.RunFor(3);
    // Stopping works on a paused routine too: it ends without being resumed and takes no further
    // step.
    worker.controller->Stop();
    app.Frame();
    EXPECT_TRUE(handle.IsDone());
    EXPECT_EQ(worker.steps, 2);
}

TEST_F(RoutinesTest, EndsByItself) {
    StartRoutineEx(worker, worker.Once(), worker.controller);
    EXPECT_EQ(worker.controller->State(), RoutineState::Finished);

    StartRoutineEx(worker, worker.Wreck(), worker.controller);
    app.Frame();
    // One step comes from Once and one from Wreck, as both count on the same worker.
    EXPECT_EQ(worker.steps, 2) << "dropped before its second step";
    EXPECT_EQ(worker.controller->State(), RoutineState::Finished);
    EXPECT_TRUE(app.log.Has("Worker ends: no way"));
}

TEST_F(RoutinesTest, RefusesWhatCanNotStart) {
    EXPECT_THROW(StartRoutineEx(worker, Routine(), worker.controller), std::invalid_argument);
    const auto stopped = std::make_shared<RoutineController>(worker.Once(), worker);
    stopped->Stop();
    // The body has not begun when the controller is stopped, so the late start fails and no step
    // is counted.
    EXPECT_TRUE(worker.Start(stopped->Start()).HasFailed());
    EXPECT_TRUE(app.log.Has("Finished"));
    EXPECT_EQ(worker.steps, 0);
}

TEST_F(RoutinesTest, TheRunnerOutlivesTheScene) {
    EXPECT_FALSE(RoutineHelper::Play(worker.Count())) << "no runner yet";
    app.Create("runner").Add<RoutineHelper>();
    app.Create("copy").Add<RoutineHelper>();
    app.ChangeScene([] {});
    app.Frame();
    // The second runner has removed itself, and the first is the one root left after the change of
    // scene.
    EXPECT_EQ(app.Roots().size(), 1u);

    Worker& next = app.Create("worker").Add<Worker>();
    const RoutineHandle counting = RoutineHelper::Play(next.Count());
    Destroy(next.Object());
    app.RunFor(3);
    EXPECT_EQ(next.steps, 2);
    RoutineHelper::Stop(counting);
    EXPECT_TRUE(counting.IsDone());
}

TEST_F(RoutinesTest, TasksRunInOrderAndGiveTheirPlaceBack) {
    auto& sheduler = Sheduler::TasksSheduler::Create(app.Create("tasks"));
    sheduler.maxParallelTasks = 2;
    std::vector<int> started;
    // Jobs 0 and 1 take the two places. Job 2 follows at 1 s and fails at about 2 s, job 3 then
    // runs until about 2.5 s, and job 4 takes its place while job 1 is still busy until 3 s.
    const double seconds[] = {1, 3, 1, 0.5, 1};
    for (int i = 0; i < 5; ++i) sheduler.Shedule(std::make_shared<Job>(i, seconds[i], started, i == 2));
    EXPECT_THAT(started, ElementsAre(0, 1));
    app.RunFor(1.1);
    EXPECT_THAT(started, ElementsAre(0, 1, 2));
    app.RunFor(1);
    EXPECT_THAT(started, ElementsAre(0, 1, 2, 3)) << "after one that failed";
    app.RunFor(5);
    EXPECT_THAT(started, ElementsAre(0, 1, 2, 3, 4));
    EXPECT_EQ(sheduler.ActiveTasks(), 0);
}

TEST_F(RoutinesTest, WaitsForAnotherWithALimit) {
    const RoutineHandle endless = worker.Start(worker.Count());
    // The awaited routine is endless, so the limit of 2 seconds ends the wait as a failure.
    const RoutineHandle waiting = worker.Start(ComponentExtensions::RunAsyncInRoutine(endless, 2));
    app.RunFor(1.9);
    EXPECT_FALSE(waiting.IsDone());
    app.RunFor(0.2);
    EXPECT_TRUE(waiting.HasFailed());

    const RoutineHandle inTime = worker.Start(ComponentExtensions::RunAsyncInRoutine(endless, 2));
    // A routine that is stopped counts as finished, so this wait ends within its limit and without
    // a failure.
    endless.Stop();
    app.Frame();
    EXPECT_TRUE(inTime.IsDone() && !inTime.HasFailed());
}

TEST_F(RoutinesTest, ATaskThatCannotStartGivesItsPlaceBack) {
    struct Broken : Sheduler::Task {
        // Having no co_yield or co_return, this is a plain function and throws in the call itself,
        // before there is a routine to run.
        Routine Run() override { throw std::runtime_error("no start"); }
    };
    auto& queue = Sheduler::TasksSheduler::Create(app.Create("queue"));
    for (int i = 0; i < 2; ++i) queue.Shedule(std::make_shared<Broken>());
    app.RunFor(0.1);
    EXPECT_EQ(app.log.Count("no start"), 2);
    EXPECT_EQ(queue.ActiveTasks(), 0);
}
