/*
 * Shows a stand-alone check box and animates its tick between set and cleared. A request only
 * stores the wanted state and restarts the clock; the frame callback then plays the matching curve
 * and gradient until the time is up and goes idle.
 */
#include "game/tutorial/battle/AutoaimingTutorialSettingsClone.h"

#include "engine/core/Time.h"
#include "engine/ui2d/Ui2dSprite.h"

namespace game {

using namespace engine;

void AutoaimingTutorialSettingsClone::SetVisibleState(bool isVisible) { root->SetActive(isVisible); }

void AutoaimingTutorialSettingsClone::SetCheckBoxVisibleState(bool isVisible) {
    needCheckBoxVisible = isVisible;
    needAnimateCheckBox = true;
    secondsSinceChange = 0;
}

void AutoaimingTutorialSettingsClone::OnFrame() {
    if (!needAnimateCheckBox) return;
    // An appearing tick must be active before its first step, while a vanishing one is deactivated
    // only after its last.
    if (needCheckBoxVisible) checkSprite->Object().SetActive(true);
    secondsSinceChange += Time::Delta();
    const float progress = secondsSinceChange / checkBoxAnimateTime;
    checkSprite->scale = Vector3((needCheckBoxVisible ? checkBoxAnimateCurveOn : checkBoxAnimateCurveOff)(progress));
    checkSprite->color = (needCheckBoxVisible ? checkBoxAnimateGradientOn : checkBoxAnimateGradientOff)(progress);
    if (progress < 1) return;
    checkSprite->Object().SetActive(needCheckBoxVisible);
    needAnimateCheckBox = false;
}

} // namespace game
