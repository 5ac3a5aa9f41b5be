#include "game/shop/inventory/ConsumablesInventoryItem.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"

namespace game {

using namespace engine;

void ConsumablesInventoryItem::OnCreated() {
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&ConsumablesInventoryItem::UpdateElements>(this));
    uiitem->OnClick.Add(On<&ConsumablesInventoryItem::OnItemClick>(this));
}

void ConsumablesInventoryItem::Initialize(const Value& data, const ParamDict& parameters) {
    slotIndex = data[0].AsInt();
    SetContentId(data[1].AsInt(InventoryBase::EMPTY_CELL_ID));
    parentInventoryPanel = parameters.GetValue(InventoryBase::PANEL_PARAMETER).TryGet<Ref<InventoryBase>>().value_or(nullptr);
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
    if (lblCount) lblCount->SetText(IsEmpty() ? "" : std::to_string(InventoryBase::CountForBattle(contentId)));
}

void ConsumablesInventoryItem::OnItemClick() {
    if (GUIPager::ActivePageName() == GUIPager::MAIN_MENU) {
        *GameData::PrevPage = GUIPager::MAIN_MENU;
        GUIPager::SetActivePage("ConsumablesPage");
    }
    // LATER(ConsumablesPage): the cell's tab is SuperWeapons when parentInventoryPanel is a SuperWeaponsInventoryPanel,
    // else Consumables. Off the main menu, when !IsEmpty() and IsTabSelected(tab):
    // InventoryBase::RequestChange(contentId, false, slotIndex). In every case SetTab(tab).
}

} // namespace game
