/*
 * Keeps the battle slots of a panel in step with the profile and with the list shared by its kind.
 * Requests travel as events to all panels; each drops ids of the other kind, changes its cells,
 * rewrites the shared list and announces the result. The cells are the source for that list, so
 * CreateEmptyItems must come before any change.
 */
#include "game/shop/inventory/InventoryBase.h"

#include "engine/content/ClassInfo.h"
#include "engine/core/Log.h"
#include "engine/rooms/Rooms.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/shop/inventory/ConsumablesInventoryPanel.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"

namespace game {

using namespace engine;

Ref<InventoryBase> InventoryBase::PanelOf(const ParamDict& parameters) {
    // The type has to match the one boxed in CreateEmptyItems; a missing or different parameter
    // gives null.
    return parameters.GetValue(PANEL_PARAMETER).TryGet<Ref<InventoryBase>>().value_or(nullptr);
}

int InventoryBase::CountForBattle(int consumableId) {
    const auto info = ConsumableInfo::GetInfo(consumableId);
    // With at most 3 in battle, an owner of 7 takes 3 and an owner of 2 takes 2. An unknown id or
    // a negative count gives 0.
    return info ? std::max(std::min(info->Count(), info->maxInBattle), 0) : 0;
}

InventoryBase::Counts InventoryBase::CountsOf(const std::vector<int>& slots) {
    Counts counts;
    for (const int id : slots) {
        if (id >= 0) counts[id] = CountForBattle(id);
    }
    return counts;
}

void InventoryBase::RequestChange(int contentId, bool status, int slot) {
    Dispatcher::Send(EventId::ChangeConsumableInventoryState, EventInfo_U({contentId, status, slot}));
}

void InventoryBase::TakeAfterHangar(int contentId) {
    const auto info = ConsumableInfo::GetInfo(contentId);
    if (!info) return;
    const auto putInto = [&](std::vector<int>& slots) {
        const auto free = std::ranges::find(slots, EMPTY_CELL_ID);
        // Does nothing if no slot is free or the item is already in. A shared list that no panel
        // has filled is empty, so it has no free slot either.
        if (free != slots.end() && std::ranges::count(slots, contentId) == 0) *free = contentId;
    };
    const bool isWeapon = info->isSuperWeapon;
    putInto(isWeapon ? *ProfileInfo::superWeaponsInventoryPanelItems : *ProfileInfo::consumableInventoryPanelItems);
    // Inside a room the battle's list stays as it is, and only the profile is changed.
    if (!Rooms::InRoom())
        putInto(isWeapon ? *SuperWeaponsInventoryPanel::inventoryList : *ConsumablesInventoryPanel::inventoryList);
    ProfileInfo::SaveToServer();
}

void InventoryBase::OnCreated() {
    Dispatcher::Subscribe(EventId::ChangeConsumableInventoryState, On<&InventoryBase::OnChangeRequested>(this));
    Dispatcher::Subscribe(EventId::ConsumableBought, On<&InventoryBase::OnConsumableBought>(this));
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&InventoryBase::RemoveItemsThatAreNotMine>(this));
}

void InventoryBase::CreateEmptyItems() {
    Value::List slots;
    for (int slot = 0; slot < Capacity(); ++slot) slots.emplace_back(Value::List{slot, EMPTY_CELL_ID});
    factory->CreateAll(slots, ParamDict().Add(PANEL_PARAMETER, Value::Box(Ref<InventoryBase>(this))), true);
    cells.clear();
    for (const Ref<IItem>& item : factory->Items()) {
        if (auto* cell = dynamic_cast<IInventoryItem*>(item.Get())) cells.emplace_back(cell);
    }
}

void InventoryBase::FillInventory() {
    // Before OnCreated this panel has not subscribed, so it would miss its own requests. A second
    // filling is harmless to the slots, as Add refuses what a cell already holds.
    if (!IsAwaked()) return;
    const std::vector<int> remembered = ProfileList(); // a copy: whoever hears of a change may save the profile
    // The shorter of the two sets the end: 4 slots and 6 remembered ids send 4 requests. Ids of -1
    // are sent too and dropped by SetContentToInventory.
    for (int slot = 0; slot < Capacity() && slot < std::ssize(remembered); ++slot) {
        RequestChange(remembered[static_cast<std::size_t>(slot)], true, slot);
    }
    if (!cells.empty()) PresaveInventoryList(); // also when all were refused: the list may be of an earlier hangar
}

