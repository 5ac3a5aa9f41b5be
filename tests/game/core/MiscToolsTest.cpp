/*
 * Covers a mixed set of helpers: rounding to steps, weighted draws, number and time formats,
 * switching scene objects, offer prices and blinking. Results that depend on chance are checked by
 * frequency, and those that depend on time by running the app's clock. The price test moves from
 * having no store to a store whose product list changes between calls, so its steps build on each
 * other.
 */
#include "game/core/MiscTools.h"

#include <gmock/gmock.h>

#include "engine/text/Culture.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/shop/bank/IAPManager.h"
#include "game/ui/InterfaceElement.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;
using testing::Each;

class MiscToolsTest : public AppFixture {};

TEST_F(MiscToolsTest, RoundsToSteps) {
    // Without alwaysDown the nearest step wins and the tie of 10 by 20 goes to 0. With it the
    // result lies strictly below the value, so 20 by 10 gives 10, not 20. A step of 0 gives 0
    // instead of dividing by it.
    const struct {
        int value, step;
        bool alwaysDown;
        int expected;
    } rows[] = {{7, 5, false, 5},   {8, 5, false, 10},  {10, 20, false, 0}, {14, 5, true, 10},
                {20, 10, true, 10}, {-7, 5, false, -5}, {9, 0, false, 0}};
    for (const auto& [value, step, alwaysDown, expected] : rows) {
        EXPECT_EQ(MiscTools::Round(value, step, alwaysDown), expected) << value << " by " << step;
    }
}

TEST_F(MiscToolsTest, DrawsByWeight) {
    // With nothing to choose from, whether no weights or only zeros, the index falls back to 0.
    EXPECT_EQ(MiscTools::GetRandomIndex({}), 0);
    EXPECT_EQ(MiscTools::GetRandomIndex(std::vector{0, 0}), 0);
    std::array<int, 3> drawn{};
    const std::vector weights{200, 0, 600};
    for (int i = 0; i < 4000; ++i) ++drawn[static_cast<std::size_t>(MiscTools::GetRandomIndex(weights))];
    EXPECT_EQ(drawn[1], 0);
    // The weight of 600 out of 800 should take 3000 of 4000 draws; the standard deviation is about
    // 27, so a margin of 150 practically never fails by chance.
    EXPECT_NEAR(drawn[2], 3000, 150);

    const std::vector<std::string> values{"a", "b", "c"};
    const auto several = [&](std::vector<int> chances) {
        return MiscTools::GetRandomFromSeveral<std::string>(chances, values, 5);
    };
    EXPECT_THAT(several({0, 3, 0}), Each("b"));
    // When all chances are zero the last value is taken, unlike GetRandomIndex, which falls back
    // to the first.
    EXPECT_THAT(several({0, 0, 0}), Each("c"));
}

TEST_F(MiscToolsTest, NumbersAreGroupedOnceThereIsACulture) {
    // No culture has been set at this point, so the digits stay ungrouped; the order of this check
    // and the next line matters.
    EXPECT_EQ(MiscTools::GetCultureSpecificFormatOfNumber(1234), "1234");
    Culture::SetCurrent(*Culture::Find("en-US"));
    const std::pair<int, const char*> rows[] = {{12, "12"},          {999, "999"},           {1000, "1 000"},
                                                {123456, "123 456"}, {1234567, "1 234 567"}, {-123456, "-123 456"}};
    // The space variant keeps its spaces even under en-US, whose own separator is the comma
    // expected further down.
    for (const auto& [number, text] : rows) EXPECT_EQ(MiscTools::GetCultureSpecificFormatOfNumberSpace(number), text);
    EXPECT_EQ(MiscTools::GetCultureSpecificFormatOfNumber(1234567), "1,234,567");
}

TEST_F(MiscToolsTest, TimeStampsCountFrom1971) {
    // One day after the start of 1971 is 86400 seconds; the trailing 500 is less than a second and
    // is dropped.
    EXPECT_EQ(MiscTools::ConvertToUnixTimestamp(Date({1971, 1, 2, 0, 0, 0, 500})), 86400);
    EXPECT_EQ(MiscTools::ConvertFromUnixTimestamp(86400), Date({1971, 1, 2}));
}

