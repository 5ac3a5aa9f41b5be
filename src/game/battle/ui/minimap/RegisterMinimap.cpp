/*
 * Makes the component types of the minimap, the radar and the enemy pointers known to the engine's
 * type registry in one call. A new component of this group belongs in the same list.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/battle/ui/minimap/Minimap.h"
#include "game/battle/ui/minimap/MinimapTankIcon.h"
#include "game/battle/ui/minimap/siblings/EnemyPointers.h"
#include "game/battle/ui/minimap/siblings/RadarController.h"
#include "game/battle/ui/minimap/siblings/RadarPoint.h"

namespace game {

void RegisterMinimap(engine::Types& types) {
    types.Add<Minimap, MinimapTankIcon, RadarController, RadarPoint, EnemyPointers, EnemyPointer>();
}

} // namespace game
