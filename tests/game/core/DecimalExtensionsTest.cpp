/*
 * Formats amounts with two decimals, 0.125 giving 0.13, followed by the upper-cased code unless
 * the currency has a sign of its own.
 */
#include "game/core/DecimalExtensions.h"

#include <gmock/gmock.h>

#include "support/AppFixture.h"

using namespace engine;
using namespace game;

class DecimalExtensionsTest : public AppFixture {};

TEST_F(DecimalExtensionsTest, ACurrencyShowsItsSignOrElseItsCode) {
    EXPECT_EQ(DecimalExtensions::FormatCurrency(4.5, "xyz"), "4.50 XYZ");
    EXPECT_EQ(DecimalExtensions::FormatCurrency(0.125, "XYZ"), "0.13 XYZ");
    EXPECT_NE(DecimalExtensions::FormatCurrency(4.5, "usd").find('$'), std::string::npos);
}
