/*
 * Keeps a price and redraws the coin, the amount and its colour from the kept copy.
 */
#include "game/ui/prices/PriceRenderer.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"

namespace game {

void PriceRenderer::SetPrice(const game::Price& newPrice) {
    price = newPrice;
    UpdateElements();
}

void PriceRenderer::UpdateElements() {
    // UpdateElements is public and may run before the first SetPrice, when there is nothing to
    // draw.
    if (!price) return;
    if (sprCoins) sprCoins->SetSprite(price->SpriteName());
    amount->SetText(price->LocalizedValue());
    MiscTools::SetMoneySpecificColorIfCan(amount.Get(), price);
}

} // namespace game
