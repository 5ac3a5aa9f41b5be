// How a finger turns the view, and how fast. The slider for it is in the settings: in a battle BattleSettings.cpp, in
// the hangar AdvancedSettingsUserInput.cpp.
#include "game/input/FloatSpeedXYJoystick.h"

#include "engine/core/App.h"
#include "engine/core/Time.h"
#include "engine/input/Devices.h"
#include "engine/input/InputMapping.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/input/ControlPrefs.h"
#include "game/input/Input.h"
#include "game/input/JoystickManager.h"
#include "game/ui/InterfaceCamera.h"

namespace game {

using namespace engine;

namespace {

// Without a camera the pixels pass through unchanged, and the gesture is then measured in pixels.
Vector2 ToInterface(const Vector2& pixel) {
    const Camera* camera = CurSceneGuiCamera();
    return camera ? Vector2(camera->ScreenToWorld({pixel, 0})) : pixel;
}

void PlaceFlat(SceneObject& object, const Vector2& place) { object.SetPosition({place, object.Position().z}); }

} // namespace

void FloatSpeedXYJoystick::OnCreated() {
    InputMapping::InputSourceUpdate().Add(On<&FloatSpeedXYJoystick::OnInputSourceUpdate>(this));
    // StartGesture divides the work zone by this half size: 60 under a work zone of 240 gives a
    // scale of 4.
    backOneSize = backCircleOneAxis->Size() / 2.0f;
}

void FloatSpeedXYJoystick::OnEnabled() {
    alphalvl = 0;
    MiscTools::SetObjectsActivity(false, {allAxis, oneAxis});
}

void FloatSpeedXYJoystick::OnStarted() { HomeApp().Use<Devices>().touchEmulatesMouse = false; }

void FloatSpeedXYJoystick::OnDestroyed() {
    InputMapping::InputSourceUpdate().Remove(On<&FloatSpeedXYJoystick::OnInputSourceUpdate>(this));
}

TypeJoystick FloatSpeedXYJoystick::UsedTurretJoystickType() {
    return BattleSettings::HasInstance() ? BattleSettings::Instance()->TurretControlType() : TypeJoystick::floatingX;
}

// The vertical type reports no sideways turn, even if axisXY.x still holds a value from before the
// type changed.
float FloatSpeedXYJoystick::AxisX() const { return UsedTurretJoystickType() == TypeJoystick::floatingY ? 0 : axisXY.x; }

void FloatSpeedXYJoystick::OnInputSourceUpdate() {
    // Comes before the check of IsOn, so taps run out even while the joystick is off. A tap that
    // ended at 10.0 s stays set until 10.5 s.
    if (lastTapTime && Time::Now() > *lastTapTime + timeForDoubleTapInSec) oneTap = doubleTap = false;
    CustomController* touchController = Brimvale::Input::TouchController();
    if (!IsOn || !touchController) return;
    touchController->SetAxis(horizontalAxisKey, AxisX());
    touchController->SetAxis(verticalAxisKey, AxisY());
    touchController->SetButton(singleTouchTap, oneTap);
    touchController->SetButton(doubleTouchTap, doubleTap);
}

void FloatSpeedXYJoystick::OnFrame() {
    CheckScreen();
    if (multipledForColor != 0) ChangeColor();
    const bool isCovered = BattleSettings::OnScreen() || StatTable::OnScreen() || BattleChatCommands::OnScreen();
    // A window that opens ends the gesture but remembers its finger, which may take up a new
    // gesture when the window closes. The mouse is not remembered and has to be pressed again.
    if (isCovered && fId) {
        if (fId != Devices::MOUSE_FINGER) restingFinger = fId;
        EndGesture();
    }
    for (const Touch& touch : HomeApp().Use<Devices>().Pointers()) {
        // A lifted finger is handled first and frees fId, so a touch later in the same list can
        // begin its gesture in this frame.
        if (touch.IsOver()) {
            if (touch.finger == restingFinger) restingFinger.reset();
            if (touch.finger == fId) EndGesture();
        } else if (touch.finger == fId) {
            MoveGesture(touch.position);
        } else if (!isCovered && !fId) {
            const bool isResting = touch.finger == restingFinger;
            // A new gesture needs a fresh touch outside the dead zones. The resting finger is
            // exempt from both, since it met them when it first went down.
            if (!isResting && (touch.phase != TouchPhase::Began || IsExcepted(touch.position))) continue;
            StartGesture(touch.finger, touch.position);
            if (isResting) startTapTime -= timeBetweenStartAndEnd; // no tap, however soon it lifts
        }
    }
}

void FloatSpeedXYJoystick::CheckScreen() {
    const std::array corners{upLeft->Position(), downRight->Position()};
    // The stored corners start at zero, so the first frame normally measures the zones too.
    if (std::exchange(lastCorners, corners) != corners) JoystickManager::UpdateDeadZones();
}

bool FloatSpeedXYJoystick::IsExcepted(const Vector2& pixel) const {
    return std::ranges::any_of(joyAreaException, [&](const MiscTools::Rect& area) {
        // The lower edges belong to the area and the upper ones do not, so a pixel on the border
        // of two neighbours lies in just one.
        return pixel.x >= area.x && pixel.x < area.x + area.width && pixel.y >= area.y &&
               pixel.y < area.y + area.height;
    });
}

void FloatSpeedXYJoystick::StartGesture(int finger, const Vector2& pixel) {
    fId = finger;
    restingFinger.reset();
    oneTap = doubleTap = false;
    startTapTime = Time::Now();
    startPos = lastPos = ToInterface(pixel);
    // Speeds of the last gesture must not enter the median of this one.
    smoothX.clear();
    alphalvl = 0;
    const BattleSettings* settings = BattleSettings::Instance();
    const float sensitivity =
        settings ? settings->TurretRotationSensitivity() : ControlPrefs::TURRET_ROTATION_SENSITIVITY.standard;
    // A higher setting means a longer way to full deflection: 0.5 gives 240 by 168 units, 1 gives
    // 480 by 336, and anything up to 0.25 gives 120 by 84.
    workZone.x = workZoneInPixX * 4 * std::clamp(sensitivity, 0.25f, 1.0f);
    workZone.y = workZone.x * 0.7f;

    const TypeJoystick type = UsedTurretJoystickType();
    const bool hasOneAxis = type == TypeJoystick::floatingX || type == TypeJoystick::floatingY;
    oneAxis->SetActive(hasOneAxis);
    if (!hasOneAxis) return;
    MiscTools::SetObjectsActivity(false, {allAxis});
    backCircleOneAxis->scale = {Ratio(workZone.x, backOneSize.x), Ratio(workZone.y, backOneSize.y), 1};
    PlaceFlat(backCircleOneAxis->Object(), startPos);
    MoveKnob({});
    multipledForColor = 1;
    // Called at once because OnFrame takes its fade step before it handles touches; otherwise the
    // circle would show for a frame in its new place with its old alpha.
    ChangeColor();
}

void FloatSpeedXYJoystick::MoveGesture(const Vector2& pixel) {
    const Vector2 currentPos = ToInterface(pixel);
    const Vector2 offset = currentPos - startPos;
    const Vector2 part(Ratio(offset.x, workZone.x), Ratio(offset.y, workZone.y));
    switch (UsedTurretJoystickType()) {
        case TypeJoystick::floatingX:
            // The square keeps its sign and makes small pushes finer. In a zone of 240, an offset
            // of 20 gives 0, 120 gives 0.25 and -120 gives -0.25; at the edge of the dead zone,
            // 24, it starts at 0.01.
            SetAxisX(std::abs(offset.x) < DEAD_ZONE_PERCENT * workZone.x ? 0 : part.x * std::abs(part.x));
            MoveKnob({offset.x, 0});
            break;
        case TypeJoystick::speed:
            // With time standing still there is no speed to measure; the axis and lastPos stay as
            // they are.
            if (Time::Delta() <= 0) break;
            // Here speed counts, not distance: 2.4 units in 0.02 s are 120 a second, or 0.5 in a
            // zone of 240. A finger at rest brings the axis back to 0.
            SetAxisX(SmoothingXMedian(Ratio((currentPos.x - lastPos.x) / Time::Delta(), workZone.x)));
            lastPos = currentPos;
            break;
        case TypeJoystick::floating:
            SetAxisX(part.x);
            SetAxisY(part.y);
            MoveKnob(offset);
            break;
        case TypeJoystick::floatingY:
            SetAxisY(part.y);
            MoveKnob({0, offset.y});
            break;
    }
}

void FloatSpeedXYJoystick::MoveKnob(const Vector2& offset) {
    // The knob stops at the border of the work zone, however far the finger goes.
    PlaceFlat(frontButtonOneAxis->Object(), startPos + glm::clamp(offset, -workZone, workZone));
}

float FloatSpeedXYJoystick::SmoothingXMedian(float rawX) {
    if (smoothX.size() == SPEED_SAMPLES) smoothX.erase(smoothX.begin());
    smoothX.push_back(rawX);
    std::array<float, SPEED_SAMPLES> sorted{};
    std::ranges::partial_sort_copy(smoothX, sorted);
    // The filled part of the array is sorted and its middle taken, so a single jump drops out:
    // 0.2, 3 and 0.25 give 0.25. With an even count it is the upper of the two middle values.
    return sorted[smoothX.size() / 2];
}

void FloatSpeedXYJoystick::EndGesture() {
    oneTap = doubleTap = false;
    const double now = Time::Now();
    if (now <= startTapTime + timeBetweenStartAndEnd) {
        // The very first tap has no earlier one to be measured against, and is none of the two.
        if (lastTapTime) (now - *lastTapTime <= timeForDoubleTapInSec ? doubleTap : oneTap) = true;
        // Moved by each tap, the first included. Taps ending at 10.0, 10.3 and 10.6 s give
        // nothing, a double and another double.
        lastTapTime = now;
    }
    multipledForColor = -1;
    // The fade-out starts from full alpha, even if the fade-in was not over.
    alphalvl = 1;
    Reset();
}

// Judges no tap, so a gesture cut off by disabling the component adds none.
void FloatSpeedXYJoystick::Reset() {
    fId.reset();
    axisXY = {};
}

void FloatSpeedXYJoystick::ChangeColor() {
    alphalvl = Clamp01(alphalvl + Time::Delta() * transparencySpeed * multipledForColor);
    for (const auto& sprite : {frontButtonAllAxis, frontButtonOneAxis, backCircleOneAxis, backCircleAllAxis}) {
        if (sprite) sprite->color = {1, 1, 1, alphalvl};
    }
    // The exact comparison works because the clamp yields exactly 0 or 1 at its ends. At a speed
    // of 5 a full fade takes 0.2 s.
    if (alphalvl == (multipledForColor > 0 ? 1 : 0)) multipledForColor = 0;
}

} // namespace game
