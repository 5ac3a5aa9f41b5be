/*
 * Carries the items of a rectangle along when its corners move. `Reshape` works out for each item
 * how far its edges go and raises `OnReshape` last, when the items have their places; an item that
 * is itself a layout does the same for its own on the way.
 */
#include "engine/ui2d/Ui2dLayout.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"

namespace engine {

namespace {

/// How far one edge of an item moves: with the edge that it holds to, else with the one that its other side holds to.
float EdgeMove(bool isHeld, bool isOtherHeld, float own, float other) { return isHeld ? own : isOtherHeld ? other : 0; }

void StretchItem(SceneObject& object, const Vector3& dMin, const Vector3& dMax) {
    const Vector3 before = object.LocalPosition();
    auto* stretchable = dMin == dMax ? nullptr : object.Get<Ui2dStretchable>();
    if (stretchable) {
        stretchable->Stretch(dMin, dMax);
    } else {
        // What can't stretch moves with its middle: edges that move by 0 and 10 shift it by 5.
        object.SetLocalPosition(before + (dMin + dMax) * 0.5f);
    }
    auto* collider = dMin == dMax ? nullptr : object.Get<BoxCollider>();
    if (!collider) return;
    collider->SetSize(collider->Size() + dMax - dMin);
    // The centre is relative to the object, so the object's own movement is taken off: 5 - 5
    // leaves it alone if the object moved by 5, while an object that stayed gets the full 5.
    collider->SetCenter(collider->Center() + (dMin + dMax) * 0.5f - (object.LocalPosition() - before));
}

} // namespace

Vector3 Ui2dLayout::MinBounds() const { return Object().PointToWorld(lowerLeft); }
Vector3 Ui2dLayout::MaxBounds() const { return Object().PointToWorld(upperRight); }

void Ui2dLayout::Reshape(const Vector3& dMin, const Vector3& dMax, bool withChildren) {
    lowerLeft += dMin;
    upperRight += dMax;
    if (withChildren) {
        for (const Item& item : items) {
            if (!item.object) continue;
            StretchItem(
                *item.object,
                {EdgeMove(item.left, item.right, dMin.x, dMax.x), EdgeMove(item.bottom, item.top, dMin.y, dMax.y), 0},
                {EdgeMove(item.right, item.left, dMax.x, dMin.x), EdgeMove(item.top, item.bottom, dMax.y, dMin.y), 0});
        }
    }
    OnReshape.Raise(*this);
}

} // namespace engine
