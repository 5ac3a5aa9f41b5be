#pragma once
#include <memory>
#include <vector>

#include "game/hangar/pages/HangarPage.h"
#include "game/shop/bank/IPurchasableItem.h"

namespace engine {
struct StoreProduct;
class Ui2dItem;
class Ui2dSprite;
class Ui2dTextMesh;
enum class PurchaseFailureReason : int;
} // namespace engine

namespace game::BankKits {
class NewbieKit;
} // namespace game::BankKits

namespace game {

struct IAPPayment;

/// Shows what a kit holds and buys it. The page closes when the store has answered, either way.
class NewbieKitInfoPage : public HangarPage, public IPurchasableItem {
public:
    WaitingIndicatorBase* WaitingIndicator() const override;
    std::string BrimvaleProductID() const override; ///< empty without a kit
    void OnClick();

    engine::Ref<WaitingIndicatorBase> waitingIndicator;
    engine::Ref<engine::Ui2dItem> btnBuy = engine::needed;

    void Create() override;
    void Show() override;

    BOOST_DESCRIBE_CLASS(NewbieKitInfoPage, (HangarPage), (waitingIndicator, btnBuy), (), ())

protected:
    using Label = engine::Ref<engine::Ui2dTextMesh>;

    virtual void Draw() {}
    /// Into the labels, and as the parameter of the text of `detailsKey`.
    static void ShowPrice(const std::string& productId, const std::vector<Label>& labels, const Label& details,
                          std::string_view detailsKey);

    std::shared_ptr<BankKits::NewbieKit> newbieKit;

private:
    void Redraw();
    void OnPurchased(const IAPPayment& payment);
    void OnPurchaseFailed(const engine::StoreProduct& product, engine::PurchaseFailureReason reason);
    void OnPurchaseOver(const std::string& productId);
    void Unsubscribe();
};

/// Gold at once, and more each day.
class NewbieGoldKitInfoPage : public NewbieKitInfoPage {
public:
    int ShownAmount() const override { return atOnce; }

    std::vector<Label> goldKitPriceLabels;
    Label lblOneTimeOfferGoldSubscriptionDetails = engine::needed;
    Label lblOneTimeOfferGoldSubscriptionDetails1 = engine::needed;
    Label lblOneTimeOfferGoldSubscriptionDetails2 = engine::needed;
    Label lblOneTimeOfferGoldSubscriptionDetailsAwardAmount = engine::needed;

    BOOST_DESCRIBE_CLASS(NewbieGoldKitInfoPage, (NewbieKitInfoPage),
                         (goldKitPriceLabels, lblOneTimeOfferGoldSubscriptionDetails,
                          lblOneTimeOfferGoldSubscriptionDetails1, lblOneTimeOfferGoldSubscriptionDetails2,
                          lblOneTimeOfferGoldSubscriptionDetailsAwardAmount),
                         (), ())

protected:
    void Draw() override;

private:
    int atOnce = 0; ///< gold
};

/// A vehicle with a camouflage and a decal. The parent of each of the three labels is that part's line.
class NewbieVehicleKitInfoPage : public NewbieKitInfoPage {
public:
    std::vector<Label> vehicleKitPriceLabels;
    Label lblOneTimeOfferStarterPackDetails = engine::needed;
    Label vehicleKitDetails_Vehicle = engine::needed;
    Label vehicleKitDetails_PatternStats = engine::needed;
    Label vehicleKitDetails_DecalStats = engine::needed;
    // Content chooses what these two show.
    engine::Ref<engine::Ui2dSprite> vehicleKitDetails_PatternImage; ///< not read
    engine::Ref<engine::Ui2dSprite> vehicleKitDetails_DecalImage;   ///< not read

    BOOST_DESCRIBE_CLASS(NewbieVehicleKitInfoPage, (NewbieKitInfoPage),
                         (vehicleKitPriceLabels, lblOneTimeOfferStarterPackDetails, vehicleKitDetails_Vehicle,
                          vehicleKitDetails_PatternStats, vehicleKitDetails_DecalStats, vehicleKitDetails_PatternImage,
                          vehicleKitDetails_DecalImage),
                         (), ())

protected:
    void Draw() override;
};

class NewbieVIPKitInfoPage : public NewbieKitInfoPage {
public:
    std::vector<Label> vipKitPriceLabels;
    Label lblOneTimeOfferVIP30DaysDetails = engine::needed;

    BOOST_DESCRIBE_CLASS(NewbieVIPKitInfoPage, (NewbieKitInfoPage),
                         (vipKitPriceLabels, lblOneTimeOfferVIP30DaysDetails), (), ())

protected:
    void Draw() override;
};

} // namespace game
