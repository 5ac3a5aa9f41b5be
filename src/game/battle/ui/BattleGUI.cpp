/*
 * Sets up the battle screen and then reacts to the course of the battle. OnCreated settles the
 * layout, finds the interface camera and looks up below it what content left open; OnStarted hides
 * sight and controls until the player's vehicle appears. From then on, bus events show and hide
 * groups of objects, while static calls reach the sight, the fire buttons and the status line
 * through the current instance. A sight module, where there is one, takes precedence over the
 * plain 2D sight.
 */
#include "game/battle/ui/BattleGUI.h"

#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/buttons/FireButtonBase.h"
#include "game/battle/ui/sights/IGunSight.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameFacts.h"
#include "game/input/BattleDataRoot.h"
#include "game/input/JoystickController.h"
#include "game/input/JoystickManager.h"
#include "game/input/flight/ThrottleLevel.h"
#include "game/localization/Localizer.h"
#include "game/ui/GUIController.h"

namespace game {

using namespace engine;

namespace {

// Compared with a squared distance, which saves the root: the limit is about 235 units.
constexpr float GUNSIGHT_TELEPORT_DISTANCE = 55000; ///< squared interface units
// A gap of 100 units shrinks to 75, then to about 56. The glide therefore depends on how often the
// sight is updated.
constexpr float GUNSIGHT_MOVE_SMOOTH_COEFF = 0.25f; ///< of the remaining way, at each call
constexpr Vector3 OFF_SCREEN{10000, 10000, 10000};

} // namespace

bool BattleGUI::IsWindowOnScreen() { return StatTable::OnScreen() || BattleSettings::OnScreen(); }

Ui2dCamera* BattleGUI::Ui2dGuiCamera() const { return ui2dGuiCamera.Get(); }
Camera* BattleGUI::GuiCamera() const { return ui2dGuiCamera ? ui2dGuiCamera->Object().Get<Camera>() : nullptr; }
Ui2dSprite* BattleGUI::StaticGunsight() const { return staticGunsight.Get(); }
ThrottleLevel* BattleGUI::ThrottleLevel() const { return throttleLevel.Get(); }

void BattleGUI::OnCreated() {
    *isInitialized = false;
    // Before ClaimInstance: once there is an instance, IsTargetPlatformForShowingJoysticks answers
    // from this field, and the choice of objects below relies on it.
    isTouchLayout = IsPlayedByTouch();
    ClaimInstance();
    BattleDataRoot::Reset();
    MiscTools::SetObjectsActivity(objectsToActivateOnAwake, true);
    MiscTools::SetObjectsActivity(objectsToDeactivateOnAwake, false);
    MiscTools::ActivateObjectsIfCondition(objectsForTouchInterface, objectsForPCInterface,
                                          IsTargetPlatformForShowingJoysticks());
    for (const SceneObject* child : Object().Children()) {
        // The first child with such a camera wins; later ones are not asked.
        if (!ui2dGuiCamera) ui2dGuiCamera = child->Get<Ui2dCamera>();
    }
    if (ui2dGuiCamera) {
        FindReferences(ui2dGuiCamera->Object());
    } else {
        Log::Error("\"Ui2dCamera\" not found!");
    }
    // Only after FindReferences, which may have just supplied the zoom button and the joystick
    // manager.
    CollectTouchControls();

    bus.Add(EventId::MainTankAppeared, On<&BattleGUI::OnMainTankAppeared>(this));
    bus.Add(EventId::OnExitToHangar, On<&BattleGUI::OnExitToHangar>(this));
    bus.Add(EventId::OnStatTableChangeVisibility, On<&BattleGUI::OnStatTableChangeVisibility>(this));
    bus.Add(EventId::BeforeReconnecting, On<&BattleGUI::HideGunSight>());
    bus.Add(EventId::BattleEnd, On<&BattleGUI::HideGunSight>());
}

void BattleGUI::FindReferences(const SceneObject& cameraObject) {
    const auto find = [&](auto& field, std::string_view path, bool verbose = true) {
        field = GUIController::CheckReferentObject(cameraObject, path, field, verbose);
    };
    find(iGunSight, "GunSight");
    find(joystickManager, "Anchor (LowerLeft)/Controls");
    find(zoomButton, "Anchor (LowerLeft)/Controls/Zoom/sprZoom");
    find(lblStatusBar, "Anchor (LowerCenter)/lblStatusBar");
    // The qualified name is needed, since inside this class the method ThrottleLevel hides the
    // type.
    throttleLevel = cameraObject.GetBelow<game::ThrottleLevel>(true);
    // These games get no lookup of the two 2D sights; a reference set by content stays as it is.
    if (GameFacts::IsGame(Game::Polvrek | Game::Lumisk | Game::Gathmor)) return;
    if (!gunSight2D) gunSight2D = cameraObject.Child("Anchor (MiddleCenter)/GunSight2D");
    find(staticGunsight, "Anchor (LowerLeft)/StaticGunsight2D", false);
}

void BattleGUI::CollectTouchControls() {
    for (const auto& button : fireButtons) {
        // Keyed by the shell type, so that FireButton can find a button without searching the
        // list.
        if (button) fireButtonsDict.insert_or_assign(button->shellType, button);
    }
    if (zoomButton) allJoysticksGroup.emplace_back(&zoomButton->Object());
    if (joystickManager) {
        for (const auto& joystick : joystickManager->joysticks) {
            if (joystick) allJoysticksGroup.emplace_back(&joystick->Object());
        }
    }
    for (const auto& [shellType, button] : fireButtonsDict) allJoysticksGroup.emplace_back(&button->Object());
}

// Both groups hidden here come back in OnMainTankAppeared, the second one only until the exit to
// the hangar.
void BattleGUI::OnStarted() {
    HideGunSight();
    if (lblStatusBar) lblStatusBar->SetText(Localizer::GetText("ConnectionTry"));
    MiscTools::SetObjectsActivity(objectsToHideWhenStatTableAppears, false);
    MiscTools::SetObjectsActivity(objectsToHideOnExitToHangar, false);
    if (!IsTargetPlatformForShowingJoysticks()) {
        for (const auto& control : allJoysticksGroup) {
            // Moved away instead of switched off, so the controls remain active objects. The
            // vector is an offset, added to wherever each control stands.
            if (control) control->Translate(OFF_SCREEN, SceneObject::Axes::World);
        }
    }
    BrimvaleSplashScreen::SetActive(false, false);
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
}

void BattleGUI::OnDestroyed() {
    bus.Clear();
    ReleaseInstance();
}

const BattleGUI::FireButtonTable& BattleGUI::FireButtons() {
    // A static empty table, because the caller gets a reference that must stay valid without a
    // screen.
    static const FireButtonTable NONE;
    return HasInstance() ? Instance()->fireButtonsDict : NONE;
}

FireButtonBase* BattleGUI::FireButton(GunShellInfo::ShellType shellType) {
    const auto found = FireButtons().find(shellType);
    return found == FireButtons().end() ? nullptr : found->second.Get();
}

void BattleGUI::SetStatusText(const std::string& text) {
    if (!HasInstance() || !Instance()->lblStatusBar) return;
    Ui2dTextMesh& line = *Instance()->lblStatusBar;
    line.SetText(text);
    // Depends on the scoreboard as well as on the text, so it has to be worked out again when
    // either changes. OnStatTableChangeVisibility does that for the scoreboard.
    line.Object().SetActive(!line.text.empty() && !StatTable::OnScreen());
}

void BattleGUI::HideGunSight() {
    const BattleGUI* screen = Instance();
    if (!screen) return;
    if (screen->iGunSight) {
        screen->iGunSight->HideStaticGunSight();
        screen->iGunSight->HideTargetGunSight();
    } else if (screen->gunSight2D) {
        // The plain sight is parked 10000 units below its parent's origin and stays active, so
        // showing it again takes nothing but a new position.
        screen->gunSight2D->SetLocalPosition({0, -OFF_SCREEN.y, 0});
    }
}

void BattleGUI::ShowGunSightForWorld(const Vector3& position, float distance) {
    const BattleGUI* screen = Instance();
    if (!screen) return;
    if (screen->iGunSight) {
        screen->iGunSight->ShowTargetGunSight(position, distance);
    } else if (screen->gunSight2D && screen->GuiCamera() && Camera::Main()) {
        const Vector3 from = screen->gunSight2D->Position();
        // The two cameras see different spaces, so the point goes through the viewport: the main
        // camera gives its place as fractions of the view, and the interface camera turns these
        // back into a position, at depth 1. The main camera's own depth is dropped.
        const Vector3 to =
            screen->GuiCamera()->ViewportToWorld({Vector2(Camera::Main()->WorldToViewport(position)), 1});
        // Small steps are smoothed, large ones would drag the sight across the view. At 200 units
        // the square is 40000, and the sight moves 50 units; at 240 it is 57600, and the sight
        // jumps to the target.
        const bool isFar = glm::dot(to - from, to - from) > GUNSIGHT_TELEPORT_DISTANCE;
        screen->gunSight2D->SetPosition(isFar ? to : Lerp(from, to, GUNSIGHT_MOVE_SMOOTH_COEFF));
    }
}

void BattleGUI::OnMainTankAppeared() {
    MiscTools::SetObjectsActivity(objectsToHideWhenStatTableAppears, true);
    MiscTools::SetObjectsActivity(objectsToHideOnExitToHangar, true);
    *isInitialized = true;
    // Sent once the flag is set and the objects are shown, so a listener that asks IsInitialized
    // gets true.
    Dispatcher::Send(EventId::BattleGUIIntialized, EventInfo_SimpleEvent());
}

void BattleGUI::OnExitToHangar() {
    MiscTools::SetObjectsActivity(objectsToHideOnExitToHangar, false);
    BrimvaleSplashScreen::SetActive(true, true);
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
}

void BattleGUI::OnStatTableChangeVisibility(EventId /*id*/, const EventInfo* info) {
    MiscTools::SetObjectsActivity(objectsToHideWhenStatTableAppears, !As<EventInfo_B>(info).bool1);
    // The same text is set again just to renew the line's visibility. That is read from
    // StatTable::OnScreen, not from the event, so the scoreboard must have changed its state
    // before it sends.
    if (lblStatusBar) SetStatusText(lblStatusBar->text);
}

} // namespace game
