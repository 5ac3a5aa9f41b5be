#pragma once
#include "engine/core/Component.h"

namespace game {

/// On a device without touch it captures the pointer while the player fights, so that the mouse turns and fires. The
/// pointer is free in every window, and while the key of "Free Pointer" is held.
class MouseLook : public engine::Component {
public:
    /// So many times faster at one end of the setting, and slower at the other, than in its middle.
    float sensitivityRange = 3;

    void OnLateFrame() override;
    void OnAppFocus(bool focused) override { hasFocus = focused; }
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(MouseLook, (engine::Component), (sensitivityRange), (), ())

private:
    bool WantsPointer() const;

    bool hasFocus = true;
};

} // namespace game
