/*
 * Drives a player with too little fuel to the refill page and checks the countdown, the single
 * sale of a tank, the detour through the bank and a purchase whose reply never came. AddAtThePump
 * sets gold and fuel, and the tests then compare what the player's profile holds.
 */
#include "game/hangar/HangarController.h"
#include "game/shop/bank/BankFixture.h"
#include "game/shop/bank/RefillGasTank.h"
#include "server/GameServer.h"

using namespace engine;
using namespace game;

namespace {

class RefillGasTankTest : public BankFixture {
protected:
    Player& AddAtThePump(int gold) {
        Player& player = AddCustomer({{"Gold", gold}, {"Fuel", 0.25}, {"LastVisit", ToClock(stage.UnixTime())}});
        player.In([] { HangarController::Instance()->EnterBattle(GameManager::MapId::scnb_zgm_factory); });
        stage.RunFor(0.1);
        EXPECT_EQ(player.Page(), "RefillGasTank");
        return player;
    }
};

TEST_F(RefillGasTankTest, CountsDownAndSellsOneFullTank) {
    Player& player = AddAtThePump(9);
    // A missing unit takes 900 seconds: the next needs 0.75 * 900 = 675, shown as 11:15 and
    // falling, and a full tank 9.75 * 900 = 8775.
    EXPECT_THAT(TextsOn(player, "RefillGasTank"), testing::Contains(testing::StartsWith("11:1")));
    EXPECT_NEAR(player.In(RefillGasTank::RefillSecondsRemainingFull), 9.75 * 900, 5);
    stage.Server().Misbehave({.kind = server::StagedFault::Kind::Late, .seconds = 0.5});
    player.Tap("btnBuy");
    // The reply is half a second late, so this tap falls into the wait. Gold going from 9 to 6
    // shows one price of 3.
    player.Tap("btnBuy");
    stage.RunFor(1);
    EXPECT_EQ(player.In(ProfileInfo::Fuel), 10);
    EXPECT_EQ(Gold(player), 6);
    player.Tap("btnFuel");
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(RefillGasTankTest, TooLittleGoldLeadsToTheBank) {
    Player& player = AddAtThePump(2);
    player.Tap("btnBuy");
    EXPECT_EQ(player.Page(), "Bank");
    Buy(player, "brimvale.gold_1");
    player.Press(Key::Escape);
    player.Tap("btnBuy");
    stage.RunFor(0.2);
    // 2 + 100 from the bank - 3 for the tank.
    EXPECT_EQ(Gold(player), 99);
}

TEST_F(RefillGasTankTest, AGameKilledBeforeTheReplyFindsItsFuel) {
    Player& player = AddAtThePump(9);
    player.losesReplies = true;
    player.Tap("btnBuy");
    player.losesReplies = false;
    player.Restart();
    player.AwaitHangar();
    EXPECT_EQ(player.In(ProfileInfo::Fuel), 10);
    EXPECT_EQ(Gold(player), 6);
}

TEST_F(RefillGasTankTest, PromisesNoFuelForAnInvitationThatNobodyCanSend) {
    EXPECT_FALSE(AddAtThePump(9).Find("btnInvite"));
}

} // namespace
