/*
 * Polls the action each frame and calls the handler on the press, unless its object is hidden or a
 * message box takes the keys.
 */
#include "game/input/KeyShortcut.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/input/Input.h"
#include "game/input/KeyText.h"
#include "game/ui/MessageBox.h"

namespace game {

void KeyShortcut::OnStarted() {
    if (hint) hint->SetText(KeyTextFor(action));
}

void KeyShortcut::OnFrame() {
    constexpr float LONGEST_TAP = 0.4f; // seconds
    const bool isHeld = Brimvale::Input::GetButton(action);
    // Must come before the reset below: a release after 0.5 seconds still finds that time here,
    // while one after 0.3 counts as a tap.
    if (!isHeld && secondsHeld > LONGEST_TAP) afterHold();
    secondsHeld = isHeld ? secondsHeld + engine::Time::UnscaledDelta() : 0;
    const bool isShown = !onlyWhileShown || onlyWhileShown->IsActive();
    if (isShown && Brimvale::Input::GetButtonDown(action) && !MessageBox::TakesKeys()) handler();
}

} // namespace game
