/*
 * Copies the state of the on-screen buttons to the touch controller at each input source update,
 * for as long as the component is enabled.
 */
#include "game/input/ScreenController.h"

#include "engine/input/InputMapping.h"
#include "game/input/Input.h"

namespace game::Brimvale::ScreenControls {

using engine::InputMapping;
using engine::On;

void ScreenController::OnEnabled() {
    InputMapping::InputSourceUpdate().Add(On<&ScreenController::OnInputSourceUpdate>(this));
}

void ScreenController::OnDisabled() {
    InputMapping::InputSourceUpdate().Remove(On<&ScreenController::OnInputSourceUpdate>(this));
}

void ScreenController::OnInputSourceUpdate() {
    engine::CustomController* touchController = Input::TouchController();
    if (!touchController) return;
    for (const Button& button : buttons) {
        if (button.guiButton && button.guiButton->uiItem) {
            // Written when the control is not pressed too, as that is what releases the button
            // again. Entries without a control or its item are skipped.
            touchController->SetButton(button.inputMapButtonId, button.guiButton->IsPressed());
        }
    }
}

} // namespace game::Brimvale::ScreenControls
