/*
 * Takes the largest and smallest elements of vectors, where an empty one gives zero and NaN has a
 * fixed place below the numbers.
 */
#include "game/core/collections/SafeLinq.h"

#include <gmock/gmock.h>

using namespace game;

TEST(SafeLinqTest, AnEmptyCollectionGivesTheDefault) {
    EXPECT_EQ(SafeLinq::Max(std::vector<int>()), 0);
    EXPECT_EQ(SafeLinq::Max(std::vector{3, 7, 7, 2}), 7);
    EXPECT_EQ(SafeLinq::Min(std::vector{3.f, -1.f}), -1.f);
}

TEST(SafeLinqTest, NotANumberOrdersBelowEveryNumber) {
    EXPECT_EQ(SafeLinq::Max(std::vector{NAN, 1.f}), 1);
    EXPECT_TRUE(std::isnan(SafeLinq::Min(std::vector{1.f, NAN})));
}
