/*
 * Recolours a list of objects by the press state of the item. Both item events lead to one
 * handler, which reads the state afresh instead of being told which event came.
 */
#include "game/ui/buttons/LumiskUpDownButton.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

using namespace engine;

void LumiskUpDownButton::OnCreated() {
    Ui2dItemControl::OnCreated();
    if (!uiItem) return;
    uiItem->OnDown.Add(On<&LumiskUpDownButton::OnPressChanged>(this));
    uiItem->OnUp.Add(On<&LumiskUpDownButton::OnPressChanged>(this));
}

void LumiskUpDownButton::OnPressChanged() {
    // A press before the component runs paints nothing; OnStarted applies the colours of that
    // moment.
    if (IsRunning()) ApplyColors();
}

void LumiskUpDownButton::ApplyColors() {
    const bool isDown = uiItem && uiItem->IsPressed();
    for (const auto& object : objectsToChangeColor) {
        if (!object) continue;
        if (auto* sprite = object->Get<Ui2dSprite>())
            sprite->color = isDown ? downStateSpriteColor : upStateSpriteColor;
        if (auto* label = object->Get<Ui2dTextMesh>()) label->color = isDown ? downStateLabelColor : upStateLabelColor;
    }
}

} // namespace game
