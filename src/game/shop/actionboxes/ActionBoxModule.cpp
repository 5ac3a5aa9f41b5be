/*
 * Shows one action box out of a set keyed by type and fills it from the current item. `Setup`
 * stores type and item, switches the boxes and then fills the chosen one; later events, page
 * changes and timer ticks only fill it again from those two fields. Values reach a box through
 * interfaces that it may or may not have, so one switch serves boxes with different contents.
 * Clicks go the other way, as an event with the type and two callbacks for the button.
 */
#include "game/shop/actionboxes/ActionBoxModule.h"

#include "engine/ui2d/Ui2dItem.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/BodykitData.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/ui/state/IActivated.h"

namespace game {

using namespace engine;

namespace {

/// A box that lacks the interface goes without.
template <class Interface, class Parameter, class Argument>
void TellBox(ActionBoxBase& box, void (Interface::*setter)(Parameter), const Argument& argument) {
    // A cast across from the base to an interface that only the concrete box may have, hence
    // dynamic.
    if (auto* able = dynamic_cast<Interface*>(&box)) (able->*setter)(argument);
}

// An item without a price counts as a default `Price`. With a full price of 100 and a discounted
// one of 80, a sale shows 80 as the price and 100 as the old one; if the discounted price is
// missing, both show 100.
void ShowPrices(ActionBoxBase& box, const IShopItemData& item, bool isSale) {
    const Price full = item.GetPrice().value_or(Price());
    TellBox(box, &IActionBox_Price::SetPrice, isSale ? item.DiscountedPrice().value_or(full) : full);
    if (isSale) TellBox(box, &IActionBox_OldPrice::SetOldPrice, full);
}

void ShowRentOffer(ActionBoxBase& box, const BodykitData& kit) {
    TellBox(box, &IActionBox_BonusStatsLabel::SetStatsText,
            fmt::format("{}\n{}\n{}", Localizer::GetText("lblBuy"), kit.FullLifetimeString(), kit.GetBonusesText()));
}

void ShowRunningRent(ActionBoxBase& box, const BodykitData& kit) {
    TellBox(box, &IActionBox_BonusStatsLabel::SetStatsText, kit.GetBonusesText());
    TellBox(box, &IActionBox_Progress::SetProgressVal, kit.Progress());
    TellBox(box, &IActionBox_Progress::SetRemainingTimeText, kit.RemainingLifetimeString());
}

} // namespace

void ActionBoxModule::OnCreated() {
    using enum ActionBoxType;
    ClaimInstance();
    for (const EventId id : {EventId::VehicleSelected, EventId::PatternSelected, EventId::DecalSelected,
                             EventId::ProfileInfoLoadedFromServer}) {
        Dispatcher::Subscribe(id, On<&ActionBoxModule::UpdateActionBox>(this));
    }
    Dispatcher::Subscribe(EventId::PageChanged, On<&ActionBoxModule::OnPageChanged>(this));
    Dispatcher::Subscribe(EventId::TimerTick, On<&ActionBoxModule::OnTimerTick>(this));

    const std::pair<ActionBoxType, ActionBoxBase*> all[] = {
        {Buy, buyingBox.Get()},
        {Install, installBox.Get()},
        {Installed, installedBox.Get()},
        {Inaccessible, inaccessibleBox.Get()},
        {FreeTank, recieveFreeTankBox.Get()},
        {ComingSoon, comingSoonBox.Get()},
        {BuyForReal, buyingForRealBox.Get()},
        {Rent, rentBox.Get()},
        {Renting, rentingBox.Get()},
        {Rented, rentedBox.Get()},
        {Sale, saleBuyingBox.Get()},
        {RentSale, saleRentBox.Get()},
    };
    for (const auto& [type, box] : all) {
        // Kinds without a box stay out of the map, so the loop in `Setup` needs no null check and
        // a lookup of such a kind finds nothing.
        if (box) boxes[type] = box;
    }
}

void ActionBoxModule::OnDestroyed() { ReleaseInstance(); }

void ActionBoxModule::Setup(ActionBoxType type, std::shared_ptr<IShopItemData> data) {
    curType = type;
    curData = std::move(data);
    // A type that has no box switches all of them off.
    for (const auto& [kind, box] : boxes) box->SetActive(kind == type);
    UpdateActionBox();
}

void ActionBoxModule::UpdateActionBox() {
    using enum ActionBoxType;
    const auto found = boxes.find(curType);
    // While the module's object is inactive nothing is filled; `OnEnabled` calls this again and
    // catches up.
    if (!Object().IsActive() || !curData || found == boxes.end()) return;
    ActionBoxBase& box = *found->second;
    // Null for an item that is no body kit; the rent cases then leave out stats, progress and
    // time.
    const auto* kit = dynamic_cast<const BodykitData*>(curData.get());
    switch (curType) {
        case Buy:
        case Sale: ShowPrices(box, *curData, curType == Sale); break;
        case Rent:
        case RentSale:
            ShowPrices(box, *curData, curType == RentSale);
            if (kit) ShowRentOffer(box, *kit);
            break;
        case Renting:
        case Rented:
            if (kit) ShowRunningRent(box, *kit);
            break;
        // This case and the ones below return instead of breaking, so the VIP icon is left as it
        // is for them.
        case Inaccessible:
            return TellBox(box, &IActionBox_Inaccessible::SetLevel,
                           Localizer::GetText("lblInaccessible", curData->AvailabilityLevel()));
        // Takes the item's id in place of a price. The pointer is set here, because its type was
        // found in the map.
        case BuyForReal: return buyingForRealBox->SetPrice(curData->Id());
        default: return;
    }
    box.SetActiveVipIcon(curData->IsForVip());
}

void ActionBoxModule::OnPageChanged() {
    constexpr std::string_view SHOP_PAGES[] = {"Armory", "VehicleShopWindow", "PatternShop", "DecalShop"};
    if (std::ranges::count(SHOP_PAGES, GUIPager::ActivePageName()) > 0) UpdateActionBox();
}

void ActionBoxModule::OnTimerTick() {
    // Only these two kinds show progress and time left, so a tick spares the others the refill.
    if (curType == ActionBoxType::Renting || curType == ActionBoxType::Rented) UpdateActionBox();
}

void ActionBoxModule::OnClick(Ui2dItem& btn) {
    ActionBoxClick click{curType};
    // A button without `IActivated` leaves both callbacks empty, but the click is still sent.
    if (const Ref<IActivated> button = btn.Object().Get<IActivated>()) {
        const auto switchTo = [&](bool isOn) {
            return With(&btn, [button, isOn] {
                // The scene is asked when the callback runs, not when it is made, since a receiver
                // may keep it past the click.
                if (GameFacts::IsHangarScene()) button->SetActivated(isOn);
            });
        };
        click.lock = switchTo(false);
        click.unlock = switchTo(true);
    }
    Dispatcher::Send(EventId::ActionBoxButtonClicked, click.ToEvent());
}

} // namespace game
