/*
 * Hands prices to their renderers and the icon to whoever asks through the base; without a
 * renderer a price is dropped silently.
 */
#include "game/shop/actionboxes/HangarBuyingBox.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/ui/prices/PriceRenderer.h"

namespace game {

using namespace engine;

void HangarBuyingBox::SetPrice(const Price& price) {
    if (priceRenderer) priceRenderer->SetPrice(price);
}

Ui2dSprite* HangarBuyingBox::VipIcon() const { return vipIcon.Get(); }

void HangarSaleBuyingBox::SetOldPrice(const Price& price) {
    if (oldPriceRenderer) oldPriceRenderer->SetPrice(price);
}

} // namespace game
