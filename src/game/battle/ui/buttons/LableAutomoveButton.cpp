/*
 * Shows the printed key only while the first source of "Auto Walk" is "R"; in the battle tutorial
 * the label is left as it stands.
 */
#include "game/battle/ui/buttons/LableAutomoveButton.h"

#include "engine/core/SceneObject.h"
#include "engine/input/InputPlayer.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/Input.h"

namespace game {

void LableAutomoveButton::OnCreated() {
    if (ProfileInfo::IsBattleTutorial()) return;
    lableSprite->Object().SetActive(Brimvale::Input::InputPlayer()->FirstSourceOf("Auto Walk") == DEFAULT_CHAR);
}

} // namespace game
