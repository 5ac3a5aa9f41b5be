/*
 * Switches currency-specific sprites on and off before the base class draws the amount.
 */
#include "game/ui/prices/PriceRendererEx.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/MiscTools.h"

namespace game {

using namespace engine;

void PriceRendererEx::UpdateElements() {
    if (!Price()) return;
    const bool isGold = Price()->currency == PriceCurrency::Gold;
    MiscTools::SetObjectsActivity<Ui2dSprite>(goldSprites, isGold);
    // Whatever is not gold counts as silver here, so exactly one of the two groups is switched on.
    MiscTools::SetObjectsActivity<Ui2dSprite>(silverSprites, !isGold);
    PriceRenderer::UpdateElements();
}

} // namespace game
