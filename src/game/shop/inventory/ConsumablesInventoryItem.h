#pragma once
#include "game/shop/inventory/InventoryBase.h"

namespace engine {
class Ui2dItem;
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// One slot of an inventory panel of either kind: the item's picture and how many of it go into battle.
class ConsumablesInventoryItem : public engine::Component, public IInventoryItem {
public:
    /// The data is the slot's index and its content.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override { return std::to_string(slotIndex); }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;
    int ContentId() const override { return contentId; }
    void SetContentId(int id) override;

    void OnCreated() override;

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::SceneObject> countWrapper;
    engine::Ref<engine::Ui2dTextMesh> lblCount;
    engine::Ref<engine::Ui2dSprite> sprite = engine::needed;
    std::string emptyCellSpriteName;
    engine::Ref<engine::Ui2dItem> uiitem = engine::needed;

    BOOST_DESCRIBE_CLASS(ConsumablesInventoryItem, (engine::Component),
                         (sizeBg, countWrapper, lblCount, sprite, emptyCellSpriteName, uiitem), (), ())

private:
    void OnItemClick();

    int slotIndex = 0;
    int contentId = InventoryBase::EMPTY_CELL_ID;
    engine::Ref<InventoryBase> parentInventoryPanel;
};

} // namespace game
