/*
 * Plays the daily gift ladder and the prize wheel through the running game, with taps on named
 * buttons and checks on what the page, the inventory or the robot shows afterwards. The first two
 * tests need only an ordinary hangar. The others build on WheelFixture, which gives the wheel a
 * single sector, so the draw has one possible outcome; AddWinner then spins and takes the prize.
 */
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/hangar/HangarVehicle.h"
#include "game/localization/Localizer.h"
#include "game/rewards/DailyBonusInfo.h"
#include "game/rewards/daily/RoulettItem.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/vehicles/cosmetics/BodykitController.h"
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
    // The wheel's page is already open here, so labels that were filled in only on opening would
    // keep the old language.
    player.In([] { Localizer::SetLanguage(Localizer::LocalizationLanguage::Russian); });
    for (const auto* sector : player.Game().FindAll<RoulettItem>())
        EXPECT_EQ(sector->lblCount->text, player.In([&] { return sector->Data()->entity.Text(); }));
}

/// The wheel has one thing to win.
class WheelFixture : public WholeGameFixture {
protected:
    // `prize` is spliced into the sector's object as bare pairs without braces of its own; the
    // text after it closes sector, list, wheel and root.
    explicit WheelFixture(const std::string& prize)
        : WholeGameFixture(R"({"WheelOfFortune": {"sectors": [{"sector": 1, "chance": 1, "backColor": "green", )" +
                           prize + "}]}}") {}

    Player& AddWinner() {
        Player& player = AddInHangar();
        player.TapEach({"btnWheel", "Spinning/btnOk", "Spinning/btnOk"});
        stage.Await("the prize", [&] { return player.Find("btnTakeRoulettAward").has_value(); });
        player.Tap("btnTakeRoulettAward");
        stage.RunFor(0.5);
        return player;
    }
};

class WonConsumableTest : public WheelFixture {
protected:
    WonConsumableTest() : WheelFixture(R"("type": "consumable", "consumable": {"id": 3, "amount": 2})") {}
};

TEST_F(WonConsumableTest, ItGoesIntoAFreeSlot) {
    Player& player = AddWinner();
    // After a restart the list can hold the prize only if it outlived the session that won it.
    player.Restart();
    player.AwaitHangar();
    EXPECT_THAT(player.In([] { return *ConsumablesInventoryPanel::inventoryList; }), testing::ElementsAre(1, 2, 3));
}

class WonCamouflageTest : public WheelFixture {
protected:
    WonCamouflageTest() : WheelFixture(R"("type": "cam", "camouflage": {"id": 3, "lifetime": 3600})") {}
};

TEST_F(WonCamouflageTest, TheRobotWearsItAtOnceUntilItsTimeEnds) {
    Player& player = AddWinner();
    const BodykitController& look = *player.In(VehicleShop::HangarVehicleInView)->BodykitController;
    EXPECT_EQ(look.CurrentCamoId(), 3);
    // One frame of 3600 seconds spans the whole lifetime of the prize; the second after it gives
    // the game ordinary frames in which to take the camouflage off.
    stage.Frame(60 * 60);
    stage.RunFor(1);
    EXPECT_EQ(look.CurrentCamoId(), 0);
}

} // namespace
