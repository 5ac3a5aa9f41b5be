/*
 * Pushes SDL events into the queue of a real but unseen window, runs a frame and reads what Screen
 * and Devices made of them. The picture is centred in the window and no wider than 16:9, so a
 * wider window has black bars at its sides. SDL counts from the window's upper left corner,
 * whereas the engine counts from the picture's lower left one, and most of the numbers here follow
 * from that difference.
 */
#include "engine/input/WindowInput.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/device/Screen.h"
#include "engine/input/Devices.h"
#include "engine/math/Numbers.h"
#include "engine/render/Rendering.h"
#include "support/UnseenWindowFixture.h"

namespace engine {
namespace {

/// A window that nobody sees. The test is the desktop: it resizes the window and moves the mouse.
class WindowInputTest : public UnseenWindowFixture {
protected:
    WindowInputTest() {
        app.Use<Rendering>();
        Screen::Current().largestAspect = 16 / 9.0f;
    }

    void Resize(int width, int height) {
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
        app.Frame();
    }
    // Takes window coordinates from the upper left corner. The same helper sends a release when
    // given the other type.
    void Press(int x, int y, Uint32 type = SDL_MOUSEBUTTONDOWN) {
        SDL_Event event{};
        event.type = type;
        // The values follow the field order of `SDL_MouseButtonEvent`. The state stays 0 for
        // either type, so the type alone tells a press from a release.
        event.button = {type, 0, SDL_GetWindowID(SDL_GL_GetCurrentWindow()), 0, SDL_BUTTON_LEFT, 0, 1, 0, x, y};
        SDL_PushEvent(&event);
        app.Frame();
    }
    /// From the window's upper left corner to the opposite one it is 0 to 1.
    void Touch(float x, float y) {
        SDL_Event event{};
        event.type = SDL_FINGERDOWN;
        event.tfinger.windowID = SDL_GetWindowID(SDL_GL_GetCurrentWindow());
        event.tfinger.x = x;
        event.tfinger.y = y;
        SDL_PushEvent(&event);
        app.Frame();
    }

    App app{Unseen()};
    // Declared after the app, so it ends before the app is destroyed.
    App::Scope scope{app};
    Devices& devices = app.Use<Devices>();
};

TEST_F(WindowInputTest, ThePictureFillsTheWindowUpToItsWidestShape) {
    const Screen& screen = Screen::Current();
    // At most 16:9: 1061 * 16 / 9 = 1886.2 gives a width of 1886, and a height of 1080 gives 1920.
    // The narrower 800 x 1000 is kept whole.
    const struct {
        Vector2 window;
        Vector2 picture;
    } cases[] = {{{1600, 900}, {1600, 900}},
                 {{1920, 1061}, {1886, 1061}},
                 {{2560, 1080}, {1920, 1080}},
                 {{800, 1000}, {800, 1000}},
                 {{1, 1}, {1, 1}}};
    for (const auto& [window, picture] : cases) {
        Resize(Truncate(window.x), Truncate(window.y));
        EXPECT_EQ(screen.Size(), picture);
        int width = 0;
        int height = 0;
        SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
        EXPECT_EQ(Vector2(width, height), window) << "nobody asked for another size";
    }
    Screen::SetResolution(1280, 720, false);
    app.Frame();
    int width = 0;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, nullptr);
    EXPECT_EQ(width, 1280);
}

TEST_F(WindowInputTest, MouseAndFingersCountFromThePictureInTheMiddle) {
    Resize(2560, 1080);
    // The bars are (2560 - 1920) / 2 = 320 wide. The point is 420 - 320 = 100 from the left of the
    // picture and 1080 - 80 = 1000 from its bottom.
    Press(320 + 100, 80);
    EXPECT_EQ(devices.MousePosition(), Vector2(100, 1000));
    EXPECT_TRUE(devices.IsMouseHeld(0));
    // A release over a bar still counts, or a button pressed in the picture would stay held.
    Press(10, 80, SDL_MOUSEBUTTONUP);
    EXPECT_FALSE(devices.IsMouseHeld(0));
    Press(10, 80);
    EXPECT_FALSE(devices.IsMouseHeld(0)) << "there the window is black";
    // 0.01 * 2560 = 25.6 lies in the left bar. The next touch is at 0.5 * 2560 - 320 = 960 and
    // 1080 - 0.25 * 1080 = 810.
    Touch(0.01f, 0.5f);
    EXPECT_TRUE(devices.Touches().empty());
    Touch(0.5f, 0.25f);
    ASSERT_EQ(devices.Touches().size(), 1u);
    EXPECT_EQ(devices.Touches().front().position, Vector2(960, 810));

    app.SetFocus(false);
    app.Frame();
    devices.isPointerCaptured = true;
    Press(10, 80);
    EXPECT_TRUE(devices.IsMouseHeld(0)) << "a captured pointer has no place";
}

TEST_F(WindowInputTest, AnInputMethodGetsTheKeysOnlyWhileATextIsTyped) {
    app.Frame();
    EXPECT_FALSE(SDL_IsTextInputActive());
    devices.typingPlace = TypingPlace{{100, 100}, {100, 130}};
    app.Frame();
    EXPECT_TRUE(SDL_IsTextInputActive());
    // Text input outlasts the typing place by a moment and has ended 0.2 seconds later.
    devices.typingPlace.reset();
    app.Frame();
    EXPECT_TRUE(SDL_IsTextInputActive()) << "it hands over what it had composed";
    app.RunFor(0.2);
    EXPECT_FALSE(SDL_IsTextInputActive());
}

} // namespace
} // namespace engine
