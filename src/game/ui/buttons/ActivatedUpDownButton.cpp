/*
 * Switches a button between an activated and a deactivated look by toggling objects and alphas.
 * Both creation and later changes go through UseActivation, which applies the whole state each
 * time.
 */
#include "game/ui/buttons/ActivatedUpDownButton.h"

#include "engine/core/SceneObject.h"
#include "game/core/MiscTools.h"
#include "game/ui/sprites/ui2dBaseSpriteExtensions.h"

namespace game {

using namespace engine;

void ActivatedUpDownButton::OnCreated() {
    Ui2dUpDownButton::OnCreated();
    UseActivation(true);
}

void ActivatedUpDownButton::SetActivated(bool activated) {
    // Before creation the value is only stored, and OnCreated applies it. Setting the same value
    // again does nothing.
    if (std::exchange(isActivated, activated) == activated || !WasCreated()) return;
    UseActivation(false);
}

void ActivatedUpDownButton::UseActivation(bool /*fromAwake*/) {
    if (uiItem) uiItem->SetEnabled(alwaysActiveUIItem || isActivated);
    // Hidden in both states, so a button switched while held down doesn't keep its pressed look.
    if (downObject) downObject->SetActive(false);
    MiscTools::SetObjectsActivity(isActivated, {activatedGO});
    MiscTools::SetObjectsActivity(!isActivated, {disactivatedGO});
    MiscTools::SetObjectsActivity(activatedObjects, isActivated);
    MiscTools::SetObjectsActivity(disactivatedObjects, !isActivated);
    for (const auto& object : objectsToChangeAlpha)
        SetAlphaForAllWidgets(object.Get(), isActivated ? activeAlpha : inactiveAlpha);
    // These fade to 0 but aren't deactivated, unlike the objects above.
    for (const auto& object : objectsToHide) SetAlphaForAllWidgets(object.Get(), isActivated ? activeAlpha : 0);
}

} // namespace game
