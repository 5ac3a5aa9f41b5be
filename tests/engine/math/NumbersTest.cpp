/*
 * Checks conversions from floating point to integers, where each way of rounding has to saturate
 * at the ends of the type and turn NaN into 0. A plain cast would be undefined there. The small
 * helpers are tested at the inputs where ordinary arithmetic fails.
 */
#include "engine/math/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

using namespace engine;

namespace {
constexpr int32_t MIN32 = std::numeric_limits<int32_t>::min(), MAX32 = std::numeric_limits<int32_t>::max();
constexpr int64_t MIN64 = std::numeric_limits<int64_t>::min(), MAX64 = std::numeric_limits<int64_t>::max();
} // namespace

TEST(Numbers, RoundEachWayAndSaturate) {
    struct Row {
        double value;
        int32_t truncated, nearest, floor, ceil;
    };
    // Halves go to the even neighbour: 2.5 to 2, but 3.5 to 4. The long fraction is the largest
    // double below 0.5; adding 0.5 and rounding down would wrongly give 1.
    const Row rows[] = {
        {2.5, 2, 2, 2, 3},
        {3.5, 3, 4, 3, 4},
        {-2.5, -2, -2, -3, -2},
        {-0.7, 0, -1, -1, 0},
        {0.49999999999999994, 0, 0, 0, 1},
        {2147483647.5, MAX32, MAX32, MAX32, MAX32},
        {-2147483648.5, MIN32, MIN32, MIN32, MIN32},
        {INFINITY, MAX32, MAX32, MAX32, MAX32},
        {-INFINITY, MIN32, MIN32, MIN32, MIN32},
        {NAN, 0, 0, 0, 0},
    };
    for (const Row& row : rows) {
        EXPECT_EQ(Truncate(row.value), row.truncated) << row.value;
        EXPECT_EQ(Nearest(row.value), row.nearest) << row.value;
        EXPECT_EQ(Floor(row.value), row.floor) << row.value;
        EXPECT_EQ(Ceil(row.value), row.ceil) << row.value;
    }
    EXPECT_EQ(Truncate<int64_t>(3e9), 3'000'000'000);
    // As a double this literal is 2^63, one more than the type can hold.
    EXPECT_EQ(Nearest<int64_t>(9223372036854775807.0), MAX64);
    EXPECT_EQ(Floor<int64_t>(-1e30), MIN64);
}

TEST(Numbers, HelpersStayDefinedAtTheirEdges) {
    EXPECT_EQ(Ratio(1, 4), 0.25f);
    EXPECT_EQ(Ratio(5.0f, 0), 0);
    // Rounding can push a cosine slightly past 1, where the standard functions return NaN.
    EXPECT_FLOAT_EQ(Acos(-1.0001f), 3.14159265f);
    EXPECT_FLOAT_EQ(Asin(1.0001f), 1.57079633f);
    EXPECT_EQ(WrapAdd(MAX32, 1), MIN32);
    EXPECT_EQ(WrapAdd(MIN64, -1), MAX64);
}
