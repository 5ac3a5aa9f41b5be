/*
 * Checks that the device clock's UTC time gains the 60 seconds of a pause, and that Berlin's
 * offset in seconds follows summer time, 7200 against 3600.
 */
#include "engine/core/DeviceClock.h"

#include "support/AppFixture.h"

using namespace engine;

namespace {

using ClockTest = AppFixture;

TEST_F(ClockTest, RunsOnWhilePausedAndKnowsItsZone) {
    DeviceClock::SetUtc(Date({.year = 2026, .month = 7, .day = 1}));
    app.Pause(60);
    EXPECT_EQ(DeviceClock::Utc().Text(), "2026-07-01 00:01:00");
    DeviceClock::SetTimeZone("Europe/Berlin");
    EXPECT_EQ(DeviceClock::LocalOffset(DeviceClock::Utc()), 7200);
    EXPECT_EQ(DeviceClock::LocalOffset(Date({.year = 2026, .month = 1, .day = 1})), 3600);
}

} // namespace
