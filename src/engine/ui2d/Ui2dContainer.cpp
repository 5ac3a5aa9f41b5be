/*
 * Lines up child objects in a row or column and tells a scroll area above how long the result is.
 * Adding and removing both end in `Refresh`, which lays out everything anew and then raises
 * `OnChanged`.
 */
#include "engine/ui2d/Ui2dContainer.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"

namespace engine {

void Ui2dContainer::Add(SceneObject& object, const Vector2& size, int index) {
    Insert({&object, nullptr, size}, index);
}

void Ui2dContainer::Add(Ui2dLayout& layout, int index) { Insert({&layout.Object(), &layout, {}}, index); }

void Ui2dContainer::Insert(Item item, int index) {
    item.object->SetParent(&Object(), Keep::Local);
    // A negative index appends, and one past the end is limited to the end.
    const int place = index < 0 ? Count() : std::min(index, Count());
    items.insert(items.begin() + place, std::move(item));
    Refresh();
}

void Ui2dContainer::Remove(const SceneObject& object) {
    std::erase_if(items, [&](const Item& item) { return item.object == &object; });
    Refresh();
}

void Ui2dContainer::Refresh() {
    std::erase_if(items, [](const Item& item) { return !item.object || item.object->IsDoomed(); });
    length = 0;
    for (const Item& item : items) {
        // A switched-off item stays in the list but takes neither room nor spacing.
        if (!item.object->IsSwitchedOn()) continue;
        if (length > 0) length += spacing;
        const Vector2 size = item.layout ? Vector2(item.layout->upperRight - item.layout->lowerLeft) : item.size;
        const Vector2 corner = item.layout ? Vector2(item.layout->lowerLeft.x, item.layout->upperRight.y) : Vector2{};
        // Subtracting the corner puts a layout's upper left at the running position. In a column
        // with spacing 10, heights 50 and 30 start at 0 and -60, and `length` ends at 90.
        const Vector2 place = (isVertical ? Vector2(0, -length) : Vector2(length, 0)) - corner;
        item.object->SetLocalPosition({place, item.object->LocalPosition().z});
        length += isVertical ? size.y : size.x;
    }
    auto* area = Object().GetAbove<Ui2dScrollArea>();
    // An area further up that scrolls some other object is left alone.
    if (area && area->content == &Object()) area->SetContentLength(length);
    OnChanged.Raise(*this);
}

SceneObject* Ui2dContainer::ItemAt(int index) const {
    return index >= 0 && index < Count() ? items[static_cast<std::size_t>(index)].object.Get() : nullptr;
}

} // namespace engine
