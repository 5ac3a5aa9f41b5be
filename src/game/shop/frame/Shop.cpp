/*
 * Runs the strip of a shop page: builds the cells, connects them to the toggle group, tracks the
 * selection and scrolls to it. FillStrip fills Selectors, whose order is also the order of the
 * toggles, so a position in the map serves as toggle id. A toggle's selection comes back through
 * OnItemSelected, which rewinds the strip and sets up the action box. Dispatcher events drive
 * refilling, discount changes, opening and closing.
 */
#include "game/shop/frame/Shop.h"

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/ui/GUIController.h"

namespace game {

using namespace engine;

void Shop::OnCreated() {
    Dispatcher::Subscribe(EventId::PageChanged, On<&Shop::OnPageChanged>(this));
    Dispatcher::Subscribe(EventId::ShopManagerItemsLoaded, On<&Shop::OnCatalogueChanged>(this));
    Dispatcher::Subscribe(EventId::TimerTick, On<&Shop::RedrawEndedDiscounts>(this));
}

void Shop::OnCatalogueChanged() {
    // Held across FillPanel, which may destroy the selected cell. If the new catalogue lacks the
    // entry, SelectItem finds no cell and does nothing.
    const auto selected = SelectedItemData();
    FillPanel();
    if (selected) SelectItem(selected->Id());
}

void Shop::RedrawEndedDiscounts() {
    for (const auto& [id, cell] : Selectors) {
        const auto entry = cell->Data();
        const auto discount = entry ? entry->Discount() : nullptr;
        // Cells without an entry, a discount or a change are skipped, so a tick redraws only what
        // differs.
        if (!discount || !discount->IsStateChanged()) continue;
        discount->LastCheckDiscountState = discount->IsActive();
        cell->UpdateElements();
        if (cell == SelectedCell()) SetupActionBox();
    }
}

void Shop::OnFrame() {
    if (scrollableArea && !*GameData::timeGettingError) {
        scrollPosition = GUIController::ScrollPanel(*scrollableArea, scrollPosition);
    }
}

bool Shop::IsInShop() const { return GUIPager::ActivePageName() == GuiPageName(); }

void Shop::OnPageChanged(EventId /*id*/, const EventInfo* info) {
    const auto& pages = As<EventInfo_U>(info);
    // Index 1 is the page that opens, index 0 the one that is left.
    if (pages[1].AsText() == GuiPageName()) OnOpen();
    if (pages[0].AsText() != GuiPageName()) return;
    // Remembered before OnClose, which a derived shop may use to change the selection.
    if (const auto item = SelectedItemData()) lastClickedItemIdBeforeHidingWindow = item->Id();
    OnClose();
}

void Shop::FillStrip(const std::vector<std::shared_ptr<EntityData>>& entries) {
    Selectors.clear();
    TransformExtensions::DestroyChildren(*scrollableArea->content);
    // The offset is shared by all shops; without the reset the first cell would start where the
    // last filled strip ended.
    ShopItemCell::ResetCellOffset();
    for (const std::shared_ptr<EntityData>& entry : entries) {
        ShopItemCell& cell = Content::Instantiate(shopItemCellTemplate, scrollableArea->content.Get());
        cell.Init(entry, *scrollableArea);
        cell.UpdateElements();
        Selectors[entry->Id()] = &cell;
    }
    ConnectToggles();
    // Leaves a further quarter of the screen's width behind the last cell.
    scrollableArea->SetContentLength(scrollableArea->ContentLength() + GUIController::halfScreenWidth * 0.5f);
}

void Shop::ConnectToggles() {
    std::vector<Ref<Ui2dToggle>> toggles;
    for (const auto& [id, cell] : Selectors) toggles.push_back(cell->toggle);
    ToggleBehaviour().ToggleButtonGroup->SetToggles(std::move(toggles));
}

ToggleBehaviourWithoutPagesBase<int>& Shop::ToggleBehaviour() {
    // Created at the first use, because the group is a scene reference that is not yet set when
    // the shop is constructed.
    if (!toggleBehaviour) toggleBehaviour.emplace(*toggleButtonGroup, On<&Shop::OnItemSelected>(this));
    return *toggleBehaviour;
}

ShopItemCell* Shop::FindCell(int itemId) const {
    const auto found = Selectors.find(itemId);
    return found == Selectors.end() ? nullptr : found->second.Get();
}

ShopItemCell* Shop::SelectedCell() const {
    const Ui2dToggle* selected = IsShopFilled() && toggleButtonGroup ? toggleButtonGroup->SelectedToggle() : nullptr;
    return selected ? selected->Object().Get<ShopItemCell>() : nullptr;
}

std::shared_ptr<EntityData> Shop::SelectedItemData() const {
    const ShopItemCell* cell = SelectedCell();
    return cell ? cell->Data() : nullptr;
}

void Shop::SelectItem(int itemId) {
    const auto found = Selectors.find(itemId);
    if (itemId <= 0 || found == Selectors.end()) return;
    // The toggle id is the cell's position, not the item id: with cells for the items 7, 12 and 30
    // in this order, item 12 is toggle 1.
    ToggleBehaviour().SetCurrentToggleId(static_cast<int>(std::distance(Selectors.begin(), found)), true);
}

void Shop::SelectFirstItem() {
    if (IsShopFilled()) SelectItem(Selectors.begin()->first);
}

void Shop::OnItemSelected() {
    RewindToSelectedToggle();
    if (IsInShop()) SetupActionBox();
}

void Shop::AnnounceSelection(EventId id) const {
    if (IsInShop()) SoundsUILibrary::PlayInHangar(SoundUIType::Select);
    // Needs a selected cell with an entry, since its id goes out with the event.
    Dispatcher::Send(id, EventInfo_I(SelectedItemData()->Id()));
}

void Shop::RewindTo(const ShopItemCell* cell) {
    constexpr float AT_ONCE = 2;
    const float range = scrollableArea ? scrollableArea->ContentLength() - 2 * GUIController::halfScreenWidth : 0;
    if (!cell || range <= 0) return;
    // Turns the cell's place into a share of the scrollable range. With a half width of 500 and a
    // length of 3000 the range is 2000: a cell at 500 gives 0, one at 1500 gives 0.5, and one at
    // 2900 gives 1.2, cut to 1. On the shown page 2 is added, so 0.5 becomes 2.5.
    scrollPosition = std::min((cell->Object().LocalPosition().x - GUIController::halfScreenWidth) / range, 1.0f);
    if (IsInShop()) scrollPosition += AT_ONCE;
}

} // namespace game
