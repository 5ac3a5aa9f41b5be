/*
 * Makes the input components known to the engine's type registry, in two calls that differ only in
 * the types they list. JoystickController has no include of its own here, as its header comes with
 * that of MoveJoystickController, which derives from it.
 */
#include "engine/content/Describe.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/input/DeadZoneObjectChangeStateSender.h"
#include "game/input/FloatSpeedXYJoystick.h"
#include "game/input/InputCategory.h"
#include "game/input/InputSettingsSaveLoad.h"
#include "game/input/InputWrapper.h"
#include "game/input/JoystickManager.h"
#include "game/input/KeyCaption.h"
#include "game/input/KeyShortcut.h"
#include "game/input/MouseLook.h"
#include "game/input/MoveJoystickController.h"
#include "game/input/ScreenController.h"
#include "game/input/SwapableControls.h"
#include "game/input/TouchableAreaChanger.h"
#include "game/input/flight/Stabilizer.h"
#include "game/input/flight/Throttle.h"
#include "game/input/flight/ThrottleLevel.h"
#include "game/ui/state/ActivationScript.h"

namespace game {

// SwapableControls is left out because its Swap is pure virtual, so no object of it can exist; its
// three concrete subclasses are listed instead. A new subclass needs its own entry, since the list
// names each type explicitly.
void RegisterInput(engine::Types& types) {
    types.Add<InputWrapper, InputSettingsSaveLoad, JoystickController, MoveJoystickController, JoystickManager,
              FloatSpeedXYJoystick, DeadZoneObjectChangeStateSender, MouseLook, KeyCaption, KeyShortcut, InputCategory,
              Brimvale::ScreenControls::BaseScreenControl, Brimvale::ScreenControls::ScreenController>();
    types.Add<ThrottleLevel, CentredThrottleLevel, Throttle, Stabilizer, SwapControls, MirrorControls,
              SwapControlsWithObjectGroups, TouchableAreaChanger>();
}

} // namespace game
