/*
 * Checks that adding a key again replaces its value unless the third argument is false, and that
 * an absent key reads as none.
 */
#include "game/core/json/ParamDict.h"

#include <gmock/gmock.h>

using namespace game;

TEST(ParamDictTest, ALaterValueReplacesUnlessToldNotTo) {
    ParamDict parameters;
    parameters.Add("Tab", 1).Add("Tab", 2, false).Add("Kit", 3).Add("Kit", 4);
    EXPECT_EQ(parameters.GetValue("Tab"), engine::Value(1));
    EXPECT_EQ(parameters.GetValue("Kit"), engine::Value(4));
    EXPECT_TRUE(parameters.GetValue("missing").IsNone());
}
