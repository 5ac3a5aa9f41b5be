/*
 * Keeps the strip of vehicles, the selection and the action box in step. FillPanel builds the
 * strip and the lists by group from the catalogue, and a selection is announced as
 * VehicleSelected. SetupActionBox turns the state of the vehicle in view into a type of box, and a
 * click on that box comes back by the same type to start buying or installing. The static getters
 * start from VehicleInViewInfo, which also answers when there is no shop.
 */
#include "game/shop/vehicles/VehicleShop.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/VehicleStorage.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/actionboxes/ActionBoxModule.h"
#include "rules/RobotsForRealMoney.h"

namespace game {

using namespace engine;

namespace {

// The first test that fits decides, so the order matters: an installed vehicle with a discount
// gives Installed, not Sale. A locked vehicle for VIPs passes the second test and can get as far
// as Buy, where OnBuyClick checks the VIP status.
ActionBoxType BoxForVehicle(const VehicleInfo& vehicle) {
    if (vehicle.IsComingSoon()) return ActionBoxType::ComingSoon;
    if (vehicle.LockCondition() && !vehicle.IsForVip()) return ActionBoxType::Inaccessible;
    if (vehicle.Id() == ProfileInfo::InstalledVehicle()) return ActionBoxType::Installed;
    if (vehicle.IsPurchased()) return ActionBoxType::Install;
    if (rules::IsVehicleForReal(vehicle.Id())) return ActionBoxType::BuyForReal;
    return vehicle.HasActiveDiscount() ? ActionBoxType::Sale : ActionBoxType::Buy;
}

} // namespace

std::shared_ptr<VehicleInfo> VehicleShop::VehicleInViewInfo() {
    return HasInstance() ? std::dynamic_pointer_cast<VehicleInfo>(Instance()->SelectedItemData()) : nullptr;
}

int VehicleShop::VehicleInViewId() {
    const auto vehicle = VehicleInViewInfo();
    return vehicle ? vehicle->Id() : 0;
}

std::shared_ptr<VehicleUpgrades> VehicleShop::VehicleInViewUpgrades() {
    const auto found = ProfileInfo::vehicleUpgrades->find(VehicleInViewId());
    return found == ProfileInfo::vehicleUpgrades->end() ? nullptr : found->second;
}

Ref<HangarVehicle> VehicleShop::HangarVehicleInView() { return VehicleStorage::Find(VehicleInViewId()); }

void VehicleShop::OnCreated() {
    ShopBase::OnCreated();
    Dispatcher::Subscribe(EventId::ActionBoxButtonClicked, On<&VehicleShop::OnActionBoxButtonClicked>(this));
}

void VehicleShop::OnDestroyed() {
    ShopBase::OnDestroyed();
    // The lists are static and would outlive the shop, leaving DeltaBarsModule to count vehicles
    // that no longer have a cell.
    vehiclesByGroups->clear();
}

void VehicleShop::FillPanel() {
    std::vector<std::shared_ptr<EntityData>> listed;
    vehiclesByGroups->clear();
    for (const std::shared_ptr<VehicleInfo>& vehicle : *GameData::vehiclesSortedByPosition) {
        // A hidden vehicle stays listed for a player who already owns it.
        if (vehicle->IsHidden() && !vehicle->IsPurchased()) continue;
        listed.push_back(vehicle);
        vehiclesByGroups[vehicle->vehicleGroup].push_back(vehicle);
    }
    FillStrip(listed);
    // The cells must exist before one can be selected, and the event goes last so that listeners
    // find both the strip and the selection ready.
    SelectItem(ProfileInfo::InstalledVehicle());
    SendFilledEvent();
}

void VehicleShop::SendFilledEvent() { Dispatcher::Send(EventId::VehicleShopFilled); }

void VehicleShop::OnOpen() {
    // Remembered ids count from 1; a smaller value means that there is none, and the vehicle in
    // view is selected again.
    SelectItem(lastClickedItemIdBeforeHidingWindow >= 1 ? lastClickedItemIdBeforeHidingWindow : VehicleInViewId());
}

void VehicleShop::OnClose() { SelectItem(ProfileInfo::InstalledVehicle()); }

void VehicleShop::OnItemSelected() {
    ShopBase::OnItemSelected();
    AnnounceSelection(EventId::VehicleSelected);
}

void VehicleShop::SetupActionBox() {
    // A reply may come when the box has passed to another shop.
    const auto vehicle = VehicleInViewInfo();
    if (vehicle && IsInShop()) ActionBoxModule::Instance()->Setup(BoxForVehicle(*vehicle), vehicle);
}

void VehicleShop::OnActionBoxButtonClicked(EventId /*id*/, const EventInfo* info) {
    const std::optional<ActionBoxClick> click = ClickForThisShop(info);
    // A click that is not for this shop becomes None and falls through to the default.
    switch (click ? click->type : ActionBoxType::None) {
        case ActionBoxType::Buy:
        case ActionBoxType::Sale: return OnBuyClick(*click);
        case ActionBoxType::Install: return OnInstallClick(VehicleInViewId(), *click);
        case ActionBoxType::FreeTank: return OnRecieveFreeVehicleClick();
        case ActionBoxType::BuyForReal: return OnBuyForRealClick();
        default: return;
    }
}

void VehicleShop::OnRecieveFreeVehicleClick() { GUIPager::SetActivePage("FreeVehicleDetails", false); }

// Only announces the click. The outcome shows up later, when the profile is loaded from the
// server.
void VehicleShop::OnBuyForRealClick() {
    const Dispatcher::EventSubscribeHandler handler = On<&VehicleShop::OnProfileInfoLoadedFromServer>(this);
    Dispatcher::Unsubscribe(EventId::ProfileInfoLoadedFromServer, handler); // of an earlier click
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, handler);
    Dispatcher::Send(EventId::BuyForRealClick);
}

void VehicleShop::OnProfileInfoLoadedFromServer() {
    SetupActionBox();
    // Keeps listening until the vehicle in view is the installed one. A load that comes before
    // that refreshes the box and leaves the subscription for the next.
    if (VehicleInViewId() != ProfileInfo::InstalledVehicle()) return;
    Dispatcher::Unsubscribe(EventId::ProfileInfoLoadedFromServer,
                            On<&VehicleShop::OnProfileInfoLoadedFromServer>(this));
}

} // namespace game
