/*
 * Hands the battle screen's component types to the engine's type registry in a single call. Some
 * of the included headers belong to no type in that list: they define classes, such as Ui2dSlider
 * and ProgressBar, that the component headers only declare in advance.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/Counter.h"
#include "game/battle/ui/GUIControlSpriteGroups.h"
#include "game/battle/ui/InterfaceModuleBase.h"
#include "game/battle/ui/Notifier.h"
#include "game/battle/ui/SelfTankProgressBars.h"
#include "game/battle/ui/buttons/FireButtonBase.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/battle/ui/sights/IGunSight.h"
#include "game/input/JoystickManager.h"
#include "game/ui/indicators/ProgressBar.h"

namespace game {

void RegisterBattleScreen(engine::Types& types) {
    // A new component of this screen is added here, with its header above.
    types.Add<BattleGUI, InterfaceModuleBase, GUIControlSpriteGroups, Notifier, Counter, SelfTankProgressBars,
              SelfHelicopterProgressBars, BattleSettings, BattleChatCommands, BattleChatCommandItem>();
}

} // namespace game
