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
class Ui2dToggle;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class ConsumableInfo;
class EventInfo;
class InventoryBase;
class PriceRenderer;

/// The card of one consumable: what it does, how many the player has, its price, and a box to take it into battle.
class HangarConsumableItem : public engine::Component, public IItem {
public:
    /// The data is the consumable's id.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override { return std::to_string(consumableId); }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;

    int ConsumableId() const { return consumableId; }
    int Count() const;
    bool IsAlive() const;

    virtual void OnClick(engine::Ui2dItem& button);
    /// Asks to put it into a free slot, or to take it out.
    void OnItemClick();

    void OnCreated() override;

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblDescription = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblEffect;
    engine::Ref<engine::Ui2dTextMesh> lblCount;
    engine::Ref<engine::Ui2dToggle> checkBoxForBattle = engine::needed; ///< on while it is in a slot
    std::vector<engine::Ref<engine::Ui2dSprite>> sprites;
    engine::Ref<PriceRenderer> setPriceScript = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnBuy = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblLotSize;
    engine::Ref<engine::SceneObject> vipIconWrapper = engine::needed;
    bool useConsumableSpriteWithFrame = true;

    BOOST_DESCRIBE_CLASS(HangarConsumableItem, (engine::Component),
                         (sizeBg, lblDescription, lblEffect, lblCount, checkBoxForBattle, sprites, setPriceScript,
                          btnBuy, lblLotSize, vipIconWrapper, useConsumableSpriteWithFrame, OnClick, OnItemClick),
                         (), ())

protected:
    /// Price, VIP mark, buy button and check box.
    void ShowOffer();

    std::shared_ptr<const ConsumableInfo> info; ///< none before `Initialize`

private:
    void OnClickBuy();
    void OnConsumableInventoryStateChanged(EventId id, const EventInfo* notice);

    int consumableId = -1;
    engine::Ref<InventoryBase> targetInventoryPanel;
};

} // namespace game
