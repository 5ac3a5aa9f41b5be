/*
 * Plays scripted touches, keys, mouse buttons and text into the app's devices and checks what a
 * game sees of them, frame by frame. A Script is a list of frames in which Wait moves on to a
 * later one; Play hands it over, and each app.Frame takes the next. What can be asked through
 * DeviceInput holds for the current frame, so the order of frames and questions matters.
 * NextTouches moves on a frame before it reads.
 */
#include "engine/input/Devices.h"

#include "engine/input/DeviceInput.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

class DevicesTest : public AppFixture {
protected:
    Devices& devices = app.Use<Devices>();

    void Play(const Script& script) { devices.Play(script); }
    /// "0 Began, 1 Moved" after one more frame.
    std::string NextTouches() {
        app.Frame();
        // Indexed by the phase's number, so the order has to be that of the enumeration.
        constexpr const char* PHASES[] = {"Began", "Moved", "Stationary", "Ended", "Cancelled"};
        std::string text;
        for (const Touch& touch : DeviceInput::Touches())
            text +=
                fmt::format("{}{} {}", text.empty() ? "" : ", ", touch.finger, PHASES[static_cast<int>(touch.phase)]);
        return text;
    }
};

TEST_F(DevicesTest, TouchesGoThroughTheirPhases) {
    // Wait(2) leaves the third frame without events, which is why both fingers are stationary
    // there.
    Play(Script()
             .TouchDown({10, 20})
             .Wait()
             .TouchMove({13, 24})
             .TouchDown({50, 50}, 1)
             .Wait(2)
             .TouchUp({13, 24})
             .Wait()
             .TouchUp({50, 50}, 1));
    EXPECT_EQ(NextTouches(), "0 Began");
    EXPECT_EQ(NextTouches(), "0 Moved, 1 Began");
    // From (10, 20) to (13, 24) is (3, 4); a frame without a move sets it back to zero.
    EXPECT_EQ(DeviceInput::Touches()[0].movement, Vector2(3, 4));
    EXPECT_EQ(NextTouches(), "0 Stationary, 1 Stationary");
    EXPECT_EQ(DeviceInput::Touches()[0].movement, Vector2(0, 0));
    EXPECT_EQ(NextTouches(), "0 Ended, 1 Stationary");
    EXPECT_EQ(NextTouches(), "1 Ended");
    EXPECT_EQ(NextTouches(), "");
}

TEST_F(DevicesTest, APressAndReleaseWithinOneFrameLastOneFrame) {
    // All of this arrives in one frame, but a finger or key cannot go down and up in the same
    // frame unnoticed. The release moves to the second frame and the next touch of that finger to
    // the third.
    Play(Script().TouchDown({1, 1}).TouchUp({1, 1}).TouchDown({2, 2}).KeyDown(Key::W).KeyUp(Key::W));
    EXPECT_EQ(NextTouches(), "0 Began");
    EXPECT_TRUE(DeviceInput::KeyDown(Key::W) && DeviceInput::KeyHeld(Key::W) && !DeviceInput::KeyUp(Key::W));
    EXPECT_EQ(NextTouches(), "0 Ended");
    EXPECT_TRUE(!DeviceInput::KeyDown(Key::W) && !DeviceInput::KeyHeld(Key::W) && DeviceInput::KeyUp(Key::W));
    EXPECT_EQ(NextTouches(), "0 Began");
    EXPECT_EQ(DeviceInput::Touches()[0].position, Vector2(2, 2));
    EXPECT_FALSE(DeviceInput::KeyUp(Key::W));
}

TEST_F(DevicesTest, AKeyComesAfterTheTextOfItsFrame) {
    // The key comes first in the script and yet waits a frame. Otherwise Return could act on a
    // field before the text typed into it has arrived.
    Play(Script().KeyDown(Key::Return).KeyUp(Key::Return).Type("녕"));
    app.Frame();
    EXPECT_TRUE(devices.TypedText() == "녕" && !DeviceInput::KeyDown(Key::Return));
    app.Frame();
    EXPECT_TRUE(devices.TypedText().empty() && DeviceInput::KeyDown(Key::Return));
    app.Frame();
    EXPECT_TRUE(DeviceInput::KeyUp(Key::Return));
}

