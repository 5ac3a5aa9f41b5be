#pragma once
#include <optional>

#include "game/ui/prices/PriceRenderer.h"

namespace engine {
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

/// The price now, beside the crossed-out one before a discount.
class DiscountRenderer : public engine::Component {
public:
    using Price = game::Price;

    engine::Ref<PriceRenderer> curPrice = engine::needed;
    engine::Ref<PriceRenderer> oldPrice = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> crossedLine;
    bool colorizeCrossedLineAsMoneyLabel = false;

    void SetupPrices(const std::optional<Price>& current, const std::optional<Price>& old, bool isOldPriceActive);
    /// None, or an amount of 0, leaves the present one.
    void SetCurPrice(const std::optional<Price>& price);
    void SetOldPrice(const std::optional<Price>& price, bool isOldPriceActive);

    BOOST_DESCRIBE_CLASS(DiscountRenderer, (engine::Component),
                         (curPrice, oldPrice, crossedLine, colorizeCrossedLineAsMoneyLabel), (), ())
};

} // namespace game
