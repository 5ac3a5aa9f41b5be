#pragma once

#include <memory>
#include <string>

#include "game/shop/actionboxes/ActionBoxBase.h"
#include "game/shop/bank/IPurchasableItem.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ISpecialMarketOfferData;
class WaitingIndicatorBase;

/// The action box of a robot that is sold for real money. While an offer for that robot runs, it leads to the offer.
class HangarSpecialBuyingBox : public ActionBoxBase, public IPurchasableItem {
public:
    /// Of the robot that is selected.
    void SetPrice(int selectedVehicleId);
    bool HaveSpecialOfferRobot() const;

    WaitingIndicatorBase* WaitingIndicator() const override;
    std::string BrimvaleProductID() const override;

    engine::Ref<WaitingIndicatorBase> waitingIndicator;
    engine::Ref<engine::SceneObject> default_ = engine::needed; ///< shown without an offer
    engine::Ref<engine::SceneObject> special = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblPriceD = engine::needed, lblPriceS = engine::needed,
                                      lblOldPriceS = engine::needed;
    engine::Ref<engine::Ui2dSprite> oldPriceline = engine::needed; ///< two units long

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(HangarSpecialBuyingBox, (ActionBoxBase),
                         (waitingIndicator, default_, special, lblPriceD, lblPriceS, lblOldPriceS, oldPriceline), (),
                         ())

private:
    void SwitchSpecialOffer(bool haveOffer);
    void DropEndedOffer();
    void OnBuyForRealClick();

    int vehicleId = 0;
    std::shared_ptr<ISpecialMarketOfferData> data;
};

} // namespace game
