/*
 * Adds the battle indicator components to the engine's types, among them the label over a vehicle
 * and the keeper that hands those labels out.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/ui/indicators/TankIndicator.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/battle/ui/indicators/TopPanelValues.h"
#include "game/social/avatars/Avatar.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/state/ActivationScript.h"

namespace game {

void RegisterBattleIndicators(engine::Types& types) { types.Add<TopPanelValues, TankIndicator, TankIndicators>(); }

} // namespace game
