/*
 * Shows one icon with either a timer or a count under it, as the effect flag decides. An icon name
 * is first looked up among the rows of bonusesData, which bring their own sprite, scale and extra
 * objects; otherwise the name itself leads to the sprite.
 */
#include "game/battle/ui/modules/IECell.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

namespace {

// The text is set only when the number changes. An empty label is filled regardless, since a first
// 0 equals the initial value and would otherwise never appear.
void ShowCellNumber(Ui2dTextMesh& label, int& shown, int value) {
    value = std::max(value, 0);
    if (std::exchange(shown, value) != value || label.text.empty()) label.SetText(std::to_string(value));
}

} // namespace

void IECell::OnCreated() {
    SwitchLabels();
    for (const auto& row : bonusesData) MiscTools::SetObjectsActivity(row.objectsToActivate, &row == shownRow);
}

void IECell::SetIconName(const std::string& name) {
    // Points into bonusesData, so the vector must not be resized while a row is shown.
    shownRow = Notifier::BonusData::Find(bonusesData, name);
    if (shownRow) {
        sprite->SetSprite(shownRow->sprite);
        sprite->scale = shownRow->spriteScale;
        MiscTools::SetObjectsActivity(shownRow->objectsToActivate, true);
    } else {
        const bool hasFrame = IEPanel::HasInstance() && IEPanel::Instance()->useSpritesWithFrame;
        sprite->SetSprite(hasFrame ? name + GameData::CONSUMABLES_SPRITE_FRAMED_VERSION_SUFFIX : name);
    }
}

void IECell::SetIsEffect(bool value) {
    if (std::exchange(isEffect, value) != value) SwitchLabels();
}

void IECell::SetTimer(int seconds) { ShowCellNumber(*timerTextMesh, timer, seconds); }
void IECell::SetCount(int value) { ShowCellNumber(*countTextMesh, count, value); }

void IECell::SwitchLabels() {
    timerTextMesh->Object().SetActive(isEffect);
    countTextMesh->Object().SetActive(!isEffect);
}

} // namespace game
