/*
 * Steps the engine's quality level within the panel's own limits and switches the fog. Both
 * actions end in RedrawUI.
 */
#include "game/tools/dev/QualityChanger.h"

#include "engine/render/Atmosphere.h"
#include "engine/render/Quality.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

using namespace engine;

void QualityChanger::OnCreated() {
    isFogEnable = Atmosphere::Current().isFoggy;
    // A shift of zero still brings the current level into the limits and draws the panel.
    ShiftCualityLevel(0);
}

void QualityChanger::ShiftCualityLevel(int shiftValue) {
    // With limits 0 and 3, a step up from 3 stays at 3.
    Quality::SetLevel(std::min(std::max(Quality::Level() + shiftValue, minQualityLevel), maxQualityLevel));
    RedrawUI();
}

void QualityChanger::ChangeFogEnableState() {
    isFogEnable = !isFogEnable;
    Atmosphere::Current().isFoggy = isFogEnable;
    RedrawUI();
}

void QualityChanger::RedrawUI() {
    currentQualityLevelText->text = Quality::Names()[static_cast<std::size_t>(Quality::Level())];
    fogButtoon->color = isFogEnable ? fogButtoonOnColor : fogButtoonOffColor;
}

} // namespace game
