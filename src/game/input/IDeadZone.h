#pragma once
#include "game/core/MiscTools.h"

namespace game {

/// A part of the screen in which a touch does not start the screen joystick.
class IDeadZone {
public:
    virtual ~IDeadZone() = default;
    virtual MiscTools::Rect GetDeadZone() const = 0; ///< pixels
};

} // namespace game
