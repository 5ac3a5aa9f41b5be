#include "engine/input/WindowInput.h"

#include <SDL_events.h>

#include "engine/device/Screen.h"
#include "engine/input/Devices.h"

namespace engine {

namespace {

using Kind = DeviceEvent::Kind;

/// The window counts from its upper left corner.
Vector3 Place(float x, float y) { return {x, static_cast<float>(Screen::Height()) - y, 0}; }

void FeedMouse(Devices& devices, Kind kind, int button, int x, int y) {
    if (!devices.isPointerCaptured)
        devices.Feed({Kind::MouseMove, 0, Place(static_cast<float>(x), static_cast<float>(y))});
    if (kind != Kind::MouseMove) devices.Feed({kind, button});
}

void FeedMotion(Devices& devices, const SDL_MouseMotionEvent& motion) {
    if (devices.isPointerCaptured) {
        devices.Feed({Kind::MouseShift, 0, Vector3(motion.xrel, -motion.yrel, 0)});
    } else {
        FeedMouse(devices, Kind::MouseMove, 0, motion.x, motion.y);
    }
}

void FeedFinger(Devices& devices, Kind kind, const SDL_TouchFingerEvent& finger) {
    const Vector2 size = Screen::Current().Size();
    devices.Feed({kind, static_cast<int>(finger.fingerId), Place(finger.x * size.x, finger.y * size.y)});
}

void FeedKey(Devices& devices, const SDL_KeyboardEvent& key) {
    const bool isDown = key.type == SDL_KEYDOWN;
    if (isDown && key.keysym.scancode == SDL_SCANCODE_BACKSPACE) devices.Feed({Kind::Type, 0, {}, "\b"});
    if (key.repeat == 0) devices.Feed({isDown ? Kind::KeyDown : Kind::KeyUp, key.keysym.scancode});
}

void FeedEvent(Devices& devices, const SDL_Event& event) {
    const bool isFinger = event.type >= SDL_MOUSEMOTION && event.type <= SDL_MOUSEBUTTONUP &&
                          event.motion.which == SDL_TOUCH_MOUSEID; // the devices follow the finger by themselves
    if (isFinger) return;
    const SDL_MouseButtonEvent& click = event.button;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: FeedKey(devices, event.key); break;
        case SDL_TEXTINPUT: devices.Feed({Kind::Type, 0, {}, event.text.text}); break;
        case SDL_MOUSEMOTION: FeedMotion(devices, event.motion); break;
        case SDL_MOUSEBUTTONDOWN: FeedMouse(devices, Kind::MouseDown, click.button - 1, click.x, click.y); break;
        case SDL_MOUSEBUTTONUP: FeedMouse(devices, Kind::MouseUp, click.button - 1, click.x, click.y); break;
        case SDL_MOUSEWHEEL: devices.Feed({Kind::MouseWheel, event.wheel.y}); break;
        case SDL_FINGERDOWN: FeedFinger(devices, Kind::TouchDown, event.tfinger); break;
        case SDL_FINGERMOTION: FeedFinger(devices, Kind::TouchMove, event.tfinger); break;
        case SDL_FINGERUP: FeedFinger(devices, Kind::TouchUp, event.tfinger); break;
        default: break;
    }
}

} // namespace

void FeedWindowInput(Devices& devices) {
    const SDL_bool isCaptured = devices.isPointerCaptured ? SDL_TRUE : SDL_FALSE;
    if (SDL_GetRelativeMouseMode() != isCaptured) SDL_SetRelativeMouseMode(isCaptured);
    SDL_Event event;
    while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_KEYDOWN, SDL_MULTIGESTURE) > 0) FeedEvent(devices, event);
}

} // namespace engine
