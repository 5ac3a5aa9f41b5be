/*
 * Adds the frame creator, the tile and the scrolling row to the given type registry in a single
 * call.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "game/hangar/maps/MapFramesCreator.h"
#include "game/hangar/maps/MapSelectionScrollbar.h"
#include "game/hangar/maps/MapSelector.h"
#include "game/ui/indicators/WaitingIndicatorWrapper.h"

namespace game {

void RegisterMapSelection(engine::Types& types) { types.Add<MapFramesCreator, MapSelector, MapSelectionScrollbar>(); }

} // namespace game
