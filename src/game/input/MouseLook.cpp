/*
 * Decides anew in each late frame whether the pointer is captured, and passes the player's
 * sensitivity setting on to the input. Since nothing is remembered between frames except the
 * focus, a closed window or a released key gives the pointer back to the fight by itself.
 */
#include "game/input/MouseLook.h"

#include "engine/core/App.h"
#include "engine/input/Devices.h"
#include "engine/input/InputPlayer.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/input/Input.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

bool MouseLook::WantsPointer() const {
    if (BattleGUI::IsTargetPlatformForShowingJoysticks() || !hasFocus) return false;
    if (!BattleController::MyVehicle() || BattleController::IsBattleFinished()) return false;
    return !BattleGUI::IsWindowOnScreen() && !BattleChatCommands::OnScreen() && !MessageBox::IsShown() &&
           !Brimvale::Input::GetButton("Free Pointer");
}

void MouseLook::OnLateFrame() {
    HomeApp().Use<Devices>().isPointerCaptured = WantsPointer();
    // With a range of 3, a setting of 0 gives 3, 0.5 gives 1 and 1 gives a third.
    if (const BattleSettings* settings = BattleSettings::Instance()) {
        // As for a finger, a higher value asks for a longer way.
        Brimvale::Input::InputPlayer()->mouseSensitivity =
            std::pow(sensitivityRange, 1 - 2 * settings->TurretRotationSensitivity());
    }
}

// No late frame follows to free the pointer once this is disabled.
void MouseLook::OnDisabled() { HomeApp().Use<Devices>().isPointerCaptured = false; }

} // namespace game
