/*
 * Fills the current and the old price independently: a missing current price leaves its display
 * alone, while a missing or inactive old price switches its object off.
 */
#include "game/ui/prices/DiscountRenderer.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dSizedSprites.h"

namespace game {

using namespace engine;

void DiscountRenderer::SetupPrices(const std::optional<Price>& current, const std::optional<Price>& old,
                                   bool isOldPriceActive) {
    SetCurPrice(current);
    SetOldPrice(old, isOldPriceActive);
}

void DiscountRenderer::SetCurPrice(const std::optional<Price>& price) {
    if (price && *price) curPrice->SetPrice(*price);
}

void DiscountRenderer::SetOldPrice(const std::optional<Price>& price, bool isOldPriceActive) {
    // Tests only whether a price is present, so unlike in SetCurPrice an old amount of 0 is still
    // shown.
    const bool isShown = isOldPriceActive && price;
    oldPrice->Object().SetActive(isShown);
    if (!isShown) return;
    oldPrice->SetPrice(*price);
    if (colorizeCrossedLineAsMoneyLabel && crossedLine) {
        // Takes the money's colour but keeps the line's own transparency.
        crossedLine->color = Color(glm::vec3(price->MoneySpecificColor()), crossedLine->color.a);
    }
}

} // namespace game
