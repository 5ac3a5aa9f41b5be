/*
 * Shows one of two objects by asking the item whether it is pressed, at creation and whenever it
 * reports down or up, so no state is stored here.
 */
#include "engine/ui2d/Ui2dUpDownButton.h"

#include "engine/core/SceneObject.h"

namespace engine {

void Ui2dUpDownButton::OnCreated() {
    Ui2dItemControl::OnCreated();
    if (uiItem) {
        uiItem->OnDown.Add(On<&Ui2dUpDownButton::ShowState>(this));
        uiItem->OnUp.Add(On<&Ui2dUpDownButton::ShowState>(this));
    }
    ShowState();
}

void Ui2dUpDownButton::ShowState() {
    // Without an item it counts as up.
    const bool isDown = uiItem && uiItem->IsPressed();
    if (upObject) upObject->SetActive(!isDown);
    if (downObject) downObject->SetActive(isDown);
}

} // namespace engine
