/*
 * Ties the object's activity to its text. Hiding also empties the label, so the same value can be
 * shown again later despite the early return in SetValue.
 */
#include "game/ui/indicators/Indicator.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

void Indicator::OnCreated() {
    // A value that came before creation must not be wiped here.
    if (!valueWasSet) ActiveThisObject(false);
}

void Indicator::SetValue(const std::string& value) {
    if (lblValue->text == value) return;
    lblValue->SetText(value);
    valueWasSet = true;
    ActiveThisObject(!value.empty());
}

void Indicator::ActiveThisObject(bool show) {
    Object().SetActive(show);
    if (!show) lblValue->SetText("");
}

} // namespace game
