/*
 * Adds the two inventory panels, the consumables item and the bar controller to the engine's type
 * registry in one call, which takes the registry by reference.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/shop/inventory/BarController.h"
#include "game/shop/inventory/ConsumablesInventoryItem.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"

namespace game {

void RegisterInventory(engine::Types& types) {
    types.Add<ConsumablesInventoryPanel, SuperWeaponsInventoryPanel, ConsumablesInventoryItem, BarController>();
}

} // namespace game
