/*
 * Adds the account components to the engine's type registry: the agreement, the nickname page, the
 * feedback form and the support button, whose fields and bound methods are named in their class
 * descriptions.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextInput.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/hangar/account/EULAInfoPage.h"
#include "game/hangar/account/EnterNickName.h"
#include "game/hangar/account/FeedbackForm.h"
#include "game/hangar/account/SupportButton.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/Indicator.h"

namespace game {

void RegisterAccountPages(engine::Types& types) {
    types.Add<EULAInfoPage, EnterNickName, FeedbackForm, SupportButton>();
}

} // namespace game
