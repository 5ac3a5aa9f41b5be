/*
 * Flips its state after a click and shows one of two objects for it; setting the state directly
 * tells neither the handler nor the event.
 */
#include "engine/ui2d/Ui2dToggle.h"

#include "engine/core/SceneObject.h"

namespace engine {

void Ui2dToggle::OnCreated() {
    Ui2dItemControl::OnCreated();
    if (uiItem) uiItem->AfterClick.Add(On<&Ui2dToggle::Flip>(this));
    SetIsOn(isOn);
}

void Ui2dToggle::SetIsOn(bool on) {
    isOn = on;
    if (onObject) onObject->SetActive(on);
    if (offObject) offObject->SetActive(!on);
}

void Ui2dToggle::Flip() {
    // The member that is on ignores the click, so nobody is told either.
    if (isOn && isOneOfGroup) return;
    SetIsOn(!isOn);
    toggleHandler(*this);
    OnToggled.Raise(*this);
}

} // namespace engine
