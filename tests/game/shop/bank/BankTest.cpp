/*
 * Plays through the bank as a customer meets it: moving between tabs, offers that run out, kits,
 * VIP and the offer wall. The tests tap buttons, let the stage's time run, and compare the page,
 * the cards' texts and the profile. Many cases rest on timing, where a scripted delay of the
 * store's answer is set against the end of an offer. Such numbers belong together: changing one
 * alone can make a test pass by the moment it is about.
 */
#include "engine/ports/OfferWall.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/value/Json.h"
#include "game/boot/Loading.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/VIPManager.h"
#include "game/shop/bank/BankFixture.h"
#include "server/GameServer.h"

using namespace engine;
using namespace game;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

using BankTest = BankFixture;

TEST_F(BankTest, BackOnTheVipTabReturnsToTheTabSelectedBefore) {
    Player& player = AddInBank();
    player.Tap("Tabs/Vip");
    player.Press(Key::Escape);
    EXPECT_EQ(CurrentTab(player), Tab::Gold) << "which the bank opened with";
    player.Tap("Tabs/Silver");
    player.Tap("Tabs/Vip");
    EXPECT_FALSE(player.Find("Tabs/Gold"));
    player.Press(Key::Escape);
    EXPECT_EQ(CurrentTab(player), Tab::Silver);
    // This second Escape leaves the bank, as the Vip tab has already given way to Silver.
    player.Press(Key::Escape);
    // Now the bank opens on the Vip tab directly. Silver was selected in the earlier visit, which
    // no longer counts, so Escape leads to the main menu and not to a tab.
    player.Tap("btnBuyVip");
    EXPECT_EQ(CurrentTab(player), Tab::Vip);
    player.Press(Key::Escape);
    EXPECT_EQ(player.Page(), "MainMenu");
}

class EndingOffersTest : public BankFixture {
protected:
    // The discounts end at a fixed time, the stage's start plus 6 seconds, while the kits are
    // given a duration of 6 seconds. Running the stage for 6 seconds from the open bank takes both
    // past their end. The doubled braces are fmt's way to write a literal brace.
    EndingOffersTest()
        : BankFixture(fmt::format(R"({{"DiscountOfferItems": {{"endTime": {}}}, "Kits": {{"offerSeconds": 6}}}})",
                                  playtest::Stage::START_TIME + 6)) {}
};

TEST_F(EndingOffersTest, CardsShowTheirOfferUntilItEnds) {
    Player& player = AddInBank();
    EXPECT_THAT(TextsOn(player, "brimvale.gold_2"), Contains(HasSubstr("+50 ")));
    player.Tap("Tabs/Vip");
    // The card shows the raised and the usual number of days side by side, 33 and 30, and silver_2
    // does the same with 50,000 + 10,000 = 60,000.
    EXPECT_THAT(TextsOn(player, "brimvale.vip_30"), testing::IsSupersetOf({"33", "30", "$5.99"}));
    player.In([] { Bank::GoToBank(PriceCurrency::Silver); });
    EXPECT_THAT(TextsOn(player, "brimvale.silver_2"), testing::IsSupersetOf({"60,000", "50,000"}));
    EXPECT_THAT(TextsOn(player, "brimvale.silver_2"), Contains(HasSubstr("+10,000 ")));
    stage.RunFor(6);
    // The whole list is compared here, so the empty text counts too: a label stays on the card
    // with nothing in it once the offer is over.
    EXPECT_THAT(TextsOn(player, "brimvale.silver_2"), testing::UnorderedElementsAre("50,000", "", "$2.99"));
    player.Tap("Tabs/Vip");
    EXPECT_THAT(TextsOn(player, "brimvale.vip_30"), Not(Contains("33")));
}

// Kits end while their tab is open. The page must close by itself, and the bank opened afterwards
// must have no Kits tab.
TEST_F(EndingOffersTest, TheLastKitTakesItsTabAlongAndClosesThePage) {
    Player& player = AddInBank();
    player.Tap("Tabs/Kits");
    EXPECT_TRUE(player.Find("brimvale.vip_kit"));
    stage.RunFor(6);
    EXPECT_EQ(player.Page(), "MainMenu");
    player.Tap("btnBank");
    EXPECT_FALSE(player.Find("Tabs/Kits"));
}

