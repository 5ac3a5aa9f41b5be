/*
 * Adds the button components to the engine's types in a single call; UIField has no header of its
 * own and comes with that of UIButton.
 */
#include "engine/content/Describe.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/buttons/ButtonOff.h"
#include "game/ui/buttons/LumiskUpDownButton.h"
#include "game/ui/buttons/MainMenuButtons.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/buttons/UpDownBtnContent.h"

namespace game {

void RegisterUiButtons(engine::Types& types) {
    types.Add<MainMenuButtons, ActivatedUpDownButton, LumiskUpDownButton, UpDownBtnContent, UIButton, UIField,
              ButtonOff>();
}

} // namespace game
