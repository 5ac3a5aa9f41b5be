/*
 * Looks the key up anew at each enabling; an object without a text label is left alone.
 */
#include "game/input/KeyCaption.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/input/KeyText.h"

namespace game {

void KeyCaption::OnEnabled() {
    if (auto* label = Object().Get<engine::Ui2dTextMesh>()) label->SetText(KeyTextFor(action));
}

} // namespace game
