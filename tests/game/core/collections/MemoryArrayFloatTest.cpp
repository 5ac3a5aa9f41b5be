/*
 * Fills a memory of three with four values, so the 1 drops out and the sum is 9.
 */
#include "game/core/collections/MemoryArrayFloat.h"

#include <gmock/gmock.h>

using namespace game;

TEST(MemoryArrayFloatTest, ANewValuePushesOutTheOldest) {
    MemoryArrayFloat memory(3);
    for (const float value : {1.f, 2.f, 3.f, 4.f}) memory.AddNew(value);
    EXPECT_EQ(memory.GetSumm(), 9);
    EXPECT_EQ(memory.GetOldestElement(), 2);
    EXPECT_EQ(memory.GetYoungestElement(), 4);
}
