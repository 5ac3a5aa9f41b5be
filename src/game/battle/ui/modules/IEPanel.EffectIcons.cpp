/*
 * Runs the row of effect icons for callers that know only their own ids. The static operations
 * look up the current panel and change its list of cells, and each change ends in a new layout.
 * All cells are dropped before a reconnection.
 */
#include "game/battle/ui/modules/IEPanel.h"

#include "engine/content/Content.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void IEPanel::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&IEPanel::RemoveAllCells>(this));
}

IECell* IEPanel::AddCell(int uiId, const std::string& iconName) {
    IEPanel* panel = Instance();
    if (!panel || iconName.empty()) return nullptr;
    RemoveCell(uiId);
    IECell& cell = Content::Instantiate(panel->ieCellPrefab, panel->cellsWrapper.Get());
    cell.Object().SetLayer(panel->cellsWrapper->Layer(), true);
    cell.SetIconName(iconName);
    cell.SetIsEffect(true);
    panel->commonCells.push_back({uiId, &cell});
    // The newest entry is the last, so it takes the left end and the whole row shifts to stay
    // centred.
    panel->LayOut();
    return &cell;
}

IECell* IEPanel::GetCell(int uiId) {
    if (!HasInstance()) return nullptr;
    const auto found = std::ranges::find(Instance()->commonCells, uiId, &Entry::uiId);
    return found == Instance()->commonCells.end() ? nullptr : found->cell.Get();
}

template <class Condition>
void IEPanel::RemoveCells(Condition condition) {
    // Entries whose cell is already gone are dropped without asking the condition, which may
    // therefore use the cell unchecked.
    std::erase_if(commonCells, [&](const Entry& entry) {
        if (entry.cell && !condition(entry)) return false;
        if (entry.cell) Destroy(entry.cell->Object());
        return true;
    });
    LayOut();
}

void IEPanel::RemoveCell(int uiId) {
    // GetCell also gives null without a panel, so Instance is valid here.
    if (GetCell(uiId)) Instance()->RemoveCells([&](const Entry& entry) { return entry.uiId == uiId; });
}

void IEPanel::RemoveAllItemsCells() {
    if (HasInstance()) Instance()->RemoveCells([](const Entry& entry) { return !entry.cell->IsEffect(); });
}

void IEPanel::RemoveAllCells() {
    RemoveCells([](const Entry&) { return true; });
}

void IEPanel::LayOut() {
    float width = 0;
    for (const Entry& entry : commonCells) {
        if (entry.cell) entry.cell->Object().SetLocalPosition({-width, 0, 0});
        width += cellWidth;
    }
    Vector3 place = cellsWrapper->LocalPosition();
    // Three cells of width 100 stand at 0, -100 and -200; moving the wrapper to 100 puts them at
    // 100, 0 and -100.
    place.x = (width - cellWidth) / 2;
    cellsWrapper->SetLocalPosition(place);
}

} // namespace game
