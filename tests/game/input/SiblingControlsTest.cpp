/*
 * Tests the controls that only some kinds of vehicle have, with one fixture for each kind: a
 * throttle that keeps its place, one that springs back to its middle, and a button that levels a
 * ship. Values are read inside the player's own game after the stage has run. The last tests need
 * no battle and work on bare scene objects, to check swapped layouts and a panel's events.
 */
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/input/ControlPrefs.h"
#include "game/input/ControlsFixture.h"
#include "game/input/SwapableControls.h"
#include "game/input/TouchableAreaChanger.h"
#include "game/input/flight/Stabilizer.h"
#include "game/input/flight/Throttle.h"
#include "game/input/flight/ThrottleLevel.h"
#include "support/GameFixture.h"

namespace {

using namespace engine;
using namespace game;

class SiblingControlsFixture : public ControlsFixture {
protected:
    explicit SiblingControlsFixture(std::string kind) : ControlsFixture("", 1, std::move(kind)) {}

    static float Lever(Player& player) {
        return player.In([] { return *ThrottleLevel::Value; });
    }
    static ThrottleLevel& Slider(Player& player) {
        return *Ref(player.In([] { return BattleGUI::Instance()->ThrottleLevel(); }));
    }
    // The three extra steps leave time for the release to take effect before the caller reads a
    // value.
    void Touch(Player& player, const std::string& item, int frames) {
        const Vector2 place = player.Find(item).value();
        Play(player, Script().TouchDown(place).Wait(frames).TouchUp(place), (frames + 3) * Time::FIXED_DELTA);
    }
};

struct ThrottleTest : SiblingControlsFixture {
    ThrottleTest() : SiblingControlsFixture("aeroplane") {}
};

// The lever moves 2 units a frame, so 0.8 seconds give 80 of 160, or 0.5. The last hold would add
// 150 to these 80 and is cut off at the end of the track, which reads as 1.
TEST_F(ThrottleTest, FollowsKeysWhileItIsOnAndFallsBackAtARespawn) {
    Player& player = Join({.isAtDesk = true});
    Hold(player, "Left Shift", 0.8); // 40 frames of 2 units on a track of 160
    stage.RunFor(2);
    EXPECT_NEAR(Lever(player), 0.5, 0.02);
    EXPECT_NEAR(Slider(player).filler->Get<Ui2dSlicedSprite>()->dimensions.y, 80, 3); // the speed has followed

    Slider(player).IsOn = false;
    Hold(player, "Left Shift", 0.5);
    EXPECT_NEAR(Lever(player), 0.5, 0.02);
    stage.RunFor(0.1);
    Slider(player).IsOn = true;
    Hold(player, "Left Shift", 1.5);
    EXPECT_EQ(Lever(player), 1);

    stage.RunFor(0.1);
    Hit(player, player, DEADLY);
    AwaitRespawn(player);
    EXPECT_EQ(Lever(player), 0);
}

// 30 frames of 4 units make 120 of 160, or 0.75, and as many frames down lead back to 0. A touch
// on the track sets the value of that point at once, without steps.
TEST_F(ThrottleTest, FollowsItsButtonsItsTrackAndItsThumb) {
    Player& player = Join();
    Touch(player, "btnHigher", 30); // 4 units a frame
    EXPECT_NEAR(Lever(player), 0.75, 0.03);
    Touch(player, "btnLower", 30);
    EXPECT_NEAR(Lever(player), 0, 0.03);
    Touch(player, "Throttle/Wrapper/Filler", 3);
    EXPECT_NEAR(Lever(player), 0.5, 0.01);

    const Vector2 thumb = player.Find("Thumb").value(), top = player.Find("btnHigher").value();
    Play(player, Script().TouchDown(thumb).Wait(2).TouchMove(top).Wait(2).TouchUp(top), 0.2);
    EXPECT_EQ(Lever(player), 1);
}

TEST_F(ThrottleTest, AStepButtonCountsForAsLongAsItIsHeld) {
    Player& player = Join();
    const auto step = [&] { return player.In([] { return *Throttle::AccelerationValue; }); };
    for (const auto& [button, value] : {std::pair("btnHigher", 1), {"btnLower", -1}}) {
        const Vector2 place = player.Find(button).value();
        Play(player, Script().TouchDown(place), 0.1);
        EXPECT_EQ(step(), value);
        Play(player, Script().TouchUp(place), 0.1);
        EXPECT_EQ(step(), 0);
    }
}

// The choice is written in the hangar because the controls take their sides when they start; the
// battle must come after it.
TEST_F(ThrottleTest, APlayerWhoSwapsControlsHasTheFireButtonOnTheLeft) {
    Player& player = AddInHangar();
    player.In([] { ControlPrefs::SWAP_CONTROLS.Write(1); });
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    stage.RunFor(0.5);
    EXPECT_LT(player.Find("btnFire").value().x, 200);
    EXPECT_GT(player.Find("sprStick").value().x, 1080);
}

struct CentredThrottleTest : SiblingControlsFixture {
    CentredThrottleTest() : SiblingControlsFixture("helicopter") {}
};

TEST_F(CentredThrottleTest, SinksTheHelicopterAndSpringsBack) {
    Player& player = Join();
    EXPECT_EQ(Lever(player), 0);
    const float height = Place(player).y;
    const Vector2 thumb = player.Find("Thumb").value(), bottom = player.Find("btnLower").value();
    Play(player, Script().TouchDown(thumb).Wait(2).TouchMove(bottom), 1);
    EXPECT_EQ(Lever(player), -1);
    EXPECT_LT(Place(player).y, height - 3);

    // The first press opens the scoreboard and the second closes it, all while the finger rests on
    // the bottom.
    for (int i = 0; i < 2; ++i) player.Press(Key::Escape);
    stage.RunFor(1);
    EXPECT_EQ(Lever(player), -1) << "the finger has it again after the scoreboard";

    // Unlike the aeroplane's, this lever does not stay where it is let go: about half the way back
    // is done after 0.2 seconds and all of it by 0.5.
    Play(player, Script().TouchUp(bottom), 0.2);
    EXPECT_NEAR(Lever(player), -0.5, 0.11);
    stage.RunFor(0.3);
    EXPECT_EQ(Lever(player), 0);
}

struct StabilizerTest : SiblingControlsFixture {
    StabilizerTest() : SiblingControlsFixture("spaceship") {}
};

TEST_F(StabilizerTest, ButtonAndKeyLevelTheShip) {
    Player& player = Join();
    // A roll of 45 degrees gives an up vector with y of 0.71. Still being below 0.8 a second later
    // shows that the ship does not level itself, so what follows is the work of the button or the
    // key.
    const auto roll = [&] {
        player.In([&] { Vehicle(player).MakeRespawn({0, 150, 0}, FromEuler({0, 0, 45}), true); });
        stage.RunFor(1);
        ASSERT_LT(Vehicle(player).Object().Up().y, 0.8);
    };
    // Kept as a reference, so each check below reads the colour of that moment and not the one
    // from the start.
    const Color& tint = The<Stabilizer>(player).sprStabilize->color;
    roll();
    player.Tap("btnLevel");
    stage.RunFor(1);
    EXPECT_GT(Vehicle(player).Object().Up().y, 0.99);
    EXPECT_LT(tint.a, 1);

    roll();
    Hold(player, "F", 1);
    EXPECT_GT(Vehicle(player).Object().Up().y, 0.99);
    EXPECT_EQ(tint.a, 1);
}

using SwapableControlsTest = GameFixture;

TEST_F(SwapableControlsTest, SwapAtTheirStartAndBackAgain) {
    // Written before the first frame, in which the components start and read it; later changes
    // need a call of Swap.
    ControlPrefs::SWAP_CONTROLS.Write(1);
    SceneObject &left = app.Create("left"), &right = app.Create("right"), &screen = app.Create("screen");
    right.SetActive(false);
    auto& mirror = screen.Add<MirrorControls>();
    mirror.objectsForMirror = {&left};
    auto& groups = screen.Add<SwapControlsWithObjectGroups>();
    groups.baseSettingsObjectsGroup = {&left};
    groups.swappedSettingsObjectsGroup = {&right};
    // Mirroring shows as a negative x scale, while the groups switch whole objects on and off. The
    // left object is in both, so each component's effect can be told apart.
    const auto layout = [&] { return std::tuple(left.LocalScale().x, left.IsActive(), right.IsActive()); };

    app.Frame();
    EXPECT_EQ(layout(), std::tuple(-1, false, true));
    mirror.Swap();
    groups.Swap();
    EXPECT_EQ(layout(), std::tuple(1, true, false));
}

// Adding the component to an active object sends the first event and switching the object off
// sends the second.
TEST_F(SwapableControlsTest, APanelTellsWhenItComesAndGoes) {
    Listen({EventId::TouchableAreaChanged});
    app.Create("panel").Add<TouchableAreaChanger>().Object().SetActive(false);
    EXPECT_THAT(Heard(), testing::ElementsAre("TouchableAreaChanged", "TouchableAreaChanged"));
}

} // namespace