TEST_F(MiscToolsTest, TheSightsCrossIsNeverSwitchedOn) {
    SceneObject& sight = app.Create("GunSightCross");
    SceneObject& other = app.Create("other", &sight);
    // Both objects are switched off first, so that the next call shows which of them can come
    // back. The null entry must be skipped.
    MiscTools::SetObjectsActivity(false, {&sight, nullptr, &other});
    MiscTools::SetObjectsActivity(true, {&sight, &other});
    EXPECT_FALSE(sight.IsSwitchedOn());
    // The parent is still off here, so IsSwitchedOn tells of the object's own switch and not of
    // its parents'.
    EXPECT_TRUE(other.IsSwitchedOn());
}

TEST_F(MiscToolsTest, AFullNameHasAllParents) {
    const SceneObject& other = app.Create("other", &app.Create("GunSightCross"));
    EXPECT_EQ(MiscTools::GetFullTransformName(&other), "GunSightCross/other");
    EXPECT_EQ(MiscTools::GetFullTransformName(nullptr), "(null)");
}

TEST_F(MiscToolsTest, PricesOfAnOffer) {
    struct Offer : ISpecialMarketOfferData {
        std::string Name() const override { return {}; }
        std::string KeyName() const override { return {}; }
        double ActualPrice() const override { return 4.99; }
        double OldPrice() const override { return 9.5; }
        double Benefit() const override { return 150; }
        std::string Currency() const override { return "XYZ"; }
        int Duration() const override { return 0; }
        std::string ProductID() const override { return "offer"; }
        const std::vector<SpecialMarketOfferItemData>& ItemsData() const override { return items; }
        std::vector<SpecialMarketOfferItemData> items;
    };
    auto& actual = app.Create("actual").Add<Ui2dTextMesh>();
    auto& old = app.Create("old").Add<Ui2dTextMesh>();
    MiscTools::LocalizionTextPrice("offer", Offer(), actual, old);
    EXPECT_EQ(actual.text, "") << "the store has not answered yet";

    // A known product shows the store's own price text, and its old price is 999.667 * 150 / 100 =
    // 1499.5, from the offer's Benefit. RUB is written before that amount, while for EUR the
    // offer's XYZ follows it. An unknown product falls back to the offer's two prices with a
    // dollar sign.
    const struct {
        const char* product;
        const char* currency;
        const char* actual;
        const char* old;
    } rows[] = {{"offer", "RUB", "999,67", "RUB 1499.5"},
                {"offer", "EUR", "999,67", "1499.50 XYZ"},
                {"unknown", "EUR", "$4.99", "$9.5"}};
    const auto store = std::make_shared<StoreController>();
    app.Create("Store").Add<IAPManager>().OnInitialized(store);
    for (const auto& row : rows) {
        // The manager was given this same store object, so replacing the products here is enough
        // for the next call to see them.
        store->products = {{"offer", "offer", true, "Offer", "999,67", 999.667, row.currency}};
        MiscTools::LocalizionTextPrice(row.product, Offer(), actual, old);
        EXPECT_EQ(actual.text, row.actual) << row.product;
        EXPECT_EQ(old.text, row.old) << row.product << row.currency;
    }
    EXPECT_TRUE(app.log.Has("Не удалось перевести валюту"));
}

TEST_F(MiscToolsTest, AnInterfaceElementBlinksByItsAlpha) {
    auto& label = app.Create("label").Add<Ui2dTextMesh>();
    label.Start(MiscTools::BlinkingRoutine(MiscTools::GetSceneObjectInterfaceElement(label.Object()), 0.5f));
    // The first step of the routine runs within Start, before any frame has passed. Blinking works
    // on alpha alone and leaves the object active.
    EXPECT_EQ(label.color.a, 0);
    EXPECT_TRUE(label.Object().IsActive());
    // 0.6 seconds is just past the interval of 0.5, so one change back has happened.
    app.RunFor(0.6);
    EXPECT_EQ(label.color.a, 1);
}
