#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "game/shop/bank/IPurchasableItem.h"

namespace game {

class AfterBattleIncomeFrame;
class ISpecialMarketOfferData;
class NotifSpecialMarket;
class SMOKit;
class SpecialMarketOffersPage;

/// The life of the player's special market offer in the hangar: shown at the start, counted down, bought, taken away.
class SMOManager : public engine::Component {
public:
    static std::string CurrentProductId(); ///< empty without an offer
    void Buy(IPurchasableItem& purchasableItem);

    engine::Ref<SpecialMarketOffersPage> page = engine::needed;
    engine::Ref<NotifSpecialMarket> notification = engine::needed;
    engine::Ref<NotifSpecialMarket> notificationActionBox;
    engine::Ref<AfterBattleIncomeFrame> afterBattleIncomeFrame = engine::needed; ///< sells the VIP offer
    std::vector<engine::Template<SMOKit>> smoKits;                               ///< an offer without one is dropped

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(SMOManager, (engine::Component),
                         (page, notification, notificationActionBox, afterBattleIncomeFrame, smoKits), (), ())

private:
    void ProcessPackElements();
    /// Also chooses the kit.
    bool IsSpecialMarketOffersCorrect();
    void ShowNotification();
    void ShowPage();
    void UpdateTimer();
    void OnOfferChange();
    void ResetOffer();
    void CloseAllPages() const;
    void RedrawBodykits();
    bool IsVipOffer() const;

    std::shared_ptr<ISpecialMarketOfferData> data; ///< none while no offer runs
    engine::Ref<SMOKit> smoKit;
};

} // namespace game
