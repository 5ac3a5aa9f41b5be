#include "game/core/MiscTools.h"

#include <gmock/gmock.h>

#include "engine/text/Culture.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/data/ModuleType.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/shop/bank/IAPManager.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;
using testing::Each;

class MiscToolsTest : public AppFixture {};

TEST_F(MiscToolsTest, RoundsToSteps) {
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
    EXPECT_EQ(MiscTools::GetRandomIndex({}), 0);
    EXPECT_EQ(MiscTools::GetRandomIndex(std::vector{0, 0}), 0);
    std::array<int, 3> drawn{};
    const std::vector weights{200, 0, 600};
    for (int i = 0; i < 4000; ++i) ++drawn[static_cast<std::size_t>(MiscTools::GetRandomIndex(weights))];
    EXPECT_EQ(drawn[1], 0);
    EXPECT_NEAR(drawn[2], 3000, 150);

    const std::vector<std::string> values{"a", "b", "c"};
    const auto several = [&](std::vector<int> chances) {
        return MiscTools::GetRandomFromSeveral<std::string>(chances, values, 5);
    };
    EXPECT_THAT(several({0, 3, 0}), Each("b"));
    EXPECT_THAT(several({0, 0, 0}), Each("c"));
}

TEST_F(MiscToolsTest, NumbersAndTimes) {
    const std::pair<int, const char*> rows[] = {{12, "12"},          {999, "999"},           {1000, "1 000"},
                                                {123456, "123 456"}, {1234567, "1 234 567"}, {-123456, "-123 456"}};
    for (const auto& [number, text] : rows) EXPECT_EQ(MiscTools::GetCultureSpecificFormatOfNumberSpace(number), text);
    Culture::SetCurrent(*Culture::Find("en-US"));
    EXPECT_EQ(MiscTools::GetCultureSpecificFormatOfNumber(1234567), "1,234,567");
    EXPECT_EQ(MiscTools::ConvertToUnixTimestamp(Date({1971, 1, 2, 0, 0, 0, 500})), 86400);
    EXPECT_EQ(MiscTools::ConvertFromUnixTimestamp(86400), Date({1971, 1, 2}));
}

TEST_F(MiscToolsTest, Activity) {
    SceneObject& sight = app.Create("GunSightCross");
    SceneObject& other = app.Create("other", &sight);
    MiscTools::SetObjectsActivity(false, {&sight, nullptr, &other});
    MiscTools::SetObjectsActivity(true, {&sight, &other});
    EXPECT_FALSE(sight.IsSwitchedOn());
    EXPECT_TRUE(other.IsSwitchedOn());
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
        const std::vector<Item>& ItemsData() const override { return items; }
        std::vector<Item> items;
    };
    auto& actual = app.Create("actual").Add<Ui2dTextMesh>();
    auto& old = app.Create("old").Add<Ui2dTextMesh>();
    MiscTools::LocalizionTextPrice("offer", Offer(), actual, old);
    EXPECT_EQ(actual.text, "") << "the store has not answered yet";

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
        store->products = {{"offer", "offer", true, "Offer", "999,67", 999.667, row.currency}};
        MiscTools::LocalizionTextPrice(row.product, Offer(), actual, old);
        EXPECT_EQ(actual.text, row.actual) << row.product;
        EXPECT_EQ(old.text, row.old) << row.product << row.currency;
    }
    EXPECT_TRUE(app.log.Has("Не удалось перевести валюту"));
}

TEST(HelpToolsTest, Numbers) {
    EXPECT_FALSE(HelpTools::Approximately(1.f, 1.5f, 0.5f));
    EXPECT_TRUE(HelpTools::Approximately(1.f, 1.4f, 0.5f));
    const struct {
        float value, sensitivity, expected;
    } curve[] = {{0.5f, 0.25f, 0.3125f}, {0.5f, 0, 0.125f}, {1, 1, 0.98067f},        {-1, 1, -0.98067f},
                 {1, 0.75f, 0.99034f},   {0, 1, 0},         {0.3f, 0.5000005f, 0.3f}};
    for (const auto& [value, sensitivity, expected] : curve) {
        EXPECT_NEAR(HelpTools::ApplySensitivity(value, sensitivity), expected, 1e-5) << value << " " << sensitivity;
    }
    EXPECT_NEAR(HelpTools::PowerA(8, 1.0 / 3), 1.96134, 1e-5);
    const std::pair<float, float> angles[] = {{10, 10}, {350, 350}, {30, 20}, {-30, -20}, {190, -20}, {170, -20}};
    for (const auto& [angle, expected] : angles) EXPECT_EQ(HelpTools::ClampAngle(angle, -20, 20), expected) << angle;
    EXPECT_NEAR(HelpTools::SignedAngle({1, 0, 0}, {0, 0, 1}, {0, 1, 0}), -90, 1e-4);
}

TEST_F(MiscToolsTest, NamesAndColours) {
    EXPECT_EQ(HelpTools::ToUi2dColorFormatString({1, 0.5f, 0, 1}, "^C"), "^CFF7F00FF");
    EXPECT_EQ(HelpTools::ToUi2dColorFormatString({0.999f, 0, 0, 1}, "^C"), "^CFE0000FF");
    EXPECT_EQ(HelpTools::MakeFirstLetterBigAndSmallAnother("жАР"), "Жар");
    EXPECT_EQ(HelpTools::MakeFirstLetterBigAndSmallAnother(""), "");
    EXPECT_EQ(HelpTools::GameBundle("vehicles"), "gathmor/vehicles");

    const std::pair<const char*, ModuleType> names[] = {
        {"engine", ModuleType::Engine}, {"Turbo", ModuleType::None}, {"4", ModuleType::None}, {"", ModuleType::None}};
    for (const auto& [name, type] : names) {
        EXPECT_EQ(HelpTools::GetParsedEnumValue(name, ModuleType::None, true, true), type) << name;
    }
    EXPECT_EQ(app.log.Count("Can't parse value"), 3);
    ModuleType type{};
    EXPECT_FALSE(HelpTools::TryParseToEnum("engine", type, false));
}
