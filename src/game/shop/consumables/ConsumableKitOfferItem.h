#pragma once
#include <memory>

#include "game/ui/panels/FactoryClickableItem.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ConsumableKitInfo;
class OldPriceRenderer;
class PriceRenderer;

/// The card of a discounted kit among the special offers. It leads to the kit's details.
class ConsumableKitOfferItem : public FactoryClickableItem, public IItem {
public:
    /// The data is a boxed `ConsumableKitInfoPage::Kit`.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override;
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;

    void GoToConsumableKitInfoPage();

    void OnCreated() override;

    engine::Ref<engine::Ui2dSprite> sprKit = engine::needed;
    engine::Ref<engine::Ui2dItem> btnBuy = engine::needed;
    engine::Ref<PriceRenderer> priceRenderer = engine::needed;
    engine::Ref<OldPriceRenderer> oldPriceRenderer = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> info = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;

    BOOST_DESCRIBE_CLASS(ConsumableKitOfferItem, (FactoryClickableItem),
                         (sprKit, btnBuy, priceRenderer, oldPriceRenderer, info, sizeBg), (), ())

private:
    std::shared_ptr<ConsumableKitInfo> kit;
};

} // namespace game