std::vector<Ref<IInventoryItem>> InventoryBase::GetFactoryItemsWithContentId(int contentId) const {
    std::vector<Ref<IInventoryItem>> found = cells;
    std::erase_if(found, [&](const auto& cell) { return cell->ContentId() != contentId; });
    return found;
}

void InventoryBase::SetContentToInventory(int contentId, bool status, int slot) {
    // A panel without cells would answer "no" to everything, and empty the list that it shares.
    if (cells.empty() || contentId == EMPTY_CELL_ID || !IsMyItem(contentId)) return;
    // Removal goes by content; the slot is only passed on in the event.
    if (!status) Clear(contentId);
    const bool isAdded = status && Add(contentId, slot);
    // Content that the player does not own is refused without a warning.
    if (status && !isAdded && HaveContent(contentId)) {
        Log::Warning("{}. Cant add content {} to slot {}!", ShortNameOf(typeid(*this)), contentId, slot);
    }
    // Sent after a refusal too, with the state false: listeners learn the outcome, not the wish.
    SendEventToApplyChanges(contentId, isAdded, slot);
}

bool InventoryBase::HaveContent(int contentId) { return ProfileInfo::HaveConsumable(contentId); }

bool InventoryBase::Add(int contentId, int slot) {
    if (!HaveContent(contentId) || HasFactoryItemWithContentId(contentId)) return false;
    for (int i = 0; i < std::ssize(cells); ++i) {
        IInventoryItem& cell = *cells[static_cast<std::size_t>(i)];
        // ANY_SLOT takes the first free cell, a given slot only that cell. With {5, -1, -1},
        // adding 8 anywhere fills slot 1, while asking for slot 0 fails because it is taken.
        if (!cell.IsEmpty() || (slot != ANY_SLOT && slot != i)) continue;
        cell.SetContentId(contentId);
        return true;
    }
    return false;
}

void InventoryBase::Clear(int contentId) {
    for (const Ref<IInventoryItem>& cell : cells) {
        // The first match is enough, since Add never puts the same content into two cells.
        if (cell->ContentId() == contentId) return cell->SetContentId(EMPTY_CELL_ID);
    }
}

void InventoryBase::ClearPanel() {
    // Empty cells pass -1, which is ignored; each filled one sends its own event.
    for (const Ref<IInventoryItem>& cell : cells) SetContentToInventory(cell->ContentId(), false, ANY_SLOT);
}

void InventoryBase::RemoveItemsThatAreNotMine() {
    for (const Ref<IInventoryItem>& cell : cells) {
        const int id = cell->ContentId();
        // Only contents change here, never the vector of cells, so the loop stays valid while
        // items are taken out.
        if (!ProfileInfo::consumableInventory->contains(id)) SetContentToInventory(id, false, ANY_SLOT);
    }
}

void InventoryBase::SendEventToApplyChanges(int contentId, bool state, int slot) {
    // The list is written before the event, so listeners that read it find the new content.
    PresaveInventoryList();
    Dispatcher::Send(EventId::ConsumableInventoryStateChanged, EventInfo_U({contentId, state, slot}));
}

void InventoryBase::PresaveInventoryList() {
    SharedList().clear();
    // Empty cells are written as -1 to keep index and slot equal: {5, -1, 8} means that slot 1 is
    // free.
    for (const Ref<IInventoryItem>& cell : cells) SharedList().push_back(cell->ContentId());
}

void InventoryBase::OnChangeRequested(EventId, const EventInfo* info) {
    const auto& request = As<EventInfo_U>(info);
    ChangeConsumableInventoryState(request[0].AsInt(EMPTY_CELL_ID), request[1].AsBool(), request[2].AsInt(ANY_SLOT));
}

void InventoryBase::OnConsumableBought(EventId, const EventInfo* info) {
    const int id = As<EventInfo_I>(info).int1;
    // Buying more of an item that has a slot, or buying with a full panel, stops here and so never
    // reaches the warning about a refused addition.
    if (!HasFactoryItemWithContentId(id) && HasEmptyCell()) SetContentToInventory(id, true, ANY_SLOT);
}

} // namespace game
