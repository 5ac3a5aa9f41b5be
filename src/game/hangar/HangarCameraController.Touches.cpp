/*
 * Turns fingers and the mouse wheel into rotation speeds and camera distance. OnLateFrame calls
 * TouchControl before it applies the rotation, so a swipe only sets speeds, whereas a pinch or the
 * wheel moves the camera at once through Zoom. Both the swipe and the wheel are tested against a
 * pixel rectangle that UpdateTouchableArea works out again on layout events.
 */
#include "game/hangar/HangarCameraController.h"

#include "engine/core/Time.h"
#include "engine/device/Screen.h"
#include "engine/input/DeviceInput.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresPage.h"
#include "game/hangar/HangarController.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

bool HangarCameraController::TouchControl() {
    if (*ScoresPage::IsScrolling) return false;
    TurnWheel();
    const std::size_t fingers = DeviceInput::Pointers().size();
    if (fingers == 2) Pinch();
    // Two fingers count as the camera's wherever they lie, one only inside the touchable area. The
    // wheel doesn't count as a touch.
    return fingers == 2 || (fingers == 1 && Swipe());
}

bool HangarCameraController::IsTouchable(const Vector2& pixel) const {
    // Clamping leaves a point as it was only if it lies inside or on the edge. The min and max put
    // the corners in order first.
    return glm::clamp(pixel, glm::min(touchableFrom, touchableTo), glm::max(touchableFrom, touchableTo)) == pixel;
}

void HangarCameraController::TurnWheel() {
    constexpr float NOTCH = 0.7f; // metres
    constexpr float SPEED = 7;    // metres a second
    if (IsTouchable(DeviceInput::MousePosition())) wheelWay -= NOTCH * static_cast<float>(DeviceInput::MouseWheel());
    // With a time step of 0 nothing may move, and the division below would fail.
    if (wheelWay == 0 || Time::Delta() == 0) return;
    // Spreads a notch over several frames: 0.7 metres at 7 metres a second take 0.1 seconds. The
    // rest stays in wheelWay, even if the mouse leaves the area meanwhile.
    const float step = std::clamp(wheelWay, -SPEED * Time::Delta(), SPEED * Time::Delta());
    Zoom(step / Time::Delta());
    wheelWay -= step;
}

bool HangarCameraController::Swipe() {
    constexpr float SPEED_FOR_AN_INCH = 700; // degrees a second
    const Touch& touch = DeviceInput::Pointers().front();
    if (!IsTouchable(touch.position)) return false;
    // A resting finger holds the vehicle still; after it lifts, OnLateFrame eases the speeds back
    // to the idle spin.
    if (touch.phase == TouchPhase::Stationary) {
        rotationSpeedX = 0;
        rotationSpeedY = 0;
    } else if (touch.phase == TouchPhase::Moved) {
        // Dividing by the dpi makes a swipe feel alike on all screens: 0.1 inch in one frame gives
        // 70 degrees a second.
        const Vector2 inches = touch.movement / Screen::Dpi();
        rotationSpeedX = -inches.y * SPEED_FOR_AN_INCH;
        SetRotationSpeedY(inches.x * SPEED_FOR_AN_INCH);
    }
    return true;
}

void HangarCameraController::Pinch() {
    constexpr float SPEED_FOR_AN_INCH = 7; // metres a second
    const Touch& first = DeviceInput::Pointers()[0];
    const Touch& second = DeviceInput::Pointers()[1];
    const float distance = glm::distance(first.position, second.position) / Screen::Dpi();
    if (first.phase == TouchPhase::Moved || second.phase == TouchPhase::Moved) {
        // The speed grows with the gap between the fingers: 2 inches give 14 metres a second.
        // Spreading them makes it negative, which brings the camera nearer.
        Zoom(distance * (distance > lastDistanceBetweenFingers ? -SPEED_FOR_AN_INCH : SPEED_FOR_AN_INCH));
    }
    lastDistanceBetweenFingers = distance;
}

void HangarCameraController::Zoom(float speed) {
    // Zooming by hand ends an automatic move, which would otherwise pull the camera elsewhere in
    // the next frame.
    SetState(States::Orbiting);
    if (maxCameraZoomZ <= minCameraZoomZ) return Log::Error("{} <= {}", maxCameraZoomZ, minCameraZoomZ);
    // The sign only picks the end of the range, and the camera can't pass it. By default a
    // positive speed leads to -13 and a negative one to -8.
    MoveCameraZ(speed > 0 ? minCameraZoomZ : maxCameraZoomZ, std::abs(speed));
}

void HangarCameraController::UpdateTouchableArea() {
    const HangarController* hangar = HangarController::Instance();
    if (!hangar || !hangar->GuiCamera()) return;
    const Ui2dCamera::Extents screen = hangar->Ui2dGuiCamera()->ScreenExtents();
    Vector3 from{screen.xMin, screen.yMin, 0};
    Vector3 to{screen.xMax, screen.yMax, 0};
    // The score list takes the left side of the screen, so the area starts at its right edge.
    if (const ScoresController* scores = ScoresController::Instance(); scores && scores->mainLayout->IsRunning())
        from.x = scores->mainBackground->Get<Renderer>()->WorldBounds().Max().x;
    const RightPanel* panel = RightPanel::Instance();
    if (panel && panel->rightPanel->Object().IsActive() && panel->rightPanel->scrollableArea) {
        if (auto* area = panel->rightPanel->scrollableArea->Object().GetBelow<Renderer>())
            to.x = area->WorldBounds().Min().x;
    }
    if (cachedTopGuiPanelRenderer) to.y = cachedTopGuiPanelRenderer->WorldBounds().Min().y;
    for (const Ref<Renderer>& bottom : cachedBottomPanelsRenderers) {
        constexpr float MOVED_AWAY = -10000; // a hidden panel may be parked below this
        if (!bottom || !bottom->Object().IsActive()) continue;
        if (const float top = bottom->WorldBounds().Max().y; top >= MOVED_AWAY) from.y = top;
    }
    // The panels' bounds are in world units while touches come in pixels, so the corners are
    // converted last.
    touchableFrom = hangar->GuiCamera()->WorldToScreen(from);
    touchableTo = hangar->GuiCamera()->WorldToScreen(to);
}

} // namespace game
