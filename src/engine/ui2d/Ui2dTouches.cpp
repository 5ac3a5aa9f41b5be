/*
 * Carries pointer input to interface items: each step it lets go what no longer counts, then
 * begins, moves and ends touches, and at last handles hovering and the wheel. Beginning a touch
 * casts a ray through the cameras to find an item and stores a hold; later events of that finger
 * work on the hold, not on a new search. A scroll area around the item is told as well and can
 * turn the touch into a swipe, which unpresses the item. The last click is remembered, so that a
 * quick second one doesn't hit something that has just appeared.
 */
#include "engine/ui2d/Ui2dTouches.h"

#include <limits>

#include "engine/core/App.h"
#include "engine/core/Time.h"
#include "engine/device/Screen.h"
#include "engine/input/Devices.h"
#include "engine/math/Matrices.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dScrollArea.h"

namespace engine {

namespace {

constexpr float SAME_DISTANCE = 0.001f;
constexpr float MISSED = std::numeric_limits<float>::infinity();

Ui2dTouches& Now() { return App::Current().Use<Ui2dTouches>(); }

/// What lies behind one pixel of a camera.
struct Ray {
    Ray(const Camera& camera, const Vector2& position)
        : from(camera.ScreenToWorld({position, 0})), step(camera.ScreenToWorld({position, 1}) - from) {}

    // Must stay declared before `step`, whose initial value is computed from it.
    Vector3 from;
    Vector3 step; ///< one unit ahead
};

/// How far in front of the camera the ray enters the item's box.
float DistanceTo(const Ui2dItem& item, const Ray& ray) {
    const auto* box = item.Object().Get<BoxCollider>();
    if (!box || !box->IsRunning()) return MISSED;
    // The ray is moved into the item's space, where the box lies along the axes. `step` is not
    // normalised there, so distances still count in steps of the world ray and can be compared
    // between items of different scale.
    const Matrix4 toItem = Inverse(item.Object().ToWorld());
    const Vector3 from = TransformPoint(toItem, ray.from) - box->Center();
    const Vector3 step = TransformVector(toItem, ray.step);
    // Starting at 0 leaves out boxes behind the camera, and a box around the starting point counts
    // as distance 0.
    float enter = 0;
    float leave = MISSED;
    for (int axis = 0; axis < 3; ++axis) {
        const float half = std::abs(box->Size()[axis]) * 0.5f;
        // Along this axis the ray doesn't move, so it is between the two sides all the way or not
        // at all; dividing would be by zero.
        if (step[axis] == 0) {
            if (std::abs(from[axis]) > half) return MISSED;
            continue;
        }
        // With half a size of 1, a start at -10 and a step of 1, the sides are met at 9 and 11.
        // The ray is inside the box from the latest entry to the earliest exit over all axes.
        const float one = (-half - from[axis]) / step[axis];
        const float other = (half - from[axis]) / step[axis];
        enter = std::max(enter, std::min(one, other));
        leave = std::min(leave, std::max(one, other));
    }
    // Equal values are a hit, so a box without thickness can be touched too.
    return enter <= leave ? enter : MISSED;
}

int OrderOf(const Ui2dItem& item) {
    const auto* renderer = item.Object().Get<Renderer>();
    return renderer ? renderer->sortingOrder : 0;
}

// Parts of the screen's height.
constexpr float SAME_PLACE = 1.0f / 24; ///< who clicks twice moves no further between
constexpr float DOUBLE_TAP = 1.0f / 10; ///< but the second tap of a finger may land this far off
float Distance(const Vector2& a, const Vector2& b) {
    // Both directions are measured by the height, so limits don't depend on the resolution: on a
    // screen 1200 pixels high `SAME_PLACE` is 50 pixels and `DOUBLE_TAP` 120.
    return glm::distance(a, b) / static_cast<float>(Screen::Height());
}

} // namespace

Ui2dTouches::Ui2dTouches() : devices(App::Current().Use<Devices>()) {}

bool Ui2dTouches::IsMultiTouch() { return Now().isMultiTouch; }
void Ui2dTouches::SetMultiTouch(bool on) { Now().isMultiTouch = on; }
bool Ui2dTouches::IsInputOn() { return Now().isInputOn; }
void Ui2dTouches::SetInputOn(bool on) { Now().isInputOn = on; }

void Ui2dTouches::Add(Ui2dItem& item) { items.push_back(&item); }
void Ui2dTouches::Remove(Ui2dItem& item) {
    std::erase(items, &item);
    if (lastClick.item.Get() != &item) return;
    lastClick.isItemOff = true;
    // An item that is off on a still active object stays known, so that `IsTooSoonFor` can look
    // whether it is still to be seen at its place.
    if (!item.Object().IsActive()) lastClick.item = nullptr;
}

Ui2dTouches::Found Ui2dTouches::Find(const Vector2& position, Ui2dItem* evenOff) const {
    std::vector<Ui2dItem*> candidates = items;
    // In front of the others it loses a tie in distance and sorting order to items that are
    // running.
    if (evenOff) candidates.insert(candidates.begin(), evenOff);
    const std::vector<Camera*> cameras = Camera::All();
    // The first camera with a hit ends the search, even if a later one would see something nearer.
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        if (!(*camera)->Object().Get<Ui2dCamera>()) continue;
        const Ray ray(**camera, position);
        Found found;
        float nearest = MISSED;
        for (Ui2dItem* item : candidates) {
            if (((*camera)->layerMask >> item->Object().Layer() & 1) == 0) continue;
            const float distance = DistanceTo(*item, ray);
            if (distance == MISSED || distance > nearest + SAME_DISTANCE) continue;
            // With the nearest at 10, an item at 10.0005 is a tie and wins unless its order is
            // lower; one at 9.9 wins whatever its order.
            if (found.item && distance > nearest - SAME_DISTANCE && OrderOf(*item) < OrderOf(*found.item)) continue;
            if (Ui2dScrollArea::IsClippedAt(item->Object(), (*camera)->ScreenToWorld({position, 0}))) continue;
            found = {item, *camera};
            nearest = distance;
        }
        if (found.item) return found;
    }
    return {};
}

