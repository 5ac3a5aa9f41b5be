/*
 * Feeds pairs of readings, from a clock that runs on during sleep and one that stands still, and
 * expects the growth of their difference.
 */
#include "engine/device/SleepMeter.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

using namespace std::chrono_literals;

TEST(SleepMeterTest, OnlyTheMachinesSleepCounts) {
    SleepMeter meter;
    EXPECT_EQ(meter.Take(500s, 100s), 0s); // it has slept before
    EXPECT_EQ(meter.Take(530s, 130s), 0s) << "a slow frame";
    EXPECT_EQ(meter.Take(531s, 141s), 0s) << "held up between the two readings";
    // The difference was 400 at most and is now 7600 s + 1 us, which gives 7200 s + 1 us.
    // Measuring from the shrunken 390 would count the delay of 10 s as sleep.
    EXPECT_EQ(meter.Take(7742s + 1us, 142s), 7200s + 1us);
    EXPECT_EQ(meter.Take(7743s, 143s), 0s);
}

} // namespace
} // namespace engine
