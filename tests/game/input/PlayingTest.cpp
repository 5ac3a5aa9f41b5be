/*
 * Plays battles the way a person would, once with fingers alone and once with keys and mouse
 * alone, and checks the layout, the view, the windows and the captured pointer along the way.
 * Robots are placed and some hits dealt directly, but what the player does goes through scripted
 * input. Steps of uncertain length, such as turning, hitting or repairing, are awaited by their
 * condition; the others run for a set time.
 */
#include "engine/device/Device.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/battle/ui/sights/Module_GunSightZGM.h"
#include "game/input/BattleDataRoot.h"
#include "game/input/ControlsFixture.h"

namespace {

using namespace engine;
using namespace game;

class PlayingTest : public ControlsFixture {
protected:
    /// Puts the other in the open, 25 metres away and 20 degrees to the right of the player's view.
    void FaceOff(Player& player, Player& other) {
        // A heading of 0 looks along z and grows to the right, hence the sine for x and the cosine
        // for z: from heading 0 the other lands about 8.6 to the side and 23.5 ahead. The 20
        // between them is height.
        const float angle = glm::radians(Heading(player) + 20);
        MoveTo(other, Place(player) + Vector3(25 * std::sin(angle), 20, 25 * std::cos(angle)));
    }
    /// From the sight, which looks over the robot's shoulder.
    static float AngleTo(Player& player, Player& other) {
        // Measured from the camera because its offset from the robot shifts the angle at this
        // short distance. The result is positive while the other is to the right, so it falls as
        // the view turns right.
        const Vector3 way = Place(other) - player.In([] { return Camera::Main()->Object().Position(); });
        return DeltaAngle(Heading(player), glm::degrees(std::atan2(way.x, way.z)));
    }
    // Needs a victim at full armor, or the wait ends at once without a new hit.
    void AwaitDamage(Player& victim) {
        stage.Await("a hit", [&] { return Vehicle(victim).Armor() < Vehicle(victim).MaxArmor(); });
    }
    // The scoreboard must be open already. A failed assertion leaves only this helper, not the
    // test that called it.
    void LeaveByScoreboard(Player& player) {
        ASSERT_TRUE(player.In(StatTable::OnScreen));
        player.Tap("btnExit");
        player.AwaitHangar();
    }
};

TEST_F(PlayingTest, ABattleIsPlayedByTouchesAlone) {
    Player& player = JoinEquipped();
    Player& enemy = Join();
    const Vector2 stick = player.Find("sprStick").value();
    const Vector2 fire = player.Find("btnFire").value();

    const Vector3 start = Place(player);
    Play(player, Script().TouchDown(stick).Wait().TouchMove(stick + Vector2(0, 90)), 1.5);
    Play(player, Script().TouchUp(stick + Vector2(0, 90)), 0.5);
    EXPECT_GT(glm::distance(Place(player), start), 2);

    FaceOff(player, enemy);
    // Called on the player itself, without the fixture's fixed wait, so the angle is watched from
    // the first moment of the turn. The finger stays out and keeps the view turning until it is
    // lifted below.
    player.Play(Script().TouchDown(FREE_SPOT, 1).Wait().TouchMove(FREE_SPOT + Vector2(120, 0), 1));
    stage.Await("the turn", [&] { return AngleTo(player, enemy) < 1; });
    Play(player, Script().TouchUp(FREE_SPOT, 1).TouchDown(fire, 2));
    AwaitDamage(enemy);
    EXPECT_EQ(The<Module_GunSightZGM>(player).State(), Module_GunSightZGM::States::Target);
    Play(player, Script().TouchUp(fire, 2));

    Hit(enemy, player, Vehicle(player).MaxArmor() / 2);
    const int damaged = Vehicle(player).Armor();
    stage.Await("the repair kit", [&] {
        // The button may not be on screen at each check, and a tap may come too early, so this is
        // tried again until the armor rises.
        if (player.Find("btnConsumable1")) player.Tap("btnConsumable1");
        return Vehicle(player).Armor() > damaged;
    });

    player.Tap("btnScoreboard");
    EXPECT_FALSE(player.Find("btnFire"));
    LeaveByScoreboard(player);
}

TEST_F(PlayingTest, ABattleIsPlayedByKeysAndMouseAlone) {
    Player& player = JoinEquipped({.isAtDesk = true});
    Player& enemy = Join();
    EXPECT_FALSE(player.Find("sprStick") || player.Find("btnFire") || player.Find("btnKeepTarget"));
    EXPECT_TRUE(IsPointerCaptured(player));

    const Vector3 start = Place(player);
    Play(player, Script().KeyDown(Key::W), 1.5);
    Play(player, Script().KeyUp(Key::W), 0.5);
    EXPECT_GT(glm::distance(Place(player), start), 2);

    FaceOff(player, enemy);
    // 600 pixels turn the view by 90 degrees, so each shift of 5 adds 0.75 degrees, which is finer
    // than the 1 degree asked for.
    stage.Await("the turn", [&] {
        player.Play(Script().MouseShift({5, 0}));
        return AngleTo(player, enemy) < 1;
    });
    player.Play(Script().MouseDown());
    AwaitDamage(enemy);
    Play(player, Script().MouseUp());

    Hit(enemy, player, Vehicle(player).MaxArmor() / 2);
    const int damaged = Vehicle(player).Armor();
    stage.Await("the repair kit", [&] {
        player.Press(Key::Number1);
        return Vehicle(player).Armor() > damaged;
    });

    player.Press(Key::Tab);
    LeaveByScoreboard(player);
    EXPECT_FALSE(IsPointerCaptured(player));
}

// Both players have the same device facts and differ only in how they came into the battle, so
// having a touch screen cannot decide the layout by itself.
TEST_F(PlayingTest, ANotebookWithATouchScreenIsPlayedByWhatStartedTheBattle) {
    const auto makeNotebook = [] {
        Device::Facts().hasTouch = true;
        Device::Facts().isHandheld = false;
    };
    Player& clicking = AddInBattle({.isAtDesk = true, .prepare = makeNotebook});
    EXPECT_TRUE(IsPointerCaptured(clicking) && !clicking.Find("btnFire"));
    Play(clicking, Script().TouchDown(FREE_SPOT).Wait().TouchUp(FREE_SPOT));
    EXPECT_TRUE(IsPointerCaptured(clicking)) << "the battle keeps its layout";
    Player& tapping = AddInBattle({.prepare = makeNotebook});
    EXPECT_TRUE(!IsPointerCaptured(tapping) && tapping.Find("btnFire"));
}

TEST_F(PlayingTest, TheViewTurnsByTheWayOfTheMouseHoweverFastItMoves) {
    Player& player = Join({.isAtDesk = true});
    for (const int frames : {1, 20}) {
        const float before = Heading(player);
        Script script;
        // The division has to come out even for both runs to cover the same way: once 600 pixels,
        // or twenty times 30.
        for (int i = 0; i < frames; ++i) script.MouseShift({600 / frames, 0}).Wait();
        Play(player, script, 1.5);
        EXPECT_NEAR(DeltaAngle(before, Heading(player)), 90, 1) << frames;
    }
}

TEST_F(PlayingTest, TheScoreboardStaysAfterATapAndEndsWithALongerPress) {
    Player& player = Join({.isAtDesk = true});
    player.Press(Key::Tab);
    stage.RunFor(1);
    EXPECT_TRUE(player.In(StatTable::OnScreen));
    player.Press(Key::Tab);
    // The press before has closed the scoreboard, so this one opens it anew. Held for a second, it
    // counts as a long press, and its release closes what a short tap would have left open.
    Play(player, Script().KeyDown(Key::Tab), 1);
    EXPECT_TRUE(player.In(StatTable::OnScreen));
    Play(player, Script().KeyUp(Key::Tab));
    EXPECT_FALSE(player.In(StatTable::OnScreen));
}

TEST_F(PlayingTest, ThePointerIsFreeInEveryWindowAndWhileItsKeyIsHeld) {
    Player& player = Join({.isAtDesk = true});
    const std::pair<Key, bool (*)()> windows[] = {
        {Key::O, BattleSettings::OnScreen}, {Key::T, BattleChatCommands::OnScreen}, {Key::Tab, StatTable::OnScreen}};
    for (const auto& [key, isOpen] : windows) {
        for (const Key closing : {key, Key::Escape}) {
            player.Press(key);
            EXPECT_TRUE(player.In(isOpen) && !IsPointerCaptured(player)) << KeyName(key);
            player.Press(closing);
            EXPECT_TRUE(!player.In(isOpen) && IsPointerCaptured(player)) << KeyName(key);
        }
    }

    Play(player, Script().KeyDown(Key::V));
    player.Tap("btnAutoWalkKey");
    EXPECT_TRUE(player.In([] { return BattleDataRoot::AutoWalk().IsActive(); }));
    Play(player, Script().KeyUp(Key::V));
    // With the key up the pointer is captured again and the click does not reach the button;
    // otherwise it would have switched the auto-walk off.
    player.Tap("btnAutoWalkKey"); // a shot
    EXPECT_TRUE(player.In([] { return BattleDataRoot::AutoWalk().IsActive(); }));
}

} // namespace
