#include "game/ui/layout/PlaceInLine.h"

#include "engine/core/SceneObject.h"

namespace game {

using namespace engine;

void PlaceInLine(std::span<const LineItem> items, int axis, const Bounds& on, float fraction) {
    float total = 0;
    for (const LineItem& item : items) total += item.before + item.bounds.Size()[axis] + item.after;
    float edge = on.Min()[axis] + fraction * (on.Size()[axis] - total);
    for (const LineItem& item : items) {
        // Interface objects are neither scaled nor turned below their row: what is missing in the world is missing
        // here.
        Vector3 position = item.object->LocalPosition();
        position[axis] += edge + item.before - item.bounds.Min()[axis];
        item.object->SetLocalPosition(position);
        edge += item.before + item.bounds.Size()[axis] + item.after;
    }
}

} // namespace game
