/*
 * Follows three value holders that report changes: against the last value, within the current
 * frame and over a period.
 */
#include "game/core/collections/ValueHolders.h"

#include <gmock/gmock.h>

#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class ValueHoldersTest : public AppFixture {};

TEST_F(ValueHoldersTest, ValuesKnowTheirChanges) {
    CachedValue<float> made = 3.f;
    // A holder made from a value still reports the first set as a change, even to an equal value.
    EXPECT_TRUE(made.SetAndCheckValueUpdated(3));
    EXPECT_FALSE(made.SetAndCheckValueUpdated(3));
    CachedValue<float> plain;
    EXPECT_FALSE(plain.SetAndCheckValueUpdated(0));
    EXPECT_TRUE(plain.SetAndCheckValueUpdated(NAN));
    // NaN is unequal to itself, yet repeating it is no change.
    EXPECT_FALSE(plain.SetAndCheckValueUpdated(NAN));

    app.Frame();
    CachedValueFrame<int> frame;
    EXPECT_FALSE(frame.IsUpdated());
    EXPECT_EQ(frame.GetUpdatedValue(5), 5);
    EXPECT_TRUE(frame.IsUpdated());
    app.Frame();
    EXPECT_FALSE(frame.IsUpdated());

    ValueTimer<int> timer;
    timer.SetValue(1);
    app.RunFor(2);
    timer.SetValue(1);
    EXPECT_FALSE(timer.CheckChangedDuring(1));
}
