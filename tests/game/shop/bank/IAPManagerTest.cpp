/*
 * Follows a purchase from the tap on a card to the credited gold, and breaks it at each stage: in
 * the store, on the server, by a restart or by a change of account. Store answers are scripted on
 * the purchasing port and server faults are set on the stage. The rule under test is that a
 * payment is credited once, however often it is answered or retried. Gold tells what was credited,
 * and the recorded Purchase and Confirm calls tell what the store was asked.
 */
#include "engine/storage/Folder.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/boot/Loading.h"
#include "game/data/options/GameFacts.h"
#include "game/net/server/HttpManager.h"
#include "game/shop/bank/BankFixture.h"
#include "game/shop/bank/IAPManager.h"
#include "server/GameServer.h"

using namespace engine;
using namespace game;

namespace {

using IAPManagerTest = BankFixture;
constexpr const char* STORE = StorePurchasing::PORT;
// Credits 100 gold at a price of 0.99, the figures that the tests below count in.
constexpr const char* HUNDRED_GOLD = "brimvale.gold_1";

TEST_F(IAPManagerTest, APurchaseIsConfirmedCreditedAndReportedWithoutItsReceipt) {
    Player& player = AddInBank();
    Buy(player, HUNDRED_GOLD);
    stage.RunFor(0.5);
    EXPECT_EQ(Gold(player), 100);
    EXPECT_EQ(CallsOf(player, STORE, "Confirm").size(), 1u);
    // The same price goes out as a number to one service and as text to the other, so each is
    // compared in its own type.
    EXPECT_EQ(CallsOf(player, "Tapjoy", "TrackPurchase").at(0)["price"].AsDouble(), 0.99);
    EXPECT_EQ(CallsOf(player, "Attribution", "TrackRichEvent").at(0)["values"]["af_revenue"].AsText(), "0.99");
    // MatchesRegex has to match the whole text, so anything beyond a plain hexadecimal id, such as
    // a receipt, would fail.
    EXPECT_THAT(CallsOf(player, "WebAnalytics", "LogItem").at(0)["transactionId"].AsText(),
                testing::MatchesRegex("[0-9a-f]+"));
}

TEST_F(IAPManagerTest, TheStandInSaysThatNothingIsChargedAndTakesANo) {
    Player& player = AddInBank();
    player.Tap(HUNDRED_GOLD);
    EXPECT_THAT(player.Message(), testing::HasSubstr("nothing is charged"));
    player.Tap("btnNo");
    stage.RunFor(0.5);
    EXPECT_EQ(Gold(player), 0);
    // The question comes before the store is called, so a No leaves no Purchase behind. The
    // purchase that follows shows that it doesn't block the next one either.
    EXPECT_THAT(CallsOf(player, STORE, "Purchase"), testing::IsEmpty());
    Buy(player, HUNDRED_GOLD);
    stage.RunFor(0.5);
    EXPECT_EQ(Gold(player), 100);
}

TEST_F(IAPManagerTest, HoweverTheStoreAnswersADoubleTapPaysAtMostOnce) {
    const struct {
        const char* store;
        PortScript script;
        int gold;
        // Counts the Purchase calls after one more tap. It is 2 where the first purchase has ended
        // and a new one may start, and 1 where the store never answers and the first is still
        // running.
        std::size_t purchasesAfterNextTap;
    } rows[] = {
        {"late", {.delay = 1.5}, 100, 2},
        {"twice", {.delay = 0.5, .times = 2}, 100, 2},
        {"on its own thread", {.delay = 0.5, .fromThread = true}, 100, 2},
        {"cancelled", {.delay = 0.5, .error = "UserCancelled"}, 0, 2},
        {"never", {.times = 0}, 0, 1},
    };
    for (const auto& row : rows) {
        Player& player = AddInBank();
        ScriptPurchase(player, row.script);
        Buy(player, HUNDRED_GOLD);
        // The second half of the double tap, made while the first purchase is under way.
        player.Tap(HUNDRED_GOLD);
        stage.RunFor(2);
        EXPECT_EQ(Gold(player), row.gold) << row.store;
        EXPECT_EQ(player.StoredProfile()["Gold"].AsInt(), row.gold) << row.store;
        player.Tap(HUNDRED_GOLD);
        // The question appears only if a new purchase may start, so in the "never" row there is
        // nothing to agree to.
        if (player.Find("btnYes")) player.Tap("btnYes");
        EXPECT_EQ(CallsOf(player, STORE, "Purchase").size(), row.purchasesAfterNextTap) << row.store;
        player.Kill();
    }
}

TEST_F(IAPManagerTest, APurchaseThatWasCutOffComesOnceAfterTheRestart) {
    using Kind = server::StagedFault::Kind;
    // Either the report of the purchase or the saving of the profile is cut, each once without an
    // answer and once with a late one.
    for (const server::StagedFault& cut : {server::StagedFault{Kind::Silent, "/store/testPurchase"},
                                           {Kind::Late, "/store/testPurchase"},
                                           {Kind::Silent, "/player/save"},
                                           {Kind::Late, "/player/save"}}) {
        Player& player = AddInBank();
        stage.Server().Misbehave(cut);
        Buy(player, HUNDRED_GOLD);
        stage.RunFor(0.3);
        EXPECT_EQ(Gold(player), 0);
        player.Kill();
        stage.RestartServer();
        // The first start must bring the 100 gold. The second must leave it at 100, for a purchase
        // still kept as pending would make it 200.
        for (int start = 0; start < 2; ++start) {
            player.Restart();
            player.AwaitHangar();
            EXPECT_EQ(Gold(player), 100) << NameOf(cut.kind) << cut.path;
        }
        player.Kill();
    }
}

TEST_F(IAPManagerTest, WhoHasPaidWhileTheServerIsAwayIsToldAndNeedNotPayAgain) {
    Player& player = AddInBank();
    stage.Server().Misbehave({server::StagedFault::Kind::BadGateway});
    Buy(player, HUNDRED_GOLD);
    stage.RunFor(0.5);
    EXPECT_THAT(player.Message(), testing::HasSubstr("Can't reach the game's server"));
    stage.Server().Misbehave({});
    player.Tap("btnOk");
    Buy(player, HUNDRED_GOLD);
    stage.RunFor(0.5);
    EXPECT_EQ(Gold(player), 100);
    // The customer agreed twice but the store was asked once: the second attempt takes up the
    // payment already made.
    EXPECT_EQ(CallsOf(player, STORE, "Purchase").size(), 1u);
}

TEST_F(IAPManagerTest, WhatWasNotReportedYetWaitsForItsPayer) {
    Player& player = AddInBank();
    Player& other = AddCustomer();
    const auto passwordOf = [&](Player& owner, const std::string& email) {
        owner.In([&] { Http::Manager::Register(email, {}); });
        stage.RunFor(0.5);
        // The server's letters are numbered from 1 and places from 0. The password is the 10
        // characters after the letter's last space, so a change to the letter's wording can break
        // this.
        const std::string letter =
            Folder(stage.folder + "/server").Read(fmt::format("letters/{}.txt", owner.place + 1)).value();
        return letter.substr(letter.rfind(' ') + 1, 10);
    };
    const std::string payers = passwordOf(player, "ann@example.com"), others = passwordOf(other, "bob@example.com");
    const auto logIn = [&](const std::string& email, const std::string& password) {
        player.In([&] { Http::Manager::Login(email, password, {}); });
        stage.RunFor(0.5);
        player.Restart();
        player.AwaitHangar();
        return player.In([] { return *ProfileInfo::profileId; });
    };
    // The payment is made but its report gets no answer, so it is still waiting on this device
    // when the accounts change.
    stage.Server().Misbehave({server::StagedFault::Kind::Silent, "/store/testPurchase"});
    Buy(player, HUNDRED_GOLD);
    stage.RunFor(0.5);
    stage.Server().Misbehave({});
    other.Kill();
    // Under the second account the waiting payment must not be credited. It has to survive that
    // login and be paid out when the first account returns.
    EXPECT_EQ(logIn("bob@example.com", others), 2);
    EXPECT_EQ(Gold(player), 0);
    EXPECT_EQ(logIn("ann@example.com", payers), 1);
    EXPECT_EQ(Gold(player), 100);
}

TEST_F(IAPManagerTest, APaymentThatAnEarlierVersionHasStoredIsDelivered) {
    Player& player = AddCustomer();
    player.In([] {
        // The stored form maps a transaction's id to its product and names no payer. Such an entry
        // must stay readable and is credited to whoever plays, here 100 gold.
        Prefs::SetText("StorePendingPurchases", R"({"1f": "brimvale.gold_1"})");
        // Written out before the restart, which has to find it in the storage.
        Prefs::Flush();
    });
    player.Restart();
    player.AwaitHangar();
    EXPECT_EQ(Gold(player), 100);
}

TEST_F(IAPManagerTest, AnAnswerThatOutlivesItsHangarEndsThePurchase) {
    Player& player = AddInBank();
    for (const char* error : {"", "UserCancelled", ""}) {
        ScriptPurchase(player, {.delay = 0.2, .error = error});
        Buy(player, HUNDRED_GOLD);
        // The hangar is reloaded right after the Yes, so the answer, 0.2 seconds later, meets
        // another scene than the one that asked.
        player.In([] { Loading::LoadScene(GameFacts::HangarSceneName()); });
        stage.RunFor(0.5);
        player.AwaitHangar();
        player.In([] { Bank::GoToBank(Tab::Gold); });
        stage.RunFor(0.2);
    }
    // The cancelled round credits nothing and the other two 100 each. Each further Buy also needs
    // the purchase before it to have ended, as no question is shown while one is running.
    EXPECT_EQ(Gold(player), 200);
}

TEST_F(IAPManagerTest, AnOlderPurchaseDoesNotEndTheRunningOne) {
    Player& player = AddInBank();
    // With no answer at all, this purchase stays the running one for the rest of the test.
    ScriptPurchase(player, {.times = 0});
    Buy(player, HUNDRED_GOLD);
    // A different product is processed in between, as when an older payment is delivered.
    // FindProduct's result is dereferenced, so the id has to be in the catalogue.
    player.In([] { IAPManager::Instance()->ProcessPurchase(*IAPManager::FindProduct("brimvale.silver_1")); });
    stage.RunFor(0.2);
    player.Tap("brimvale.gold_2");
    EXPECT_EQ(CallsOf(player, STORE, "Purchase").size(), 1u);
}

TEST_F(IAPManagerTest, AServerWithoutTestPurchasesSaysSoAndDeclinesForGood) {
    Player& player = AddInBank();
    stage.allowsTestPurchases = false;
    stage.RestartServer();
    // This game starts after the change and refuses at the first tap, whereas the first player's
    // still offers the purchase and learns of the refusal only after paying.
    Player& other = AddInBank();
    other.Tap(HUNDRED_GOLD);
    EXPECT_EQ(other.Message(), "This server sells nothing for real money.");
    other.Kill();
    Buy(player, HUNDRED_GOLD); // his game has heard otherwise
    stage.RunFor(0.5);
    EXPECT_EQ(CallsOf(player, "Attribution", "TrackRichEvent").at(0)["values"]["reason"].AsText(),
              "ProductUnavailable");
    EXPECT_THAT(player.Message(), testing::HasSubstr("can't be delivered"));
    stage.allowsTestPurchases = true;
    stage.RestartServer();
    player.Restart();
    player.AwaitHangar();
    // Although the server sells again, nothing arrives: a declined purchase is dropped, unlike one
    // whose report was merely cut off.
    EXPECT_EQ(Gold(player), 0);
}

TEST_F(IAPManagerTest, TheBankWaitsForTheChannelsLoginAndTheStore) {
    Player& player = AddInBank({}, [] {
        // Store and login are set in `prepare`, so that the 3 seconds of waiting already apply
        // when the game starts.
        StorePurchasing::Current().appStore = "Xiaomi";
        Ports::SetScript(ChannelStore::PORT, "Login", {.delay = 3});
    });
    player.Tap("btnBuyVip");
    EXPECT_EQ(player.Page(), "MainMenu");
    // The early tap leaves the page as it is and logs exactly one such error.
    EXPECT_EQ(ExcuseErrors("!Bank.Instance.IsInitialized! return;"), 1u);
    stage.RunFor(3);
    player.Tap("btnBank");
    EXPECT_TRUE(player.Find(HUNDRED_GOLD));
}

class StoreAliasesTest : public BankFixture {
protected:
    StoreAliasesTest()
        : BankFixture(R"({"DonateCatalog": [
              {"id": "plain"},
              {"id": "elsewhere", "aliases": [{"market": "amazon", "alias": "a"}]},
              {"id": "here", "iapType": "subscription",
               "aliases": [{"market": "amazon", "alias": "a"}, {"market": "google", "alias": "g"}]}]})") {}
};

TEST_F(StoreAliasesTest, TheStoreIsToldOfEachProductWithItsOwnAliasOnly) {
    // Texts are compared, so the order of the keys matters as well. Without aliases there is no
    // "storeIds"; with aliases for another market only, it is there but empty; and "google" is
    // handed on as "GooglePlay" while the amazon alias is left out. A product without an iapType
    // counts as Consumable.
    EXPECT_EQ(WriteJson(CallsOf(AddCustomer(), STORE, "Initialize").at(0)["products"]),
              R"({"plain":{"type":"Consumable"},"elsewhere":{"type":"Consumable","storeIds":{}},)"
              R"("here":{"type":"Subscription","storeIds":{"GooglePlay":"g"}}})");
}

} // namespace
