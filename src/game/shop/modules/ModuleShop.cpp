/*
 * Runs the purchase and delivery of modules for the installed vehicle. A purchase is posted to the
 * server, and its success leads to `AwaitDelivery`, which either books the arrival time with the
 * timer or takes a module that is due. The timer, a watched video and a due module all go through
 * `ChangeModuleManually`, which raises the level in the local profile, whereas paid delivery goes
 * straight from the server's reply to `OnModuleReceived`. Both ways end in the `ModuleReceived`
 * event, on which the cells and the window redraw. The profile's `awaitedModule` is the state they
 * share.
 */
#include "game/shop/modules/ModuleShop.h"

#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/localization/Localizer.h"
#include "game/services/ads/RewardedVideoController.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/DTDHelpTools.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/shop/NotEnoughMoney.h"
#include "game/ui/MessageBox.h"
#include "game/ui/state/ActivationScript.h"

namespace game {

using namespace engine;

namespace {

void LogModuleEvent(GAEvent::Category category, GAEvent::Action action, ModuleType type) {
    GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                         .SetParameter(category)
                                         .SetParameter(action)
                                         .SetSubject(GAEvent::Subject::VehicleID, ProfileInfo::InstalledVehicle())
                                         .SetParameter<GAEvent::Label>()
                                         .SetSubject(GAEvent::Subject::ModuleType, type)
                                         .SetValue(ProfileInfo::Level()));
}

void ReportModulePurchase(GAEvent::Category category, ModuleType type, int level, const Price& price) {
    DTDHelpTools::InAppPurchase(std::to_string(level), NameOf(category) + NameOf(type), 1, price.value,
                                NameOf(price.currency));
}

} // namespace

void ModuleShop::OnCreated() {
    ShopBase::OnCreated();
    Dispatcher::Subscribe(EventId::VehicleInstalled, On<&ModuleShop::FillPanel>(this));
    Dispatcher::Subscribe(EventId::WatchedRewardedVideoServerResponse,
                          On<&ModuleShop::OnWatchedRewardedVideoServerResponse>(this));
    // Any reply may bring news of a module whose own reply was lost.
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&ModuleShop::AwaitDelivery>(this));
}

void ModuleShop::OnDestroyed() {
    ShopBase::OnDestroyed();
    // Takes back the timer's handler, which refers to this object and must not outlive it.
    StopAwaiting();
}

void ModuleShop::FillPanel() {
    // The keys are module types cast to int, the same numbers that `SelectModule` passes on. The
    // map is rebuilt on each fill so that no cell from an earlier one remains.
    Selectors.clear();
    for (const Ref<ModuleShopItemCell>& cell : moduleButtons) {
        Selectors[static_cast<int>(cell->moduleType)] = cell.Get();
        cell->UpdateElements();
    }
    ConnectToggles();
    SelectFirstItem();
    // The panel is refilled when another vehicle is installed, so the booking has to move to that
    // vehicle's awaited module.
    AwaitDelivery();
}

void ModuleShop::OnItemSelected() {
    // Selection can change while the shop isn't open or has no data for the cell, and listeners
    // are not told then.
    if (IsInShop() && SelectedItemData()) AnnounceSelection(EventId::ModuleSelected);
}

ModuleType ModuleShop::ModuleInViewType() const {
    const ModuleShopItemCell* cell = SelectedShopItemScript();
    return cell ? cell->moduleType : ModuleType::None;
}

const ModuleData* ModuleShop::ModuleInViewData() const {
    const ModuleShopItemCell* cell = SelectedShopItemScript();
    return cell ? cell->ModuleData() : nullptr;
}

ModuleType ModuleShop::AwaitedModule() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    return upgrades ? upgrades->awaitedModule : ModuleType::None;
}

void ModuleShop::FocusOnAwaitedModule() {
    // Serves as a callback of message boxes, by which time the module may have arrived, so the
    // wait is checked again.
    if (ProfileInfo::IsWaitingForModuleForInstalledVehicle()) SelectModule(AwaitedModule());
}

void ModuleShop::BuySelectedModule() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    if (IsBusy() || !upgrades || !ModuleInViewData()) return;
    // A vehicle awaits one module at a time, so the purchase stops before any price is looked at,
    // and closing the message leads to the module that is on its way.
    if (upgrades->IsWaitingForAnyModule()) {
        return MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("WaitForModule"),
                                On<&ModuleShop::FocusOnAwaitedModule>(this));
    }
    const ModuleType type = ModuleInViewType();
    if (upgrades->IsModuleUpgradedMaximally(type))
        return Log::Warning("Cant upgrade maximally upgraded Module {}", NameOf(type));
    // Type and price are copied here and captured by the reply's handler, because the selection
    // may have changed by the time the server answers.
    const Price price = ModuleInViewData()->GetPriceForNextUpgrade();
    if (!CanPayElseOpenBank(price, true))
        return LogModuleEvent(GAEvent::Category::ModuleBuying, GAEvent::Action::NotEnoughMoney, type);
    // With the level, a server whose earlier reply was lost does not sell the one after it.
    const std::string level = std::to_string(upgrades->GetModuleLevel(type) + 1);
    Post("/shop/buyModule",
         {{"tankId", std::to_string(ProfileInfo::InstalledVehicle())},
          {"module", NameOf(type)},
          {"level", level},
          {"terms", GameData::Terms({"TanksData/modules", "TanksData/tanks"})}},
         price, {}, With(this, [this, type, price] { OnModuleBought(type, price); }),
         With(this, [this](const Http::Response& response) {
             // After a refusal the player is taken to the awaited module, if the profile has one
             // by then.
             ShowServerError(response, On<&ModuleShop::FocusOnAwaitedModule>(this));
         }));
}

