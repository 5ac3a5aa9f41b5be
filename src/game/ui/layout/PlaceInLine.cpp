#include "game/ui/layout/PlaceInLine.h"

#include "engine/core/SceneObject.h"

namespace game {

using namespace engine;

void PlaceInLine(std::span<const LineItem> items, int axis, const Bounds& on, float fraction) {
    float total = 0;
    for (const LineItem& item : items) total += item.before + item.bounds.Size()[axis] + item.after;
    float edge = on.Min()[axis] + fraction * (on.Size()[axis] - total);
    std::vector<float> shifts;
    for (const LineItem& item : items) {
        shifts.push_back(edge + item.before - item.bounds.Min()[axis]);
        edge += item.before + item.bounds.Size()[axis] + item.after;
    }
    // An item below another one, such as a coin under its label, is carried along by that.
    const auto carried = [&](const SceneObject& object) {
        for (const SceneObject* above = object.Parent(); above; above = above->Parent()) {
            const auto carrier = std::ranges::find(items, above, &LineItem::object);
            if (carrier != items.end()) return shifts[static_cast<std::size_t>(carrier - items.begin())];
        }
        return 0.f;
    };
    for (std::size_t i = 0; i < items.size(); ++i) {
        // Interface objects are neither scaled nor turned below their row: what is missing in the world is missing
        // here.
        SceneObject& object = *items[i].object;
        Vector3 position = object.LocalPosition();
        position[axis] += shifts[i] - carried(object);
        object.SetLocalPosition(position);
    }
}

} // namespace game
