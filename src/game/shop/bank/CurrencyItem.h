#pragma once
#include <vector>

#include "engine/math/Colors.h"
#include "game/shop/bank/PurchasableItem.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class BankOffer;
class HorizontalLayout;
class OldPriceRenderer;
class PriceRenderer;
class SaleSticker;

/// The card of an amount of gold or silver, with its bonus or the running offer on a sticker.
class CurrencyItem : public PurchasableItem {
public:
    static constexpr const char* PARAM_OFFER = "Offer"; ///< a boxed `std::shared_ptr<BankOffer>`; may be missing
    static constexpr const char* PARAM_ORDER = "Order"; ///< its place from the end of the list: the size of its heap

    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    void UpdateElements() override;

    engine::Ref<PriceRenderer> priceRenderer = engine::needed; ///< what it gives
    engine::Ref<OldPriceRenderer> oldPriceRenderer = engine::needed;
    engine::Ref<SaleSticker> saleSticker; ///< its format gets the amount, a colour code and the word "free"
    engine::Ref<engine::Ui2dSprite> mainSprite = engine::needed;
    std::vector<engine::Ref<HorizontalLayout>> horizontalLayouts;
    engine::Color extraFreeCustomColor = engine::Colors::WHITE;
    std::vector<engine::Ref<engine::SceneObject>> objectsActivatedForGold;
    std::vector<engine::Ref<engine::SceneObject>> objectsActivatedForSilver;

    BOOST_DESCRIBE_CLASS(CurrencyItem, (PurchasableItem),
                         (priceRenderer, oldPriceRenderer, saleSticker, mainSprite, horizontalLayouts,
                          extraFreeCustomColor, objectsActivatedForGold, objectsActivatedForSilver),
                         (), ())

private:
    void SetSaleStickerText(int value);

    std::shared_ptr<BankOffer> bankOffer;
    int order = 0;
};

/// The same card in a list of offers: a tap leads to its place in the bank.
class CurrencyOfferItem : public CurrencyItem {
public:
    BOOST_DESCRIBE_CLASS(CurrencyOfferItem, (CurrencyItem), (), (), ())

protected:
    void OnClick() override;
};

} // namespace game
