/*
 * Checks curves, colour gradients and the reading of hex colours by asking for single values.
 * Curves and gradients hold their end values outside their keys and give a fixed value when they
 * have none.
 */
#include "engine/math/Curve.h"

#include "engine/math/Gradient.h"
#include "engine/math/Near.h"

using namespace engine;

TEST(Curve, RunsThroughItsKeysAndStaysBetweenThem) {
    // The keys are given out of order on purpose: the last time has to be 65, not the 20 of the
    // last entry.
    Curve curve({{65, 0}, {0, 1}, {20, 0.8f}});
    EXPECT_EQ(curve.LastTime(), 65);
    for (auto [time, value] : {std::pair{-5.0f, 1.0f}, {0, 1}, {20, 0.8f}, {65, 0}, {100, 0}}) {
        EXPECT_FLOAT_EQ(curve(time), value) << time;
    }
    // Falling at each step means that the smooth curve makes no bumps between its keys.
    for (float time = 0; time < 65; time++) ASSERT_GT(curve(time), curve(time + 1)) << time;
}

TEST(Curve, EdgeCases) {
    EXPECT_EQ(Curve()(3), 0);
    EXPECT_EQ(Curve().LastTime(), 0);
    EXPECT_EQ(Curve({{1, 7}})(3), 7);
    EXPECT_FLOAT_EQ(Curve({{0, 0}, {2, 10}})(0.5f), 2.5f) << "two keys: a straight line";
    // A quarter of the way with flat ends: 3 * 0.25² - 2 * 0.25³ = 0.15625, times 10.
    EXPECT_FLOAT_EQ(Curve({{0, 0, 0, 0}, {2, 10, 0, 0}})(0.5f), 1.5625f) << "given slopes";
    // Two keys at the same time make a step, and at that very time the later one counts.
    Curve jump({{0, 0}, {1, 0}, {1, 5}, {2, 5}});
    EXPECT_EQ(jump(0.999f), 0);
    EXPECT_EQ(jump(1), 5);
}

TEST(Gradient, BlendsColourAndAlphaApart) {
    // Colour and alpha have keys of their own. At 0.75 the colour is three quarters blue, while
    // alpha is halfway from its key at 0.5 to the one at 1.
    Gradient gradient{{{0, Colors::RED}, {1, Colors::BLUE}}, {{0.5f, 1}, {1, 0}}};
    EXPECT_TRUE(Near(gradient(0.25f), Color(0.75f, 0, 0.25f, 1)));
    EXPECT_TRUE(Near(gradient(0.75f), Color(0.25f, 0, 0.75f, 0.5f)));
    EXPECT_TRUE(Near(gradient(2), Color(0, 0, 1, 0)));
    EXPECT_EQ(Gradient{}(0.5f), Colors::WHITE);
}

TEST(Colors, ReadsHexDigits) {
    EXPECT_TRUE(Near(ParseColor("#FF8000").value(), Color(1, 128 / 255.0f, 0, 1)));
    EXPECT_TRUE(Near(ParseColor("#00000080").value(), Color(0, 0, 0, 128 / 255.0f)));
    // Takes exactly six or eight digits. The signs are here because common number parsers would
    // accept them.
    for (const char* wrong : {"", "#", "FF8000", "#FF80", "#FF800", "#FF80G0", "#FF-100", "#+1+1+1", "#FF80001"}) {
        EXPECT_FALSE(ParseColor(wrong)) << wrong;
    }
}
