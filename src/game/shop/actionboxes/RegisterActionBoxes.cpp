/*
 * Makes the action box module and the box classes known to the engine's type registry. Widget
 * headers are included here because the boxes' own headers only forward-declare types, such as
 * `ProgressBar`, that their described fields refer to.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/shop/actionboxes/ActionBoxModule.h"
#include "game/shop/actionboxes/HangarInaccessibleBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/indicators/ProgressBar.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

void RegisterActionBoxes(engine::Types& types) {
    types.Add<ActionBoxModule, ActionBoxBase, HangarInaccessibleBox, HangarBuyingBox, HangarSaleBuyingBox,
              HangarRentBox, HangarSaleRentBox, HangarRentingBox>();
}

} // namespace game
