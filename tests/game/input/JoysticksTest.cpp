/*
 * Drives the touch controls of a battle with scripted fingers and reads the axes they produce. A
 * script is handed to the player, the stage runs for a set time, and then the axes are read.
 * Fingers are told apart by index and stay down between scripts until a touch-up names them, so
 * later steps of a test build on earlier ones.
 */
#include "game/battle/ui/BattleSettings.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/BattleDataRoot.h"
#include "game/input/ControlPrefs.h"
#include "game/input/ControlsFixture.h"
#include "game/input/FloatSpeedXYJoystick.h"

namespace {

using namespace engine;
using namespace game;

class JoysticksTest : public ControlsFixture {
protected:
    static constexpr float REACH = 70; ///< pixels from the stick's middle to full deflection

    static Vector2 Walking(Player& player) {
        return {Axis(player, "Turn Left/Right"), Axis(player, "Move Forward/Backward")};
    }
    static float Turning(Player& player) { return Axis(player, "Turret Rotation"); }
};

// The dead zone cuts each axis alone: 0.05 and 0.25 become 0, while 0.5 comes through unstretched.
// Beyond the rim only the direction counts, so (-3, 4), of length 5, gives (-0.6, 0.8).
TEST_F(JoysticksTest, TheStickCutsItsDeadZoneWithoutRescalingAndEndsAtItsRim) {
    Player& player = Join();
    const Vector2 stick = player.Find("sprStick").value();
    Play(player, Script().TouchDown(stick));
    const std::pair<Vector2, Vector2> cases[] = {
        {{0.05f, 0.5f}, {0, 0.5f}}, {{0.5f, 0.25f}, {0.5f, 0}}, {{-3, 4}, {-0.6f, 0.8f}}};
    for (const auto& [finger, axes] : cases) {
        Play(player, Script().TouchMove(stick + finger * REACH));
        EXPECT_LT(glm::distance(Walking(player), axes), 0.001f) << finger.x;
        EXPECT_EQ(Turning(player), 0);
    }
    player.Press(Key::Escape); // the scoreboard takes the stick away under the finger
    EXPECT_EQ(Walking(player), Vector2(0));
}

// The finger is only 0.1 of the reach out on each axis, yet 0.177 is read even after it lifts: a
// deflection of length 0.25 along the same diagonal, since 0.25 / sqrt(2) is 0.177.
TEST_F(JoysticksTest, DuringAutoWalkTheStickStaysOutUntilTheRobotDies) {
    Player& player = Join();
    Player& enemy = Join();
    const Vector2 finger = player.Find("sprStick").value() + Vector2(0.1f * REACH);
    player.Tap("btnAutoWalk");
    Play(player, Script().TouchDown(finger).Wait(2).TouchUp(finger), 0.3);
    EXPECT_LT(glm::distance(Walking(player), Vector2(0.177f)), 0.002f);

    Hit(enemy, player, DEADLY);
    AwaitRespawn(player);
    EXPECT_FALSE(player.In([] { return BattleDataRoot::AutoWalk().IsActive(); }));
    EXPECT_EQ(Walking(player), Vector2(0));
}

// Past a short dead way the axis is the square of way / 240 with its sign kept: 25 gives 0.0109,
// -120 gives -0.25 and 300 is capped at 1. Finger 1 came second, so neither its move nor its
// release counts.
TEST_F(JoysticksTest, TheFirstFingerOnTheFreeScreenTurnsByTheSquareOfItsWay) {
    Player& player = Join();
    Play(player, Script().TouchDown(FREE_SPOT).Wait().TouchDown({400, 300}, 1).Wait().TouchMove({100, 300}, 1));
    for (const auto& [way, axis] : {std::pair(20, 0.0f), {25, 0.0109f}, {-120, -0.25f}, {300, 1.0f}}) {
        Play(player, Script().TouchMove(FREE_SPOT + Vector2(way, 0)));
        EXPECT_NEAR(Turning(player), axis, 0.001f) << way;
    }
    Play(player, Script().TouchUp({100, 300}, 1));
    EXPECT_EQ(Turning(player), 1);

    player.In([] { BattleSettings::SetActive(true); });
    stage.RunFor(0.1);
    EXPECT_EQ(Turning(player), 0);
}

// A finger belongs to the control it came down on, even when it moves over the free screen.
TEST_F(JoysticksTest, AFingerThatSlidesOffTheFireButtonFiresOnAndTurnsNothing) {
    Player& player = Join();
    Play(player, Script().TouchDown(player.Find("btnFire").value()).Wait().TouchMove(FREE_SPOT));
    EXPECT_EQ(Axis(player, "Fire Primary"), 1);
    EXPECT_EQ(Turning(player), 0);
}

// Steps of 2.4 pixels must read as 0.5 right after three still seconds; averaging the rest into
// the speed would give far less.
TEST_F(JoysticksTest, TurningBySpeedAnswersAtOnceAfterALongRest) {
    Player& player = Join({.prepare = [] { ControlPrefs::TURRET_CONTROL_TYPE.Write(1); }});
    Play(player, Script().TouchDown(FREE_SPOT), 3);
    EXPECT_EQ(Turning(player), 0);
    Script swipe;
    for (int frame = 1; frame <= 10; ++frame) swipe.TouchMove(FREE_SPOT + Vector2(2.4f * frame, 0)).Wait();
    Play(player, swipe, 0.1);
    EXPECT_NEAR(Turning(player), 0.5f, 0.01f);
}

// The pair holds the single and the double axis. The first tap has no gap before it and is
// neither, and one held for 25 frames is too long to be a tap.
TEST_F(JoysticksTest, ShortTapsAreSingleOrDoubleByTheirGap) {
    Player& player = Join();
    const auto tap = [&](double pause, int heldFrames = 2) {
        stage.RunFor(pause);
        Play(player, Script().TouchDown(FREE_SPOT).Wait(heldFrames).TouchUp(FREE_SPOT), 0.02 * heldFrames + 0.06);
        return std::pair(Axis(player, "Single Tap"), Axis(player, "Double Tap"));
    };
    using Taps = std::pair<float, float>;
    EXPECT_EQ(tap(0), Taps(0, 0));
    EXPECT_EQ(tap(0.2), Taps(0, 1));
    EXPECT_EQ(tap(0.6), Taps(1, 0));
    EXPECT_EQ(tap(0, 25), Taps(0, 0));
}

TEST_F(JoysticksTest, ADoubleTapFiresForAMomentAndOnWhileOneGoesOnTapping) {
    Player& player = Join();
    player.In([] { *ProfileInfo::isFireOnDoubleTap = true; });
    const auto isFiring = [&] { return player.In([&] { return Vehicle(player).IsRequirePrimaryFire(); }); };
    for (int taps = 1; taps <= 8; ++taps) {
        Play(player, Script().TouchDown(FREE_SPOT).Wait(2).TouchUp(FREE_SPOT), 0.3);
        EXPECT_EQ(isFiring(), taps > 1) << taps;
    }
    stage.RunFor(0.4);
    EXPECT_FALSE(isFiring());
}

TEST_F(JoysticksTest, ThumbsThatRestThroughTheScoreboardOrADeathSteerOn) {
    Player& player = Join();
    Player& enemy = Join();
    const Vector2 up = player.Find("sprStick").value() + Vector2(0, REACH);
    Play(player, Script().TouchDown(up, 3).TouchDown(FREE_SPOT, 4).Wait().TouchMove(FREE_SPOT + Vector2(120, 0), 4));
    EXPECT_NEAR(Walking(player).y, 1, 0.001);
    EXPECT_EQ(Turning(player), 0.25f);
    // The thumb rests 120 pixels right of FREE_SPOT, and that place is now the middle, so going
    // back to FREE_SPOT reads as -120. The last move restores the rest for the next call.
    const auto expectSteering = [&] {
        EXPECT_NEAR(Walking(player).y, 1, 0.001);
        EXPECT_EQ(Turning(player), 0) << "the view turns from where the thumb rests";
        Play(player, Script().TouchMove(FREE_SPOT, 4));
        EXPECT_EQ(Turning(player), -0.25f);
        Play(player, Script().TouchMove(FREE_SPOT + Vector2(120, 0), 4));
    };
    player.Press(Key::Escape);
    EXPECT_EQ(Walking(player), Vector2(0));
    player.Press(Key::Escape);
    expectSteering();

    Hit(enemy, player, DEADLY);
    AwaitRespawn(player);
    expectSteering();
    Play(player, Script().TouchUp(up, 3).TouchUp(FREE_SPOT, 4));
    EXPECT_EQ(Walking(player), Vector2(0));
}

} // namespace