void ModuleShop::OnModuleBought(ModuleType type, const Price& price) {
    Dispatcher::Send(EventId::ModuleBought, EventInfo_I(0));
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    // The bought level isn't installed yet, so one is added: a purchase at level 3 is reported as
    // 4.
    ReportModulePurchase(GAEvent::Category::ModuleBuying, type, CellOf(static_cast<int>(type))->Level() + 1, price);
    LogModuleEvent(GAEvent::Category::ModuleBuying, GAEvent::Action::Bought, type);
    // Books the arrival of the module just bought.
    AwaitDelivery();
}

void ModuleShop::DeliverModule() {
    const ModuleType type = AwaitedModule();
    // The price and the button belong to the module in view, so delivery goes ahead only if that
    // is also the awaited one. The wait check also guarantees the upgrades used on the next line.
    if (IsBusy() || !ProfileInfo::IsWaitingForModuleForInstalledVehicle() || type != ModuleInViewType()) return;
    const Price price = ProfileInfo::InstalledVehicleUpgrades()->GetQuickDeliveryPrice();
    if (!CanPayElseOpenBank(price, true))
        return LogModuleEvent(GAEvent::Category::ModuleDeliveryBuying, GAEvent::Action::NotEnoughMoney, type);
    // Remembered before the request, so that the reply clears the wait of the vehicle that was
    // paid for, even if another has been installed since.
    const int vehicleId = ProfileInfo::InstalledVehicle();
    Post("/shop/deliverModule", {{"tankId", std::to_string(vehicleId)}}, price, {},
         With(this, [this, vehicleId, type, price] {
             // The booking is dropped first, as the module has arrived and the timer has nothing
             // left to deliver.
             StopAwaiting();
             OnModuleReceived(vehicleId, type);
             ReportModulePurchase(GAEvent::Category::ModuleDeliveryBuying, type,
                                  CellOf(static_cast<int>(type))->Level(), price);
         }));
}

void ModuleShop::OnWatchedRewardedVideoServerResponse(EventId /*id*/, const EventInfo* info) {
    // The same event reports videos watched for other rewards, which must not deliver a module.
    if (As<EventInfo_U>(info)[0].AsInt() != static_cast<int>(RewardedVideoController::State::ModuleDelivery)) return;
    ChangeModuleManually();
    if (upgradeIndicator) upgradeIndicator->SetActivated(false);
}

void ModuleShop::AwaitDelivery() {
    // Runs after every profile load, so the earlier booking is removed first and at most one
    // remains.
    StopAwaiting();
    if (ProfileInfo::IsWaitingForModuleForInstalledVehicle()) {
        // The ticker has the last word: it may ring a moment early, and then again at once for the same second.
        BrimvaleTimer::Subscribe(ProfileInfo::InstalledVehicleUpgrades()->ModuleReadyTimeCeiling(),
                                 On<&ModuleShop::ChangeModuleManually>(this));
    } else {
        // Reached when no wait is left, which covers both a module that is due and no module at
        // all. `ChangeModuleManually` tells them apart and returns when nothing is awaited.
        ChangeModuleManually();
    }
}

void ModuleShop::StopAwaiting() { BrimvaleTimer::Unsubscribe(On<&ModuleShop::ChangeModuleManually>(this)); }

void ModuleShop::ChangeModuleManually() {
    // A video can bring the module before its time, so the booking must go, too.
    StopAwaiting();
    const ModuleType type = AwaitedModule();
    if (type == ModuleType::None) return;
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // Cleared along with raising the level and before the event is sent. A second call, from a
    // listener or a late timer, then finds `None` and can't raise the level twice: 3 becomes 4 and
    // stays there.
    upgrades->awaitedModule = ModuleType::None;
    upgrades->SetModuleLevel(type, upgrades->GetModuleLevel(type) + 1);
    OnModuleReceived(ProfileInfo::InstalledVehicle(), type);
}

void ModuleShop::OnModuleReceived(int vehicleId, ModuleType moduleType) {
    SoundsUILibrary::PlayInHangar(SoundUIType::ModuleInstall);
    const auto owned = ProfileInfo::vehicleUpgrades->find(vehicleId);
    // Paid delivery doesn't pass through `ChangeModuleManually`, so its wait ends here. On the
    // other way the field is already `None` and this changes nothing.
    if (owned != ProfileInfo::vehicleUpgrades->end()) owned->second->awaitedModule = ModuleType::None;
    LogModuleEvent(GAEvent::Category::ModuleDeliveryBuying, GAEvent::Action::Bought, moduleType);
    Log::Info("OnModuleReceived vehicleId {}, moduleType {}", vehicleId, NameOf(moduleType));
    // Sent last, so that listeners read a profile in which the wait is over.
    Dispatcher::Send(EventId::ModuleReceived, EventInfo_U({vehicleId, static_cast<int>(moduleType)}));
}

} // namespace game
