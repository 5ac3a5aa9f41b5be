/*
 * Runs the small collection, text and texture helpers together in three tests. The collection test
 * goes through extremes, sorted insertion, shuffling and a fixed-size memory, each on data of its
 * own. Shuffling is random and is judged by the set of orders it reaches, while the other results
 * are exact.
 */
#include <gmock/gmock.h>

#include "engine/render/Texture.h"
#include "game/core/DecimalExtensions.h"
#include "game/core/EnumExtensions.h"
#include "game/core/TextureDilation.h"
#include "game/core/collections/ListExtensionMethods.h"
#include "game/core/collections/MemoryArrayFloat.h"
#include "game/core/collections/OrderedLinkedList.h"
#include "game/core/collections/SafeLinq.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;
using ::testing::ElementsAre;

class SmallToolsTest : public AppFixture {};

TEST_F(SmallToolsTest, Collections) {
    // An empty vector has no maximum; the answer is the default value of the element type.
    EXPECT_EQ(SafeLinq::Max(std::vector<int>()), 0);
    EXPECT_EQ(SafeLinq::Max(std::vector{3, 7, 7, 2}), 7);
    EXPECT_EQ(SafeLinq::Min(std::vector{3.f, -1.f}), -1.f);

    struct Enemy {
        double distance;
        int number;
        // Only the distance takes part in the order, so enemies 2 and 3 count as equal and the
        // number reveals which was inserted first.
        bool operator<(const Enemy& other) const { return distance < other.distance; }
    };
    OrderedLinkedList<Enemy> enemies;
    for (const Enemy enemy : {Enemy{3, 0}, {1, 1}, {2, 2}, {2, 3}}) enemies.Add(enemy);
    std::vector<int> order;
    for (const Enemy& enemy : enemies) order.push_back(enemy.number);
    EXPECT_THAT(order, ElementsAre(1, 2, 3, 0));

    std::vector<int> list{0, 1, 2};
    std::set<std::vector<int>> permutations;
    for (int i = 0; i < 200; ++i) {
        ListExtensionMethods::Shuffle(list);
        permutations.insert(list);
    }
    // Three elements have 3! = 6 orders. With a fair shuffle, 200 rounds miss one of them with a
    // chance of about 1 in 10^15.
    EXPECT_EQ(permutations.size(), 6u);

    MemoryArrayFloat memory(3);
    for (const float value : {1.f, 2.f, 3.f, 4.f}) memory.AddNew(value);
    // The fourth value has pushed out the 1, which leaves 2 + 3 + 4.
    EXPECT_EQ(memory.GetSumm(), 9);
    EXPECT_EQ(memory.GetOldestElement(), 2);
    EXPECT_EQ(memory.GetYoungestElement(), 4);
}

TEST_F(SmallToolsTest, Texts) {
    const std::pair<const char*, const char*> names[] = {
        {"BattleEnd", "Battle End"}, {"HTMLPage", "HTML Page"},        {"Level10Reached", "Level 10 Reached"},
        {"VIPOffer", "VIP Offer"},   {"Buy_Vehicle", "Buy _ Vehicle"}, {"money", "money"}};
    for (const auto& [name, words] : names) EXPECT_EQ(EnumExtensions::SplitIntoWords(name), words);

    EXPECT_EQ(DecimalExtensions::FormatCurrency(4.5, "xyz"), "4.50 XYZ");
    EXPECT_EQ(DecimalExtensions::FormatCurrency(0.125, "XYZ"), "0.13 XYZ");
    EXPECT_NE(DecimalExtensions::FormatCurrency(4.5, "usd").find('$'), std::string::npos);
}

TEST_F(SmallToolsTest, ColoursGrowIntoClearPixels) {
    Texture texture(5, 1);
    // Clamping keeps the left edge from colouring the right one, so pixel 3 can only be reached
    // from pixel 2.
    texture.wrap = Texture::Wrap::Clamp;
    texture.Set(0, 0, {200, 100, 0, 255});
    TextureDilation::Dilation(texture, 2);
    EXPECT_EQ(texture.At(1, 0), (Texture::Pixel{200, 100, 0, 255}));
    EXPECT_EQ(texture.At(2, 0), (Texture::Pixel{200, 100, 0, 255}));
    // Two steps carry the colour two pixels far, and the third stays clear.
    EXPECT_EQ(texture.At(3, 0).alpha, 0);
}
