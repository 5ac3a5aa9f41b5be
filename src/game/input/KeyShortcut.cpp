#include "game/input/KeyShortcut.h"

#include "engine/core/SceneObject.h"
#include "engine/input/InputPlayer.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/input/Input.h"

namespace game {

void KeyShortcut::OnStarted() {
    if (hint) hint->SetText(Brimvale::Input::InputPlayer()->FirstSourceOf(action));
}

void KeyShortcut::OnFrame() {
    if (Brimvale::Input::GetButtonDown(action) && (!onlyWhileShown || onlyWhileShown->IsActive())) handler();
}

} // namespace game
