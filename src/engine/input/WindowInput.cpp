/*
 * Takes keyboard, mouse and touch events from SDL's queue and feeds them to the devices. Each call
 * of Feed first brings text input and mouse capture in line with what the devices ask for, then
 * passes the waiting events to FeedEvent, which picks a helper by type. View converts between
 * window points, which count down from the upper left, and picture points, which count up from the
 * lower left.
 */
#include "engine/input/WindowInput.h"

#include <SDL_events.h>
#include <SDL_keyboard.h>
#include <SDL_video.h>

#include "engine/device/Screen.h"
#include "engine/input/Devices.h"
#include "engine/math/Numbers.h"
#include "engine/text/Case.h"
#include "engine/text/Utf8.h"

namespace engine {

namespace {

using Kind = DeviceEvent::Kind;

/// A window with the picture in it. Windows count from their upper left corner.
struct View {
    explicit View(SDL_Window* window) {
        int width = Screen::Width();
        int height = Screen::Height();
        // With no window, as when none has the keyboard focus, the screen's own size stands in for
        // the window's.
        if (window) SDL_GetWindowSize(window, &width, &height);
        const Screen::Place place = Screen::Current().PlaceIn(width, height);
        size = {width, height};
        corner = {place.x, place.y};
        scale = Ratio(Screen::Width(), place.width);
    }
    explicit View(Uint32 window) : View(SDL_GetWindowFromID(window)) {}

    // With a picture of 1280 by 720 shown at half size and its corner at (0, 90), the scale is 2:
    // the window point (100, 140) lies (100, 50) from the corner and becomes (200, 620).
    Vector2 ToPicture(const Vector2& point) const {
        const Vector2 fromCorner = (point - corner) * scale;
        return {fromCorner.x, static_cast<float>(Screen::Height()) - fromCorner.y};
    }
    SDL_Rect FromPicture(const TypingPlace& place) const {
        // The upper edge comes from the end of the place, because heights in the picture count
        // upwards.
        const Vector2 upperLeft =
            corner + Vector2(place.from.x, static_cast<float>(Screen::Height()) - place.to.y) / scale;
        const Vector2 extent = (place.to - place.from) / scale;
        return {Truncate(upperLeft.x), Truncate(upperLeft.y), Truncate(extent.x), Truncate(extent.y)};
    }

