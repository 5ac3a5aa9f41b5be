/*
 * Pins down small numeric, text and parsing helpers by tables of inputs and expected results. The
 * cases sit mostly at the edges: equality with a tolerance, full deflection, angles beyond a
 * turn's half, empty text and unknown names.
 */
#include "game/core/HelpTools.h"

#include <gmock/gmock.h>

#include "game/data/ModuleType.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class HelpToolsTest : public AppFixture {};

TEST_F(HelpToolsTest, NearMeansStrictlyWithinTheTolerance) {
    // The difference is exactly 0.5 in binary, so this case tells "less than" from "at most".
    EXPECT_FALSE(HelpTools::Approximately(1.f, 1.5f, 0.5f));
    EXPECT_TRUE(HelpTools::Approximately(1.f, 1.4f, 0.5f));
}

TEST_F(HelpToolsTest, SensitivityBendsTheDeflection) {
    // At sensitivity 0 the result is the cube, 0.5 giving 0.125; a sensitivity of 0.25 lies
    // halfway from there to the unchanged 0.5, hence 0.3125.
    const struct {
        float value, sensitivity, expected;
    } curve[] = {{0.5f, 0.25f, 0.3125f}, {0.5f, 0, 0.125f}, {1, 1, 0.98067f},        {-1, 1, -0.98067f},
                 {1, 0.75f, 0.99034f},   {0, 1, 0},         {0.3f, 0.5000005f, 0.3f}};
    for (const auto& [value, sensitivity, expected] : curve) {
        EXPECT_NEAR(HelpTools::ApplySensitivity(value, sensitivity), expected, 1e-5) << value << " " << sensitivity;
    }
    // PowerA only approximates: the exact cube root of 8 is 2.
    EXPECT_NEAR(HelpTools::PowerA(8, 1.0 / 3), 1.96134, 1e-5);
}

TEST_F(HelpToolsTest, AnglesAreClampedAroundTheCircle) {
    // 350 means -10, which is within the limits, and it comes back as 350 rather than in the other
    // form.
    const std::pair<float, float> angles[] = {{10, 10}, {350, 350}, {30, 20}, {-30, -20}, {190, -20}, {170, -20}};
    for (const auto& [angle, expected] : angles) EXPECT_EQ(HelpTools::ClampAngle(angle, -20, 20), expected) << angle;
}

TEST_F(HelpToolsTest, AnAngleHasTheSignOfItsAxis) {
    // The cross product of x and z is -y, opposite to the given axis, hence the minus.
    EXPECT_NEAR(HelpTools::SignedAngle({1, 0, 0}, {0, 0, 1}, {0, 1, 0}), -90, 1e-4);
}

TEST_F(HelpToolsTest, ColourCodesAreTruncated) {
    // 0.5 * 255 = 127.5 is cut to 7F, and below 0.999 * 255 = 254.7 to FE.
    EXPECT_EQ(HelpTools::ToUi2dColorFormatString({1, 0.5f, 0, 1}, "^C"), "^CFF7F00FF");
    EXPECT_EQ(HelpTools::ToUi2dColorFormatString({0.999f, 0, 0, 1}, "^C"), "^CFE0000FF");
}

TEST_F(HelpToolsTest, OnlyTheFirstLetterIsBig) {
    // Cyrillic letters take two bytes in UTF-8, so case must change by character, not by byte.
    EXPECT_EQ(HelpTools::MakeFirstLetterBigAndSmallAnother("жАР"), "Жар");
    EXPECT_EQ(HelpTools::MakeFirstLetterBigAndSmallAnother(""), "");
}

TEST_F(HelpToolsTest, BundlesLieInTheProductsFolder) {
    EXPECT_EQ(HelpTools::GameBundle("vehicles"), "gathmor/vehicles");
}

TEST_F(HelpToolsTest, EnumerationsAreReadByExactNames) {
    const std::pair<const char*, ModuleType> names[] = {
        {"engine", ModuleType::Engine}, {"Turbo", ModuleType::None}, {"4", ModuleType::None}, {"", ModuleType::None}};
    for (const auto& [name, type] : names) {
        EXPECT_EQ(HelpTools::GetParsedEnumValue(name, ModuleType::None, true, true), type) << name;
    }
    // The unknown name, the number and the empty text each log one line.
    EXPECT_EQ(app.log.Count("Can't parse value"), 3);
    ModuleType type{};
    EXPECT_FALSE(HelpTools::TryParseToEnum("engine", type, false));
    EXPECT_FALSE(HelpTools::TryParseToEnum(" Engine ", type, false));
}
