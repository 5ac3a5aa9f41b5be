#include "game/shop/consumables/ConsumablesPage.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dToggleGroup.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/ConsumableKitInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/HttpManager.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/services/analytics/GAEvent.h"
#include "game/services/analytics/GoogleAnalyticsDispatcher.h"
#include "game/shop/NotEnoughMoney.h"
#include "game/shop/consumables/ConsumableKitInfoPage.h"
#include "game/shop/consumables/RemindersConsumables.h"
#include "game/shop/consumables/RequestPurchase.h"
#include "game/shop/consumables/SuperWeaponInfo.h"
#include "game/shop/frame/PanelBase.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/InventoryBase.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"
#include "game/ui/panels/Factory.h"
#include "game/ui/prices/SaleSticker.h"

namespace game {

using namespace engine;

namespace {

/// The ids of the catalogue's entries that are `listed`, by their `position`.
template <class Catalogue, class Listed, class Position>
Value::List ListedIds(const Catalogue& catalogue, Listed listed, Position position) {
    std::vector<int> ids;
    for (const auto& [id, entry] : catalogue) {
        if (listed(*entry)) ids.push_back(id);
    }
    std::ranges::stable_sort(ids, {}, [&](int id) { return std::invoke(position, *catalogue.find(id)->second); });
    return {ids.begin(), ids.end()};
}

void ListConsumables(Factory& list, const Ref<InventoryBase>& panel, bool superWeapons) {
    const auto isListed = [&](const ConsumableInfo& info) {
        return info.isSuperWeapon == superWeapons && (!info.isHidden || ProfileInfo::HaveConsumable(info.id));
    };
    list.CreateAll(ListedIds(*GameData::consumableInfos, isListed, &ConsumableInfo::position),
                   ParamDict().Add(InventoryBase::PANEL_PARAMETER, Value::Box(panel)), true);
}

} // namespace

void ConsumablesPage::Create() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::DiscountStateChanged, On<&ConsumablesPage::OnDiscountStateChanged>(this));
    Dispatcher::Subscribe(EventId::ConsumableInventoryStateChanged, On<&ConsumablesPage::UpdateIndicator>(this));
    Dispatcher::Subscribe(EventId::ShopManagerItemsLoaded, On<&ConsumablesPage::OnCatalogueChanged>(this));
}

void ConsumablesPage::OnCatalogueChanged() {
    Init();
    if (IsActive()) Show();
}

void ConsumablesPage::Init() {
    if (!ProfileInfo::IsBattleTutorialCompleted()) return;
    ListConsumables(*consumablesFactory, inventoryPanel, false);
    if (superWeaponsFactory) ListConsumables(*superWeaponsFactory, superWeaponsInventoryPanel, true);
    inventoryPanel->CreateEmptyItems();
    if (superWeaponsInventoryPanel) superWeaponsInventoryPanel->CreateEmptyItems();
    if (!kitsFactory) return;
    const auto isListed = [](const ConsumableKitInfo& kit) { return !kit.IsHidden(); };
    kitsFactory->CreateAll(ListedIds(*GameData::consumableKitInfos, isListed, &EntityData::Position), {}, true);
}

void ConsumablesPage::Show() {
    inventoryPanel->FillInventory();
    if (superWeaponsInventoryPanel) superWeaponsInventoryPanel->FillInventory();
    UpdateElements();
    UpdateIndicator();
}

void ConsumablesPage::UpdateElements() {
    const bool isSale = GameData::IsConsumableKitsSaleGoing();
    consumableKitsTabSaleSticker->SetActive(isSale);
    if (isSale) consumableKitsTabSaleSticker->SetTextWithFormatString(GameData::MaxConsumableKitsDiscount());
    decalPanel->InitParam();
    camuflagePanel->InitParam();
    const bool leadsBack = *GameData::PrevPage == PREV_PAGE_NAME;
    buttonToOk->SetActive(leadsBack);
    buttonToBattle->SetActive(!leadsBack);
}

void ConsumablesPage::UpdateIndicator() {
    superWeaponIndicator->SetActive(superWeaponsInventoryPanel && superWeaponsInventoryPanel->HasEmptyCell());
}