void Ui2dTouches::OnInput() {
    // Input that is off keeps no hold, a single touch keeps the oldest one.
    LetGo(!isInputOn ? 0 : isMultiTouch ? holds.size() : 1);
    std::vector<Hold> ended;
    for (const Touch& touch : std::vector<Touch>(devices.Pointers())) {
        if (touch.phase == TouchPhase::Began) {
            if (isInputOn && (isMultiTouch || holds.empty())) Begin(touch);
            continue;
        }
        const auto found =
            std::find_if(holds.begin(), holds.end(), [&](const Hold& hold) { return hold.finger == touch.finger; });
        if (found == holds.end()) continue;
        // A copy, since `End` needs the hold after it has left the list.
        const Hold hold = *found;
        Move(touch, hold);
        if (!touch.IsOver()) continue;
        std::erase_if(holds, [&](const Hold& other) { return other.finger == touch.finger; });
        End(touch, hold);
        ended.push_back(hold);
    }
    Hover();
    if (devices.MouseWheel() != 0) TurnWheel(devices.MouseWheel());
    for (const Hold& hold : ended) {
        if (hold.area) hold.area->EndTouch(hold.finger);
    }
}

void Ui2dTouches::TurnWheel(int notches) {
    constexpr float NOTCH = 60; // units
    const Ui2dItem* item = isInputOn && !devices.isPointerCaptured ? ItemAt(devices.MousePosition()) : nullptr;
    auto* area = item ? item->Object().GetAbove<Ui2dScrollArea>() : nullptr;
    if (!area || !area->isVertical || area->Range() <= 0) return;
    // The units are turned into a part of the range: with a range of 600 one notch is 0.1, so 0.5
    // becomes 0.4. The check above also keeps the division from zero.
    area->SetValue(area->Value() - static_cast<float>(notches) * NOTCH / area->Range());
}

bool Ui2dTouches::IsTooSoonFor(const Vector2& position) const {
    constexpr double DOUBLE_CLICK = 0.4; // seconds
    // Counted from the press of the last click, not from its release.
    if (Time::RealNow() >= lastClick.time + DOUBLE_CLICK) return false;
    // Null also after a click beside all items; `isItemOff` tells that from an item that has gone.
    Ui2dItem* clicked = lastClick.item.Get();
    // While what was tapped is still there, usable or not, the next tap may well be meant for its neighbour.
    const bool isReplaced = clicked ? Find(lastClick.position, clicked).item != clicked : lastClick.isItemOff;
    const float reach = lastClick.isByFinger && isReplaced ? DOUBLE_TAP : SAME_PLACE;
    if (Distance(position, lastClick.position) >= reach) return false;
    const Ui2dItem* item = ItemAt(position);
    // A slider's thumb, which a press on its track has moved there, is only dragged.
    return item != (lastClick.isItemOff ? nullptr : clicked) && (!item || item->TakesClicks());
}

