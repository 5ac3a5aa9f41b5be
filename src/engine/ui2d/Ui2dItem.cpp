/*
 * Turns touches and hovering into events and keeps those of one press in order, whatever listeners
 * do meanwhile. `finger` marks a held item; `telling` counts the events under way, so that
 * switching off during one only sets `mustCancel`, and the end follows once the listeners are
 * done.
 */
#include "engine/ui2d/Ui2dItem.h"

#include "engine/core/App.h"
#include "engine/ui2d/Ui2dTouches.h"

namespace engine {

void Ui2dItem::OnEnabled() { HomeApp().Use<Ui2dTouches>().Add(*this); }

void Ui2dItem::OnDisabled() {
    HomeApp().Use<Ui2dTouches>().Remove(*this);
    Hover(false);
    if (telling > 0) {
        mustCancel = true; // else a listener could hear of the end before it heard of the press
    } else {
        Lift(false);
    }
}

void Ui2dItem::Tell(Event<Ui2dItem&>& event) {
    ++telling;
    event.Raise(*this);
    --telling;
}

void Ui2dItem::Press(int byFinger, const Vector2& position, const Vector3& point) {
    if (finger) return;
    finger = byFinger;
    touchPosition = position;
    touchPoint = point;
    isPressed = true;
    mustCancel = false;
    Tell(OnDown);
    if (mustCancel) Lift(false);
}

void Ui2dItem::Unpress() {
    if (!isPressed) return;
    isPressed = false;
    Tell(OnUp);
    if (mustCancel && telling == 0) Lift(false);
}

void Ui2dItem::Lift(bool isOverItem) {
    if (!finger) return;
    ++telling; // one end at a time, whatever the listeners do
    const bool isClick = isOverItem && isPressed;
    Unpress();
    // A listener of `OnUp` that switches the item off thereby prevents the click.
    if (isClick && !mustCancel) {
        clickHandler(*this);
        OnClick.Raise(*this);
        AfterClick.Raise(*this);
    }
    --telling;
    // Cleared before `OnRelease`, so that its listeners find the item no longer held.
    finger.reset();
    mustCancel = false;
    Tell(OnRelease);
    mustCancel = false;
}

void Ui2dItem::Hover(bool isOver) {
    if (isOver == isHovered) return;
    isHovered = isOver;
    Tell(isOver ? OnHoverOver : OnHoverOut);
}

} // namespace engine