// The tab to return to is Kits, which is gone by the time Escape is pressed, so the way back ends
// at Gold.
TEST_F(EndingOffersTest, BackOnTheVipTabPassesOverTheTabOfKitsThatEnded) {
    Player& player = AddInBank();
    player.TapEach({"Tabs/Kits", "Tabs/Vip"});
    stage.RunFor(6);
    player.Press(Key::Escape);
    EXPECT_EQ(CurrentTab(player), Tab::Gold);
}

TEST_F(BankTest, AKitsPageGoesBackOnceWhenItIsBought) {
    Player& player = AddInBank();
    ScriptPurchase(player, {.delay = 0.5});
    player.Tap("Tabs/Kits");
    player.Tap("brimvale.vehicle_kit");
    EXPECT_THAT(TextsOn(player, "VehicleKitPage"), Contains("Ibex"));
    // The last btnBuy falls into the half second in which the store has not answered. The page
    // must still go back a single step, to the bank and not beyond it.
    player.TapEach({"btnBuy", "btnYes", "btnBuy"});
    stage.RunFor(1);
    EXPECT_EQ(player.Page(), "Bank");
    EXPECT_TRUE(player.In([] { return ProfileInfo::vehicleUpgrades->contains(3); }));
    EXPECT_FALSE(player.Find("brimvale.vehicle_kit"));
    EXPECT_TRUE(player.Find("brimvale.gold_kit"));
}

