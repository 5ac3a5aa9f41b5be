/*
 * Shares one card layout and one way to the shop among the three kinds of discounted goods. A
 * subclass supplies Initialize, which unboxes its entry and calls the protected Present, while
 * size, id, drawing and the jump to the shop stay in the base. Since entry and shop are private, a
 * subclass sets them through Present.
 */
#pragma once

#include <memory>
#include <string>

#include "game/ui/panels/FactoryClickableItem.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class EntityData;
class OldPriceRenderer;
class PriceRenderer;

class Shop;

/// The card of a discounted entry of a shop. It leads to that entry in its shop.
class CatalogueOfferItem : public FactoryClickableItem, public IItem {
public:
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override;
    engine::SceneObject& MainTransform() const override { return Object(); }
    // Does nothing until Present has stored an entry.
    void UpdateElements() override;

    engine::Ref<engine::Ui2dTextMesh> info = engine::needed;
    engine::Ref<engine::Ui2dSprite> picture = engine::needed;
    engine::Ref<engine::Ui2dItem> btnBuy = engine::needed;
    // Gets the discounted price, while oldPriceRenderer gets the full one.
    engine::Ref<PriceRenderer> priceRenderer = engine::needed;
    engine::Ref<OldPriceRenderer> oldPriceRenderer = engine::needed;
    // Its dimensions times its scale are the size that GetSize reports.
    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(CatalogueOfferItem, (FactoryClickableItem),
                         (info, picture, btnBuy, priceRenderer, oldPriceRenderer, sizeBg), (), ())

protected:
    // Replaces the entry, shop and picture and then redraws, so a card can be given another entry.
    // With a null seller the buy button does nothing.
    void Present(std::shared_ptr<EntityData> discounted, const std::string& spriteName, Shop* seller);

private:
    void GoToShop();

    std::shared_ptr<EntityData> entry;
    engine::Ref<Shop> shop;
};

// The data of each is a boxed `std::shared_ptr` to its kind of entry.

class DecalOfferItem : public CatalogueOfferItem {
public:
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    BOOST_DESCRIBE_CLASS(DecalOfferItem, (CatalogueOfferItem), (), (), ())
};

class PatternOfferItem : public CatalogueOfferItem {
public:
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    BOOST_DESCRIBE_CLASS(PatternOfferItem, (CatalogueOfferItem), (), (), ())
};

class VehicleOfferItem : public CatalogueOfferItem {
public:
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    BOOST_DESCRIBE_CLASS(VehicleOfferItem, (CatalogueOfferItem), (), (), ())
};

} // namespace game
