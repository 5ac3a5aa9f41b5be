/*
 * Checks a hash map that iterates in the order in which keys were first added, through
 * overwriting, erasing and growth.
 */
#include "engine/value/OrderedMap.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::Pair;

TEST(OrderedMap, KeepsTheOrderOfFirstAdding) {
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}, {"b", 3}};
    map["c"] = 4;
    map["a"] = 5;
    // The second "b" replaces the value but keeps the first place; only erasing and adding again
    // moves a key to the end.
    EXPECT_THAT(map, ElementsAre(Pair("b", 3), Pair("a", 5), Pair("c", 4)));
    EXPECT_EQ(map.erase("b"), 1u);
    map["b"] = 6;
    EXPECT_THAT(map, ElementsAre(Pair("a", 5), Pair("c", 4), Pair("b", 6)));
    EXPECT_EQ(map.find("x"), map.end());
    EXPECT_EQ(map, (OrderedMap<std::string, int>{{"b", 6}, {"a", 5}, {"c", 4}}));
}

TEST(OrderedMap, FindsEverythingWhileItGrowsAndShrinks) {
    OrderedMap<int, int> map;
    for (int i = 0; i < 1000; ++i) map[i * 4096] = i;
    // After an erasure another entry stands at this place, so the place only advances when nothing
    // was erased.
    for (size_t place = 0; place < map.size();)
        if (map.entry_at(place).second % 3 == 0)
            map.erase_at(place);
        else
            ++place;
    EXPECT_EQ(erase_if(map, [](const auto& entry) { return entry.second % 3 == 1; }), 333u);
    for (int i = 0; i < 1000; ++i) EXPECT_EQ(map.contains(i * 4096), i % 3 == 2) << i;
    map.clear();
    EXPECT_FALSE(map.contains(8192));
}
