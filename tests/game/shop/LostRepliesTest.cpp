#include "game/hangar/HangarController.h"
#include "game/hangar/settings/Settings.h"
#include "game/shop/Purchases.h"

using namespace engine;
using namespace game;

namespace {

class LostRepliesTest : public PurchasesFixture {
protected:
    /// The server carries the purchase out, and its reply breaks off on the way.
    void BuyUnheard(const Purchase& purchase) {
        GoTo(purchase);
        stage.Server().Misbehave({server::StagedFault::Kind::CutJson});
        TapEach(purchase.buttons);
        stage.Server().Misbehave({});
        ExcuseErrors("JSON parse error");
        ASSERT_FALSE(player->In(purchase.isOwned));
        if (!player->Message().empty()) Tap("btnOk");
    }
    void ExpectOwnedFor(const Purchase& purchase, int otherGold = 0) {
        ExpectPaid(purchase.silver, purchase.gold + otherGold);
        EXPECT_TRUE(player->In(purchase.isOwned));
    }
};

TEST_F(LostRepliesTest, ASecondTapBringsThePurchaseAndCostsNothing) {
    for (const Purchase& purchase : PURCHASES) {
        SCOPED_TRACE(purchase.name);
        BuyUnheard(purchase);
        TapEach(purchase.buttons);
        ExpectOwnedFor(purchase);
    }
}

TEST_F(LostRepliesTest, AnotherPurchaseBringsTheUnheardOneAlong) {
    constexpr int NAME_PRICE = 10;
    for (const Purchase& purchase : PURCHASES) {
        SCOPED_TRACE(purchase.name);
        BuyUnheard(purchase);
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
    stage.Frame();
    player->losesReplies = false;
    stage.RunFor(11);
    ExcuseErrors("aborted");
    choose(112);
    stage.RunFor(1);
    EXPECT_EQ(player->In([] { return *ProfileInfo::lastMapId; }), 112);
    EXPECT_EQ(player->StoredProfile()["LastMapId"].AsInt(), 112);
}

} // namespace
