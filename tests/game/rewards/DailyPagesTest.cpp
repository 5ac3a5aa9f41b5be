#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/localization/Localizer.h"
#include "game/rewards/DailyBonusInfo.h"
#include "game/rewards/daily/RoulettItem.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

using DailyPagesTest = WholeGameFixture;

TEST_F(DailyPagesTest, TheLadderCanBeLookedAtWhenItsGiftIsTaken) {
    Player& player = AddInHangar();
    const Vector2 below = player.Find("btnWheel").value();
    player.Swipe(below, below + Vector2(0, 200)); // it is the last one
    player.Tap("btnDailyBonus");
    stage.RunFor(0.2);
    EXPECT_EQ(player.Page(), "DailyBonus");
    player.Tap("btnOk");
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(DailyPagesTest, TheWheelFollowsTheLanguage) {
    Player& player = AddInHangar();
    player.Tap("btnWheel");
    stage.RunFor(0.2);
    player.In([] { Localizer::SetLanguage(Localizer::LocalizationLanguage::Russian); });
    for (const auto* sector : player.Game().FindAll<RoulettItem>())
        EXPECT_EQ(sector->lblCount->text, player.In([&] { return sector->Data()->entity.Text(); }));
}

/// The wheel has one thing to win.
class WonConsumableTest : public WholeGameFixture {
protected:
    WonConsumableTest()
        : WholeGameFixture(R"({"WheelOfFortune": {"sectors": [{"sector": 1, "chance": 1, "backColor": "green",
              "type": "consumable", "consumable": {"id": 3, "amount": 2}}]}})") {}
};

TEST_F(WonConsumableTest, ItGoesIntoAFreeSlot) {
    Player& player = AddInHangar();
    player.TapEach({"btnWheel", "Spinning/btnOk", "Spinning/btnOk"});
    stage.Await("the prize", [&] { return player.Find("btnTakeRoulettAward").has_value(); });
    player.Tap("btnTakeRoulettAward");
    stage.RunFor(0.5);
    player.Restart();
    player.AwaitHangar();
    EXPECT_THAT(player.In([] { return *ConsumablesInventoryPanel::inventoryList; }), testing::ElementsAre(1, 2, 3));
}

} // namespace
