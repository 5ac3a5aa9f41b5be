#pragma once
#include <memory>

#include "game/shop/bank/IPurchasableItem.h"
#include "game/ui/panels/FactoryClickableItem.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class BrimvaleProduct;

/// A card of the bank's lists: one product of the catalogue, bought in the device's store by a tap.
class PurchasableItem : public FactoryClickableItem, public IItem, public IPurchasableItem {
public:
    /// The offers of the bank run.
    static bool SpecialOfferIsActive();

    WaitingIndicatorBase* WaitingIndicator() const override;
    std::string BrimvaleProductID() const override;
    int ShownAmount() const override { return shownAmount; }

    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override { return BrimvaleProductID(); }
    engine::SceneObject& MainTransform() const override { return Object(); }

    engine::Ref<WaitingIndicatorBase> waitingIndicator;
    engine::Ref<engine::Ui2dTextMesh> localizedPrice = engine::needed; ///< real money
    engine::Ref<engine::Ui2dItem> btnBuy = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(PurchasableItem, (FactoryClickableItem), (waitingIndicator, localizedPrice, btnBuy, sizeBg),
                         (), ())

protected:
    /// `data` is a boxed `std::shared_ptr<BrimvaleProduct>`.
    void SetProduct(const engine::Value& data);
    void RedrawWhenOffersEnd();
    /// A tap that was no swipe.
    virtual void OnClick();

    std::shared_ptr<BrimvaleProduct> product;
    int shownAmount = 0; ///< as it was drawn last

private:
    void OnTap();
    void OffersEndTimeHandler() { UpdateElements(); }
};

} // namespace game
