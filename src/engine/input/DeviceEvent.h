#pragma once
#include <string>
#include <vector>

#include "engine/input/Keys.h"
#include "engine/math/Vectors.h"
#include "engine/value/Enum.h"

namespace engine {

/// One thing that a device reports. Places are pixels from the lower left of the screen.
struct DeviceEvent {
    ENUM_IN_CLASS(Kind, int, TouchDown, TouchMove, TouchUp, TouchCancel, MouseMove, MouseDown, MouseUp, KeyDown, KeyUp,
                  Type, Tilt, LoseFocus, MouseShift, MouseWheel)

    Kind kind = Kind::LoseFocus;
    int number = 0;     ///< finger, mouse button (0 is the left one), key, or notches of the wheel upwards
    Vector3 place{};    ///< of `MouseShift`: how far a captured pointer was moved
    std::string text{}; ///< of `Type`; "\b" takes the last character away
};

/// All that came within one frame, in order.
using DeviceRecord = std::vector<DeviceEvent>;

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position{};
    Vector2 movement{}; ///< since the last frame

    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }
};

} // namespace engine
