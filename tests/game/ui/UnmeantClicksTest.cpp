/*
 * Checks that hasty or repeated presses don't trigger a button that appears under the finger after
 * the first press. The presses go to fixed screen positions rather than to named buttons, so they
 * hit whatever has taken the place. The stored profile and the open page then show whether
 * anything unintended was bought or opened.
 */
#include "engine/input/Script.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/ui/MessageBox.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

/// Clicks that the player didn't mean.
class UnmeantClicksTest : public WholeGameFixture {
protected:
    // The item is looked up once, before the first press, because it may be gone by the second.
    // With a drift of 35 the second press lands 35 pixels beside the first. The pause at the end
    // lets late effects show before the caller checks.
    void Click(Player& player, const std::string& item, int times, const Vector2& drift = {}) {
        Vector2 pixel = player.Find(item).value();
        for (int i = 0; i < times; ++i) {
            player.Play(Script().TouchDown(pixel).Wait(2).TouchUp(pixel));
            stage.RunFor(0.2);
            pixel += drift;
        }
        stage.RunFor(1);
    }
    void DoubleClick(Player& player, const std::string& item, const Vector2& drift = {}) {
        Click(player, item, 2, drift);
    }
    static int Gold(Player& player) { return player.StoredProfile()["Gold"].AsInt(); }
};

TEST_F(UnmeantClicksTest, TheSecondPressOfADoubleClickReachesNoOtherButton) {
    for (const float drift : {0, 35, 65, -65}) { // pixels; on a phone 65 are 5.6 mm
        Player& player = AddInHangar();
        player.Tap("btnArmory");
        DoubleClick(player, "btnBuy", {drift, 0});
        // The first press has done its work: the module is bought and on its way. Unchanged gold
        // then shows that the second one didn't hasten the delivery.
        player.In([] { EXPECT_TRUE(ProfileInfo::IsWaitingForModuleForInstalledVehicle()); });
        EXPECT_EQ(Gold(player), 5000) << "nothing was paid for the delivery";
        for (const char* page : {"btnSettings", "btnShopWindow", "btnArmory", "btnBank", "btnPattern"}) {
            player.GoToMainMenu();
            player.Tap(page);
            DoubleClick(player, "btnBack", {drift, 0});
            EXPECT_EQ(player.Page(), "MainMenu") << page << drift;
        }
    }

    // With no money the buy button leads to the bank, where the second press must not set off
    // anything either.
    Player& poor = AddInHangar({.profile = {{"Gold", 0}, {"Silver", 0}}});
    poor.TapEach({"btnShopWindow", "btnVehicle_2"});
    DoubleClick(poor, "btnBuy");
    EXPECT_EQ(poor.Page(), "Bank");
    EXPECT_EQ(Gold(poor), 0);
}

TEST_F(UnmeantClicksTest, WhoHammersOnAButtonPressesNoOther) {
    Player& player = AddInHangar();
    player.Tap("btnArmory");
    // Six presses last longer than a double click, so ignoring just the second one wouldn't be
    // enough.
    Click(player, "btnBuy", 6);
    EXPECT_EQ(Gold(player), 5000) << "nothing was paid for the delivery";
    Click(player, "btnBack", 6);
    EXPECT_EQ(player.Page(), "MainMenu");
}

TEST_F(UnmeantClicksTest, ADoubleClickClosesOneMessageAndLeavesTheNextToBeRead) {
    Player& player = AddInHangar();
    player.In([] {
        for (const char* text : {"One", "Two"}) MessageBox::Show(MessageBox::Type::Info, text);
    });
    DoubleClick(player, "btnOk");
    EXPECT_EQ(player.Message(), "Two");
}

TEST_F(UnmeantClicksTest, TheLoadingScreenKeepsThemFromWhatLiesBehind) {
    Player& player = AddInHangar();
    player.ChooseMap("scnb_zgm_factory");
    // The places are noted while the buttons can still be found, and tapped once the battle is
    // being loaded. Without any such button the test would prove nothing, hence the assertion.
    const std::vector<Vector2> buttons = player.FindAll("btnBuy");
    ASSERT_FALSE(buttons.empty());
    const Value before = player.StoredProfile()["Silver"];
    player.Tap("btnToBattle");
    // This second button doesn't come up in every case, so it is pressed only if it is there.
    if (player.Find("btnBattle")) player.Tap("btnBattle");
    for (const Vector2& button : buttons) player.TapAt(button);
    stage.RunFor(1);
    EXPECT_EQ(player.StoredProfile()["Silver"].AsInt(), before.AsInt());
}

} // namespace
