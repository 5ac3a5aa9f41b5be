#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
} // namespace engine

namespace game {

/// A stick at a fixed place of the screen: the finger's offset, after a dead zone and a curve, becomes two axes.
class JoystickController : public engine::Component {
public:
    engine::Ref<engine::Ui2dSprite> boundingSprite;   ///< the area; its clickable item receives the finger
    engine::Ref<engine::Ui2dSprite> sprJoystickLevel; ///< the knob
    engine::Ref<engine::SceneObject> sprUp;           ///< shown while it is released
    engine::Ref<engine::SceneObject> sprDown;
    std::string horizontalAxisKey; ///< element of the touch controller
    std::string verticalAxisKey;
    float trimmedBorder = 0; ///< rim of the area that the knob does not enter, interface units

    bool IsOn = false; ///< off, the knob still moves but the axes are not written
    bool JoystickPressed = false;

    bool Visible() const;
    void SetVisible(bool visible);
    float GetXAxis() const { return relativeDelta.x; }
    float GetYAxis() const { return relativeDelta.y; }
    void ResetStickToCenter();

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override { CalcJoystickPosition(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(JoystickController, (engine::Component),
                         (boundingSprite, sprJoystickLevel, sprUp, sprDown, horizontalAxisKey, verticalAxisKey,
                          trimmedBorder),
                         (), ())

protected:
    /// A fixed stick stays where the finger left it.
    virtual bool IsFixed() const { return false; }
    virtual void ApplyDeadZone();

    engine::Vector2 relativeDelta{}; ///< the output, no longer than 1

private:
    void CalcJoystickPosition();
    void InitDeadZone();
    void OnInputSourceUpdate();
    void OnDown() { SetPressed(true); }
    void OnRelease();
    void SetPressed(bool pressed);
    void PlaceKnob();

    engine::Ref<engine::Ui2dItem> joystickUIItem;
    engine::Vector2 joystickExtents{};
    float deadZoneHorizontal = 0.07f;
    float deadZoneVertical = 0.3f;
    float sensitivityHorizontal = 0.5f;
    float sensitivityVertical = 0.5f;
};

} // namespace game
