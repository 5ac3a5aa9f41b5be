/*
 * Declares the two buying boxes. The sale box inherits price, button and icon from the plain one
 * and adds only a second renderer, for the old price.
 */
#pragma once
#include "game/shop/actionboxes/ActionBoxBase.h"

namespace game {

class ActivatedUpDownButton;
class PriceRenderer;

/// A price, and the button that pays it.
class HangarBuyingBox : public ActionBoxBase, public IActionBox_Price {
public:
    void SetPrice(const Price& price) override;
    engine::Ui2dSprite* VipIcon() const override;
    const engine::Ref<ActivatedUpDownButton>& BtnBuy() const { return btnBuy; }

    engine::Ref<ActivatedUpDownButton> btnBuy;
    // May be left out; `SetPrice` then does nothing.
    engine::Ref<PriceRenderer> priceRenderer;
    // Returned by `VipIcon()` in place of the base's null.
    engine::Ref<engine::Ui2dSprite> vipIcon;

    BOOST_DESCRIBE_CLASS(HangarBuyingBox, (ActionBoxBase), (btnBuy, priceRenderer, vipIcon), (), ())
};

/// The same with the price before the discount.
class HangarSaleBuyingBox : public HangarBuyingBox, public IActionBox_OldPrice {
public:
    void SetOldPrice(const Price& price) override;

    engine::Ref<PriceRenderer> oldPriceRenderer;

    BOOST_DESCRIBE_CLASS(HangarSaleBuyingBox, (HangarBuyingBox), (oldPriceRenderer), (), ())
};

} // namespace game
