/*
 * Plays whole games against a staged server and checks that purchases, slots and stored counts
 * agree, even when replies are late, lost or refused. AddOnPage brings a player to the page, taps
 * change his slots, and the tests then compare two views: Slots reads what his running game holds,
 * Stored what his account holds. Several tests let a reply arrive after the hangar that asked for
 * it is gone. A fault set with Misbehave has to be in place before the tap it should hit.
 */
#include "game/shop/consumables/ConsumablesPage.h"

#include "game/battle/flow/BattleController.h"
#include "game/boot/Loading.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/VIPManager.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/consumables/BattleConsumable.h"
#include "server/GameServer.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

/// A veteran begins with 3 repair kits (1) and 2 patches (2) in his first slots.
class ConsumablesPageTest : public WholeGameFixture {
protected:
    static constexpr const char* MAP = "scnb_zgm_factory";

    // Without bots, no other fighter can disturb the counts that are compared after a battle.
    ConsumablesPageTest() : WholeGameFixture(R"({"BotSettings": {"isBotsEnabled": false}})") {}

    Player& AddOnPage(Value::Table profile = {}) {
        Player& player = AddInHangar({.profile = std::move(profile)});
        // The third slot on the main menu serves as the way to the page.
        player.Tap("InventoryCell_2");
        return player;
    }
    // Gives the three consumable slots in order, then the super weapon's slot; -1 means empty. A
    // veteran's first result is therefore 1, 2, -1, -1. The lists belong to the running game, so
    // they are read inside In.
    static std::vector<int> Slots(Player& player) {
        return player.In([] {
            std::vector<int> slots = *ConsumablesInventoryPanel::inventoryList;
            slots.push_back(SuperWeaponsInventoryPanel::inventoryList->at(0));
            return slots;
        });
    }
    // Reads the account and not the game, so it also shows whether a change has reached the
    // server. An item he never owned counts as 0.
    static int Stored(Player& player, const char* id) {
        return player.StoredProfile()["Consumables"][id]["count"].AsInt();
    }
    void Delay(const char* path) { stage.Server().Misbehave({server::StagedFault::Kind::Late, path, 0, 1}); }
};

TEST_F(ConsumablesPageTest, ThePlayerFightsWithExactlyWhatHeChoseAlsoAfterARestart) {
    Player& player = AddOnPage();
    // Taking card 2, which is already in a slot, removes it. The mines (7) bought next land in
    // that gap, so the slots read 1, 7, -1.
    player.TapEach({"ConsumableCard_2/btnTake", "ConsumableCard_7/btnBuy", "tabSuperWeapons",
                    "SuperWeaponCard_101/btnBuy", "btnOk"});
    EXPECT_EQ(player.Page(), "MainMenu");
    // The restart drops what the game held in memory, so the slots compared below come from what
    // was stored.
    player.Restart();
    player.AwaitHangar();
    EXPECT_THAT(Slots(player), ElementsAre(1, 7, -1, 101));

    player.ChooseBattle(MAP);
    player.AwaitBattle();
    // The calls below go straight to the battle's static functions instead of through In, so this
    // player's game must be the current one until the test ends.
    const App::Scope scope(player.Game());
    VehicleController& own = *BattleController::MyVehicle();
    EXPECT_EQ(own.GetConsumable(2), nullptr);
    for (const int id : {7, 101}) {
        // UseConsumable may refuse at first, so it is tried again until it succeeds.
        stage.Await("its use", [&] { return own.UseConsumable(id); });
    }
    EXPECT_EQ(own.GetConsumable(7)->Amount(), 2) << "of five mines, three went into the battle";
    BattleController::EndBattle(BattleController::EndBattleCause::Manually);
    // One of the five mines was used: 3 - 1 = 2 are left in the battle and 5 - 1 = 4 in the
    // account. The account is only right some time after the end of the battle, hence the wait.
    stage.Await("the books", [&] { return Stored(player, "7") == 4; });
    EXPECT_EQ(Stored(player, "101"), 1) << "a super weapon lasts for its time";
}

