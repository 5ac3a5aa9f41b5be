/*
 * Scrolls content within a view and cuts off what lies outside, for drawing as for touches.
 * Changes of the value run through `SetValue`, which limits it, places the content, informs the
 * bar and then raises `OnScroll`. Lengths count from the object's place, downwards or to the
 * right. A touch belongs to one finger from `BeginTouch` to `EndTouch` and scrolls only once it
 * has become a swipe.
 */
#include "engine/ui2d/Ui2dScrollArea.h"

#include "engine/core/SceneObject.h"
#include "engine/input/Devices.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"

namespace engine {

void Ui2dScrollArea::OnCreated() {
    if (scrollBar) scrollBar->OnChanged.Add(On<&Ui2dScrollArea::FollowBar>(this));
    // The bar's value wins over the own one. Even an unchanged value has to pass, as this places
    // the content.
    SetValue(scrollBar ? scrollBar->value : value);
}

void Ui2dScrollArea::OnDisabled() {
    // A finger kept here would make `BeginTouch` refuse all others later.
    finger.reset();
    isSwiping = false;
}

void Ui2dScrollArea::FollowBar() { SetValue(scrollBar->value); }

void Ui2dScrollArea::SetValue(float newValue) {
    // 1.3 becomes 1; negative values, NaN and content with nothing to scroll give 0.
    const float clamped = newValue > 0 && Range() > 0 ? std::min(newValue, 1.0f) : 0;
    const bool isChange = clamped != value;
    value = clamped;
    PlaceContent();
    // If the bar reports the same value back through `FollowBar`, `value` already holds it, so
    // `OnScroll` isn't raised twice.
    if (scrollBar) scrollBar->SetValue(value);
    if (isChange) OnScroll.Raise(*this);
}

void Ui2dScrollArea::SetContentLength(float length) {
    contentLength = length;
    // The same value means another offset once the range has changed.
    SetValue(value);
}

void Ui2dScrollArea::SetContent(SceneObject* newContent) {
    if (content == newContent) return;
    // Only content that this area has placed has a known start to return to.
    if (content && placed == content) content->SetLocalPosition(contentStart);
    content = newContent;
    PlaceContent();
}

void Ui2dScrollArea::PlaceContent() {
    if (!content) return;
    // The start is taken once for each content; taken at each call, the offsets would add up.
    if (placed != content) {
        placed = content;
        contentStart = content->LocalPosition();
    }
    // Value 0.5 and range 200 move vertical content up by 100, horizontal content to the left by
    // 100.
    const float offset = value * Range();
    content->SetLocalPosition(contentStart + (isVertical ? Vector3(0, offset, 0) : Vector3(-offset, 0, 0)));
}

float Ui2dScrollArea::MeasuredContentLength() const {
    if (!content) return 0;
    float length = 0;
    for (Renderer* renderer : content->GetAllBelow<Renderer>()) {
        const Bounds bounds = renderer->WorldBounds();
        // Content extends downwards from its origin, so its far end is the lowest edge, with y
        // negated.
        const Vector3 end = content->PointToLocal(isVertical ? bounds.Min() : bounds.Max());
        length = std::max(length, isVertical ? -end.y : end.x);
    }
    return length;
}

void Ui2dScrollArea::Stretch(const Vector3& lowerLeft, const Vector3& upperRight) {
    const Vector3 growth = upperRight - lowerLeft;
    visibleLength += isVertical ? growth.y : growth.x;
    // The view begins at its upper left corner, where the object stands.
    Object().SetLocalPosition(Object().LocalPosition() + Vector3(lowerLeft.x, upperRight.y, 0));
    SetValue(value);
}

const Ui2dScrollArea* Ui2dScrollArea::Around(const SceneObject& object) {
    for (const SceneObject* above = object.Parent(); above; above = above->Parent()) {
        const auto* area = above->Get<Ui2dScrollArea>();
        // An area without content or visible length cuts nothing; the search goes on above it.
        if (!area || !area->content || area->visibleLength <= 0) continue;
        // What lies below the area but outside its content, such as a scroll bar, isn't clipped by
        // it.
        if (area->content == &object || object.IsBelow(*area->content)) return area;
    }
    return nullptr;
}

float Ui2dScrollArea::Along(const Vector3& point) const {
    const Vector3 local = Object().PointToLocal(point);
    return isVertical ? -local.y : local.x;
}

bool Ui2dScrollArea::IsClippedAt(const SceneObject& object, const Vector3& point) {
    // With nested areas the point has to lie within each of them.
    for (const Ui2dScrollArea* area = Around(object); area; area = Around(area->Object())) {
        const float along = area->Along(point);
        if (along < 0 || along > area->visibleLength) return true;
    }
    return false;
}

void Ui2dScrollArea::Clip(const SceneObject& object, std::vector<Quad>& quads, std::size_t first) {
    for (const Ui2dScrollArea* area = Around(object); area; area = Around(area->Object())) {
        std::size_t kept = first;
        for (std::size_t i = first; i < quads.size(); ++i) {
            // Quads that remain move forward in their order, those cut away gather at the end and
            // are dropped. Quads before `first` belong to others and stay untouched.
            if (area->Cut(quads[i])) std::swap(quads[kept++], quads[i]);
        }
        quads.resize(kept);
    }
}

/// Each corner that lies outside moves inwards along its edge: exact for quads that are upright or turned by quarters.
bool Ui2dScrollArea::Cut(Quad& quad) const {
    std::array<float, 4> along{};
    for (std::size_t i = 0; i < 4; ++i) along[i] = Along(quad.corners[i]);
    const auto [least, most] = std::ranges::minmax(along);
    if (most <= 0 || least >= visibleLength) return false;
    if (least >= 0 && most <= visibleLength) return true;

    // Tells which edges run along the scrolling direction: 0-1 and 2-3, or else 0-3 and 1-2. `i ^
    // 1` and `3 - i` give the corner at the other end.
    const bool isAcross = std::abs(along[1] - along[0]) > std::abs(along[3] - along[0]);
    // A copy, because the corner at the other end may already have moved.
    const Quad whole = quad;
    for (std::size_t i = 0; i < 4; ++i) {
        const std::size_t other = isAcross ? i ^ 1 : 3 - i;
        // An edge from -10 to 30 in a view of 100: the outer corner moves by 10 / 40, a quarter of
        // the way, and its uv with it, so the picture is cut and not squeezed.
        const float part =
            Clamp01(Ratio(std::clamp(along[i], 0.0f, visibleLength) - along[i], along[other] - along[i]));
        quad.corners[i] = glm::mix(whole.corners[i], whole.corners[other], part);
        quad.uvs[i] = glm::mix(whole.uvs[i], whole.uvs[other], part);
    }
    return true;
}

bool Ui2dScrollArea::BeginTouch(int byFinger, const Vector3& point) {
    if (finger || !IsRunning()) return false;
    finger = byFinger;
    isSwiping = false;
    touchStart = swipeStart = Object().PointToLocal(point);
    return true;
}

bool Ui2dScrollArea::MoveTouch(int byFinger, const Vector3& point) {
    if (finger != byFinger) return false;
    const Vector3 place = Object().PointToLocal(point);
    if (!isSwiping) {
        const float longestTap = byFinger == Devices::MOUSE_FINGER ? MOUSE_SWIPE_DISTANCE : SWIPE_DISTANCE;
        isSwiping = glm::length(Vector2(place - touchStart)) > longestTap;
        // Stays fixed once the swipe has begun, as does `swipeStart`: the value follows from the
        // whole movement, not from a sum of steps.
        valueAtSwipe = value;
        if (!isSwiping) swipeStart = place; // not from the touch's start, or the content would jump
    }
    // Keeps the division below from a range of 0; the touch still counts as a swipe.
    if (!isSwiping || Range() <= 0) return isSwiping;
    const Vector3 movement = place - swipeStart;
    const float before = value;
    // From 0.5 with range 200, a finger that moves up by 50 leads to 0.75.
    const float wanted = valueAtSwipe + (isVertical ? movement.y : -movement.x) / Range();
    SetValue(wanted);
    if (value == before && wanted != value) OnScroll.Raise(*this); // pushed against an end
    return true;
}

void Ui2dScrollArea::EndTouch(int byFinger) {
    if (finger != byFinger) return;
    finger.reset();
    isSwiping = false;
}

} // namespace engine
