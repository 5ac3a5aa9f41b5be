/*
 * Lays items out along y, listed from the last to the first because the line is filled upwards;
 * Top gives fraction 1.
 */
#include "game/ui/layout/VerticalLayout.h"

namespace game {

void VerticalLayout::Align() {
    std::vector<Item> items;
    for (auto item = objectsToAlign.rbegin(); item != objectsToAlign.rend(); ++item) {
        items.push_back({item->objectToAlign, item->paddingTop, item->paddingBottom});
    }
    AlignItems(items, 1, 1 - static_cast<float>(position) / 2);
}

} // namespace game
