/*
 * Lets the paid VIP time run out at different moments and checks what the player then sees: in a
 * shop window, on the way to battle, during a battle, behind waiting windows and on the page of
 * tasks. Most cases start with eight seconds of VIP, bring the player to some place, wait until
 * the profile no longer counts him as VIP, and then look at the scene or page. The end of VIP and
 * the change of the hangar are separate events, so they are awaited separately.
 */
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/daily/QuestsPage.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

constexpr const char* USUAL = "scnh_zgm_standart_lvl5";
constexpr const char* PREMIUM = "scnh_zgm_premium_lvl5";

/// VIP comes or ends while the player is somewhere in the hangar.
class VipHangarTest : public WholeGameFixture {
protected:
    // The short battle lets the case that waits for its end get there.
    VipHangarTest() : WholeGameFixture(R"({"GameData": {"battleDuration": 5}})") {}

    /// With so many seconds of VIP from now on.
    Player& AddVip(int seconds) { return AddInHangar({.profile = {{"VipExpiration", stage.UnixTime() + seconds}}}); }
    // Waits for the profile alone; whether the scene has followed is for the caller to check.
    void AwaitEnd(Player& player) {
        stage.Await("the end of VIP", [&] { return !player.In(ProfileInfo::IsPlayerVIP); });
    }
};

TEST_F(VipHangarTest, ItsEndKeepsThePlayerWhereHeIsUntilTheMainMenu) {
    Player& player = AddVip(8);
    EXPECT_EQ(player.Scene(), PREMIUM);
    player.TapEach({"btnShopWindow", "btnVehicle_2"});
    AwaitEnd(player);
    player.Tap("btnBuy");
    // Time in which an unwanted change of the hangar would show itself, and in which the purchase
    // reaches the stored profile.
    stage.RunFor(2);
    EXPECT_EQ(player.Page(), "VehicleShopWindow");
    EXPECT_TRUE(player.StoredProfile()["Tanks"]["2"].IsTable());
    player.Press(Key::Escape);
    stage.Await("the usual hangar", [&] { return player.Scene() == USUAL; });
    player.AwaitHangar();
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(VipHangarTest, ItsEndOnTheWayToBattleDoesNotLeadBack) {
    Player& player = AddVip(8);
    player.ChooseMap("scnb_zgm_factory");
    AwaitEnd(player);
    player.Tap("btnToBattle");
    // The second button doesn't have to be there, so it is tapped just when it is found.
    if (player.Find("btnBattle")) player.Tap("btnBattle");
    player.AwaitBattle();
}

TEST_F(VipHangarTest, ItsEndInABattleIsSeenOnTheWayHome) {
    Player& player = AddVip(8);
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    stage.Await("the battle's end", [&] { return player.Find("btnEnd").has_value(); });
    // Gives the VIP time more room to run out before the way home begins.
    stage.RunFor(5);
    player.Tap("btnEnd");
    player.AwaitHangar();
    EXPECT_EQ(player.Scene(), USUAL);
    EXPECT_FALSE(player.In(ProfileInfo::IsPlayerVIP));
}

TEST_F(VipHangarTest, WindowsThatWaitAreShownBeforeIt) {
    Player& player = AddInHangar(
        {.profile = {
             {"VipExpiration", stage.UnixTime() + 8},
             {"Notifications", ReadJson(R"([{"id": 1, "header": "One", "buttons": [{"button": "Close"}]}])").value},
             {"LastLevelUpAward", 19},
         }});
    stage.Await("the award", [&] { return player.Page() == "LevelUpAward"; });
    // VIP ends with the award still open and the message behind it, so the change has to wait for
    // both.
    AwaitEnd(player);
    player.TapEach({"btnTakeAward", "btnTakeAward", "btnTakeAward"}); // one for each award
    stage.Await("the message", [&] { return player.Page() == "NotificationWindow"; });
    player.Tap("btnNoticeClose");
    stage.Await("the usual hangar", [&] { return player.Scene() == USUAL; });
}

TEST_F(VipHangarTest, AnOpenPageOfTasksShowsWhatIsPaid) {
    Player& player = AddVip(8);
    player.Tap("btnQuests");
    EXPECT_TRUE(player.In([] { return QuestsPage::Instance()->questsVipItems->IsActive(); }));
    AwaitEnd(player);
    // The page isn't opened anew; it has to follow by itself within this time.
    stage.RunFor(0.1);
    EXPECT_FALSE(player.In([] { return QuestsPage::Instance()->questsVipItems->IsActive(); }));
}

TEST_F(VipHangarTest, AProfileThatComesLaterDoesNotBringItBack) {
    Player& player = AddVip(8);
    AwaitEnd(player);
    player.In([] {
        *ProfileInfo::lastProfileSaveTimestamp = 1; // as after a lost reply: the server sends the whole profile
        ProfileInfo::SaveToServer();
    });
    // Twenty steps of 0.05 make one second. Asking after each step also catches a VIP state that
    // comes back for a moment and goes again.
    for (int i = 0; i < 20; ++i) {
        stage.RunFor(0.05);
        ASSERT_FALSE(player.In(ProfileInfo::IsPlayerVIP));
    }
}

} // namespace