// The tick follows the slots and not the tap: a tap that puts nothing into a slot must leave the
// box empty.
TEST_F(ConsumablesPageTest, TheBoxOfACardShowsWhatTheSlotsAnswered) {
    Player& player = AddOnPage();
    const auto isTicked = [&](const char* card) {
        return player.In([&] { return App::Current().Find(card)->Child("btnTake")->Child("Taken")->IsActive(); });
    };
    player.Tap("ConsumableCard_3/btnTake");
    EXPECT_FALSE(isTicked("ConsumableCard_3")) << "he has none";
    // On the consumables tab, a tap on a filled slot empties it, which also takes the tick from
    // its card.
    player.Tap("Consumables/InventoryCell_0");
    EXPECT_FALSE(isTicked("ConsumableCard_1"));
    player.Tap("ConsumableCard_1/btnTake");
    EXPECT_TRUE(isTicked("ConsumableCard_1"));

    player.Tap("tabKits");
    player.Tap("Consumables/InventoryCell_0");
    EXPECT_TRUE(isTicked("ConsumableCard_1")) << "on another tab, a slot only leads to its own";
}

TEST_F(ConsumablesPageTest, ASecondTapWhileTheServerThinksBuysNothing) {
    Player& player = AddOnPage({{"Silver", 10'000}});
    Delay("");
    // The second and third tap come while the first purchase waits for its reply. Card 4 shows
    // that the lock holds for other cards too.
    player.TapEach({"ConsumableCard_3/btnBuy", "ConsumableCard_3/btnBuy", "ConsumableCard_4/btnBuy"});
    stage.RunFor(1);
    player.TapEach({"tabKits", "KitCard_1/btnConsumableKitInfo", "btnBuy", "btnBuy"});
    stage.RunFor(1);
    EXPECT_EQ(player.Page(), "ConsumablesPage");
    // One pack of item 3 for 500 and one kit for 1200 leave 8300. A second purchase of either
    // would lower the sum further.
    EXPECT_EQ(player.StoredProfile()["Silver"].AsInt(), 10'000 - 500 - 1200);
    // The kit adds ten patches to the two he began with.
    EXPECT_EQ(Stored(player, "2"), 2 + 10);
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, 3, -1));
}

// The server books the purchase although the game never hears of it. After the restart, the
// profile must show five pieces and a single payment of 500.
TEST_F(ConsumablesPageTest, APurchaseWhoseReplyWasLostIsOwnedAndPaidOnce) {
    Player& player = AddOnPage({{"Silver", 1000}});
    player.losesReplies = true;
    player.Tap("ConsumableCard_3/btnBuy");
    player.losesReplies = false;
    player.Restart();
    player.AwaitHangar();
    EXPECT_EQ(player.In(ProfileInfo::Silver), 500);
    EXPECT_EQ(player.In([] { return ConsumableInfo::GetInfo(3)->Count(); }), 5);
}

TEST_F(ConsumablesPageTest, AReplyThatOutlivesItsHangarStillFillsASlot) {
    Player& player = AddOnPage();
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "/shop/buyConsumable", 0, 3});
    player.Tap("ConsumableCard_3/btnBuy");
    // The hangar is loaded anew while the reply is still on its way, so the page that asked is
    // gone when the answer comes.
    player.In([] {
        *VIPManager::IsHangarReloadRequired = true;
        Loading::LoadScene(GameFacts::HangarSceneName());
    });
    stage.RunFor(0.5);
    player.AwaitHangar();
    // The reply needs 3 seconds, so the new hangar starts with the old slots and gets the third
    // one filled while it is open.
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, -1, -1));
    stage.RunFor(3);
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, 3, -1));
}

