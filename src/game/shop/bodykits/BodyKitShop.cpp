/*
 * Runs a shop of bodykits whose paths, events and analytics values all come from `kind`. BoxFor
 * turns the state of the selected item into an action box, and a click on that box comes back to
 * rent or install the item. Both requests go to the server through Request, and success sets the
 * box up again. What is owned or installed is not stored here but read from the profile each time,
 * so the box follows the profile's changes.
 */
#include "game/shop/bodykits/BodyKitShop.h"

#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/DTDHelpTools.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/shop/NotEnoughMoney.h"
#include "game/shop/actionboxes/ActionBoxModule.h"

namespace game {

using namespace engine;

void BodyKitShop::OnCreated() {
    Shop::OnCreated();
    Dispatcher::Subscribe(EventId::ActionBoxButtonClicked, On<&BodyKitShop::OnActionBoxButtonClicked>(this));
    Dispatcher::Subscribe(EventId::VehiclesUpgradesReceived, On<&BodyKitShop::SetupActionBox>(this));
    Dispatcher::Subscribe(EventId::TimerTick, On<&BodyKitShop::OnTimerTick>(this));
}

int BodyKitShop::InstalledBodykitId() const {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    if (!upgrades) return 0;
    // Each type other than Pattern is treated as a decal.
    return kind.itemType == ShopItemType::Pattern ? upgrades->CamouflageId() : upgrades->DecalId();
}

std::shared_ptr<PurchasedPattern> BodyKitShop::GetOwned(int bodykitId) const {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // Before the upgrades are there, nothing counts as owned.
    return upgrades ? upgrades->GetPurchasedBodykit(kind.itemType, bodykitId) : nullptr;
}

void BodyKitShop::FillPanel() {
    std::vector<std::shared_ptr<EntityData>> listed = GameData::GetShopItems(kind.itemType);
    // Hidden entries go before the strip is filled, so the first item selected below is one the
    // player can see.
    std::erase_if(listed, [](const auto& entry) { return entry->IsHidden(); });
    FillStrip(listed);
    SendFilledEvent();
    SelectFirstItem();
}

void BodyKitShop::SendFilledEvent() { Dispatcher::Send(kind.filledEvent); }

void BodyKitShop::OnOpen() {
    // An id of 0 means that nothing is installed, and the first item is selected instead.
    if (InstalledBodykitId() >= 1) {
        SelectItem(InstalledBodykitId());
    } else {
        SelectFirstItem();
    }
    SetupActionBox();
}

void BodyKitShop::OnItemSelected() {
    Shop::OnItemSelected();
    AnnounceSelection(kind.selectedEvent);
}

// The order of the checks matters. An installed kit is normally owned too, so Renting has to be
// tested before Rented; an owned kit with a discount is Rented, not RentSale, because the discount
// is looked at last. A kit that is both coming soon and locked shows ComingSoon.
ActionBoxType BodyKitShop::BoxFor(const IShopItemData& bodykit) const {
    if (bodykit.IsComingSoon()) return ActionBoxType::ComingSoon;
    if (bodykit.LockCondition()) return ActionBoxType::Inaccessible;
    if (bodykit.Id() == InstalledBodykitId()) return ActionBoxType::Renting;
    if (IsOwned(bodykit.Id())) return ActionBoxType::Rented;
    return bodykit.HasActiveDiscount() ? ActionBoxType::RentSale : ActionBoxType::Rent;
}

void BodyKitShop::SetupActionBox() {
    if (!IsInShop()) return; // a reply may come when the box has passed to another shop
    const auto bodykit = SelectedItemData();
    ActionBoxModule::Instance()->Setup(bodykit ? BoxFor(*bodykit) : ActionBoxType::None, bodykit);
}

// A rent or a discount may end while its box is shown.
void BodyKitShop::OnTimerTick() {
    const auto bodykit = IsInShop() ? SelectedItemData() : nullptr;
    if (!bodykit) return;
    // Has to run before BoxFor, which reads ownership: when the rent of an uninstalled kit runs
    // out, its box changes from Rented to Rent or RentSale.
    ProfileInfo::RemoveExpiredBodykits();
    // The box is set up again only when its type changes, not at each tick.
    if (BoxFor(*bodykit) != ActionBoxModule::Instance()->CurrentType()) SetupActionBox();
}

void BodyKitShop::OnActionBoxButtonClicked(EventId /*id*/, const EventInfo* info) {
    const std::optional<ActionBoxClick> click = ClickForThisShop(info);
    if (!click) return;
    const auto bodykit = SelectedItemData();
    const int id = bodykit->Id();
    if (click->type == ActionBoxType::Rent || click->type == ActionBoxType::RentSale) {
        RentBodykit(*bodykit, *click);
    } else if (click->type == ActionBoxType::Rented && id != InstalledBodykitId() && IsOwned(id)) {
        // Installing costs nothing, hence the empty price. The condition asks the profile again,
        // since it may have changed after the box was drawn.
        Request(kind.installPath, id, {}, *click, On<&BodyKitShop::OnInstallSuccess>(this));
    }
}

void BodyKitShop::RentBodykit(const IShopItemData& bodykit, const ActionBoxClick& click) {
    // VIP is checked before money, so a player stopped here is not sent to the bank and no lack of
    // money is logged.
    if (!CheckVip(bodykit)) return;
    const int id = bodykit.Id();
    const Price price = bodykit.DiscountedPrice().value_or(Price());
    if (!CanPayElseOpenBank(price, true)) return LogRent(GAEvent::Action::NotEnoughMoney, id);
    // The id and the price are copied into the callback, because the reply may come after this
    // method has returned and another item has been selected.
    Request(kind.rentPath, id, price, click, With(this, [this, id, price] { OnRentSuccess(id, price); }));
}

void BodyKitShop::Request(const char* path, int bodykitId, const std::optional<Price>& price,
                          const ActionBoxClick& click, const Completion& success) {
    // Rent and install send the same fields and differ in path, price and what follows success.
    // The vehicle is the one installed at the time of sending.
    Post(path,
         {{"tankId", std::to_string(ProfileInfo::InstalledVehicle())},
          {kind.bodykitFieldName, std::to_string(bodykitId)},
          {"terms", GameData::Terms({kind.catalogue})}},
         price, click, success, [](const Http::Response& response) { ShowServerError(response); });
}

void BodyKitShop::OnInstallSuccess() {
    // A finished rent passes through here as well, so both get the new box and the sound.
    SetupActionBox();
    SoundsUILibrary::PlayInHangar(SoundUIType::ModuleInstall);
}

void BodyKitShop::OnRentSuccess(int bodykitId, const Price& price) {
    OnInstallSuccess();
    FindCell(bodykitId)->UpdateElements(); // an owned kit wears no sale sticker
    if (kind.rentedEvent != EventId::None) Dispatcher::Send(kind.rentedEvent, EventInfo_I(bodykitId));
    DTDHelpTools::InAppPurchase(std::to_string(bodykitId), NameOf(kind.category), 1, price.value,
                                NameOf(price.currency));
    LogRent(GAEvent::Action::Bought, bodykitId);
}

void BodyKitShop::LogRent(GAEvent::Action action, int bodykitId) const {
    // One action is logged twice, since each event has room for one more subject. Renting kit 7
    // for vehicle 12 at level 5 sends one event with VehicleID 12 and one with PlayerLevel 5.
    for (const auto& [subject, id] : {std::pair(GAEvent::Subject::VehicleID, ProfileInfo::InstalledVehicle()),
                                      std::pair(GAEvent::Subject::PlayerLevel, ProfileInfo::Level())}) {
        GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                             .SetParameter(kind.category)
                                             .SetParameter(action)
                                             .SetSubject(kind.subject, bodykitId)
                                             .SetParameter<GAEvent::Label>()
                                             .SetSubject(subject, id));
    }
}

} // namespace game
