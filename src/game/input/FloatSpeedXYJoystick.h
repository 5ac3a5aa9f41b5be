#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/core/MiscTools.h"
#include "game/input/TypeJoystick.h"

namespace game {

/// The screen joystick: a finger that goes down anywhere outside the dead zones turns the turret by its movement, and
/// short taps become buttons. A gesture belongs to its finger until that lifts.
class FloatSpeedXYJoystick : public engine::Component {
public:
    using TypeJoystick = game::TypeJoystick;

    static constexpr float DEAD_ZONE_PERCENT = 0.1f; ///< of the work zone, for `floatingX`

    // Elements of the touch controller.
    std::string horizontalAxisKey = "Screen Axis X";
    std::string verticalAxisKey = "Screen Axis Y";
    std::string singleTouchTap = "Single Tap";
    std::string doubleTouchTap = "Double Tap";
    float timeForDoubleTapInSec = 0.5f;
    float timeBetweenStartAndEnd = 0.4f; ///< seconds; a longer touch is no tap
    float workZoneInPixX = 120;          ///< interface units to full deflection at the lowest setting
    float transparencySpeed = 5;         ///< alpha a second
    // Two corners of the screen: when one moves, the dead zones are measured anew.
    engine::Ref<engine::SceneObject> upLeft = engine::needed;
    engine::Ref<engine::SceneObject> downRight = engine::needed;
    engine::Ref<engine::SceneObject> allAxis;
    engine::Ref<engine::SceneObject> oneAxis = engine::needed;
    engine::Ref<engine::Ui2dSprite> backCircleAllAxis;
    engine::Ref<engine::Ui2dSprite> frontButtonAllAxis;
    engine::Ref<engine::Ui2dSprite> backCircleOneAxis = engine::needed;
    engine::Ref<engine::Ui2dSprite> frontButtonOneAxis = engine::needed;

    bool IsOn = true;
    // Set by the end of a tap, until the next gesture begins or `timeForDoubleTapInSec` is over.
    bool oneTap = false;
    bool doubleTap = false;

    // -1 to 1.
    float AxisX() const;
    float AxisY() const { return axisXY.y; }
    void SetAxisX(float value) { axisXY.x = std::clamp(value, -1.0f, 1.0f); }
    void SetAxisY(float value) { axisXY.y = std::clamp(value, -1.0f, 1.0f); }
    static TypeJoystick UsedTurretJoystickType();

    void AddAreaExcepts(const MiscTools::Rect& area) { joyAreaException.push_back(area); }
    void ClearAreaExcepts() { joyAreaException.clear(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override { Reset(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(FloatSpeedXYJoystick, (engine::Component),
                         (horizontalAxisKey, verticalAxisKey, singleTouchTap, doubleTouchTap, timeForDoubleTapInSec,
                          timeBetweenStartAndEnd, workZoneInPixX, transparencySpeed, upLeft, downRight, allAxis,
                          oneAxis, backCircleAllAxis, frontButtonAllAxis, backCircleOneAxis, frontButtonOneAxis),
                         (), ())

private:
    static constexpr std::size_t SPEED_SAMPLES = 5;

    void OnInputSourceUpdate();
    void CheckScreen();
    bool IsExcepted(const engine::Vector2& pixel) const;
    void StartGesture(int finger, const engine::Vector2& pixel);
    void MoveGesture(const engine::Vector2& pixel);
    void EndGesture();
    void Reset();
    void MoveKnob(const engine::Vector2& offset);
    float SmoothingXMedian(float rawX);
    void ChangeColor();

    engine::Vector2 axisXY{};
    std::vector<MiscTools::Rect> joyAreaException; ///< pixels
    std::array<engine::Vector3, 2> lastCorners{};

    std::optional<int> fId;           ///< the finger of the gesture; the mouse counts as one
    std::optional<int> restingFinger; ///< whose gesture a window ended: it goes on behind that window
    // Interface units.
    engine::Vector2 workZone{};
    engine::Vector2 startPos{};
    engine::Vector2 lastPos{};
    std::vector<float> smoothX; ///< the last speeds, oldest first
    double startTapTime = 0;
    std::optional<double> lastTapTime;

    engine::Vector2 backOneSize{}; ///< half of the back circle as content made it
    float alphalvl = 0;
    float multipledForColor = 0; ///< 1 fading in, -1 fading out
};

} // namespace game
