/*
 * Draws one inventory slot and reacts to clicks on it. The content id decides the picture and the
 * count, and SetContentId redraws at once. A click never changes the slot directly: it sends a
 * request, and the panel then sets the new content.
 */
#include "game/shop/inventory/ConsumablesInventoryItem.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/consumables/ConsumablesPage.h"
#include "game/shop/inventory/SuperWeaponsInventoryPanel.h"

namespace game {

using namespace engine;

void ConsumablesInventoryItem::OnCreated() {
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&ConsumablesInventoryItem::UpdateElements>(this));
    uiitem->OnClick.Add(On<&ConsumablesInventoryItem::OnItemClick>(this));
}

void ConsumablesInventoryItem::Initialize(const Value& data, const ParamDict& parameters) {
    slotIndex = data[0].AsInt();
    // The row comes from InventoryBase::CreateEmptyItems; {2, -1} makes slot 2, empty, and adds
    // "_2" to the object's name.
    SetContentId(data[1].AsInt(InventoryBase::EMPTY_CELL_ID));
    parentInventoryPanel = InventoryBase::PanelOf(parameters);
    Object().name += fmt::format("_{}", slotIndex);
}

Vector2 ConsumablesInventoryItem::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

void ConsumablesInventoryItem::SetContentId(int id) {
    contentId = id;
    UpdateElements();
}

void ConsumablesInventoryItem::UpdateElements() {
    const auto info = ConsumableInfo::GetInfo(contentId);
    sprite->SetSprite(info ? info->GetIcon(true) : emptyCellSpriteName);
    if (countWrapper) countWrapper->SetActive(!IsEmpty());
    // The count is what a battle may take, not what the player owns, so it is also redrawn
    // whenever the profile is loaded.
    if (lblCount) lblCount->SetText(IsEmpty() ? "" : std::to_string(InventoryBase::CountForBattle(contentId)));
}

void ConsumablesInventoryItem::OnItemClick() {
    using Tab = ConsumablesPage::Tab;
    ConsumablesPage* page = ConsumablesPage::Instance();
    if (!page) return;
    // Both kinds of panel use this class for their cells, so the panel's type decides which tab
    // belongs to the slot.
    const bool isSuperWeapon = dynamic_cast<SuperWeaponsInventoryPanel*>(parentInventoryPanel.Get()) != nullptr;
    const Tab tab = isSuperWeapon ? Tab::SuperWeapons : Tab::Consumables;
    if (GUIPager::ActivePageName() == GUIPager::MAIN_MENU) {
        *GameData::PrevPage = ConsumablesPage::PREV_PAGE_NAME;
        GUIPager::SetActivePage(ConsumablesPage::PAGE_NAME);
    } else if (!IsEmpty() && page->IsTabSelected(tab)) {
        InventoryBase::RequestChange(contentId, false, slotIndex);
    }
    page->SetTab(tab);
}

} // namespace game
