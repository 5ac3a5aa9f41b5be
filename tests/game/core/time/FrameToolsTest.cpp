/*
 * Drives the helpers that ration work per frame, time an interval or measure the frame rate. Each
 * test makes its frames by hand: Frame gives a single one, of a chosen length if needed, and
 * RunFor fills a span with them, so the expected counts and times follow by arithmetic.
 */
#include "game/core/time/FPSCalculatorBase.h"
#include "game/core/time/FrameSemaphoreDispatcher.h"
#include "game/core/time/RepeatingOptimizer.h"
#include "game/core/time/UnscaledTimer.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class FrameToolsTest : public AppFixture {};

TEST_F(FrameToolsTest, PermissionsOfAFrame) {
    FrameSemaphore& semaphore = FrameSemaphoreDispatcher::GetSemaphore("rays", 3);
    EXPECT_FALSE(semaphore.AskPermission());
    // A known name returns the same semaphore, and the other size, 8, is ignored: the next frame
    // still grants 3.
    EXPECT_EQ(&FrameSemaphoreDispatcher::GetSemaphore("rays", 8), &semaphore);

    const auto granted = [&] {
        int count = 0;
        while (semaphore.AskPermission()) ++count;
        return count;
    };
    app.Frame();
    EXPECT_EQ(granted(), 3);
    app.Frame();
    semaphore.AskPermission();
    semaphore.AskPermission();
    // The new size counts within the same frame: 5 less the 2 already granted leaves 3.
    semaphore.SetSize(5);
    EXPECT_EQ(granted(), 3);
    app.Frame();
    EXPECT_EQ(granted(), 5);
}

TEST_F(FrameToolsTest, ARepeatedCheckWaitsForBothTimeAndFrames) {
    Time::SetScale(0); // real time counts
    RepeatingOptimizer optimizer(0.25f, 2);
    EXPECT_TRUE(optimizer.AskPermission());
    app.Frame(0.3);
    // The interval of 0.25 s is over, but this is the first of the two frames needed.
    EXPECT_FALSE(optimizer.AskPermission()) << "time, but no frames";
    app.Frame(0.01);
    EXPECT_TRUE(optimizer.AskPermission());
    app.RunFor(0.1);
    EXPECT_FALSE(optimizer.AskPermission()) << "frames, but no time";
    optimizer.Reset(-0.001f, 0);
    EXPECT_TRUE(optimizer.AskPermission());
}

TEST_F(FrameToolsTest, APausedTimerStandsStill) {
    UnscaledTimer timer(5);
    timer.Start();
    app.RunFor(3);
    timer.Pause();
    app.RunFor(10);
    EXPECT_FALSE(timer.IsTimeElapsed());
    timer.Unpause();
    // Only unpaused time counts: 3 + 1.9 is 4.9 of the 5 seconds, and 0.2 more passes the limit.
    app.RunFor(1.9);
    EXPECT_FALSE(timer.IsTimeElapsed());
    app.RunFor(0.2);
    EXPECT_TRUE(timer.IsTimeElapsed());
}

TEST_F(FrameToolsTest, TheFrameRateIsAveragedOverAWindow) {
    auto& meter = app.Create("meter").Add<FPSCalculatorBase>();
    meter.averageCountnterval = 2;
    app.Frame(1); // the first sample, of one frame
    EXPECT_EQ(meter.CurrentFrameRate(), 1);
    app.RunFor(1, 0.02);
    EXPECT_NEAR(meter.CurrentFrameRate(), 50, 1);
    // Two samples fill the window: (1 + 50) / 2 is 25.5, and later (50 + 25) / 2 is 37.5.
    EXPECT_NEAR(meter.AvrFrameRate(), 25.5, 1);
    app.RunFor(1, 0.04);
    EXPECT_NEAR(meter.AvrFrameRate(), 37.5, 1) << "the first sample has left the window";
    // No minimum has been taken yet, so the huge starting value still stands.
    EXPECT_GT(meter.MinFrameRate(), 1e300);
    app.RunFor(10, 0.05);
    EXPECT_NEAR(meter.MinFrameRate(), 20, 1);
}
