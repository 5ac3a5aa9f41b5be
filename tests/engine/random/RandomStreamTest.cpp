/*
 * Pins down the number stream: its exact output, the ends of its ranges and how many steps each
 * kind of draw takes. RawDraw turns a draw over nearly all ints back into the raw 32-bit number,
 * and streams are compared through it.
 */
#include "engine/random/RandomStream.h"

#include <gtest/gtest.h>

#include <functional>
#include <limits>

using namespace engine;

namespace {
constexpr int LOWEST = std::numeric_limits<int>::min(), HIGHEST = std::numeric_limits<int>::max();

/// Over this range a draw is the generator's own number, one lower.
uint32_t RawDraw(RandomStream& random) { return static_cast<uint32_t>(random.Range(LOWEST, HIGHEST)) + 0x80000001u; }
} // namespace

TEST(RandomStream, GivesTheNumbersPublishedForTheGenerator) {
    RandomStream random(42, 54);
    for (uint32_t expected : {0xa15c02b7u, 0x7b47f409u, 0xba1d3330u, 0x83d2f293u}) EXPECT_EQ(RawDraw(random), expected);
}

TEST(RandomStream, StaysInRangeAndReachesBothEnds) {
    RandomStream random(7);
    int counts[3] = {};
    double sum = 0;
    Vector3 middle{};
    for (int i = 0; i < 30000; i++) {
        // The upper end is left out, so -1, 0 and 1 land in counts 0 to 2; a 2 would write past
        // the array.
        counts[random.Range(-1, 2) + 1]++;
        float value = random.Range(2.0f, 3.0f);
        ASSERT_TRUE(value >= 2 && value <= 3);
        double fraction = random.Double();
        ASSERT_TRUE(fraction >= 0 && fraction < 1);
        sum += fraction;
        Vector3 direction = random.UnitVector();
        ASSERT_NEAR(glm::length(direction), 1, 1e-5);
        middle += direction / 30000.0f;
    }
    for (int count : counts) EXPECT_NEAR(count, 10000, 500);
    EXPECT_NEAR(sum / 30000, 0.5, 0.01);
    EXPECT_LT(glm::length(middle), 0.03f);
    EXPECT_EQ(random.Range(5, 5), 5);
    // A reversed range gives its first bound, just as an empty one does.
    EXPECT_EQ(random.Range(5, -5), 5);
    EXPECT_EQ(random.Range(0.3f, 0.3f), 0.3f);
}

TEST(RandomStream, EachDrawTakesAFixedNumberOfSteps) {
    struct Row {
        const char* name;
        int steps;
        std::function<void(RandomStream&)> draw;
    };
    const Row rows[] = {
        {"Float", 1, [](auto& r) { r.Float(); }},
        {"Range of floats", 1, [](auto& r) { r.Range(1.0f, 1.0f); }},
        {"Range of ints", 1, [](auto& r) { r.Range(0, 1000); }},
        {"empty range", 1, [](auto& r) { r.Range(3, 0); }},
        {"Double", 2, [](auto& r) { r.Double(); }},
        {"UnitVector", 2, [](auto& r) { r.UnitVector(); }},
        {"Fresh", 2, [](auto& r) { r.Fresh(); }},
    };
    for (const Row& row : rows) {
        RandomStream drawn(3), stepped(3);
        row.draw(drawn);
        // Both streams start alike, so their next numbers agree only if the draw took as many
        // steps as the row says. Even an empty range takes one, so the bounds do not shift what
        // follows.
        for (int i = 0; i < row.steps; i++) RawDraw(stepped);
        EXPECT_EQ(RawDraw(drawn), RawDraw(stepped)) << row.name;
    }
}

TEST(RandomStream, SeedRepeatsAndNumbersSeparate) {
    RandomStream random(1), other(1, 1);
    uint32_t first = RawDraw(random);
    EXPECT_NE(RawDraw(other), first);
    // Seeding goes back to the start of the same sequence; the second argument of other picked a
    // different one.
    random.Seed(1);
    EXPECT_EQ(RawDraw(random), first);
}