TEST_F(ConsumablesPageTest, AReplyAfterTheWayIntoABattleFillsASlotThereOrInTheNextHangar) {
    // A reply after 1.2 seconds is there within the first second of the battle, so the vehicle
    // gets the item. After 3 seconds it is too late for that check, and only the next hangar shows
    // the item.
    for (const auto& [seconds, isInTime] : {std::pair(1.2, true), {3.0, false}}) {
        Player& player = AddInHangar();
        player.ChooseMap(MAP);
        stage.Server().Misbehave({server::StagedFault::Kind::Late, "/shop/buyConsumable", 0, seconds});
        player.TapEach({"ConsumableCard_3/btnBuy", "btnToBattle"});
        player.AwaitBattle();
        stage.RunFor(1);
        EXPECT_EQ(player.In([] { return BattleController::MyVehicle()->GetConsumable(3) != nullptr; }), isInTime);
        player.TapEach({"btnScoreboard", "btnExit"});
        player.AwaitHangar();
        player.GoToMainMenu();
        EXPECT_THAT(Slots(player), ElementsAre(1, 2, 3, -1));
        // The account must hold the filled slot too, or it would be empty again after the next
        // start.
        EXPECT_EQ(WriteJson(player.StoredProfile()["ConsumableInventoryPanelItems"]), "[1,2,3]");
    }
}

TEST_F(ConsumablesPageTest, AKitWhoseReplyComesInABattleFillsTheSlotsOfTheNextHangar) {
    Player& player = AddInHangar();
    player.ChooseMap(MAP);
    stage.Server().Misbehave({server::StagedFault::Kind::Late, "/shop/buyKit", 0, 4});
    // The kit's window is closed before the reply comes, so neither it nor the page can fill the
    // slots.
    player.TapEach({"tabKits", "KitCard_2/btnConsumableKitInfo", "btnBuy", "btnCancel", "btnToBattle"});
    player.AwaitBattle();
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, -1, -1));
    stage.RunFor(2);
    player.TapEach({"btnScoreboard", "btnExit"});
    player.AwaitHangar();
    player.GoToMainMenu();
    // Kit 2 brings a consumable (4) for the free slot and a super weapon (101) for the slot of its
    // own.
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, 4, 101));
}

TEST_F(ConsumablesPageTest, AfterARefusalThePlayerCanBuyAgain) {
    Player& player = AddOnPage();
    stage.Server().Misbehave({server::StagedFault::Kind::ErrorCode, "/shop/buyConsumable"});
    player.Tap("ConsumableCard_3/btnBuy");
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, -1, -1));
    // An empty fault ends the refusals. The same button must then work, so a refusal has to
    // release the lock that a purchase sets.
    stage.Server().Misbehave({});
    player.Tap("ConsumableCard_3/btnBuy");
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, 3, -1));
}

TEST_F(ConsumablesPageTest, WithoutVipHeIsAskedAndWithoutMoneyTheBankOpens) {
    Player& player = AddOnPage({{"Gold", 2}});
    // The catalogue entry is changed in this player's game alone, which makes the item one for
    // VIPs.
    player.In([] { ConsumableInfo::GetInfo(3)->isVip = true; });
    player.Tap("ConsumableCard_3/btnBuy");
    EXPECT_THAT(player.Message(), testing::HasSubstr("VIP"));
    player.TapEach({"btnNo", "ConsumableCard_6/btnBuy"});
    EXPECT_EQ(player.Page(), "Bank");
    // Neither the question about VIP nor the way to the bank may leave an item in the account.
    EXPECT_EQ(Stored(player, "3") + Stored(player, "6"), 0);
}

TEST_F(ConsumablesPageTest, ASuperWeaponReplacesTheInstalledOneAndLeavesWhenItsTimeIsUp) {
    // Eight seconds leave time to install the weapon before it ends, and the wait of up to 10
    // seconds below outlasts it.
    const int soon = static_cast<int>(ToClock(stage.UnixTime()).Whole()) + 8;
    Player& player = AddOnPage(
        {{"Consumables", Value::Table{{"102", Value::Table{{"id", 102}, {"count", 1}, {"deathTime", soon}}}}}});
    player.TapEach({"tabSuperWeapons", "SuperWeaponCard_101/btnInfo", "Window/btnBuy"});
    EXPECT_EQ(Slots(player).back(), 101);
    // He owns both weapons now, but there is one slot: installing 102 must push 101 out.
    player.Tap("SuperWeaponCard_102/btnInstall");
    EXPECT_EQ(Slots(player).back(), 102);
    EXPECT_TRUE(stage.RunUntil([&] { return Slots(player).back() == -1; }, 10));
    // An expired weapon is offered for sale again instead of for installation.
    EXPECT_TRUE(player.Find("SuperWeaponCard_102/btnBuy"));
}

