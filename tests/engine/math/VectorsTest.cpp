/*
 * Checks vector helpers, mostly with (3, 4, 0), whose length of 5 makes the results easy to
 * follow. A zero vector has no direction, and the rows with one expect a defined result instead of
 * NaN. Damping is run over many steps to see that all components move together.
 */
#include "engine/math/Vectors.h"

#include "engine/math/Near.h"

using namespace engine;

TEST(Vectors, EdgeCases) {
    const Vector3 ZERO{}, V{3, 4, 0};
    struct Row {
        const char* name;
        Vector3 result, expected;
    };
    // The tiny vector is 5e-6 long, which counts as no direction. Projections do not depend on the
    // length of the axis, here 9. `RotateTowards` keeps the length of its first argument: 30
    // degrees at length 2 gives 2 * sin 30 = 1 and 2 * cos 30 = 1.732, and on arrival the length
    // is still 2, not 9.
    const Row rows[] = {
        {"Normalized", Normalized(V), {0.6f, 0.8f, 0}},
        {"Normalized of a tiny one", Normalized(V * 1e-6f), ZERO},
        {"ClampLength", ClampLength(V, 2.5f), {1.5f, 2, 0}},
        {"ClampLength of a short one", ClampLength(V, 6), V},
        {"ClampLength of zero", ClampLength(ZERO, 0), ZERO},
        {"Lerp clamps", Lerp(ZERO, V, -1), ZERO},
        {"MoveTowards", MoveTowards(ZERO, V, 2.5f), {1.5f, 2, 0}},
        {"MoveTowards arrives", MoveTowards(ZERO, V, 6), V},
        {"MoveTowards from the target", MoveTowards(V, V, -1), V},
        {"Project", Project(V, {0, 9, 0}), {0, 4, 0}},
        {"Project on zero", Project(V, ZERO), ZERO},
        {"ProjectOnPlane", ProjectOnPlane(V, {0, 9, 0}), {3, 0, 0}},
        {"ProjectOnPlane without normal", ProjectOnPlane(V, ZERO), V},
        {"RotateTowards keeps the length", RotateTowards(FORWARD * 2.0f, RIGHT, 30), {1, 0, 1.7320508f}},
        {"RotateTowards arrives", RotateTowards(FORWARD * 2.0f, RIGHT * 9.0f, 100), {2, 0, 0}},
        {"RotateTowards zero", RotateTowards(V, ZERO, 30), V},
    };
    for (const Row& row : rows) EXPECT_TRUE(Near(row.result, row.expected)) << row.name;

    // Opposite vectors do not say which way to turn, so the test asks only for a right angle and
    // an unchanged length.
    Vector3 halfWay = RotateTowards(FORWARD, -FORWARD, 90);
    EXPECT_NEAR(glm::dot(halfWay, FORWARD), 0, 1e-6) << "opposite: some way round";
    EXPECT_NEAR(glm::length(halfWay), 1, 1e-6);
    EXPECT_TRUE(NearlyEqual(V, V + Vector3(5e-6f, 0, 0)));
    EXPECT_FALSE(NearlyEqual(V, V + Vector3(2e-5f, 0, 0)));
}

TEST(Vectors, AnglesAreInDegreesAndSignedByTheirAxis) {
    EXPECT_FLOAT_EQ(Angle(Vector3(1, 0, 0), Vector3(1, 1, 0)), 45);
    // The second is three times the first. Rounding may lift the cosine above 1, which must not
    // turn into NaN.
    EXPECT_NEAR(Angle(Vector3(0.1f, 0.7f, 0.3f), Vector3(0.3f, 2.1f, 0.9f)), 0, 1e-4);
    EXPECT_EQ(Angle(Vector3{}, UP), 0);
    // Swapping the two vectors flips the sign, and half a turn comes out positive.
    EXPECT_FLOAT_EQ(SignedAngle(FORWARD, RIGHT, UP), 90) << "a positive yaw";
    EXPECT_FLOAT_EQ(SignedAngle(RIGHT, FORWARD, UP), -90);
    EXPECT_FLOAT_EQ(SignedAngle(RIGHT, -RIGHT, UP), 180);
}

TEST(Vectors, SmoothDampFollowsAStraightLine) {
    Vector3 value{}, velocity{}, target{3, 4, 0};
    for (int i = 0; i < 10; i++) value = SmoothDamp(value, target, velocity, 0.3f, 0.02f);
    EXPECT_GT(value.x, 0.5f);
    // Scaling the target by the progress in x has to give the whole vector. If the axes were
    // damped apart with different limits, the value would leave the line.
    EXPECT_TRUE(Near(value, target * (value.x / 3)));
    for (int i = 0; i < 200; i++) value = SmoothDamp(value, target, velocity, 0.3f, 0.02f);
    EXPECT_TRUE(Near(value, target));
}
