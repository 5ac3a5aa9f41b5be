/*
 * Turns the finger's place on a sprite into two axis values and writes them into the touch
 * controller at each input update. While pressed, CalcJoystickPosition measures the offset, shapes
 * it by dead zone and sensitivity and moves the knob; relativeDelta carries the result to the
 * update. Release centres the stick unless it is fixed.
 */
#include "game/input/JoystickController.h"

#include "engine/input/InputMapping.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/HelpTools.h"
#include "game/core/MiscTools.h"
#include "game/input/ControlPrefs.h"
#include "game/input/Input.h"

namespace game {

using namespace engine;

void JoystickController::OnCreated() {
    InputMapping::InputSourceUpdate().Add(On<&JoystickController::OnInputSourceUpdate>(this));
    joystickUIItem = boundingSprite ? boundingSprite->Object().Get<Ui2dItem>() : nullptr;
    if (!joystickUIItem) {
        Log::Error("No UIItem or no sprite specified in joystick. Disabled. ({})", Object().name);
        Object().SetActive(false);
        return;
    }
    // Full deflection comes before the sprite's edge: half a width of 100 with a border of 10
    // leaves 90.
    joystickExtents = Vector2(boundingSprite->WorldBounds().Size()) / 2.0f - trimmedBorder;
    joystickUIItem->keepsFinger = true; // who rests his thumb through a death or a window walks on
    joystickUIItem->OnDown.Add(On<&JoystickController::OnDown>(this));
    joystickUIItem->OnRelease.Add(On<&JoystickController::OnRelease>(this));
    IsOn = true;
}

void JoystickController::OnStarted() {
    InitDeadZone();
    sensitivityHorizontal = ControlPrefs::MOVE_SENSITIVITY_X.Read();
    sensitivityVertical = ControlPrefs::MOVE_SENSITIVITY_Y.Read();
}

void JoystickController::OnDestroyed() {
    InputMapping::InputSourceUpdate().Remove(On<&JoystickController::OnInputSourceUpdate>(this));
}

bool JoystickController::Visible() const {
    return boundingSprite->Object().IsSwitchedOn() && sprJoystickLevel->Object().IsSwitchedOn();
}

void JoystickController::SetVisible(bool visible) {
    if (boundingSprite) boundingSprite->Object().SetActive(visible);
    if (sprJoystickLevel) sprJoystickLevel->Object().SetActive(visible);
}

void JoystickController::ResetStickToCenter() {
    relativeDelta = {};
    PlaceKnob();
    // Reads the dead zones anew, so a change in the settings takes effect once the stick is let
    // go.
    InitDeadZone();
}

void JoystickController::InitDeadZone() {
    deadZoneHorizontal = ControlPrefs::MOVE_DEAD_ZONE_X.Read();
    deadZoneVertical = ControlPrefs::MOVE_DEAD_ZONE_Y.Read();
}

void JoystickController::CalcJoystickPosition() {
    if (!JoystickPressed) {
        // A fixed stick keeps its last deflection after the finger lifts.
        if (!IsFixed()) relativeDelta = {};
        return;
    }
    const Vector3 offset = joystickUIItem->TouchPoint() - boundingSprite->Object().Position();
    // Limits the push to a circle, so a diagonal is no stronger than a straight one: (1, 1)
    // becomes about (0.71, 0.71).
    relativeDelta = ClampLength(Vector2(Ratio(offset.x, joystickExtents.x), Ratio(offset.y, joystickExtents.y)), 1);
    ApplyDeadZone();
    // Follows the shaping, so the knob shows what is sent, not where the finger is.
    PlaceKnob();
}

void JoystickController::ApplyDeadZone() {
    // Each axis is judged alone: with dead zones of 0.07 and 0.3, a push of (0.2, 0.2) moves x and
    // leaves y at 0. Beyond its zone a value enters the curve whole, so 0.31 counts as 0.31, not
    // 0.01.
    const auto shape = [](float value, float deadZone, float sensitivity) {
        // The curve's fast power is not quite 0 at 0.
        return std::abs(value) > deadZone ? HelpTools::ApplySensitivity(value, sensitivity) : 0;
    };
    relativeDelta = {shape(relativeDelta.x, deadZoneHorizontal, sensitivityHorizontal),
                     shape(relativeDelta.y, deadZoneVertical, sensitivityVertical)};
}

void JoystickController::PlaceKnob() {
    // Undoes the division by the extents, so full deflection puts the knob at the trimmed border.
    if (sprJoystickLevel) sprJoystickLevel->Object().SetLocalPosition({relativeDelta * joystickExtents, 1});
}

void JoystickController::OnInputSourceUpdate() {
    CustomController* touchController = Brimvale::Input::TouchController();
    if (!IsOn || !touchController) return;
    touchController->SetAxis(horizontalAxisKey, relativeDelta.x);
    touchController->SetAxis(verticalAxisKey, relativeDelta.y);
}

void JoystickController::OnRelease() {
    // Comes first, so that the next CalcJoystickPosition does not measure the finger again.
    SetPressed(false);
    if (!IsFixed()) ResetStickToCenter();
}

void JoystickController::SetPressed(bool pressed) {
    JoystickPressed = pressed;
    MiscTools::SetObjectsActivity(!pressed, {sprUp});
    MiscTools::SetObjectsActivity(pressed, {sprDown});
}

} // namespace game
