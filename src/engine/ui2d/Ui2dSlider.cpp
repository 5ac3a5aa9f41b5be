/*
 * Turns the touch point on the item into a value from 0 to 1 and puts the thumb there. Fingers and
 * code both go through `SetValue`, which tells handler and listeners only of a real change.
 */
#include "engine/ui2d/Ui2dSlider.h"

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"

namespace engine {

void Ui2dSlider::OnCreated() {
    Ui2dItemControl::OnCreated();
    if (uiItem) uiItem->OnRelease.Add(On<&Ui2dSlider::FollowFinger>(this)); // it may have moved in its last frame
    PlaceThumb();
}

void Ui2dSlider::OnFrame() {
    if (uiItem && uiItem->IsHeld()) FollowFinger();
}

void Ui2dSlider::FollowFinger() {
    const Vector3 place = Object().PointToLocal(uiItem->TouchPoint());
    // A vertical track runs towards negative y: at length 200, a touch at y -50 gives 0.25.
    SetValue(Ratio(isVertical ? -place.y : place.x, length));
}

void Ui2dSlider::SetValue(float newValue) {
    const float clamped = newValue > 0 ? std::min(newValue, 1.0f) : 0; // 0 for not-a-number too
    if (clamped == value) return;
    value = clamped;
    PlaceThumb();
    changeHandler(*this);
    OnChanged.Raise(*this);
}

void Ui2dSlider::PlaceThumb() {
    if (!thumb) return;
    Vector3 place = thumb->LocalPosition();
    (isVertical ? place.y : place.x) = isVertical ? -value * length : value * length;
    thumb->SetLocalPosition(place);
}

} // namespace engine
