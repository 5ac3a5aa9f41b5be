/*
 * Checks quaternion helpers against turns that are easy to picture, mostly 90 degrees about the
 * vertical axis. Two rules run through all of it: a quaternion of zeros counts as no rotation, and
 * a quaternion and its negative are the same turn. `Near` accepts either sign for that reason, so
 * a row here cannot tell which of the two a function returned.
 */
#include "engine/math/Rotations.h"

#include "engine/math/Near.h"

using namespace engine;

namespace {
const Quaternion ZERO{0, 0, 0, 0};
const Quaternion YAW = FromEuler(0, 90, 0);
} // namespace

TEST(Rotations, EulerAnglesTurnTheAxesAsAgreed) {
    EXPECT_TRUE(Near(YAW * FORWARD, RIGHT));
    EXPECT_TRUE(Near(FromEuler(90, 0, 0) * FORWARD, -UP)) << "nose down";
    EXPECT_TRUE(Near(FromEuler(0, 0, 90) * RIGHT, UP));
    // Rolls first, yaws last.
    EXPECT_TRUE(Near(FromEuler(90, 90, 90) * RIGHT, RIGHT));
    // The order shows here. The pitch turns about RIGHT and leaves it alone, then the yaw takes it
    // to -FORWARD. With the yaw first, the pitch would tilt the result up or down.
    EXPECT_TRUE(Near(FromEuler(30, 90, 0) * RIGHT, -FORWARD));
}

TEST(Rotations, EulerAnglesReadBack) {
    struct Row {
        Vector3 set, read;
    };
    // Angles read back between 0 and 360, so -10 becomes 350. A pitch of 100 reads as 80 with the
    // other two turned by 180. Looking straight down or up, yaw and roll turn about the same line,
    // so all goes into the yaw: 30 - 20 = 10 at 90, and 30 + 20 = 50 at -90.
    const Row rows[] = {
        {{0, 0, 0}, {0, 0, 0}},      {{10, 20, 30}, {10, 20, 30}},  {{-10, -20, -30}, {350, 340, 330}},
        {{0, 180, 0}, {0, 180, 0}},  {{100, 0, 0}, {80, 180, 180}}, {{90, 30, 0}, {90, 30, 0}},
        {{90, 30, 20}, {90, 10, 0}}, {{-90, 30, 20}, {270, 50, 0}},
    };
    for (const Row& row : rows) {
        Vector3 read = ToEuler(FromEuler(row.set));
        EXPECT_TRUE(Near(read, row.read, 1e-3f));
        // Other numbers are fine as long as they describe the same turn.
        EXPECT_TRUE(Near(FromEuler(read), FromEuler(row.set)));
    }
    for (int yaw = -720; yaw <= 720; yaw++) {
        float read = ToEuler(FromEuler(0, static_cast<float>(yaw), 0)).y;
        // The upper end is excluded: an angle a rounding error below 0 must not come out as 360.
        ASSERT_TRUE(read >= 0 && read < 360) << yaw;
    }
}

TEST(Rotations, EdgeCases) {
    struct Row {
        const char* name;
        Quaternion result, expected;
    };
    // The interpolations clamp their fraction and go the shorter way, so the target -YAW gives the
    // same half turn of 45 degrees as YAW. "By a hair" is about 0.0057 degrees, where the cosine
    // is 1 in float precision and a shortcut for parallel vectors would lose the turn. Directions
    // without length give no rotation.
    const Row rows[] = {
        {"Inverse", Inverse(YAW), FromEuler(0, -90, 0)},
        {"Inverse of zero", Inverse(ZERO), NO_ROTATION},
        {"Product with zero", Product(ZERO, YAW), YAW},
        {"Slerp", Slerp(NO_ROTATION, YAW, 1 / 3.0f), FromEuler(0, 30, 0)},
        {"Slerp clamps", Slerp(NO_ROTATION, YAW, 2), YAW},
        {"Slerp from zero", Slerp(ZERO, YAW, 0.5f), FromEuler(0, 45, 0)},
        {"Slerp the shorter way", Slerp(NO_ROTATION, -YAW, 0.5f), FromEuler(0, 45, 0)},
        {"Nlerp the shorter way", Nlerp(NO_ROTATION, -YAW, 0.5f), FromEuler(0, 45, 0)},
        {"Nlerp clamps", Nlerp(NO_ROTATION, YAW, -1), NO_ROTATION},
        {"RotateTowards", RotateTowards(ZERO, YAW, 30), FromEuler(0, 30, 0)},
        {"RotateTowards arrives", RotateTowards(NO_ROTATION, YAW, 100), YAW},
        {"RotateTowards from the target", RotateTowards(YAW, YAW, 0), YAW},
        {"LookRotation", LookRotation(RIGHT * 5.0f), YAW},
        {"LookRotation with up", LookRotation(FORWARD, RIGHT), FromEuler(0, 0, -90)},
        {"LookRotation of zero", LookRotation({}), NO_ROTATION},
        {"LookRotation along up", LookRotation(UP), FromEuler(-90, 0, 0)},
        {"FromTo", FromTo(FORWARD * 3.0f, RIGHT), YAW},
        {"FromTo by a hair", FromTo(FORWARD, {1e-4f, 0, 1}), FromEuler(0, 1e-4f * 57.29578f, 0)},
        {"FromTo of zero", FromTo({}, RIGHT), NO_ROTATION},
        {"AngleAxis", AngleAxis(90, UP * 4.0f), YAW},
        {"AngleAxis without axis", AngleAxis(90, {}), NO_ROTATION},
    };
    for (const Row& row : rows) EXPECT_TRUE(Near(row.result, row.expected)) << row.name;

    for (Vector3 a : {RIGHT, UP, FORWARD, Vector3(1, 2, 3)}) {
        // Opposite vectors have a cross product of zero, so an axis has to be picked. Any will do
        // if it is perpendicular to `a`.
        Quaternion half = FromTo(a, -a);
        EXPECT_TRUE(Near(half * a, -a));
        EXPECT_NEAR(glm::dot(ToAngleAxis(half).axis, a), 0, 1e-5);
    }
    EXPECT_TRUE(Near(ZERO * Vector3(1, 2, 3), Vector3(1, 2, 3)));
    EXPECT_TRUE(NearlyEqual(ZERO, -NO_ROTATION));
    EXPECT_FALSE(NearlyEqual(NO_ROTATION, FromEuler(0, 1, 0)));
}

TEST(Rotations, AngleAndAxis) {
    EXPECT_EQ(ToAngleAxis(ZERO).angle, 0);
    EXPECT_EQ(ToAngleAxis(NO_ROTATION).axis, RIGHT);
    // Angles are read back as 180 at most, so 270 about UP becomes 90 the other way round.
    AngleAndAxis back = ToAngleAxis(AngleAxis(270, UP));
    EXPECT_NEAR(back.angle, 90, 1e-4);
    EXPECT_TRUE(Near(back.axis, -UP));
    EXPECT_NEAR(Angle(FromEuler(0, 350, 0), FromEuler(0, 20, 0)), 30, 1e-4);
}