TEST_F(EndingOffersTest, ACardThatEndsWhileTheStoreIsOpenGivesWhatItShowed) {
    Player& player = AddInBank();
    const int silver = player.In(ProfileInfo::Silver);
    // The answer comes after 8 seconds, 2 after the offer's end, and the run of 9 seconds covers
    // both. What counts is the offer at the time of buying: 60,000 silver and not the usual
    // 50,000.
    ScriptPurchase(player, {.delay = 8});
    player.In([] { Bank::GoToBank(PriceCurrency::Silver); });
    Buy(player, "brimvale.silver_2");
    stage.RunFor(9);
    EXPECT_EQ(player.In(ProfileInfo::Silver), silver + 60'000);
}

// The same timing for a kit: its offer is over at 6 seconds, the store answers at 8, and vehicle 3
// must still arrive.
TEST_F(EndingOffersTest, AKitThatEndsWhileTheStoreIsOpenIsDelivered) {
    Player& player = AddInBank();
    ScriptPurchase(player, {.delay = 8});
    player.TapEach({"Tabs/Kits", "brimvale.vehicle_kit", "btnBuy", "btnYes"});
    stage.RunFor(9);
    EXPECT_TRUE(player.In([] { return ProfileInfo::vehicleUpgrades->contains(3); }));
}

TEST_F(BankTest, AKitIsGoneWithItsPurchaseThoughTheGoodsAreStillOnTheWay) {
    Player& player = AddInBank();
    // With /player/save left unanswered the delivery can't be completed, yet the kit must already
    // be off the shelf and its page closed.
    stage.Server().Misbehave({server::StagedFault::Kind::Silent, "/player/save"});
    player.TapEach({"Tabs/Kits", "brimvale.vehicle_kit", "btnBuy", "btnYes"});
    stage.RunFor(0.5);
    EXPECT_EQ(player.Page(), "Bank");
    EXPECT_FALSE(player.Find("brimvale.vehicle_kit"));
}

TEST_F(BankTest, ARobotOfAKitIsSoldOnce) {
    Player& player = AddInBank();
    // Five seconds leave room to walk to the shop and buy vehicle 3 there before the store answers
    // for the kit that contains it.
    ScriptPurchase(player, {.delay = 5});
    player.TapEach({"Tabs/Kits", "brimvale.vehicle_kit", "btnBuy", "btnYes"});
    player.In(GUIPager::ToMainMenu);
    player.TapEach({"btnShopWindow", "btnVehicle_3", "btnBuy"});
    stage.RunFor(0.5);
    // Read after the shop's purchase, so that its cost stays out of the comparison at the end,
    // which shows that the refused kit changed no silver.
    const int silver = player.In(ProfileInfo::Silver);
    player.TapEach({"btnBack", "btnBank", "Tabs/Kits"});
    EXPECT_FALSE(player.Find("brimvale.vehicle_kit"));
    stage.Await("the store's answer", [&] { return !player.Message().empty(); });
    EXPECT_THAT(player.Message(), HasSubstr("You get your money back"));
    // A refused purchase must not be confirmed to the store, and it must not stay pending either,
    // or it would come up again.
    EXPECT_THAT(CallsOf(player, StorePurchasing::PORT, "Confirm"), testing::IsEmpty());
    EXPECT_TRUE(player.In(StorePurchasing::Pending).empty());
    EXPECT_EQ(player.In(ProfileInfo::Silver), silver);
}

TEST_F(BankTest, KitsShowThemselvesAtEachFourthReturnToTheHangar) {
    Player& player = AddCustomer();
    // The start in AddCustomer is not a return. Of the five reloads that follow, the fourth opens
    // the bank, and the fifth shows the main menu again, so the bank doesn't keep opening from
    // then on.
    for (const char* page : {"MainMenu", "MainMenu", "MainMenu", "Bank", "MainMenu"}) {
        player.In([] {
            *VIPManager::IsHangarReloadRequired = true;
            Loading::LoadScene(GameFacts::HangarSceneName());
        });
        stage.RunFor(0.5);
        player.AwaitHangar();
        stage.RunFor(0.2);
        EXPECT_EQ(player.Page(), page);
    }
}

TEST_F(BankTest, BoughtVipBringsItsHangarAndTank) {
    Player& player = AddCustomer();
    player.Tap("btnVipShop");
    Buy(player, "brimvale.vip_3");
    stage.RunFor(1);
    // The purchase alone doesn't reload the hangar under the open bank; the VIP scene is loaded
    // once Escape leads back to the main menu.
    EXPECT_EQ(player.Page(), "Bank") << "it comes with the main menu";
    player.Press(Key::Escape);
    stage.RunFor(0.5);
    player.AwaitHangar();
    EXPECT_EQ(player.Scene(), "scnh_zgm_premium_lvl5");
    EXPECT_EQ(player.In(ProfileInfo::MaxFuel), 12);
    EXPECT_FALSE(player.Find("btnBuyVip"));
    player.Tap("btnVipShop");
    stage.RunFor(2);
    // Three days less the few seconds played since the purchase are shown as 2 days and 23 hours.
    EXPECT_THAT(TextsOn(player, "VipTimer"), Contains("VIP: 2d 23h"));
}

float CrownAlpha(playtest::Player& player) { return player.Game().Find("LevelCrown")->Get<Ui2dSprite>()->color.a; }

TEST_F(BankTest, VipRunsOutAlsoDuringAPause) {
    for (const int paused : {0, 600}) {
        // The end lies 5 seconds of play beyond the pause: with 600 it is 605 seconds away, of
        // which 600 are skipped and 5 are run. With 0 the same steps check VIP without a real
        // pause.
        Player& player = AddCustomer({{"VipExpiration", stage.UnixTime() + 5 + paused}, {"Fuel", 12}, {"MaxFuel", 12}});
        EXPECT_EQ(CrownAlpha(player), 1);
        player.In([&] { player.Game().Pause(paused); });
        stage.Skip(paused);
        stage.RunFor(5);
        EXPECT_FALSE(player.In(ProfileInfo::IsPlayerVIP)) << paused;
        player.AwaitHangar();
        // The fuel of 12 fits the VIP tank only and is cut to 10 when VIP ends.
        EXPECT_EQ(player.In(ProfileInfo::Fuel), 10);
        EXPECT_NEAR(CrownAlpha(player), VIPManager::TRANSPARENCY_RATE, 0.01);
    }
}

TEST_F(BankTest, VipThatIsBoughtAgainInItsHangarEndsTheBlinkingWithBrightSigns) {
    Player& player = AddCustomer({{"VipExpiration", stage.UnixTime() + 4}, {"MaxFuel", 12}});
    player.Tap("btnVipShop");
    stage.Await("the end of VIP", [&] { return !player.In(ProfileInfo::IsPlayerVIP); });
    Buy(player, "brimvale.vip_3");
    // A blinking crown also reaches an alpha of 1, so one look would prove little. The second, a
    // second later, must find it just as bright, and the bank still open.
    for (int second = 0; second < 2; ++second) {
        stage.RunFor(1);
        EXPECT_EQ(player.Page(), "Bank");
        EXPECT_EQ(CrownAlpha(player), 1);
    }
}

// Compare the pause test, where the fuel falls from 12 to 10: a player who also owns tank 6 keeps
// all 12.
TEST_F(BankTest, TheRobotWithTheLargeTankKeepsItWhenVipEnds) {
    Player& player = AddCustomer({{"VipExpiration", stage.UnixTime() + 4},
                                  {"Fuel", 12},
                                  {"MaxFuel", 12},
                                  {"Tanks", ReadJson(R"({"1": {"tankId": 1}, "6": {"tankId": 6}})").value}});
    stage.Await("the end of VIP", [&] { return !player.In(ProfileInfo::IsPlayerVIP); });
    EXPECT_EQ(player.In(ProfileInfo::Fuel), 12);
}

TEST_F(BankTest, WhatVipGivesBlinksOnlyWhileItsTabIsShown) {
    Player& player = AddCustomer();
    const float usual = CrownAlpha(player);
    player.Tap("btnVipShop");
    EXPECT_EQ(CrownAlpha(player), 0);
    stage.RunFor(1);
    EXPECT_EQ(CrownAlpha(player), 1);
    // Leaving and coming back starts the blinking a second time, and btnBank then leaves the Vip
    // tab. The crown must return to exactly the alpha it had before the first visit, not to one
    // caught in mid-blink.
    player.Press(Key::Escape);
    player.Tap("btnVipShop");
    player.Tap("btnBank");
    stage.RunFor(1.5);
    EXPECT_EQ(CrownAlpha(player), usual);
}

class OfferWallTest : public BankFixture {
protected:
    OfferWallTest() : BankFixture(R"({"AdsServices": {"TapJoy": {"show": true}}})") {}
};

TEST_F(OfferWallTest, ItsCardComesWithItsContentAndOpensItByATapAlone) {
    // The scripts go in through `prepare`, as the first connection has to fail already. Once
    // Connect is scripted to succeed, the game's own next attempt within 2.5 seconds brings the
    // card.
    Player& player = AddInBank({}, [] {
        Ports::SetScript(OfferWall::PORT, "Connect", {.error = "no network"});
        Ports::SetScript(OfferWall::PORT, "RequestContent", {.result = true});
    });
    EXPECT_FALSE(player.Find("OfferWallLot"));
    player.In([] { Ports::SetScript(OfferWall::PORT, "Connect", {}); });
    stage.RunFor(2.5);
    const Vector2 card = player.Find("OfferWallLot").value();
    // Dragging the list by 40 to the left starts on the card but must not count as a tap on it.
    player.Swipe(card, card - Vector2(40, 0));
    EXPECT_THAT(CallsOf(player, OfferWall::PORT, "ShowContent"), testing::IsEmpty());
    player.Tap("OfferWallLot");
    player.Tap("OfferWallLot");
    stage.RunFor(0.2);
    EXPECT_EQ(CallsOf(player, OfferWall::PORT, "ShowContent").size(), 2u);
    // One request filled the wall before the first tap, and each of the two showings is followed
    // by another, which makes three.
    EXPECT_EQ(CallsOf(player, OfferWall::PORT, "RequestContent").size(), 3u);

    player.Press(Key::Escape);
    player.In([] { Bank::GoToLot(Tab::Gold, "brimvale.gold_1"); });
    EXPECT_LE(player.Find("brimvale.gold_1").value().x, 1280 - 125) << "the fifth card is scrolled into view";
}

} // namespace
