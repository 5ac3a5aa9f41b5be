#pragma once
#include "game/shop/bank/PurchasableItem.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class HorizontalLayout;
class OldPriceRenderer;
class VIPOffer;

/// The card of some days of VIP.
class VIPItem : public PurchasableItem {
public:
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    void UpdateElements() override;

    engine::Ref<engine::Ui2dTextMesh> expirationLable = engine::needed; ///< the number of days
    engine::Ref<OldPriceRenderer> oldPriceRenderer = engine::needed;
    engine::Ref<HorizontalLayout> durationAligner;
    engine::Ref<engine::Ui2dSprite> customDaySprite;

    BOOST_DESCRIBE_CLASS(VIPItem, (PurchasableItem),
                         (expirationLable, oldPriceRenderer, durationAligner, customDaySprite), (), ())

private:
    std::shared_ptr<VIPOffer> vipOffer;
};

/// The same card in a list of offers: a tap leads to its place in the bank.
class VIPOfferItem : public VIPItem {
public:
    BOOST_DESCRIBE_CLASS(VIPOfferItem, (VIPItem), (), (), ())

protected:
    void OnClick() override;
};

} // namespace game
