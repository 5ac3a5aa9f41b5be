/*
 * Makes the battle buttons known to the engine's type registry in one call. The shared bases, such
 * as FireButtonBase and WarningFireButton, are not in the list, only the classes built on them.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/buttons/BoolStateControllButtons.h"
#include "game/battle/ui/buttons/FireButtonZL.h"
#include "game/battle/ui/buttons/LableAutomoveButton.h"
#include "game/battle/ui/buttons/Module_ConsumableButtons.h"
#include "game/battle/ui/buttons/ZoomButton.h"
#include "game/battle/ui/buttons/siblings/HandBrakeButton.h"
#include "game/battle/ui/buttons/siblings/TintedFireButtons.h"
#include "game/battle/ui/buttons/siblings/WarningFireButtons.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"

namespace game {

void RegisterBattleButtons(engine::Types& types) {
    // A new button class has to be added to this list too. Some headers above are there for the
    // described fields, whose types, such as ProgressBar, the button headers only declare.
    types.Add<FireButtonZL, FireButtonZI, FireButtonZN, FireButtonZP, FireButtonZK, FireButtonZB, FireButtonZEL,
              FireButtonZEM, IRCMButtonZEL, HandBrakeButton, ZoomButton, BattleConsumableButton,
              Module_ConsumableButtons, AutoWalkStateControllButton, AimingKeepTargetStateControllButton,
              LableAutomoveButton>();
}

} // namespace game
