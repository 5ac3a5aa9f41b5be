#pragma once
#include "game/shop/frame/ShopBase.h"
#include "game/shop/vehicles/VehicleShopItemCell.h"

namespace game {

class HangarVehicle;
class VehicleUpgrades;

/// Sells and installs vehicles. The hangar shows the selected one, which is the installed one while the page is closed.
class VehicleShop : public ShopBase<VehicleShop, VehicleShopItemCell> {
public:
    static constexpr const char* PAGE_NAME = "VehicleShopWindow";

    static int VehicleInViewId(); ///< 0 for none
    static std::shared_ptr<VehicleInfo> VehicleInViewInfo();
    static std::shared_ptr<VehicleUpgrades> VehicleInViewUpgrades(); ///< none unless it is owned
    static engine::Ref<HangarVehicle> HangarVehicleInView();

    /// Those that have a cell, in the shop's order.
    static inline engine::PerApp<engine::OrderedMap<int, std::vector<std::shared_ptr<VehicleInfo>>>> vehiclesByGroups;

    std::string GuiPageName() const override { return PAGE_NAME; }
    void FillPanel() override;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(VehicleShop, (Shop), (), (), ())

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnItemSelected() override;
    void SetupActionBox() override;
    void SendFilledEvent() override;

private:
    void OnActionBoxButtonClicked(EventId id, const EventInfo* info);
    void OnBuyClick(const ActionBoxClick& click);
    void OnBought(int vehicleId, const Price& price, const ActionBoxClick& click);
    void OnInstallClick(int vehicleId, const ActionBoxClick& click);
    static void OnRecieveFreeVehicleClick();
    void OnBuyForRealClick();
    void OnProfileInfoLoadedFromServer();
};

} // namespace game
