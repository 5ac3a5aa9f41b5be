#pragma once
#include <optional>

#include "engine/content/Call.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/input/DeviceEvent.h"

namespace engine {

/// Makes an object clickable within its box collider. After each `OnDown` exactly one `OnUp` and one `OnRelease`
/// follow, also when the item is switched off or destroyed, or the touch is cancelled; then without a click.
class Ui2dItem : public Component {
public:
    Call clickHandler;        ///< set in content; called before the listeners
    bool keepsFinger = false; ///< shown again while the finger that held it is still down, it is pressed anew

    Event<Ui2dItem&> OnDown;    ///< a finger went down on it
    Event<Ui2dItem&> OnUp;      ///< the finger left the area, became a swipe, or lifted
    Event<Ui2dItem&> OnClick;   ///< it lifted over the item, still pressed
    Event<Ui2dItem&> OnRelease; ///< it lifted, wherever
    Event<Ui2dItem&> OnHoverOver;
    Event<Ui2dItem&> OnHoverOut;
    Event<Ui2dItem&> AfterClick; ///< for controls that change with a click: all others saw their old state

    /// Whether a click does anything, and not only a press.
    bool TakesClicks() const { return clickHandler || !OnClick.IsEmpty() || !AfterClick.IsEmpty(); }
    bool IsPressed() const { return isPressed; }
    /// From `OnDown` to `OnRelease`, wherever the finger is.
    bool IsHeld() const { return finger.has_value(); }
    /// Of the touch that holds it or held it last, in pixels.
    const Vector2& TouchPosition() const { return touchPosition; }
    /// The same in the world, as the interface camera sees it.
    const Vector3& TouchPoint() const { return touchPoint; }

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Ui2dItem, (Component), (clickHandler), (), ())

private:
    friend class Ui2dTouches; // presses and lifts it

    void Press(int byFinger, const Vector2& position, const Vector3& point);
    void Unpress();
    void Lift(bool isOverItem);
    void Hover(bool isOver);
    void Tell(Event<Ui2dItem&>& event);

    std::optional<int> finger;
    Vector2 touchPosition{};
    Vector3 touchPoint{};
    bool isPressed = false;
    bool isHovered = false;
    int telling = 0;
    bool mustCancel = false; ///< switched off while its listeners were being told
};

} // namespace engine
