#pragma once
#include <memory>
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"
#include "game/rewards/offers/HangarSpecialBuyingBox.h"
#include "game/shop/actionboxes/ActionBoxClick.h"
#include "game/shop/actionboxes/HangarRentBox.h"

namespace engine {
class Ui2dItem;
} // namespace engine

namespace game {

class IShopItemData;

/// Owns the action boxes of all shops, shows the one that a shop asks for and keeps it filled. A click goes out as
/// `EventId::ActionBoxButtonClicked`; the shop whose page is shown acts on it.
class ActionBoxModule : public engine::Component, public Singleton<ActionBoxModule, SecondCopy::Replaces> {
public:
    void Setup(ActionBoxType type, std::shared_ptr<IShopItemData> data);
    virtual void UpdateActionBox();
    void OnClick(engine::Ui2dItem& btn);
    ActionBoxType CurrentType() const { return curType; }
    const engine::Ref<HangarBuyingBox>& BuyingBox() const { return buyingBox; }

    // A kind whose box is left out shows nothing.
    engine::Ref<HangarBuyingBox> buyingBox;
    engine::Ref<HangarSaleBuyingBox> saleBuyingBox;
    engine::Ref<HangarSaleRentBox> saleRentBox;
    engine::Ref<HangarRentBox> rentBox;
    engine::Ref<HangarRentingBox> rentingBox; ///< of the installed kit
    engine::Ref<HangarRentingBox> rentedBox;  ///< of one that is owned, but not installed
    engine::Ref<ActionBoxBase> recieveFreeTankBox;
    engine::Ref<ActionBoxBase> installBox;
    engine::Ref<ActionBoxBase> installedBox;
    engine::Ref<ActionBoxBase> inaccessibleBox;
    engine::Ref<ActionBoxBase> comingSoonBox;
    engine::Ref<HangarSpecialBuyingBox> buyingForRealBox;

    void OnCreated() override;
    void OnEnabled() override { UpdateActionBox(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ActionBoxModule, (engine::Component),
                         (buyingBox, saleBuyingBox, saleRentBox, rentBox, rentingBox, rentedBox, recieveFreeTankBox,
                          installBox, installedBox, inaccessibleBox, comingSoonBox, buyingForRealBox, OnClick),
                         (), ())

private:
    void OnPageChanged();
    void OnTimerTick();

    engine::OrderedMap<ActionBoxType, engine::Ref<ActionBoxBase>> boxes;
    ActionBoxType curType = ActionBoxType::None;
    std::shared_ptr<IShopItemData> curData;
};

} // namespace game
