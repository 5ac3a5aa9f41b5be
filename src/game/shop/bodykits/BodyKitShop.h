#pragma once
#include "game/services/analytics/GAEvent.h"
#include "game/shop/bodykits/BodykitShopItemCell.h"
#include "game/shop/frame/Shop.h"

namespace game {

/// Rents camouflages or decals for the installed vehicle, and installs those whose rent runs.
class BodyKitShop : public Shop {
public:
    /// All in which the shop of camouflages and that of decals differ.
    struct Kind {
        const char* pageName;
        const char* catalogue; ///< the part of the options that lists them
        ShopItemType itemType;
        const char* rentPath;
        const char* installPath;
        const char* bodykitFieldName;
        EventId selectedEvent;
        EventId filledEvent;
        EventId rentedEvent; ///< may be `None`
        GAEvent::Category category;
        GAEvent::Subject subject;
    };

    explicit BodyKitShop(const Kind& kind) : kind(kind) {}

    std::string GuiPageName() const override { return kind.pageName; }
    void FillPanel() override;

    // Of the installed vehicle.
    int InstalledBodykitId() const; ///< 0 for none
    bool IsOwned(int bodykitId) const { return GetOwned(bodykitId) != nullptr; }
    std::shared_ptr<PurchasedPattern> GetOwned(int bodykitId) const;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BodyKitShop, (Shop), (), (), ())

protected:
    void OnOpen() override;
    void OnItemSelected() override;
    void SetupActionBox() override;
    void SendFilledEvent() override;

private:
    ActionBoxType BoxFor(const IShopItemData& bodykit) const;
    void OnActionBoxButtonClicked(EventId id, const EventInfo* info);
    void OnTimerTick();
    void RentBodykit(const IShopItemData& bodykit, const ActionBoxClick& click);
    void OnRentSuccess(int bodykitId, const Price& price);
    void OnInstallSuccess();
    void Request(const char* path, int bodykitId, const std::optional<Price>& price, const ActionBoxClick& click,
                 const Completion& success);
    void LogRent(GAEvent::Action action, int bodykitId) const;

    Kind kind;
};

} // namespace game
