/*
 * Shuffles a list until all its orders have turned up, and erases elements by moving the last one
 * into the gap, which does not preserve the order.
 */
#include "game/core/collections/ListExtensionMethods.h"

#include <gmock/gmock.h>

#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class ListExtensionMethodsTest : public AppFixture {};

TEST_F(ListExtensionMethodsTest, ShufflingReachesEveryOrder) {
    std::vector<int> list{0, 1, 2};
    std::set<std::vector<int>> permutations;
    for (int i = 0; i < 200; ++i) {
        ListExtensionMethods::Shuffle(list);
        permutations.insert(list);
    }
    EXPECT_EQ(permutations.size(), 6u);
}

TEST_F(ListExtensionMethodsTest, TheLastElementFillsTheErasedPlace) {
    std::vector<int> list{0, 1, 2, 3};
    ListExtensionMethods::EraseSwap(list, 1);
    EXPECT_THAT(list, testing::ElementsAre(0, 3, 2));
    // Index 2 is now the last element, so nothing has to move.
    ListExtensionMethods::EraseSwap(list, 2);
    EXPECT_THAT(list, testing::ElementsAre(0, 3));
}
