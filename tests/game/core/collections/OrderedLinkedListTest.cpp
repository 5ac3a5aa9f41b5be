/*
 * Inserts enemies into a list that sorts as it grows; two share the distance 2, and because the
 * comparison ignores their numbers, these show that ties keep their order.
 */
#include "game/core/collections/OrderedLinkedList.h"

#include <gmock/gmock.h>

using namespace game;

TEST(OrderedLinkedListTest, EqualValuesStayInTheOrderInWhichTheyCame) {
    struct Enemy {
        double distance;
        int number;
        bool operator<(const Enemy& other) const { return distance < other.distance; }
    };
    OrderedLinkedList<Enemy> enemies;
    for (const Enemy enemy : {Enemy{3, 0}, {1, 1}, {2, 2}, {2, 3}}) enemies.Add(enemy);
    std::vector<int> order;
    for (const Enemy& enemy : enemies) order.push_back(enemy.number);
    EXPECT_THAT(order, testing::ElementsAre(1, 2, 3, 0));
}
