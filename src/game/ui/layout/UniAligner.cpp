/*
 * Places a mixed list of renderers and layouts in a row or column against alignOn. Align gathers
 * the active items with their world bounds, turns the list round for a column, and leaves the
 * moving to PlaceInLine. The AddItem overloads check their pointer and share Insert, which also
 * subscribes to the new object being switched on or off. Adding or clearing items moves nothing by
 * itself.
 */
#include "game/ui/layout/UniAligner.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "game/core/MiscTools.h"
#include "game/ui/layout/PlaceInLine.h"

namespace game {

using namespace engine;

// The renderer wins when both are set; null means that the entry is empty, and callers skip it.
SceneObject* UniAligner::UniAlignerItem::GetSceneObject() const {
    if (objectToAlign) return &objectToAlign->Object();
    return layout ? &layout->Object() : nullptr;
}

void UniAligner::Align() {
    if (!alignOn) {
        Log::Error("Missing Reference 'alignOn' on object {}", MiscTools::GetFullTransformName(&Object()));
        return;
    }
    const int axis = isVertical ? 1 : 0;
    // Done before measuring, because items below this object move along with it.
    Vector3 own = Object().LocalPosition();
    own[axis] = 0;
    Object().SetLocalPosition(own);

    std::vector<LineItem> line;
    for (const UniAlignerItem& item : objectsToAlign) {
        SceneObject* object = item.GetSceneObject();
        if (!object || !object->IsActive()) continue;
        const Bounds bounds = item.objectToAlign ? item.objectToAlign->WorldBounds()
                                                 : Bounds::Between(item.layout->MinBounds(), item.layout->MaxBounds());
        line.push_back({object, bounds, item.paddingBefore, item.paddingAfter});
    }
    float fraction = static_cast<float>(position) / 2;
    // PlaceInLine fills upwards, so A, B, C go in as C, B, A to leave A on top. Swapping the
    // paddings keeps paddingBefore above its item, and the fraction turns over as well: Left, 0,
    // becomes 1, the upper end.
    if (isVertical) { // filled downwards
        std::ranges::reverse(line);
        for (LineItem& item : line) std::swap(item.before, item.after);
        fraction = 1 - fraction;
    }
    PlaceInLine(line, axis, alignOn->WorldBounds(), fraction);
}

void UniAligner::AddItem(Renderer* renderer, float paddingBefore, float paddingAfter, int position) {
    if (!renderer) {
        Log::Error("Cant add item to UniAligner! Renderer is NULL.");
        return;
    }
    Insert({renderer, nullptr, paddingBefore, paddingAfter}, position);
}

void UniAligner::AddItem(Ui2dLayout* layout, float paddingBefore, float paddingAfter, int position) {
    if (!layout) {
        Log::Error("Cant add item to UniAligner! _layout is NULL.");
        return;
    }
    Insert({nullptr, layout, paddingBefore, paddingAfter}, position);
}

// The item must have a renderer or a layout, as its object is used without a check.
void UniAligner::Insert(UniAlignerItem item, int position) {
    AddPanelButtonSubscription(*item.GetSceneObject());
    const int count = static_cast<int>(objectsToAlign.size());
    // With 3 items, -1 and 7 both append, while 1 puts the new item second.
    const int place = position < 0 ? count : std::min(position, count);
    objectsToAlign.insert(objectsToAlign.begin() + place, std::move(item));
}

std::vector<SceneObject*> UniAligner::GetItemsList() const {
    std::vector<SceneObject*> objects;
    for (const UniAlignerItem& item : objectsToAlign) {
        if (SceneObject* object = item.GetSceneObject()) objects.push_back(object);
    }
    return objects;
}

} // namespace game
