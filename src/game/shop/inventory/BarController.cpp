/*
 * Shows the battle slots on the main menu and fills them from the profile. Init runs at once in a
 * ready hangar, otherwise on AfterHangarInit; hide requests and the indicator are then handled by
 * events.
 */
#include "game/shop/inventory/BarController.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/shop/inventory/InventoryBase.h"
#include "game/ui/state/ChangeElementStateRequestInfo.h"

namespace game {

using namespace engine;

void BarController::OnCreated() {
    Dispatcher::Subscribe(EventId::ConsumableInventoryStateChanged, On<&BarController::UpdateIndicator>(this));
    Dispatcher::Subscribe(EventId::ChangeElementStateRequest, On<&BarController::OnHideRequest>(this));
    if (HangarController::IsReady()) {
        Init();
    } else {
        Dispatcher::Subscribe(EventId::AfterHangarInit, On<&BarController::Init>(this));
    }
}

void BarController::Init() {
    // Without consumables there is no page to which a slot could lead.
    if (!*GameData::isConsumableEnabled || !ProfileInfo::IsGoToBattleTutorialCompleted()) return;
    panel->SetActive(true);
    // Cells have to exist before FillInventory, because a panel without cells ignores the requests
    // that it sends.
    consumaPanel->CreateEmptyItems();
    if (superWeaponsPanel) superWeaponsPanel->CreateEmptyItems();
    consumaPanel->FillInventory();
    if (superWeaponsPanel) superWeaponsPanel->FillInventory();
    UpdateIndicator();
}

void BarController::OnHideRequest(EventId /*id*/, const EventInfo* info) {
    const auto* request = As<EventInfo_U>(info)[0].Unbox<ChangeElementStateRequestInfo>();
    if (request && request->ForMe(typeid(BarController)) && request->ChangeHiders(hiders)) {
        // The bar returns only when the last hider has withdrawn: with two of them, one leaving
        // changes nothing.
        Object().SetActive(hiders.empty());
    }
}

void BarController::UpdateIndicator() {
    // Without a panel for super weapons the indicator stays off.
    if (panel->IsSwitchedOn()) superWeaponIndicator->SetActive(superWeaponsPanel && superWeaponsPanel->HasEmptyCell());
}

} // namespace game