void Ui2dTouches::Begin(const Touch& touch) {
    const bool isMeantForAnother = IsTooSoonFor(touch.position);
    if (isMeantForAnother) lastClick.time = Time::RealNow(); // of a third one it is as true
    const Found found = isMeantForAnother ? Found() : Find(touch.position);
    const Press press{isMeantForAnother ? -1 : Time::RealNow(), touch.position, found.item,
                      touch.finger != Devices::MOUSE_FINGER};
    Hold hold{touch.finger, press, found.item, found.camera, {}, {}};
    // A finger beside all items is held too: it takes the only place while multi-touch is off, and
    // its click is remembered.
    if (!found.item) {
        holds.push_back(hold);
        return;
    }
    // With no item in the hold, moving or lifting this finger leaves the other one's press alone.
    if (found.item->IsHeld()) hold.item = nullptr; // by another finger
    const Vector3 point = found.camera->ScreenToWorld({touch.position, 0});
    auto* area = found.item->Object().GetAbove<Ui2dScrollArea>();
    if (area && area->BeginTouch(touch.finger, point)) {
        hold.area = area;
        if (area->backgroundItem != found.item) hold.background = area->backgroundItem;
    }
    holds.push_back(hold);
    found.item->Press(touch.finger, touch.position, point);
    if (hold.background && hold.background->IsRunning()) hold.background->Press(touch.finger, touch.position, point);
}

void Ui2dTouches::Move(const Touch& touch, const Hold& hold) {
    if (!hold.item || !hold.camera) return;
    const Ray ray(*hold.camera, touch.position);
    // An item that keeps its finger is pressed again after it was let go, but not by the mouse.
    if (hold.item->keepsFinger && hold.item->IsRunning() && !hold.item->IsHeld() && hold.press.isByFinger)
        hold.item->Press(touch.finger, touch.position, ray.from);
    const bool isSwipe = hold.area && hold.area->MoveTouch(touch.finger, ray.from);
    for (const Ref<Ui2dItem>& item : {hold.item, hold.background}) {
        if (!item || item->finger != touch.finger) continue;
        item->touchPosition = touch.position;
        item->touchPoint = ray.from;
        if (isSwipe || DistanceTo(*item, ray) == MISSED) item->Unpress();
    }
}

void Ui2dTouches::End(const Touch& touch, const Hold& hold) {
    const bool isClick = touch.phase == TouchPhase::Ended && Distance(touch.position, hold.press.position) < SAME_PLACE;
    // A press that was withheld has the time -1 and must not replace the click it was compared
    // with.
    if (isClick && hold.press.time >= 0) lastClick = hold.press;
    // `Move` has already let go what the finger is no longer over.
    if (hold.item && hold.item->finger == touch.finger) hold.item->Lift(touch.phase == TouchPhase::Ended);
    // False even for an ended touch, so that one tap doesn't count for the item and its background
    // both.
    if (hold.background && hold.background->finger == touch.finger) hold.background->Lift(false);
}

void Ui2dTouches::LetGo(std::size_t keptHolds) {
    while (holds.size() > keptHolds) {
        const Hold hold = holds.back();
        holds.pop_back();
        // The empty position is never measured, because a cancelled touch is no click.
        End({hold.finger, TouchPhase::Cancelled, {}, {}}, hold);
        if (hold.area) hold.area->EndTouch(hold.finger);
    }
}

void Ui2dTouches::Hover() {
    const bool hasListeners = std::any_of(items.begin(), items.end(), [](const Ui2dItem* item) {
        return !item->OnHoverOver.IsEmpty() || !item->OnHoverOut.IsEmpty();
    });
    if (!hasListeners) return;
    const std::vector<Touch>& pointers = devices.Pointers();
    // Only the first pointer hovers. Once it is lifted and there is no mouse, nothing is hovered.
    const bool isDown = !pointers.empty() && !pointers.front().IsOver();
    Ui2dItem* over = nullptr;
    if (isInputOn && (isDown || devices.HasMouse()))
        over = ItemAt(isDown ? pointers.front().position : devices.MousePosition());
    if (hovered == over) return;
    // `hovered` is already the new item while the old one is told, and is asked again afterwards
    // in case that call has removed it.
    const Ref<Ui2dItem> left = std::exchange(hovered, over);
    if (left) left->Hover(false);
    if (hovered) hovered->Hover(true);
}

} // namespace engine
