/*
 * Checks that the UTC clock gains the 60 seconds of a pause, and that Berlin's offset is two hours
 * in July and one in January.
 */
#include "engine/core/Clock.h"

#include "support/AppFixture.h"

using namespace engine;

namespace {

using ClockTest = AppFixture;

TEST_F(ClockTest, RunsOnWhilePausedAndKnowsItsZone) {
    Clock::SetUtc(Date({.year = 2026, .month = 7, .day = 1}));
    app.Pause(60);
    EXPECT_EQ(Clock::Utc().Text(), "2026-07-01 00:01:00");
    Clock::SetTimeZone("Europe/Berlin");
    EXPECT_EQ(Clock::LocalOffset(Clock::Utc()), 7200);
    EXPECT_EQ(Clock::LocalOffset(Date({.year = 2026, .month = 1, .day = 1})), 3600);
}

} // namespace