void ConsumablesPage::OnDiscountStateChanged(EventId, const EventInfo* info) {
    if (ConsumableKitInfoPage::KitOfDiscountEvent(info)) UpdateElements();
}

void ConsumablesPage::SetTab(Tab tab) { tabs->SetSelectedIndex(static_cast<int>(tab)); }

bool ConsumablesPage::IsTabSelected(Tab tab) const { return tabs->selectedIndex == static_cast<int>(tab); }

void ConsumablesPage::OnTabChanged() {
    for (std::size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(std::cmp_equal(i, tabs->selectedIndex));
    if (IsTabSelected(Tab::Kits)) DTDShortSender::UserOpenPage(PageOrDirectoryName::KitShop);
    if (IsTabSelected(Tab::SuperWeapons)) DTDShortSender::UserOpenPage(PageOrDirectoryName::SuperWeaponShop);
}

void ConsumablesPage::OnClick(Ui2dItem& button) {
    SaveInventoryPanelsContentToProfile();
    const std::string& name = button.Object().name;
    if (name == "btnToBattle") {
        IsConsumables() ? RemindersConsumables::EnterBattle() : remindersWindows->Show();
    } else if (name == "btnOk") {
        GameData::PrevPage->clear();
        GUIPager::Back();
    } else if (name == "CamuflagePanel") {
        GUIPager::SetActivePage("PatternShop");
    } else if (name == "DecalPanel") {
        GUIPager::SetActivePage("DecalShop");
    }
}

bool ConsumablesPage::CloseOpenWindow() {
    if (infoWindows->Activated()) {
        infoWindows->Closed();
    } else if (remindersWindows->Activated()) {
        remindersWindows->Closed();
    } else {
        return false;
    }
    return true;
}

void ConsumablesPage::SaveInventoryPanelsContentToProfile() {
    // The list of a kind is empty until one of its panels was filled; then the profile knows better.
    const auto copy = [](std::vector<int> slots, std::vector<int>& stored) {
        if (slots.empty()) return;
        // What the catalogue lacks today shows an empty slot, and is back with it.
        for (std::size_t i = 0; i < std::min(slots.size(), stored.size()); ++i) {
            if (slots[i] == InventoryBase::EMPTY_CELL_ID && !ConsumableInfo::GetInfo(stored[i])) slots[i] = stored[i];
        }
        stored = std::move(slots);
    };
    copy(*ConsumablesInventoryPanel::inventoryList, *ProfileInfo::consumableInventoryPanelItems);
    copy(*SuperWeaponsInventoryPanel::inventoryList, *ProfileInfo::superWeaponsInventoryPanelItems);
    ProfileInfo::SaveToServer();
}

bool ConsumablesPage::PassesVipCheck(int consumableId) {
    if (ConsumableInfo::GetInfo(consumableId)->IsEnabledByVipStatus()) return true;
    Dispatcher::Send(EventId::VipConsumableClicked, EventInfo_I(consumableId));
    OfferVip(consumableId);
    return false;
}

void ConsumablesPage::OfferVip(int wantedId) {
    HangarController* hangar = HangarController::Instance();
    if (!hangar) return;
    hangar->NavigateToVipShop(true, {}, With(hangar, [wantedId] {
                                  GoogleAnalyticsDispatcher::StartEventChain(
                                      GAEvent::Category::VIPAccountBoughtAfterVIPConsumableClicked, {Value(wantedId)});
                              }));
}

void ConsumablesPage::BuyConsumable(int id, const Callback<>& beforeRequest, Callback<> afterResult) {
    const Price price = ConsumableInfo::GetInfo(id)->price;
    if (isWaitingServerAnswer || !CanPayElseOpenBank(price, false)) return;
    isWaitingServerAnswer = true;
    beforeRequest();
    RequestPurchase("/shop/buyConsumable", "consumableId", id, "TanksData/consumables", price,
                    EventId::ConsumableBought,
                    With(&Http::Manager::Instance(), // outlives the hangar
                         [page = Ref(this), id, afterResult = std::move(afterResult)](bool isBought) {
                             if (page) {
                                 page->isWaitingServerAnswer = false;
                                 afterResult();
                             } else if (isBought) {
                                 InventoryBase::TakeAfterHangar(id);
                             }
                         }));
}

} // namespace game
