/*
 * Breaks or withholds the server's replies around purchases and saved settings, and checks that
 * game and server agree in the end and that nothing is paid twice. A fault is switched on just
 * before the taps that it should hit and off again afterwards; then the stage's time runs past the
 * ten seconds after which the game gives up or repeats. Payments are measured against the profile
 * that GoTo keeps. Errors that a fault provokes are excused by their text.
 */
#include "engine/http/Web.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/settings/Settings.h"
#include "game/shop/Purchases.h"

using namespace engine;
using namespace game;
using Fault = server::StagedFault::Kind;

namespace {

class LostRepliesTest : public PurchasesFixture {
protected:
    // Starts from the main menu. Each tap on an option switches it over, so an odd number of calls
    // leaves it changed.
    void Confirm(const std::string& option) { TapEach({"btnSettings", option, "btnSubmit"}); }
    // Counts since the player's start, so callers compare two readings.
    std::ptrdiff_t CountSaves() {
        const auto& requests = player->In(Web::Script).requests;
        return std::ranges::count_if(requests, [](const WebRequest& one) { return one.Path() == "/player/save"; });
    }

    /// The server carries the purchase out, and its reply breaks off on the way.
    void BuyUnheard(const Purchase& purchase) {
        // Walks there before the fault begins, because the way can hold a purchase of its own, as
        // that of the delivery does.
        GoTo(purchase);
        stage.Server().Misbehave({Fault::CutJson});
        TapEach(purchase.buttons);
        stage.Server().Misbehave({});
        ExcuseErrors("JSON parse error");
        // The premise of these tests: the game does not yet show the purchase. A failed ASSERT
        // leaves just this helper, and the calling test goes on.
        ASSERT_FALSE(player->In(purchase.isOwned));
        // An open message would catch the next taps.
        if (!player->Message().empty()) Tap("btnOk");
    }
    // `otherGold` is for what else was bought since GoTo kept the profile, such as the new name.
    void ExpectOwnedFor(const Purchase& purchase, int otherGold = 0) {
        ExpectPaid(purchase.silver, purchase.gold + otherGold);
        EXPECT_TRUE(player->In(purchase.isOwned));
    }
};

TEST_F(LostRepliesTest, ASecondTapBringsThePurchaseAndCostsNothing) {
    for (const Purchase& purchase : PURCHASES) {
        SCOPED_TRACE(purchase.name);
        BuyUnheard(purchase);
        // The same taps again must charge nothing. For the pack, five pieces count as owned, so a
        // second pack of five would fail as well.
        TapEach(purchase.buttons);
        ExpectOwnedFor(purchase);
    }
}

TEST_F(LostRepliesTest, AnotherPurchaseBringsTheUnheardOneAlong) {
    constexpr int NAME_PRICE = 10;
    for (const Purchase& purchase : PURCHASES) {
        SCOPED_TRACE(purchase.name);
        BuyUnheard(purchase);
        // A new name costs ten gold and its reply tells of the lost purchase too. With the robot,
        // the account is then down by 3500 silver and 10 gold.
        player->In([] { Settings::Instance()->SetNickName("Ada", {}); });
        if (purchase.gold < 0) player->In([] { ProfileInfo::SaveToServer(); }); // which alone credits the store's sales
        stage.RunFor(0.3);
        ExpectOwnedFor(purchase, NAME_PRICE);
    }
}

TEST_F(LostRepliesTest, WhoGetsNoAnswerCanBuyAgainAfterTenSeconds) {
    for (const Purchase& purchase : PURCHASES) {
        SCOPED_TRACE(purchase.name);
        GoTo(purchase);
        player->losesReplies = true;
        TapEach(purchase.buttons);
        player->losesReplies = false;
        stage.RunFor(10);
        ExcuseErrors("aborted");
        // After ten seconds the hangar must have stopped waiting, so that the player can buy
        // again.
        EXPECT_FALSE(player->In(HangarController::Instance)->isWaitingForSaving);
        if (!player->Message().empty()) Tap("btnOk");
        if (player->In(purchase.isOwned)) continue; // a later reply has told him
        TapEach(purchase.buttons);
        ExpectOwnedFor(purchase);
    }
}

TEST_F(LostRepliesTest, WhoHasSeenHisPackCanBuyAnother) {
    const Purchase& pack = *std::ranges::find(PURCHASES, std::string_view("pack"), &Purchase::name);
    BuyUnheard(pack);
    // The first tap brings the unheard five pieces, the second buys five more: ten in all.
    for (int tap = 0; tap < 2; ++tap) TapEach(pack.buttons);
    EXPECT_EQ(player->In([] { return Pieces(3); }), 10);
}

TEST_F(LostRepliesTest, SettingsThatFollowALostSaveStay) {
    player = &AddInHangar();
    const auto choose = [&](int map) {
        player->In([&] {
            *ProfileInfo::lastMapId = map;
            ProfileInfo::SaveToServer();
        });
    };
    player->losesReplies = true;
    choose(111);
    // One frame lets the save of map 111 go out while replies are still being lost.
    stage.Frame();
    player->losesReplies = false;
    stage.RunFor(11);
    ExcuseErrors("aborted");
    // The newer choice must win, in the game and in the profile, over a repetition of the save
    // with 111.
    choose(112);
    stage.RunFor(1);
    EXPECT_EQ(player->In([] { return *ProfileInfo::lastMapId; }), 112);
    EXPECT_EQ(player->StoredProfile()["LastMapId"].AsInt(), 112);
}

/// Each of them would send one every ten seconds, if more than one repetition could wait.
TEST_F(LostRepliesTest, ASaveWithoutAnAnswerIsRepeatedUntilTheServerHasIt) {
    // A fault that answers at once allows a repetition every ten seconds, 60 / 10 = 6. Silence
    // takes ten seconds to give up and ten to wait, 60 / 20 = 3. An error code is an answer, so
    // nothing is repeated and the settings are not stored.
    const struct {
        Fault fault;
        int repetitions; ///< in a minute
    } cases[] = {{Fault::BadGateway, 6}, {Fault::Unavailable, 6}, {Fault::Silent, 3}, {Fault::ErrorCode, 0}};
    for (const auto& [fault, repetitions] : cases) {
        SCOPED_TRACE(NameOf(fault));
        if (player) player->Kill();
        player = &AddInHangar();
        stage.Server().Misbehave({.kind = fault, .error = 1000});
        Confirm("Voice");
        Confirm("HideMyFlag");
        stage.RunFor(20); // a silent server is given up after ten seconds, and both saves were asked for
        const auto before = CountSaves();
        stage.RunFor(60);
        EXPECT_EQ(CountSaves() - before, repetitions);
        stage.Server().Misbehave({});
        stage.RunFor(20);
        EXPECT_EQ(player->StoredProfile()["HideMyFlag"].AsBool(), repetitions > 0);
        EXPECT_EQ(player->StoredProfile()["VoiceDisabled"].AsBool(), repetitions > 0);
        // Once the server has the save, the repetitions must end.
        const auto after = CountSaves();
        stage.RunFor(20);
        EXPECT_EQ(CountSaves(), after);
    }
    ExcuseErrors("/player/log failed");
    ExcuseErrors("The server is being repaired");
}

TEST_F(LostRepliesTest, WhoQuitsBeforeTheRepetitionLosesNothing) {
    player = &AddInHangar();
    stage.Server().Misbehave({Fault::BadGateway});
    Confirm("HideMyFlag");
    stage.Server().Misbehave({});
    player->Press(Key::Escape);
    // Far less than the ten seconds until a repetition: the setting is stored because the player
    // is about to quit.
    stage.RunFor(0.3);
    EXPECT_FALSE(player->Message().empty());
    EXPECT_TRUE(player->StoredProfile()["HideMyFlag"].AsBool());
    ExcuseErrors("/player/log failed");
}

TEST_F(LostRepliesTest, SettingsStayHoweverOftenTheyAreConfirmedInVain) {
    player = &AddInHangar();
    stage.Server().Misbehave({Fault::CutJson});
    Confirm("HideMyFlag");
    stage.Server().Misbehave({Fault::BadGateway});
    // 71 is odd, so the voice ends up disabled.
    for (int times = 0; times < 71; ++times) Confirm("Voice");
    stage.Server().Misbehave({});
    stage.RunFor(11);
    EXPECT_TRUE(player->StoredProfile()["VoiceDisabled"].AsBool());
    EXPECT_TRUE(player->In([] { return *ProfileInfo::isVoiceDisabled; }));
    ExcuseErrors("/player/log failed");
}

TEST_F(LostRepliesTest, UnheardPurchasesBeforeAndAfterAnHourWithoutTheServerAreTold) {
    // Chosen by position: the table must keep the robot first and the camouflage fourth.
    const Purchase &robot = PURCHASES[0], &camouflage = PURCHASES[3];
    BuyUnheard(robot);
    stage.Server().Misbehave({Fault::BadGateway});
    Tap("btnBack");
    Confirm("HideMyFlag");
    stage.RunFor(3600);
    // GoTo would replace the player and his kept profile, so the way is tapped by hand and both
    // purchases are measured together: 3500 + 400 silver.
    TapEach(camouflage.way);
    stage.Server().Misbehave({Fault::CutJson});
    TapEach(camouflage.buttons);
    stage.Server().Misbehave({Fault::BadGateway});
    stage.RunFor(15);
    stage.Server().Misbehave({});
    stage.RunFor(11);
    ExpectPaid(robot.silver + camouflage.silver, 0);
    EXPECT_TRUE(player->In(robot.isOwned));
    EXPECT_TRUE(player->In(camouflage.isOwned));
    ExcuseErrors("/player/log failed");
    ExcuseErrors("JSON parse error");
}

} // namespace
