/*
 * Checks the variant type that holds numbers, texts, lists, tables and boxed objects. Reads never
 * fail: a missing entry gives an empty value, and a wrong kind gives the default passed in. Copies
 * are independent once one of them is edited.
 */
#include "engine/value/Value.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

TEST(Value, ReadsGiveWhatWasStoredOrTheDefault) {
    Value message = Value::Table{{"a", 1}, {"b", Value::List{1, "two", Value::List{3.5}}}, {"big", int64_t(1) << 40}};
    EXPECT_EQ(message["a"].AsInt(), 1);
    EXPECT_EQ(message["b"][1].AsText(), "two");
    EXPECT_EQ(message["b"][2][0].AsDouble(), 3.5);
    // 2^40 doesn't fit into an int, so the default comes back instead of a cut number.
    EXPECT_EQ(message["big"].AsInt(-1), -1);
    EXPECT_EQ(message["big"].AsInt64(), int64_t(1) << 40);
    EXPECT_TRUE(message["missing"]["deeper"][7].IsNone());
    EXPECT_EQ(message["missing"].AsText("none"), "none");
    EXPECT_EQ(message["b"].AsInt(5), 5);
}

TEST(Value, NumbersConvertOnlyWithoutLoss) {
    EXPECT_EQ(Value(uint8_t(7)).AsInt(), 7);
    EXPECT_EQ(Value(7.0).AsInt(), 7);
    EXPECT_EQ(Value(7.5).AsInt(-1), -1);
    EXPECT_EQ(Value(1e300).AsInt64(-1), -1);
    EXPECT_EQ(Value(std::nan("")).AsInt(-1), -1);
    EXPECT_EQ(Value(7).AsFloat(), 7.0f);
    EXPECT_EQ(Value("7").AsInt(-1), -1);
    EXPECT_EQ(Value(300).TryGet<uint8_t>(), std::nullopt);
    EXPECT_EQ(Value(uint16_t(60000)).Kind(), ValueKind::Int32);
    // The kinds differ, although both convert to the int 1.
    EXPECT_NE(Value(1), Value(uint8_t(1)));
}

TEST(Value, AWriteStaysWithItsHolder) {
    Value first = Value::Table{{"list", Value::List{1, 2}}};
    Value second = first;
    second.EditTable()["list"].EditList().push_back(3);
    EXPECT_EQ(first["list"].Size(), 2u);
    EXPECT_EQ(second["list"].Size(), 3u);

    Value taken = std::move(first);
    EXPECT_TRUE(first.IsNone());
    first = taken["list"][0];
    EXPECT_EQ(first.AsInt(), 1);
    // The source lies inside the table that the assignment releases, so it has to be secured
    // first.
    taken = taken["list"]; // from inside itself
    EXPECT_EQ(taken.Size(), 2u);
}

TEST(Value, BoxesAnyType) {
    auto object = std::make_shared<int>(5);
    Value value = Value::Box(object);
    EXPECT_EQ(value, Value::Box(object));
    EXPECT_NE(value, Value::Box(std::make_shared<int>(5)));
    EXPECT_EQ(*value.Unbox<std::shared_ptr<int>>(), object);
    // Only the exact type that was boxed can be taken out; others give a null pointer.
    EXPECT_EQ(value.Unbox<int>(), nullptr);
    EXPECT_EQ(value.TryGet<int*>(), std::nullopt);
    value = Value();
    // Clearing the value gives up the box's share of the object.
    EXPECT_EQ(object.use_count(), 1);
}