TEST_F(DevicesTest, LostFocusLiftsEverything) {
    Play(Script().TouchDown({1, 1}).KeyDown(Key::W).MouseDown(1));
    app.Frame();
    devices.Feed(
        {DeviceEvent::Kind::TouchDown, 1, {5, 5, 0}}); // goes down in the very frame in which the focus is lost
    app.SetFocus(false);
    // Finger 1 has not been seen yet, so it begins in this frame and is cancelled in the next.
    // Finger 0, which was already down, is cancelled right away.
    EXPECT_EQ(NextTouches(), "0 Cancelled, 1 Began");
    EXPECT_TRUE(DeviceInput::KeyUp(Key::W) && !DeviceInput::KeyHeld(Key::W) && !DeviceInput::MouseHeld(1));
    EXPECT_EQ(NextTouches(), "1 Cancelled");
    EXPECT_EQ(NextTouches(), "");
}

TEST_F(DevicesTest, TheFirstFingerMovesTheMouseUntilThatIsSwitchedOff) {
    const Script drag = Script().TouchDown({10, 10}).Wait().TouchMove({40, 10}).Wait().TouchUp({40, 10});
    Play(drag);
    app.Frame();
    // The finger also works as mouse button 0 and, through that, as "Fire1".
    EXPECT_TRUE(DeviceInput::MouseDown(0) && DeviceInput::ButtonHeld("Fire1"));
    app.Frame();
    EXPECT_EQ(DeviceInput::MousePosition(), Vector2(40, 10));
    // A move of 30 along x gives an axis value of 3, a tenth of it.
    EXPECT_FLOAT_EQ(DeviceInput::Axis("Mouse X"), 3);
    app.Frame();
    EXPECT_TRUE(DeviceInput::MouseUp(0) && !DeviceInput::MouseHeld(0));

    DeviceInput::SetTouchEmulatesMouse(false);
    Play(drag);
    app.Frame();
    EXPECT_FALSE(DeviceInput::MouseDown(0));
}

TEST_F(DevicesTest, ARecordedRunCanBeStoredAndPlayedBack) {
    const Script script =
        Script().TouchDown({10, 20}).TouchUp({12, 20}).Wait(3).KeyDown(Key::Space).Type("ж\n").Wait().KeyUp(Key::Space);
    Script recorded;
    const auto run = [&](const Script& played) {
        Play(played);
        std::string seen;
        // Eight frames are enough for the whole script, including the release that is put off
        // because its touch began in the same frame.
        for (int i = 0; i < 8; ++i) {
            seen += NextTouches() + fmt::format(" {}{};", DeviceInput::ButtonHeld("Brake"), devices.TypedText());
            // Recorded after the frame, so it holds what that frame really played.
            recorded.frames.push_back(devices.Record());
        }
        return seen;
    };
    const std::string first = run(script);
    // Read back before the second run, which adds its own frames to the same recording.
    const auto stored = Script::Read(recorded.Write());
    ASSERT_TRUE(stored);
    EXPECT_EQ(run(*stored), first);
    // No JSON list, a negative number, one far too large, an unknown kind of event and a position
    // with one number instead of three: each gives no script at all.
    for (const char* damaged :
         {"x", "[-1]", "[1e99]", "[0,[\"Nothing\",0,[0,0,0],\"\"]]", "[0,[\"TouchUp\",0,[0],\"\"]]"})
        EXPECT_FALSE(Script::Read(damaged)) << damaged;
}

TEST(Keys, HaveTheNamesThatPlayersSee) {
    EXPECT_EQ(KeyName(Key::Number4), "4");
    EXPECT_EQ(KeyName(Key::LeftShift), "Left Shift");
    // Finding a key ignores upper and lower case.
    EXPECT_EQ(FindKey("left shift"), Key::LeftShift);
    EXPECT_EQ(KeyName(FindKey("<")), "<"); // missing on American keyboards
    EXPECT_EQ(FindKey(KeyName(Key::None)), Key::None);
    // A name that cannot be looked up gives None, the same as the name of None itself.
    EXPECT_EQ(FindKey("Any"), Key::None);
}

} // namespace