    Vector2 size{};
    Vector2 corner{}; ///< of the picture
    float scale = 1;  ///< pixels of the picture for one of the window
};

/// Beside it the window is black: nothing is pressed there.
bool IsOnPicture(const Vector2& place) { return glm::clamp(place, Vector2(0), Screen::Current().Size()) == place; }

void FeedMotion(Devices& devices, const SDL_MouseMotionEvent& motion) {
    if (devices.isPointerCaptured) {
        // SDL counts downwards, so the vertical way changes its sign. It is not scaled to the
        // picture.
        devices.Feed({Kind::MouseShift, 0, Vector3(motion.xrel, -motion.yrel, 0)});
    } else {
        devices.Feed({Kind::MouseMove, 0, Vector3(View(motion.windowID).ToPicture({motion.x, motion.y}), 0)});
    }
}

void FeedButton(Devices& devices, const SDL_MouseButtonEvent& button) {
    const Kind kind = button.type == SDL_MOUSEBUTTONDOWN ? Kind::MouseDown : Kind::MouseUp;
    if (!devices.isPointerCaptured) {
        const Vector2 place = View(button.windowID).ToPicture({button.x, button.y});
        devices.Feed({Kind::MouseMove, 0, Vector3(place, 0)});
        // Only presses are dropped outside the picture. A release has to pass, or a button pressed
        // on the picture and let go beside it would stay held.
        if (kind == Kind::MouseDown && !IsOnPicture(place)) return;
    }
    // SDL numbers the buttons from 1, the devices from 0: the left one arrives as 0.
    devices.Feed({kind, button.button - 1});
}

void FeedFinger(Devices& devices, Kind kind, const SDL_TouchFingerEvent& finger) {
    const View view(finger.windowID);
    // SDL gives a finger's place as a fraction of the window: 0.5 in a window 800 wide is 400.
    const Vector2 place = view.ToPicture(Vector2(finger.x, finger.y) * view.size);
    if (kind == Kind::TouchDown && !IsOnPicture(place)) return;
    devices.Feed({kind, static_cast<int>(finger.fingerId), Vector3(place, 0)});
}

void FeedKey(Devices& devices, const SDL_KeyboardEvent& key) {
    const bool isDown = key.type == SDL_KEYDOWN;
    // SDL sends no text for Backspace and Tab, so they are typed here. A held Backspace types
    // again with each repeat, a held Tab only once.
    if (isDown && key.keysym.scancode == SDL_SCANCODE_BACKSPACE) devices.Feed({Kind::Type, 0, {}, "\b"});
    if (isDown && key.keysym.scancode == SDL_SCANCODE_TAB && key.repeat == 0) devices.Feed({Kind::Type, 0, {}, "\t"});
    if (key.repeat == 0) devices.Feed({isDown ? Kind::KeyDown : Kind::KeyUp, key.keysym.scancode});
}

/// Of the keys with one letter or sign.
std::map<Key, std::string> ReadKeyLabels() {
    std::map<Key, std::string> labels;
    // A keyboard of another script has the Latin letters too, in their American places.
    const SDL_Keycode first = SDL_GetKeyFromScancode(SDL_SCANCODE_A);
    // A French keyboard has Q in this place, which is still a Latin letter, so its labels are
    // read.
    if (first < SDLK_a || first > SDLK_z) return labels;
    for (int place = SDL_SCANCODE_A; place <= SDL_SCANCODE_NONUSBACKSLASH; ++place) {
        const Key key{place};
        const std::string_view name = KeyName(key);
        // The digits stand on the same keys everywhere, even where typing them needs the shift key.
        if (name.size() != 1 || (key >= Key::Number1 && key <= Key::Number0)) continue;
        const std::string typed = SDL_GetKeyName(SDL_GetKeyFromScancode(static_cast<SDL_Scancode>(place)));
        const std::string capital = Upper(typed);
        // On a German keyboard the key named Y gets the label "Z". Keys whose name is a word are
        // left out.
        if (Length(typed) == 1) labels[key] = Length(capital) == 1 ? capital : typed; // "ß" has none
    }
    return labels;
}

void FeedEvent(Devices& devices, const SDL_Event& event) {
    // SDL also reports a finger as a mouse, which would count each touch twice. The type is tested
    // first, because the event is a union and this field means something only for mouse events.
    const bool isFinger = event.type >= SDL_MOUSEMOTION && event.type <= SDL_MOUSEBUTTONUP &&
                          event.motion.which == SDL_TOUCH_MOUSEID; // the devices follow the finger by themselves
    if (isFinger) return;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: FeedKey(devices, event.key); break;
        case SDL_KEYMAPCHANGED: devices.keyLabels = ReadKeyLabels(); break;
        case SDL_TEXTINPUT: devices.Feed({Kind::Type, 0, {}, event.text.text}); break;
        case SDL_MOUSEMOTION: FeedMotion(devices, event.motion); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: FeedButton(devices, event.button); break;
        case SDL_MOUSEWHEEL: devices.Feed({Kind::MouseWheel, event.wheel.y}); break;
        case SDL_FINGERDOWN: FeedFinger(devices, Kind::TouchDown, event.tfinger); break;
        case SDL_FINGERMOTION: FeedFinger(devices, Kind::TouchMove, event.tfinger); break;
        case SDL_FINGERUP: FeedFinger(devices, Kind::TouchUp, event.tfinger); break;
        default: break;
    }
}

} // namespace

void WindowInput::TellInputMethod(const std::optional<TypingPlace>& place) {
    constexpr int FRAMES_TO_FINISH = 5;
    if (typingPlace && !place) {
        SDL_StopTextInput(); // makes it finish
        // Stopping makes the input method hand over its text, which arrives as later events, so
        // input is started again at once further down. It stays on through this call and the next
        // four, and the sixth call stops it.
        framesToFinish = FRAMES_TO_FINISH;
    }
    const SDL_bool isNeeded = place || framesToFinish > 0 ? SDL_TRUE : SDL_FALSE;
    framesToFinish = std::max(framesToFinish - 1, 0);
    if (SDL_IsTextInputActive() != isNeeded) isNeeded ? SDL_StartTextInput() : SDL_StopTextInput();
    // Compared with the place of the last call, so typingPlace may only be overwritten after this.
    if (place && place != typingPlace) {
        const SDL_Rect area = View(SDL_GetKeyboardFocus()).FromPicture(*place);
        SDL_SetTextInputRect(&area);
    }
    typingPlace = place;
}

void WindowInput::Feed(Devices& devices) {
    if (!std::exchange(knowsKeyLabels, true)) devices.keyLabels = ReadKeyLabels();
    TellInputMethod(devices.typingPlace);
    const SDL_bool isCaptured = devices.isPointerCaptured ? SDL_TRUE : SDL_FALSE;
    if (SDL_GetRelativeMouseMode() != isCaptured) SDL_SetRelativeMouseMode(isCaptured);
    // Only events of this range are taken; others, such as those of the window, stay in the queue.
    // SDL_PeepEvents does not gather new events itself, so they must have been pumped before.
    SDL_Event event;
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_KEYDOWN, SDL_MULTIGESTURE) > 0) FeedEvent(devices, event);
}

} // namespace engine
