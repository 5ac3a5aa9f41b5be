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
    void DoubleClick(Player& player, const std::string& item) {
        const Vector2 pixel = player.Find(item).value();
        player.Play(Script().TouchDown(pixel).Wait(2).TouchUp(pixel).Wait(5).TouchDown(pixel).Wait(2).TouchUp(pixel));
        stage.RunFor(1);
    }
    static int Gold(Player& player) { return player.StoredProfile()["Gold"].AsInt(); }
};

TEST_F(UnmeantClicksTest, TheSecondPressOfADoubleClickReachesNoOtherButton) {
    Player& player = AddInHangar();
    player.Tap("btnArmory");
    DoubleClick(player, "btnBuy");
    player.In([] { EXPECT_TRUE(ProfileInfo::IsWaitingForModuleForInstalledVehicle()); });
    EXPECT_EQ(Gold(player), 5000) << "nothing was paid for the delivery";
    for (const char* page : {"btnSettings", "btnShopWindow", "btnArmory", "btnBank", "btnPattern"}) {
        player.GoToMainMenu();
        player.Tap(page);
        DoubleClick(player, "btnBack");
        EXPECT_EQ(player.Page(), "MainMenu") << page;
    }

    Player& poor = AddInHangar({.profile = {{"Gold", 0}, {"Silver", 0}}});
    poor.TapEach({"btnShopWindow", "btnVehicle_2"});
    DoubleClick(poor, "btnBuy");
    EXPECT_EQ(poor.Page(), "Bank");
    EXPECT_EQ(Gold(poor), 0);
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
    const std::vector<Vector2> buttons = player.FindAll("btnBuy");
    ASSERT_FALSE(buttons.empty());
    const Value before = player.StoredProfile()["Silver"];
    player.Tap("btnToBattle");
    if (player.Find("btnBattle")) player.Tap("btnBattle");
    for (const Vector2& button : buttons) player.TapAt(button);
    stage.RunFor(1);
    EXPECT_EQ(player.StoredProfile()["Silver"].AsInt(), before.AsInt());
}

} // namespace
