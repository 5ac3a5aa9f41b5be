/*
 * Builds a scrollable list or grid from data. Create and CreateAll go through CreateOne, which
 * copies a template, fills it and records it in items, which sets the layout order, and in
 * itemsDic for lookup by id. Positions follow from the index in items and the size of the first
 * item, so changes to the list are followed by aligning and by updating the scroll area's content
 * length. Apart from that, ReshapeLayout keeps mainLayout reaching down to the screen's bottom or
 * the bar as the camera changes.
 */
#include "game/ui/panels/Factory.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSlider.h"
#include "game/ui/InterfaceCamera.h"

namespace game {

using namespace engine;

// Only makes and records the item; the caller has to align it and update the content length, which
// lets CreateAll do both once for the whole list.
Ref<IItem> Factory::CreateOne(const Ref<SceneObject>& original, const Value& data, const ParamDict& parameters) {
    if (!original) return nullptr;
    SceneObject& copy = Content::Instantiate(*original, itemsParent.Get());
    copy.SetLocalPosition(Vector3(0));
    IItem* item = copy.Get<IItem>();
    if (!item) return nullptr;
    const Ref<IItem> made(item);
    items.push_back(made);
    item->Initialize(data, parameters);
    if (auto* clickable = copy.Get<IFactoryClickableItem>()) clickable->SetScrollableArea(scrollableArea);
    // One size serves for the whole grid and is kept even after DestroyAll, so items of another
    // size don't change the spacing.
    if (!isInited) {
        itemSize = item->GetSize();
        isInited = true;
    }
    // With a repeated id the later item takes over the lookup, while both stay in the layout.
    itemsDic.insert_or_assign(item->GetUniqId(), made);
    return made;
}

Ref<IItem> Factory::Create(const Value& data, const ParamDict& parameters, Ref<SceneObject> customTemplate) {
    const Ref<IItem> item = CreateOne(customTemplate ? customTemplate : template_, data, parameters);
    if (!item) return item;
    // A new item shifts the middle of its line, so its neighbours must move too; otherwise only
    // the last one needs a place.
    if (alignItemsByCenter) {
        AlignAll();
    } else {
        Align(items.size() - 1);
    }
    UpdateContentLength();
    return item;
}

void Factory::CreateAll(const Value::List& allData, const ParamDict& parameters, bool destroyAllIfNotEmpty,
                        const std::vector<Ref<SceneObject>>& customTemplates) {
    if (destroyAllIfNotEmpty) DestroyAll();
    if (!items.empty()) {
        // With 5 elements and 3 items the first 3 are refilled and the rest of the data is left
        // out; surplus items keep their old data.
        for (std::size_t i = 0; i < std::min(allData.size(), items.size()); ++i) {
            if (items[i]) items[i]->Initialize(allData[i], parameters);
        }
        return;
    }
    for (std::size_t i = 0; i < allData.size(); ++i) {
        CreateOne(i < customTemplates.size() ? customTemplates[i] : template_, allData[i], parameters);
    }
    AlignAll();
    UpdateContentLength();
}

void Factory::DestroyAll() {
    for (const Ref<IItem>& item : items) {
        if (item) Destroy(item->MainTransform());
    }
    items.clear();
    itemsDic.clear();
    UpdateContentLength();
}

void Factory::Remove(const Ref<IItem>& item) {
    if (std::erase(items, item) == 0) return;
    // Matched by item and not by id, so another item that took over the same id stays findable.
    erase_if(itemsDic, [&](const auto& entry) { return entry.second == item; });
    AlignAll();
    UpdateContentLength();
}

Ref<IItem> Factory::GetItemByUniqId(std::string_view id) const {
    const auto found = itemsDic.find(id);
    return found == itemsDic.end() ? Ref<IItem>() : found->second;
}

void Factory::Align(std::size_t index) {
    if (items[index]) items[index]->MainTransform().SetLocalPosition(GetPosByIndex(static_cast<int>(index)));
}

// Needed after a removal, since each later item moves up by one index.
void Factory::AlignAll() {
    for (std::size_t i = 0; i < items.size(); ++i) Align(i);
}

// Rounds up: 7 items in lines of 3 make (7 + 2) / 3 = 3 lines.
int Factory::ContentRowCount() const { return (static_cast<int>(items.size()) + LineSize() - 1) / LineSize(); }

int Factory::GetRowColItemsCount(int line) const {
    return std::clamp(static_cast<int>(items.size()) - line * LineSize(), 0, LineSize());
}

void Factory::GetItemColAndRowByIndex(int index, int& colIndex, int& rowIndex) const {
    (IsVertical() ? rowIndex : colIndex) = index / LineSize();
    (IsVertical() ? colIndex : rowIndex) = index % LineSize();
}

Vector2 Factory::ItemAnchorSpecificOffset() const {
    return {addItemHalfSizeXOffset ? itemSize.x / 2 : 0, addItemHalfSizeYOffset ? itemSize.y / 2 : 0};
}

// Counts from the upper left corner, with y going down. With 3 columns, items of 100 by 50, gaps
// of 10 and 5 and no paddings or half sizes, index 4 is column 1, row 1 and lands at (110, -55).
Vector3 Factory::GetPosByIndex(int index) const {
    int colIndex = 0;
    int rowIndex = 0;
    GetItemColAndRowByIndex(index, colIndex, rowIndex);
    const auto column = static_cast<float>(colIndex);
    const auto row = static_cast<float>(rowIndex);
    const Vector2 step = itemSize + Vector2(horizontalOffset, verticalOffset);
    const Vector2 half = ItemAnchorSpecificOffset();
    Vector3 position(leftPadding + half.x + column * step.x, -topPadding - half.y - row * step.y, 0);
    if (!alignItemsByCenter) return position;
    // Uses the line's real count, so a short last line is centred as well: 3 items stand at -1, 0
    // and 1 steps, 2 items at -0.5 and 0.5.
    const float middle = static_cast<float>(GetRowColItemsCount(index / LineSize()) - 1) / 2;
    if (IsVertical()) {
        position.x = step.x * (column - middle) - half.x;
    } else {
        // Centred columns grow upwards and shift by the same switch as the width.
        position.y = step.y * (row - middle) - (addItemHalfSizeXOffset ? itemSize.y / 2 : 0);
    }
    return position;
}

// Gaps lie only between lines: 3 lines of 50 with gaps of 10 and paddings of 5 give 5 + 150 + 20 +
// 5 = 180.
float Factory::ContentLength() const {
    const auto lines = static_cast<float>(ContentRowCount());
    return StartPadding() + lines * ItemLength() + (lines - 1) * Offset() + EndPadding();
}

void Factory::UpdateContentLength() {
    if (scrollableArea) scrollableArea->SetContentLength(ContentLength());
}

float Factory::GetItemScroolProgressByIndex(int index) const {
    return Ratio(static_cast<float>(index / LineSize()), static_cast<float>(ContentRowCount() - 1));
}

void Factory::ScrollToItem(int index) {
    if (!scrollableArea || !scrollableArea->scrollBar) {
        Log::Error("You want to scroll factory, but scrollableArea.scrollBar is not defined!");
        return;
    }
    if (Approximately(scrollableArea->ContentLength(), 0)) {
        Log::Error("You want to scroll factory, but scrollableArea.ContentLength == 0. DEVISION BY ZERO.");
        return;
    }
    // Kept at 0 for an empty list, because clamp needs its upper limit not to be below the lower
    // one.
    const int last = std::max(static_cast<int>(items.size()) - 1, 0);
    scrollableArea->scrollBar->SetValue(GetItemScroolProgressByIndex(std::clamp(index, 0, last)));
}

void Factory::OnStarted() { ReshapeLayout(); }

void Factory::OnLateFrame() {
    const Ui2dCamera* camera = CurSceneUi2dGuiCamera();
    // ReshapeLayout stores the truncated edge, so this stays idle until the camera moves by a
    // whole unit.
    if (!mainLayout || !camera || Truncate(camera->ScreenExtents().yMin) == lastCamHeight) return;
    ReshapeLayout();
}

void Factory::ReshapeLayout() {
    const Ui2dCamera* camera = CurSceneUi2dGuiCamera();
    if (!mainLayout || !camera) return;
    const float bottom = camera->ScreenExtents().yMin;
    lastCamHeight = Truncate(bottom);
    // Takes the bar's upper edge in the world, wherever the bar stands, not its height added to
    // the screen's edge.
    const float target = bottomSpriteRenderer ? bottomSpriteRenderer->WorldBounds().Max().y : bottom;
    mainLayout->Reshape(Vector3(0, target - mainLayout->MinBounds().y, 0), Vector3(0), true);
}

} // namespace game
