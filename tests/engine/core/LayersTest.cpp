/*
 * Checks the fixed table of layers: names against numbers and masks, and which layers collide.
 * Each pair is asked in both directions, since the answer must not depend on the order.
 */
#include "engine/core/Layers.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

TEST(LayersTest, NamesAndNumbers) {
    EXPECT_EQ(Layers::Number("Default"), 0);
    EXPECT_EQ(Layers::Number("2D"), 11);
    EXPECT_EQ(Layers::Number("Bot1"), 12);
    EXPECT_EQ(Layers::Number("Bot9"), 20);
    // Bot1 to Bot9 fill 12 to 20; a name without a layer gives -1.
    EXPECT_EQ(Layers::Number("Bot10"), -1);
    EXPECT_EQ(Layers::Name(6), "CritZone");
    EXPECT_EQ(Layers::Name(-1), "");
    EXPECT_EQ(Layers::Name(31), "");
    // Bits 0, 2 and 31 are set: Default is 0, Water 2, and the unknown name ends up in bit 31,
    // which belongs to no named layer.
    EXPECT_EQ(Layers::Mask({"Default", "Water", "nothing"}), 0x80000005u);
}

TEST(LayersTest, WhoCollidesWithWhom) {
    const auto collide = [](const char* a, const char* b) {
        const bool forth = (Layers::CollidingWith(Layers::Number(a)) & Layers::Mask({b})) != 0;
        const bool back = (Layers::CollidingWith(Layers::Number(b)) & Layers::Mask({a})) != 0;
        EXPECT_EQ(forth, back);
        return forth;
    };
    EXPECT_TRUE(collide("Default", "Default"));
    EXPECT_TRUE(collide("Player", "Bot3"));
    EXPECT_TRUE(collide("TankBumper", "OutOfMap"));
    EXPECT_TRUE(collide("ParallelWorld", "Terrain"));
    EXPECT_TRUE(collide("Bonus", "Friend"));
    EXPECT_TRUE(collide("2D", "2D"));
    EXPECT_FALSE(collide("CritZone", "CritZone"));
    EXPECT_FALSE(collide("CritZone", "Default"));
    EXPECT_FALSE(collide("ParallelWorld", "Player"));
    EXPECT_FALSE(collide("ParallelWorld", "ParallelWorld"));
    EXPECT_FALSE(collide("Bonus", "Terrain"));
    EXPECT_FALSE(collide("Bonus", "ParallelWorld"));
    EXPECT_FALSE(collide("2D", "Default"));
}

} // namespace
