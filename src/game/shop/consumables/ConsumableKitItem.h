#pragma once
#include <memory>
#include <vector>

#include "game/core/events/EventId.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ConsumableKitInfo;
class EventInfo;
class SaleSticker;

/// The card of a kit on the consumables page. It leads to the kit's details.
class ConsumableKitItem : public engine::Component, public IItem {
public:
    /// The data is the kit's id.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override { return std::to_string(consumableKitId); }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;

    std::shared_ptr<ConsumableKitInfo> Data() const;
    void OnClick(engine::Ui2dItem& button);

    void OnCreated() override;

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblDescription = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprite = engine::needed;
    engine::Ref<SaleSticker> saleSticker = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> vipObjects;

    BOOST_DESCRIBE_CLASS(ConsumableKitItem, (engine::Component),
                         (sizeBg, lblDescription, sprite, saleSticker, vipObjects, OnClick), (), ())

private:
    void OnDiscountStateChanged(EventId id, const EventInfo* info);

    int consumableKitId = -1;
};

} // namespace game
