#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/DeviceEvent.h"

namespace engine {

/// The devices of the current App.
struct DeviceInput {
    static const std::vector<Touch>& Touches();
    static const std::vector<Touch>& Pointers(); ///< touches and the left mouse button
    static bool KeyHeld(Key key);
    static bool KeyDown(Key key); ///< in this frame only
    static bool KeyUp(Key key);
    static std::vector<Key> KeysDown();
    static std::string KeyLabel(Key key); ///< as it is printed on the player's keyboard

    static bool MouseHeld(int button); ///< 0 is the left one
    static bool MouseDown(int button);
    static bool MouseUp(int button);
    static Vector2 MousePosition();
    static int MouseWheel(); ///< notches upwards in this frame

    /// "Fire1" (left mouse button or left control key) and "Brake" (space bar).
    static bool ButtonHeld(std::string_view name);
    static bool ButtonDown(std::string_view name);
    /// "Mouse X": a tenth of the pixels moved in this frame.
    static float Axis(std::string_view name);

    static Vector3 Acceleration(); ///< in g
    static bool TouchEmulatesMouse();
    static void SetTouchEmulatesMouse(bool on);
};

} // namespace engine
