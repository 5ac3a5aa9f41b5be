/*
 * Turns a turret icon with the player's aim and fades the indicator in while the turret is off
 * centre and out again some time after it is back. Each frame measures the yaw, lets NextState
 * pick the phase, and then either counts the waiting time or moves the alpha. Separately, the
 * wrapper's state decides whether the indicator listens to input and works as a button that
 * centres the turret.
 */
#include "game/battle/ui/modules/Module_TurretRotationIndicator.h"

#include "engine/core/Time.h"
#include "engine/input/InputMapping.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/ControlPrefs.h"
#include "game/input/Input.h"
#include "game/input/JoystickManager.h"
#include "game/ui/state/ActivationScript.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

/// Without the base's step: the listed events don't count here, and the initial state must reach the listener.
void Module_TurretRotationIndicator::OnCreated() {
    if (!ProfileInfo::IsBattleTutorialCompleted()) {
        Hide();
        return;
    }
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&InterfaceModuleBase::Show>(this));
    MirrorStatTable();
    wrapper->StateChanged.Add(On<&Module_TurretRotationIndicator::OnWrapperStateChanged>(this));
    if (conditionHelper) {
        conditionHelper->SetState(BattleGUI::IsTargetPlatformForShowingJoysticks() ? 1 : 0);
        JoystickManager::UpdateDeadZones();
    }
    if (setInitialStateOnAwake) SetActive(initialState);
    HelpTools::SetAlphaToAllInterfaceElementsInCollection(gameObjectsToChangeAlpha, idleAlpha);
}

void Module_TurretRotationIndicator::OnDestroyed() {
    InterfaceModuleBase::OnDestroyed();
    // The input source is shared and outlives this object, so the handler must be taken off it.
    InputMapping::InputSourceUpdate().Remove(On<&Module_TurretRotationIndicator::OnInputSourceUpdate>(this));
}

void Module_TurretRotationIndicator::OnFrame() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle || !vehicle->Turret() || !vehicle->Body()) return;
    // Measured against the body, since a robot's spine has axes of its own. Seen from above, right is clockwise.
    const Vector3 facing = vehicle->Body()->DirectionToLocal(vehicle->LookDirection());
    // The height is dropped, so that raising or lowering the gun doesn't count as turning.
    const float yaw = SignedAngle(FORWARD, {facing.x, 0, facing.z}, UP);
    // A positive z angle turns counter-clockwise on the screen, so a turret 30 degrees to the
    // right needs -30.
    sprTurret->Object().SetLocalAngles({0, 0, -yaw});

    const bool isTurned = std::abs(yaw) > permissibleDeviation;
    if (const AlphaState next = NextState(isTurned); next != state) {
        state = next;
        counter = 0;
        // The last step of a fade can overshoot, say to 1.03; the next phase starts from the
        // limit.
        curAlpha = Clamp01(curAlpha);
    }
    if (state == AlphaState::Idle || state == AlphaState::Wait) {
        // Any frame with the turret turned starts the wait anew, so only an unbroken time at the
        // centre leads to the fall.
        counter = isTurned ? 0 : counter + Time::Delta();
        return;
    }
    // At a rising speed of 2, a frame of 0.02 seconds adds 0.04, and a full rise takes half a
    // second.
    curAlpha += Time::Delta() * (state == AlphaState::Rise ? speedOfRisingAlfa : -speedOfFallingAlfa);
    HelpTools::SetAlphaToAllInterfaceElementsInCollection(gameObjectsToChangeAlpha, curAlpha);
}

// A rise runs to its end even if the turret is centred meanwhile, while a fall turns back into a
// rise at once, from the alpha reached so far.
Module_TurretRotationIndicator::AlphaState Module_TurretRotationIndicator::NextState(bool isTurned) const {
    switch (state) {
        case AlphaState::Idle: return isTurned ? AlphaState::Rise : state;
        case AlphaState::Wait: return counter >= waitingTime ? AlphaState::Fall : state;
        case AlphaState::Rise: return curAlpha >= 1 ? AlphaState::Wait : state;
        case AlphaState::Fall:
            if (isTurned) return AlphaState::Rise;
            return curAlpha <= 0 ? AlphaState::Idle : state;
    }
    return state;
}

void Module_TurretRotationIndicator::OnWrapperStateChanged(StateEventSender& /*sender*/, bool en) {
    const Handler<> press = On<&Module_TurretRotationIndicator::OnInputSourceUpdate>(this);
    // Removed first in either case, so that two enabling changes in a row don't add the handler
    // twice.
    InputMapping::InputSourceUpdate().Remove(press);
    // The preference is read only here, so a change to it takes effect with the wrapper's next
    // change of state.
    if (en && ControlPrefs::TURRET_BUTTON_ACTIVE.Read() != 0) InputMapping::InputSourceUpdate().Add(press);
}

void Module_TurretRotationIndicator::OnInputSourceUpdate() {
    if (CustomController* touchController = Brimvale::Input::TouchController()) {
        // Passes on the released state as well, or the button would stay pressed.
        touchController->SetButton("Center Turret", uiitem->IsPressed());
    }
}

} // namespace game
