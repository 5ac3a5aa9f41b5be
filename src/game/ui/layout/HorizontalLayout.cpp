/*
 * Lays its items out along x, turning position into a fraction: Left 0, Center 0.5, Right 1.
 */
#include "game/ui/layout/HorizontalLayout.h"

namespace game {

void HorizontalLayout::Align() {
    std::vector<Item> items;
    for (const auto& item : objectsToAlign) items.push_back({item.objectToAlign, item.paddingLeft, item.paddingRight});
    AlignItems(items, 0, static_cast<float>(position) / 2);
}

} // namespace game
