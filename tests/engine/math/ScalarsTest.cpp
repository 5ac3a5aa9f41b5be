/*
 * Checks interpolation, wrapping, angles, damping and noise at the values where simple formulas
 * slip. The table holds single calls with exact results, while damping and noise are run over many
 * steps, because their promise is about the whole course. Damping keeps its velocity in a variable
 * of the caller, which has to be passed on from step to step.
 */
#include "engine/math/Scalars.h"

#include <gtest/gtest.h>

#include "engine/math/Angles.h"
#include "engine/math/Noise.h"

using namespace engine;

TEST(Scalars, EdgeCases) {
    struct Row {
        const char* name;
        float result, expected;
    };
    // Compared exactly, so arriving has to return the target itself. `Repeat(-1e-9f, 360)` is the
    // tricky one: -1e-9 + 360 rounds to 360, which lies outside the range and has to become 0.
    // `LerpAngle` does not wrap its result: 350 + 20 / 2 = 360. Half a turn is 180 in both
    // directions, not -180.
    const Row rows[] = {
        {"Lerp clamps", Lerp(2, 4, 1.5f), 4},
        {"InverseLerp", InverseLerp(10, 20, 12.5f), 0.25f},
        {"InverseLerp downwards", InverseLerp(20, 10, 12.5f), 0.75f},
        {"InverseLerp of equal ends", InverseLerp(3, 3, 5), 0},
        {"SmoothStep", SmoothStep(0, 10, 0.25f), 1.5625f},
        {"MoveTowards", MoveTowards(5, 1, 3), 2},
        {"MoveTowards arrives", MoveTowards(0.1f, 0.3f, 5), 0.3f},
        {"Sign of 0", Sign(0), 1},
        {"SignOrZero of 0", SignOrZero(0), 0},
        {"Repeat below 0", Repeat(-1, 3), 2},
        {"Repeat just below 0", Repeat(-1e-9f, 360), 0},
        {"Repeat without length", Repeat(5, 0), 0},
        {"PingPong there", PingPong(2, 3), 2},
        {"PingPong back", PingPong(4, 3), 2},
        {"PingPong below 0", PingPong(-1, 3), 1},
        {"PingPong without length", PingPong(5, 0), 0},
        {"DeltaAngle over 0", DeltaAngle(350, 10), 20},
        {"DeltaAngle back", DeltaAngle(10, -10), -20},
        {"DeltaAngle of half a turn", DeltaAngle(0, 180), 180},
        {"DeltaAngle of half a turn back", DeltaAngle(180, 0), 180},
        {"LerpAngle", LerpAngle(350, 10, 0.5f), 360},
        {"MoveTowardsAngle", MoveTowardsAngle(10, 350, 5), 5},
        {"MoveTowardsAngle arrives", MoveTowardsAngle(10, 350, 30), 350},
    };
    for (const Row& row : rows) EXPECT_EQ(row.result, row.expected) << row.name;

    // The tolerance grows with the size of the numbers: 0.5 is nothing beside a million, but next
    // to 0 even 1e-30 is a difference.
    EXPECT_TRUE(Approximately(1e6f, 1e6f + 0.5f));
    EXPECT_TRUE(Approximately(0, 0));
    EXPECT_FALSE(Approximately(0, 1e-30f));
}

TEST(Scalars, SmoothDampArrivesWithoutOvershoot) {
    float value = 0, velocity = 0;
    for (int i = 0; i < 100; i++) {
        float next = SmoothDamp(value, 10, velocity, 0.3f, 0.02f);
        ASSERT_GE(next, value);
        ASSERT_LE(next, 10);
        value = next;
        // This is the 15th step, and 15 * 0.02 = 0.3 is the smoothing time. 1 - 3 / e² is about
        // 0.594, hence 5.94 of 10.
        if (i == 14) {
            EXPECT_NEAR(value, 5.94, 0.3) << "after `time` 1 - 3 / e² of the way is done";
        }
    }
    EXPECT_NEAR(value, 10, 0.001);

    // A pause keeps the velocity for the next step, while arriving clears it. At 1000 the step
    // would go about 20 too far, so the value stops at the target.
    velocity = 4;
    EXPECT_EQ(SmoothDamp(1, 2, velocity, 0.3f, 0), 1) << "no time has passed";
    EXPECT_EQ(velocity, 4);
    EXPECT_EQ(SmoothDamp(1, 2, velocity, 0, 0.02f), 2) << "no time allowed";
    EXPECT_EQ(velocity, 0);
    velocity = 1000;
    EXPECT_EQ(SmoothDamp(1, 2, velocity, 0.3f, 0.02f), 2) << "too fast to stop";
    EXPECT_EQ(velocity, 0);
}

TEST(Noise, IsSmoothAndFillsItsRange) {
    // `last` starts at the first sample of the loop, so the first comparison is not a jump.
    float lowest = 1, highest = 0, last = PerlinNoise(-50, 0.37f - 50 / 7.0f);
    for (float x = -50; x < 200; x += 0.01f) {
        float value = PerlinNoise(x, 0.37f + x / 7);
        ASSERT_NEAR(value, last, 0.05) << x;
        last = value;
        lowest = std::min(lowest, value);
        highest = std::max(highest, value);
    }
    EXPECT_TRUE(lowest >= 0 && lowest < 0.25f) << lowest;
    EXPECT_TRUE(highest <= 1 && highest > 0.75f) << highest;
    // Whole coordinates give the middle of the range, so sampling on whole numbers would yield a
    // constant.
    EXPECT_EQ(PerlinNoise(3, -4), 0.5f);
}
