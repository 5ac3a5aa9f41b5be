#include "engine/value/Value.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Value, ReadsGiveWhatWasStoredOrTheDefault) {
    Value message = Value::Table{{"a", 1}, {"b", Value::List{1, "two", Value::List{3.5}}}, {"big", int64_t(1) << 40}};
    EXPECT_EQ(message["a"].AsInt(), 1);
    EXPECT_EQ(message["b"][1].AsText(), "two");
    EXPECT_EQ(message["b"][2][0].AsDouble(), 3.5);
    EXPECT_EQ(message["big"].AsInt(-1), -1);
    EXPECT_EQ(message["big"].AsInt64(), int64_t(1) << 40);
    EXPECT_TRUE(message["missing"]["deeper"][7].IsNone());
    EXPECT_EQ(message["missing"].AsText("none"), "none");
    EXPECT_EQ(message["b"].AsInt(5), 5);
}
