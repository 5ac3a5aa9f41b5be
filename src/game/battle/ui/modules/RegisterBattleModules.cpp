/*
 * Adds eight interface classes of the battle screen to the engine's type registry, in a single
 * call.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/modules/IECell.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/battle/ui/modules/Module_BadInternetSign.h"
#include "game/battle/ui/modules/Module_ButtonOpenBattleCommands.h"
#include "game/battle/ui/modules/Module_ButtonOpenBattleSettings.h"
#include "game/battle/ui/modules/Module_ButtonOpenBattleStats.h"
#include "game/battle/ui/modules/Module_TeamCount.h"
#include "game/battle/ui/modules/Module_TurretRotationIndicator.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/state/ActivationScript.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

void RegisterBattleModules(engine::Types& types) {
    // Each class here carries its own field description. Module_TurretRotationIndicator.h only
    // forward-declares Ui2dItem, Ui2dSprite and ActivationScript, to which its described fields
    // refer, so the full headers stand above.
    types.Add<IECell, IEPanel, Module_BadInternetSign, Module_ButtonOpenBattleCommands, Module_ButtonOpenBattleSettings,
              Module_ButtonOpenBattleStats, Module_TeamCount, Module_TurretRotationIndicator>();
}

} // namespace game