TEST_F(ConsumablesPageTest, BackClosesAWindowBeforeThePage) {
    Player& player = AddOnPage();
    player.TapEach({"tabSuperWeapons", "SuperWeaponCard_101/btnInfo"});
    player.Press(Key::Escape);
    EXPECT_FALSE(player.Find("Window/btnCancel"));
    EXPECT_EQ(player.Page(), "ConsumablesPage");
    player.Press(Key::Escape);
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(ConsumablesPageTest, TheReminderComesOnceADayUnlessItsBoxIsUnticked) {
    for (const bool unticks : {false, true}) {
        // Without fuel each attempt counts, and he stays in the hangar.
        Player& player = AddInHangar({.profile = {{"ConsumableInventoryPanelItems", Value::List{}},
                                                  {"Fuel", 0},
                                                  {"LastVisit", ToClock(stage.UnixTime())}}});
        player.ChooseMap(MAP);
        player.Tap("btnToBattle");
        // The box starts ticked, so this tap unticks it and the reminder must return at the next
        // attempt.
        if (unticks) player.Tap("NotAgain");
        player.Tap("btnBattle");
        // An attempt without fuel can lead away from the page; Escape brings him back for the
        // second one.
        if (player.Page() != "ConsumablesPage") player.Press(Key::Escape);
        player.Tap("btnToBattle");
        EXPECT_EQ(player.Find("btnBattle").has_value(), unticks);
    }
}

TEST_F(ConsumablesPageTest, APageThatIsLeftAtOnceKeepsTheStoredSlots) {
    Player& player = AddInHangar({.profile = {{"CompletedTutorials", Value::Table{{"battleTutorial", true}}}}});
    // Both calls run in one go, with no frame between them. A page that saved its slots on leaving
    // before it had read them would overwrite the stored list.
    player.In([] {
        GUIPager::SetActivePage("ConsumablesPage");
        GUIPager::ToMainMenu();
    });
    stage.RunFor(0.2);
    EXPECT_EQ(WriteJson(player.StoredProfile()["ConsumableInventoryPanelItems"]), "[1,2,-1]");
}

TEST_F(ConsumablesPageTest, ASlotWaitsForWhatTheCatalogueLacksForADay) {
    Player& player = AddInHangar();
    const Value::List offered =
        server::ReadSettings(ProjectFolder() + "/content/server/options.json")["options"]["TanksData"]["consumables"]
            .AsList();
    // Starts server and game with the given catalogue, then opens and leaves the page so that it
    // has a chance to store its slots. The server goes first, since the game reads the catalogue
    // from it. The list is taken by value because it is moved into the options; the caller's copy
    // stays whole.
    const auto startWith = [&](Value::List consumables) {
        stage.serverOptions.EditTable()["TanksData"].EditTable()["consumables"] = std::move(consumables);
        stage.RestartServer();
        player.Restart();
        player.AwaitHangar();
        player.TapEach({"InventoryCell_2", "btnOk"});
        stage.RunFor(0.5);
    };
    // Leaves out the first entry, the repair kit (1). Its slot shows -1, but the stored choice
    // must survive, or the last start could not bring it back.
    startWith({offered.begin() + 1, offered.end()});
    EXPECT_THAT(Slots(player), ElementsAre(-1, 2, -1, -1));
    // The player still owns the missing item, and the game reports that as an error, which is
    // expected here.
    ExcuseErrors("Reference for unknown consumable");
    startWith(offered);
    EXPECT_THAT(Slots(player), ElementsAre(1, 2, -1, -1));
}

} // namespace
