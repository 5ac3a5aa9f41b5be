#pragma once
#include <vector>

#include "game/input/BaseScreenControl.h"

namespace game::Brimvale::ScreenControls {

/// Presses numbered buttons of the touch controller as its controls are pressed, whether they look usable or not.
class ScreenController : public engine::Component {
public:
    struct Button {
        int inputMapButtonId = 0;
        engine::Ref<BaseScreenControl> guiButton;

        BOOST_DESCRIBE_CLASS(Button, (), (inputMapButtonId, guiButton), (), ())
    };

    std::vector<Button> buttons;

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(ScreenController, (engine::Component), (buttons), (), ())

private:
    void OnInputSourceUpdate();
};

} // namespace game::Brimvale::ScreenControls
