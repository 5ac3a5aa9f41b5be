/*
 * Adds the seven price and money components to the given type registry in a single call. A further
 * component of this kind needs its header above and its name in the list to be registered here.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/ui/prices/DiscountRenderer.h"
#include "game/ui/prices/MoneyIcon.h"
#include "game/ui/prices/MoneyUpdater.h"
#include "game/ui/prices/OldPriceRenderer.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/prices/PriceRendererEx.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

void RegisterPrices(engine::Types& types) {
    types.Add<MoneyIcon, MoneyUpdater, PriceRenderer, PriceRendererEx, SaleSticker, OldPriceRenderer,
              DiscountRenderer>();
}

} // namespace game
